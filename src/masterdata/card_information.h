/*
 * Describes one card of the master data and answers what can be worked out from it: its names and
 * pages, its stats, its skills and the cost of raising it. The fields hold the raw values for the
 * card as a kind, while level, rarity and limit of an owned card come in as arguments or through a
 * Card. Stats start from a GetStatusInput, which GetStatus_all passes to the base, equipment and
 * other parts before merging them. Skills that change with the limit break go through one shared
 * lookup, so their getters must be used instead of the raw ids.
 */
#pragma once
#include "engine/base/vector.h"
#include "masterdata/ability_status.h"
#include "masterdata/ai_by_condition.h"
#include "masterdata/card_data.h"
#include "masterdata/equipment_data.h"
#include "masterdata/serial_data_info.h"

class CharacterCardCG;
class Template;
struct Item;
struct Stuff;

// A skill of a card, and from when on the card has it.
struct CardData::CardSkillLimited {
    // GetAllSkill sets the level to 1 for each skill and leaves the break at 0 for those that do
    // not hang on a limit break.
    int learnLV = 0;
    int learnBreak = 0;
    int id = 0;

    CardSkillLimited() = default;
    // The id comes first among the arguments but last among the fields, so the initialisers follow
    // the fields and not the arguments.
    CardSkillLimited(int _id, int lv, int _break) : learnLV(lv), learnBreak(_break), id(_id) {}
};

struct CardData::Information : SerialDataInfo {
    struct GetStatusInput;

    RECORD(Information, SerialDataInfo)
    FIELD(Texts, title);
    // The card that this one is a variant of, or its own id. Sorting by character places the card
    // by the order of that one.
    FIELD(int, originIDBind) = 0;
    // -1 means one cell, see checkMultiGrid. Setting only one of the two has no effect, as both
    // must be at least 1.
    FIELD(int, gridRangeX) = -1;
    FIELD(int, gridRangeY) = -1;
    FIELD(bool, isMain) = false;  // the player's own figure
    // Read it through GetWeightLV, which raises values below 1.
    FIELD(int, weightLV) = 1;
    FIELD(int, job) = -1;
    FIELD(int, elem) = -1;
    FIELD(int, actionTimes) = 0;
    FIELD(int, baseCost) = 0;
    FIELD(double, resistance_earth) = 1;
    FIELD(double, resistance_water) = 1;
    FIELD(double, resistance_fire) = 1;
    FIELD(double, resistance_wind) = 1;
    FIELD(double, resistance_light) = 1;
    FIELD(double, resistance_dark) = 1;
    // Reading and writing go through the two functions, so that the card's own id is among the
    // tags and null does not wipe them.
    PROPERTY(List<int>, tag, &Self::tag, &Self::setTag)
    FIELD(List<int>, equipmentType);
    FIELD(List<int>, bufResist);
    // The seven stats from here to mdef are whole numbers, and the formulas multiply them as int
    // before they turn to double. Another type here would change the results of battles.
    FIELD(int, hp) = 0;
    FIELD(int, mp) = 0;
    FIELD(int, atk) = 0;
    FIELD(int, def) = 0;
    FIELD(int, agi) = 0;
    FIELD(int, mag) = 0;
    FIELD(int, mdef) = 0;
    FIELD(double, counterRate) = 0;
    FIELD(int, countRange) = 0;
    FIELD(int, comboRange) = 0;
    FIELD(int, mov) = 0;
    FIELD(List<int>, aiOrder);
    FIELD(List<Shared<AIByCondition>>, aiOrderByCondition);
    // This one, ultimate and pskill turn into bonus skills at a high limit, so ask GetSkill1,
    // GetUltimateSkill and GetPassiveSkill. The skill2 field is used as it stands.
    FIELD(int, skill1) = 0;
    FIELD(int, skill2) = 0;
    // A negative value means that the card cannot be raised this way; the same holds for
    // refineType_rareUp.
    FIELD(int, refineType_limitBreak) = 0;
    FIELD(int, refineType_rareUp) = 0;
    FIELD(int, ultimate) = 0;
    FIELD(int, spUltimate) = 0;
    FIELD(int, classSkill) = 0;
    FIELD(int, pskill) = 0;
    FIELD(int, sup_skill) = 0;
    FIELD(int, sup_pskill) = 0;
    FIELD(int, counterSkill) = 0;
    FIELD(int, comboSkill) = 0;
    // GetAwakenRequire takes awakenSPRefineType for the awaken_sp qualifier and this one for all
    // others.
    FIELD(int, awakenRefineType) = 0;
    FIELD(int, awakenLevel) = 0;
    FIELD(int, awaken_pskill) = 0;
    FIELD(int, awakenSPRefineType) = 0;
    FIELD(int, awakenSPLevel) = 0;
    FIELD(int, awakenSP_pskill) = 0;
    // The number in the name is the limit break at which GetAllSkill lists the skill.
    FIELD(int, breakSkill1) = 0;
    FIELD(int, breakSkill2) = 0;
    FIELD(int, breakSkill3) = 0;
    FIELD(int, breakSkill4) = 0;
    FIELD(int, breakSkill5) = 0;
    FIELD(int, breakSkill6) = 0;
    FIELD(int, expCurve) = 0;
    FIELD(Text, cv);
    FIELD(int, dialog) = 0;
    FIELD(int, libraryInfo) = 0;
    FIELD(Text, tachieBundle);  // the standing picture, still and animated
    FIELD(Text, tachieAsset);
    FIELD(int, tachieSpineUse_limit) = 0;
    FIELD(Text, tachieSpineBundle);
    FIELD(Text, tachieSpineAsset);
    FIELD(double, tachieHeight) = 0;
    FIELD(float, tachieRotate) = 0;
    FIELD(double, tachieX) = 0;
    FIELD(double, tachieScale) = 0;
    FIELD(Text, tachieSpineDefaultAnimateIdle);
    FIELD(Text, tachieSpineDefaultAnimateWink);
    FIELD(Text, tachieSpineDefaultSkin);
    FIELD(Text, tachieExtraPrefab);
    FIELD(bool, tachieSpineIsFull) = false;
    FIELD(Text, bgBundle);
    FIELD(Text, bgAsset);
    // Either a full address or a bare name that GetTachieFullBodyURL completes.
    FIELD(Text, tachieFullBodyURL);
    FIELD(Text, cgPrefab1Bundle);
    FIELD(Text, cgPrefab1Asset);
    // GetCardCG opens this pair, or the third one for awaken_sp.
    FIELD(Text, cgPrefab2Bundle);
    FIELD(Text, cgPrefab2Asset);
    FIELD(Text, cgPrefab3Bundle);
    FIELD(Text, cgPrefab3Asset);
    FIELD(Text, btSpineBundle);  // the battle figure
    FIELD(Text, btSpineAsset);
    FIELD(Text, btSpineSkin);
    // When empty, GetIdleName gives the animation name set for the whole project.
    FIELD(Text, btSpineIdle);
    FIELD(Text, btSpineWalk);
    FIELD(Text, btSpineRun);
    FIELD(Text, btSpineAttack);
    FIELD(Text, btSpineWound);
    FIELD(Text, btSpineStun);
    FIELD(Text, btIconBundle);
    FIELD(Text, btIconAsset);
    FIELD(Text, mapSpineBundle);
    FIELD(Text, mapSpineAsset);
    FIELD(Text, mapSpineSkin);
    FIELD(Text, bundle3D);
    FIELD(Text, asset3D);
    FIELD(Text, bt3DBundle);
    FIELD(Text, bt3DAsset);
    FIELD(float, bt3DOffsetHeight) = 0;
    FIELD(int, duplicateItemID) = 0;
    FIELD(int, limitBreakItemID) = 0;
    FIELD(int, limitBreakItemID2) = 0;
    FIELD(Text, previewEvent_eventName) = "";
    FIELD(int, previewEvent_startIndex) = -1;
    FIELD(int, previewEvent_endIndex) = -1;
    // -1 means not set. The ability counts only when level, skill and limit are all 0 or more, so
    // 0 is a proper value.
    FIELD(int, libraryAbilityLevel) = -1;
    FIELD(int, libraryAbilitySkill) = -1;
    FIELD(int, libraryAbilityLimit) = -1;

    const List<int>& tag() const;  // always holds the card's own id
    void setTag(List<int> tags);
    // Weights of 0 and -2 come back as 1, a weight of 3 stays 3.
    int GetWeightLV() const { return weightLV > 1 ? weightLV : 1; }
    bool checkMultiGrid(Vec2& xy) const;  // the unit takes more than one cell
    bool HasLibraryAbility() const;

    std::string GetName(const Shared<UserInfo>& profile = nullptr) const override;
    Text GetIdleName() const;
    std::string GetTitle() const;
    std::string GetJob() const;
    Shared<Template> Get3DModel() const;
    Ref<CharacterCardCG> GetCardCG(std::string_view qualify) const;
    std::string GetTachieFullBodyURL() const;
    // The main card has a picture for each gender, joined by "#".
    static Text GetMainCardAsset(const Text& assetName, Shared<UserInfo> target);

    using SerialDataInfo::GetSortUID;
    // Besides the key it sets abilityValue, the number by which the card was sorted, or -1 for
    // sortings that give none, such as level and rarity.
    std::string GetSortUID(std::string_view sortType, int index, const Shared<Card>& card, double& abilityValue) const;
    // The card may be null; the record is then judged by its own id and rarity.
    bool CanDisplay(const List<Text>& filterList, const Shared<Card>& card, bool isIntersection) const;

    // --- Stats (card_status.cpp). The order of all steps is part of the game: battles run again from it.
    double GetHP(int lv, int _rare, int _limit, bool isUnit) const;
    double GetMP(int lv, int _rare, int _limit, bool isUnit) const;
    double GetATK(int lv, int _rare, int _limit, bool isUnit) const;
    double GetDEF(int lv, int _rare, int _limit, bool isUnit) const;
    double GetAGI(int lv, int _rare, int _limit, bool isUnit) const;
    double GetMAG(int lv, int _rare, int _limit, bool isUnit) const;
    double GetMDEF(int lv, int _rare, int _limit, bool isUnit) const;
    // Depends on the limit break alone. Level and rarity are taken only to match the other stats.
    double GetSkillPowerRate(int lv, int _rare, int _limit, bool isUnit) const;

    AbilityStatus::ForDouble GetStatus_all(const GetStatusInput& input) const;
    // Needs a card in the input, and so does GetStatus_all, which calls it.
    AbilityStatus::ForDouble GetStatus_base(const GetStatusInput& input) const;
    AbilityStatus::ForDouble GetStatus_equips(const GetStatusInput& input) const;
    AbilityStatus::ForDouble GetStatus_other(const GetStatusInput& input) const;

    // --- Skills and what raising the card costs (card_growth.cpp)
    static constexpr int LimitBonusValue = 3;  // above it, skills turn into their bonus skills
    int GetSkill1(int limit) const { return GetSkill1LimitBonusID(skill1, limit); }
    int GetUltimateSkill(int limit) const { return GetSkill1LimitBonusID(ultimate, limit); }
    int GetPassiveSkill(int limit) const { return GetSkill1LimitBonusID(pskill, limit); }
    static int GetSkill1LimitBonusID(int id, int limit);
    List<CardSkillLimited> GetAllSkill(int limit) const;
    // None when there is nothing further to reach.
    List<Shared<Stuff>> GetLimitBreakRequire(int _limit) const;
    List<Shared<Stuff>> GetRareUpRequire(int _rare) const;
    List<Shared<Stuff>> GetAwakenRequire(std::string_view awakenType) const;

private:
    // Mutable because tag() is const and yet adds the missing id.
    mutable List<int> tag_;
};

// Whose stats are asked for.
struct CardData::Information::GetStatusInput {
    using Equips = List<Shared<Asset>>;
    using EquipInfos = List<Shared<EquipmentData::Information>>;

    // May be null where only equipment or items are asked for.
    Shared<Card> card;
    Equips equips;  // none: what the card wears
    EquipInfos equips_info;
    // Has no default here, so each constructor has to set it, directly or through another one.
    bool isShowIsntEquip;
    List<Shared<Item>> items;
    AbilityStatus::ForDouble abilityAll;  // for the caller's use

    GetStatusInput();
    // With useMyOwnTitle the player's own items are counted in, which is where titles come from.
    GetStatusInput(Shared<Card> card, bool useMyOwnTitle = false);
    GetStatusInput(Equips equips, EquipInfos equips_info, bool isShowIsntEquip);
    GetStatusInput(List<Shared<Item>> items);
    GetStatusInput(Shared<Card> card, Equips equips, EquipInfos equips_info, bool isShowIsntEquip,
                   List<Shared<Item>> items);
    // The last argument means something else than in the constructor with three arguments: there
    // it sets isShowIsntEquip, here it decides on the player's items.
    GetStatusInput(Shared<Card> card, Equips equips, EquipInfos equips_info, bool useMyOwnTitle);
};
