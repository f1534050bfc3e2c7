/*
 * Checks on the sample server which deeds advance a mission and what becomes of rewards that
 * nobody collected. The helpers do one deed each through the real calls and return the reply's
 * code, while the tests read the count straight from the server's player. Moving the server's
 * clock lets missions and passes run out, after which a reward has to arrive once, as a letter.
 */
#include "net/gift.h"
#include "net/stuff.h"
#include "tests/support/sample_world.h"

using Row = JsonValue::Object;

// Missions count what their sentences say, and whoever has earned something gets it.
class MissionRulesTest : public SampleWorldTest {
protected:
    MissionRulesTest() { player().profile().set("name", "Mira"); }

    // Gives null as long as the player has no row for this mission.
    Row progress(int mission) { return withID(player().list("taskList"), mission); }
    int read(int cardID, int tales) {
        const List<Shared<Stuff>> books{New<Stuff>(kTale, tales)};
        return ask("UseItem", {{"stuffs", books}, {"assetID", card(cardID)->assetID}});
    }
    int draw() { return ask("Gacha", {{"id", 3}, {"amount", 10}}); }
    int sweep(int area, int quest) {
        using Sweep = Map<Text, int>;
        const List<Sweep> sweeps{Sweep{{"areaID", area}, {"questID", quest}, {"counter", 1}}};
        return ask("MopUpBattle", {{"mopupInfo", sweeps}, {"type", "normal"}, {"teamID", 0}});
    }
    // What came too late to be collected, by letter.
    int kept(int item) {
        // The letters must be fetched anew, because the server may have written them since. The
        // sum covers all that are still there, so an unchanged result later means that nothing was
        // sent twice.
        fetch();
        int amount = 0;
        for (const auto& gift : data.giftList)
            if (gift->id == item && gift->message.find("You had earned this") != std::string::npos)
                amount += gift->amount;
        return amount;
    }
    static constexpr int kTale = 10012;
    static constexpr double kDay = 24 * 3600, kHour = 3600;
};

TEST_F(MissionRulesTest, TheyCountWhatTheirSentencesSay) {
    constexpr int kAnyQuest = 12, kSootlings = 51, kReading = 11, kInvitations = 105, kStories = 44;
    const struct {
        const char* deed;
        // What the deed alone adds, as the count is set to 0 before each.
        int mission, counts;
        std::function<int()> act;
    } cases[] = {
        {"a quest", kAnyQuest, 1, [&] { return fight(1, 1); }},
        {"a lost one", kAnyQuest, 0, [&] { return fight(1, 1, BATTLE_RESULT::LOSE); }},
        {"a quest that is only told", kAnyQuest, 0, [&] { return fight(1, 5); }},
        {"the same, swept", kAnyQuest, 0, [&] { return sweep(1, 5); }},
        {"a boss who is too strong for one", kAnyQuest, 1, [&] { return fight(8, 1, BATTLE_RESULT::LOSE); }},
        {"sootlings", kSootlings, 1, [&] { return fight(1, 1); }},
        {"others", kSootlings, 0, [&] { return fight(1, 3); }},
        {"three tales at once", kReading, 3, [&] { return read(1001, 3); }},
        {"a tale for a memory", kReading, 0, [&] { return read(2001, 1); }},
        {"a draw", kInvitations, 3, [&] { return draw(); }},
        {"the same, drawn again", kInvitations, 0, [&] { return draw(); }},
        {"a companion's story", kStories, 1, [&] { return fight(11, 11); }},
        {"the same again", kStories, 0, [&] { return fight(11, 11); }},
        {"one that nobody wrote", kStories, 0, [&] { return fight(777, 1); }},
    };
    const JsonValue::Array passed{0};
    player().object("myQuestProgress").set("1", Row{{"1", passed}, {"2", passed}, {"3", passed}, {"4", passed}});
    // The rows share one player and their order matters: "the same, swept" and "drawn again" mean
    // something only after the row before them.
    for (const auto& one : cases) {
        SCOPED_TRACE(one.deed);
        // Filled up for each row, so that no deed fails for want of points.
        player().profile().set("point", Row{{"ap", 100}});
        if (progress(one.mission) != nullptr) progress(one.mission).set("count", 0);
        EXPECT_EQ(one.act(), 0) << reply.substr(0, 200);
        EXPECT_EQ(progress(one.mission).get("count").integer(), one.counts);
    }
}

TEST_F(MissionRulesTest, WhatWasEarnedAndNotCollectedComesByLetterOnce) {
    constexpr int kMedal = 10007, kMedals = 30, kSoup = 10011;
    server.shiftClock(kDay);
    EXPECT_EQ(kept(kSoup), 1) << "for being up before noon";
    for (int i = 0; i < 3; i++) EXPECT_EQ(fight(9, 0), 0);
    // The period is not over yet, and what can still be collected is not sent.
    EXPECT_EQ(kept(kMedal), 0);
    server.shiftClock(8 * kDay);
    EXPECT_EQ(kept(kMedal), kMedals);
    // Another eight days later the sum is still 30: the letter was not written a second time.
    server.shiftClock(16 * kDay);
    EXPECT_EQ(kept(kMedal), kMedals);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::RetrieveTaskGift({{"3", {20000}}}, cb); }), -1) << "too long ago";
}

TEST_F(MissionRulesTest, WhatWasEarnedWithAPassOutlivesIt) {
    constexpr int kPass = 20001, kGems = 10001, kThreeLanterns = 112, kReward = 300;
    // now() counts in milliseconds and shiftClock in seconds. The pass ends in one hour, and the
    // shift of two hours below goes past it.
    const auto pass = Row{{"id", kPass}, {"endTime", GameServer::textOf(server.now() + int64_t(kHour) * 1000)}};
    player().list("qualify").add(pass);
    for (int i = 0; i < 3; i++) EXPECT_EQ(fight(1, 1), 0);
    EXPECT_EQ(kept(kGems), 0);
    server.shiftClock(2 * kHour);
    const int gems = kept(kGems);
    // Other letters may bring gems too, so the reward of 300 is only a lower bound.
    EXPECT_GE(gems, kReward);
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ReceiveTaskGift({kThreeLanterns}, cb); }), -1) << "it came already";
    // Three more fights without the pass must earn nothing more.
    for (int i = 0; i < 3; i++) EXPECT_EQ(fight(1, 1), 0);
    EXPECT_EQ(kept(kGems), gems);
}

TEST_F(MissionRulesTest, WhoStaysUntilNightIsThereAtNight) {
    constexpr int kNightOwl = 47, kTitle = 10716;
    // The player is seen twice a day, ten hours apart, for seven days, and the later visit has to
    // count although an earlier one was already noted that day.
    for (int day = 0; day < 7; day++)
        for (const int hours : {1, 11}) server.shiftClock(day * kDay + hours * kHour), fetch();
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ReceiveTaskGift({kNightOwl}, cb); }), 0) << reply;
    EXPECT_EQ(owned(kTitle), 1);
    // The reward is given once; a second request is refused.
    EXPECT_EQ(ask([](auto cb) { ServerAPI::ReceiveTaskGift({kNightOwl}, cb); }), -1);
}
