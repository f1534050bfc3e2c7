// The stats of cards. Battles are run again from them on other devices: no step may change its order or its type.
#include "core/project_config.h"
#include "masterdata/card_information.h"
#include "masterdata/config_constant.h"
#include "masterdata/item_data.h"
#include "net/card.h"
#include "net/client_data.h"

using Info = CardData::Information;

namespace {
// The share of the stat that each rarity adds. At 0.25 a stat of 100 gains 100 at rarity 4.
const ConfigConstant<double> rareBoost("btf_rareBoost", 0.25);
// A divisor, so a larger value means a smaller gain: at 6, six limit breaks add the stat once
// over. It must not be 0.
const ConfigConstant<double> limitBoost("btf_limitBoost", 6);
const ConfigConstant<double> memoryCard_limitBoost("btf_MCard_limitBoost", 5);
// Also a divisor. At 20, twenty levels add the stat once over.
const ConfigConstant<double> memoryCard_levelBoost("btf_MCard_LevelBoost", 20);
// The whole bonus between a card's first and highest rarity, of which UnitStat gives out an equal
// part per step.
const ConfigConstant<int> rareUpTotalBonus_hp("ability_add_from_rareUp_hp", 0);
const ConfigConstant<int> rareUpTotalBonus_mp("ability_add_from_rareUp_mp", 0);
const ConfigConstant<int> rareUpTotalBonus_atk("ability_add_from_rareUp_atk", 0);
const ConfigConstant<int> rareUpTotalBonus_def("ability_add_from_rareUp_def", 0);
const ConfigConstant<int> rareUpTotalBonus_agi("ability_add_from_rareUp_agi", 0);
const ConfigConstant<int> rareUpTotalBonus_mag("ability_add_from_rareUp_mag", 0);
const ConfigConstant<int> rareUpTotalBonus_mdef("ability_add_from_rareUp_mdef", 0);

// The parts that a unit's stat is the sum of.
struct UnitStat {
    double rareShare;  // of the bonus that is spread over the steps from the lowest to the highest rarity
    double base;
    double rare;
    double limit;

    // A stat of 105 at level 7, rarity 4 and limit 3, for a card going from rarity 3 to 5 with a
    // total bonus of 50, has a rareShare of 50 / 2 * 1 = 25. The base is 105 + 735 / 10 = 178, as
    // whole numbers drop the half. With boosts of 0.25 and 6, rarity adds 105 and the limit 52.5,
    // 360.5 in all. A card that starts at the highest rarity has no steps, and the test keeps it
    // from dividing by zero.
    UnitStat(const Info& card, int stat, int totalBonus, int lv, int _rare, int _limit)
        : rareShare(card.rare == card.rareMax()
                        ? 0
                        : double(totalBonus) / double(card.rareMax() - card.rare) * double(_rare - card.rare)),
          base(stat + lv * stat / 10),
          rare(rareBoost() * double(stat * _rare)),
          limit(double(_limit) / limitBoost() * double(stat)) {}
};

// Rarity plays no part here, and the level share keeps its fraction, unlike the base of a unit. A
// stat of 100 at level 10 and limit 2, with boosts of 20 and 5, gives 50 + 100 + 40 = 190.
double memoryCardStat(int stat, int lv, int _limit) {
    return double(lv * stat) / memoryCard_levelBoost() + double(stat) + double(_limit * stat) / memoryCard_limitBoost();
}

// Serves all stats but HP. The bonus is handed over as the constant itself and read only for
// units.
double cardStat(const Info& card, int stat, const ConfigConstant<int>& totalBonus, int lv, int _rare, int _limit,
                bool isUnit) {
    if (!isUnit) return memoryCardStat(stat, lv, _limit);
    const UnitStat s(card, stat, totalBonus(), lv, _rare, _limit);
    // The brackets are part of the result. Sums of doubles round at each step, so another grouping
    // can differ in the last bit and make a repeated battle drift apart.
    return s.rareShare + (s.rare + s.base + s.limit);
}
}  // namespace

// Unlike the others, this one adds the limit break first.
double Info::GetHP(int lv, int _rare, int _limit, bool isUnit) const {
    if (!isUnit) return memoryCardStat(hp, lv, _limit);
    const UnitStat s(*this, hp, rareUpTotalBonus_hp(), lv, _rare, _limit);
    // Do not fold this into cardStat: there rarity and base are added before the limit, which can
    // round differently.
    return s.rareShare + (s.limit + s.base + s.rare);
}
// This one and the five after it differ only in the stat and its bonus constant. Both must name
// the same stat.
double Info::GetMP(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, mp, rareUpTotalBonus_mp, lv, _rare, _limit, isUnit);
}
double Info::GetATK(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, atk, rareUpTotalBonus_atk, lv, _rare, _limit, isUnit);
}
double Info::GetDEF(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, def, rareUpTotalBonus_def, lv, _rare, _limit, isUnit);
}
double Info::GetAGI(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, agi, rareUpTotalBonus_agi, lv, _rare, _limit, isUnit);
}
double Info::GetMAG(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, mag, rareUpTotalBonus_mag, lv, _rare, _limit, isUnit);
}
double Info::GetMDEF(int lv, int _rare, int _limit, bool isUnit) const {
    return cardStat(*this, mdef, rareUpTotalBonus_mdef, lv, _rare, _limit, isUnit);
}

// Grows evenly with the limit: a rate of 0.05 at limit 4 gives 0.2. Cards that are not units get
// 0.
double Info::GetSkillPowerRate(int, int, int _limit, bool isUnit) const {
    return isUnit ? ConfigDoubleData::GetInstance()->GetConfig("card_limitbreak_skillPowerRate") * _limit : 0;
}

// Each merge works on the sum so far, so base, equipment and the rest must stay in this order. The
// last merge is also told whether the card is something other than a memory card.
AbilityStatus::ForDouble Info::GetStatus_all(const GetStatusInput& input) const {
    AbilityStatus::ForDouble all;
    AbilityStatus::MergeAbility(all, GetStatus_base(input));
    AbilityStatus::MergeAbility(all, GetStatus_equips(input));
    return AbilityStatus::MergeAbility(all, GetStatus_other(input), cardType != int(CardData::Type::MemoryCard));
}

AbilityStatus::ForDouble Info::GetStatus_base(const GetStatusInput& input) const {
    // The card is used without a test, so inputs built from equipment or items alone must not come
    // here.
    const Card& card = *input.card;
    const int lv = card.GetLevel();
    // Anything that is not a unit takes the formula of memory cards.
    const bool isUnit = card.cardType == int(CardData::Type::Unit);
    AbilityStatus::ForDouble base;
    base.hp = GetHP(lv, card.rare, card.limit, isUnit);
    base.mp = GetMP(lv, card.rare, card.limit, isUnit);
    base.atk = GetATK(lv, card.rare, card.limit, isUnit);
    base.def = GetDEF(lv, card.rare, card.limit, isUnit);
    base.agi = GetAGI(lv, card.rare, card.limit, isUnit);
    base.mag = GetMAG(lv, card.rare, card.limit, isUnit);
    base.mdef = GetMDEF(lv, card.rare, card.limit, isUnit);
    base.skillPowerRate = GetSkillPowerRate(lv, card.rare, card.limit, isUnit);
    return base;
}

AbilityStatus::ForDouble Info::GetStatus_equips(const GetStatusInput& input) const {
    const auto* equipment = EquipmentData::GetInstance();
    // Null and empty differ: null asks for what the card wears, while an empty list means no
    // equipment at all.
    return input.equips == nullptr ? equipment->GetAbilityByCard(input.card, input.isShowIsntEquip)
                                   : equipment->GetAbility(input.equips, input.equips_info, input.isShowIsntEquip);
}

// Merges the card's own extras, then titles, then ability items. A missing card only leaves out
// the first of these.
AbilityStatus::ForDouble Info::GetStatus_other(const GetStatusInput& input) const {
    using Usage = ItemData::UsageType;
    AbilityStatus::ForDouble other;
    if (input.card) AbilityStatus::MergeAbility(other, input.card->GetAllAttributeExtraAbility());
    AbilityStatus::MergeAbility(other, ClientData::GetAbilityFromItemType(input.items, Usage::Title));
    return AbilityStatus::MergeAbility(other, ClientData::GetAbilityFromItemType(input.items, Usage::AbilityItem));
}

using Input = Info::GetStatusInput;

Input::GetStatusInput() : isShowIsntEquip(ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY) {}
// The argument hides the field of the same name, hence this->. It starts from the default
// constructor, so isShowIsntEquip has the project's setting and equips is not touched.
Input::GetStatusInput(Shared<Card> card, bool useMyOwnTitle) : GetStatusInput() {
    this->card = std::move(card);
    if (useMyOwnTitle) items = ClientData::instance->myItems;
}
// Holds no card, so it suits GetStatus_other but not GetStatus_base.
Input::GetStatusInput(List<Shared<Item>> items) : GetStatusInput() { this->items = std::move(items); }
// In the body the plain name equips is the argument, already moved from. Only this->equips is the
// list to test and clear.
Input::GetStatusInput(Shared<Card> card, Equips equips, EquipInfos equips_info, bool isShowIsntEquip,
                      List<Shared<Item>> items)
    : card(std::move(card)),
      equips(std::move(equips)),
      equips_info(std::move(equips_info)),
      isShowIsntEquip(isShowIsntEquip),
      items(std::move(items)) {
    // Who names no piece at all means none of them, not what the card wears.
    if (this->equips == nullptr) this->equips.clear();
}
// Passing null as the card rules out GetStatus_base; the equipment is then rated by the given
// lists alone.
Input::GetStatusInput(Equips equips, EquipInfos equips_info, bool isShowIsntEquip)
    : GetStatusInput(nullptr, std::move(equips), std::move(equips_info), isShowIsntEquip, nullptr) {}
// Here isShowIsntEquip comes from the project's setting, and the items stay null unless the
// player's own are wanted.
Input::GetStatusInput(Shared<Card> card, Equips equips, EquipInfos equips_info, bool useMyOwnTitle)
    : GetStatusInput(std::move(card), std::move(equips), std::move(equips_info),
                     ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY,
                     useMyOwnTitle ? ClientData::instance->myItems : nullptr) {}
