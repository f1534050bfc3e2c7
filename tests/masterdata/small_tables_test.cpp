/*
 * Checks small tables that each have a rule of their own: which banners are shown, how keys are
 * completed, how points reach a reward tier, and what stands in for a missing value. The tests
 * that read shared tables begin with resetAll or a CaptionWorld and then load the rows they need,
 * since the tables are singletons. Several lookups report a missing row through the log, and a
 * LogCapture checks the exact wording.
 */
#include <gtest/gtest.h>

#include "masterdata/banner_data.h"
#include "masterdata/config_data.h"
#include "masterdata/def_point_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/expedition_data.h"
#include "masterdata/invisible_button_data.h"
#include "masterdata/knight_flag_data.h"
#include "masterdata/knight_job_data.h"
#include "masterdata/notification_data.h"
#include "masterdata/oshirase_data.h"
#include "masterdata/reward_data.h"
#include "masterdata/tag_data.h"
#include "net/client_data.h"
#include "net/play_log_limit.h"
#include "net/server_util.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "tests/support/captions.h"

TEST(BannerData, ShowsWhatThePlayerMaySee) {
    const CaptionWorld world;  // in English, language 3
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"playerExpCurve","content":0}])");
    // A row's total is where its level ends: 15 points are past the 10 of level 14 and short of
    // the 20 of level 15.
    ExpCurveData::GetInstance()->SetDataInfo(
        R"([{"curve":0,"level":14,"totalExperience":10},{"curve":0,"level":15,"totalExperience":20}])");
    ClientData::instance->myProfile = New<UserInfo>();
    ClientData::instance->myProfile->experience = 15;  // level 15
    auto& banners = *BannerData::GetInstance();
    // At level 15 a bound of accountLevel_down 15 admits banner 2 and accountLevel_up 16 keeps
    // banner 3 out, which fits "15 and down" and "16 and up". An empty language list shuts
    // everyone out, whereas a missing one, as in 2 and 9, admits everyone. Banner 6 is of another
    // type, 7 has a preBattle condition that is not met, and 8 has run out.
    banners.SetDataInfo(
        R"([{"id":1,"accountLevel_down":10,"accountLevel_up":12},{"id":2,"accountLevel_down":15},{"id":3,"accountLevel_up":16},
            {"id":4,"allowedLangIds":[]},{"id":5,"allowedLangIds":[3]},{"id":6,"type":2},{"id":7,"preBattle":{"1":[]}},
            {"id":8,"dateBegin":"2020/1/1","dateEnd":"2020/1/2"},{"id":9,"bannerURL":"a.png"}])");
    std::vector<int> shown;
    for (const auto& banner : banners.GetActiveList(BannerData::Type::LOBBY_BANNER)) shown.push_back(banner->id);
    EXPECT_EQ(shown, (std::vector{2, 5, 9}));
    // The type must match as well as the id; banner 6 exists but belongs to type 2.
    EXPECT_EQ(banners.GetInfo(BannerData::Type::LOBBY_BANNER, 6), nullptr);
    EXPECT_EQ(banners.GetInfo(BannerData::Type::LOBBY_BANNER, 9)->bannerURL, "a.png");
}

TEST(InvisibleButtonData, KeysNameEditionAndPlatform) {
    resetAll();
    auto& buttons = *InvisibleButtonData::GetInstance();
    // The edition's name follows @ and the platform's follows $. Callers ask with the bare signs,
    // and the lookup fills in the names of the running build before it compares.
    buttons.SetDataInfo(R"([{"key":"shop@Velnor"},{"key":"$Android_a$Android","invisible":true}])");
    EXPECT_FALSE(buttons.GetDataInfo("shop@")->invisible);
    // Both $ signs are completed, not just the first.
    EXPECT_TRUE(buttons.GetDataInfo("$_a$")->invisible);
    LogCapture log;
    EXPECT_EQ(buttons.GetDataInfo("$x"), nullptr);
    // The message shows the completed key, which is the one to look for in the table.
    EXPECT_TRUE(log.contains("Missing InvisibleButtonData Information: $Androidx"));
}

TEST(NotificationData, RepeatsUntilItHasAnEnd) {
    // A notification repeats as long as it has no readable end date, and loginIgnore alone is
    // enough to stop it from repeating.
    NotificationData::Information row;
    EXPECT_TRUE(row.isLoop());
    row.dateEnd = "soon";
    EXPECT_TRUE(row.isLoop()) << "no date counts as none";
    // The date is stored as padded text with seconds, and EndDate reads the same moment back from
    // it.
    row.SetEndDate(DateTime::of(2024, 3, 7, 9, 5));
    EXPECT_EQ(row.dateEnd, "2024/03/07 09:05:00");
    EXPECT_FALSE(row.isLoop());
    EXPECT_EQ(row.EndDate(), DateTime::of(2024, 3, 7, 9, 5));
    row.dateEnd = "";
    row.loginIgnore = true;
    EXPECT_FALSE(row.isLoop());
    row.group = "taskDateEnd";
    EXPECT_TRUE(row.isSpecialCase() && row.IsTaskDateEnd());
    EXPECT_TRUE(OshiraseData::Information().GetDate().isNoEnd());
}

TEST(KnightTables, ColoursAndPermissions) {
    resetAll();
    auto& colours = *ColorSettingData::GetInstance();
    // Channels run from 0 to 255 in the table and are divided by 255, so 51 becomes 0.2. Missing
    // channels are 0 and the colour is opaque, which makes row 1 black; an id without a row is
    // transparent instead.
    colours.SetDataInfo(R"([{"id":1},{"id":2,"red":255,"blue":51}])");
    EXPECT_EQ(colours.GetFlagColor(1), kBlack);
    EXPECT_EQ(colours.GetFlagColor(2), (Color{1, 0, 0.2f, 1}));
    EXPECT_EQ(colours.GetFlagColor(3), kTransparent);

    auto& jobs = *KnightJobData::GetInstance();
    jobs.SetDataInfo(R"([{"job":3,"position":[1,2]}])");
    EXPECT_TRUE(jobs.CheckPermission(KnightPosition::VicePresident, KnightJob::KickOutFromKnight));
    EXPECT_FALSE(jobs.CheckPermission(KnightPosition::Member1, KnightJob::KickOutFromKnight));
    // There is no row for this job, so even the president is refused: a permission has to be
    // granted by the table.
    EXPECT_FALSE(jobs.CheckPermission(KnightPosition::President, KnightJob::ChangeRecruitment));
    // Capturing starts after the permission checks, so that the three lines counted below come
    // from the three lookups that follow.
    LogCapture log;
    jobs.GetDataInfo(6);
    jobs.GetDataInfo(KnightJob::ChangeRecruitment);
    KnightFlagData::GetInstance()->GetDataInfo(4, KnightFlagType::main);
    ASSERT_EQ(log.lines.size(), 3u);
    // A job given as a number is logged as that number, one given as an enumerator by its name.
    EXPECT_EQ(log.lines[0].text, "Missing KnightJobData Information, job(6)");
    EXPECT_EQ(log.lines[1].text, "Missing KnightJobData Information, job(ChangeRecruitment)");
    EXPECT_EQ(log.lines[2].text, "Missing KnightFlagData Information, id(4), type(main)");
}

TEST(RewardPointData, PointsReachATier) {
    resetAll();
    // Level 1 ends at 10 points, so 10 already counts as level 2.
    ExpCurveData::GetInstance()->SetDataInfo(
        R"([{"curve":5,"level":1,"totalExperience":10},{"curve":5,"level":2,"totalExperience":20},{"curve":5,"level":3,"totalExperience":30}])");
    auto& tiers = *RewardPointData::GetInstance();
    tiers.SetDataInfo(
        R"([{"type":"a","level":1,"curve":5},{"type":"a","level":2,"id_gift2":7,"amount_gift2":1,"id_gift11":8,"amount_gift11":1},{"type":"b"}])");
    // 25 points reach level 3 of the curve, but type "a" has no third tier, so its highest one,
    // level 2, is returned; 999 ends there too.
    const std::pair<int, int> points[] = {{0, 1}, {10, 2}, {25, 2}, {999, 2}};
    for (const auto& [point, level] : points) EXPECT_EQ(tiers.GetDataInfo("a", point)->level, level) << point;
    EXPECT_EQ(tiers.GetDataInfo("c", 5), nullptr);

    // 15 points lead to the second tier, whose gifts sit in slots 2 and 11 with empty slots
    // between them.
    const auto& slots = tiers.GetDataInfo("a", 15)->gifts;
    // The limit counts slots, not gifts: looking at one slot finds nothing, the default of ten
    // finds slot 2, and 99 finds slot 11 as well.
    EXPECT_EQ(rewardsOf(slots, 1).size(), 0u);
    EXPECT_EQ(rewardsOf(slots, -1).size(), 1u) << "ten slots";
    EXPECT_EQ(rewardsOf(slots, 99).size(), 2u);
}

TEST(TagData, KillerRates) {
    const CaptionWorld world;
    // The rate is the number behind the × sign. A text without the sign gives -1, and a sign
    // followed by something that is no number gives 0.
    const std::pair<const char*, double> infos[] = {{"dragons ×1.5", 1.5}, {"dragons", -1}, {"dragons ×much", 0}};
    for (const auto& [info, rate] : infos) {
        TagData::Information tag;
        tag.info = {{"en", info}};
        EXPECT_EQ(tag.GetKillerRate(), rate) << info;
    }
    TagData::GetInstance()->SetDataInfo(R"([{"id":2,"isVisible":true},{"id":1,"isVisible":true},{"id":3}])");
    // The result follows the table's order, not that of the ids: row 2 stands first in the table
    // and comes first here, though 1 was asked for before it.
    EXPECT_EQ(TagData::GetInstance()->GetVisibleDataInfos({1, 2, 3})[0]->id, 2);
}

TEST(ExpeditionData, StepsAndRewardSlotsHaveDefaults) {
    resetAll();
    ConfigIntData::GetInstance()->SetDataInfo("");
    const auto row = json::read<ExpeditionData::Information>("{}"),
               longer = json::read<ExpeditionData::Information>(R"({"perMinutes":2})");
    // With neither a value of its own nor a configured one, the step is -1 and the slots fall back
    // to 3.
    EXPECT_EQ(row.GetPerSecond(), -1);
    EXPECT_EQ(row.giftSize(), 3);
    ConfigIntData::GetInstance()->SetDataInfo(
        R"([{"key":"2_lobby_expedition_perMinutes","content":30},{"key":"stuffMax_expeditionGifts","content":2}])");
    // 30 configured minutes make 1800 seconds.
    EXPECT_EQ(row.GetPerSecond(), 1800);
    EXPECT_EQ(row.giftSize(), 2) << "a missing value is asked for again";
    // The row's own 2 minutes win over the configured 30.
    EXPECT_EQ(longer.GetPerSecond(), 120);
}

TEST(DefPointData, CountsWhatIsLeftOfAQuest) {
    resetAll();
    // Quest "q" has been played twice of the three times its limit allows, which leaves 1.
    ClientData::instance->playLogs =
        json::read<List<Shared<PlayLog>>>(R"([{"key":"q","counter":2},{"key":"full","counter":5}])");
    const auto limit = json::read<Shared<PlayLogLimit>>(R"({"playLogKey":"q","playLogLimit":3})");
    auto point =
        json::read<DefPointData::Information>(R"({"key":"sp_battletimes","consume_times":-1,"playLogKey":"r"})");
    EXPECT_EQ(point.GetPointByInfo(limit), 1);
    // Recovering gives the whole limit of 3, whatever has been played.
    EXPECT_EQ(point.GetRecoverPointByInfo(limit), 3);
    EXPECT_EQ(point.GetRecoverPointByInfo(nullptr), -1);
    EXPECT_EQ(point.GetPlayLogKey({}), "r");
    // The numbers are appended in their order with underscores; an empty list leaves the key bare.
    EXPECT_EQ(point.GetPlayLogKey({4, 12}), "r_4_12");
    LogCapture log;
    // A missing quest gives -1 here as it does for recovery, but this call also logs a line, the
    // first of the three counted below.
    EXPECT_EQ(point.GetPointByInfo(nullptr), -1);
    DefPointData::GetInstance()->GetDataInfo("tp");
    DefPointData::GetInstance()->GetDataInfo(DefPointData::Type::tp_castle);
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[0].text, "questInfo is null.");
    EXPECT_EQ(log.lines[1].text, "Missing DefPointData Information. key:tp");
    EXPECT_EQ(log.lines[2].text, "Missing DefPointData Information. type:tp_castle");
}
