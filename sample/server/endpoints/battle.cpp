#include <algorithm>

#include "engine/text/number.h"
#include "engine/time/date_time.h"
#include "sample/server/campaigns.h"
#include "sample/server/dice.h"
#include "sample/server/gifts.h"
#include "sample/server/levels.h"
#include "sample/server/missions.h"
#include "sample/server/play_logs.h"
#include "sample/server/points.h"
#include "sample/server/quests.h"
#include "sample/server/replays.h"
#include "sample/server/stamps.h"

using Object = JsonValue::Object;
using Array = JsonValue::Array;

namespace {

constexpr int kLost = 1, kWon = 2;
constexpr int kEverybodyStands = 1;  // the star that the client leaves to the server

bool isOwn(const JsonValue& unit) { return unit["team"].integer() == 0; }

bool doesEverybodyStand(Call& call) {
    for (const JsonValue& unit : call.list("restPoint"))
        if (isOwn(unit) && unit["hp"].integer() <= 0) return false;
    return true;
}

// Stars that are new, with the reward of each.
void addStars(Call& call, const Tables::Row& quest, const Object& rewards) {
    const auto stars = quests::stars(*call.player, call.number("areaID"), call.number("questID"));
    const Array earned = call.list("starCondition").empty() ? Array{0} : call.list("starCondition");
    const Array kinds = listOf(quest.get("starType")), shown = newList();
    if (holds(kinds, kEverybodyStands) && doesEverybodyStand(call)) earned.add(kEverybodyStands);
    for (size_t i = 0; i < kinds.size(); i++) {
        const int64_t star = kinds[i].integer();
        shown.add(holds(earned, star));
        const std::string gift = "gift" + toText(int(i) + 1);
        const Array reward = rewardsOf(quest, "_" + gift);
        if (holds(earned, star) && !holds(stars, star) && !reward.empty())
            rewards.set(gift, call.give(objectOf(reward.front())));
    }
    for (const JsonValue& star : earned)
        if (!holds(stars, star.integer())) stars.add(star);
    rewards.set("starCondition", shown);
}

// A story of a companion is reported like a quest; its id is the area.
void addStoryReward(Call& call, const Object& rewards) {
    const int area = call.number("areaID");
    const Tables::Row story = call.tables().find("CharEvent", area);
    const int id = int(story.get("rewardID").integer());
    if (id > 0 && !quests::isPassed(*call.player, area, call.number("questID")))
        rewards.set("gift1", call.give(id, int(story.get("rewardAmount").integer())));
}

// Some quests bring a letter, once they are passed.
void sendLetters(Call& call) {
    const int area = call.number("areaID"), id = call.number("questID");
    if (quests::isPassed(*call.player, area, id)) return;
    for (const Tables::Row& letter : call.tables().rows("server/Letter"))
        if (letter.get("areaID").integer() == area && letter.get("questID").integer() == id)
            sendGift(call, objectOf(letter.get("gift")), letter.get("from").text(), letter.get("message").text());
}

Object win(Call& call, const Tables::Row& quest) {
    sendLetters(call);
    if (const Text counter = quest.get("playLogKey").text(); !counter.empty())
        playLogs::add(call, counter, 1, int(quest.get("playLogType").integer()));
    const JsonValue entered = call.player->data.get("battle");
    const Object team = quests::teamOf(*call.player, entered["type"].text(), int(entered["teamID"].integer()));
    const Object rewards = quests::reward(call, quest, team);
    if (quest == nullptr) addStoryReward(call, rewards);
    addStars(call, quest, rewards);
    return rewards;
}

// What the other side has lost; a boss has come with the wounds of earlier fights.
int64_t damage(Call& call) {
    int64_t sum = -call.player->data.get("battle")["wounds"].integer();
    for (const JsonValue& unit : call.list("restPoint"))
        if (!isOwn(unit)) sum += unit["maxHP"].integer() - unit["hp"].integer();
    return std::max<int64_t>(0, sum);
}

// Place by place.
void addTo(const Array& sums, const Array& amounts) {
    for (size_t i = 0; i < amounts.size(); i++) {
        if (i >= sums.size()) sums.add(0);
        sums.items()[i] = sums[i].integer() + amounts[i].integer();
    }
}

bool isOpen(Call& call, const Tables::Row& area) {
    return area.get("level").integer() <= levels::ofPlayer(call, *call.player) &&
           quests::arePassed(*call.player, area.get("preBattle"));
}

// The one that was entered last.
bool isEntered(Call& call, const Object& entered) {
    return entered != nullptr && entered.get("areaID").integer() == call.number("areaID") &&
           entered.get("questID").integer() == call.number("questID");
}

// Whoever has helped rests, but stays as long as the same quest is repeated.
bool isResting(Call& call, const Text& helper) {
    const Object entered = objectOf(call.player->data.get("battle"));
    const Object supporters = call.player->object("supporters");
    if (!supporters.contains(helper) || (isEntered(call, entered) && entered.get("helper").text() == helper))
        return false;
    const int64_t minutes = call.tables().config("5_represents_battle_normal_supportCDsec", 0);
    return passedSince(call, supporters, helper) < minutes * 60 * 1000;
}

}  // namespace

static const Endpoint enterBattle("EnterBattle", [](Call& call) {
    const Tables::Row quest = call.tables().quest(call.number("areaID"), call.number("questID"));
    if (!quests::arePassed(*call.player, quest.get("preBattle"))) return call.refuse(-1, "This way is still closed.");
    if (!quests::isCompanionReady(call, quest)) return call.refuse(-1, "You do not know each other well enough.");
    if (!playLogs::allows(call, quest)) return call.refuse(-1, "That was all for today.");
    const Tables::Row campaign = campaigns::find(call, call.text("type"));
    if (campaigns::isArena(campaign) && points::now(call, campaign.get("defPointKey").text()) < 1)
        return call.refuse(-20, "You have no tickets left.");
    if (points::now(call, "ap") < quest.get("cost").number()) return call.refuse(-20, "You are too tired for that.");
    const Text helper = call.text("supporterUID");
    if (isResting(call, helper)) return call.refuse(-1, "This helper still rests from the last battle.");
    if (call.server.findPlayer(helper)) call.player->object("supporters").set(helper, call.server.nowText());
    quests::noteMainTeam(*call.player, call.text("type"), call.number("teamID"));
    const JsonValue rival = campaigns::isArena(campaign) ? call.player->data.get("rival") : "";
    const Tables::Row boss = campaigns::ofArea(call, call.number("areaID"));
    call.player->data.set("battle", Object{{"areaID", call.number("areaID")},
                                           {"questID", call.number("questID")},
                                           {"helper", helper},
                                           {"type", call.text("type")},
                                           {"teamID", call.number("teamID")},
                                           {"targetUID", rival},
                                           {"wounds", campaigns::woundsWhenMet(call, boss)}});
    call.reply.set("randomSeed", dice::below(0x7fffffff));
});

static const Endpoint exitBattle("ExitBattle", [](Call& call) {
    call.reply.set("updateList", Array{"UserData", "Item", "Card", "Asset", "BattleProgress", "PlayLog", "Task"});
    // Whoever has not heard the answer reports again; each battle is rewarded once.
    const Object entered = objectOf(call.player->data.get("battle"));
    if (!isEntered(call, entered)) return call.refuse(-1, "Nobody has seen this battle.");
    if (entered.contains("rewards")) return call.reply.set("finalRewards", entered.get("rewards"));
    replays::keep(call);
    const int area = call.number("areaID"), id = call.number("questID");
    const bool isWon = call.number("result") == kWon;
    Object rewards{{"experience", 0}};
    const Tables::Row campaign = campaigns::ofArea(call, area), quest = call.tables().quest(area, id);
    const bool isStory = quest == nullptr && call.tables().find("CharEvent", area) != nullptr;
    const bool isNewStory = isWon && isStory && !quests::isPassed(*call.player, area, id);
    const bool isBoss = campaign.get("bossHPMax").integer() > 0;  // whoever meets him is tired either way
    const bool isDone = isWon || (isBoss && call.number("result") == kLost);
    if (isWon || isBoss) points::add(call, "ap", -std::min(quest.get("cost").number(), points::now(call, "ap")));
    if (isWon) rewards = win(call, quest);
    rewards.set("damage", damage(call));
    if (campaign != nullptr) campaigns::settle(call, campaign, isWon, rewards);
    if (isDone && quests::hasFoes(quest)) missions::count(call, {"battle", area, id});
    if (isNewStory) missions::count(call, {"story"});
    call.reply.set("finalRewards", rewards);
    entered.set("rewards", rewards);
});

static const Endpoint mopUpBattle("MopUpBattle", [](Call& call) {
    const Object team = quests::teamOf(*call.player, call.text("type"), call.number("teamID"));
    const Array sweeps = call.list("mopupInfo"), loots = newList();
    double cost = 0;
    Map<Text, int> today;  // quests may count together
    for (const JsonValue& sweep : sweeps) {
        const int area = int(sweep["areaID"].integer()), id = int(sweep["questID"].integer());
        const int times = int(sweep["counter"].integer());
        const Tables::Row quest = call.tables().quest(area, id);
        if (!quests::isPassed(*call.player, area, id)) return call.refuse(-1, "Win there yourself first.");
        if (!quests::hasEveryStar(*call.player, quest)) return call.refuse(-1, "Earn every star there first.");
        if (times < 1 || !playLogs::allows(call, quest, today[quest.get("playLogKey").text()] += times))
            return call.refuse(-1, "That was all for today.");
        cost += quest.get("cost").number() * times;
    }
    if (!points::spend(call, "ap", cost)) return;

    Object all{{"experience", 0}, {"experience_player", 0}, {"cardExperience", 0}};
    const Array cardsGot = newList(), bondsGot = newList();
    for (const JsonValue& sweep : sweeps) {
        const int area = int(sweep["areaID"].integer()), id = int(sweep["questID"].integer());
        const int times = int(sweep["counter"].integer());
        const Tables::Row quest = call.tables().quest(area, id);
        playLogs::use(call, quest, times);
        const Object rewards = quests::reward(call, quest, team, times);
        for (const char* sum : {"experience", "experience_player", "cardExperience"})
            all.set(sum, all.get(sum).integer() + rewards.get(sum).integer());
        addTo(cardsGot, listOf(rewards.get("experience_card")));
        addTo(bondsGot, listOf(rewards.get("attribute_card")["kizuna"]));
        loots.addRange(listOf(rewards.get("loots")));
        if (quests::hasFoes(quest)) missions::count(call, {"battle", area, id}, times);
    }
    all.set("loots", loots);
    all.set("experience_card", cardsGot);
    all.set("attribute_card", Object{{"kizuna", bondsGot}});
    call.reply.set("finalRewards", all);
});

static const Endpoint areas("GetAreaListAndProgress", [](Call& call) {
    const Array open = newList();
    for (const Tables::Row& area : call.tables().rows("Map/BattleArea"))
        if (isOpen(call, area)) open.add(area.get("id"));
    call.reply.set("openArea", open);
    call.reply.set("progress", call.player->object("myQuestProgress"));
});
