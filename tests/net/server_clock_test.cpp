/*
 * Checks the client's idea of the server's time, which is set by a reply, moves on with the frames
 * played and is fetched again once it is half an hour old. The tests set it with tell, let time go
 * by with pass, and shift the server's own clock so that a new answer can be recognised. The zone
 * of +8 set in the constructor decides when a day ends.
 */
#include "net/server_clock.h"

#include "engine/frame/frame.h"
#include "masterdata/config_data.h"
#include "net/server_api.h"
#include "tests/support/online.h"

class ServerClockTest : public OnlineTest {
protected:
    ServerClockTest() { ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"_timeZone","content":8}])"); }

    static DateTime taipei(const char* time) {
        return DateTime::fromText(std::string("2024-05-01 ") + time + "+08:00");
    }
    void tell(DateTime now) { ServerClock::SetServerTime(now.unixMilliseconds()); }
    // Plays for so long, at a few frames a minute.
    static void pass(double seconds) {
        // The last step may go too far by less than 0.3 seconds: 1799 takes 5997 frames, or 1799.1
        // seconds. The comparisons allow for that with their tolerance of 1.
        for (; seconds > 0; seconds -= 0.3) runFrame(0.3);
    }
};

TEST_F(ServerClockTest, FollowsTheServerAndAsksAgainAfterHalfAnHour) {
    server.shiftClock(-2 * 86400);
    ServerClock::serverTime();  // the first look asks
    // A second look while the first request is unanswered must not send another, as the count
    // below shows.
    ServerClock::serverTime();
    const auto yesterday = DateTime::now() + TimeSpan::ofDays(-1);
    // The device's clock is not two days behind, so a time before yesterday can only come from the
    // server.
    ASSERT_TRUE(player::waitFor([&] { return ServerClock::serverTime() < yesterday; }));
    EXPECT_EQ(server.received("GetServerTime").size(), 1u);

    const DateTime told = taipei("12:00:00");
    tell(told);
    // One second short of half an hour, so nothing is fetched yet and the count of all requests
    // stays at 1.
    pass(1799);
    EXPECT_NEAR((ServerClock::serverTime() - told).totalSeconds(), 1799, 1);
    EXPECT_EQ(server.received().size(), 1u);
    server.shiftClock(-9 * 86400);  // somebody has set it back
    // This goes past 1800 seconds, so the next look asks the server. That look does not wait for
    // the answer but gives the time carried on from before.
    pass(3);
    EXPECT_NEAR((ServerClock::serverTime() - told).totalSeconds(), 1802, 1) << "it goes on meanwhile";
    const auto theirs = DateTime::now() + TimeSpan::ofDays(-9);
    // The time told above is in May 2024 and lies before theirs, so reaching theirs means that the
    // new answer was taken over.
    EXPECT_TRUE(player::waitFor([&] { return ServerClock::serverTime() >= theirs; }));
    EXPECT_EQ(server.received("GetServerTime").size(), 2u);
}

TEST_F(ServerClockTest, KeepsAskingUntilTheServerAnswers) {
    // Seven failures and one answer make the eight requests counted below.
    server.faults.add("status=500@GetServerTime*7");
    int answers = 0;
    ServerAPI::GetServerTime([&](Text) { answers++; });
    // Dropped while the first call is still asking. Had it been answered, 100 would be added.
    ServerAPI::GetServerTime([&](Text) { answers += 100; });  // one at a time
    EXPECT_TRUE(player::waitFor([&] { return answers > 0; }, 200));
    player::frames(10);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(server.received("GetServerTime").size(), 8u);
}

TEST_F(ServerClockTest, AClosedServerIsNotAskedAllTheTime) {
    server.faults.add("maintenance@GetServerTime*0");
    tell(taipei("12:00:00"));
    pass(1801);
    // The condition is not meant to come true. It looks at the clock in frame after frame until
    // the limit is up, and despite the outdated time these looks lead to a single request.
    player::waitFor([] { return ServerClock::serverTime().isUnset(); }, 10);  // as a countdown on the screen does
    EXPECT_EQ(server.received("GetServerTime").size(), 1u);
}

TEST_F(ServerClockTest, MidnightIsThatOfTheServersZone) {
    const auto crosses = [](const char* a, const char* b) {
        return ServerClock::isCrossDays(DateTime::fromText(a), DateTime::fromText(b));
    };
    EXPECT_TRUE(crosses("2024-05-01 23:59:59+08:00", "2024-05-02 00:00:00+08:00"));
    // The same midnight written in UTC: 16:00 there is 00:00 in the zone of +8.
    EXPECT_TRUE(crosses("2024-05-01 15:59:59Z", "2024-05-01 16:00:00Z"));
    EXPECT_FALSE(crosses("2024-05-01 00:00:01+08:00", "2024-05-01 23:59:59+08:00"));
    // Midnight passes in UTC, but in +8 these are 07:00 and 09:00 of the same 2 May.
    EXPECT_FALSE(crosses("2024-05-01 23:00:00Z", "2024-05-02 01:00:00Z"));
    // An unset time belongs to no day, so no day is crossed.
    EXPECT_FALSE(ServerClock::isCrossDays(DateTime(), DateTime::now()));
}
