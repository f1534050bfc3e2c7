/*
 * Shows one stored team of the chosen type and saves what the player changes in it. ClientData's
 * store is what counts: showTeam copies the stored team into the base's lists, and changeTeam puts
 * a new team there or sends it to the server, then draws from the store again. A helper is no part
 * of the team; his uid lies in BattleDataCache and counts only while the team's support place is
 * free. A quest has to be set before Setup, since selectType falls back on the type's own number
 * of waves without one.
 */
#include "cards/teams/ui_team_for_normal.h"

#include "battle/battle_data_cache.h"
#include "cards/teams/chosen_helper.h"
#include "cards/teams/made_room.h"
#include "cards/teams/ui_friend_selector.h"
#include "cards/teams/ui_member.h"
#include "core/caption.h"
#include "core/file_manager.h"
#include "core/project_config.h"
#include "engine/template/template.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_replies.h"
#include "net/server_request.h"
#include "net/user_data_response.h"
#include "net/user_info.h"
#include "ui/controls/ui_button.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UITeamForNormal)

void UITeamForNormal::onCreated() {
    UITeam::onCreated();
    keepFresh(*this, [this] { showTeam(); });
}

// --- What the caller wants

void UITeamForNormal::Setup(const List<Text>& types) {
    // The list is filled before the page is switched on. onEnabled takes an empty list for a call
    // from the hall and would set up all types.
    teamTypeList_ = types.empty() ? ProjectConfig::teamTypeList() : types;
    changeTeamTypeUIRoot->active(teamTypeList_.count() > 1);
    selectType(0);
    object().active(true);
}

void UITeamForNormal::SetupAbountMapInfo(const Map& info, Callback<> updateTeamCB) {
    if (!info) return;
    SetupFriendStatus(info->canSupport, info->teamCostMax, std::move(updateTeamCB));
    UpdateExtraBG(info->previewTeamBG);
}

void UITeamForNormal::UpdateExtraBG(const Text& path) {
    if (!extraBGRoot) return;
    // The scene before goes first, or the two would lie over each other. An empty path brings the
    // default scene, which is how Close takes a quest's scene away.
    for (Object* const before : extraBGRoot->children()) before->destroy();
    std::string bundle, asset;
    FileManager::AnalysisPath(path.empty() ? ProjectConfig::DEFAULT_PREVIEW_TEAM_BG : std::string_view(path), bundle,
                              asset);
    if (const auto scene = FileManager::LoadTemplate(bundle, asset)) scene->make(extraBGRoot);
}

void UITeamForNormal::SetupFriendStatus(bool canSupport, int costMax, Callback<> updateTeamCB) {
    canSupport_ = canSupport;
    // A limit of 0 or less becomes -1, which the base takes as no limit: 0 gives -1, 40 stays 40.
    teamCostMax_ = costMax > 0 ? costMax : -1;
    updateTeamCB_ = std::move(updateTeamCB);
    supportBtn->active(canSupport);
    if (isOn()) UpdateTeamList();
}

static Ref<UITeamForNormal> activePage;

Ref<UITeamForNormal> UITeamForNormal::GetActiveUITeam() { return activePage; }

void UITeamForNormal::onDisabled() { activePage = nullptr; }

// The hall opens it without a word.
void UITeamForNormal::onEnabled() {
    activePage = this;
    const bool hasChoice = ClientData::instance->myCards.count() > 1;
    for (const auto& button : {changeAllBtn, autoTeamBtn}) button->SetStateCustom(hasChoice);
    if (teamTypeList_.empty())
        Setup(nullptr);
    else
        showTeam();
    autoTeamBtn->style(showsBattles() ? "" : "primary");  // there the way on is the orange one
}

void UITeamForNormal::Close() {
    // Everything a caller may have set is taken back, so that no quest, limit or rule reaches the
    // next opening. The empty type list makes onEnabled set up all types again.
    teamTypeList_ = nullptr;
    SetupByQuest(nullptr);
    SetupBonusForMember(-1, -1);
    SetupFriendStatus(false, -1, nullptr);
    UpdateExtraBG("");
    selectCardSetMemberCallback = nullptr;
    multiSelectCardSetMemberCallback = nullptr;
    UITeam::Close();
    ClientData::changed();  // the main team wanders below the hall
}

// --- Types and teams

int UITeamForNormal::teamID() const { return ClientData::instance->GetTeamStatus(teamType); }

int UITeamForNormal::teamMax() const {
    // At least 1, because selectTeam takes a remainder by this number.
    return std::max(1, ConfigIntData::GetInstance()->GetConfig("team_" + teamType + "_max_size"));
}

Shared<Team> UITeamForNormal::storedTeam() const {
    const Shared<Team> team = ClientData::instance->chosenTeam(teamType);
    team->setType(teamType);  // the server may not have sent it yet
    return team;
}

void UITeamForNormal::selectType(int index) {
    // Types stop at both ends, while teams go round. With three types, index 3 becomes 2, where
    // only the button back stays on. The list must hold at least one type, or the upper bound
    // would be -1.
    teamTypeIdx_ = std::clamp(index, 0, teamTypeList_.count() - 1);
    teamType = teamTypeList_[size_t(teamTypeIdx_)];
    teamTypeLabel->text(Caption::Get("2_lobby_teamType_" + lowerCase(teamType)));
    lastTeamTypeBtn->SetStateCustom(teamTypeIdx_ > 0);
    nextTeamTypeBtn->SetStateCustom(teamTypeIdx_ + 1 < teamTypeList_.count());
    changeTeamUIRoot->active(teamMax() > 1);

    // Without a quest the type tells how many places there are.
    if (!mapInfo) SetupWithOutQuest(teamType == BATTLE_TYPE::PVP_3v3 || teamType == BATTLE_TYPE::PVP_DEFENCE_3v3);
    const Text hiddenFor = ConfigStringData::GetInstance()->GetConfig("ui_teamPanel_invisibleTeamType");
    for (const auto& part : invisibleObj) part->active(!split(hiddenFor, ",").contains(teamType));
    showTeam();
    FixMemberCount();
}

// The choice is this device's, but the server sends the chosen team on its wanderings. Another device may have changed
// that team since.
static void tellChoice() {
    // The team is read inside the callback, after the fetch, so that what goes out is the fetched
    // state and not an older one. A team with nobody in it is not sent.
    ServerRequest::fetchAside({APIData::CollectionName::TEAM}, false, [] {
        const auto team = ClientData::instance->chosenTeam(BATTLE_TYPE::NORMAL);
        if (team->member.any(TeamPlaces::isTaken)) ServerAPI::UpdateTeam(team, nullptr);
    });
}

void UITeamForNormal::selectTeam(int id) {
    // Adding teamMax first keeps the remainder from going negative. With 5 teams, a step back from
    // 0 gives (-1 + 5) % 5 = 4, and a step on from 4 gives 10 % 5 = 0.
    ClientData::instance->UpdateTeam(teamType, (id + teamMax()) % teamMax());
    showWave(0);
    showTeam();
    FixMemberCount();
    updateTeamCB_();
    // Noted now, since teamType may be another one by the time the callback runs.
    const bool isMain = teamType == BATTLE_TYPE::NORMAL;
    madeRoom::giveBack([isMain] {
        if (isMain) tellChoice();
    });
}

void UITeamForNormal::showTeam() {
    drawnFresh(*this);
    const Shared<Team> team = storedTeam();
    memberList = team->member, memoryCardList = team->memoryCard;
    // Where one's own companion stands, that one fights.
    if (canSupport_ && TeamPlaces::isTaken(idAt(memberList, ProjectConfig::SUPPORT_INDEX)))
        BattleDataCache::supporterUID = "";
    teamLabel->text(Caption::Get("2_lobby_teamID", teamID() + 1, teamMax()));
    if (isOn()) UpdateTeamList();
}

// A team of several waves that is to fight in a single one keeps its first.
void UITeamForNormal::FixMemberCount() {
    // Empty places beyond the limit do no harm and cause no save. With 5 places a wave and one
    // wave, a list of 15 is searched from place 5 to 14, and the first card found there has the
    // whole team cut to 5. The loop must end with that, as changeTeam loads memberList anew.
    for (int place = memberMax(); place < memberList.count(); place++) {
        if (!TeamPlaces::isTaken(memberList[size_t(place)])) continue;
        TeamPlaces first(memberList, memoryCardList, memberMax());
        first.trim(memberMax());
        return changeTeam(first);
    }
}

// --- Changes

void UITeamForNormal::changeTeam(const TeamPlaces& changed) {
    const Text& inPlace = changed.members[ProjectConfig::SUPPORT_INDEX];
    const auto team = New<Team>(teamID(), changed.members, changed.memoryCards);
    team->setType(teamType);
    // An empty support place with a helper chosen was cleared for him, so what madeRoom remembers
    // must stay. Any other change of that place is the player's own decision, and the remembered
    // team is forgotten, but only once the save has gone through. A change elsewhere in the team
    // leaves both flags without effect.
    const bool isForHelper = !TeamPlaces::isTaken(inPlace) && !BattleDataCache::supporterUID.empty();
    const bool isDecided = !isForHelper && inPlace != idAt(memberList, ProjectConfig::SUPPORT_INDEX);
    if (skipUpdateTeammate)
        ClientData::instance->KeepTeam(team);
    else
        save(team, isDecided ? Callback<>([team] { madeRoom::forget(*team); }) : nullptr);
    showTeam();
    updateTeamCB_();
}

// What the server refuses must not stay on this device either.
void UITeamForNormal::Save(Callback<> done) {
    // done is passed on both ways: to save for success, and to the fetch that replaces the refused
    // team with the server's.
    const auto forget = [done] { ServerAPI::GetUserData({APIData::CollectionName::TEAM}, true, false, done, true); };
    save(storedTeam(), done, forget);
}

void UITeamForNormal::save(const Shared<Team>& team, Callback<> done, Callback<> refused) {
    // Both are noted before the request starts, because the new team may take their place:
    // showTeam drops the helper as soon as it finds the support place taken.
    const Shared<Team> before = storedTeam();
    const Text helper = BattleDataCache::supporterUID;  // goes only where the team that stays has no place for him
    // The old team and the helper must be back before showTeam, which draws from the first and
    // decides by it whether the second may stay.
    const auto undo = [this, before, helper](int) {
        ClientData::instance->KeepTeam(before);
        BattleDataCache::supporterUID = helper;
        showTeam();
        updateTeamCB_();
        return false;
    };
    const auto saved = [this, done] {
        showTeam();
        updateTeamCB_();
        done();
    };
    // The change counts as done if the store already holds the very lists that were asked for.
    // Order matters: the same cards in other places are not the same team. The helper is put back
    // first, and showTeam in saved then judges him by the stored team.
    const auto wasSaved = [this, team, helper, saved] {
        const auto now = storedTeam();
        const auto areSame = [](const List<Text>& a, const List<Text>& b) {
            return a.copy().items() == b.copy().items();
        };
        if (!areSame(now->member, team->member) || !areSame(now->memoryCard, team->memoryCard)) return false;
        BattleDataCache::supporterUID = helper;
        saved();
        return true;
    };
    // Without a refused callback of the caller's, closing means closing this page; Save gives its
    // own and so keeps the page open.
    ServerRequest::run(
        this,
        {.title = "uipop_changeTeam",
         .failedCaption = "2_lobby_choose_team_failed",
         .action = "2_lobby_choose_team",
         .takesOver = undo,
         .close = refused ? refused : On(this, [this] { Close(); }),
         .wasDone = wasSaved,
         .mergesReply = false},
        [team](const auto& reply) { ClientData::instance->UpdateTeammate(team, reply); },
        [saved](const ServerReply& reply) {
            // A reply without a team leaves the store as it is. One with a team must be kept
            // before saved draws.
            const auto result = reply.read<APIData::UpdateTeamResult>();
            if (result && result->team) ClientData::instance->KeepTeam(result->team);
            saved();
        },
        refused);
}

// --- A helper: another player's card, in a place that stays free

void UITeamForNormal::SelectSupporter() {
    const auto selector = LobbyMode::OpenUIByConfig<UIFriendSelector>("2_lobby_friendSelector", false, false);
    if (!selector) return;
    selector->SetCallback(On(this, [this](const Text& uid) { SelectSupporterCB(uid); }));
    selector->object().active(true);
}

void UITeamForNormal::SelectSupporterCB(const Text& uid) {
    // The uid is set before the place is emptied, since changeTeam tells by it that the place is
    // cleared for a helper.
    BattleDataCache::supporterUID = uid;
    if (uid.empty()) madeRoom::giveBack();
    if (uid.empty() || idAt(memberList, ProjectConfig::SUPPORT_INDEX).empty()) {
        showTeam();
        return updateTeamCB_();
    }
    // Remembered while the companion still stands there; after the next line the stored team may
    // no longer have him.
    madeRoom::remember(*storedTeam());
    SelectCardCB(CardData::Type::Unit, ProjectConfig::SUPPORT_INDEX, nullptr);
    showTeam();  // the last of a team does not go, and the helper stays at home
}

bool UITeamForNormal::isLent(int place) const {
    // Whether the place is free is not asked here. showTeam has already dropped the helper if a
    // companion of one's own stands there.
    return canSupport_ && place == ProjectConfig::SUPPORT_INDEX && ChosenHelper(mapInfo);
}

void UITeamForNormal::showPlace(int place, UIMember& member, const Slot<UIMember>& memory) {
    const ChosenHelper helper(mapInfo);
    // Only the support place touches the hint, or the places drawn after it would hide it again.
    if (place == ProjectConfig::SUPPORT_INDEX) {
        supportUsingHint->object().active(isLent(place));
        if (isLent(place)) supportUsingHint->text(Caption::Get("2_lobby_team_lentBy", helper.owner->name));
    }
    if (!isLent(place)) return UITeam::showPlace(place, member, memory);
    member.Show(helper.card, helper.owner);
    memory->object().active(helper.memory && hasMemoryCard());
    if (memory) memory->Show(helper.memory, helper.owner);
}
