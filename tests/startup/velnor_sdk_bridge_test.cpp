/*
 * Signs a player in and pays through the bridge, with PlatformSdk::answers() playing the platform.
 * A test sets the replies, calls the bridge and steps frames so that the answers can arrive. A
 * successful sign-in shows as a change to the scene 0_Initial. Payment results pass through the
 * callback in pay into one string, which take reads and empties. Pages sent to the browser are
 * noted instead of opened.
 */
#include "startup/velnor_sdk_bridge.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/device/system_browser.h"
#include "engine/files/temp_folder.h"
#include "engine/scene/scene.h"
#include "engine/text/number.h"
#include "shop/cashier/payment_book.h"
#include "startup/sdk_loader.h"
#include "tests/support/player.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

using Reply = PlatformSdk::Reply;

// Begins and ends with a reset, so scripted replies and the single bridge do not pass from test to
// test. The destructor's body runs before seen and opened are destroyed, and the callbacks write
// to both.
struct BridgeTest : testing::Test {
    BridgeTest() {
        resetAll();
        Scene::define("0_Initial", [] {});
        SystemBrowser::opener([this](const std::string& address) { return opened = address, true; });
    }
    ~BridgeTest() override { resetAll(); }

    static VelnorSDK_Bridge& bridge() { return *VelnorSDK_Bridge::Instance(); }
    static bool isSignedIn() { return Scene::active().name() == "0_Initial"; }

    // Appends item, code, message and id for each call of the callback, so a payment that ended
    // twice would show two entries. A success has an empty message and leaves two spaces, as in
    // "gems 0  p;".
    void pay(const char* item = "gems") {
        bridge().StartPayment(item, "100 gems", 30, "", "", [this, item](int code, Text message, Text id) {
            seen += std::string(item) + " " + toText(code) + " " + message + " " + id + ";";
        });
    }
    // Lets three frames pass for the replies, then hands over what came and leaves the string
    // empty. An empty result thus means that nothing was reported since the last call.
    std::string take() {
        player::frames(3);
        return std::exchange(seen, "");
    }

    const TempFolder folder;
    std::string seen, opened;
};

}  // namespace

TEST_F(BridgeTest, SignsInAndGoesOn) {
    // User id 0 means that nobody is signed in yet. The loader has to keep asking, so the id set
    // later is noticed within a few frames.
    PlatformSdk::answers().userId = 0;
    const LogCapture log;
    Object::make("start").add<SDKLoader>();
    player::frames(100);
    EXPECT_FALSE(isSignedIn());
    PlatformSdk::answers().userId = 4711;
    player::frames(5);
    EXPECT_TRUE(isSignedIn());
    EXPECT_EQ(bridge().UserUUID, "4711") << "it survives the change of scene";
    EXPECT_EQ(bridge().AccessToken, "sample-token");
    EXPECT_EQ(bridge().shakeToken, "sample-handshake");
    for (const char* secret : {"4711", "sample-token", "sample-handshake"}) EXPECT_FALSE(log.contains(secret));
}

TEST_F(BridgeTest, AFailedHandshakeIsTriedAgainThenThePlayerIsAsked) {
    Object& dialog = Object::make("dialog");
    // The bridge finds its dialog through this pointer. It starts inactive, so being active later
    // proves that the bridge opened it.
    UIPopUp_::ins = &dialog.add<UIPopUp_>();
    dialog.active(false);
    int asked = 0;
    PlatformSdk::answers().handshake = [&] { return asked++, Reply{503, ""}; };
    const LogCapture log;
    bridge().InitUserInfo();
    // Four attempts fall within the first 14 seconds without troubling the player. The fifth
    // follows in the next minute, and after it the dialog opens and the asking stops.
    player::frames(60 * 14);
    EXPECT_EQ(asked, 4);
    EXPECT_FALSE(dialog.active());
    player::frames(60 * 60);
    EXPECT_EQ(asked, 5);
    EXPECT_TRUE(dialog.active());
    EXPECT_TRUE(log.contains("[Velnor] GameHandshake failed. Response code: 503"));

    PlatformSdk::answers().handshake = [] { return Reply{200, "no JSON"}; };
    // OK starts a new round. A 200 whose body is no JSON counts as a failure too, and the retry
    // inside this round then succeeds without another question.
    UIPopUp_::ins->OK();
    player::frames(10);
    EXPECT_FALSE(isSignedIn());
    PlatformSdk::answers().handshake = [] { return Reply{200, R"({"text": "yes"})"}; };
    player::frames(60 * 2);
    EXPECT_TRUE(isSignedIn());
}

TEST_F(BridgeTest, ASurplusBridgeLeavesTheFirstInCharge) {
    VelnorSDK_Bridge& first = Object::make("placed in the scene").add<VelnorSDK_Bridge>();
    // The Ref turns empty when its object is destroyed, which is how the test sees the surplus
    // bridge go.
    const Ref<Object> second = &Object::make("second");
    second->add<VelnorSDK_Bridge>();
    player::frames(1);
    EXPECT_FALSE(second);
    EXPECT_EQ(&bridge(), &first);
    first.GetShakeToken();
    player::frames(1);
    EXPECT_EQ(first.shakeToken, "sample-handshake");
}

TEST_F(BridgeTest, PaymentsEndOnceWithWhatBecameOfThem) {
    auto& answers = PlatformSdk::answers();
    // A copy of the usual handler, put back further down after the cases have replaced it.
    const auto created = answers.created;
    pay();
    EXPECT_TRUE(take().starts_with("gems 0  gems-"));

    // An empty outcome means silence: "wait" leaves the payment open until the next one takes its
    // place. Unreadable JSON is compared by its beginning alone, because the parser's own words
    // follow.
    const std::pair<Reply, const char*> cases[] = {
        {{500, ""}, "gems -1 Create payment failed. ;"},
        {{201, R"({"paymentId": "p", "nextStep": "wait"})"}, ""},
        {{201, R"({"paymentId": "p", "nextStep": "put"})"}, "gems -1 Payment failed. p;"},
        {{201, R"({"paymentId": "p", "nextStep": "flyout", "transactionUrl": "no page"})"},
         "gems -1 Create payment failed. p;"},
        {{200, "{"}, "gems -1 Create payment error: "},
    };
    answers.put = [](const Text&) { return Reply{201, ""}; };
    for (const auto& [reply, outcome] : cases) {
        answers.created = [&](const PlatformSdk::Order&) { return reply; };
        pay();
        const std::string seen = take();
        EXPECT_TRUE(*outcome ? seen.starts_with(outcome) : seen.empty()) << seen;
    }
    answers.created = [](const PlatformSdk::Order&) -> Reply { throw GameError("offline"); };
    pay();
    EXPECT_EQ(take(), "gems -1 Create payment error: offline ;");

    answers.created = created;
    answers.put = [](const Text&) { return Reply(); };
    // Both are started before any frame passes, so the second is already the latest when the first
    // one's answer arrives.
    pay("first");
    pay("second");
    const std::string seen = take();
    EXPECT_TRUE(seen.starts_with("second 0  second-") && seen.find("first") == seen.npos)
        << "an old payment's answer is no answer to the new one";
}

TEST_F(BridgeTest, TheBrowserReportsOnAnyPaymentAtAnyTime) {
    // The payment opens its page and then stays open until the browser reports.
    PlatformSdk::answers().created = [](const PlatformSdk::Order&) {
        return Reply{200, R"({"paymentId": "p", "nextStep": "flyout", "transactionUrl": "https://pay.example/p"})"};
    };
    const LogCapture log;
    const auto report = [&](const char* id, const char* status) {
        PlatformSdk::payInBrowser(id, status);
        return take();
    };
    // Without an id the report belongs to no payment, so nothing may be entered in the book.
    EXPECT_EQ(report("", "purchase"), "");
    EXPECT_EQ(PaymentBook::payments().count(), 0) << "nobody could ever ask for its goods";
    const std::pair<const char*, const char*> cases[] = {
        {"purchase", "gems 0  p;"},
        {"errorFromGPHS", "gems -1 Payment error from GPHS. p;"},
        {"cancel", "gems -1 Payment cancelled. p;"},
        {"lost", "gems -1 Payment error: lost p;"},
    };
    for (const auto& [status, outcome] : cases) {
        pay();
        EXPECT_EQ(take(), "");
        EXPECT_EQ(opened, "https://pay.example/p");
        // A report for another id leaves the payment open, as the next line shows by ending it.
        // The repeat after that is silent, because the payment has already ended.
        EXPECT_EQ(report("other", status), "");
        EXPECT_EQ(report("p", status), outcome);
        EXPECT_EQ(report("p", status), "");
    }
    EXPECT_TRUE(log.contains("payment event with status purchase for paymentId other which is not the latest"));
    EXPECT_TRUE(log.contains("generic error event from browser for payment ID p. Details: lost"));
}

TEST_F(BridgeTest, SupportPagesOpenInTheBrowser) {
    bridge().ShowSupportFAQs();
    EXPECT_TRUE(opened.starts_with("https://support.")) << opened;
}
