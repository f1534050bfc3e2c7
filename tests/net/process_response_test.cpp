/*
 * Gives hand-made replies and failure codes directly to the response handling of ServerAPI, with
 * no test server, and checks what the callback hears and what the dialog shows. The constructor
 * resets the global state and adds the dialog from which both tests read their messages.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "net/server_api.h"
#include "net/server_response_object.h"
#include "tests/support/dialog.h"
#include "ui/dialogs/ui_loading.h"

class ProcessResponseTest : public testing::Test {
protected:
    ProcessResponseTest() {
        resetAll();
        addDialog();
    }
};

TEST_F(ProcessResponseTest, TellsSuccessFromFailure) {
    struct Case {
        const char* result;
        const char* outcome;  // "": no callback
    };
    // Code 0 passes the whole text on. Code -1, an empty text, null and a text that is not JSON
    // all report a failure with an empty text. With reLogin nobody is called, although the code is
    // 0.
    for (const Case& c : {Case{R"({"errorCode":0})", R"(ok {"errorCode":0})"},
                          {R"({"errorCode":-1,"result":"no"})", "failed "},
                          {"", "failed "},
                          {"null", "failed "},
                          {"<html>secret</html>", "failed "},
                          {R"({"errorCode":0,"reLogin":true,"result":"again"})", ""}}) {
        const LogCapture log;
        const auto response = New<ServerResponseObject>();
        response->IsFailed = false;
        response->Result = c.result;
        std::string outcome;
        ServerAPI::ProcessResponse(response,
                                   [&](bool success, Text json) { outcome = (success ? "ok " : "failed ") + json; });
        EXPECT_EQ(outcome, c.outcome) << c.result;
        // A reply that cannot be parsed must not have its text copied to the log.
        EXPECT_FALSE(log.contains("secret"));
    }
    // Read after the loop, so this is the message of the last case, the one with reLogin.
    EXPECT_EQ(dialogMessage(), "again");
}

// Without captions, each shows as its id in quotes.
TEST_F(ProcessResponseTest, TheFailurePopUpFitsTheCode) {
    struct Case {
        int code;
        const char* text;
        bool calls;
    };
    // Codes -10 and -11 have captions of their own; -2 and -3 show the caption of the failed
    // action with the server's message below it. After -3 the callback stays silent even when the
    // player confirms.
    for (const Case& c : {Case{-10, R"("2_lobby_shop""error_connect")", true},
                          {-11, R"("2_lobby_shop""error_resultEmpty")", true},
                          {-2, "\"2_lobby_shop_failed\"\nfull", true},
                          {-3, "\"2_lobby_shop_failed\"\nfull", false}}) {
        // Opens the loading screen that a request would have opened, so that the counter below
        // shows whether the failure closed it.
        UILoading::Open(0);
        bool called = false;
        ServerAPI::ProcessResponseFailed(c.code, "full", "shop", [&] { called = true; });
        EXPECT_EQ(dialogMessage(), c.text);
        EXPECT_EQ(UILoading::counterV0, 0);
        confirmDialog();
        EXPECT_EQ(called, c.calls) << c.code;
    }
    // With the last two arguments empty the message stands alone, and without a message the
    // caption errorCode takes its place.
    EXPECT_EQ(ServerAPI::failureText(-1, "full", "", ""), "full");
    EXPECT_EQ(ServerAPI::failureText(-1, "", "", ""), R"("errorCode")");
}
