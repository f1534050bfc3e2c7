/*
 * Shows one story of a card and settles what a click on it does. Setup stores the story, the card
 * and both callbacks, then works out canWatch, on which the title, the background and the lock
 * sign depend. The list from conditions serves canWatch, the locked title and the explanation in
 * WatchStory alike, so a new kind of need is added there once. Through canHint the caller learns
 * whether the row has something to get.
 */
#include "cards/ui_story_card.h"

#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/file_manager.h"
#include "engine/base/log.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/new_day.h"
#include "net/play_log_limit.h"
#include "net/stuff.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/tiles/ui_stuff.h"
#include "ui/tiles/ui_tag.h"

DEFINE_COMPONENT(UIStoryCard)

static constexpr const char* kCantWatch = "2_lobby_character_story_cantWatch";

void UIStoryCard::Setup(const Info& story, const Shared<Card>& of, ClickCallback watch, ClickCallback unlock,
                        bool& canHint, bool isNotOwned) {
    // The members come first, since every helper below reads them. mapInfo is also needed before
    // showReward and showRestTimes.
    info = story, card = of, notOwn = isNotOwned;
    cb = std::move(watch), unlockCB = std::move(unlock);
    mapInfo = BattleMapData::GetInstance()->GetDataInfo(info->cardID, info->id);
    canWatch = card && !notOwn && !isUnpaid() && !conditions().any([](const Condition& c) { return !c.isMet; });
    hint->text(kind());
    title->text(canWatch ? Text(info->GetTitle()) : lockedTitle());
    uiTag->Setup(TagData::GetInstance()->GetVisibleDataInfos(info->tag));
    // The reward comes first, because the remaining plays are shown only where no reward is.
    const bool hasReward = showReward();
    const int restTimes = showRestTimes(hasReward);
    // A story without a picture of its own, or whose picture does not load, gets the common one.
    if (preview) {
        auto picture =
            info->previewAsset.empty() ? nullptr : FileManager::LoadTexture(info->previewBundle, info->previewAsset);
        preview->mainTexture(picture ? picture : FileManager::LoadTexture("eventpreview", "0000"));
    }
    if (invalidHint) invalidHint->active(!canWatch);
    back->spriteName(canWatch ? "row" : "row_off");
    // A reward counts only if the story can be watched now; remaining plays and a possible star
    // count even while it is locked.
    canHint = (canWatch && hasReward) || restTimes > 0 || canGetStar();
}

// Stars lead to more stories.
bool UIStoryCard::canGetStar() const {
    if (!card || notOwn) return false;
    const ClientData& player = *ClientData::instance;
    const auto row = CardData::GetInstance()->GetDataInfo(card->id);
    // The price is the one for the step up from the card's present rare.
    return row && player.CanRareUpCard(card) && player.CanPay(row->GetRareUpRequire(card->rare));
}

List<UIStoryCard::Condition> UIStoryCard::conditions() const {
    List<Condition> all = kEmpty;
    // The attribute holds the bond as experience; the curve turns it into the level that
    // info->kizuna is compared with.
    const int bond = card ? ExpCurveData::GetInstance()->GetLevelByExp(card->GetAttribute(AttributeKey::Card::kizuna),
                                                                       CharaProfile::kizuna_curve())
                          : 0;
    // The third number is the smallest need that is listed: a level or rare of 1 is left out, a
    // bond of 1 is not. With needs of level 20, rare 1 and bond 3, a card at level 15 with bond 3
    // gets two conditions, the level unmet and the bond met.
    const std::tuple<const char*, int, int, int> needs[] = {{"_lv", info->level, 2, card ? card->GetLevel() : 0},
                                                            {"_rare", info->rare, 2, card ? card->rare : 0},
                                                            {"_kizuna", info->kizuna, 1, bond}};
    for (const auto& [key, need, first, now] : needs)
        if (need >= first) all.add({Caption::Get(std::string(kCantWatch) + key, need), now >= need});
    return all;
}

bool UIStoryCard::isUnpaid() const {
    // Without an attribute key there is nothing to pay. With one, the card must carry memoryStory
    // as 1; no card at all counts as unpaid.
    return !info->cardAttributeKey.empty() && (!card || card->GetAttribute(AttributeKey::Card::memoryStory) != 1);
}

Text UIStoryCard::kind() const {
    const int type = int(info->type);
    // The first case that fits wins: adult before gossip, gossip before the type. A type of 3 that
    // is neither ends in "hintType3".
    const Text name = info->isAdult == EVENT_TYPE::ADULT             ? "isAdult"
                      : info->eventName.find("gossip") != Text::npos ? "gossip"
                      : type <= 0                                    ? "normal"
                                                                     : "hintType" + toText(type);
    return Caption::Get("2_lobby_character_story_" + name);
}

// With what it takes.
Text UIStoryCard::lockedTitle() const {
    List<Text> needs = kEmpty;
    for (const Condition& c : conditions())
        if (!c.isMet) needs.add(c.text);
    if (info->cardAttributeKey == AttributeKey::Card::memoryStory) {
        const auto costs = RefineData::GetInstance()->GetRefineRequire({}, info->refineType_unlock, 0);
        // Only the first cost is named; with several, the caption "_refine_s" is used in place of
        // "_refine". An item without master data gives the invalid text, and an empty list of
        // costs adds nothing.
        const auto first = costs.empty() ? nullptr : ItemData::GetInstance()->GetDataInfo(costs[0]->id);
        if (first)
            needs.add(Caption::Get(std::string(kCantWatch) + (costs.count() > 1 ? "_refine_s" : "_refine"),
                                   first->GetName(), costs[0]->amount));
        else if (!costs.empty())
            needs.add(Caption::Get(std::string(kCantWatch) + "_invalidParamString"));
    } else if (!info->cardAttributeKey.empty()) {
        needs.add(Caption::Get(std::string(kCantWatch) + "_invalidParamString"));
    }
    // That the card is not owned is said only if no other need has been named.
    if (needs.empty() && notOwn) needs.add(Caption::Get(std::string(kCantWatch) + "_Own"));
    Text text = Caption::Get(kCantWatch);
    // The joining caption goes between the needs, so three needs get two of them.
    for (int i = 0; i < needs.count(); i++)
        text =
            text + (i > 0 ? Caption::Get("2_lobby_character_story_unlock_condition_combine") : "") + needs[size_t(i)];
    return text;
}

bool UIStoryCard::showReward() {
    const bool isBattle = info->type == CHAR_EVENT_TYPE::BATTLE;
    // A battle is recorded under the card and the story, any other story under its own id with 0.
    // The gift differs likewise: from the map for battles, from the story's own reward fields
    // otherwise.
    const bool isPassed = isBattle ? ClientData::instance->IsPassedBattle(info->cardID, info->id)
                                   : ClientData::instance->IsPassedBattle(info->id, 0);
    const auto gift =
        isBattle ? ClientData::GetGift(mapInfo, "", "_gift{0}", 1) : New<Stuff>(info->rewardID, info->rewardAmount);
    const bool isShown = unlockCB && !isPassed && gift && gift->id > 0;  // those of the library pay nothing
    reward->object().active(isShown);
    if (isShown) reward->Setup(*gift, true);
    return isShown;
}

int UIStoryCard::showRestTimes(bool hasReward) {
    const bool isLimited = mapInfo && !hasReward && mapInfo->HasDailyLimit(true);
    restTimesLabel->object().active(isLimited);
    // Returning 0 for a hidden label keeps canHint from being raised by plays that are not
    // limited.
    if (!isLimited) return 0;
    // A limit of 3 with 1 play used leaves 2.
    const int rest = mapInfo->GetPlayLogLimit() - usedTimes(*mapInfo);
    restTimesLabel->text(Caption::Get("2_lobby_btSettle_restQuestTimes", rest));
    return rest;
}

void UIStoryCard::WatchStory() {
    if (canWatch) return cb(info);
    const auto needs = conditions();
    // All but the payment. If this holds while canWatch is false, paying is what remains, and
    // unlockCB takes over if there is a refine type to pay with.
    const bool isReady = card && !notOwn && !needs.any([](const Condition& c) { return !c.isMet; });
    if (isReady && info->refineType_unlock > 0 && unlockCB) return unlockCB(info);
    std::string lines;
    const auto add = [&](const Text& text, bool isMet) {
        lines += (lines.empty() ? "" : "\n") + text +
                 Caption::Get(std::string(kCantWatch) + (isMet ? "_hint_ok" : "_hint_no"));
    };
    // Met conditions are listed too, each with its own mark, so the player sees how far the card
    // is.
    for (const Condition& need : needs) add(need.text, need.isMet);
    // With no conditions to list, one line still explains the lock: the card is not owned, or the
    // story cannot be unlocked.
    if (needs.empty()) add(Caption::Get(std::string(kCantWatch) + (notOwn ? "_Own" : "_invalidParamString")), false);
    UIPopUp_::Open(Caption::Get(std::string(kCantWatch) + "_title"),
                   Caption::Get(std::string(kCantWatch) + "_msg", lines), nullptr);
}
