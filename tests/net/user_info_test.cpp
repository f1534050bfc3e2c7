/*
 * Checks what UserInfo derives from its raw fields: level and action points, the guild master's
 * card, the cards on show, sort keys and cool-downs. The fixture loads small tables, sets the
 * server clock to a fixed moment and makes one player the current profile. The tests then change
 * that player's fields and give times relative to the fixed moment, so expected values can be
 * worked out by hand.
 */
#include "net/user_info.h"

#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "masterdata/curve_data.h"
#include "masterdata/def_point_data.h"
#include "masterdata/exp_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "net/server_clock.h"
#include "tests/support/game_test.h"
#include "ui/lists/ui_sort_n_filter_hint.h"

struct UserInfoTest : GameTest {
    UserInfoTest() {
        ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"guild_masterID","content":500},
            {"key":"2_lobbyDisplaySize","content":3},{"key":"5_represents_battle_normal_supportCDsec","content":30}])");
        DefPointData::GetInstance()->SetDataInfo(R"([{"key":"ap","max_value":9,"recover_value":300}])");
        CurveData::GetInstance()->SetDataInfo(
            R"([{"type":9,"ordinal":1,"param":20},{"type":9,"ordinal":5,"param":40},{"type":9,"ordinal":99,"param":90}])");
        std::string levels;
        // Level n ends at a total of n * 10. With 65 points level 6 (60) is complete, so the
        // player is at level 7 with 5 of 10 points.
        for (int level = 1; level <= 40; level++)
            levels +=
                format(R"({0}{"curve":0,"level":{1},"totalExperience":{2}})", level > 1 ? "," : "", level, level * 10);
        ExpCurveData::GetInstance()->SetDataInfo("[" + levels + "]");
        CardData::GetInstance()->SetDataInfo(R"([{"id":500},{"id":1,"isMain":true}])");
        ServerClock::SetServerTime(now.unixMilliseconds());
        player->UID = "U1";
        ClientData::instance->myProfile = player;
    }
    const DateTime now = DateTime::fromText("2024/05/01 12:00:00+00:00");
    const Shared<UserInfo> player = New<UserInfo>();
};

TEST_F(UserInfoTest, ActionPointsComeBackUpToTheMaximum) {
    player->experience = 65;  // level 7: the curve's nearest point below is that of level 5
    // 600 seconds at 300 a point add 2 to 12.4, which makes 14.4, or 14 whole points. The missing
    // 0.6 of a point takes another 180 seconds.
    player->point = {{"ap", 12.4}};
    player->point_lastupdate = {{"ap", now + TimeSpan::ofSeconds(-600)}};
    player->SetLvAndAP();
    EXPECT_EQ(player->GetLevel(), 7);
    EXPECT_EQ(player->GetNowLevelExperience(), 5);
    EXPECT_EQ(player->GetNextLevelExperience(), 10);
    EXPECT_EQ(player->GetMaxActionPoint(), 40);
    EXPECT_NEAR(player->GetLastActionPoint(), 180, 1e-6);
    EXPECT_EQ(player->GetActionPoint(), 14);
    EXPECT_NEAR(player->GetNowAPPoint(), 14.4, 0.01);
    // A day would bring 288 points, but recovery stops at the maximum of 40. The value is worked
    // out on reading, without another SetLvAndAP.
    player->point_lastupdate = {{"ap", now + TimeSpan::ofDays(-1)}};
    EXPECT_EQ(player->GetNowAPPoint(), 40);
    // A stock above the maximum is neither cut nor increased.
    player->point = {{"ap", 45}};
    EXPECT_EQ(player->GetNowAPPoint(), 45);
}

TEST_F(UserInfoTest, TheGuildMasterKeepsThePlayersLevel) {
    player->experience = 295;
    player->SetLvAndAP();
    EXPECT_EQ(player->GetGuildMasterCardData()->GetLevel(), 30);
    EXPECT_EQ(player->GetGuildMasterCardData()->assetID, "U1_C00000000");
    player->experience = 395;
    player->SetLvAndAP();
    EXPECT_EQ(player->GetGuildMasterCardData()->GetLevel(), 40);
}

TEST_F(UserInfoTest, ChoosesTheCardsOnShow) {
    // Fails as long as the player owns no cards at all.
    EXPECT_FALSE(player->SetRepresentCard(SupportTime::represents_profile, "a"));
    ClientData::instance->myCards = {New<Card>("main", 1, 0, 0, 0, 0), New<Card>("a", 2, 0, 0, 0, 0)};
    const auto shown = [&](SupportTime timing, bool isMemory = false) {
        const auto card = player->GetRepresentCard(timing, nullptr, isMemory);
        return card ? card->assetID : Text("none");
    };
    EXPECT_TRUE(player->SetRepresentCard(SupportTime::represents_profile, "a"));
    EXPECT_EQ(shown(SupportTime::represents_profile), "a");
    // A card that is not owned is accepted, but the main card is shown in its place. A memory card
    // has no such substitute and shows none.
    EXPECT_TRUE(player->SetRepresentCard(SupportTime::represents_profile, "sold"));
    EXPECT_EQ(shown(SupportTime::represents_profile), "main");
    EXPECT_TRUE(player->SetRepresentCard(SupportTime::represents_memoryCard, "sold", true));
    EXPECT_EQ(player->reference.get("represents_memoryCard"), "sold");
    EXPECT_EQ(shown(SupportTime::represents_memoryCard, true), "none");

    // The empty entry is dropped and, with a configured size of 3, the first four of the others
    // stay.
    player->SetLobbyDisplay({"a", "", "b", "c", "d", "e"});
    EXPECT_EQ(player->lobbyDisplayList.items(), std::vector<Text>({"a", "b", "c", "d"}));
    EXPECT_EQ(player->GetLobbyDisplayCards().count(), 4);
    // "b" is not owned, so its place holds null instead of closing up.
    EXPECT_FALSE(player->GetLobbyDisplayCards()[1]);
    // An empty choice falls back to the main card.
    player->SetLobbyDisplay({});
    EXPECT_EQ(player->lobbyDisplayList.items(), std::vector<Text>({"main"}));
}

TEST_F(UserInfoTest, SortsAsText) {
    player->knightPosition = KnightPosition::President;
    player->knightContribution = 70;
    player->lastupdate = {{"knight_join", DateTime::of(2024, 3, 2, 15, 4, 5)}};
    player->updatedAt = DateTime::of(2024, 3, 2, 3, 4, 5);
    // Each key ends with the given index, padded to four digits, and the UID, which settle ties.
    // Numbers are padded so that text order equals number order: 70 becomes 0000000070. Times are
    // written from year to second for the same reason. A sort type the display does not know adds
    // nothing.
    const auto key = [&](const char* displayType, const char* sortType) {
        UISortNFilterHint hint;
        hint.displayType = displayType, hint.sortType = sortType;
        return player->GetSortUID(&hint, 3);
    };
    EXPECT_EQ(player->GetSortUID(nullptr, 3), "0003_U1");
    EXPECT_EQ(key("KnightMember", "POSITION"), "98_0003_U1");
    EXPECT_EQ(key("KnightMember", "CONTRIBUTE"), "0000000070_0003_U1");
    EXPECT_EQ(key("KnightMember", "JOIN_TIME"), "JOIN_240302150405_0003_U1");
    EXPECT_EQ(key("SocialPanel", "LOGIN_TIME"), "LOGIN_240302030405_0003_U1");
    EXPECT_EQ(key("KnightMember", "ACCOUNT_LEVEL"), "001_0003_U1");
    EXPECT_EQ(key("SocialPanel", "POSITION"), "0003_U1");
}

TEST_F(UserInfoTest, ACopyForEditingSharesWhatItChanges) {
    player->reference = {{"represents_profile", "a"}};
    player->publicID = "P1";
    // The copy shares the reference map with the original, so a change through it shows in both,
    // whereas publicID is not taken over.
    const UserInfo edited(player);
    edited.reference.set("represents_profile", "b");
    EXPECT_EQ(player->reference.get("represents_profile"), "b");
    EXPECT_TRUE(edited.publicID.empty());
    // The server learns of the derived value, too.
    EXPECT_NE(json::write(edited).find(R"("guildMasterID":500)"), std::string::npos);
}

TEST_F(UserInfoTest, SupportCardsCoolDownForMinutes) {
    PlayerData friendly;
    const auto timing = SupportTime::represents_battle_normal;
    EXPECT_FALSE(friendly.IsCDing(timing));
    // The configured 30 counts as minutes: after 29 the card still cools down, after 31 it is
    // free. Without an entry there is no wait.
    friendly.lastupdate = {{"represents_battle_normal", now + TimeSpan::ofMinutes(-29)}};
    EXPECT_TRUE(friendly.IsCDing(timing));
    friendly.lastupdate = {{"represents_battle_normal", now + TimeSpan::ofMinutes(-31)}};
    EXPECT_FALSE(friendly.IsCDing(timing));
}
