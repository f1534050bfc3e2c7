/*
 * Describes pieces of equipment and turns the state of an owned Asset into stats. The row holds
 * the base values and growth rates, while the Asset brings enhancement, limit, rare, builds and
 * customised slots. GetAbility joins the two for a list of pieces, and GetAbilityByCard does so
 * for what a card wears. The same rows also provide the sort keys and filters of equipment lists.
 */
#pragma once
#include "masterdata/ability_status.h"
#include "masterdata/curve_data.h"
#include "masterdata/equip_type_data.h"

// Declared only, as the header merely names these types in handles and references; code that uses
// their members must include their headers.
class UIEquipmentInfo;
struct Asset;
struct Card;

// Every piece of equipment, and what owned pieces add to a card.
class EquipmentData {
public:
    struct Information : SerialDataInfo {
        // The base supplies id, rare and order, which the methods here use beside the fields
        // below.
        RECORD(Information, SerialDataInfo)
        FIELD(int, type) = 0;
        // Goes through tag() and setTag() instead of a plain field, so that reading adds the own
        // id and a null list is ignored.
        PROPERTY(List<int>, tag, &Self::tag, &Self::setTag)
        FIELD(int, max_enhance) = 0;
        FIELD(int, refineType_enhance) = 0;
        FIELD(int, refineType_rare) = 0;
        FIELD(int, refineType_limit) = 0;
        FIELD(double, enhanceBonusRate) = 1;  // what each enhancement adds to every stat
        FIELD(int, max_enhanceBonus) = 0;
        FIELD(int, refineType_enhanceBonus) = 0;
        // The default means no curve: GetEnhanceBonusRate leaves the rate unchanged for a type of
        // 0 or less.
        FIELD(int, abCurve_enhanceBonus) = -1;
        // From here to mdef the values are whole numbers, and their getters also take limit, rare
        // and enhance bonus. The rates further down grow with enhance alone.
        FIELD(int, hp) = 0;
        FIELD(int, mp) = 0;
        FIELD(int, atk) = 0;
        FIELD(int, def) = 0;
        FIELD(int, agi) = 0;
        FIELD(int, mag) = 0;
        FIELD(int, mdef) = 0;
        // Each rate is followed by what an enhancement adds to it.
        FIELD(double, criRate) = 0;
        FIELD(double, criRateEnhanceBonusRate) = 0;
        FIELD(double, criRateReduce) = 0;
        FIELD(double, criRateReduceEnhanceBonusRate) = 0;
        FIELD(double, criDamageRate) = 0;
        FIELD(double, criDamageRateEnhanceBonusRate) = 0;
        FIELD(double, criDamageRateReduce) = 0;
        // Belongs to criDamageRateReduce above. Here "Reduce" ends the name, unlike in
        // criRateReduceEnhanceBonusRate, so take care when pairing the fields.
        FIELD(double, criDamageRateEnhanceBonusRateReduce) = 0;
        FIELD(double, skillPowerRate) = 0;
        FIELD(double, skillPowerRateEnhanceBonusRate) = 0;
        FIELD(double, skillPowerRateReduce) = 0;
        FIELD(double, skillPowerRateReduceEnhanceBonusRate) = 0;
        FIELD(double, damageReduceRate) = 0;
        FIELD(double, damageReduceRateEnhanceBonusRate) = 0;
        FIELD(double, damageReduceRateReduce) = 0;
        FIELD(double, damageReduceRateReduceEnhanceBonusRate) = 0;
        FIELD(double, penetrationReduce) = 0;
        FIELD(double, penetrationReduceEnhanceBonusRate) = 0;
        FIELD(Text, bundle3D_main);
        FIELD(Text, asset3D_main);
        FIELD(Text, bundle3D_sub);
        FIELD(Text, asset3D_sub);
        FIELD(bool, isKizunaEquip) = false;
        FIELD(bool, canSell) = false;
        FIELD(int, regachaID_prefix) = 0;
        FIELD(int, regachaID_suffix) = 0;
        FIELD(List<int>, refineType_regacha);
        FIELD(int, max_customize) = 0;  // slots
        FIELD(int, refineType_customize) = 0;
        FIELD(int, grade_customize) = 0;
        FIELD(List<int>, curveAbility_customize);

        // Const, yet it may add to tag_ at the first read. The reference points into the row and
        // shows later changes by setTag.
        const List<int>& tag() const;  // always holds the piece's own id
        // Null is ignored; an empty list clears the tags, apart from the own id, which comes back
        // at the next read.
        void setTag(List<int> tags);
        // Null if the type has no row, so check it before use.
        Shared<EquipTypeData::Information> equipType() const;
        // Pieces of some types can be worn, but count only where isShowIsntEquip is set.
        bool counts(bool isShowIsntEquip) const;

        // --- Stats
        int GetHP(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        // The arguments describe an owned piece: GetAbility passes the Asset's enhance, limit,
        // rare and enhanceBonus, not values of this row.
        int GetMP(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetATK(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetAGI(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetMAG(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetMDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        // Whole numbers, like the base stats.
        double GetCriRate(int enhance) const;
        // No limit, rare or enhance bonus here: of the owned piece's state, enhance alone changes
        // a rate.
        double GetCriRateReduce(int enhance) const;
        double GetCriDamageRate(int enhance) const;
        double GetCriDamageRateReduce(int enhance) const;
        double GetSkillPowerRate(int enhance) const;
        double GetSkillPowerRateReduce(int enhance) const;
        double GetDamageReduceRate(int enhance) const;
        double GetDamageReduceRateReduce(int enhance) const;
        double GetPenetrationReduce(int enhance) const;
        // All of them at once.
        AbilityStatus::ForDouble status(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        int GetEnhanceMax(int limit_now, int rare_now) const;
        Map<Text, int> GetAbilityList(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
        std::string GetAbilityString(int enhance, int limit_now, int rare_now, int enhanceBonus) const;

        // --- Customisation
        struct CustomizeSlot {
            // One customised slot in plain numbers, as GetCustomized reads it from an Asset and as
            // GetCustomizeAbility accepts it.
            int slot, curveIndex, grade;
        };
        bool CanCustomize() const;
        List<CustomizeSlot> GetCustomized(const Asset& asset) const;
        int GetFreeCustomize(const Asset& asset) const;  // the first free slot; 0: none
        bool CanRefreshBuild() const;
        // None when the piece cannot be customised.
        Shared<AbilityStatus::ForDouble> GetCustomizeAbility(const Asset& asset) const;
        // Takes the rare and the slots directly, so a customisation can be worked out without an
        // Asset that has it.
        Shared<AbilityStatus::ForDouble> GetCustomizeAbility(int rare, const List<CustomizeSlot>& specialize) const;
        double CustomizeRandom(std::string_view ability, int gradeRandom, double origValue, bool isInt) const;

        // --- Lists
        using SerialDataInfo::GetSortUID;
        // abilityValue is set on each call: the stat that was sorted by, or -1 when the sort type
        // is no stat. A null asset is allowed and makes the row stand for itself.
        std::string GetSortUID(std::string_view sortType, int index, const Shared<Asset>& asset,
                               double& abilityValue) const;
        // Also works without an asset; then the row's own rare is used, and the piece counts as
        // having no build and not being bound.
        bool CanDisplay(const List<Text>& filterList, const Shared<Asset>& asset, bool isIntersection) const;

    private:
        // The member pointer tells which field of AbilityStatus::ForInt goes with own, so that one
        // function can serve stats of different names.
        int baseStat(int own, int AbilityStatus::ForInt::* stat, int enhance, int limit_now, int rare_now,
                     int enhanceBonus) const;
        // Mutable because the const tag() completes the list when it is read.
        mutable List<int> tag_;
        // Filled by equipType() at its first successful lookup and kept with the row, which spares
        // a lookup in each call of counts().
        mutable Shared<EquipTypeData::Information> equipType_;
    };
    using Row = Shared<Information>;

    static EquipmentData* GetInstance();
    void SetDataInfo(const std::string& json);
    // The list is a copy, but its rows are the shared ones: a change to a row is seen by everyone
    // who holds it.
    List<Row> GetTable() const { return rows.list().copy(); }
    Row GetDataInfo(int id) const;
    List<Row> GetDataInfos(const List<int>& ids) const;
    // One new asset for each row, as if all were owned.
    List<Shared<Asset>> GetFakeAssetList() const;
    // Covers rows with an order of 0 or more; both are -1 if there are none.
    void GetRareRange(int& min, int& max) const;
    // equipID matters only when info is null. The result is null if the page could not be opened.
    Ref<UIEquipmentInfo> GetEquipDetailUI(int equipID, Row info = nullptr) const;

    // What the pieces add, with their builds and customisation. equips_info: the rows, looked up when none.
    AbilityStatus::ForDouble GetAbilityByCard(const Shared<Card>& card, bool isShowIsntEquip) const;
    // Pass null to have the rows looked up. Pieces without a row, or whose type does not count,
    // are skipped.
    AbilityStatus::ForDouble GetAbility(const List<Shared<Asset>>& equips, const List<Row>& equips_info,
                                        bool isShowIsntEquip) const;
    // This rate and the next two are fractions from the configuration, with 0.05, 0.1 and 0.25 as
    // their replacements.
    static float abilityRate_enhance();
    static float abilityRate_limit();
    static float abilityRate_rare();
    static double GetEnhanceBonusRate(double origEnhanceBonusRate, int curveType, int enhanceBonus);
    // For callers that already hold the point of the curve; null leaves the rate unchanged.
    static double GetEnhanceBonusRate(double origEnhanceBonusRate, const Shared<CurveData::Information>& point);

private:
    MasterTable<Information> rows;
    // Must follow rows, which it is built on.
    RowIndex<Information, &Information::id> byId{rows};
};
