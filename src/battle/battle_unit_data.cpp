/*
 * Builds one unit of a battle from a point on the map, a card's master data and, where there is
 * one, the player's own card. The constructor gathers looks, name, level, equipment and skills,
 * adds up the status, and lets SetAbility put the point's own values over it. MergeBattleUnit
 * later adds a memory card and applies the point again, so the point has the last word. The
 * helpers read infoRef, playerDataRef and the position, which must be set before they are called.
 */
#include "battle/battle_unit_data.h"

#include "battle/battle_formula.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "masterdata/card_information.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/item.h"
#include "net/player_data.h"

namespace {
int lastNumber = 0;
const ResetStep reset(BattleUnitData::restartNumbers);

// Points of the map give -1 for what they leave to the card.
template <class T>
T given(T fromPoint, T otherwise) {
    // Only -1 counts as left out, so a point can set 0: given(0, 500) is 0, given(-1, 500) is 500.
    return fromPoint == -1 ? otherwise : fromPoint;
}
}  // namespace

void BattleUnitData::restartNumbers() { lastNumber = 0; }

// Members are initialised in the order the class declares them, so number must stay declared ahead
// of key.
BattleUnitData::BattleUnitData() : number(++lastNumber), key(std::to_string(number)) {}

BattleUnitData::BattleUnitData(const Map& map, const Point& point, CardInfo cardInfo,
                               const Shared<PlayerData>& playerData, const Shared<Card>& cardStatus, int index)
    : BattleUnitData() {
    // A unit that returns early here or below has used up a number but has no infoRef, so callers
    // must check that before using it. From here on playerData must not be null.
    if (!point) return;
    if (!cardInfo && point->id != -1) cardInfo = CardData::GetInstance()->GetDataInfo(point->id);
    if (!cardInfo) {
        logWarning(
            format("CardData is missing, point at ({0}, {1}), specify id is {2}.", point->x, point->y, point->id));
        return;
    }
    infoRef = cardInfo;
    playerDataRef = playerData;
    id = cardInfo->id;
    x = point->x;
    y = point->y;
    Team = int(point->type());
    cv = cardInfo->cv;
    elem = cardInfo->elem;
    job = cardInfo->job;
    takeLooks();
    Name = point->HasOverwirteName() ? point->GetName() : cardInfo->GetName(playerData->profile);
    if (cardStatus)
        assetID = cardStatus->assetID;
    else
        takeAssetID(map, point, index);
    // The point decides first, then the player's card, then the map, and 1 is the last resort.
    // With -1 at the point, no card and a map of level 20, the unit has level 20.
    level = given(point->level, cardStatus ? cardStatus->GetLevel(cardInfo) : map ? map->level : 1);
    limit = given(point->limit, cardStatus ? cardStatus->limit : 0);
    rare = given(point->rare, cardStatus ? cardStatus->rare : cardInfo->rare);
    // Unlike the values above, 0 also leaves this to the card.
    actionTimes = point->actionTimes >= 1 ? point->actionTimes : cardInfo->actionTimes;

    // A card of its own with the point's level; the player's stays as it is.
    Shared<Card> card;
    if (cardStatus) {
        card = cardStatus->Clone().as<Card>();
        card->rare = rare;
        card->limit = limit;
        card->SetLevel(level, cardInfo);
    } else {
        // One point below the total that the curve gives for this level: a total of 1000 makes
        // 999.
        const int experience = ExpCurveData::GetInstance()->GetTotalExpByLevel(level, cardInfo->expCurve) - 1;
        card = New<Card>(assetID, id, rare, limit, experience, 0);
    }
    const bool isShowIsntEquip =
        ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY || (map && map->teamType() == BATTLE_TYPE::PVE_WB);
    List<Shared<Asset>> equips;
    List<Shared<EquipmentData::Information>> equips_info;
    // Fills both lists, so it must run before the builds and the status are worked out from them.
    // All three get the same flag and so agree on which equipment counts.
    takeEquipment(*card, isShowIsntEquip, equips, equips_info);
    buildIDs = card->GetActiveBuilds(isShowIsntEquip, equips);
    status_all = cardInfo->GetStatus_all({card, equips, equips_info, isShowIsntEquip, playerData->items});
    const auto& library = playerData->profile ? playerData->profile->libraryAbility : nullptr;
    // Merged before the conversion to whole numbers, as SetAbility takes its defaults from the
    // converted status.
    if (library && (Team == 0 || Team == 1)) AbilityStatus::MergeAbility(status_all, *library);
    status_all_int = AbilityStatus::ParseToInt(status_all);
    SetAbility(point);
    takeSkills(point, *card);
    card->GetWeapon(map, WeaponBundlePath_main, WeaponPath_main, WeaponBundlePath_sub, WeaponPath_sub);
}

void BattleUnitData::takeLooks() {
    const auto& info = *infoRef;
    // The player's own figure has one for each gender.
    SkeletonPath = info.isMain ? info.GetMainCardAsset(info.btSpineAsset, nullptr) : info.btSpineAsset;
    IconPath = info.isMain ? info.GetMainCardAsset(info.btIconAsset, nullptr) : info.btIconAsset;
    if (!info.btSpineSkin.empty()) SkeletonSkin = info.btSpineSkin;
    SkeletonBundlePath = info.btSpineBundle;
    IconBundlePath = info.btIconBundle;
}

// Without a card, the place on the map names the unit.
void BattleUnitData::takeAssetID(const Map& map, const Point& point, int index) {
    if (!map) return;
    // The name must come out the same in a replay, since recorded commands are found by asset id.
    // A point at 0,0 gets place 0, one with a -1 keeps the given index, and others get the
    // position of the first point with the same coordinates. The fourth point, of type 1 at 2,1,
    // becomes NPC_1_0003.
    int place = index;
    if (x == 0 && y == 0) {
        place = 0;
    } else if (x != -1 && y != -1) {
        place = -1;
        for (size_t i = 0; i < map->pointObject.size() && place < 0; i++)
            if (map->pointObject[i]->x == x && map->pointObject[i]->y == y) place = int(i);
    }
    assetID = format("NPC_{0}_{1:0000}", int(point->type()), place);
}

void BattleUnitData::takeEquipment(const Card& card, bool isShowIsntEquip, List<Shared<Asset>>& equips,
                                   List<Shared<EquipmentData::Information>>& equips_info) {
    const List<Text> slots = card.GetReferenceListByKey(AttributeKey::Card::weaponSlot);
    size_t found = 0;
    for (const Shared<Asset>& asset : playerDataRef->assets) {
        // All slots are matched, so the remaining assets need no look. Matches are counted even
        // when their equipment does not count, or the search would run on to the end.
        if (found == slots.size()) break;
        if (!slots.contains(asset->assetID)) continue;
        found++;
        // Two assets with the same id share one row: equips gets both, equips_info only one, and
        // the tags are added for each.
        const auto known = equips_info.find([&](const auto& row) { return row->id == asset->id; });
        const auto info = known ? known : EquipmentData::GetInstance()->GetDataInfo(asset->id);
        if (!info || !info->counts(isShowIsntEquip)) continue;
        equips.add(asset);
        if (!known) equips_info.add(info);
        bossKillerTags.addRange(info->tag());
    }
}

void BattleUnitData::takeSkills(const Point& point, const Card& card) {
    // Skills at the point replace all of the card's, the passive and awakened ones too, and go
    // into SkillList whatever their kind. Levels there count from 1, so level 3 becomes Enhance 2;
    // a missing level gives 0.
    if (!point->skills.empty()) {
        const List<int>& levels = point->skillsLevel;
        if (levels.size() != point->skills.size())
            logWarning(format("複寫技能/被動時一定要搭配等級一起複寫, skills count:{0}, skillsLevel count:{1}",
                              point->skills.count(), levels == nullptr ? "NaN" : std::to_string(levels.size())));
        for (size_t i = 0; i < point->skills.size(); i++)
            SkillList.add(New<BattleSkillData>(point->skills[i], i < levels.size() ? levels[i] - 1 : 0));
        return;
    }
    const int ids[] = {infoRef->GetSkill1(limit), infoRef->GetUltimateSkill(limit), infoRef->GetPassiveSkill(limit)};
    const auto levelOf = [&](int skill) { return card.GetAttribute("skill@" + std::to_string(skill)); };
    for (const int skill : ids) {
        // 0 or less means that the card has no such skill at this limit.
        if (skill <= 0) continue;
        int enhance = levelOf(skill);
        // A bonus skill has the level of the one whose place it took.
        for (const int other : ids)
            if (other > 0 && SkillData::GetInstance()->GetDataInfo(other)->bonusSkillID == skill)
                enhance = levelOf(other);
        const auto data = New<BattleSkillData>(skill, enhance);
        (data->sdo->IsPassive() ? passiveSkillList : SkillList).add(data);
    }
    for (const auto& [qualify, skill] : {std::pair(Card::QualifyKey::awaken, infoRef->awaken_pskill),
                                         {Card::QualifyKey::awaken_sp, infoRef->awakenSP_pskill}})
        if (skill > 0 && card.HasExtraQualify(qualify))
            awakenedSkillList.add(New<BattleSkillData>(skill, levelOf(skill)));
}

void BattleUnitData::SetAbility(const Point& point) {
    hp = given(point->hp, status_all_int.hp);
    // Before maxHp, which takes over the multiplied value unless the point sets its own. A status
    // of 500 and a multiple of 2 give 1000 of 1000. A second call starts from the status again, so
    // the multiple is not applied twice.
    if (point->hpMultiple != -1) hp = BattleFormula::ToInt(point->hpMultiple * hp);
    maxHp = given(point->maxHp, hp);
    mp = given(point->mp, status_all_int.mp);
    atk = given(point->atk, status_all_int.atk);
    def = given(point->def, status_all_int.def);
    agi = given(point->agi, status_all_int.agi);
    mag = given(point->mag, status_all_int.mag);
    mdef = given(point->mdef, status_all_int.mdef);

    // These rates are written back into status_all itself. A rate set at the point therefore
    // replaces what a memory card has just added to it.
    AbilityStatus::ForDouble& all = status_all;
    all.criRate = given(point->criRate, all.criRate);
    all.criRateReduce = given(point->criRateReduce, all.criRateReduce);
    all.criDamageRate = given(point->criDamageRate, all.criDamageRate);
    all.criDamageRateReduce = given(point->criDamageRateReduce, all.criDamageRateReduce);
    all.skillPowerRate = given(point->skillPowerRate, all.skillPowerRate);
    all.skillPowerRateReduce = given(point->skillPowerRateReduce, all.skillPowerRateReduce);
    all.damageReduceRate = given(point->damageReduceRate, all.damageReduceRate);
    all.damageReduceRateReduce = given(point->damageReduceRateReduce, all.damageReduceRateReduce);
    all.penetrationReduce = given(point->penetrationReduce, all.penetrationReduce);
}

void BattleUnitData::MergeBattleUnit(const BattleUnitData& memory, const Point& point) {
    // The sum must be converted before SetAbility reads it. This also sets hp and mp anew, so it
    // belongs before the fighting, or damage taken would be undone.
    AbilityStatus::MergeAbility(status_all, AbilityStatus::ParseToInt(memory.status_all));
    status_all_int = AbilityStatus::ParseToInt(status_all);
    SetAbility(point);
    for (const Shared<BattleSkillData>& skill : memory.passiveSkillList) memorySkillList.set(memory.id, skill);
}

List<int> BattleUnitData::allTags() const {
    if (!infoRef) return bossKillerTags;
    // A copy, so that the equipment's tags do not end up in the card's master data, which other
    // units use too.
    List<int> tags = infoRef->tag().copy();
    tags.addRange(bossKillerTags);
    return tags;
}
