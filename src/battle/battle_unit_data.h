#pragma once
#include "battle/battle_skill_data.h"
#include "engine/base/map.h"
#include "engine/base/ref.h"
#include "masterdata/ability_status.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/buff_data.h"
#include "masterdata/card_data.h"
#include "masterdata/equipment_data.h"

struct Asset;
struct Buff;
struct Card;
struct PlayerData;
struct RestPointLog;

// One fighter of a battle. Its buffs stand in the BuffManager, under its key.
class BattleUnitData : public Target {
public:
    using Map = Shared<BattleMapData::Information>;
    using Point = Shared<BattleMapData::Information::PointData>;
    using CardInfo = Shared<CardData::Information>;

    BattleUnitData();
    // Built from a point of the map; every argument but playerData may be none. index: its number among the units.
    BattleUnitData(const Map& map, const Point& point, CardInfo cardInfo, const Shared<PlayerData>& playerData,
                   const Shared<Card>& cardStatus, int index);
    // Adds a memory card's stats and passive skills. point: this unit's own.
    void MergeBattleUnit(const BattleUnitData& memory, const Point& point);

    // Names the unit in buffs, in scripts and on the screen. Counted from 1 in each battle, so that a battle fought
    // again has the same ones.
    const int number;
    const Text key;  // the number as text
    static void restartNumbers();

    int wave_id = 0;
    int battle_id = 0;  // which battle of a series
    Text cacheKey;      // its cut-in picture
    Text assetID;
    Ref<BattleUnitData> NextTarget;
    Ref<BattleUnitData> HostTarget;  // falls with it
    int NextSkillID = -1;
    int x = 0, y = 0;
    int id = 0;  // the card's
    int hp = 100, maxHp = 100;
    int mp = 0;
    int level = 1, rare = 1, limit = 0;
    int elem = 0;
    int atk = 100, def = 60, mag = 100, mdef = 60, agi = 0;
    int job = 0;
    int Team = 0;  // 0: the player's side
    Text Name;
    int actionTimes = 0;
    int stayTurn = 0;                // its own turns so far, which time its passive skills
    Shared<RestPointLog> restPoint;  // its line in the report, once it stands on the field

    Text SkeletonPath, SkeletonSkin = "", SkeletonBundlePath;
    Text IconPath, IconBundlePath;
    Text WeaponPath_main, WeaponBundlePath_main, WeaponPath_sub, WeaponBundlePath_sub;
    Text cv;  // its voice

    List<Shared<BattleSkillData>> SkillList;  // the normal skill, then the ultimate one
    List<Shared<BattleSkillData>> passiveSkillList;
    List<Shared<BattleSkillData>> awakenedSkillList;      // passive ones as well
    ::Map<int, Shared<BattleSkillData>> memorySkillList;  // by memory card
    List<int> buildIDs;
    List<int> bossKillerTags;
    CardInfo infoRef;
    Shared<PlayerData> playerDataRef;
    AbilityStatus::ForDouble status_all;
    AbilityStatus::ForInt status_all_int;

    List<Shared<Buff>> buffs() const;
    List<int> allTags() const;
    bool holds(int buffID) const;
    bool hasUltimateSkill() const { return SkillList.size() >= 2 && SkillList[1]->ID != 0; }

    // --- Stats with buffs (battle_unit_stats.cpp)
    double final_atk() const;
    double final_def() const;
    double final_mag() const;
    double final_mdef() const;
    double final_agi() const;
    double final_cri_rate() const;
    double final_hit_rate() const;
    double final_flee_rate() const;
    double final_cri_rate_reduce() const;
    double final_cri_dmg_reduce() const;
    double final_cri_dmg_rate() const;
    double final_skill_power() const;
    double final_skill_power_reduce() const;
    double final_damage_reduce_rate() const;
    double final_damage_reduce_rate_reduce() const;
    double final_penetration_reduce_rate() const;
    double cri_rate() const { return status_all.criRate; }
    double reduce_damage(double attaker_dmg_rate_reduce) const;  // factors on damage taken
    double damage_boost() const;
    double damage_boost_element() const;  // and on damage dealt
    static double CheckAbilityLimit(double val) { return val < 1 ? 1 : val; }

    void OnMoved() { dropBuffs(4); }
    void OnActionOver() { dropBuffs(8); }

private:
    using BuffField = double BuffData::Information::*;
    void takeLooks();
    void takeAssetID(const Map& map, const Point& point, int index);
    void takeEquipment(const Card& card, bool isShowIsntEquip, List<Shared<Asset>>& equips,
                       List<Shared<EquipmentData::Information>>& equips_info);
    void takeSkills(const Point& point, const Card& card);
    void SetAbility(const Point& point);
    double raised(BuffField field, int base) const;
    double added(BuffField field, double base) const;
    double addedFromZero(BuffField field, double base) const;
    void dropBuffs(int cond);
};
