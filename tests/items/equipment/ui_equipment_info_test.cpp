/*
 * Drives the detail page of a piece of equipment through real clicks: a test opens the page,
 * usually on the wand that Pip wears, answers the dialogs and compares items, attributes and
 * labels with what the client holds afterwards. A fault handed to server.faults names the request
 * it hits, so it has to be added before the click that sends that request. Replies need frames to
 * arrive, which is why clicks are followed by a fixed number of frames or by waitFor. The loading
 * counter is shared by the whole client and has to return to zero after success and failure alike.
 */
#include "items/equipment/ui_equipment_info.h"

#include "core/caption.h"
#include "engine/tween/tween_place.h"
#include "items/item_consumer.h"
#include "lobby/lobby_mode.h"
#include "masterdata/refine_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "tests/support/road.h"
#include "ui/controls/ui_button.h"
#include "ui/counters/ui_change_stuff.h"
#include "ui/dialogs/ui_loading.h"

namespace {

constexpr int kWand = 30001, kKnife = 30021, kPip = 1001, kGold = 10004, kOil = 10031, kCandle = 10032;

struct UIEquipmentInfoTest : RoadTest {
    UIEquipmentInfoTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(), player::frames(150); }

    // The wand that Pip wears, and the page that shows it.
    static Shared<Asset> wand() {
        // Searched anew on each call, because a kept handle can go on showing the state before an
        // update. Only a worn wand matches, so once it is taken off this no longer finds it.
        return ClientData::instance->GetAssets(SerialDataInfo::Type::EQUIPMENT).find([](const auto& piece) {
            return piece->id == kWand && !piece->bindingAssetID.empty();
        });
    }
    static int amount(int item) { return ClientData::instance->GetItemAmount(item); }
    static int attribute(const char* key) { return wand()->GetAttribute(key); }
    // Fills the page for slot 0, the number that the callbacks are later expected to pass on.
    // Without an owner no callback is set.
    Ref<UIEquipmentInfo> open(const Shared<Asset>& piece, UIEquipmentInfo::Owner owner = {}) {
        const auto page = EquipmentData::GetInstance()->GetEquipDetailUI(piece->id);
        page->InitialForDetail(0, piece, std::move(owner));
        player::frames(30);
        return page;
    }
    // The 60 frames give the reply time to arrive and be shown. Tests that want to act while a
    // request is still under way use player::click instead.
    void answer(const char* button = "okBtn") {
        player::click(button);
        player::frames(60);
    }
    // Zero means that each rise of the counter was matched by a fall, also on the paths where a
    // request failed.
    void expectNothingBlocks() { EXPECT_EQ(UILoading::counterV0, 0); }
};

}  // namespace

TEST_F(UIEquipmentInfoTest, IsStrengthenedStepByStepUpToItsCap) {
    int told = 0;
    const auto page = open(wand(), {.refineCB = [&](const Shared<Asset>& piece, int slot) {
                               told++;
                               // told is raised first, so the first call expects 6 + 1 = 7 and the
                               // seventh 13: the owner is told only after the piece has changed.
                               EXPECT_EQ(piece->GetAttribute("enhance"), 6 + told);
                               EXPECT_EQ(slot, 0);
                           }});
    ASSERT_EQ(attribute("enhance"), 6);
    const int oil = amount(kOil), gold = amount(kGold);
    player::click("refineBtn");
    answer();
    // The label counts from one and the attribute from zero: enhance 7 reads "Lv. 8".
    EXPECT_EQ(page->levelLabel->text(), "Lv. 8");
    EXPECT_EQ(amount(kOil), oil - 4);
    EXPECT_EQ(amount(kGold), gold - 700);
    // The first step was made above, so these six go from 7 to 13. refineBtn is not clicked again,
    // which works only because the dialog stays open between steps.
    for (int level = 7; level < 13; level++) answer();
    EXPECT_EQ(attribute("enhance"), 13);
    EXPECT_EQ(told, 7);
    EXPECT_FALSE(isShown("okBtn")) << "there is no next step";
    EXPECT_FALSE(page->refineBtn->isEnabled());
    expectNothingBlocks();
}

TEST_F(UIEquipmentInfoTest, TheDialogStaysForTheNextStep) {
    open(wand());
    player::click("refineBtn");
    player::frames(30);
    // Fetched before the step, after 30 frames for the entrance to run out, so that the same tween
    // can be looked at again afterwards.
    const auto entrance =
        LobbyMode::GetShownUI<ItemConsumer>("2_lobby_itemConsume_enhance")->object().getInChildren<TweenScale>();
    player::click("okBtn");
    // Waits for the step itself and then a single frame: a tween started again by the reply would
    // still be running, whereas after a long fixed wait it might have ended unnoticed.
    ASSERT_TRUE(player::waitFor([] { return attribute("enhance") == 7; }));
    player::frames(1);
    EXPECT_FALSE(entrance->enabled()) << "it came in once more";
}

TEST_F(UIEquipmentInfoTest, TheButtonSaysWhatIsPaidFor) {
    open(wand());
    // One dialog serves both buttons. Breaking the limit comes first and last, so a caption left
    // over from strengthening would show up in the third round.
    const std::pair<const char*, const char*> cases[] = {
        {"limitBreakBtn", "Break limit"}, {"refineBtn", "Strengthen"}, {"limitBreakBtn", "Break limit"}};
    for (const auto& [button, says] : cases) {
        player::click(button), player::frames(30);
        EXPECT_EQ(LobbyMode::GetShownUI<ItemConsumer>("2_lobby_itemConsume_enhance")->action->text(), says);
        player::key(Key::Escape), player::frames(30);
    }
}

TEST_F(UIEquipmentInfoTest, SomePiecesStayAsTheyAre) {
    const auto page = open(wand());
    EXPECT_TRUE(isShown("refineBtn"));
    // The ids lie on both sides of the two ends of a range: 51501 and 51598 hide the button, their
    // neighbours 51500 and 51599 keep it.
    for (const int id : {51500, 51501, 51598, 51599}) {
        // The id is changed while the page is off, and switching it on again is what makes the
        // page decide about its buttons anew.
        page->object().active(false);
        page->id = id;
        page->object().active(true);
        EXPECT_EQ(isShown("refineBtn"), id == 51500 || id == 51599) << id;
    }
}

// --- Whatever the connection does, nothing is paid twice

namespace {
// A row of the table below: the button that opens the dialog, what one purchase costs, and a
// function that reads from the piece whatever this purchase changes, so one test body fits all of
// them.
struct Upgrade {
    const char* button;
    bool asksAgain;  // a question after OK
    int item, price;
    std::string (*result)(const Asset& piece);  // the same until it has worked
};
// Joins all keys and values into one string. Comparing two such strings shows that something
// changed without the test having to know which attribute it was.
std::string attributes(const Asset& piece) {
    std::string all;
    for (const auto& [key, value] : piece.attribute) all += key + toText(value) + " ";
    return all;
}
// GoogleTest finds this through the argument's namespace and prints the button's name when it
// reports a parameter.
std::ostream& operator<<(std::ostream& out, const Upgrade& upgrade) { return out << upgrade.button; }
// Limit and rarity are fields of the asset and not entries in its attributes, so these two rows
// bring their own reader.
const Upgrade kUpgrades[] = {
    {"refineBtn", false, kOil, 4, attributes},
    {"refineBonusBtn", false, kCandle, 4, attributes},
    {"limitBreakBtn", false, kOil, 15, [](const Asset& piece) { return toText(piece.limit); }},
    {"rareUpBtn", false, kOil, 30, [](const Asset& piece) { return toText(piece.rare); }},
    {"customizeBtn", true, kCandle, 4, attributes},
    {"customizeClearBtn", false, kOil, 5, attributes},
};
}  // namespace

// The fixture is already a test class through its base, so only the parameter interface is added
// here.
struct UpgradeTest : UIEquipmentInfoTest, testing::WithParamInterface<Upgrade> {
    // The frames come after the last click, because where a second question follows, OK alone
    // sends nothing yet.
    void agree() {
        player::click("okBtn");
        if (GetParam().asksAgain) player::click("ButtonYes");
        player::frames(60);
    }
};
// The button's name becomes part of the test's name, so it has to be unique in the table and
// consist of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, UpgradeTest, testing::ValuesIn(kUpgrades),
                         [](const auto& info) { return std::string(info.param.button); });

TEST_P(UpgradeTest, IsPaidOnceWhateverTheConnectionDoes) {
    const auto& [button, asksAgain, item, price, result] = GetParam();
    open(wand(), {});
    const int before = amount(item);
    const std::string old = result(*wand());
    player::click(button);
    // First a plain refusal: the server changes nothing, its text is shown, and the dialog behind
    // the message has to remain usable for the next agree().
    server.faults.add("refuse=-1:Not today.@DoAction");
    agree();
    EXPECT_NE(message().find("Not today."), std::string::npos) << message();
    answer("ButtonOK");
    EXPECT_EQ(amount(item), before);
    EXPECT_EQ(result(*wand()), old);

    server.faults.add("half@DoAction");  // the dialog is ready for another try
    agree();
    answer("ButtonOK");
    // before was read ahead of both tries, so a single price covers them together: for refineBtn 4
    // oil are gone, neither 0 nor 8. As the reply was lost, the client must have learned this by
    // asking the server again.
    EXPECT_EQ(amount(item), before - price);
    EXPECT_NE(result(*wand()), old) << "it was done, though nobody heard of it";
    expectNothingBlocks();
}

TEST_F(UIEquipmentInfoTest, AfterEveryFailureItShowsWhatTheServerHas) {
    const auto page = open(wand(), {});
    player::click("refineBtn");
    for (const char* fault : {"status=500", "empty", "null", "broken", "garbled"}) {
        SCOPED_TRACE(fault);
        const int oil = amount(kOil), level = attribute("enhance");
        server.faults.add(Text(fault) + "@DoAction");
        answer();
        // The condition does work of its own: it dismisses a message as soon as there is one, and
        // holds only when none is left to click and nothing is loading.
        EXPECT_TRUE(player::waitFor([] { return !player::tryClick("ButtonOK") && UILoading::counterV0 == 0; }));
        player::frames(60);
        // Whether the step was made depends on the fault. Required is only that both sides agree:
        // the oil is unchanged exactly when the level is.
        EXPECT_EQ(amount(kOil) == oil, attribute("enhance") == level);
        EXPECT_EQ(page->levelLabel->text(), "Lv. " + toText(attribute("enhance") + 1));
        // Even if all five rounds took effect, the level would go from 6 to 11 and stay below the
        // cap of 13, so a next step has to be on offer.
        EXPECT_TRUE(isShown("okBtn")) << "ready for another try";
    }
    // Unlike -1, which leaves the dialog open, this refusal closes the dialog and the page and
    // leads back to the hall.
    server.faults.add("refuse=-2:Back to the hall.@DoAction");
    answer(), answer("ButtonOK");
    EXPECT_FALSE(page->object().active());
    EXPECT_FALSE(isShown("okBtn"));
    EXPECT_TRUE(isShown("hallRoot"));
}

TEST_F(UIEquipmentInfoTest, ARefusedStepIsAskedForAgainBeforeAnythingElse) {
    open(wand(), {});
    player::click("refineBtn");
    server.faults.add("refuse=-1:Not today.@DoAction");
    answer();
    // Added after the refusal, so it slows the fetch of user data that follows ButtonOK. That
    // leaves time to press Escape and another button before the data is back.
    server.faults.add("slow=1@GetUserData");
    player::click("ButtonOK");
    player::key(Key::Escape), player::frames(10);
    EXPECT_FALSE(player::tryClick("limitBreakBtn")) << "the next OK would pay for the old question";
    EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
    // okBtn is pressed without opening the dialog again: the Escape during the fetch must not have
    // closed it.
    answer();
    EXPECT_EQ(attribute("enhance"), 7);
}

TEST_F(UIEquipmentInfoTest, AForcedReLoginCostsNothing) {
    open(wand(), {});
    const int oil = amount(kOil);
    player::click("refineBtn");
    server.faults.add("error=801@DoAction");
    player::click("okBtn");
    ASSERT_TRUE(player::waitFor([] { return isIn("80_ForceReLogin"); }));
    player::click("ok");
    // The login leads back over the same road as in the fixture. The old page and asset belong to
    // the session before, so both are fetched anew below.
    reachStart(), reachLobby(), player::frames(150);
    EXPECT_EQ(amount(kOil), oil);
    open(wand(), {});
    player::click("refineBtn");
    answer();
    EXPECT_EQ(amount(kOil), oil - 4);
    expectNothingBlocks();
}

TEST_F(UIEquipmentInfoTest, APriceTellsWhereItIsFoundAndTheDialogWaits) {
    open(wand(), {});
    // From here the price entry in the dialog opens the guide above it. One Escape may close only
    // the guide, and the following answer() proves that the dialog underneath still works.
    answer("refineBtn");
    const auto dialog = LobbyMode::instance->GetUI("prefab", "ItemConsumerEnhance");
    player::click(dialog->getInChildren<UIChangeStuff>()->object());
    player::frames(60);
    EXPECT_TRUE(LobbyMode::instance->GetUI("prefab", "SpeedAccess")->active());
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(isShown("okBtn"));
    answer();
    EXPECT_EQ(attribute("enhance"), 7);
}

TEST_F(UIEquipmentInfoTest, ALateAnswerFindsNobodyImpatient) {
    const auto page = open(wand(), {});
    const int oil = amount(kOil);
    player::click("refineBtn");
    server.faults.add("slow=2@DoAction");
    player::click("okBtn");
    // These 25 frames fall into the two seconds of waiting. tryClick is used because the button
    // may be out of reach, and neither the repeated OK nor Escape may have an effect.
    for (int i = 0; i < 5; i++) {
        player::tryClick("okBtn");
        player::key(Key::Escape);
        player::frames(5);
    }
    EXPECT_TRUE(player::waitFor([] { return attribute("enhance") == 7; }));
    player::frames(30);
    // Five more presses, yet only one step of 4 oil is paid.
    EXPECT_EQ(amount(kOil), oil - 4);
    expectNothingBlocks();
    player::key(Key::Escape);
    player::frames(10);
    EXPECT_TRUE(page->object().active()) << "first the dialog closes";
    player::key(Key::Escape);
    player::frames(10);
    EXPECT_FALSE(page->object().active());
}

TEST_F(UIEquipmentInfoTest, IsTakenOffAndTellsItsOwner) {
    // The checks inside the callback would pass unnoticed if it were never called; this flag makes
    // sure that it was.
    bool isTold = false;
    open(wand(), {.unbindCB = [&](const Shared<Asset>& piece, int slot) {
             isTold = true;
             EXPECT_TRUE(piece->bindingAssetID.empty());
             EXPECT_EQ(slot, 0);
         }});
    EXPECT_TRUE(isShown("worn"));
    answer("unbindBtn");
    EXPECT_TRUE(isTold);
    EXPECT_FALSE(isShown("worn"));
    EXPECT_FALSE(isShown("unbindBtn"));
    // The bond is kept on both sides, so the card's own slot reference has to be cleared along
    // with the piece's bindingAssetID.
    const auto pip = ClientData::instance->myCards.find([](const auto& card) { return card->id == kPip; });
    EXPECT_TRUE(pip->reference.get("weaponslot@0").empty());
}

TEST_F(UIEquipmentInfoTest, IsBlessedAgainAndAgainForOnePriceEach) {
    constexpr int kGem = 10001;
    // Changes only the client's copy, and has to happen before the page opens, so that the dialog
    // shows its text for a piece without a blessing.
    for (const char* blessing : {"buildID", "buildID_suffix"}) wand()->attribute.set(blessing, 0);
    open(wand(), {});
    const int gems = amount(kGem);
    answer("refreshBuildBtn");
    EXPECT_EQ(LobbyMode::GetShownUI<ItemConsumer>("2_lobby_itemConsume_regacha")->MsgLabel[0]->text(),
              "Not blessed yet");
    // One lost and one late reply. Each round is charged once, 10 gems, which makes the 20
    // expected below; a repeated request would show as 30 or more.
    for (const char* fault : {"half@DoAction", "slow=1@DoAction"}) {
        server.faults.add(fault);
        answer(), answer("ButtonYes");
        // The lost reply brings up a message and the late one need not, so the wait copes with
        // both.
        EXPECT_TRUE(player::waitFor([] { return !player::tryClick("ButtonOK") && UILoading::counterV0 == 0; }));
        player::frames(60);
    }
    EXPECT_EQ(amount(kGem), gems - 20);
    EXPECT_TRUE(isShown("okBtn"));
}

TEST_F(UIEquipmentInfoTest, EngravingsFillUpAreRedoneAndCleared) {
    const auto page = open(wand(), {});
    player::click("customizeBtn");
    player::click("okBtn");
    answer("ButtonYes");
    // A single purchase leads to the second grade, and with that the button is switched off.
    EXPECT_TRUE(wand()->IsAttributeExists("customize_grade_2"));
    EXPECT_FALSE(isShown("okBtn")) << "both are taken";
    EXPECT_FALSE(page->customizeBtn->isEnabled());

    const int candles = amount(kCandle);
    // The page no longer offers this, so the request is sent past it to see that the server
    // refuses by itself and takes no candles.
    ServerAPI::DoAction("equip", "customize", wand()->assetID, nullptr, {{"customize_times", 2}}, [](const auto&) {});
    player::frames(30);
    EXPECT_EQ(amount(kCandle), candles) << "the server engraves no place twice";

    const int oil = amount(kOil);
    player::click("customizeReDoBtn");
    player::frames(30);
    player::click("000001");  // the second one
    answer();
    EXPECT_EQ(amount(kOil), oil - 6);
    // The dialog for redoing stays open after its OK and has to be closed before the page's next
    // button can be clicked.
    player::key(Key::Escape);
    player::frames(10);

    player::click("customizeClearBtn");
    answer();
    EXPECT_FALSE(wand()->IsAttributeExists("customize_grade_1"));
    EXPECT_FALSE(isShown("okBtn"));
    EXPECT_FALSE(page->customizeClearBtn->isEnabled());
}

TEST_F(UIEquipmentInfoTest, SomeStepsAreFree) {
    // The type is read from the wand's own data, so the row below applies to it. That row names no
    // item and no price, and it has to be in place before the page opens.
    const int type = EquipmentData::GetInstance()->GetDataInfo(kWand)->refineType_customize;
    RefineData::GetInstance()->SetDataInfo(format(R"([{"type":{0},"enhanceValue":2}])", type));
    open(wand(), {});
    EXPECT_TRUE(isShown("hint_customize"));
    player::click("customizeBtn"), player::frames(30);
    EXPECT_TRUE(isShown("okBtn"));
}

TEST_F(UIEquipmentInfoTest, WhatOneDoesNotOwnIsOnlyLookedAt) {
    // Only an id is given and no asset, so the page can show values but has nothing to strengthen,
    // bless or take off.
    LobbyMode::ShowProfile(kWand, nullptr, nullptr, nullptr);
    player::frames(30);
    EXPECT_TRUE(isShown("levelLabel"));
    for (const char* button : {"refineBtn", "customizeBtn", "refreshBuildBtn", "unbindBtn"})
        EXPECT_FALSE(isShown(button)) << button;
}

TEST_F(UIEquipmentInfoTest, ALimitThatTakesACopyTakesTheChosenOne) {
    // The predicate marks what is to be left out, so knives remain. As a lambda it counts afresh
    // on each call.
    const auto knives = [] {
        return ClientData::instance->GetAssetForSpecifyFilter([](const auto& piece) { return piece->id != kKnife; });
    };
    const int before = knives().count();
    ASSERT_GT(before, 1);
    const auto worn = knives().find([](const auto& knife) { return !knife->bindingAssetID.empty(); });
    // The id is kept by itself because the client holds a new object under it after the update.
    const Text id = worn->assetID;
    open(worn, {});
    EXPECT_TRUE(isShown("hint_limitBreak"));
    answer("limitBreakBtn");
    // OK without a chosen copy must not use one up on its own; tryClick, because the button may
    // not accept a click at all.
    player::tryClick("okBtn");
    player::frames(30);
    EXPECT_EQ(knives().count(), before) << "none is chosen yet";
    answer("emptySelectEquip");
    const auto tile = LobbyMode::instance->GetUI("prefab", "UIAssetPanel")->getInChildren<UITemplateCard>();
    const Text chosen = tile->thisAsset->assetID;
    player::click(tile->object());
    player::frames(60);
    answer();
    EXPECT_EQ(knives().count(), before - 1);
    EXPECT_FALSE(ClientData::instance->myAssets.contains(chosen));
    // worn still shows the limit from before, so the piece now stored under the same id has to be
    // one above it.
    EXPECT_EQ(ClientData::instance->GetAsset(id)->limit, worn->limit + 1);
}

TEST_F(UIEquipmentInfoTest, WhatSomebodyWearsIsTheLastCopyAndUsedUpOnlyWhenAsked) {
    // Taken once, so unlike the lambda in the test above this list does not follow later changes.
    const auto knives =
        ClientData::instance->GetAssetForSpecifyFilter([](const auto& piece) { return piece->id != kKnife; });
    const auto worn = knives.find([](const auto& piece) { return !piece->bindingAssetID.empty(); });
    open(knives.find([](const auto& piece) { return piece->bindingAssetID.empty(); }));
    answer("limitBreakBtn"), answer("emptySelectEquip");
    std::vector<UITemplateCard*> tiles;
    // Tiles that are hidden or carry no piece are skipped; only what the player can see is
    // counted.
    LobbyMode::instance->GetUI("prefab", "UIAssetPanel")->eachInChildren<UIEquipmentInfo>([&](auto& tile) {
        if (tile.object().isActiveInScene() && tile.thisAsset) tiles.push_back(&tile);
    });
    // One fewer than all knives: the piece being improved is not offered as its own material.
    ASSERT_EQ(int(tiles.size()), knives.count() - 1);
    ASSERT_EQ(tiles.back()->thisAsset->assetID, worn->assetID);
    player::click(tiles.back()->object());
    player::frames(30);
    // The question names the wearer. After ButtonNo the worn piece must not count as chosen, so
    // the OK below may not use it up.
    EXPECT_NE(message().find("Nori"), std::string::npos) << message();
    answer("ButtonNo");
    player::tryClick("okBtn"), player::frames(60);
    EXPECT_TRUE(ClientData::instance->myAssets.contains(worn->assetID));

    const Text other = knives.find([](const auto& piece) { return piece->bindingAssetID.empty(); })->assetID;
    // The lock has to reach the server before the request below, which goes past the panel to see
    // that the server itself refuses a locked piece.
    outcomeOf([&](auto reply) { ServerAPI::LockAssets("Asset", {New<AssetLocker>(worn->assetID, true)}, reply); });
    const auto reply = outcomeOf(
        [&](auto reply) { ServerAPI::DoAction("equip", "limitbreak", other, worn->assetID, nullptr, reply); });
    EXPECT_NE(reply->Result.find("-1"), std::string::npos) << "the server uses up nothing locked: " << reply->Result;
}
