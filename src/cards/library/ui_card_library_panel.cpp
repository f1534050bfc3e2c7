/*
 * Lists the cards of the chosen tab, filtered and sorted, and opens a profile page for a tapped
 * one. Enabling, switching tabs and changing filters all end in ShowList, which takes its rows
 * from listedRows, and that from cardsOf. An empty assetID marks a card that the player does not
 * own. ShowList also fills cardList, which OpenProfile hands to the page, so that the page gets
 * the ids in the order on screen.
 */
#include "cards/library/ui_card_library_panel.h"

#include "cards/library/chara_profile_library.h"
#include "cards/library/ui_card_library.h"
#include "cards/listed_cards.h"
#include "core/caption.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "masterdata/char_info_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/display_type_data.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/pages/keep_fresh.h"
#include "ui/texts/data_source.h"

DEFINE_COMPONENT(UICardLibraryPanel)

void UICardLibraryPanel::onCreated() {
    keepFresh(*this, [this] {
        startTask(ShowList());
        showWhole();
    });
}

void UICardLibraryPanel::onEnabled() {
    // The foes are collected only here, so a new win counts from the next time the panel is
    // enabled. ShowList needs them to tell met foes from shadows.
    if (isEnemy) rememberFoes();
    SwitchSortFilter();
    showWhole();
}

void UICardLibraryPanel::showWhole() {
    // The labels decide how many types are counted, whichever tab is open. For Ability both
    // numbers are equal, as cardsOf admits only owned cards there.
    for (int type = 0; type < sizes.count(); type++) {
        const auto cards = cardsOf(LibraryType(type));
        const auto met = std::ranges::count_if(cards.items(), [](const auto& card) { return !card->assetID.empty(); });
        sizes[size_t(type)]->text(Caption::Get("2_lobby_library_size_" + toText(type), int(met), cards.count()));
    }
    const auto& all = ClientData::instance->myProfile->libraryAbility;
    AbilityStatus::ForInt shown = all ? *all : AbilityStatus::ForInt();
    libraryAbilityDataSource->SetSource(json::write(AbilityStatus::ParseForView(shown)));
}

void UICardLibraryPanel::rememberFoes() {
    foes_ = kEmpty;
    // A key that is no number is looked up as area -1.
    for (const auto& [area, won] : ClientData::instance->myQuestProgress)
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(numberOr(area, -1)))
            if (quest->IsPassedThisQuest())
                for (const auto& point : quest->pointObject)
                    if (!foes_.contains(point->id)) foes_.add(point->id);
}

void UICardLibraryPanel::SwitchLibrary(int libraryType) {
    currentWatching = LibraryType(libraryType);
    SwitchSortFilter();
}

void UICardLibraryPanel::SwitchSortFilter() {
    const bool isMemory = currentWatching == LibraryType::Memory;
    // Memory is asked first, here and in cardsOf, so isEnemy changes nothing on that tab.
    sfoHint->Initialize(isMemory  ? DisplayTypeData::MEMORY_CARD_LIBRARY
                        : isEnemy ? DisplayTypeData::MONSTER_LIBRAARY
                                  : DisplayTypeData::CARD_LIBRAARY,
                        On(this, [this] { startTask(ShowList()); }));
    startTask(ShowList());
}

List<Shared<Card>> UICardLibraryPanel::cardsOf(LibraryType type) const {
    CardData& table = *CardData::GetInstance();
    const auto rows = type == LibraryType::Memory ? table.GetPlayerMemoryCardData()
                      : isEnemy                   ? table.GetMonsterCardDatas(true)
                                                  : table.GetPlayerCardDatas();
    List<Shared<Card>> cards = kEmpty;
    for (const auto& row : rows) {
        const Shared<Card> card = UICardLibrary::CardOf(*row);
        if (type != LibraryType::Ability || (!card->assetID.empty() && row->HasLibraryAbility())) cards.add(card);
    }
    return cards;
}

// A catalogue keeps its order, whoever has been met and however far they have come.
List<ListedCard> UICardLibraryPanel::listedRows() const {
    const CardData& table = *CardData::GetInstance();
    // The cards are collected once, when the lambda is made, and each call filters that same list.
    const auto passing = [&table, all = cardsOf(currentWatching)](const List<Text>& filters, bool mustMatchAll) {
        List<Shared<Card>> standIns = kEmpty;
        for (const auto& card : all) {
            const auto row = table.GetDataInfo(card->id);
            const Shared<Card> own = card->assetID.empty() ? nullptr : card;
            if (row->CanDisplay(filters, own, mustMatchAll)) standIns.add(UICardLibrary::StandInFor(*row));
        }
        return standIns;
    };
    return inOrder(table, filtered(passing, *sfoHint), *sfoHint);
}

Routine UICardLibraryPanel::ShowList() {
    // The scope lives until the coroutine ends, so it also spans the frame waited for below.
    const UILoading::Scope loading;
    const bool hasAbilities = currentWatching == LibraryType::Ability;
    scrollView->object().active(!hasAbilities);
    libraryAbilityStatusScrollView->object().active(hasAbilities);
    co_await Wait::frame();
    const List<ListedCard> cards = listedRows();
    cardList = kEmpty;
    for (const ListedCard& listed : cards) {  // others have no page
        const auto info = CardData::GetInstance()->GetDataInfo(listed.thing->id);
        // A card without such a row keeps its tile but stays out of cardList, so the profile page
        // is not given its id.
        if (CharInfoData::GetInstance()->GetDataInfo(info->libraryInfo)) cardList.add(info->id);
    }
    const Ref<BaseScrollView> view = hasAbilities ? libraryAbilityStatusScrollView : scrollView;
    sfoHint->ShowEmpty(*view, cards.count());
    const auto open = On(this, [this](int id) { OpenProfile(id); });
    const auto setup = [this, open](const List<ListedCard>& cards, int i, UICardLibrary& row, auto) {
        const auto card = UICardLibrary::CardOf(*CardData::GetInstance()->GetDataInfo(cards[size_t(i)].thing->id));
        row.Setup(card, !card->assetID.empty() || (isEnemy && foes_.contains(card->id)), open);
    };
    // The tab number goes in front so that equal filters on two tabs still differ: Unit begins
    // with 0, Ability with 1.
    view->about(toText(int(currentWatching)) + " " + sfoHint->choice());
    view->CreateRecycle<UICardLibrary>(cards, On(this, setup));
}

void UICardLibraryPanel::OpenProfile(int cardID) const {
    const bool isMemory = currentWatching == LibraryType::Memory;
    const auto page = isMemory ? LobbyMode::GetMemoryCardProfileLibraryUI() : LobbyMode::GetCharaProfileLibraryUI();
    if (!page) return;
    // The page gets its card and the whole list before it opens.
    page->InitialData(cardID, cardList, isEnemy, true);
    page->Open();
}
