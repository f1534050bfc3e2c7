/*
 * Merges a reply into ClientData by running a table of steps in order. Many steps are instances of
 * a few templates, which swap a whole collection, go entry by entry, or store an answer without a
 * check for age; the rest are functions of their own. isNews guards the stored data with one
 * shared map of reply times, so that a late reply does not undo a newer one. Two further entry
 * points use the same map for records that arrive outside the table.
 */
#include "net/user_data_merge.h"

#include <map>

#include "engine/base/empty.h"
#include "engine/base/reset.h"
#include "engine/frame/stamp.h"
#include "engine/text/number.h"
#include "lobby/lobby_mode.h"
#include "lobby/lobby_profile_ui.h"
#include "net/client_data.h"
#include "net/expedition.h"
#include "net/knight_info.h"
#include "net/player_data.h"
#include "net/reply_time.h"
#include "net/server_clock.h"
#include "net/team.h"
#include "net/user_data_response.h"

namespace {
using Reply = APIData::UserDataResponse;
using Name = APIData::CollectionName;

// --- Replies that overtake each other

std::map<std::pair<const void*, Text>, ReplyTime> sources;  // by collection, or entry of one
const ResetStep reset([] { sources.clear(); });

// False: what is there is newer.
bool isNews(const Reply& reply, const void* collection, const Text& entry = "") {
    // A reply without a server time is taken unchecked and leaves the noted time as it is. For the
    // others, checking and noting are one call, so ask only when about to store.
    return reply.writtenAt == 0 || sources[{collection, entry}].renew(reply.writtenAt, reply.askedAt);
}

// --- The ways of merging. Each tells whether the reply has brought its collection.

// One missing entry would fail every screen that reads the list, until the next full fetch.
template <class T>
void closeGaps(const List<Shared<T>>& list) {
    list.removeIf([](const Shared<T>& entry) { return !entry; });
}
template <class T>
void closeGaps(const Map<Text, Shared<T>>& map) {
    for (const Text& key : map.keys())
        if (!map.get(key)) map.remove(key);
}
// Picked when neither overload above fits, as for lists of texts, maps of numbers or single
// records, which have no gaps to close.
void closeGaps(const auto&) {}

// The answer to a question, which whoever has asked it reads at once.
template <auto From, auto To>
bool answer(const Reply& reply, ClientData& data) {
    // None means that the reply does not speak of it, so the old data stays; an empty list is not
    // none and clears it.
    if (reply.*From == nullptr) return false;
    closeGaps(reply.*From);
    data.*To = reply.*From;
    return true;
}

template <auto From, auto To>
bool replace(const Reply& reply, ClientData& data) {
    // None is tested first, so that a reply lacking the collection does not touch its noted time;
    // isNews comes before answer, which overwrites.
    return reply.*From != nullptr && isNews(reply, &(data.*To)) && answer<From, To>(reply, data);
}

template <auto From, auto To>
bool replaceOfCashier(const Reply& reply, ClientData&) {
    CashierData& cashier = *CashierData::GetInstance();
    if (reply.*From == nullptr || !isNews(reply, &(cashier.*To))) return false;
    closeGaps(reply.*From);
    cashier.*To = reply.*From;
    return true;
}

// How update treats an entry without content. Everything stores none, and the entry is then
// removed; WhatIsThere passes over none and WhatIsNotEmpty over empty lists, so what is stored
// survives.
enum class Takes { Everything, WhatIsThere, WhatIsNotEmpty };

// Entry by entry; what the reply lacks stays, and what it says is none goes.
template <auto From, auto To, Takes takes = Takes::Everything>
bool update(const Reply& reply, ClientData& data) {
    for (const auto& [key, value] : reply.*From) {
        if constexpr (takes == Takes::WhatIsThere)
            if (value == nullptr) continue;
        if constexpr (takes == Takes::WhatIsNotEmpty)
            if (value.empty()) continue;
        // Ahead of the check for age, since mergeKnights walks the same lists afterwards and
        // relies on them having no gaps, even if a list came too late to be stored.
        closeGaps(value);
        if (!isNews(reply, &(data.*To), key)) continue;
        (data.*To).set(key, value);
    }
    // Removes the entries that the loop has just set to none.
    if (reply.*From != nullptr) closeGaps(data.*To);
    return reply.*From != nullptr;
}

bool mergeProfile(const Reply& reply, ClientData& data) {
    if (!reply.userdata || !isNews(reply, &data.myProfile)) return false;
    // The lobby compares it with the new level to show a level-up; one that it has not shown yet stays.
    if (data.myProfile && !LobbyMode::isLevelUpAnimate) LobbyMode::tmpLastLevel = data.myProfile->GetLevel();
    data.myProfile = reply.userdata;
    data.myProfile->SetLvAndAP();
    LobbyProfileUI::needForceUpdateUI = true;
    return true;
}

bool mergeItems(const Reply& reply, ClientData& data) {
    if (!replace<&Reply::item, &ClientData::myItems>(reply, data)) return false;
    return LobbyProfileUI::needForceUpdateUI = true;
}

// Who has changed a team after the reply was asked for keeps it.
bool mergeTeams(const Reply& reply, ClientData& data) {
    const List<Shared<Team>> before = data.myTeams;
    if (!replace<&Reply::team, &ClientData::myTeams>(reply, data)) return false;
    for (const Shared<Team>& team : data.myTeams)
        if (team->memoryCard == nullptr) team->memoryCard = {nullptr, nullptr, nullptr, nullptr};
    for (const Shared<Team>& team : before) {
        // Both are stamps of this device. With a reply asked for at 100, a team changed at 120
        // replaces the reply's team of the same type and id, or is added if there is none; one
        // changed at 80 gives way.
        if (team->changedAt <= reply.askedAt) continue;
        data.myTeams.removeIf([&](const auto& old) { return old->type() == team->type() && old->id == team->id; });
        data.myTeams.add(team);
    }
    return true;
}

bool mergeExpeditions(const Reply& reply, ClientData&) {
    if (reply.myExpedition != nullptr) mergeExpeditions(reply, reply.myExpedition);
    return false;  // stamped already
}

bool mergeCastles(const Reply& reply, ClientData& data) {
    return !reply.castle.empty() && replace<&Reply::castle, &ClientData::myCastle>(reply, data);
}

// Splits each social list in two: the players go into playerProfile by UID, and the list keeps
// only the UIDs. Both are checked for age separately, so a player may be taken though the list is
// not.
bool mergePlayers(const Reply& reply, ClientData& data) {
    for (const auto& [type, players] : reply.socialList) {
        if (players == nullptr) continue;
        List<Text> uids = kEmpty;
        for (const Shared<PlayerData>& player : players) {
            if (!player || !player->profile) continue;
            const Text& uid = player->profile->UID;
            uids.add(uid);
            if (isNews(reply, &data.playerProfile, uid)) data.playerProfile.set(uid, player);
        }
        if (isNews(reply, &data.socialList, type)) data.socialList.set(type, uids);
    }
    return true;
}

// The chat knows who speaks, but not what they wrote when they asked to be friends.
bool mergeSpeakers(const Reply& reply, ClientData& data) {
    // Must run before update, which replaces the stored player as a whole and with it the message.
    // mergePlayers has run earlier, so the message may come from this very reply.
    for (const auto& [uid, player] : reply.chatProfile)
        if (const Shared<PlayerData> known = data.playerProfile.get(uid); known && player && player->applyMsg.empty())
            player->applyMsg = known->applyMsg;
    return update<&Reply::chatProfile, &ClientData::playerProfile>(reply, data);
}

bool mergeKnights(const Reply& reply, ClientData& data) {
    update<&Reply::knightFreeList, &ClientData::knightFreeList, Takes::WhatIsThere>(reply, data);
    for (const auto& [type, knights] : reply.knightFreeList)
        for (const Shared<KnightInfo>& knight : knights)
            if (isNews(reply, &data.knightProfile, knight->knightUID))
                data.knightProfile.set(knight->knightUID, knight);
    return true;
}

bool mergePlayLogs(const Reply& reply, ClientData& data) {
    if (!replace<&Reply::playLogs, &ClientData::playLogs>(reply, data)) return false;
    data.playLogsAt = reply.writtenAt > 0 ? DateTime::fromUnixMilliseconds(reply.writtenAt) : ServerClock::serverTime();
    return true;
}

// A notice counts until the next reply, whatever that one is about.
bool mergeNotice(const Reply& reply, ClientData& data) {
    data.myNotify = reply.Notify;
    return true;
}

// In the order in which the collections are merged: later ones may build on earlier ones.
struct Step {
    bool (*merge)(const Reply&, ClientData&);
    const char* stamp = nullptr;  // the collection whose last change is noted
};
#define REPLACE(from, to) replace<&Reply::from, &ClientData::to>
#define ANSWER(from, to) answer<&Reply::from, &ClientData::to>
// With no third argument, ## drops the comma before it, and update falls back on
// Takes::Everything.
#define UPDATE(from, to, ...) update<&Reply::from, &ClientData::to, ##__VA_ARGS__>
// A row without a name is merged all the same, but no update time is set for it.
constexpr Step steps[] = {
    {mergeProfile, Name::USER_DATA},
    {mergeItems, Name::ITEM},
    {REPLACE(qualify, myQualifies), Name::QUALIFY},
    {REPLACE(card, myCards), Name::CARD},
    {REPLACE(asset, myAssets), Name::ASSET},
    {mergeTeams, Name::TEAM},
    {REPLACE(myQuestProgress, myQuestProgress)},
    {REPLACE(myKnightInfo, myKnightInfo)},
    {REPLACE(loginbonus, loginBonus)},
    {REPLACE(popupBanner, popupBanner)},
    {REPLACE(giftList, giftList), Name::GIFT},
    {ANSWER(giftLog, giftLog)},
    {REPLACE(taskList, myTask), Name::TASK},
    {mergeExpeditions},
    {ANSWER(gachaList, gachaList)},
    {ANSWER(gachaRateList, gachaRateList)},
    {ANSWER(gachaEnsureRateList, gachaEnsureRateList)},
    {REPLACE(shopList, shopList)},
    {UPDATE(goodsList, goodsList, Takes::WhatIsNotEmpty)},
    {UPDATE(preset, preset)},
    {mergeCastles},
    {REPLACE(speedFriendList, speedFriendList)},
    {mergePlayers},
    {ANSWER(chatList, chatList)},
    {mergeSpeakers},
    {UPDATE(talkID, talkID)},
    {mergeKnights},
    {ANSWER(knightActionLog, knightActionLog)},
    {REPLACE(flags, flags)},
    {mergePlayLogs},
    {REPLACE(benefit, benefit)},
    {mergeNotice},
    {UPDATE(hints, myHints)},
    {replaceOfCashier<&Reply::productList, &CashierData::productList>},
    {replaceOfCashier<&Reply::cashPriceList, &CashierData::cashPriceList>},
    {ANSWER(rewardList, rewardList)},
    {ANSWER(bonusList, bonusList)},
    {ANSWER(noResponseNotify, noResponseNotify)},
    {UPDATE(campaignInfo, campaignInfo), Name::CAMPAIGN},
    {UPDATE(ranking, ranking, Takes::WhatIsThere)},
    {UPDATE(rankingKnight, rankingKnight, Takes::WhatIsThere)},
    {UPDATE(pvpInfo, pvpInfo, Takes::WhatIsThere)},
    {UPDATE(battleList, battleList, Takes::WhatIsThere)},
    {UPDATE(wbInfo, wbInfo, Takes::WhatIsThere)},
    {UPDATE(buttonList, buttonList, Takes::WhatIsThere)},
};
}  // namespace

// Shrinks the list it is given: stale expeditions are taken out, and only the rest go to
// UpdateExpeditionList. Gaps go first, because the check reads the id of each.
void mergeExpeditions(const Reply& reply, const List<Shared<Expedition>>& list) {
    ClientData& data = *ClientData::instance;
    closeGaps(list);
    list.removeIf([&](const Shared<Expedition>& one) { return !isNews(reply, &data.myExpedition, toText(one->id)); });
    data.UpdateExpeditionList(list);
}

void mergeProgress(const Reply& reply, const QuestProgress& progress) {
    ClientData& data = *ClientData::instance;
    // The same key as the table's row for myQuestProgress, so both routes respect each other's
    // age.
    if (isNews(reply, &data.myQuestProgress)) data.myQuestProgress = progress;
}

void mergeUserData(const Reply& reply) {
    ClientData& data = *ClientData::instance;
    const int64_t now = newStamp();
    for (const Step& step : steps)
        if (step.merge(reply, data) && step.stamp) data.SetUpdateTime(step.stamp, now);
    // After the last step, so that nobody is told of half-merged data.
    ClientData::changed();
}
