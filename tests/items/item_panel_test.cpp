/*
 * Checks the ways that lead to an item, the bag with its tabs and filter, and the dialog in which
 * cards read books for experience. Some tests ask the master data directly, others click through
 * the lobby. Data changed in the client shows once a page is opened again, while amounts changed
 * in the server's records reach the client only through a new login or a fetch. Where a request is
 * refused or its reply lost, the books left have to match what the server used up.
 */
#include <gtest/gtest.h>

#include "core/caption.h"
#include "items/item_consumer_for_card_exp.h"
#include "items/item_panel_sub_ui.h"
#include "items/speed_access.h"
#include "lobby/lobby_mode.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/local_data_cache_object.h"
#include "net/server_api.h"
#include "tests/support/road.h"
#include "tests/support/written.h"
#include "ui/controls/ui_change_quality.h"

namespace {
constexpr int kBook = 10012;

struct ItemPanelTest : RoadTest {
    ItemPanelTest() { launch(), reachStart(), reachLobby(); }
    static Ref<ItemPanel_subUI> openBag() {
        return LobbyMode::OpenUIByConfig<ItemPanel_subUI>("2_lobby_item", true, false);
    }
};
}  // namespace

TEST_F(ItemPanelTest, TheGuideKnowsShopsAndOpenQuests) {
    // Something that a quest gives.
    int item = 0, quests = 0;
    // Takes the first loot of any quest, so the test does not depend on a fixed id. The loops run
    // on after that, but item stays as it is.
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area))
            if (item == 0 && quest->loots != nullptr && !quest->loots.empty()) item = quest->loots[0]->id;
    ASSERT_NE(item, 0);
    const auto ways = SpeedAccess::waysTo(item, nullptr);
    for (const CommandData& way : ways) quests += way.type == CommandType::QUEST;
    EXPECT_GT(quests, 0);
    // An id that no item has gives an empty list.
    EXPECT_EQ(SpeedAccess::waysTo(-5, nullptr).count(), 0);
    // The shop carries the largest first parameter, 99 against 1 and 7, and still has to come
    // first, so the kind of way must outweigh that number. The expected order is shop, quest,
    // sweep.
    CommandData sweep(CommandType::MOBUP, 7, -1), shop(CommandType::SHOP, 99, 1), quest(CommandType::QUEST, 1, 2);
    EXPECT_LT(SpeedAccessCard::keyOf(shop), SpeedAccessCard::keyOf(quest));
    EXPECT_LT(SpeedAccessCard::keyOf(quest), SpeedAccessCard::keyOf(sweep));
}

// Opponents are chosen in the arena, not in the list of quests.
TEST_F(ItemPanelTest, NoWayLeadsToAnArenasQuest) {
    // Goes through the whole table. For a quest param1 is the id of its area, and the area's
    // category tells whether it belongs to the arena.
    for (const auto& item : ItemData::GetInstance()->GetTable())
        for (const CommandData& way : SpeedAccess::waysTo(item->id, nullptr))
            if (way.type == CommandType::QUEST)
                EXPECT_NE(BattleAreaData::GetInstance()->GetDataInfo(way.param1)->category,
                          BattleAreaData::Information::Category::PVP_ARENA)
                    << item->id;
}

TEST_F(ItemPanelTest, WhatIsChosenStaysSoWhileItIsOwned) {
    // A reference, so the edits below change what the client owns directly. The page takes notice
    // only when it is opened again.
    auto& items = ClientData::instance->myItems;
    items = kEmpty;
    for (const auto& info : ItemData::GetInstance()->GetTable())
        if (info->isVisible && items.count() < 3) items.add(New<Item>(info->id, 5));
    ASSERT_EQ(items.count(), 3);
    const Ref<ItemPanel_subUI> bag = openBag();
    ASSERT_TRUE(bag);
    player::frames(20);
    // Reads the page at the moment of the call. This relies on Close() keeping the page and
    // openBag() showing the same one again.
    const auto chosen = [&] { return bag->selectItem_ui->id; };
    const int first = chosen();
    const auto tiles = bag->scrollView->GetObjects();
    ASSERT_GE(tiles.count(), 3);
    // Looks for a tile other than the one chosen at the start, as choosing the same one again
    // would not show that the choice is remembered.
    for (const auto& tile : tiles)
        if (tile && tile->object().get<UITemplateCard>()->id != first) {
            tile->object().get<UITemplateCard>()->ClickThis();
            break;
        }
    const int second = chosen();
    EXPECT_NE(second, first);
    bag->Close();
    openBag();
    player::frames(20);
    EXPECT_EQ(chosen(), second);
    // The remembered item is no longer owned, so the page has to fall back to another one instead
    // of showing it.
    std::erase_if(items.items(), [&](const auto& item) { return item->id == second; });
    bag->Close(), openBag();
    player::frames(20);
    EXPECT_NE(chosen(), second);
    // With nothing left there is no fallback: the details disappear and the hint takes their
    // place.
    items = kEmpty;
    bag->Close(), openBag();
    player::frames(20);
    EXPECT_FALSE(bag->selectItem_ui->object().active());
    EXPECT_TRUE(bag->nonSelectedHint->active());
}

TEST_F(ItemPanelTest, OnlyWhatAFilterHidesIsSaidToBeHidden) {
    const auto tap = [](const char* name) { player::click(name), player::frames(60); };
    // Gives an empty string while the label is hidden, so text left over in an invisible label
    // does not count as said.
    const auto said = [] {
        const auto& label =
            *LobbyMode::instance->GetUI("prefab", "ItemPanel")->get<ItemPanel>()->scrollView->HintEmptyLabel;
        return label.object().isActiveInScene() ? std::string(label.text()) : "";
    };
    // Opens the bag and applies a filter that nothing in the tab matches.
    for (const char* name : {"bag", "openUiBtn_filter", "ItemPanel_003", "showBtn"}) tap(name);
    EXPECT_EQ(said(), Caption::Get("2_lobby_filter_nothing"));
    tap("fragments");
    EXPECT_EQ(said(), Caption::Get("2_lobby_item_none")) << "another tab, without a filter";
}

TEST_F(ItemPanelTest, ABookIsReadByWhoeverThePlayerChooses) {
    const auto card = ClientData::instance->myCards[0];
    const int before = card->experience, books = ClientData::instance->GetItemAmount(kBook);
    // Two books are used up below, one by the accepted try and one by the try whose reply is lost.
    ASSERT_GT(books, 1);
    const auto answer = [](const char* button) {
        player::click(button);
        player::frames(60);
    };
    answer("bag");
    const auto tiles = LobbyMode::instance->GetUI("prefab", "ItemPanel")->get<ItemPanel>()->scrollView->GetObjects();
    const auto book =
        tiles.find([](const auto& row) { return row->object().template get<UITemplateCard>()->id == kBook; });
    ASSERT_TRUE(book);
    book->object().get<UITemplateCard>()->ClickThis();
    answer("useBtn");
    // The entries for the readers are named after the card's id.
    answer(toText(card->id).c_str());
    const auto dialog = LobbyMode::instance->GetUI("prefab", "ItemConsumerCardExp");
    const auto& rows = *dialog->get<ItemConsumerForCardExp>()->scrollView;
    // Chooses one book in the first row. This is set anew before each try, and the accepted one
    // may use up a single book although the refused one had chosen one too.
    rows.GetObject(0)->object().get<UIChangeQuality>()->ForceUpdateQuality(1);
    server.faults.add("refuse=-5@UseItem");
    answer("okBtn"), answer("ButtonOK");
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books);
    rows.GetObject(0)->object().get<UIChangeQuality>()->ForceUpdateQuality(1);
    answer("okBtn");
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books - 1) << "a refused book is not read as well";
    // One book is worth 500 experience, and the refused try must not have added any.
    EXPECT_EQ(ClientData::instance->myCards[0]->experience, before + 500);
    EXPECT_TRUE(isShown("okBtn")) << "there may be more to read";
    // Read, though the reply is lost: what is left is the server's to say.
    rows.GetObject(0)->object().get<UIChangeQuality>()->ForceUpdateQuality(1);
    // The server uses up a second book, which gives books - 2. As the client cannot tell from a
    // reply, the dialog closes and the bag is shown with fresh amounts.
    server.faults.add("half@UseItem");
    answer("okBtn"), answer("ButtonOK");
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books - 2);
    EXPECT_FALSE(isShown("okBtn"));
    EXPECT_TRUE(isShown("useBtn"));
}

TEST_F(ItemPanelTest, WhereNobodyCanLearnMoreThePageSaysWhatHelps) {
    // Puts each card at the highest level its present limit allows, so books are of no use until a
    // limit is broken.
    for (const auto& card : ClientData::instance->myCards)
        card->SetLevel(CardData::GetInstance()->GetMaxLevel(card, false));
    player::click("bag"), player::frames(60);
    player::click(toText(kBook)), player::click("useBtn");
    EXPECT_TRUE(player::waitFor([] { return isWritten("Everybody has reached the highest level. Break a limit"); }, 3));

    player::key(Key::Escape), player::frames(60);
    for (const auto& card : ClientData::instance->myCards) {
        // The limit goes up first, because the highest level is asked for the card as it then is.
        // With no limit left to break, the page has to give other advice.
        card->limit = CardData::GetInstance()->GetDataInfo(card->id)->limit;
        card->SetLevel(CardData::GetInstance()->GetMaxLevel(card, false));
    }
    player::click("useBtn");
    EXPECT_TRUE(player::waitFor([] { return isWritten("Everybody has reached the highest level. The books"); }, 3));
}

TEST_F(ItemPanelTest, NobodyReadsForACardThatIsGone) {
    // The missing card comes before and after a real one: the second time, the dialog opened for
    // the real card must not be left on screen.
    for (const Text& id : {Text("gone"), ClientData::instance->myCards[0]->assetID, Text("gone")}) {
        ItemConsumerForCardExp::OpenItemConsume_CardExp(id, nullptr, nullptr, true);
        player::frames(20);
        EXPECT_EQ(isShown("okBtn"), id != "gone");
    }
}

TEST_F(ItemPanelTest, BooksAreReadUntilTheGoldRunsOut) {
    constexpr int kGold = 10004;
    // Changes the server's own record. The client goes on showing the old amount until it logs in
    // or fetches its items again.
    const auto giveGold = [&](int amount) {
        for (const JsonValue& item : server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->list("item"))
            if (item["id"].integer() == kGold) objectOf(item).set("amount", amount);
    };
    giveGold(1200);
    restart(), reachStart(), reachLobby();
    const int books = ClientData::instance->GetItemAmount(kBook);
    const auto answer = [](const std::string& button) {
        player::click(button);
        player::frames(60);
    };
    answer("bag"), answer(toText(kBook)), answer("useBtn"), answer(toText(ClientData::instance->myCards[0]->id));
    // 1200 gold pays for two books at 500 each, although more may be owned, and 200 are left.
    answer("toMaxBtn"), answer("okBtn");
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books - 2);
    EXPECT_EQ(ClientData::instance->GetItemAmount(kGold), 200) << "500 for each";
    // 200 gold do not pay for one more, so choosing the maximum chooses nothing and OK must not
    // use up a book.
    answer("toMaxBtn"), player::tryClick("okBtn"), player::frames(60);
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books - 2) << "there is not enough for a third";
    giveGold(700);
    // Fetched while the dialog is open: with 700 gold the maximum has to be worked out anew and
    // allows exactly one more book.
    ServerAPI::GetUserData({"Item"}, true, false, nullptr, true), player::frames(60);
    answer("toMaxBtn"), answer("okBtn");
    EXPECT_EQ(ClientData::instance->GetItemAmount(kBook), books - 3) << "what comes while the dialog is open counts";
}

TEST_F(ItemPanelTest, FragmentsLeadToSweepingAlsoWhileThereAreNone) {
    const auto answer = [](const char* button) {
        player::click(button);
        player::frames(60);
    };
    answer("bag"), answer("fragments");
    // This player owns no fragments, so no item is selected; the button for sweeping must not
    // depend on a selection.
    EXPECT_FALSE(isShown("selectItem_ui"));
    answer("mopUpBtnObj");
    EXPECT_TRUE(isShown("prefab_QuestMopup")) << message();
    player::key(Key::Escape), player::frames(30);
    EXPECT_TRUE(isShown("mopUpBtnObj"));
}

TEST_F(ItemPanelTest, AWayThatIsClosedSaysWhy) {
    constexpr int kOil = 10031;
    // Opens the guide through the same kind of command that other pages can execute, here for the
    // oil.
    CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, kOil, -1));
    player::frames(60);
    const auto guide = LobbyMode::instance->GetUI("prefab", "SpeedAccess");
    // Looks for a way whose lock hint is showing; the text of that hint is the reason expected
    // below.
    const auto closed = guide->get<SpeedAccess>()->scrollView->GetObjects().find(
        [](const auto& row) { return row->object().template get<SpeedAccessCard>()->lockHint->object().active(); });
    ASSERT_TRUE(closed) << "new players have a way to go";
    closed->object().get<SpeedAccessCard>()->Clk();
    EXPECT_EQ(message(), closed->object().get<SpeedAccessCard>()->lockHint->text());
    EXPECT_FALSE(message().empty());
    // A closed way leads nowhere, so the guide has to stay open behind the message.
    EXPECT_TRUE(guide->active());
}
