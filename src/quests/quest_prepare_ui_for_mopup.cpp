/*
 * Gathers the quests that can be swept, lets the player tick several and choose how often, and
 * turns the ticks into a priced order. SetupMopUpQuest fills the list of all tabs, shownQuests
 * narrows it to the active one, and ticks and stepper changes end in UpdateAP, which works out the
 * plan and its cost anew. Nothing of the plan is stored: MopUpBattle computes it again from the
 * ticks and hands it to mopUpCB, so the opener has to set that callback before the button is
 * tapped.
 */
#include "quests/quest_prepare_ui_for_mopup.h"

#include "cards/listed_cards.h"
#include "cards/teams/ui_team_for_normal.h"
#include "core/caption.h"
#include "core/project_config.h"
#include "engine/text/compare.h"
#include "lobby/lobby_mode.h"
#include "net/battle_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "quests/quest_facts.h"
#include "quests/quest_selector_mopup.h"
#include "quests/quest_selector_quest.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_sort_n_filter_hint.h"
#include "ui/lists/ui_tab.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(QuestPrepareUIForMopup)

void QuestPrepareUIForMopup::SetupMopUpQuest(int targetItemID, Kind newKind) {
    specificMopUpID = targetItemID;
    kind = newKind;
    quests = kind == Kind::Card ? sweepableQuestsOfCards() : sweepableQuestsOfAreas();
    if (targetItemID != -1) {
        // Whoever looks for an item wants all that have it, also those that have nothing for a card.
        for (const auto& entry : kind == Kind::Card ? sweepableQuestsOfAreas() : SweepableQuests()) {
            const auto isSame = [&](const auto& other) {  // areas may have been read anew in between
                return other->quest->areaID == entry->quest->areaID && other->quest->questID == entry->quest->questID;
            };
            // The card list comes first, so where both lists hold the same area and quest, its
            // entry is the one that stays.
            if (!quests.any(isSame)) quests.add(entry);
        }
        quests.removeIf([&](const auto& entry) {
            return !entry->quest->loots.any([&](const auto& loot) { return loot->id == targetItemID; });
        });
    }
    object().active(true);
    // showList reads the choice of the hint and the active tab, so both are set up before it is
    // called.
    sortNFilterHint->Initialize("BattlePrepare_Mopup", On(this, [this] { showList(); }));
    showTabs();
    showList();
}

void QuestPrepareUIForMopup::onCreated() {
    // A refresh redraws rows and costs but does not go through showList, which would clear the
    // ticks.
    keepFresh(*this, [this] {
        questScrollView->RecycleGrid->RefreshData();
        UpdateAP();
    });
}

// A new opening begins with the first tab; after a sweep the player stays where he was.
void QuestPrepareUIForMopup::onDisabled() {
    tabs->SetForceInitialize();
    questScrollView->about(nullptr);
}

void QuestPrepareUIForMopup::showTabs() {
    // Without tabs the empty activeTab makes shownQuests skip the filter by type and sort by name,
    // which suits a search for an item.
    const bool hasTabs = kind == Kind::Card && specificMopUpID == -1;
    tabs->object().active(hasTabs);
    if (hasTabs)
        tabs->Initialize("sweep", {"tab_0", "tab_1", "tab_2"}, true, On(this, [this] { showList(); }));
    else
        tabs->activeTab = "";
}

// --- The list

SweepableQuests QuestPrepareUIForMopup::shownQuests() const {
    // Filtered in a copy, because quests must keep the entries of the other tabs.
    SweepableQuests found = quests.copy();
    if (!tabs->activeTab.empty())
        found.removeIf([&](const auto& entry) { return tabs->activeTab != "tab_" + toText(int(entry->type)); });
    if (tabs->activeTab != "tab_0") {
        // The arguments are swapped, so the order is descending: the quest whose uid compares
        // highest comes first.
        std::ranges::stable_sort(found.items(), [](const auto& a, const auto& b) {
            return compareNames(QuestSelectorQuest::uidOf(*b->quest), QuestSelectorQuest::uidOf(*a->quest)) < 0;
        });
        return found;
    }
    // On this tab the cards lead: quests follow the sorted and filtered order of their cards, and
    // a quest whose card was filtered out is not shown. A card with two quests gives two rows next
    // to each other.
    SweepableQuests sorted = kEmpty;
    for (const ListedCard& listed : listedCards(ClientData::instance->myCards, *sortNFilterHint))
        for (const auto& entry : found)
            if (entry->card == listed.thing) sorted.add(entry);
    return sorted;
}

void QuestPrepareUIForMopup::showList() {
    drawnFresh(*this);
    // The ticks end with the list they were made in, so selected holds no entry that the player
    // can't see.
    selected = kEmpty;
    shown = shownQuests();
    sortNFilterHint->object().active(tabs->activeTab == "tab_0");
    const auto tick = On(this, [this](Shared<SweepableQuest> entry, bool isOn) {
        // Removing first keeps an entry from being there twice, and a quest ticked anew goes to
        // the end, which counts in plan.
        selected.remove(entry);
        if (isOn) selected.add(entry);
        UpdateAP();
    });
    List<Text> cards = kEmpty;
    for (const auto& entry : shown)
        if (entry->card && !cards.contains(entry->card->assetID)) cards.add(entry->card->assetID);
    questScrollView->about(tabs->activeTab + " " + sortNFilterHint->choice());
    questScrollView->CreateRecycle<QuestSelectorMopup>(
        shown, On(this, [this, tick, cards](const SweepableQuests& list, int i, QuestSelectorMopup& row, auto) {
            row.Initialize(list[size_t(i)], selected.contains(list[size_t(i)]), tick, cards);
        }));
    questScrollView->SetEmptyHint(shown.count());

    // The stepper reaches as far as the quest with the most tries left; plan cuts the others down.
    // With 3 and 5 tries left it goes up to 5, and at 5 the first quest is still swept 3 times.
    int most = 0;
    for (const auto& entry : shown) most = std::max(most, entry->quest->RestDailyTimes());
    quality->Setup(nullptr, most, On(this, [this](int, int) { UpdateAP(); }));
    for (const auto& button : {selectAllBtn, cancelAllBtn}) button->SetStateCustom(!shown.empty());
    UpdateAP();
}

void QuestPrepareUIForMopup::SelectAll() {
    // Entries ticked before keep their earlier place; the rest follow in the order of the list.
    for (const auto& entry : shown)
        if (!selected.contains(entry)) selected.add(entry);
    questScrollView->RecycleGrid->RefreshData();
    UpdateAP();
}

void QuestPrepareUIForMopup::CancelAll() {
    selected.clear();
    questScrollView->RecycleGrid->RefreshData();
    UpdateAP();
}

// --- What it costs

// Quests that count together share what is left of today, in the order of the ticks.
QuestPrepareUIForMopup::Sweeps QuestPrepareUIForMopup::plan() const {
    // With the stepper at 5 and three quests under one playLogKey that has 8 tries left, the first
    // gets 5, the second min(5, 8 - 5) = 3, and the third gets 0 and is left out.
    Sweeps sweeps = kEmpty;
    Map<Text, int> used;
    for (const auto& entry : selected) {
        const int before = used.get(entry->quest->playLogKey);
        const int times = std::min(quality->quality, entry->quest->RestDailyTimes() - before);
        if (times <= 0) continue;
        used.set(entry->quest->playLogKey, before + times);
        const auto sweep = New<ServerAPI::MopupInfomation>();
        sweep->questInfo = entry->quest, sweep->counter = times;
        sweeps.add(sweep);
    }
    return sweeps;
}

int QuestPrepareUIForMopup::costOf(const Sweeps& sweeps) {
    int cost = 0;
    bool hasBenefit = false;
    // A negative cost counts as 0, so that no quest makes the others cheaper. 3 sweeps at 10 and 2
    // at 5 come to 40.
    for (const auto& sweep : sweeps) cost += std::max(0, sweep->questInfo->GetCost(hasBenefit)) * sweep->counter;
    return cost;
}

void QuestPrepareUIForMopup::UpdateAP() {
    const Sweeps sweeps = plan();
    const int ap = ClientData::instance->myProfile->GetActionPoint(), cost = costOf(sweeps);
    apLabel->text(ap);
    predict->active(cost != 0);
    // May fall below zero, which the colour points out; the button stays usable then, and
    // MopUpBattle offers stamina instead.
    predictLabel->text(ap - cost);
    predictLabel->color(ap < cost ? apNotEnoughColor : apEnoughColor);
    costLabel->text(cost);
    mopUpLabel->text(Caption::Get("2_lobby_mopup_sweep", sweeps.count()));
    mopUpBtn->SetStateCustom(!sweeps.empty());
}

void QuestPrepareUIForMopup::MopUpBattle() {
    const Sweeps sweeps = plan();
    const int cost = costOf(sweeps);
    if (cost == 0) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_mopup_warning_noSelected"));
    if (cost > ClientData::instance->myProfile->GetActionPoint())
        return questFacts::offerStamina(On(this, [this] { UpdateAP(); }));
    mopUpCB(sweeps, On(this, [this] {
                // The sweep has used up tries, so the quests are gathered again. SetupMopUpQuest
                // also activates the page, hence the check: one that was closed in the meantime
                // must not come back.
                if (object().active()) SetupMopUpQuest(specificMopUpID, kind);
            }));
}

// Not along with this page: either one fills the screen.
void QuestPrepareUIForMopup::OpenTeam() {
    const auto team = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    if (!team) return;
    team->SetupWithOutQuest(false);
    team->SetupBonusForMember(-1, -1);
    team->SetupFriendStatus(false, -1, On(this, [this] { questScrollView->RecycleGrid->RefreshData(); }));
    team->Setup({Text(BATTLE_TYPE::NORMAL)});
}
