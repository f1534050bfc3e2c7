#pragma once
#include <deque>
#include <optional>

#include "battle/battle_data_cache.h"
#include "battle/battle_events.h"
#include "battle/battle_formula.h"
#include "battle/lua_battle_controller.h"
#include "battle/turn_base_battle_ui_base.h"
#include "core/my_scene_manager.h"
#include "engine/scene/slot.h"
#include "engine/toolkit/ui_grid.h"
#include "masterdata/battle_area_data.h"

class UIBattleRes;
class UIBattleStart;
class UIViewFlow;
struct BattleResult;
struct PlayerData;
struct ServerReply;
struct Team;

// Runs one battle, from the context in BattleDataCache to the report. A battle can be run again from its seed and its
// commands, on any device, with the same outcome: whatever draws or writes the battle log does so in a fixed order.
// Everything here is built on the tasks of this component; ending the battle stops them all.
class TurnBaseBattleController : public Component {
    COMPONENT(TurnBaseBattleController, Component)

public:
    static constexpr bool kController = true;
    using Unit = Ref<BattleUnitData>;
    using Figure = Ref<UIBattleUnit>;
    using Skill = Shared<SkillData::Information>;

    // What fires the triggers of buffs.
    enum class DepartureCondition : int {
        None = 0,
        AnyToEnemy = -1,
        AnyToAlly = -2,
        AnyToSelf = -3,
        AnyAction = -4,
        BeenAttack = -5,
        BeenHeal = -6,
        Skill = -60,
    };
    static constexpr int NO_SKILL = -99999999;  // the condition concerns no particular skill

    static Ref<TurnBaseBattleController> Instance;

    // --- Given by the scene; a battle runs without them, too
    SLOT(TurnBaseBattleUIBase, turnBaseBattleUI);
    SLOT(UIGrid, AllyGrid);
    SLOT(UIGrid, EnemyGrid);
    SLOT(Object, AllyObject);  // templates of the figures
    SLOT(Object, EnemyObject);
    // --- For the scene's buttons
    OPERATION(ChangeSpeed)
    OPERATION(ToggleAuto)
    OPERATION(OpenSetting)
    OPERATION(AskToQuit)
    OPERATION(RetreatBattle)
    OPERATION(Lose_ClickCloseCB)

    // --- The battle
    int TurnCount = 0;
    Shared<BattleMapData::Information> map;
    List<Unit> ListUnitData;  // of both sides, all waves and battles; sorted anew all the time
    List<Unit> OriginListUnitData;
    std::deque<Unit> Sorted;  // still to act in this phase
    Unit currentUnitData;
    Skill killReActiveSkill;  // earned by a kill; used at once
    bool isActionReverse = false;
    LuaBattleController lua;
    BattleEvents events{*this};

    Shared<PlayerData> myPlayerData, enemyData, supporterData;
    Text left_card_assetID, right_card_assetID;  // for the start banner
    Map<int, List<Text>> left_card_assetIDs, right_card_assetIDs;

    int CurrentEnemyWave = 0, CurrentAllyWave = 0;
    int MaxEnemyWave = 0, MaxAllyWave = 0;
    bool IsGVG = false;  // a series of battles
    int CurrentGVGIndex = -1;
    List<int> GVGResultState;  // 0: open, 1: won, 2: lost

    // --- Settings and services (turn_base_battle_controller.cpp)
    bool isAuto = false, isSpeedUp = false, isReplay = true;
    float PlaySpeed = 1;
    void ChangeSpeed();
    void AdjustSpeed();
    float GetMaxSpeed() const;
    void ToggleAuto();
    void PlayBGM() const;
    void ShowCommand() { turnBaseBattleUI->ShowCommand(); }
    void EnemyWaveRefresh() { turnBaseBattleUI->EnemyWaveRefresh(); }
    void AllyWaveRefresh();
    static bool CanUseGuildSkill(int areaID);
    // The banner, hidden; none where there is no such page. Series have one of their own.
    Ref<UIBattleStart> GetBattleStartUI() const;
    Ref<UIBattleStart> GetBattleGVGStartUI() const { return openBanner("BattleStartGVG"); }
    static Wait WaitForSecondsGame(double seconds) { return Wait::seconds(seconds); }
    // For something on the screen. What never comes, because a template lacks an event, must not stop the battle.
    static Routine waitFor(std::string what, std::function<bool()> isThere);
    BattleUnitData::CardInfo GetSkinInfoOverride(Unit unit) const;
    // Makes the figures of the units that pass, on the field of their side.
    void PlaceUnits(const std::function<bool(const BattleUnitData&)>& test);
    Figure PlaceUnit(Unit unit);
    void layOutField();  // every figure back to its place
    // A unit that lives as long as the battle.
    Unit addUnit(std::unique_ptr<BattleUnitData> unit);

    // --- Order and state of the units (turn_order.cpp)
    void SortAGI(const List<Unit>& listUnit, bool updateQueue);
    int passivePhaseSortAgi();
    bool IsAllDead(int force) const;
    static Figure GetUnit(Unit unit) { return UIBattleUnit::FindUnit(unit); }
    static bool IsExsistUnit(Unit unit) { return bool(GetUnit(unit)); }
    static bool isFighting(Unit unit) { return unit->hp >= 1 && IsExsistUnit(unit); }

    // --- The course of the battle: TurnLoop, UnitAction and Attack
    Routine Logic();
    // isCouner: the action answers another one.
    Routine DoAction(Skill sdo, Unit overrideCurrentData, Unit overrideNextTarget, bool isCouner);
    Routine DoAttack(Unit current, Unit target, Skill sdo, int count);
    // Buffs can answer each other's answers without end: then a unit's action is cut short.
    bool mayAnswer();
    void allowAnswers() { answersLeft = 40; }  // each takes some seconds
    // Fires the triggers of the unit's buffs; gives the skills that they call for.
    List<int> DepartureConditionBuff(Figure bu, DepartureCondition condition, Skill triggerSDO, int skill_id);
    static Skill skillOf(int id);  // none for an unknown id
    void sortQueueAgain();
    Unit takeNext();                                             // from the queue
    Ref<Object> showEffect(const std::string& name, Figure at);  // none where nobody stands any more

    // --- The end (battle_exit.cpp)
    void ExitBattle(BATTLE_RESULT result);
    void ExitBattleCB(Shared<ServerResponseObject> response);
    void ExitReplay(bool isCheckSucceed);
    void BackToLobby();
    void OpenSetting();    // time stands still meanwhile
    void AskToQuit();      // the same, for battles without settings
    void RetreatBattle();  // asks the player first
    void Retreat();        // nothing once the battle is decided
    void RetreatToTitle();
    void Lose_ClickCloseCB() { BackToLobby(); }
    // From the result page into the next battle (battle_continuation.cpp).
    void SettleAutoNextCB();   // the next quest of the area
    void SettleAutoAgainCB();  // the same one
    void SettleAutoLoopCB(Text type);
    void BackToLobbyNoMoreAutoNext();
    Routine finish(BATTLE_RESULT result);      // never returns: it stops the task that waits for it
    void abandon(const std::string& problem);  // a battle that cannot go on
    void calmDown();                           // ends what the screen shows of an action
    void closePages();                         // all that the player has opened: something comes that he has to see
    bool passesOverStories() const;            // nobody looks, and they were told before
    Routine _TriggerEvent(Text name, std::string outline, Callback<> endCB, bool showSkipPoPUP);
    std::string DecompressBattleLog;  // of a battle that is run again
    // Takes the end of the battle in place of the server and the lobby; for battles run by themselves.
    Callback<> whenOver;

protected:
    void onCreated() override;
    void onFirstFrame() override;
    void onFrame() override;

private:
    std::optional<bool> labelled;  // what the label of isAuto says

    bool canPause() const;
    Ref<UIBattleStart> openBanner(std::string_view asset) const;
    void addStars();
    Routine sendReport();
    Ref<Object> openResultPage(bool isWon);
    void showResultAgain();  // where no other battle follows
    Ref<Object> resultPage;
    void showResult(UIBattleRes& page, const Shared<BattleResult>& rewards);
    void playEndStory(Callback<> then);

    void enterQuest(int questID, const Text& helper);
    void fetchPlayer(Callback<> then);
    void enterBattle();
    void enterArena(const Text& type);
    void enterCampaign(const Text& key, int questID);
    void enterServersMap(const ServerReply& reply, const Text& type, int questID);
    template <class Call>
    void ask(const char* action, const char* failed, Call call, Callback<const ServerReply&> done);

    Shared<BattleDataCacheCopy> cacheCopy;
    std::vector<std::unique_ptr<BattleUnitData>> units_;
    int _passivePhaseSortAgi = -1;
    int answersLeft = 0;
    int retryTimes = -1, retryTimeMax = -1;  // of the report
    bool isDecided = false;
    MySceneManager::Type wayOut = MySceneManager::LOBBY;
    bool isEndingWhenBackLobby = false;
    Ref<UIViewFlow> systemSetting;
};
