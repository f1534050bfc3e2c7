/*
 * Leads a veteran's account through the pages listed in tests/pages/pages.txt, once in English and
 * once in Traditional Chinese. The first test measures the pages in several screen shapes with
 * very long names, the second fills the server's lists with strange entries and watches the log
 * for exceptions. Both note in hall what can be tapped before the first page opens, and goHome
 * returns to exactly that, so the steps of a page can count on starting from the hall.
 */
#include "tests/support/pages.h"

#include "app/steps.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/draw/screen.h"
#include "engine/files/files.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "sample/server/knights.h"
#include "tests/support/long_names.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/shapes.h"

namespace {

struct PagesOfTheWorld : RoadTest, testing::WithParamInterface<const char*> {
    PagesOfTheWorld() : RoadTest(veteran()) {}
    void goHome() {
        player::tryClick("skip");  // in a tutorial the back key rests
        // Gives up silently after ten rounds of 40 frames, so a caller that needs the hall has to
        // compare Hand::clickable() with hall itself.
        for (int i = 0; i < 10 && Hand::clickable() != hall; i++) {
            player::key(Key::Escape), player::frames(40);
            player::tryClick("EventMode/ButtonYes");  // a story is skipped only on purpose
        }
    }
    // Pip's own quests ask for a closer bond than a new friend has.
    static void befriendPip(int bond) {
        const auto isPip = [](const Shared<Card>& own) { return own->id == 1001; };
        ClientData::instance->myCards.find(isPip)->attribute.set("kizuna", bond);
    }
    std::string hall;  // what one can tap there
};

}  // namespace

TEST_P(PagesOfTheWorld, CanBeReadAndTappedInEveryShapeAndLeadBack) {
    NEEDS_SCREEN(1920, 1080);
    device().language =
        std::string_view(GetParam()) == "en" ? DeviceLanguage::English : DeviceLanguage::TraditionalChinese;
    launch(), reachStart(), reachLobby();
    longNames::giveToEverybody(server);
    restart(), reachStart(), reachLobby();
    longNames::giveToThings();
    const Text guest = ClientData::instance->myLocalDataCache->seqID;
    knights::part(objectOf(server.shared("knights").get("K2")), "invites").add(guest);
    player::frames(180);
    hall = Hand::clickable();
    for (const Page& page : readPages("tests/pages/pages.txt")) {
        // Set anew before each page, so the low bond for quest_locked does not leak into the pages
        // after it.
        befriendPip(page.name == "quest_locked" ? 1 : 340);
        Steps steps(page.steps);
        try {
            while (steps.go()) player::frames(1);
        } catch (const GameError& e) {
            ADD_FAILURE() << page.name << ": " << e.what();
            goHome();
            continue;
        }
        player::frames(60);
        // A page whose last step taps ButtonOK may still show a message. The test for empty comes
        // first because back() needs at least one step.
        const bool isMessage = !page.steps.empty() && page.steps.back().second == "ButtonOK";
        if (!isMessage) EXPECT_EQ(message(), "") << page.name << " begins with a message that nobody asked for";
        // Counted only after the page has had 60 frames to load. With 20 requests by then, 24
        // after the shapes still pass and 25 fail.
        const size_t asked = server.received().size();
        checkEveryShape(page.name, GetParam(), 30);  // what slides has arrived
        EXPECT_LE(server.received().size() - asked, 4U) << page.name << " cannot stop asking the server";
        goHome();
        // Stops the whole test, since the next page's steps would start from the wrong place.
        ASSERT_EQ(Hand::clickable(), hall) << "no way back from " << page.name;
    }
}

// As between a release of the server and the player's next start.
TEST_P(PagesOfTheWorld, ShowWhatTheyKnowBesideThingsThatNoTableHas) {
    if (GetParam() != std::string_view("en")) GTEST_SKIP() << "one language is enough";
    for (const char* list : {"GetUserData", "GetFriendList", "GetGiftList", "GetShopList", "GetExpedition",
                             "GetCampaignInfo", "GetPVPInfo", "GetRankingList", "GetTaskList"})
        server.faults.add(std::string("strange@") + list + "*0");
    launch(), reachStart(), reachLobby();
    player::frames(180);
    hall = Hand::clickable();
    for (const Page& page : readPages("tests/pages/pages.txt")) {
        // A fresh capture for each page, so an exception is blamed on the page that caused it.
        const LogCapture log;
        Steps steps(page.steps);
        try {
            while (steps.go()) player::frames(1);
        } catch (const GameError& e) {
            ADD_FAILURE() << page.name << ": " << e.what();
        }
        player::frames(30);
        for (const auto& line : log.lines)
            if (line.level == LogLevel::Exception) ADD_FAILURE() << page.name << ": " << line.text;
        goHome();
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, PagesOfTheWorld, testing::Values("en", "tc"));
