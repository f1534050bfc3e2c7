/*
 * Brings a card's page up over the lobby, pages through the cards it was given, and draws the
 * current one. InitialData has to come first, as it names the card that drawing looks up; Open
 * then notes the pages below and hides the lobby, and Close uses those notes to restore them. All
 * drawing runs through RefreshUI, which lets one routine work at a time and has it start over when
 * something changes meanwhile.
 */
#include "cards/chara_profile.h"

#include <climits>

#include "cards/library/ui_card_library_ability_object.h"
#include "cards/my_unit_sprite.h"
#include "core/cv_manager.h"
#include "core/title_step.h"
#include "engine/toolkit/ui_label.h"
#include "items/equipment/ui_build_info.h"
#include "items/item_selector_kizuna.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "lobby/missions/ui_task.h"
#include "masterdata/card_information.h"
#include "masterdata/config_constant.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/counters/exp_animation.h"
#include "ui/counters/num_animation.h"
#include "ui/counters/ui_change_experience.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/marks/star_animation.h"
#include "ui/pages/keep_fresh.h"
#include "ui/texts/data_source.h"
#include "ui/tiles/ui_item.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(CharaProfile)

bool CharaProfile::isOtherPlayerData = false;
static const TitleStep atTitle([] { CharaProfile::isOtherPlayerData = false; });

int CharaProfile::kizuna_max() {
    // Built at the first call instead of at program start, and kept for later ones.
    static const ConfigConstant<int> highest("kizuna_max");
    return highest();
}

int CharaProfile::kizuna_curve() {
    static const ConfigConstant<int> curve("kizuna_curve");
    return curve();
}

// --- The way in

void CharaProfile::InitialData(const Text& assetID, const List<Text>& cIDList, bool isOther, Callback<> closed) {
    AssetID = assetID;
    assetidList = cIDList.isNone() ? List<Text>(kEmpty) : cIDList;
    isOtherPlayerData = isOther;
    // For another player's card the old owner stays, so paging through that player's cards doesn't
    // lose it.
    if (!isOther) owner = nullptr;
    closeCB = std::move(closed);
    // Below zero means that no bond has been shown for this card yet, so the bar won't count the
    // difference to the previous card as a gain.
    lastKizuna = -1;
}

void CharaProfile::Preset(const CommandData& command) {
    const auto& cards = ClientData::instance->myCards;
    const auto copy = cards.find([&](const auto& card) { return card->assetID == command.strParam1; });
    const auto any = cards.find([&](const auto& card) { return card->id == command.param1; });
    // An exact copy wins. Without one, the first owned card with the id in param1 is taken; if
    // there is none either, strParam1 stays as it is and Show closes the page when it finds no
    // card.
    InitialData(any && !copy ? any->assetID : command.strParam1, nullptr, false);
}

static bool belongsToNoPage(const Ref<Object>& page) {
    return UILoading::IsUILoading(page) || TutorialSystem::IsTutorial(page);
}

void CharaProfile::Open() {
    object().active(true);
    if (!object().active()) return;  // there is no such card
    const auto& hall = LobbyMode::instance->forceCloseWhenIntoQuest;
    coversHall = hall.any([](const auto& part) { return part && part->active(); });
    pagesBelow = kEmpty;
    for (const auto& page : LobbyMode::instance->GetActiveUIs()) {
        if (page == Ref(&object()) || belongsToNoPage(page)) continue;
        pagesBelow.add(page);
        UIViewFlow* const flow = page->get<UIViewFlow>();
        if (!flow) continue;
        flow->TemperateClose();
        // Close reads this to tell pages it must reopen from those it only moves to the front.
        flow->needReOpen = true;
    }
    LobbyMode::instance->SwitchLobbyUI(false);
}

void CharaProfile::onCreated() {
    keepFresh(*this, [this] { RefreshUI(); });
}

void CharaProfile::onEnabled() {
    for (const auto& tab : {abilityToggle, skillToggle, equipToggle, kizunaBtn}) tab->value(tab == abilityToggle);
    for (const Slot<Object>& part : {allStats, fullBody, libraryAbilityObject}) part->active(false);
    isShort = false;
    UpdateFacePosition(0);
    RefreshUI();
}

void CharaProfile::Close() {
    isPreparingBattle = isOtherPlayerData = false;
    CVManager::GetManager()->Stop();
    object().active(false);
    // What lies over the page belongs to it.
    for (const auto& page : LobbyMode::instance->GetActiveUIs())
        if (!belongsToNoPage(page) && !page->isBefore(object())) page->active(false);
    // The list is emptied before anything is reopened, so a repeated Close finds no pages to bring
    // back. A page may have gone in the meantime, hence the null checks.
    for (const auto& page : std::exchange(pagesBelow, kEmpty)) {
        UIViewFlow* const flow = page ? page->get<UIViewFlow>() : nullptr;
        if (flow && flow->needReOpen)
            flow->ReOpen();  // to the front, so that those that have stayed have to follow
        else if (page && page->active())
            page->indexInParent(INT_MAX);
    }
    if (coversHall || Hall::IsHome()) LobbyMode::instance->SwitchLobbyUI(true);
    closeCB();
}

// Card, list and tab are copied now, because the page may show something else by the time the
// callback runs. The closing callback isn't kept.
Callback<> CharaProfile::wayBack() {
    if (isOtherPlayerData) return nullptr;
    const List<Slot<UIToggle>> tabs{abilityToggle, skillToggle, equipToggle, kizunaBtn};
    const auto tab = tabs.find([](const Slot<UIToggle>& one) { return one && one->value(); });
    return On(this, [this, asset = AssetID, others = assetidList, tab] {
        InitialData(asset, others, false);
        Open();
        // Has to follow Open, since enabling the page puts it back on the ability tab.
        tab->value(true), ShowTab();
    });
}

// --- The way through

void CharaProfile::Next() { page(1); }
void CharaProfile::Prev() { page(-1); }

// Wraps around at both ends: of 5 cards, 4 with step 1 gives 0, and 0 with step -1 gives 4. A card
// that isn't in the list has -1: forward gives 0, but backward would give 3, so the last is chosen
// outright. While a drawing runs nobody is offered.
int CharaProfile::neighbour(int count, int now, int step) const {
    if (count == 0 || showing.isRunning()) return -1;
    return now < 0 && step < 0 ? count - 1 : (now + step + count) % count;
}

void CharaProfile::page(int step) {
    const int next = neighbour(assetidList.count(), assetidList.indexOf(AssetID), step);
    if (next < 0) return;
    // The closing callback is handed over again because InitialData replaces it, with none by
    // default.
    InitialData(assetidList[size_t(next)], assetidList, isOtherPlayerData, closeCB);
    RefreshUI();
}

void CharaProfile::UpdatePrevNextBtn(int count) {
    for (const auto& buttons : {NextBtn, PrevBtn})
        for (const auto& button : buttons) button->active(count > 1);
}

void CharaProfile::ShowTab() {
    abilityGO->active(abilityToggle->value());
    skillInfoGO->active(skillToggle->value());
    equipInfoGO->active(equipToggle->value());
    storyGO->active(kizunaBtn->value());
}

void CharaProfile::offerTab(UIToggle& tab, bool isOffered) {
    tab.object().active(isOffered);
    // A tab that is withdrawn while chosen gives way to abilities, or the page would stay on a tab
    // whose button is hidden.
    if (!isOffered && tab.value()) abilityToggle->value(true);
}

// --- Drawing

void CharaProfile::RefreshUI() {
    drawnFresh(*this);
    // During a drawing only the mark is set. A second routine would work on the same card and
    // widgets while the first is suspended.
    isStale = showing.isRunning();
    if (!isStale) showing = startTask(draw());
}

Routine CharaProfile::draw() {
    const UILoading::Scope loading;
    do {
        // Cleared before Show, not after, so that a change arriving while Show waits causes
        // another round.
        isStale = false;
        co_await Show();
    } while (isStale);
}

Shared<UserInfo> CharaProfile::ownerProfile() const { return owner ? owner->profile : nullptr; }

int CharaProfile::ownLimit() const { return card->limit; }

bool CharaProfile::isMemory() const { return card->cardType == int(CardData::Type::MemoryCard); }

// Looks the card up anew for each drawing, among the other player's cards or one's own. It also
// fails when the card exists but has no master data, so after success both card and cardInfo can
// be used.
bool CharaProfile::findCard() {
    const auto isIt = [this](const auto& card) { return card && card->assetID == AssetID; };
    const ClientData& data = *ClientData::instance;
    card = (isOtherPlayerData ? data.targetTempPlayerCards : data.myCards).find(isIt);
    cardInfo = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    return cardInfo != nullptr;
}

Routine CharaProfile::Show() {
    if (!findCard()) co_return Close();
    UpdateAbilityUI();
    UpdateFavoriteUI();
    showResistances();
    showMaterials();
    showGrowthHints();
    showCollection();
    UpdatePrevNextBtn(assetidList.count());
    co_await ShowDefaultInfo();
    showStory(card);
    UpdateKizunaValue();
    // The voice is remembered by its unit, so redrawing the same card doesn't play it again. With
    // automatic playing off, nothing is remembered.
    if (Face && LobbyMode::autoPlayCV() && std::exchange(lastPlayCVCardID, Face->unitID_cv) != Face->unitID_cv) CV();
}
