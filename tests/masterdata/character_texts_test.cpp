/*
 * Checks the texts and events that belong to a character: birthdays, the story, events and voice
 * names. Captions and config strings supply the formats and tag patterns, so they are loaded
 * before a text is built. The story also depends on the owned card and the player, and either may
 * be null.
 */
#include <gtest/gtest.h>

#include "masterdata/char_event_data.h"
#include "masterdata/char_info_data.h"
#include "masterdata/char_lines_data.h"
#include "masterdata/config_data.h"
#include "net/account_replies.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/captions.h"

TEST(CharInfoData, Birthdays) {
    const CaptionWorld world{{"x_calendar_format_none", "unknown"},
                             {"x_calendar_format_none2", "?"},
                             {"x_calendar_format_rco_0", "{0}/{1}"},
                             {"x_calendar_format_rco_1", "{0} {1}"},
                             {"x_calendar_month_3", "March"}};
    // Type 0 prints numbers and type 1 the month's name. A part that is 0 becomes "?", but type 1
    // with both parts 0 gives the single text "unknown".
    const std::tuple<int, int, int, const char*> cases[] = {{1, 0, 0, "unknown"}, {0, 0, 0, "?/?"},
                                                            {1, 3, 0, "March ?"}, {1, 0, 12, "? 12"},
                                                            {1, 3, 1, "March 1"}, {0, 3, 14, "3/14"}};
    for (const auto& [type, month, day, text] : cases) EXPECT_EQ(CharInfoData::GetBirth(type, month, day), text);
}

TEST(CharInfoData, AStoryShowsWhatTheCardHasReached) {
    const CaptionWorld world{{"x_HTMLlike_empty", "nothing yet"},
                             {"x_HTMLlike_story_notReach_limit", "(limit {0})"},
                             {"x_HTMLlike_story_notReach_rare", "(rare {0})"}};
    // A tag is built in two steps: "l{0}" with 2 gives l2, which tagStart and tagEnd turn into the
    // pair around A.
    ConfigStringData::GetInstance()->SetDataInfo(
        R"([{"key":"x_HTMLlike_tagStart","content":"<{0}>"},{"key":"x_HTMLlike_tagEnd","content":"</{0}>"},
            {"key":"x_HTMLlike_story_limit","content":"l{0}"},{"key":"x_HTMLlike_story_rare","content":"r{0}"},
            {"key":"x_HTMLlike_story_month","content":"m{0}"},{"key":"x_HTMLlike_story_day","content":"d{0}"},
            {"key":"x_HTMLlike_story_genderFace","content":"f{0}_{1}"},{"key":"x_HTMLlike_story_genderHair","content":"h{0}_{1}"}])");
    CharInfoData::Information info;
    info.info = {
        {"en",
         "<l2>A</l2><l3>B</l3><r1>C</r1><r2>D</r2><m5>May</m5><m6>June</m6><f1_2>F</f1_2><f1_3>G</f1_3>, <name>"}};
    // The card has rarity 1 and limit 2, so l2 and r1 are open, while l3 and r2 are replaced by a
    // notice.
    const auto card = New<Card>("", 1, 1, 2, 0, 0);
    EXPECT_EQ(info.GetStory(nullptr, nullptr), info.GetInfo());
    // Tags that depend on the player, and the name, stay in the text as they are while there is no
    // player.
    EXPECT_EQ(info.GetStory(card, nullptr),
              "A(limit 3)C(rare 2)<m5>May</m5><m6>June</m6><f1_2>F</f1_2><f1_3>G</f1_3>, <name>");
    const auto player = New<UserInfo>("Ann", 6, 1, Gender::MALE, 1, 1);
    // Parts for another month or face vanish without a notice, unlike limits and rarities. Birth
    // month 6 keeps June and drops May.
    EXPECT_EQ(info.GetStory(card, player), "A(limit 3)C(rare 2)JuneF, Ann") << "face 1 is the second in the list";
    info.info = nullptr;
    EXPECT_EQ(info.GetStory(card, player), "nothing yet");
}

TEST(CharEventData, AdultEventsNeedTheClientsFlag) {
    resetAll();
    auto& events = *CharEventData::GetInstance();
    events.SetDataInfo(R"([{"id":1,"cardID":7,"level":2},{"id":2,"cardID":7,"isAdult":1},{"id":3,"cardID":7}])");
    EXPECT_EQ(events.GetDataInfos(7).size(), 2u);
    // The started event is found without regard to the adult flag, and event 1 is passed over
    // because it asks for level 2.
    EXPECT_EQ(events.GetStartedEvent(7)->id, 2);
    ClientData::instance->clientInfo = New<APIData::ClientInfo>();
    ClientData::instance->clientInfo->isAdult = EVENT_TYPE::ADULT;
    EXPECT_EQ(events.GetDataInfos(7).size(), 3u);
    EXPECT_EQ(events.GetStartedEvent(8), nullptr);
}

TEST(CharLinesData, VoicesAreNamedByTheKindOfLine) {
    CharLinesData::Information line;
    // Without a voice of its own, a line is named by its type and the number passed in. A set
    // voice wins and drops the number.
    line.type = CVType::home_time;
    EXPECT_EQ(line.GetVoiceAssetName(3), "home_time_3");
    line.voice = "own";
    EXPECT_EQ(line.GetVoiceAssetName(3), "own");
}
