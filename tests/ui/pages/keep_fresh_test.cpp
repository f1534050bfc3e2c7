/*
 * Tests that a page which registers with keepFresh() is drawn again when new data arrive.
 * ClientData::changed() announces the news, some frames pass, and the page's own counter tells how
 * often it was drawn. News that come together are drawn once, and news that come at a bad moment
 * wait until it is over.
 */
#include "ui/pages/keep_fresh.h"

#include "engine/draw/screen.h"
#include "engine/input/hand.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "tests/support/game_test.h"
#include "tests/support/player.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up.h"

namespace {

class Page : public Component {
    COMPONENT(Page, Component)
public:
    // drawnFresh() reports the page as up to date. Without it a page that draws itself after the
    // news would be drawn a second time.
    void draw() { drawnFresh(*this), drawn++; }
    int drawn = 0;

protected:
    void onCreated() override {
        keepFresh(*this, [this] { draw(); });
    }
};
DEFINE_COMPONENT(Page)

struct KeepFreshTest : GameTest {
    // How often the page was drawn by the news and what came with them.
    int drawnBy(const std::function<void()>& withTheReply = [] {}) {
        page.drawn = 0;
        ClientData::changed();
        // Runs before the next frame, so whatever it does falls together with the news just
        // announced.
        withTheReply();
        player::frames(5);
        return page.drawn;
    }
    Page& page = Object::make("page").add<Page>();
};

}  // namespace

TEST_F(KeepFreshTest, APageIsDrawnOnceAReply) {
    EXPECT_EQ(drawnBy(), 1);
    EXPECT_EQ(drawnBy(ClientData::changed), 1) << "two replies within a frame";
    EXPECT_EQ(drawnBy([this] { page.draw(); }), 1) << "its request has drawn it already";
    EXPECT_EQ(drawnBy([this] { page.object().active(false); }), 0) << "showing it again fills it";
    page.object().active(true);
    EXPECT_EQ(drawnBy(), 1);
}

TEST_F(KeepFreshTest, NoNewsAreLeftOutWhoeverElseAsks) {
    const Page& other = Object::make("other").add<Page>();
    for (int i = 0; i < 6; i++) {
        EXPECT_EQ(drawnBy(), 1) << i;
        // A request on behalf of the other page must not use up news meant for this one, so the
        // rounds alternate between news and request.
        ServerRequest::run(&other, {.blocks = false}, [](const auto&) {}, nullptr);
        player::frames(5);
    }
}

TEST_F(KeepFreshTest, NothingChangesUnderThePlayersHand) {
    Screen::open(Screen::Kind::Blind, 1000, 1000);
    UIPopUp_& dialog = Object::make("dialog").add<UIPopUp_>();
    UIPopUp_::InitUIPopUp(nullptr, dialog);
    // Inactive until its own turn, or it would hold back the drawing in the first two moments as
    // well.
    dialog.object().active(false);
    const std::pair<std::function<void()>, std::function<void()>> moments[] = {
        {[] { Hand::press({500, 500}); }, [] { Hand::release(); }},
        {[] { UILoading::Open(0); }, [] { UILoading::Close(0); }},
        {[&] { dialog.object().active(true); }, [&] { dialog.object().active(false); }}};
    for (const auto& [begin, end] : moments) {
        begin(), player::frames(1);
        EXPECT_EQ(drawnBy(), 0);
        end(), player::frames(3);
        // drawnBy() set the counter to zero before the news, so this one drawing is the postponed
        // one: the news were kept, not dropped.
        EXPECT_EQ(page.drawn, 1) << "afterwards";
    }
}
