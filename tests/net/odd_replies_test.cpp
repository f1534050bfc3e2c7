/*
 * Takes a complete GetUserData reply from the test server, replaces one value after another with
 * something of an odd kind, and feeds the result to ProcessUpdateUserData. The reply is changed in
 * place through pointers into it and written to text again for each run, so a value has to be put
 * back before the next is replaced. A run passes if the callback hears code 0 or if the replaced
 * value is one that an account needs.
 */
#include "sample/server/odd_replies.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "net/server_api.h"
#include "net/user_data_response.h"
#include "tests/support/dialog.h"
#include "tests/support/online.h"

namespace {

struct OddRepliesTest : OnlineTest {
    OddRepliesTest() : OnlineTest(veteran()) {
        signIn();
        addDialog();
    }
    static int process(const JsonValue& reply) {
        const auto response = New<ServerResponseObject>();
        response->IsFailed = false;
        response->Result = json::write(reply);
        int heard = 1;  // nothing
        // The callback writes to a local variable by reference, so it has to be called before
        // process returns. If it is not called at all, heard stays 1 and counts as a failure.
        ServerAPI::ProcessUpdateUserData(response, false, [&](bool, int code, auto, auto) { heard = code; });
        return heard;
    }
};

}  // namespace

TEST_F(OddRepliesTest, NoSingleValueKeepsThePlayerOut) {
    const auto answer = call("GetUserData", {{"collectionList", APIData::CollectionName::GetAll()}});
    const auto reply = json::read<JsonValue>(answer->Result);
    const std::vector<JsonValue*> places = valuesIn(reply);
    // Keeps the test from passing merely because there was hardly anything to replace.
    ASSERT_GT(places.size(), 1000u);
    // What an account cannot be without, and what sends the player away.
    const JsonValue::Object parts = *reply.as<JsonValue::Object>();
    std::vector<const JsonValue*> needed;
    for (const char* part : {"errorCode", "userdata", "item", "card", "asset", "team"})
        if (parts.contains(part)) needed.push_back(&parts[part]);
    needed.push_back(&(*parts["userdata"].as<JsonValue::Object>())["UID"]);

    const LogCapture log;
    setLogHandler({});
    const JsonValue odd[] = {"x", 2.5, JsonValue::Array({JsonValue(7)}), JsonValue::Object{{"x", JsonValue::Array()}}};
    // Takes every third place, and i / 3 goes through the four odd values in turn: places 0, 3, 6
    // and 9 get the text, the number, the list and the object, and place 12 the text again.
    for (size_t i = 0; i < places.size(); i += 3) {
        const JsonValue value = std::exchange(*places[i], odd[i / 3 % std::size(odd)]);
        // Compares addresses, not contents, so an equal value elsewhere in the reply is not
        // excused.
        const bool mayFail = std::ranges::count(needed, places[i]) > 0;
        const int code = process(reply);
        EXPECT_TRUE(code == 0 || mayFail)
            << code << " with " << json::write(*places[i]) << " for " << json::write(value).substr(0, 80);
        *places[i] = value;
    }
    // The untouched reply has to succeed, which also shows that the loop has put everything back.
    EXPECT_EQ(process(reply), 0);
}
