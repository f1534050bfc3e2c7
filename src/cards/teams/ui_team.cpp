/*
 * Shows the player's team place by place and turns picks into a changed team. A set-up method
 * comes first and fixes the quest, the waves and whether memories are allowed; UpdateTeamList then
 * draws the slots in a routine over several frames. Picks arrive from CardSelector or AutoTeam in
 * one of the two SelectCardCB methods, which try the change on a TeamPlaces and pass it to
 * changeTeam unless it is refused. A slot is a position on the screen, a place one in memberList;
 * firstPlace is the distance between them.
 */
#include "cards/teams/ui_team.h"

#include "cards/card_selector.h"
#include "cards/teams/auto_team.h"
#include "cards/teams/ui_member.h"
#include "core/caption.h"
#include "core/project_config.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"
#include "ui/controls/ui_toggle.h"
#include "ui/counters/num_animation.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"

DEFINE_COMPONENT(UITeam)

static constexpr auto kUnit = CardData::Type::Unit, kMemory = CardData::Type::MemoryCard;

static constexpr int kWaves = 3;

// --- Set-up

void UITeam::onCreated() {
    // The wave is captured by value, so each toggle keeps its own number.
    for (int wave = 0; wave < togglesList.count(); wave++)
        togglesList[size_t(wave)]->onChosen.add(On(this, [this, wave] {
            shownWave_ = wave;
            UpdateTeamList();
        }));
}

void UITeam::SetupByQuest(const Map& info) {
    using Point = BattleMapData::Information::PointType;
    // Comes first, because it resets mapInfo and allowsMemories_, which are then set from the
    // quest.
    SetupWithOutQuest(info && info->MyTeamHasMultiWave());
    mapInfo = info;
    allowsMemories_ = !info || info->pointObject.any([](const auto& point) {
        return point->type() == Point::TeammateMemory && point->id == -1;
    });
}

void UITeam::SetupWithOutQuest(bool isMultiWave) {
    mapInfo = nullptr;
    allowsMemories_ = true;
    waves_ = isMultiWave ? kWaves : 1;
    showWave(0);
}

void UITeam::showWave(int wave) {
    shownWave_ = wave;
    if (wave < togglesList.count()) togglesList[size_t(wave)]->value(true, false);
}

// --- The places that are shown

List<int> UITeam::battles() const {
    const auto places = mapInfo && waves_ == 1 ? mapInfo->teamPlaces() : kEmpty;
    List<int> battles = kEmpty;
    // Places that the quest does not describe are grouped by slots: with three in Members, places
    // 0 to 2 belong to battle 0 and 3 to 5 to battle 1. A negative battle from the quest counts as
    // 0.
    for (int i = 0; i < memberMax(); i++)
        battles.add(i < places.count() ? std::max(0, places[size_t(i)]->battle) : i / Members.count());
    return battles;
}

int UITeam::shownPlaces() const {
    const int all = std::min(targetMembers().count(), memberMax());
    const int places = mapInfo ? mapInfo->teamPlaces().count() : 0;
    // A quest that describes no places sets no limit.
    return places > 0 ? std::min(places, all) : all;
}

bool UITeam::hasMember(int wave) const {
    // With three slots, wave 1 covers places 3 to 5; idAt gives empty ids where the list is
    // shorter.
    for (int place = wave * Members.count(); place < (wave + 1) * Members.count(); place++)
        if (TeamPlaces::isTaken(idAt(memberList, place))) return true;
    return false;
}

// Figures take a while to load: one place a frame.
void UITeam::UpdateTeamList() {
    // An earlier routine may still be waiting between two slots and would draw into the same ones.
    showing_.stop();
    showing_ = startTask(showPlaces());
}

Routine UITeam::showPlaces() {
    for (const auto& part : bossUI) part->active(teamType == BATTLE_TYPE::PVE_WB);
    RefreshUI_loopMembers();
    MembersRoot->active(!showsBattles());
    MultiMembersRoot->active(waves_ > 1 && !showsBattles());
    battlesRoot->active(showsBattles());
    for (int battle = 0; battle < readyHint.count(); battle++) readyHint[size_t(battle)]->active(hasMember(battle));
    const bool isSeries = mapInfo && mapInfo->IsBattle();
    // Zero-based numbers for the hints: the battles of a series, otherwise the waves of the quest,
    // and none without a quest.
    const List<int> rounds = isSeries ? battles() : mapInfo ? mapInfo->GetMyTeammateWave() : nullptr;
    const auto& members = targetMembers();
    const int places = shownPlaces();
    for (int slot = 0; slot < members.count(); slot++) {  // nobody's place is seen free until the figure comes
        const int place = slot + firstPlace();
        members[size_t(slot)]->object().active(slot < places);
        if (isLent(place) || ownedCard(idAt(memberList, place)))
            members[size_t(slot)]->emptyView->active(false);
        else if (!showsBattles())
            memberMemoryCards[size_t(slot)]->object().active(false);
    }
    // This pass waits a frame after each slot; the one above does not wait, so unused slots are
    // hidden before the first figure loads.
    for (int slot = 0; slot < members.count(); slot++) {
        UIMember& member = *members[size_t(slot)];
        const bool hasHint = waves_ == 1 && slot < rounds.count();
        member.waveHint->object().active(hasHint);
        if (hasHint)
            member.waveHint->text(
                Caption::Get(isSeries ? "2_lobby_team_battle" : "2_lobby_team_wave", rounds[size_t(slot)] + 1));
        // Where battles stand side by side no memories are shown, so showPlace gets an empty slot.
        const Slot<UIMember> memory = showsBattles() ? Slot<UIMember>() : memberMemoryCards[size_t(slot)];
        showPlace(slot + firstPlace(), member, memory);
        co_await Wait::frame();
    }
}

void UITeam::showPlace(int place, UIMember& member, const Slot<UIMember>& memory) {
    const Shared<Card> card = ownedCard(idAt(memberList, place));
    member.Show(card);
    // Place 0 of the whole team leads, not the first slot of a later wave.
    member.leaderHint->active(card && place == 0);
    memory->object().active(card && allowsMemories_);
    if (card && memory) memory->Show(ownedCard(idAt(memoryCardList, place)));
}

// Of all battles where they stand side by side; else of the first wave, whichever is shown.
void UITeam::RefreshUI_loopMembers() {
    CardData::Information::GetStatusInput input(ClientData::instance->myItems);
    double power = 0;
    int cost = 0;
    for (int place = 0; place < shownPlaces(); place++) {
        if (isLent(place)) continue;
        for (const auto& ids : {memberList, memoryCardList}) {
            const Shared<Card> card = ownedCard(idAt(ids, place));
            const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
            if (!info) continue;
            input.card = card;
            // Summed as fractions and cut once at the end; cutting per card would lose a part of a
            // point each time.
            power += AbilityStatus::GetBP_Double(info->GetStatus_all(input));
            cost += card->GetCost(info);
        }
    }
    bpNum->Setup(int(power));
    const bool hasLimit = teamCostMax() != -1;
    if (hasLimit) cost = Team(0, memberList).GetTotalCost();  // as the quest counts: all waves, without memories
    nowTeamCost->text(hasLimit ? Caption::Get("2_lobby_team_costOf", cost, teamCostMax()) : toText(cost));
    nowTeamCost->color(hasLimit && cost > teamCostMax() ? kTooMuch : kWhite);
}

// --- Picking cards

void UITeam::ClickMember(UIMember& slot) {
    const auto& slots = slot.isCard ? targetMembers() : memberMemoryCards;
    // The picker's callback keeps this place and not the slot, so the pick goes to the right
    // member even if the slots show another wave by then.
    const int place = slots.indexOf(slot) + firstPlace();
    const CardData::Type kind = slot.isCard ? kUnit : kMemory;
    if (kind == kMemory && isLent(place)) return;  // it came with the helper
    const Shared<Card> inPlace = ownedCard(idAt(slot.isCard ? memberList : memoryCardList, place));
    const Ref<CardSelector> picker = LobbyMode::GetCardSelectorUI();
    if (!picker) return;
    // The second argument is true for a taken memory place and for a taken member's place other
    // than the leader's, in line with SelectCardCB, which refuses to empty the lead. No cost limit
    // applies to memories here.
    picker->Setup(slot.isCard ? GetExchangeOneForOverride(inPlace) : offersForPlace(kind, inPlace, memoryCardList, -1),
                  inPlace && (place > 0 || !slot.isCard),
                  slot.isCard ? "2_lobby_choose_team" : "2_lobby_choose_team_memoryCard",
                  On(this, [this, kind, place](const Text& id) { SelectCardCB(kind, place, id); }), nullptr, kind);
    // If there are offers once the limit is lifted, an empty picker is due to the cost, and the
    // hint says so.
    if (kind == kUnit && !emptyHint.empty())
        picker->SetEmptyHint(emptyHint);
    else if (kind == kUnit && !offersForPlace(kind, inPlace, memberList, -1).empty())
        picker->SetEmptyHint("2_lobby_choose_team_costs");
    picker->SetUpBonusHintByAreaQuestID(areaID, questID);
    picker->Open();
}

void UITeam::ExchangeAll() {
    const Ref<CardSelector> picker = LobbyMode::GetCardSelectorUI();
    if (!picker) return;
    picker->Setup(CardSelector::Type::TEAM, GetExchangeAllForOverride(), memberList, memberMax(), false,
                  "2_lobby_choose_teamAll", On(this, [this](const List<Text>& ids) { SelectCardCB(ids); }), nullptr);
    if (!emptyHint.empty()) picker->SetEmptyHint(emptyHint);
    picker->SetUpBonusHintByAreaQuestID(areaID, questID);
    picker->Open();
}

void UITeam::AutoTeammate() {
    const auto panel = LobbyMode::OpenUIByConfig<AutoTeam>("2_lobby_teamAuto", false, false);
    // The dialog hands its choice back to SelectCardCB of this page.
    if (panel) panel->Open(*this, teamCostMax());
}

List<Text> UITeam::GetExchangeOneForOverride(const Shared<Card>& inPlace) const {
    return offersForPlace(kUnit, inPlace, memberList, teamCostMax());
}

List<Text> UITeam::GetExchangeAllForOverride() const {
    List<Text> offers = kEmpty;
    // Looks at each card alone: with a limit of 20, one of 21 is left out, but three of 8 are
    // offered although they make 24.
    for (const auto& card : ClientData::instance->myCards)
        if (isOfKind(*card, kUnit) && (teamCostMax() == -1 || card->GetCost() <= teamCostMax()))
            offers.add(card->assetID);
    return offers;
}

// --- What was picked

static void refuse(const char* reason) {
    UIPopUp_::Open(Caption::Get("uipop_changeTeam"), Caption::Get(reason), nullptr);
}

void UITeam::SelectCardCB(CardData::Type kind, int place, const Text& assetID) {
    // A text from the callback is the reason for a refusal; an empty one lets the change go on.
    if (selectCardSetMemberCallback)
        if (const Text reason = selectCardSetMemberCallback(place, assetID, mapInfo); !reason.empty())
            return UIPopUpNoReply::Quick(reason);
    // The change is made on copies, so a refusal leaves the page's own lists as they are.
    TeamPlaces changed(memberList, memoryCardList, memberMax());
    changed.put(kind, place, assetID);
    if (kind == kUnit && place == 0 && assetID.empty()) return refuse("2_lobby_choose_team_leaderCantEmpty");
    if (changed.isEmpty()) return refuse("2_lobby_choose_team_cantEmpty");
    changeTeam(changed);
}

void UITeam::SelectCardCB(const List<Text>& members, const List<Text>& memories) {
    List<Text> taken = kEmpty;
    for (const Text& id : members) {
        if (!id.empty() && taken.contains(id)) return refuse("2_lobby_choose_team_cantChooseSameCard");
        // Free places keep their position, but an id that is not owned is dropped and the later
        // ones move up: A, unknown, B becomes A, B.
        if (id.empty() || ownedCard(id)) taken.add(id);
    }
    if (!taken.any(TeamPlaces::isTaken)) return refuse("2_lobby_choose_team_cantEmpty");
    // May still alter the choice, so it runs before the memories are matched to the members.
    if (multiSelectCardSetMemberCallback) taken = multiSelectCardSetMemberCallback(taken, mapInfo);
    TeamPlaces changed(memberList, memoryCardList, memberMax());
    changed.replace(taken, memories);
    // Comes after replace, since members and memories have to be paired before they move together.
    changed.fillLead(Members.count());
    changeTeam(changed);
}
