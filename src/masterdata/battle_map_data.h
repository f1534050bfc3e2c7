/*
 * Describes quests and the table that finds them by area and number. A quest is read from its
 * columns into Information; AutoSetup then derives the parameters of its conditions and its
 * rewards, and the other methods answer from both. In BattleMapData the lookups by area first
 * bring the right file into memory and then ask an index, while GetTable and IsAvailableQuest take
 * what is there.
 */
#pragma once
#include "core/texts.h"
#include "core/time_columns.h"
#include "engine/base/ref.h"
#include "masterdata/ai_by_condition.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/display_rule.h"
#include "masterdata/gift_contents.h"
#include "masterdata/master_table.h"
#include "masterdata/quest_progress.h"
#include "net/api_data.h"
#include "net/play_log_limit.h"

struct Stuff;

// An event placed on a map.
struct BattleEvent {
    RECORD(BattleEvent)
    FIELD(int, x) = 0;
    FIELD(int, y) = 0;
    FIELD(int, turn) = 0;
    FIELD(Text, eventName);
    FIELD(List<int>, buff_self);
    FIELD(List<int>, buff_enemy);
};

// The quests. Each area names a file with its quests; only one such file is in memory, and a question about an area
// may swap it. Quests handed out before stay valid.
class BattleMapData {
public:
    enum class MapSpeedBattleType : int { None = 0, MopUp = 1, AutoContinuous = 2 };

    // One quest with its conditions, map, units and rewards. Most members are columns as read;
    // _winParam, _starParam, gift and loots hold nothing useful until AutoSetup has run.
    struct Information : PlayLogLimit, TimeColumns {
        // What stands on a point. Places for the player's own units are those of type Teammate
        // whose card id is -1.
        enum class PointType : int {
            Empty = -1,
            Teammate = 0,
            Enemy = 1,
            Neutral = 2,
            TeammateMemory = 10,
            EnemyMemory = 11,
        };
        // The position of a condition in winType, not its value here, selects its parameters.
        // WipeEnemyInTurns and SurviveTurns fall back on maxTurn when they have none; other
        // conditions stay without and cause a warning.
        enum class WinCondition : int { WipeEnemyInTurns = 0, DefendVIP = 3, SurviveTurns = 5 };
        enum class StarCondition : int {
            Victory = 0,
            AllTeammateAlive = 1,
            HasSpecifyCard = 2,
            PassedInTurns = 3,
            NeverGotDamage = 4,
            SpecifyCardDamage = 5,
        };

        // A unit, or a place for one. -1 leaves a value to the card.
        struct PointData {
            RECORD(PointData)
            FIELD(int, x) = -1;
            FIELD(int, y) = -1;
            // On a Teammate point any id but -1 is a guest: it mans its battle by itself and takes
            // no member of the player's team.
            FIELD(int, id) = 0;  // a card; -1: from the player's team
            FIELD(int, level) = -1;
            FIELD(int, rare) = -1;
            FIELD(int, limit) = -1;
            FIELD(bool, isHero) = false;
            FIELD(Text, assetID);
            FIELD(Texts, name);
            // The number as read. type() casts it without a check, so a value that PointType does
            // not list passes through.
            FIELD(int, _type) = 0;
            FIELD(int, host) = 0;
            FIELD(int, memoryHolder) = -1;
            // One point above 0 is enough for IsEnemyWave, and one place of the player's above 0
            // for GetMyTeammateWave to give a list.
            FIELD(int, wave) = 0;
            // Numbers the battle the unit belongs to when a quest has several. One point with 0 or
            // more makes IsBattle true; -1 means no number.
            FIELD(int, battle) = -1;
            FIELD(int, hp) = -1;
            FIELD(double, hpMultiple) = -1;
            FIELD(int, maxHp) = -1;
            FIELD(int, mp) = -1;
            FIELD(int, atk) = -1;
            FIELD(int, def) = -1;
            FIELD(int, agi) = -1;
            FIELD(int, cri) = -1;
            FIELD(int, mag) = -1;
            FIELD(int, mdef) = -1;
            FIELD(double, criRate) = -1;
            FIELD(double, criRateReduce) = -1;
            FIELD(double, criDamageRate) = -1;
            FIELD(double, criDamageRateReduce) = -1;
            FIELD(double, skillPowerRate) = -1;
            FIELD(double, skillPowerRateReduce) = -1;
            FIELD(double, damageReduceRate) = -1;
            FIELD(double, damageReduceRateReduce) = -1;
            FIELD(double, penetrationReduce) = -1;
            FIELD(int, actionTimes) = -1;
            FIELD(List<int>, skills);
            FIELD(List<int>, skillsLevel);
            FIELD(List<int>, aiOrder);
            FIELD(List<Shared<AIByCondition>>, aiOrderByCondition);

            PointData() = default;
            PointData(int x, int y, int id, int type, const Text& assetID)
                : x(x), y(y), id(id), assetID(assetID), _type(type) {}

            PointType type() const { return PointType(_type); }
            std::string GetName() const;
            // Tests for a missing name, so a name that is present counts whatever its text.
            bool HasOverwirteName() const { return name != nullptr; }
        };

        RECORD(Information, PlayLogLimit)
        FIELD(int, areaID) = 0;
        FIELD(int, questID) = 0;
        FIELD(Texts, subName);
        FIELD(Texts, questName);
        FIELD(Texts, questInfo);
        FIELD(Text, previewTeamBG) = "";
        FIELD(Text, BattleBG) = "2";
        FIELD(Text, BG);
        FIELD(Text, bgm) = "";
        FIELD(int, field) = 0;
        // With the default height this makes 4 x 3 = 12 cells, as many as the default terrain has
        // values.
        FIELD(int, width) = 4;
        FIELD(int, height) = 3;
        // May be shorter than the grid: HasRoad and GetGridTypeID check the index against the
        // count and take a missing cell for 0.
        FIELD(List<int>, terrain) = { 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1, 0 };  // above 0: a road
        FIELD(List<Shared<BattleEvent>>, mapEvent);
        FIELD(int, Time) = 0;
        // Also the parameter of a turn condition that has none of its own, see AutoSetup.
        FIELD(int, maxTurn) = 0;
        FIELD(List<Shared<PointData>>, pointObject);
        FIELD(int, nextArea) = -1;
        // Quest numbers by area. IsPreBattleeAllPassed wants at least one number for an area that
        // is listed.
        FIELD(QuestsByArea, preBattle);  // must be passed
        FIELD(int, ownCardID) = 0;       // must be owned, and reach the next three; 0 or less: no condition
        FIELD(int, ownCardLevel) = 0;
        FIELD(int, ownCardKizuna) = 0;
        FIELD(int, ownCardRare) = 0;
        FIELD(DisplayRule, displayRule) = DisplayRule::DEFAULT;
        FIELD(bool, showSkipPoPUP) = false;
        FIELD(bool, isPureStory) = false;
        FIELD(Text, story);
        FIELD(Texts, storyOutline);
        FIELD(Text, endStory);
        FIELD(Texts, endStoryOutline);
        FIELD(bool, forceBattle) = false;
        FIELD(bool, cantRetreat) = false;
        COLUMNS(TimeColumns)
        FIELD(List<WinCondition>, winType);
        // Belongs to the first condition in winType, the next list to the second, and winParam3 to
        // the third and all later ones.
        FIELD(List<int>, winParam1);
        FIELD(List<int>, winParam2);
        FIELD(List<int>, winParam3);
        FIELD(int, cost) = 0;
        FIELD(int, level) = 0;
        FIELD(bool, canRevive) = false;
        FIELD(int, experience) = 0;
        FIELD(int, cardExperience) = 0;
        FIELD(int, teamCostMax) = -1;
        PROPERTY(Text, teamType, &Self::teamType, &Self::setTeamType)  // one of BATTLE_TYPE
        FIELD(List<StarCondition>, starType);
        FIELD(List<int>, starParam1);
        FIELD(List<int>, starParam2);
        FIELD(List<int>, starParam3);
        // Raw slots; AutoSetup turns them into gift, with the number of star conditions as the
        // count.
        std::array<GiftSlot, 3> giftColumns;  // "id_gift1" ... : one for each star
        // Raw slots; AutoSetup turns them into loots, with a count from the configuration.
        std::array<GiftSlot, 6> lootColumns;  // "id_loots1" ...
        // Names the columns that fill the slots above, since their keys end in a number and do not
        // match a field.
        static void numberedKeys(NumberedKeys& keys);
        FIELD(bool, canRecoverPlayLogLimit) = false;
        FIELD(MapSpeedBattleType, mapSpeedBattleType) = MapSpeedBattleType::None;
        FIELD(bool, canRecover) = false;
        FIELD(float, mapX) = 0;
        FIELD(float, mapY) = 0;
        FIELD(int, cardID) = 0;
        FIELD(Text, atlasName);
        FIELD(Text, iconName);
        FIELD(int, filter) = 0;
        FIELD(Texts, strategyHint);
        FIELD(bool, canSupport) = false;
        FIELD(bool, canAutoNext) = false;
        FIELD(Text, winResultPrefab_bundle);
        FIELD(Text, winResultPrefab_asset);
        FIELD(Text, loseResultPrefab_bundle);
        FIELD(Text, loseResultPrefab_asset);
        FIELD(Text, script);
        FIELD(List<int>, globalBuff);
        FIELD(bool, canBattleInMemory) = false;
        FIELD(Text, previewTexture);

        // Derived by AutoSetup, which runs once after loading: parameters by the position of their condition, and
        // rewards.
        Map<int, List<int>> _winParam;
        List<Shared<Stuff>> gift;
        List<Shared<Stuff>> loots;
        // Adds to the quest's own lists where a turn limit is missing, so it changes columns as
        // well as derived values. Code that creates quests from data has to call it before handing
        // them out.
        void AutoSetup();

        // NORMAL when the data gives none, so callers need not test for an empty text.
        const Text& teamType() const;
        void setTeamType(Text value) { _teamType = std::move(value); }

        std::string GetName() const;
        std::string GetSubName() const;
        std::string GetInfo() const;
        std::string GetStrategyHint() const;
        std::string GetOutline(bool isEnd) const;
        bool GetSprite(const Ref<UISprite>& sprite) const;

        // progress: the player's own when none.
        bool CanOpenQuest(const QuestProgress& progress, bool checkCard) const;
        bool IsPassedThisQuest(const QuestProgress& progress = nullptr) const;
        bool IsGotStar(int idx, const QuestProgress& progress = nullptr) const;
        void GetOneNoPassedID(const QuestProgress& progress, int& noPassedArea, int& noPassedQuest) const;
        void GetLockStatus(Text& lockReason, bool& isLock) const;

        List<int> GetStarCondition(int idx) const;
        std::string GetStarConditionInfo(int idx) const;
        std::string GetWinConditionInfo(int idx) const;

        // Both with the player's benefits.
        int GetPlayLogLimit() const override;
        // hasBenefit is an output, filled while the benefit is applied to the cost.
        int GetCost(bool& hasBenefit) const;

        bool IsBattle() const;
        int BattleCount() const;
        bool IsEnemyWave() const;
        bool MyTeamHasMultiWave() const;
        // One wave for each place, in the order of teamPlaces; none when no place has a wave above
        // 0.
        List<int> GetMyTeammateWave() const;
        bool IsBossQuest() const;
        int GetPointCount(PointType pointType) const;
        List<Shared<PointData>> teamPlaces() const;           // for the members of a team, in their order
        // Cuts the list to the number of places and leaves the caller's list as it is.
        List<Text> whoGoes(const List<Text>& members) const;  // those for whom there is a place
        // members stand in the order of teamPlaces, with an empty text for a place left free.
        bool isEachBattleManned(const List<Text>& members) const;

        // False for an index outside the terrain, so callers may ask about cells beyond the edge.
        bool HasRoad(int index) const;
        bool HasRoad(int x, int y) const { return HasRoad(x * width + y); }
        // 0 outside the terrain, which cannot be told from a cell whose value is 0.
        int GetGridTypeID(int x, int y) const;
        void GetPositionByIdx(int index, int& x, int& y) const;
        Shared<PointData> GetPoint(int index) const;
        Shared<PointData> GetPoint(int x, int y) const;
        // -1 without a point there, the same number as PointType::Empty.
        int GetPointType(int index) const;
        bool HasPoint(int index) const { return GetPoint(index) != nullptr; }
        bool HasPoint(int x, int y) const { return GetPoint(x, y) != nullptr; }

    private:
        std::string lockingCard() const;

        Map<int, List<int>> _starParam;
        // As read and possibly empty; teamType() is what supplies the default.
        Text _teamType;
    };

    static BattleMapData* GetInstance();
    bool SetDataInfo(const std::string& json);
    List<Shared<Information>> GetTable() const { return rows.list().copy(); }
    // Puts quests that the server sent in the place of those in memory.
    bool SetOneDataInfo(const Shared<APIData::OverwriteMapResult>& overwriteData);
    // loadArea compares this with the area's mapName and loads on a difference. Emptying it
    // therefore forces a fresh load for any area that names a file.
    Text markMapName = "";  // the file in memory

    // areaInfo is looked up when none.
    using Area = Shared<BattleAreaData::Information>;
    // This and the next two can replace the quests in memory. They give none both when nothing
    // matches and when the server's map cannot be read.
    List<Shared<Information>> GetDataInfos(int areaID, Area areaInfo = nullptr);
    Shared<Information> GetDataInfo(int areaID, int questID, Area areaInfo = nullptr);
    Shared<Information> GetDataInfo_FirstQuest(int areaID, Area areaInfo = nullptr);
    std::string GetQuestName(int areaID, int questID);
    // Answers from the file in memory, whichever that is.
    bool IsAvailableQuest(int areaID, int questID) const;
    // Searches the caller's list, not the table, and gives the first match.
    Shared<Information> GetFirstMatchFilterQuest(int filter, const List<Shared<Information>>& list) const;
    static List<int> GetMapFilterList(const List<Shared<Information>>& list);
    static bool IsPreBattleeAllPassed(const QuestsByArea& preBattle, const QuestProgress& progress = nullptr);

private:
    // Has to come before any use of the indexes in a lookup by area, as they may still cover
    // another area's file.
    bool loadArea(int areaID, Area area);

    // Has to stay above the indexes, which are given this table when they are constructed.
    MasterTable<Information> rows;
    RowIndex<Information, &Information::areaID> byArea{rows};
    // Also asked with the area alone, for its first quest.
    RowIndex<Information, &Information::areaID, &Information::questID> byQuest{rows};
};
