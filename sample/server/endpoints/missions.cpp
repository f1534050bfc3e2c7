#include "sample/server/missions.h"

#include <functional>
#include <map>

#include "engine/text/format.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "sample/server/gifts.h"
#include "sample/server/play_logs.h"
#include "sample/server/quests.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

bool isAmong(const JsonValue& ids, int id) { return listOf(ids).empty() || holds(listOf(ids), id); }

constexpr int64_t kHour = 60 * 60 * 1000, kDay = 24 * kHour, kZone = 8 * kHour;

bool isInHours(Call& call, const Tables::Row& mission) {
    const int64_t hour = (call.server.now() + kZone) % kDay / kHour;
    return hour >= mission.get("hourBegin").integer() && hour < mission.get("hourEnd").integer(24);
}

bool asksFor(Call& call, const Tables::Row& mission, const missions::Deed& deed) {
    if (mission.get("condition").text() != deed.condition || !isInHours(call, mission)) return false;
    if (std::string_view(deed.condition) == "battle")
        return isAmong(mission.get("pArray1"), deed.param1) && isAmong(mission.get("pArray2"), deed.param2) &&
               (!mission.contains("cardID") ||
                quests::hasFoes(call.tables().quest(deed.param1, deed.param2), mission.get("cardID").integer()));
    const int64_t card = mission.get(mission.contains("cardID") ? "cardID" : "param1").integer(-1);
    const int64_t limit = mission.contains("param5") ? mission.get("param5").integer() : deed.limit;
    return (card < 0 || card == deed.param1) && limit == deed.limit;
}

Object progressOf(Call& call, int64_t id) {
    const Array all = call.player->list("taskList");
    Object progress = withID(all, id);
    if (progress == nullptr) all.add(progress = {{"id", id}, {"count", 0}, {"received", false}});
    return progress;
}

// One that has ended counts until endPasses.
bool hasPass(Call& call, int64_t pass) { return withID(call.player->list("qualify"), pass) != nullptr; }
bool hasPass(Call& call, const Tables::Row& mission) {
    const int64_t pass = mission.get("qualification").integer();
    return pass <= 0 || hasPass(call, pass);
}

bool isWaiting(Call& call, const Tables::Row& mission) {
    const Object progress = withID(call.player->list("taskList"), mission.get("id").integer());
    return hasPass(call, mission) && progress != nullptr && !progress.get("received").boolean() &&
           progress.get("count").integer() >= mission.get("amount").integer();
}

// Hands out what one mission brings, with what a pass adds to those of a day.
void receive(Call& call, const Tables::Row& mission, const std::function<void(const Object&)>& give) {
    for (const JsonValue& reward : rewardsOf(mission, "_{0}", "gift_")) give(objectOf(reward));
    if (mission.get("type").text() == "daily")
        for (const Tables::Row& benefit : call.tables().rows("server/Benefit"))
            if (benefit.get("condition").text() == "mission_gifts" &&
                listOf(benefit.get("qualifications")).any([&](const JsonValue& pass) {
                    return hasPass(call, pass.integer());
                }))
                give(objectOf(benefit.get("gift")));
    if (const int group = int(mission.get("groupID").integer()); group > 0) missions::count(call, {"groupgift", group});
}

// Days in a row; one that was missed begins anew.
void countStreak(Call& call, const char* condition, int64_t day) {
    const Object streak = call.player->object(condition);
    const int64_t last = streak.get("day").integer();
    if (last == day) return;
    streak.set("day", day);
    streak.set("count", last == day - 1 ? streak.get("count").integer() + 1 : 1);
    for (const Tables::Row& mission : call.tables().rows("Task")) {
        if (mission.get("condition").text() != condition) continue;
        const Object progress = progressOf(call, mission.get("id").integer());
        if (progress.get("count").integer() < mission.get("amount").integer())
            progress.set("count", streak.get("count"));
    }
}

// Whoever comes too late to collect what he has earned finds it in a letter.
void keepReward(Call& call, const Tables::Row& mission) {
    if (!isWaiting(call, mission) || mission.get("retrieveComplete").integer(-1) >= 0) return;
    progressOf(call, mission.get("id").integer()).set("received", true);
    receive(call, mission,
            [&](const Object& gift) { keepGift(call, gift, "Odile", "You had earned this, so I kept it for you."); });
}

// What was earned with a pass does not go with it.
void endPasses(Call& call) {
    const Array held = call.passes(), all = call.player->list("qualify");
    for (const JsonValue& pass : all.copy()) {
        const int64_t id = pass["id"].integer();
        if (withID(held, id) != nullptr) continue;
        for (const Tables::Row& mission : call.tables().rows("Task"))
            if (mission.get("qualification").integer() == id) keepReward(call, mission);
        removeID(all, id);
        call.send({"Qualify"});
    }
}

// Daily and weekly ones begin anew, and with each week those of the festivals. What a day had to give can still be
// bought for a while: its count goes to the log.
void startPeriods(Call& call) {
    constexpr int64_t kDaysKept = 3;
    const int64_t today = (call.server.now() + kZone) / kDay;
    for (const auto& [type, period] : {std::pair("daily", 0), {"weekly", 1}, {"limit", 1}}) {
        const std::string key = std::string("missions_") + type;
        if (playLogs::count(call, key) > 0) continue;
        playLogs::add(call, key, 1, period);
        for (const Tables::Row& mission : call.tables().rows("Task")) {
            if (mission.get("type").text() != type) continue;
            keepReward(call, mission);
            const Object progress = progressOf(call, mission.get("id").integer());
            const Object log = progress.contains("countLog") ? objectOf(progress.get("countLog")) : newObject();
            const int64_t day = std::min(progress.get("day").integer(today), today);  // the clock may have been ahead
            if (period == 0 && day != today && !progress.get("received").boolean())
                log.set(toText(day), progress.get("count"));
            for (int64_t away = std::max(day + 1, today - kDaysKept); period == 0 && away < today; away++)
                log.set(toText(away), 0);
            for (const Text& logged : log.keys())
                if (const int64_t other = numberOr<int64_t>(logged, 0); other < today - kDaysKept || other >= today)
                    log.remove(Text(logged));
            progress.set("countLog", log);
            progress.set("count", 0);
            progress.set("received", false);
            progress.set("day", today);
        }
    }
}

// Whoever is heard from is there, however long ago he has logged in.
void keepTime(Call& call) {
    const int64_t now = call.server.now() + kZone, hour = now % kDay / kHour;
    constexpr int64_t kDawn = 5;  // until then it is still the night before
    if (hour >= kDawn && hour < 12) countStreak(call, "morning", now / kDay);
    if (hour >= 20 || hour < kDawn) countStreak(call, "night", (now - kDawn * kHour) / kDay);
    startPeriods(call);
    endPasses(call);
}

// For the players' reminder: the seconds until those of the week end, as long as one has not been had.
int secondsLeft(Call& call) {
    const bool isOneOpen = call.tables().rows("Task").any([&](const Tables::Row& row) {
        const Text type = row.get("type").text();
        const Object progress = withID(call.player->list("taskList"), row.get("id").integer());
        return (type == "weekly" || type == "limit") && hasPass(call, row) && !progress.get("received").boolean();
    });
    const int64_t now = call.server.now();
    return isOneOpen ? int((playLogs::endOf(1, now) - now) / 1000) : -1;
}

}  // namespace

void missions::count(Call& call, const Deed& deed, int times) {
    keepTime(call);
    for (const Tables::Row& mission : call.tables().rows("Task")) {
        if (!asksFor(call, mission, deed)) continue;
        const Object progress = progressOf(call, mission.get("id").integer());
        progress.set("count", std::min(progress.get("count").integer() + times, mission.get("amount").integer()));
        progress.set("updatedAt", call.server.nowText());
    }
    call.send({"Task"});
}

void missions::greetOnce(Call& call) {
    if (call.player->object("visits").get("day").integer() != (call.server.now() + kZone) / kDay) greet(call);
}

void missions::greet(Call& call) {
    const int64_t today = (call.server.now() + kZone) / kDay;
    const Object visits = call.player->object("visits");
    if (visits.get("day").integer() != today) count(call, {"day"});
    visits.set("day", today);
    count(call, {"login"});
}

void missions::hint(Call& call) {
    keepTime(call);
    for (const Tables::Row& pass : call.tables().rows("Qualification"))
        call.hint(format("task_pass_{0}", pass.get("id").integer()).c_str(),
                  int(std::ranges::count_if(call.tables().rows("Task").items(), [&](const Tables::Row& row) {
                      return row.get("qualification").integer() == pass.get("id").integer() && isWaiting(call, row);
                  })));
    call.hint("taskGroup", int(std::ranges::count_if(call.tables().rows("Task").items(), [&](const Tables::Row& row) {
                  return row.get("groupID").integer() > 0 && isWaiting(call, row);
              })));
    int all = 0;
    for (const char* type : {"daily", "weekly", "noLimit", "limit"}) {
        const int waiting = int(std::ranges::count_if(call.tables().rows("Task").items(), [&](const Tables::Row& row) {
            return row.get("type").text() == type && row.get("groupID").integer() == 0 && isWaiting(call, row);
        }));
        call.hint((std::string("task_") + lowerCase(type)).c_str(), waiting);
        all += waiting;
    }
    call.hint("task", all);
    call.hint("taskDateEnd", secondsLeft(call));
}

static const Collection task("Task", [](Call& call) {
    missions::hint(call);
    call.reply.set("taskList", call.player->list("taskList"));
});

static const Endpoint getTaskList("GetTaskList", [](Call& call) { call.send({"Task", "Qualify"}); });

static const Endpoint receiveTaskGift("ReceiveTaskGift", [](Call& call) {
    keepTime(call);
    const Array loots = newList();
    for (const JsonValue& id : call.list("id")) {
        const Tables::Row mission = call.tables().find("Task", id.integer());
        if (mission == nullptr || !isWaiting(call, mission)) continue;
        progressOf(call, id.integer()).set("received", true);
        receive(call, mission, [&](const Object& gift) { loots.add(call.give(gift)); });
    }
    if (loots.empty()) return call.refuse(-1, "There is nothing for you here yet. Some gifts need a pass.");
    call.reply.set("rewards", Object{{"experience", 0}, {"loots", loots}});
    call.send({"Task"});
});

static const Endpoint retrieveTaskGift("RetrieveTaskGift", [](Call& call) {
    keepTime(call);
    const Array loots = newList();
    std::map<std::pair<int64_t, Text>, Tables::Row> missed;  // each day once
    int64_t sum = 0;
    for (const auto& [id, days] : call.object("retrieveList"))
        for (const JsonValue& day : listOf(days)) {
            const Tables::Row mission = call.tables().find("Task", numberOr<int64_t>(id, 0));
            const JsonValue count =
                withID(call.player->list("taskList"), mission.get("id").integer()).get("countLog")[day.text()];
            if (mission == nullptr || count.isNone() || !hasPass(call, mission)) continue;
            const bool isComplete = count.integer() >= mission.get("amount").integer();
            const int64_t price = mission.get(isComplete ? "retrieveComplete" : "retrieveIncomplete").integer();
            if (price < 0) continue;  // not to be had any more
            if (missed.try_emplace({mission.get("id").integer(), day.text()}, mission).second) sum += price;
        }
    if (missed.empty()) return call.refuse(-1, "These gifts are gone.");
    if (!call.pay(call.tables().config("itemIDForFreeGem", 0), sum)) return;
    for (const auto& [day, mission] : missed) {
        objectOf(progressOf(call, day.first).get("countLog")).remove(day.second);
        receive(call, mission, [&](const Object& gift) { loots.add(call.give(gift)); });
    }
    call.reply.set("rewards", Object{{"experience", 0}, {"loots", loots}});
    call.send({"Task"});
});
