// What makes the card stronger. Each step asks for its price, and is followed by the question for the next one.
#include "cards/chara_profile.h"
#include "core/caption.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_consumer_for_card_awaken.h"
#include "items/item_consumer_for_card_exp.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_constant.h"
#include "masterdata/config_data.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "net/use_item_cache.h"
#include "net/user_data_response.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

// The two awakenings come in this order: AwakenCard and showAwakening turn to the second as soon
// as the card holds the first.
constexpr const char *kAwaken = Card::QualifyKey::awaken, *kAwakenSP = Card::QualifyKey::awaken_sp;

// Memories and other cards learn from different books, told apart by usage. A stack that has run
// down to 0 does not count, nor does an item without master data.
bool hasBooks(bool isMemory) {
    using Usage = ItemData::UsageType;
    return ClientData::instance->myItems.any([=](const Shared<Item>& item) {
        const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
        return item->amount > 0 && info && info->param1 == ItemParam_Consumable::ADD_CARD_EXP &&
               info->usage == int(isMemory ? Usage::MemoryCardExp : Usage::Consumables);
    });
}

}  // namespace

// --- The common way

void CharaProfile::refuse(const Text& caption) {
    // A refusal can follow a successful step whose price page is still open, for example when the
    // last limit has just been reached, so that page is hidden first.
    closeConsumer();
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(caption), nullptr);
}

void CharaProfile::closeConsumer() {
    // Only hides the page and keeps the reference, so calling this again, or before a page was
    // opened, does no harm.
    if (consumer) consumer->object().active(false);
}

void CharaProfile::ask(const char* page, ConsumeRequest request, const Question& question) {
    // The page is remembered so that refuse and send can hide it later.
    consumer = ItemConsumer::OpenItemConsume(page, withQuestion(std::move(request), question));
}

// Works on its own copy of the request. AssetID is filled in before the early return, so it is set
// whether or not the player is to be asked an extra question first; only a config value of 1 adds
// that question.
ConsumeRequest CharaProfile::withQuestion(ConsumeRequest request, const Question& question) const {
    request.AssetID = AssetID;
    if (ConfigIntData::GetInstance()->GetConfig(question.isAsked) != 1) return request;
    request.preAskTitle = Caption::Get(question.title);
    request.preAskContent = Caption::Get(question.content, cardInfo->GetTitle(), cardInfo->GetName());
    return request;
}

// Derives both captions from the action: LimitBreak gives 2_lobby_character_LimitBreak and
// 2_lobby_character_LimitBreakFailed, so a new action needs both texts under these names.
void CharaProfile::enhance(const Text& action, const Call& call, Callback<> next) {
    const Text caption = "2_lobby_character_" + action;
    send(caption, caption + "Failed", call, std::move(next));
}

// What comes next shows the card as it is by then. After a refusal it is the same question again.
void CharaProfile::send(const Text& action, const Text& failed, const Call& call, Callback<> next) {
    // The refresh comes first, so that next reads the new values. The page may have been closed
    // while the server was answering, or the card may be gone, and then the chain of questions
    // stops here.
    const auto goOn = On(this, [this, next] {
        RefreshUI();
        if (object().active() && findCard()) next();
    });
    const bool isSent = ServerRequest::run(
        this, {.failedCaption = failed, .action = action, .close = On(this, [this] { Close(); })}, call,
        On(this,
           [this, goOn](const ServerReply& reply) {
               // When ShowReplyPage takes the reply, it also gets goOn, so the next question waits
               // for that page; meanwhile the price page is hidden and the profile refreshed.
               // Otherwise the next question comes at once.
               if (!LobbyMode::ShowReplyPage(reply, goOn)) return goOn();
               closeConsumer();
               RefreshUI();
           }),
        goOn);
    // When nothing was sent, goOn is called from here, so that the chain still continues.
    if (!isSent) goOn();
}

List<AbilityStatus::ForInt> CharaProfile::statsWith(int moreRare, int moreLimit) const {
    // Raises a clone, so the real card keeps its values. LimitBreak passes 0 and 1, RareUp 1 and
    // 0, and the result lists the stats now, then after the step.
    const auto next = card->Clone().as<Card>();
    next->rare += moreRare, next->limit += moreLimit;
    const auto stats = [this](const Shared<Card>& of) {
        return AbilityStatus::ParseToInt(cardInfo->GetStatus_all({of, true}));
    };
    return {stats(card), stats(next)};
}

// --- Limit break, stars, awakening

void CharaProfile::LimitBreak() {
    // The price is that of the step from the current limit: a card at 2 pays the entry for 2 and
    // is shown 2 and 3. Since a successful step calls LimitBreak again, the refusal below is also
    // how a run of steps ends.
    const auto costs = cardInfo->GetLimitBreakRequire(card->limit);
    if (card->limit >= cardInfo->limit || costs.isNone()) return refuse("2_lobby_character_limitBreak_max");
    const auto send = [this] {
        enhance(
            "LimitBreak",
            [this](const auto& reply) { return ServerAPI::LimitBreakCard(AssetID, card->cardType, reply); },
            [this] { LimitBreak(); });
    };
    ask("2_lobby_itemConsume_limitbreak",
        {.fixedConsume = costs,
         .okCB = On(this, send),
         .title = Caption::Get("2_lobby_character_breakLimit"),
         .ability = statsWith(0, 1),
         .str = {toText(card->limit), toText(card->limit + 1)}},
        {"charaProfile_AskForBreakLimit", "2_lobby_character_breakLimit", "2_lobby_character_breakLimit_ask"});
}

// The quest ID puts the suffix behind the card ID: with a suffix of 50, card 12 leads to 12050.
// The suffix has to stay below 1000, or the IDs would run into those of the next card.
int CharaProfile::rareUpQuest(int cardID) {
    static const ConfigConstant<int> suffix("2_rareUp_condition_questIDsuffix", 50);
    return cardID * 1000 + suffix();
}

// What is missing is the bond, or a quest of the card's own.
void CharaProfile::tellRareUpCondition() {
    // The quest is named only when the bond is high enough and the quest exists; otherwise the
    // general condition is shown.
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(card->id, rareUpQuest(card->id));
    if (bondLevel() < ClientData::rareUpKizunaLv() || !quest)
        return refuse("2_lobby_character_rareUp_condition_detail");
    closeConsumer();
    // The popup's callback runs after this method has returned, so it takes its own copy of the
    // destination.
    const CommandData there(CommandType::QUEST, quest->areaID, quest->questID);
    UIPopUp_::Open(
        Caption::Get("2_lobby_character_rareUp"), Caption::Get("2_lobby_character_rareUp_quest", quest->GetName()),
        [there] { CommandManager::Execute(there); }, nullptr);
}

void CharaProfile::RareUp() {
    // The conditions are checked before the price. After each star RareUp is called anew, so a run
    // can end here with the next missing condition as well as at the highest star.
    if (!ClientData::instance->CanRareUpCard(card)) return tellRareUpCondition();
    const auto costs = cardInfo->GetRareUpRequire(card->rare);
    if (card->rare >= cardInfo->rareMax() || costs.isNone()) return refuse("2_lobby_character_rareUp_max");
    // Looks up the extra levels under the star to be reached: a card with 4 stars reads the key
    // ending in toRare5. With 0 or less the page gets a blank text instead of a number.
    const int levels =
        ConfigIntData::GetInstance()->GetConfig("2_rareUp_cardLevelMaxExtra_toRare" + toText(card->rare + 1));
    const auto send = [this] {
        enhance(
            "RareUp", [this](const auto& reply) { return ServerAPI::RareUpCard(AssetID, reply); },
            [this] { RareUp(); });
    };
    ask("2_lobby_itemConsume_rareUp",
        {.fixedConsume = costs,
         .okCB = On(this, send),
         .title = Caption::Get("2_lobby_character_rareUp"),
         .ability = statsWith(1, 0),
         .str = {toText(ClientData::cardPerRareProvideGuildPoint()), levels > 0 ? Text(toText(levels)) : Text("")}},
        {"charaProfile_AskForRareUp", "2_lobby_character_rareUp", "2_lobby_character_rareUp_ask"});
}

void CharaProfile::AwakenCard() {
    // Chosen once and captured by value, so the price shown and the request sent are for the same
    // awakening.
    const Text qualify = card->HasExtraQualify(kAwaken) ? kAwakenSP : kAwaken;
    const auto dialog =
        LobbyMode::OpenUIByConfig<ItemConsumerForCardAwaken>("2_lobby_itemConsume_awaken", false, false);
    if (!dialog) return logError("Cannot find script, bundle/asset key: 2_lobby_itemConsume_awaken.");
    const auto send = [this, qualify] {
        enhance(
            "AwakenCard",
            [this, qualify](const auto& reply) {
                return ServerAPI::DoAction("card", "awaken", AssetID, nullptr, {{"qualify", qualify}}, reply);
            },
            [this] { closeConsumer(); });
    };
    // Set before Setup, so that the dialog already knows which awakening it is for when it
    // receives the request. It is shown only after that.
    dialog->cardQualify = qualify;
    dialog->Setup(withQuestion(
        {.fixedConsume = cardInfo->GetAwakenRequire(qualify),
         .okCB = On(this, send),
         .title = Caption::Get("2_lobby_character_awaken")},
        {"charaProfile_AskForAwaken", "2_lobby_character_AwakenCard", "2_lobby_character_AwakenCard_ask"}));
    dialog->object().active(true);
    // Set directly, as this dialog does not go through ask. Without it closeConsumer could not
    // hide the dialog once the awakening is done.
    consumer = dialog;
}

// --- Books

void CharaProfile::UpgradeCard() {
    if (TutorialSystem::InTutorial()) TutorialSystem::SendEvent(TutorialButtonEvent::UPGRADE_CARD);
    const auto read = [this](const List<Shared<Stuff>>& books) {
        // The request in useItems names neither card nor books, so both are handed over through
        // this shared cache. Clearing it first keeps books from an earlier use out of this one.
        UseItemCache::Clear();
        UseItemCache::assetID = AssetID;
        for (const auto& book : books)
            if (book->amount > 0) UseItemCache::stuffs.add(book);
        // A tutorial goes on once the card has learned something.
        useItems("2_lobby_closeNotify", "2_lobby_closeNotify", [this, before = card->experience] {
            TutorialSystem::InTutorial() && card->experience > before ? closeConsumer() : UpgradeCard();
        });
    };
    const auto confirm = [this, read](const List<Shared<Stuff>>& books) {
        const bool isAsked = ConfigIntData::GetInstance()->GetConfig("charaProfile_AskForUpgrate_chara") == 1;
        // The extra question is skipped in a tutorial, where another popup would come between its
        // steps. Elsewhere a refusal brings back the OK button of the page that is still open.
        if (!isAsked || TutorialSystem::InTutorial()) return read(books);
        UIPopUp_::Open(Caption::Get("2_lobby_character_upgradeCard"),
                       Caption::Get("2_lobby_character_upgradeCard_askInfo"), On(this, [=] { read(books); }),
                       On(this, [this] { consumer->showOk(); }));
    };
    consumer = ItemConsumerForCardExp::OpenItemConsume_CardExp(AssetID, On(this, confirm), nullptr, !isMemory());
}

// UseItemCache has to be filled before this call, since the request itself carries only the kind
// of use.
void CharaProfile::useItems(const Text& action, const Text& failed, Callback<> next) {
    send(
        action, failed, [](const auto& reply) { return ServerAPI::UseItem(UseItemType::USE, reply); }, std::move(next));
}

// --- What could be done now

void CharaProfile::showGrowthHints() {
    const bool isMine = !isOtherPlayerData;
    const ClientData& player = *ClientData::instance;
    for (const auto& button : {LimitBreakBtn, upgradeBtn}) button->object().active(isMine);
    // Memories have neither stars nor awakening to offer, so these two buttons are hidden for them
    // even when they are the player's own.
    for (const auto& button : {rareUpBtn, awakenBtn}) button->object().active(isMine && !isMemory());
    const bool hasLimits = card->limit < cardInfo->limit;
    LimitBreakBtn->SetStateCustom(hasLimits);  // a tap says that it has come this far
    limitNote->text(hasLimits ? Caption::Get("2_lobby_choose_anyone", card->limit, cardInfo->limit)
                              : Caption::Get("2_lobby_character_atEnd"));
    hint_limitBreak->active(card->limit + 1 < cardInfo->limit &&
                            player.CanPay(cardInfo->GetLimitBreakRequire(card->limit)));

    const bool canRareUp = player.CanRareUpCard(card), hasStars = card->rare < cardInfo->rareMax();
    // The price is looked up only below the highest star, so no price is sought for a star that
    // does not exist.
    const bool canPay = hasStars && player.CanPay(cardInfo->GetRareUpRequire(card->rare));
    hint_rareUp->active(canRareUp && canPay);
    rareUpBtn->enable(hasStars);  // a tap tells what is missing
    rareUpLock->active(hasStars && !canRareUp);
    rareUpOff->active(hasStars && !canRareUp);
    const bool isClose = bondLevel() >= ClientData::rareUpKizunaLv();
    // The first case that fits wins. Once the bond is close enough and the star is still locked,
    // what remains is the story quest, so only a lower bond shows the level it needs.
    rareUpNote->text(!hasStars   ? Caption::Get("2_lobby_character_rareUp_none")
                     : canRareUp ? Caption::Get(canPay ? "2_lobby_character_rareUp_ready" : "2_lobby_character_tooFew")
                     : isClose   ? Caption::Get("2_lobby_character_rareUp_story")
                                 : Caption::Get("2_lobby_character_rareUp_condition", ClientData::rareUpKizunaLv()));

    const bool canGrow = card->GetLevel(cardInfo) < CardData::GetInstance()->GetMaxLevel(card, false);
    upgradeBtn->SetStateCustom(canGrow);
    componentInside<UILabel>(upgradeBtn->object())
        .text(Caption::Get(canGrow ? "2_lobby_character_upgradeCard" : "2_lobby_character_atEnd"));
    // Needs a fitting book and some gold. Any amount above 0 is enough for the hint, as the cost
    // depends on the books chosen later.
    hint_upgradeLevel->active(canGrow && hasBooks(isMemory()) &&
                              player.GetItemAmount(ConfigIntData::GetInstance()->GetConfig("itemIDForGold")) > 0);
    showAwakening();
}

void CharaProfile::showAwakening() {
    const bool isAwakened = card->HasExtraQualify(kAwaken), isSpecial = card->HasExtraQualify(kAwakenSP);
    // Type and level belong to the next awakening, and a type of 0 or less means there is none. A
    // card of level 70 with the first one done and the second at 80 is open but not reached:
    // awakenOff shows, and the note names 80.
    const int type = isAwakened ? cardInfo->awakenSPRefineType : cardInfo->awakenRefineType;
    const int level = isAwakened ? cardInfo->awakenSPLevel : cardInfo->awakenLevel;
    const bool isOpen = !isSpecial && type > 0, isReached = card->GetLevel(cardInfo) >= level;
    awakenBtn->enable(isOpen);
    awakenOff->active(isOpen && !isReached);
    const bool canPay =
        isOpen && ClientData::instance->CanPay(cardInfo->GetAwakenRequire(isAwakened ? kAwakenSP : kAwaken));
    hint_awaken->active(isReached && canPay);
    // An awakened card with nothing left to open counts as done, whether it took the second
    // awakening or never had one. A card that has no awakening at all gets the other text.
    awakenNote->text(isAwakened && !isOpen ? Caption::Get("2_lobby_character_awaken_done")
                     : !isOpen             ? Caption::Get("2_lobby_character_awakenNone")
                     : isReached ? Caption::Get(canPay ? "2_lobby_character_awaken_ready" : "2_lobby_character_tooFew")
                                 : Caption::Get("2_lobby_character_learnSkillLv", level));
}
