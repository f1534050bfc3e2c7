/*
 * Implements what a single quest can tell about itself: texts, costs, units and grid. AutoSetup
 * prepares the conditions and rewards once the columns are read. The questions about units all
 * scan pointObject, and those about the player's own team build on teamPlaces, whose order links a
 * place to the team member at the same position. Limit and cost are computed anew at each call,
 * because the player's benefits can change.
 */
#include <algorithm>
#include <map>

#include "core/language_loader.h"
#include "core/project_config.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/config_data.h"
#include "masterdata/serial_data_info.h"
#include "net/benefit.h"
#include "net/client_data.h"

using Information = BattleMapData::Information;

DEFINE_RECORD(BattleEvent)
DEFINE_RECORD(AIByCondition)
DEFINE_RECORD(BattleMapData::Information::PointData)
DEFINE_RECORD(BattleMapData::Information)

namespace {
std::string captionOf(const Texts& texts) { return LanguageLoader::GetInstance()->GetCaption(texts); }
}  // namespace

// Ties each numbered column to one value of a slot: the key is built from the value's name and the
// ending, and the number follows. "id_gift1" is thus the id of the first gift slot.
void Information::numberedKeys(NumberedKeys& keys) {
    const auto add = [&](auto columns, const std::string& ending) {
        keys.add(columns, ("id_" + ending).c_str(), &GiftSlot::id);
        keys.add(columns, ("rare_" + ending).c_str(), &GiftSlot::rare);
        keys.add(columns, ("limit_" + ending).c_str(), &GiftSlot::limit);
        keys.add(columns, ("buildID_" + ending).c_str(), &GiftSlot::buildID);
        keys.add(columns, ("amount_" + ending).c_str(), &GiftSlot::amount);
    };
    add(&Information::giftColumns, "gift");
    add(&Information::lootColumns, "loots");
}

void Information::AutoSetup() {
    // Lists are shared: a turn limit that is added for one condition also reaches the later ones.
    const auto paramOf = [](size_t i, const List<int>& first, const List<int>& second, const List<int>& others) {
        return i == 0 ? first : i == 1 ? second : others;
    };
    // Without a condition the quest is won by wiping out the enemy. This has to precede the loop,
    // so that the added condition gets its parameter too.
    if (winType.empty()) winType = {WinCondition::WipeEnemyInTurns};
    for (size_t i = 0; i < winType.size(); i++) {
        const List<int> param = paramOf(i, winParam1, winParam2, winParam3);
        const WinCondition type = winType[i];
        // With winType {SurviveTurns}, no parameters and maxTurn 10, _winParam at 0 becomes {10}.
        // For other conditions no value can be derived, so the gap is logged with area and quest.
        if (param.empty()) {
            if (type == WinCondition::WipeEnemyInTurns || type == WinCondition::SurviveTurns)
                param.add(maxTurn);
            else
                logWarning(format("[{0},{1}] win type[{2}] didn't initialize any param.", areaID, questID, type));
        }
        // Set even when the list is empty, so each position in winType has an entry.
        _winParam.set(int(i), param);
    }
    for (size_t i = 0; i < starType.size(); i++) _starParam.set(int(i), paramOf(i, starParam1, starParam2, starParam3));
    gift = rewardsOf(giftColumns, starType.count());
    // The count is read from the configuration at this moment, so that has to be loaded before the
    // quests.
    loots = rewardsOf(lootColumns, ConfigIntData::GetInstance()->GetConfig("stuffMax_mapLoots"));
}

const Text& Information::teamType() const {
    // Static because a reference is returned: the default has to outlive the call.
    static const Text normal = BATTLE_TYPE::NORMAL;
    return _teamType.empty() ? normal : _teamType;
}

std::string Information::GetName() const { return captionOf(questName); }
std::string Information::GetSubName() const { return captionOf(subName); }
std::string Information::GetInfo() const { return captionOf(questInfo); }
std::string Information::GetStrategyHint() const { return captionOf(strategyHint); }
std::string Information::GetOutline(bool isEnd) const { return captionOf(isEnd ? endStoryOutline : storyOutline); }
std::string Information::PointData::GetName() const { return captionOf(name); }

bool Information::GetSprite(const Ref<UISprite>& sprite) const {
    return SerialDataInfo::GetSprite(sprite, atlasName, iconName);
}

// --- What the player's benefits change

int Information::GetPlayLogLimit() const {
    // Outputs that CalculateValue asks for; here its return value is all that is used.
    double rate;
    int value;
    bool hasChanged;
    return Benefit::CalculateValue(PlayLogLimit::GetPlayLogLimit(),
                                   ClientData::instance->GetBenefit("times", "battle", areaID, questID), rate, value,
                                   hasChanged);
}

int Information::GetCost(bool& hasBenefit) const {
    // The rate and the single value are dropped; hasBenefit goes on to the caller.
    double rate;
    int value;
    return Benefit::CalculateValue(cost, ClientData::instance->GetBenefit("point_cost", "battle", areaID, questID),
                                   rate, value, hasBenefit);
}

// --- Units

bool Information::IsBattle() const {
    return pointObject.any([](const auto& point) { return point->battle >= 0; });
}

int Information::BattleCount() const {
    List<int> battles;
    // Counts different numbers, and -1 is one of them: points with 0, 0, 1 give 2, and a quest
    // whose points all have -1 gives 1.
    for (const auto& point : pointObject)
        if (!battles.contains(point->battle)) battles.add(point->battle);
    return battles.count();
}

bool Information::IsEnemyWave() const {
    // Looks at all points, whatever their type.
    return pointObject.any([](const auto& point) { return point->wave > 0; });
}

bool Information::MyTeamHasMultiWave() const {
    constexpr int kPlacesOfThreeTeams = 12;
    // Goes by the number of places, not by their wave values, and the number has to match exactly:
    // 11 places give false.
    return teamPlaces().count() == kPlacesOfThreeTeams;
}

List<int> Information::GetMyTeammateWave() const {
    List<int> waves;
    for (const auto& place : teamPlaces()) waves.add(place->wave);
    // Zeros stay in the list, so that a wave keeps the position of its place: 0, 0, 1 is returned
    // whole, while 0, 0, 0 gives none.
    return waves.any([](int wave) { return wave > 0; }) ? waves : nullptr;
}

bool Information::IsBossQuest() const { return teamType() == BATTLE_TYPE::PVE_WB || teamType() == BATTLE_TYPE::PVE_RB; }

int Information::GetPointCount(PointType pointType) const {
    return int(std::ranges::count_if(pointObject.items(), [&](const auto& p) { return p->type() == pointType; }));
}

List<Shared<Information::PointData>> Information::teamPlaces() const {
    // Lists are shared, so without the copy the removal below would take the other units out of
    // the quest itself.
    const List<Shared<PointData>> places = pointObject.copy();
    places.removeIf([](const auto& point) { return point->type() != PointType::Teammate || point->id != -1; });
    return places;
}

List<Text> Information::whoGoes(const List<Text>& members) const {
    const List<Text> placed = members.copy();
    // Shortens only: with 3 places, 5 members become the first 3, while 2 members stay 2. The copy
    // above keeps the caller's list whole.
    if (const size_t places = teamPlaces().size(); placed.size() > places) placed.items().resize(places);
    return placed;
}

bool Information::isEachBattleManned(const List<Text>& members) const {
    // Without numbered battles there is nothing to man one by one, so any team will do.
    if (!IsBattle()) return true;
    // Whether a battle has someone, by its number. Points of other types add no entry, so a battle
    // without a Teammate point is not checked.
    std::map<int, bool> battles;
    size_t place = 0;
    for (const auto& point : pointObject) {
        if (point->type() != PointType::Teammate) continue;
        const bool isGuest = point->id != -1;
        // One unit is enough for a battle. The entry is created even when the place is free, which
        // is what makes an unmanned battle show up as false.
        battles[point->battle] |= isGuest || (place < members.size() && !members[place].empty());
        // Guests do not use up a member. With places in battles 0 and 1 and members "a" and "",
        // battle 1 is unmanned and the answer is false; a guest in battle 1 makes it true.
        place += !isGuest;
    }
    return std::ranges::all_of(battles, [](const auto& battle) { return battle.second; });
}

// --- The grid

bool Information::HasRoad(int index) const {
    // The bounds are tested before the access, since the index is cast to an unsigned type there.
    return index >= 0 && index < terrain.count() && terrain[size_t(index)] > 0;
}

int Information::GetGridTypeID(int x, int y) const {
    const int index = x * width + y;
    return index >= 0 && index < terrain.count() ? terrain[size_t(index)] : 0;
}

void Information::GetPositionByIdx(int index, int& x, int& y) const {
    // A width of 0 or less counts as 1, which keeps the division below from failing.
    const int stride = std::max(1, width);
    x = index % stride;
    y = index / stride;
}

Shared<Information::PointData> Information::GetPoint(int x, int y) const {
    // Gives the first point of the cell; further points with the same position are not seen.
    return pointObject.find([&](const auto& point) { return point->x == x && point->y == y; });
}

Shared<Information::PointData> Information::GetPoint(int index) const {
    int x, y;
    GetPositionByIdx(index, x, y);
    return GetPoint(x, y);
}

int Information::GetPointType(int index) const {
    // The number is given as it stands in _type, so the caller has to allow for values outside
    // PointType.
    const auto point = GetPoint(index);
    return point ? int(point->type()) : -1;
}
