/*
 * Plays the kettle page from the bag: choose a thing, set the amount, confirm, and compare what
 * the client holds before and after. Server faults are armed just before the tap they should hit,
 * so one test can follow a refusal with a success on the same page. The recipe tests instead
 * change client data and check that the page offers no way to add more.
 */
#include "items/merge_panel.h"

#include "lobby/lobby_mode.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "tests/support/road.h"
#include "ui/tiles/ui_template_card.h"

namespace {

constexpr int kFeather = 10731, kCandle = 10733, kMedal = 10734;  // three, two; there is no recipe for medals

struct MergePanelTest : RoadTest {
    MergePanelTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        answer("bag"), answer("kettle");
    }
    static void answer(const char* button) {
        player::click(button);
        player::frames(60);
    }
    // Fetched anew on each call, so no reference to the page is kept between steps.
    static Ref<MergePanel> page() { return LobbyMode::instance->GetUI("prefab", "MergePanel")->get<MergePanel>(); }
    // The id must be among the listed tiles, since the found row is used without a check.
    static void choose(int id) {
        const auto tile = page()->scrollView->GetObjects().find(
            [id](const auto& row) { return row->object().template get<UITemplateCard>()->id == id; });
        tile->object().get<UITemplateCard>()->ClickThis();
        player::frames(30);
    }
    static int feathers() { return ClientData::instance->GetItemAmount(kFeather); }
};

}  // namespace

TEST_F(MergePanelTest, ThingsBecomeSurprises) {
    const int before = feathers();
    choose(kFeather);
    answer("plusBtn");
    // Feathers go in by threes: the choice starts with 3, and one press of plus makes 3 + 3 = 6.
    EXPECT_EQ(page()->usedLabel->text(), "6");
    server.faults.add("refuse=-5@Gacha");
    // ButtonOK closes the refusal. The chosen feathers and their amount remain, so the next
    // attempt needs no new choice.
    answer("mergeButton"), answer("ButtonYes"), answer("ButtonOK");
    EXPECT_EQ(feathers(), before);
    answer("mergeButton"), answer("ButtonYes");
    EXPECT_EQ(feathers(), before - 6) << "the choice stays";
    EXPECT_FALSE(ClientData::instance->rewardList.empty());
    EXPECT_TRUE(isShown("prefab_KettleSteam")) << "feathers take a while";
    answer("ok");
    EXPECT_FALSE(isShown("prefab_KettleSteam"));
    choose(kCandle);
    answer("mergeButton"), answer("ButtonYes");
    EXPECT_FALSE(isShown("prefab_KettleSteam"));
    answer("ok");
    EXPECT_TRUE(isShown("mergeButton"));
    // Reads the amount printed on the feather tile of the bag, not the client data, to prove that
    // the page underneath was redrawn. Without such a tile it gives "none", which cannot equal a
    // number.
    const auto inTheBag = [] {
        for (const auto& row :
             LobbyMode::instance->GetUI("prefab", "ItemPanel")->get<ItemPanel>()->scrollView->GetObjects())
            if (const auto tile = row->object().get<UITemplateCard>(); tile->id == kFeather)
                return tile->stuffAmount->text();
        return Text("none");
    };
    EXPECT_EQ(inTheBag(), toText(feathers())) << "the page below tells what is left";

    // Cooked, though the reply is lost.
    const int candles = ClientData::instance->GetItemAmount(kCandle);
    server.faults.add("half@Gacha");
    answer("mergeButton"), answer("ButtonYes"), answer("ok");
    // Plus was not pressed, so one portion of two candles is gone.
    EXPECT_EQ(ClientData::instance->GetItemAmount(kCandle), candles - 2);
    EXPECT_TRUE(isShown("mergeButton"));
    EXPECT_FALSE(ServerRequest::isAsking(page()->object())) << "it would hide the next time until an answer comes";
}

TEST_F(MergePanelTest, WithoutARecipeNothingGoesIn) {
    // Set before the choice, because the page looks at the recipe when a thing is chosen.
    ItemData::GetInstance()->GetDataInfo(kMedal)->param1 = 999;
    choose(kMedal);
    EXPECT_FALSE(isShown("plusBtn"));
    player::tryClick("mergeButton");
    player::frames(30);
    // An empty message means the tap led neither to a question nor to an error.
    EXPECT_EQ(message(), "");
}

TEST_F(MergePanelTest, ARecipeThatIsGoneTakesNothing) {
    choose(kFeather);
    // The list is emptied after the feather was chosen, so it is the press of plus that has to
    // notice the loss.
    ClientData::instance->gachaList = kEmpty;
    answer("plusBtn");
    EXPECT_FALSE(isShown("plusBtn"));
}
