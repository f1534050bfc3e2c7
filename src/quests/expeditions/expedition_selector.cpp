/*
 * Runs the page where teams are sent on timed missions and their finds collected. Enabling hides
 * the details and asks the server for the expeditions; both outcomes lead to ShowList, which draws
 * the rows and chooses a mission. Choosing goes through ClickMissionCB to ShowMission, which shows
 * either a team to be planned or the one that is away. Leaving and settling are server requests
 * that end in ShowList again. The shared state is selectorMissionID, the expeditions in ClientData
 * and the planned crews stored on the device.
 */
#include "quests/expeditions/expedition_selector.h"

#include "cards/teams/auto_team.h"
#include "cards/teams/ui_member.h"
#include "cards/teams/ui_team_for_independent.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/time_period.h"
#include "engine/input/touch_area.h"
#include "engine/scene/component_of.h"
#include "engine/text/text_tools.h"
#include "lobby/open_webview_button.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/player_replies.h"
#include "net/server_clock.h"
#include "net/server_request.h"
#include "net/user_data_merge.h"
#include "net/user_info.h"
#include "quests/expeditions/ui_expedition_mission.h"
#include "quests/finds_page.h"
#include "ui/controls/ui_button.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/card_animate.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ExpeditionSelector)

static constexpr const char* kAllAway = "2_lobby_expedition_allAway";

// Whom the player has chosen for a mission that has not begun; the device remembers them.
static std::string crewKey(int mission) { return format("{0}_{1}", ofPlayer("crew"), mission); }

void ExpeditionSelector::onCreated() {
    keepFresh(*this, [this] { startTask(ShowList()); });
}

void ExpeditionSelector::onEnabled() {
    // Nothing is chosen yet. The details stay hidden until ShowList has found a mission to show.
    missionRoot->active(false);
    prepareUI->object().active(false);
    skipCutInBtn->active(false);
    FetchList();
    startTask(FollowCountdowns());
}

void ExpeditionSelector::FetchList() {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_expedition_getListFailed",
         .action = "2_lobby_expedition_getList",
         .close = [this] { Close(); },
         .fetchesNothing = true},
        ServerAPI::GetExpedition,
        [this](const ServerReply& reply) {
            // Merged before the list is drawn, because rows and details read the expeditions from
            // ClientData and not from the reply.
            mergeExpeditions(*reply.userData, reply.readUnlessRefused<APIData::GetExpeditionResult>()->list);
            startTask(ShowList());
        },
        [this] { startTask(ShowList()); });  // as the hall knows them
}

Shared<Expedition> ExpeditionSelector::expeditionOf(int mission) {
    // Null when the player has no record of this mission, so callers test it before use.
    return ClientData::instance->myExpedition.find([&](const auto& one) { return one->id == mission; });
}

// --- The missions

Routine ExpeditionSelector::ShowList() {
    drawnFresh(*this);
    List<Mission> missions = ExpeditionData::GetInstance()->GetTable();
    // Eternal missions have no row here. FollowCountdowns and takesAway pass over them as well, so
    // the three must agree.
    missions.removeIf([](const Mission& info) { return info->isEternal; });
    missionScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await missionScrollView->ShowList<UIExpeditionMission>(
        missions, On(this, [this](int, Mission info, UIExpeditionMission& row, bool& isShown) {
            isShown = row.Setup(info, expeditionOf(info->id), On(this, [this](int id) { ClickMissionCB(id); }));
        }));

    // A mission whose time is over still counts as open while a team is out on it; otherwise the
    // player could not select it to call them back.
    const auto isOpen = [](const Mission& info) {
        const auto expedition = expeditionOf(info->id);
        return info->IsInTime() || (expedition && expedition->isStarted);
    };
    // The mission chosen before is kept if it is still open, else the first open one is taken. If
    // none is open, the details are hidden and selectorMissionID stays -1.
    Mission chosen = missions.find([&](const Mission& info) { return info->id == selectorMissionID && isOpen(info); });
    if (!chosen) chosen = missions.find(isOpen);
    selectorMissionID = -1;  // also the same one is shown anew
    chosen ? ClickMissionCB(chosen->id) : missionRoot->active(false);
}

// What somebody finds is there when his time is up. The server's clock may be a little behind.
Routine ExpeditionSelector::FollowCountdowns() {
    constexpr int kPause = 30;
    // Starts at the full pause, so the first news is asked for at once. After each request the
    // count begins again at 0, and the next one waits until it has reached 30, about half a minute
    // later.
    for (int sinceAsked = kPause;; sinceAsked++) {
        co_await Wait::seconds(1);
        for (const auto& row : missionScrollView->rows<UIExpeditionMission>()) row->RefreshStatus();
        // True when a started mission has outlasted its first step by the clock, but its count
        // here is still 0. With a step of 600 seconds that is the case from ten minutes after the
        // start until the server's count arrives.
        const bool isNews = ClientData::instance->myExpedition.any([](const Shared<Expedition>& one) {
            const auto info = one->isStarted ? ExpeditionData::GetInstance()->GetDataInfo(one->id) : nullptr;
            return info && !info->isEternal && one->accumulateCount == 0 &&
                   TimePeriod(one->startTime, "", info->GetPerSecond()).GetEndTime() < ServerClock::serverTime();
        });
        if (!isNews || sinceAsked < kPause) continue;
        sinceAsked = 0;
        FetchList();
    }
}

// --- The chosen mission

void ExpeditionSelector::ClickMissionCB(int id) {
    // A second tap on the same row changes nothing. ShowList sets the selection to -1 beforehand
    // to get past this check.
    if (id == selectorMissionID) return;
    selectorMissionID = id;
    for (const auto& row : missionScrollView->rows<UIExpeditionMission>())
        if (row->missionID() == id) missionScrollView->Choose(row->GetUID());
    ShowMission();
}

void ExpeditionSelector::ShowMission() {
    const Mission info = ExpeditionData::GetInstance()->GetDataInfo(selectorMissionID);
    missionRoot->active(info != nullptr);
    // A mission that is not in the table leaves only the hidden root; none of the labels below is
    // touched.
    if (!info) return;
    missionTitle->text(info->GetName());
    endTime->active(!info->dateEnd.empty());
    missionEndTime->text(info->time()->GetTC_Until("2_lobby_expedition_endTime"));
    // ChooseBest shows this same text when no team can be formed, so it must keep naming what the
    // mission demands.
    missionBP->text(Caption::Get("2_lobby_expedition_bpNeeded", info->bp, info->level));
    missionInfoBtn->object().active(!info->url.empty());
    missionInfoBtn->url = info->url;
    showRewards(info);

    // A record alone does not mean that somebody is away: it may belong to a team that has
    // returned. Only isStarted switches the page from planning to waiting.
    const auto expedition = expeditionOf(selectorMissionID);
    const bool isStarted = expedition && expedition->isStarted;
    goMissionBtn->object().active(!isStarted);
    for (const auto& part : DontShowAfterGO) part->active(!isStarted);
    receivedAndContinueBtn->object().active(isStarted);
    // The button is visible during the whole journey, but takes its active state only once at
    // least one step has been gathered.
    receivedAndContinueBtn->SetStateCustom(isStarted && expedition->accumulateCount > 0);
    backMissionBtn->object().active(isStarted);
    // Null tells showTeam that a team is being planned, even if an old record exists.
    showTeam(isStarted ? expedition : nullptr);
}

void ExpeditionSelector::showRewards(const Mission& info) {
    const auto gifts = rewardsOf(info->gifts, info->giftSize());
    // Goes over the tiles, not the gifts, so leftover tiles are hidden: with 2 gifts and 4 tiles
    // the last two vanish. Gifts beyond the last tile are not drawn.
    for (int i = 0; i < rewards.count(); i++) {
        rewards[size_t(i)]->object().active(i < gifts.count());
        if (i < gifts.count()) rewards[size_t(i)]->Setup(i, gifts[size_t(i)], nullptr, "");
    }
    const int most = ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_accumulatedMax");
    // Whole minutes for one step: 5400 seconds become 90.
    missionRewardHint->text(Caption::Get("2_lobby_expedition_rewardHint", info->GetPerSecond() / 60, most));
    missionRewardHint->object().active(!gifts.empty());
    missionRewardExp->text(info->experience > 0 ? Caption::Get("2_lobby_expedition_rewardExp", info->experience) : "");
}

// --- Its team

void ExpeditionSelector::showTeam(const Shared<Expedition>& expedition) {
    const std::string crew = crewKey(selectorMissionID);
    const Text planned = ClientConfig::Get<Text>(crew);
    const auto last = expeditionOf(selectorMissionID);  // who is back may go again
    List<Text> team = last ? last->assetIDs.copy() : kEmpty;
    if (!expedition && !planned.empty()) team = split(planned, ",");
    // Ids that are no longer free are blanked, not removed, so the others keep their places: A, B,
    // C with B away becomes A, empty, C.
    if (!expedition)  // who was planned may have left with others since
        for (Text& id : team.items())
            if (freeCards({id}).empty()) id = "";
    const Ref<UITeamForIndependent> page = prepareUI;
    const int most = ConfigIntData::GetInstance()->GetConfig("2_lobby_expedition_startCardMax");
    // A team that is away gets just as many places as it has members; a planned one gets the
    // configured maximum.
    page->Setup(team, kEmpty, expedition ? team.count() : most,
                On(this,
                   [this, page](const Shared<Card>& inPlace, const List<Text>&) {
                       return freeCards(page->UITeam::GetExchangeOneForOverride(inPlace));
                   }),
                On(this, [this, page] { return freeCards(page->UITeam::GetExchangeAllForOverride()); }));
    // Decides which hint stands in an empty list of candidates: the text that all are away makes
    // sense only if another mission really holds somebody.
    const bool isAnyAway = ClientData::instance->myExpedition.any([this](const auto& one) { return takesAway(*one); });
    page->emptyHint = isAnyAway ? kAllAway : "";
    for (const auto& member : page->Members)  // who is away cannot be exchanged
        componentOf<TouchArea>(member->object()).enabled(!expedition);
    // The key is captured by value, so a change is stored for the mission this team was set up
    // for.
    page->changedCB = On(this, [this, crew] {
        std::string ids;
        // Each id brings a comma before it and the first comma is cut off below. Empty places are
        // written too: A, empty, B is stored as "A,,B", which keeps the positions.
        for (const Text& id : prepareUI->memberList) ids += "," + id;
        ClientConfig::Set(crew, ids.substr(1));
        ShowWhetherReady();
    });
    page->object().active(true);
    ShowWhetherReady();
}

void ExpeditionSelector::ShowWhetherReady() {
    const Mission info = ExpeditionData::GetInstance()->GetDataInfo(selectorMissionID);
    // Leaving needs a mission within its time and at least one taken place. It is checked again
    // after each change of the team.
    goMissionBtn->SetStateCustom(info && info->IsInTime() && prepareUI->memberList.any(TeamPlaces::isTaken));
}

// The main team's own walk does not.
bool ExpeditionSelector::takesAway(const Expedition& other) const {
    const auto info = ExpeditionData::GetInstance()->GetDataInfo(other.id);
    // The selected mission is left out so that its own former members remain available for it. One
    // without table data holds nobody back.
    return other.isStarted && other.id != selectorMissionID && info && !info->isEternal;
}

// Characters who are on no other journey.
List<Text> ExpeditionSelector::freeCards(const List<Text>& offered) const {
    // Keeps the order in which the ids were offered. Ids without a card, cards that are not units
    // and members of other journeys drop out; an empty id list gives an empty result.
    List<Text> free = kEmpty;
    for (const Text& id : offered) {
        const auto card = ClientData::instance->GetAsset(id);
        const auto isAway = [&](const Shared<Expedition>& other) {
            return takesAway(*other) && other->assetIDs.contains(id);
        };
        const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
        if (info && info->cardType == int(CardData::Type::Unit) && !ClientData::instance->myExpedition.any(isAway))
            free.add(id);
    }
    return free;
}

void ExpeditionSelector::ChooseBest() {
    const Mission info = ExpeditionData::GetInstance()->GetDataInfo(selectorMissionID);
    if (!info) return;
    // The same candidates that the exchange list offers, so the automatic choice cannot pick
    // somebody who is away.
    const List<Text> free = prepareUI->GetExchangeAllForOverride();
    const List<Text> team = AutoTeam::ForExpedition(*info, free, prepareUI->memberMax());
    // Two different reasons: nobody is free at all, or those who are free do not meet the demands,
    // and then the text of missionBP is shown.
    if (team.empty())  // what they lack
        return UIPopUpNoReply::Quick(free.empty() ? Text(Caption::Get(kAllAway)) : missionBP->text());
    prepareUI->SelectCardCB(team);
}

// --- Leaving and coming back

void ExpeditionSelector::GoExpedition() {
    // Mission and team are copied now, because the selection on the page may have changed by the
    // time the reply arrives.
    const int id = selectorMissionID;
    List<Text> team = prepareUI->memberList.copy();
    // Empty places matter only on the page; the server gets the taken ones alone.
    team.removeIf([](const Text& id) { return id.empty(); });
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_expedition_startFailed",
         .action = "2_lobby_expedition_start",
         .close = [this] { Close(); }},
        [id, team](auto reply) { ServerAPI::StartExpedition(id, team, reply); },
        [this, id, team](const ServerReply& reply) {
            mergeExpeditions(*reply.userData, {reply.readUnlessRefused<APIData::StartExpeditionResult>()->expedition});
            // The plan is used up. If it stayed, showTeam would prefer it to the members of the
            // last journey once they are back.
            ClientConfig::Set(crewKey(id), Text(""));
            sailOff(team);
            startTask(ShowList());
        });
}

void ExpeditionSelector::sailOff(const List<Text>& team) {
    List<int> cards = kEmpty;
    // The animation wants card ids, while the team holds the ids of owned cards; those that cannot
    // be found are left out.
    for (const Text& id : team)
        if (const auto card = ClientData::instance->GetAsset(id)) cards.add(card->id);
    const ConfigStringData& config = *ConfigStringData::GetInstance();
    cardAnimate = CardAnimate::Open(config.GetConfig("2_lobby_expedition_go_uiBundle"),
                                    config.GetConfig("2_lobby_expedition_go_uiAsset"), cards,
                                    On(this, [this] { skipCutInBtn->active(false); }));
    // The skip button appears only if an animation was really opened; the callback above hides it
    // when that one ends.
    skipCutInBtn->active(bool(cardAnimate));
}

void ExpeditionSelector::SkipGoAnimation() {
    if (cardAnimate) cardAnimate->Close();
}

void ExpeditionSelector::settle(bool isContinue) {
    const auto expedition = expeditionOf(selectorMissionID);
    if (!expedition) return;
    // With something gathered, the player's choice to continue or return is sent at once. At 0
    // both buttons lead to the question below, and agreeing always sends false, so the team comes
    // back.
    if (expedition->accumulateCount > 0) return sendSettle(isContinue);
    // Nobody calls them back with empty hands by mistake.
    UIPopUp_::Open(Caption::Get("2_lobby_expedition_subTitle"), Caption::Get("2_lobby_expedition_settleResultAsk"),
                   On(this, [this] { sendSettle(false); }), nullptr);
}

void ExpeditionSelector::sendSettle(bool isContinue) {
    ServerRequest::run(
        this,
        {.failedCaption = "2_lobby_expedition_settleResultFailed",
         .action = "2_lobby_expedition_settleResult",
         .close = [this] { Close(); }},
        [id = selectorMissionID, isContinue](auto reply) { ServerAPI::SettleExpedition(id, isContinue, reply); },
        [this, team = expeditionOf(selectorMissionID)->assetIDs.copy()](const ServerReply& reply) {
            // Finds may be missing or hold neither rewards nor experience. The player then gets a
            // short message instead of an empty page of finds.
            const auto found = reply.readUnlessRefused<APIData::SettleExpeditionResult>()->finalRewards;
            if (found && (found->HasReward() || found->HasAnyExp()))
                showFinds("2_lobby_btSettle_expd_title", found, team, nullptr);
            else
                UIPopUp_::Open(Caption::Get("2_lobby_expedition_subTitle"),
                               Caption::Get("2_lobby_expedition_settleResultEmpty"));
            startTask(ShowList());
        });
}
