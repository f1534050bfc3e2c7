/*
 * Checks where linked nodes lead: by their order, by tags, by answers and by the player's gender,
 * and where a slice stops. linked() reads and links a script, and course() walks it and joins the
 * messages, so that a path can be compared as a short word.
 */
#include "story/event_node.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "tests/support/game_test.h"

using EventNodeTest = GameTest;

static EventNodes linked(const char* script) {
    const auto nodes = json::read<EventNodes>(script);
    linkEvents(nodes);
    return nodes;
}

// The messages in the order in which they come; a choice takes its first answer.
static std::string course(const EventNodes& nodes) {
    std::string all;
    int steps = 0;
    // The first node must exist. The limit of ten nodes ends the walk if a script runs in a
    // circle.
    for (const EventNode* node = nodes[0].get(); node && steps++ < 10; node = node->Next(node->option.empty() ? -1 : 0))
        all += node->message;
    return all;
}

TEST_F(EventNodeTest, NodesLeadWhereTheirTagsSay) {
    struct Case {
        const char *script, *course, *error;
    };
    // A node whose tag is missing goes on to the next node, but an answer without a target leads
    // nowhere, so the last course is just a.
    for (const Case& c : {
             Case{R"([{"message":"a"},{"message":"b"}])", "ab", ""},
             Case{R"([{"message":"a","to":"z"},{"message":"b"},{"message":"c","tag":"z"}])", "ac", ""},
             Case{R"([{"message":"a","to":"z"},{"message":"b"}])", "ab", "Tag:z is not exist."},
             Case{R"([{"message":"a","to":"z"},{"message":"b","tag":"z"},{"message":"c","tag":"z"}])", "abc",
                  "Tag:z has 2 or more.(use first)"},
             Case{R"([{"message":"a","option":[{"to":"z"}]},{"message":"b"},{"message":"c","tag":"z"}])", "ac", ""},
             Case{R"([{"message":"a","option":[{}]},{"message":"b"}])", "a", "Tag: is not exist."},
         }) {
        const LogCapture log;
        EXPECT_EQ(course(linked(c.script)), c.course) << c.script;
        EXPECT_EQ(log.lines.empty() ? "" : log.lines[0].text, c.error) << c.script;
    }
}

TEST_F(EventNodeTest, GirlsAndBoysMayGoTheirOwnWays) {
    const char* const script = R"([{"message":"a","femaleTo":"f","maleTo":"m","to":"n"},{"message":"f","tag":"f","to":"o"},
                                   {"message":"m","tag":"m","to":"o"},{"message":"n","tag":"n"},
                                   {"tag":"o","option":[{"femaleTo":"x","to":"y"}]},{"message":"x","tag":"x","to":"z"},
                                   {"message":"y","tag":"y"},{"tag":"z"}])";
    // Without a profile the plain targets count: a, n, the silent o, its answer to y, then the
    // silent z.
    EXPECT_EQ(course(linked(script)), "any") << "nobody yet";
    ClientData::instance->myProfile = New<UserInfo>();
    // A new profile counts as female: a, f, o, x, and from there past y to z.
    EXPECT_EQ(course(linked(script)), "afx");
    ClientData::instance->myProfile->gender = Gender::MALE;
    EXPECT_EQ(course(linked(script)), "amy");
}

TEST_F(EventNodeTest, ASliceEndsAfterItsLastNode) {
    const EventNodes all = linked(R"([{"message":"a"},{"message":"b"},{"message":"c"},{"message":"d"}])");
    // The walk follows the links, not the list, so c must no longer lead to d. An end of 9 is past
    // the four nodes and changes nothing.
    EXPECT_EQ(course(sliceOfEvents(all, 1, 2)), "abc");
    EXPECT_EQ(course(sliceOfEvents(all, 1, 9)), "abcd");
}
