/*
 * Shows a quest before its battle: its conditions, enemies and loot, who will go, and the switches
 * for how the battle runs. Setup fills the page once for each quest, while ShowNews repeats only
 * the stamina and the team when the page is seen again. The helper lives in BattleDataCache, which
 * other pages share, so helperUID keeps this page's choice and takeHelper writes it back before it
 * is needed. GoBattle checks the team that ShowTeam has gathered in going and then runs goCB.
 */
#include "quests/quest_prepare_ui.h"

#include "battle/battle_data_cache.h"
#include "cards/teams/chosen_helper.h"
#include "cards/teams/made_room.h"
#include "cards/teams/team_places.h"
#include "cards/teams/ui_team_for_normal.h"
#include "cards/ui_card.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "engine/input/touch_area.h"
#include "engine/scene/component_of.h"
#include "engine/tween/sequence.h"
#include "lobby/lobby_mode.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/team.h"
#include "net/user_info.h"
#include "quests/prepare_battle_object.h"
#include "quests/quest_facts.h"
#include "ui/controls/ui_button.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/marks/condition_ui.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tutorial/tutorial_system.h"

DEFINE_COMPONENT(QuestPrepareUI)

using Setting = ClientConfigKey::ForBool;
using Point = PrepareBattleObject::Point;

// They lie where the button was that led here: its second tap must not cost stamina.
static Routine ignoreSecondTap(Ref<Object> buttons) {
    // The page may be gone by the end of the wait, so the reference is tested at each call.
    const auto enable = [buttons](bool enabled) {
        if (buttons) buttons->eachInChildren<TouchArea>([=](TouchArea& area) { area.enabled(enabled); });
    };
    enable(false);
    co_await Wait::realSeconds(0.35);
    enable(true);
}

void QuestPrepareUI::onCreated() {
    keepFresh(*this, [this] { ShowNews(); });
}

// Somebody may have grown on his own page.
void QuestPrepareUI::onEnabled() {
    // Reads the flag and clears it in one step, so the news is shown once for each reopening and
    // not at each enabling.
    if (std::exchange(isReOpen, false)) ShowNews();
    startTask(ignoreSecondTap(goButton->object().parent()));
}

void QuestPrepareUI::ShowNews() {
    UpdateAP();
    // Has to precede ShowTeam, which reads the helper from the cache and overwrites helperUID with
    // it.
    takeHelper();
    if (teamRoot->active()) ShowTeam();
}

bool QuestPrepareUI::Setup(const Quest& quest, Callback<> cb, Shared<PlayerData> target, Shared<Ranking> place) {
    // Must run before mapInfo changes and before showSwitches loads the stored values, or what the
    // player has just switched would be lost.
    if (mapInfo && object().active()) keepSwitches();  // a refused try leads here again
    mapInfo = quest;
    goCB = std::move(cb);
    targetData = std::move(target);
    ranking = std::move(place);
    takeHelper();
    titleLabel->text(mapInfo->GetName());
    subTitleLabel->text(mapInfo->GetSubName());
    infoLabel->text(mapInfo->GetInfo());
    maxTurnLabel->text(mapInfo->maxTurn == -1 ? Caption::Get("2_lobby_btSettle_noTurn") : toText(mapInfo->maxTurn));
    cantRetreatHint->active(mapInfo->cantRetreat);
    object().active(true);
    showConditions();
    showEnemies();
    showLoots();
    showSwitches();
    UpdateAP();
    // An id of -1 marks a place for the player's own team. Without one there is no team to show,
    // and the caller learns it from the result.
    const bool hasTeam = mapInfo->pointObject.any([](const Point& point) { return point->id == -1; });
    teamRoot->active(hasTeam);
    // ShowTeam may have turned the button off for an earlier quest, and it does not run when this
    // one has no team.
    goButton->SetStateCustom(true);
    if (hasTeam) ShowTeam();
    return hasTeam;
}

void QuestPrepareUI::showConditions() {
    // The rows are filled by a task, so they hold this quest themselves and do not depend on
    // mapInfo staying the same.
    const Quest quest = mapInfo;
    startTask(winTable->ShowList(quest->winType, [quest](int i, BaseUITableObject& row, bool&) {
        componentOf<ConditionUIWin>(row.object()).Setup(i, quest);
    }));
    // Each star needs an entry, as the rows are counted by gifts: three stars with one gift give
    // that gift and two empty ones. The padding goes into a copy, not into the quest.
    List<Shared<Stuff>> gifts = quest->gift.copy();
    while (gifts.size() < quest->starType.size()) gifts.add(nullptr);
    startTask(starTable->ShowList(gifts, [quest, gifts](int i, BaseUITableObject& row, bool&) {
        componentOf<ConditionUIStar>(row.object()).Setup(i, quest, quest->IsGotStar(i));
        componentOf<PrepareBattleObject>(row.object()).Setup(gifts[size_t(i)], quest->IsGotStar(i));
    }));
}

// Lists the enemies in the order of pointObject, with a line of words before each new battle or
// wave. A quest that is neither gets the enemies alone.
void QuestPrepareUI::showEnemies() {
    struct Entry {
        Point point;  // none for the words before a round
        int round = 0;
    };
    const bool isBattle = mapInfo->IsBattle(), isWave = !isBattle && mapInfo->IsEnemyWave();
    List<Entry> entries = kEmpty;
    int round = 0, last = -1;
    for (const Point& point : mapInfo->pointObject) {
        // Negative ids are no enemies; -1, for one, is a place for the player's team.
        if (point->id < 0 || point->type() != BattleMapData::Information::PointType::Enemy) continue;
        const int now = isBattle ? point->battle : point->wave;
        // A round starts when the number rises above the last one, so the points must come in
        // ascending order. Battles 0, 0, 1 give heading 1, two enemies, heading 2 and one enemy.
        // The heading counts rounds itself, so 0 and 2 are also called 1 and 2.
        if ((isBattle || isWave) && now > last) entries.add({nullptr, ++round}), last = now;
        entries.add({point, 0});
    }
    const char* const hint = isBattle ? "2_lobby_questInfo_battle" : "2_lobby_questInfo_wave";
    enemyScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(enemyScrollView->ShowList(entries,
                                        On(this,
                                           [this, hint](int i, Entry entry, BaseScrollViewObject& row, bool&) {
                                               // The list sorts by this name, so the index keeps
                                               // each heading in front of its enemies.
                                               row.SetupUID(format("{0:000}", i));
                                               PrepareBattleObject& tile =
                                                   componentOf<PrepareBattleObject>(row.object());
                                               entry.point ? tile.Setup(mapInfo, entry.point, targetData)
                                                           : tile.SetupHint(Caption::Get(hint, entry.round));
                                           }),
                                        nullptr, 1));
}

void QuestPrepareUI::showLoots() {
    const List<Shared<Stuff>> loots = questFacts::finds(*mapInfo);
    startTask(lootTable->ShowList(loots, [loots](int i, BaseUITableObject& row, bool&) {
        componentOf<PrepareBattleObject>(row.object()).Setup(loots[size_t(i)], false);
    }));
}

// --- Who goes

void QuestPrepareUI::ShowTeam() {
    // Settles the helper first, then fills the tiles, and from the same members works out who
    // stays, what the team costs and whether the button may be used. It runs again whenever the
    // team or the helper may have changed.
    ClientData& data = *ClientData::instance;
    const auto team = data.chosenTeam(teamType());
    const List<Text> own = mapInfo->whoGoes(team->member);
    // Where one's own companion stands, that one fights.
    if (!mapInfo->canSupport || !idAt(own, ProjectConfig::SUPPORT_INDEX).empty()) BattleDataCache::supporterUID = "";
    // Taken after the line above, so a helper who may not come is forgotten here too and
    // takeHelper cannot bring him back.
    helperUID = BattleDataCache::supporterUID;
    const ChosenHelper helper(mapInfo);
    const bool hasBattles = mapInfo->IsBattle() && battlesRoot;
    battlesRoot->active(hasBattles);
    // Battles use other tiles, so these are hidden first and only come back below when they are
    // the ones in use.
    for (const auto& tile : members) tile->object().active(false);
    const auto& tiles = hasBattles ? battleMembers : members;
    going = kEmpty;
    for (int i = 0; i < tiles.count(); i++) {
        const Text id = idAt(own, i);
        const bool isLent = helper && i == ProjectConfig::SUPPORT_INDEX;
        // A helper takes the support place whatever own holds there, and only he is shown with an
        // owner.
        const auto card = isLent ? helper.card : id.empty() ? nullptr : data.GetAsset(id).as<Card>();
        // An empty place gets an entry too, so that an index in going stays the number of the
        // place.
        going.add(card ? card->assetID : Text(""));
        tiles[size_t(i)]->object().active(card != nullptr);
        if (card) tiles[size_t(i)]->Setup(i, card, nullptr, isLent ? helper.owner : nullptr, "");
    }
    const List<Text> staying = team->member.copy();
    // Treats own as the front part of the team: of five members with three going, the last two are
    // named. own must not be longer than the team, or the range would run past its end. The copy
    // keeps the chosen team itself whole.
    staying.items().erase(staying.items().begin(), staying.items().begin() + own.count());
    const std::string names = ownedNames(staying);
    stayingHint->text(names.empty() ? "" : Caption::Get("2_lobby_questInfo_staying", names));
    // Where there is a limit, the whole team counts.
    nowTeamCost->text((mapInfo->teamCostMax == -1 ? Team(0, own) : *team).GetTotalCost());
    nowTeamCost->color(questFacts::isTeamAllowed(*mapInfo, teamType()) ? kWhite : UITeam::kTooMuch);
    // A helper is not part of own, so he alone does not open the way.
    goButton->SetStateCustom(own.any(TeamPlaces::isTaken) && CanGo());
}

void QuestPrepareUI::takeHelper() const { BattleDataCache::supporterUID = helperUID; }

void QuestPrepareUI::ChangeTeam() {
    const auto page = LobbyMode::OpenTeamUI<UITeamForNormal>(false, "team");
    if (!page) return;
    // Written back once the page is open and before it is set up, so that it starts from the
    // helper chosen here.
    takeHelper();
    page->SetupByQuest(mapInfo);
    page->SetupBonusForMember(mapInfo->areaID, mapInfo->questID);
    // ShowTeam then reads the cache again, which is how a change made on that page gets here.
    page->SetupAbountMapInfo(mapInfo, On(this, [this] { ShowTeam(); }));
    SetupTeam(*page);
    page->Setup({teamType()});
}

// --- How the battle is to run

void QuestPrepareUI::showSwitches() {
    autoNext->active(mapInfo->canAutoNext);
    autoLoop->active(mapInfo->IsBossQuest());
    autoNextToggle->value(ClientConfig::Get<bool>(Setting::battle_autoNextQuest), false);
    autoBattleToggle->value(ClientConfig::Get<bool>(Setting::battle_autoMode), false);
    // This one is stored for each team type, while the other two hold for all quests.
    autoLoopToggle->value(ClientConfig::Get<bool>(BattleDataCache::loopSetting(teamType())), false);
}

void QuestPrepareUI::keepSwitches() const {
    const auto keep = [](const Slot<UIToggle>& toggle, std::string_view key) {
        // Only a changed value is written, and a page that lacks the toggle leaves its setting
        // alone.
        if (toggle && toggle->value() != ClientConfig::Get<bool>(key)) ClientConfig::Set(key, toggle->value());
    };
    keep(autoNextToggle, Setting::battle_autoNextQuest);
    keep(autoBattleToggle, Setting::battle_autoMode);
    if (mapInfo) keep(autoLoopToggle, BattleDataCache::loopSetting(teamType()));
}

void QuestPrepareUI::UpdateAP() {
    bool hasBenefit = false;
    // The call also fills hasBenefit, so it has to come before the text is chosen.
    const int cost = mapInfo->GetCost(hasBenefit);
    apCostLabel->object().active(cost > 0);
    nowAPLabel->object().active(cost > 0);
    apCostLabel->text(Caption::Get(hasBenefit ? "2_lobby_btSettle_ap_hasBenefit" : "2_lobby_btSettle_ap_normal", cost));
    nowAPLabel->text(ClientData::instance->myProfile->GetActionPoint());
    restTimesLabel->object().active(mapInfo->HasDailyLimit(true));
    restTimesLabel->text(Caption::Get("2_lobby_btSettle_restQuestTimes", mapInfo->RestDailyTimes()));
}

// Relies on going from the last ShowTeam, where the helper counts as well, and tells the player
// the reason before it returns true.
bool QuestPrepareUI::leavesBattleEmpty() const {
    if (mapInfo->isEachBattleManned(going)) return false;
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_knight_pvp_invalidTeammate"));
    return true;
}

void QuestPrepareUI::GoBattle() {
    if (leavesBattleEmpty()) return;
    TutorialSystem::SendEvent(TutorialButtonEvent::START_QUEST);
    takeHelper();
    BattleDataCache::autoContinuousCounter = 0;  // what is left of a run that has ended early
    for (const auto& member : members)
        Sequence().append(Motion::jump(member->object(), member->object().position(), 70, 0.35f));
    goCB();
}

// --- Leaving it

void QuestPrepareUI::Close() {
    BattleDataCache::ClearSetting();
    // Cleared together with the cache, or the next takeHelper would put the old helper back.
    helperUID = "";
    madeRoom::giveBack();
    UIViewFlow::Close();
}

void QuestPrepareUI::TemperateClose() {
    UIViewFlow::TemperateClose();
    // Runs after the page has closed, so the callback may open another one.
    closeCB();
}
