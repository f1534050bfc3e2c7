/*
 * Works through the bag's gear list and the selector that opens over it: selling, locking,
 * improving, choosing one piece and buying room. sellButton and lockButton open the selector with
 * different purposes; pieces are then chosen and confirmed with sellOkButton or okButton. After
 * each action the tests compare what the client owns, what the list shows and which piece is
 * displayed beside it, as these can drift apart. Ids are copied out before a piece is sold,
 * because afterwards it can be looked up neither in the client's assets nor in the list.
 */
#include "core/caption.h"
#include "items/equipment/ui_equipment_info.h"
#include "items/equipment_list/ui_asset_panel_overwrite_click.h"
#include "lobby/lobby_mode.h"
#include "masterdata/equipment_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "shop/storage_size.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

using Pieces = UIAssetPanel::Pieces;

// The bag's gear and the selector over it, as a player taps them.
struct EquipmentListTest : RoadTest {
    EquipmentListTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        player::click("bag");
        player::click("gear");
        // The ASSERT_ macros return from the function, which a constructor does not allow, so a
        // failed wait is only recorded here.
        EXPECT_TRUE(player::waitFor([] { return isShown("lockButton"); }));
    }
    template <class T = UIAssetPanel>
    static Ref<T> page(const char* name) {
        return LobbyMode::instance->GetUI("prefab", name)->get<T>();
    }
    static Ref<UIAssetPanel> selector() { return page("UIAssetPanel"); }
    static Ref<UIAssetPanelOverwriteClick> bag() {
        return page<UIAssetPanelOverwriteClick>("UIAssetPanelOverwriteClick");
    }
    static int owned() { return ClientData::instance->GetEquipListByType("Equip_isEquipment").count(); }
    static int count(const Pieces& pieces, const std::function<bool(const Shared<Asset>&)>& test) {
        return int(std::ranges::count_if(pieces.items(), test));
    }
    // Sets the filter directly, without its dialog; the refresh then makes the list apply it. An
    // empty list of filters shows everything again.
    static void filter(UIAssetPanel& list, List<Text> filters) {
        list.sfoHint->filterList = std::move(filters);
        list.RefreshAssetsCB();
    }
    static void answer(const char* button) {
        player::click(button);
        player::frames(60);
    }
    // Returns null when no row shows the piece, which the tests use to prove that it has left the
    // list. Each row has to carry a tile with a piece.
    static Ref<UIEquipmentInfo> tileOf(const Ref<UIAssetPanel>& list, const Text& assetID) {
        for (const auto& row : list->scrollView->GetObjects())
            if (const auto tile = row->object().get<UIEquipmentInfo>(); tile->thisAsset->assetID == assetID)
                return tile;
        return nullptr;
    }
    // The frames between press and release are what turns the touch into a hold; the frames after
    // it let the opened page appear.
    static void hold(const Ref<UIAssetPanel>& list, const Text& assetID) {
        Hand::press(Hand::placeOf(tileOf(list, assetID)->object())), player::frames(60), Hand::release();
        player::frames(30);
    }
    // Calls the tile's handler directly instead of going through the pointer, so the tile need not
    // be scrolled into view, but it must exist in the selector.
    static void tap(const Shared<Asset>& piece) { tileOf(selector(), piece->assetID)->ClickThis(); }
};

bool isWorn(const Shared<Asset>& piece) { return !piece->bindingAssetID.empty(); }
bool isLocked(const Shared<Asset>& piece) { return piece->isLocked; }

}  // namespace

TEST_F(EquipmentListTest, SellsAllButWhatIsWornOrLocked) {
    const Pieces before = ClientData::instance->GetEquipListByType("Equip_isEquipment");
    // A piece that is both worn and locked counts once, so this is exactly the number that may be
    // left after selling everything.
    const int stay = count(before, [](const auto& piece) { return isWorn(piece) || isLocked(piece); });
    ASSERT_GT(stay, 1);
    answer("sellButton");
    player::tryClick("sellOkButton");
    EXPECT_EQ(message(), "") << "nothing is chosen yet";
    answer("selectAllButton"), answer("sellOkButton");
    EXPECT_FALSE(message().empty()) << "it asks first";
    answer("ButtonNo");
    EXPECT_EQ(owned(), before.count());

    // The refusal must leave both the pieces and the choice alone: the next sale is confirmed
    // without pressing selectAllButton again.
    server.faults.add("refuse=-5@DoAction");
    answer("sellOkButton"), answer("ButtonYes"), answer("ButtonOK");
    EXPECT_EQ(owned(), before.count());
    EXPECT_EQ(UILoading::counterV0, 0);

    answer("sellOkButton"), answer("ButtonYes");
    EXPECT_EQ(owned(), stay);
    EXPECT_EQ(bag()->listedPieces().count(), stay);
    // The piece shown beside the list may have been among those sold, so it has to be replaced by
    // one that is still owned.
    EXPECT_TRUE(ClientData::instance->myAssets.contains(bag()->subInfo->thisAsset->assetID));
    // The reward may be on screen already or still be waiting in the list; both are accepted, as
    // this depends on timing.
    EXPECT_TRUE(isShown("UIRewardRes") || !ClientData::instance->rewardList.empty());
}

TEST_F(EquipmentListTest, TheChosenPieceGetsBetterAndIsSoldBesideTheList) {
    const Text sword =
        bag()->listedPieces().find([](const auto& piece) { return !isWorn(piece) && !isLocked(piece); })->assetID;
    tileOf(bag(), sword)->ClickThis();
    answer("refineBtn"), answer("okBtn");
    // The caption takes the attribute plus one, as on the detail page. The tile in the list has to
    // follow the improvement made beside it.
    const std::string level =
        Caption::Get("2_equip_level_type_1", ClientData::instance->GetAsset(sword)->GetAttribute("enhance") + 1);
    EXPECT_EQ(tileOf(bag(), sword)->levelLabel->text(), level);
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_TRUE(isShown("lockButton")) << "only the dialog closes";

    // lockBtn is a switch: this press locks the piece, and the one before the real sale below
    // unlocks it again.
    answer("lockBtn");
    player::tryClick("sellBtn");
    player::frames(60);
    EXPECT_TRUE(ClientData::instance->myAssets.contains(sword)) << "what is locked stays";
    answer("lockBtn"), answer("sellBtn");
    EXPECT_FALSE(ClientData::instance->myAssets.contains(sword));
    EXPECT_FALSE(tileOf(bag(), sword));
    EXPECT_TRUE(ClientData::instance->myAssets.contains(bag()->subInfo->thisAsset->assetID)) << "the next one is shown";
    EXPECT_TRUE(isShown("refineBtn"));

    // After the sale another piece has moved under the same button. A second tap must not sell it;
    // only after a tile is picked does sellBtn work again.
    const int left = owned();
    player::tryClick("sellBtn"), player::frames(60);
    EXPECT_EQ(owned(), left) << "the second tap was meant for the first piece";
    const Text next =
        bag()->listedPieces().find([](const auto& piece) { return !isWorn(piece) && !isLocked(piece); })->assetID;
    player::click(tileOf(bag(), next)->object());
    answer("sellBtn");
    EXPECT_FALSE(ClientData::instance->myAssets.contains(next));
}

TEST_F(EquipmentListTest, WhatSomebodyWearsIsNotSoldByASingleTap) {
    // Not locked, because a lock alone would already prevent the sale and hide whether the
    // question for worn pieces works.
    const Text id =
        bag()->listedPieces().find([](const auto& piece) { return isWorn(piece) && !isLocked(piece); })->assetID;
    player::click(tileOf(bag(), id)->object());
    // A piece that nobody wears is sold without a question; here ButtonNo has to keep it and only
    // ButtonYes lets it go.
    answer("sellBtn"), answer("ButtonNo");
    EXPECT_TRUE(ClientData::instance->myAssets.contains(id));
    answer("sellBtn"), answer("ButtonYes");
    EXPECT_FALSE(ClientData::instance->myAssets.contains(id));
}

TEST_F(EquipmentListTest, AHeldTileOpensItsPageAndTheListHearsOfTheSale) {
    const auto piece = bag()->listedPieces().find([](const auto& piece) { return !isWorn(piece) && !isLocked(piece); });
    const Text id = piece->assetID;
    // The page opens over the selector, so the first Escape returns to the selector and only the
    // second to the bag.
    answer("lockButton"), hold(selector(), id);
    EXPECT_TRUE(page<UIEquipmentInfo>("UIEquipmentInfo")->object().active());
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(selector()->object().active());
    EXPECT_FALSE(piece->isLocked) << "held is not tapped";
    player::key(Key::Escape), player::frames(30);
    hold(bag(), id);
    // Sold from the page that the hold opened: the page has to close by itself, and the bag below
    // has to drop the tile although the sale was not made there.
    answer("sellBtn");
    EXPECT_FALSE(page<UIEquipmentInfo>("UIEquipmentInfo")->object().active());
    EXPECT_FALSE(tileOf(bag(), id));
    EXPECT_EQ(bag()->listedPieces().count(), owned());
}

TEST_F(EquipmentListTest, AHeldPieceTakesACopyAndTheChoiceBelowStays) {
    answer("lockButton"), filter(*selector(), {"RARE_1"});
    // Works on a copy, so that taking out the worn pieces does not change the selector's own list.
    const Pieces knives = selector()->listedPieces().copy();
    knives.removeIf(isWorn);
    const Text knife = knives[0]->assetID, copy = knives[1]->assetID;
    hold(selector(), knife);
    answer("limitBreakBtn"), answer("emptySelectEquip");
    // The copy is picked in a second panel above the selector, so that the choice and purpose of
    // the one below are not overwritten.
    player::click(tileOf(page("UIAssetPanelOver"), copy)->object());
    answer("okBtn");
    EXPECT_EQ(ClientData::instance->GetAsset(knife)->limit, 1);
    EXPECT_FALSE(ClientData::instance->myAssets.contains(copy));
    for (int i = 0; i < 2; i++) player::key(Key::Escape), player::frames(30);  // the dialog, and the piece's page
    EXPECT_FALSE(tileOf(selector(), copy));
    // If the upper panel had replaced the purpose of this one, okButton would not lock the knife.
    answer("selectAllButton"), answer("okButton");
    EXPECT_TRUE(ClientData::instance->GetAsset(knife)->isLocked) << "it is still about locks";
}

TEST_F(EquipmentListTest, WhatWentOnAnotherDeviceLeavesTheListWithTheRefusal) {
    const Text gone =
        bag()->listedPieces().find([](const auto& piece) { return !isWorn(piece) && !isLocked(piece); })->assetID;
    player::click(tileOf(bag(), gone)->object());
    // Sent straight to the server, so the client still lists the piece and learns of the sale only
    // through the refusal of the next step.
    call("DoAction", {{"assetType", "equip"}, {"action", "sell"}, {"assetID", gone}});
    answer("refineBtn"), answer("okBtn"), answer("ButtonOK");
    EXPECT_FALSE(tileOf(bag(), gone));
    EXPECT_NE(bag()->subInfo->thisAsset->assetID, gone);
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(EquipmentListTest, ASaleLeavesOutWhatWasLockedMeanwhile) {
    answer("sellButton"), answer("selectAllButton");
    // Both belong to the full choice made just before: one will be locked here, the other sold
    // behind the client's back.
    const Text locked = selector()->listedPieces()[0]->assetID, gone = selector()->listedPieces()[1]->assetID;
    hold(selector(), locked);
    answer("lockBtn");
    player::key(Key::Escape), player::frames(30);
    // While selling, the selector does not offer locked pieces, so the lock set on the page has to
    // take this one out of the choice as well.
    EXPECT_FALSE(tileOf(selector(), locked));

    call("DoAction", {{"assetType", "equip"}, {"action", "sell"}, {"assetID", gone}});  // on another device
    // The client has not heard of the other sale yet, so this number still includes the piece that
    // is gone.
    const int before = owned();
    // This try still names the missing piece and is refused. Dismissing the message drops it from
    // the choice, so the next try succeeds with the rest.
    answer("sellOkButton"), answer("ButtonYes");
    EXPECT_FALSE(message().empty());
    answer("ButtonOK");
    EXPECT_FALSE(tileOf(selector(), gone));
    answer("sellOkButton"), answer("ButtonYes");
    // One fewer would be explained by the piece sold elsewhere; only a number below that shows
    // that this sale went through.
    EXPECT_LT(owned(), before - 1);
    EXPECT_TRUE(ClientData::instance->myAssets.contains(locked));
}

TEST_F(EquipmentListTest, AfterALostReplyNobodySellsTwice) {
    const int before = owned();
    answer("sellButton"), answer("selectAllButton");
    // The server sells the pieces but its reply is lost, so the lower count can only come from
    // data fetched afterwards.
    server.faults.add("half@DoAction");
    answer("sellOkButton"), answer("ButtonYes"), answer("ok");
    EXPECT_LT(owned(), before) << "the server has sold them";
    EXPECT_EQ(bag()->listedPieces().count(), owned());
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(EquipmentListTest, LocksOnlyWhatIsInSight) {
    // Counts over all gear and not just the filtered list, to notice a lock that changes out of
    // sight.
    const auto locked = [] { return count(ClientData::instance->GetEquipListByType("Equip_isEquipment"), isLocked); };
    const int before = locked();
    answer("lockButton");
    filter(*selector(), {"RARE_1"});
    // With nothing locked in view, choosing all adds exactly as many locks as there are pieces
    // listed.
    ASSERT_EQ(count(selector()->listedPieces(), isLocked), 0);
    const int common = selector()->listedPieces().count();
    ASSERT_GT(common, 1);
    answer("selectAllButton"), answer("okButton");
    EXPECT_EQ(locked(), before + common);

    filter(*selector(), kEmpty);
    answer("okButton");
    EXPECT_EQ(locked(), before + common) << "a change of the filter unlocks nothing";
    // Pieces that are locked already come up as chosen, so a tap on one takes it out of the choice
    // and okButton then unlocks it.
    tap(selector()->listedPieces().find(isLocked));
    answer("okButton");
    EXPECT_EQ(locked(), before + common - 1);
}

TEST_F(EquipmentListTest, OnePieceEndsTheChoice) {
    const Pieces all = ClientData::instance->GetEquipListByType("Equip_isEquipment");
    // Neither an id nor "none", so a callback that never came can be told apart from an empty
    // choice.
    std::string chosen = "-";
    const auto choose = [&](const Pieces& already) {
        const auto selector = UIAssetPanel::OpenEquipSelector();
        // With a limit of one there is nothing to collect: the first tap reports the piece and
        // closes the selector without an OK.
        selector->Setup(
            all, "EquipSelect", 1, already,
            [&](const Pieces& pieces) { chosen = pieces.empty() ? "none" : pieces[0]->assetID; }, true);
        player::frames(30);
    };
    choose(kEmpty);
    EXPECT_FALSE(isShown("removeOneButton") || isShown("footLine"));
    tap(all[2]);
    EXPECT_EQ(chosen, all[2]->assetID);
    EXPECT_FALSE(selector()->object().active());
    // The button for removing appears when a piece is passed in as already chosen; it reports an
    // empty list, which the callback turns into "none".
    choose({all[2]});
    answer("removeOneButton");
    EXPECT_EQ(chosen, "none");
    choose({all[2]});
    player::key(Key::Escape);
    player::frames(30);
    EXPECT_FALSE(selector()->object().active());
    EXPECT_EQ(chosen, "none") << "going back chooses nothing";
}

TEST_F(EquipmentListTest, RoomGrowsForGemsUntilItIsFull) {
    const int room = StorageSize::maxsize_equip(), gems = ClientData::instance->GetAmount(10001);
    // One purchase adds 10 places for 30 gems, and the number in the bag has to follow at once.
    answer("addSize"), answer("actionButton");
    EXPECT_EQ(StorageSize::maxsize_equip(), room + 10);
    EXPECT_EQ(bag()->holdingNumber->maxLabel->text(), toText(room + 10));
    EXPECT_EQ(ClientData::instance->GetAmount(10001), gems - 30);
    // The purchase is made but its reply is lost. The room is then 10 + 10 above the start, and
    // the dialog closes instead of offering the same step again.
    server.faults.add("half@UseItem");
    answer("addSize"), answer("actionButton"), answer("ButtonOK");
    EXPECT_FALSE(isShown("actionButton")) << "nobody buys twice what the server has sold";
    EXPECT_EQ(bag()->holdingNumber->maxLabel->text(), toText(room + 20));
    // Set on the client's copy only, to reach the last extension without buying each one; addSize
    // then no longer leads to a purchase.
    ClientData::instance->myProfile->attribute.set("expandAssetTimes", 10);
    answer("addSize");
    EXPECT_FALSE(isShown("actionButton"));
}
