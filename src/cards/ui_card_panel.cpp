/*
 * Lists the player's cards of one kind, companions or memories, as tiles in a recycled list.
 * Enabling the panel and changing the tab both pass through initialize, which prepares the sort
 * and filter hint for that kind and starts ShowList; a changed filter and the refresh registered
 * in onCreated start ShowList directly. ShowList reads the cards anew from ClientData and leaves
 * their asset ids in cardList, which a tap hands on to the card's page. displayType decides the
 * kind throughout.
 */
#include "cards/ui_card_panel.h"

#include "cards/chara_profile.h"
#include "cards/listed_cards.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/project_config.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/task_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/task_progress.h"
#include "net/team.h"
#include "quests/quest_selector.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/marks/hint_ui.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UICardPanel)

static List<Shared<Card>> cardsOf(bool isMemory) {
    List<Shared<Card>> found = kEmpty;
    for (const auto& card : ClientData::instance->myCards) {
        // A card whose id has no master data belongs to neither kind, so the two tab numbers can
        // add up to less than myCards.
        const auto info = CardData::GetInstance()->GetDataInfo(card->id);
        if (info && (info->cardType == int(CardData::Type::MemoryCard)) == isMemory) found.add(card);
    }
    return found;
}

// For having broken all of its limits.
static int waitingRewards(int cardID) {
    constexpr int kAllLimits = 6;
    return int(std::ranges::count_if(
        TaskData::GetInstance()->GetTaskDataInfoByCard("cardlimitbreak", cardID, kAllLimits).items(),
        [](const Shared<TaskData::Information>& task) {
            // A task without progress counts as not reached, and one whose reward has been
            // received no longer counts.
            const auto progress = ClientData::instance->GetTaskProgress(task->id);
            return progress && !progress->received && progress->GetCount(-1) >= task->amount;
        }));
}

bool UICardPanel::showsMemories() const { return displayType == DisplayTypeData::MEMORY_CARD; }

void UICardPanel::onCreated() {
    keepFresh(*this, [this] { startTask(ShowList()); });
}

void UICardPanel::onEnabled() {
    // The toggles follow displayType here; in ChangeTab it is the other way round.
    companionTab->value(!showsMemories(), false);
    memoryTab->value(showsMemories(), false);
    // The exchange uses up isReOpen, so the position is kept for one return only.
    if (!std::exchange(isReOpen, false)) scrollView->about(nullptr);  // back from a card, it stands where it stood
    initialize();
}

void UICardPanel::ChangeTab() {
    displayType = memoryTab->value() ? DisplayTypeData::MEMORY_CARD : DisplayTypeData::CARD;
    initialize();
}

void UICardPanel::Close() {
    displayType = DisplayTypeData::CARD;
    object().active(false);
}

void UICardPanel::EnterMopup() { QuestSelector::ForceIntoMopUp(true, -1); }

void UICardPanel::initialize() {
    sfoHint->Initialize(showsMemories() ? DisplayTypeData::MEMORY_CARD : DisplayTypeData::CARD,
                        On(this, [this] { startTask(ShowList()); }));
    titleLabel->text(
        Caption::Get(showsMemories() ? "2_lobby_change_memoryCard_display_title" : "2_lobby_card_title_character"));
    startTask(ShowList());
}

Routine UICardPanel::ShowList() {
    drawnFresh(*this);
    const UILoading::Scope loading;
    // All that follows is read after this frame has passed, so a tab changed in the meantime is
    // already respected.
    co_await Wait::frame();
    // Both numbers count what is owned, before any filter.
    companionLabel->text(Caption::Get("2_lobby_card_tab_character", cardsOf(false).count()));
    memoryLabel->text(Caption::Get("2_lobby_card_tab_memoryCard", cardsOf(true).count()));
    const auto owned = cardsOf(showsMemories());
    const List<ListedCard> cards = listedCards(owned, *sfoHint);
    // Filled in the sorted and filtered order of the tiles, so the card's page gets the same
    // sequence.
    cardList = kEmpty;
    for (const ListedCard& listed : cards) cardList.add(listed.thing->assetID);
    scrollView->SetEmptyHint(cards.count(),
                             Caption::Get(showsMemories() ? "2_lobby_card_noMemories" : "2_lobby_card_empty"));
    // The last argument tells a list that the filter has emptied from one where the player owns
    // nothing of this kind.
    sfoHint->ShowEmpty(*scrollView, cards.count(), !owned.empty());
    scrollView->about(displayType + " " + sfoHint->choice());
    // The row callback gets the list as an argument and does not capture the local one, which ends
    // with this routine.
    scrollView->CreateRecycle<UICard>(cards, On(this, [this](const List<ListedCard>& cards, int i, UICard& tile, auto) {
                                          setupRow(i, cards[size_t(i)], tile);
                                      }));
}

void UICardPanel::setupRow(int index, const ListedCard& listed, UICard& tile) {
    tile.sfoHint = sfoHint;
    tile.Setup(index, listed.thing,
               On(this, [this](auto, const Shared<Asset>& asset) { OpenCardProfile(asset->assetID); }), nullptr, "");
    const auto team = ClientData::instance->chosenTeam(BATTLE_TYPE::NORMAL);
    // Without a team, or outside it, place is -1 and the plate is hidden. Place 0 gets the crown;
    // place 2, the third member, gets the swords.
    const int place = team ? team->member.indexOf(listed.thing->assetID) : -1;
    tile.markPlate->active(place >= 0);
    tile.mark->spriteName(place == 0 ? "icon_crown" : "icon_swords");
    tile.hintUI->count = waitingRewards(listed.thing->id);
}

void UICardPanel::OpenCardProfile(const Text& assetID) {
    const Ref<CharaProfile> page =
        showsMemories() ? LobbyMode::GetMemoryCardProfileUI() : LobbyMode::GetCharaProfileUI();
    if (!page) return;
    page->InitialData(assetID, cardList, false);
    page->Open();
}
