/*
 * Compares what the program holds of its player's belongings with the server's book and tells the
 * first difference. Both sides are turned into maps from a telling name to a text, by the same
 * functions, so that comparing them is comparing strings. Items, counters and the guild are added
 * one by one in differenceFrom(), which then evens out the names and looks for values that differ.
 */
#include "tests/wander/book.h"

#include <map>

#include "engine/records/json.h"
#include "engine/text/text_tools.h"
#include "masterdata/expedition_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/item.h"
#include "net/team.h"
#include "net/user_info.h"
#include "sample/server/player.h"

namespace {

// Everything that is owned, by a name that tells what it is.
using Belongings = std::map<std::string, std::string>;

// Reads the server's JSON into the program's own record type. Written out again, it has the same
// form as the program's records, so only real differences remain.
template <class T>
T recordOf(const JsonValue& value) {
    return json::read<T>(json::write(value));
}

// {"a", "", "b", ""} becomes "a,,b,," and then "a,,b": a gap between members counts, empty places
// at the end do not. With no members at all, npos + 1 is 0 and the result is empty.
std::string membersOf(const List<Text>& members) {
    std::string all;
    for (const Text& member : members) all += member + ",";
    return all.substr(0, all.find_last_not_of(',') + 1);  // places behind the last member say nothing
}

void addRoad(Belongings& all, const QuestProgress& progress, const List<Shared<Expedition>>& expeditions) {
    // Quests without stars are left out, so that one side may list them and the other not.
    for (const auto& [area, quests] : progress)
        for (const auto& [quest, stars] : quests)
            if (!stars.empty()) all["quest " + area + "-" + quest] = json::write(stars);
    for (const auto& one : expeditions) {
        if (!one->isStarted) continue;
        // Who wanders all the while is the chosen team, and the hall hears of a change with the next step.
        const auto info = ExpeditionData::GetInstance()->GetDataInfo(one->id);
        const bool isChosenTeam = info && info->isEternal;
        all["expedition " + toText(one->id)] = one->startTime + (isChosenTeam ? "" : " " + membersOf(one->assetIDs));
    }
}

template <class Cards, class Assets, class Teams, class Presets>
Belongings listed(const Cards& cards, const Assets& assets, const Teams& teams, const Presets& presets,
                  const List<Text>& flags) {
    Belongings all;
    for (const auto& card : cards) all["companion " + card->assetID] = json::write(card);
    for (const auto& [id, piece] : assets) all["gear " + id] = json::write(piece);
    // A team without members gives "/" and is left out, as if it did not exist.
    for (const auto& team : teams)
        if (const auto members = membersOf(team->member) + "/" + membersOf(team->memoryCard); members != "/")
            all["team " + team->type() + toText(team->id)] = members;
    for (const auto& [id, preset] : presets) all["set " + id] = json::write(preset);
    for (const Text& flag : flags) all["flag " + flag] = "set";
    return all;
}

}  // namespace

std::string differenceFrom(const Player& book, int64_t now) {
    const ClientData& data = *ClientData::instance;
    Belongings mine = listed(data.myCards, data.myAssets, data.myTeams, data.preset, data.flags);
    Belongings theirs = listed(
        recordOf<List<Shared<Card>>>(book.data.get("card")), recordOf<Map<Text, Shared<Asset>>>(book.data.get("asset")),
        recordOf<List<Shared<Team>>>(book.data.get("team")),
        recordOf<Map<Text, Shared<Preset>>>(book.data.get("preset")), recordOf<List<Text>>(book.data.get("flags")));
    // The server's list decides which items are compared; the program is asked for its amount of
    // each.
    for (const auto& item : recordOf<List<Shared<Item>>>(book.data.get("item"))) {
        const std::string name = "item " + toText(item->id);
        theirs[name] = toText(item->amount), mine[name] = toText(data.GetItemAmount(item->id));
    }
    addRoad(mine, data.myQuestProgress, data.myExpedition);
    addRoad(theirs, recordOf<QuestProgress>(book.data.get("myQuestProgress")),
            recordOf<List<Shared<Expedition>>>(book.data.get("myExpedition")));
    // Counters whose time is over are left out on both sides.
    for (const JsonValue& log : listOf(book.data.get("playLogs")))
        if (log["until"].integer() > now) {
            const Text key = log["key"].text(), name = "times " + key;
            theirs[name] = toText(log["counter"].integer()), mine[name] = toText(data.GetPlayLogCount(key));
        }
    theirs["guild"] = book.profile().get("knightUID").text(), mine["guild"] = data.myProfile->knightUID;
    // Names that only the server has are added to mine first, since the loop below goes through
    // mine alone; it adds those that only the program has to theirs. The map is sorted, so the
    // first difference by name is told.
    for (const auto& [name, value] : theirs) mine.try_emplace(name, "nothing");
    for (const auto& [name, value] : mine)
        if (const auto& other = theirs.try_emplace(name, "nothing").first->second; other != value)
            return name + ": the program has " + value + ", the server " + other;
    return "";
}
