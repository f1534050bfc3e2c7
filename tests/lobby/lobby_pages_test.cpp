/*
 * Checks how pages are opened, closed and replaced, and how commands lead to them, with pages that
 * hold nothing but a test component. The fixture builds the lobby by hand and addPage() places
 * pages where OpenUI() finds them by bundle and name, so nothing has to be loaded. Commands take
 * their page from the string config, call Preset() on it and then show it, and TestPage records
 * what it was given and whether it was still hidden. The helper open() turns the pages now shown
 * into a text that can be compared.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tutorial/tutorial_system.h"

namespace {

// Stands for any page that takes commands. It keeps the first parameter and whether its object was
// inactive at that moment, which shows the order of preset and display.
class TestPage : public UIViewFlow, public CommandTarget {
    COMPONENT(TestPage, UIViewFlow)
public:
    void Preset(const CommandData& command) override {
        preset = command.param1;
        wasHidden = !object().active();
    }
    int preset = 0;
    bool wasHidden = false;
};
DEFINE_COMPONENT(TestPage)

// A lobby whose pages are made of nothing but their component.
struct LobbyPagesTest : testing::Test {
    LobbyPagesTest() {
        Object& hall = Object::make("lobby");
        // The hall is inactive while it is put together, so LobbyMode starts only once PageRoot
        // and the list of things to hide are set.
        hall.active(false);
        lobby = hall.add<LobbyMode>();
        lobby->PageRoot = Object::make("pages", hall);
        inHall = Object::make("inHall", hall);
        lobby->forceCloseWhenIntoQuest.add(inHall);
        hall.active(true);
        player::frames(1);
    }
    // As if it had been opened before.
    TestPage& addPage(const char* name, bool isRoot) {
        // The name follows the pattern bundle_asset, so OpenUI("test", "shop") finds the object
        // "test_shop". It stays inactive like a page that was closed.
        Object& page = Object::make(std::string("test_") + name, lobby->PageRoot);
        page.active(false);
        TestPage& flow = page.add<TestPage>();
        flow.isRootUI = isRoot;
        return flow;
    }
    std::string open() const {
        std::string names;
        // Cuts off the five characters of "test_" and puts a space after each name: a shown shop
        // and hint give "shop hint ".
        for (const auto& page : lobby->GetActiveUIs()) names += page->name().substr(5) + " ";
        return names;
    }
    const SampleWorld world;
    Ref<LobbyMode> lobby;
    Ref<Object> inHall;
};

}  // namespace

TEST_F(LobbyPagesTest, RootPagesCloseTheOthersAndAreNotOpenedTwice) {
    addPage("shop", true), addPage("quest", true), addPage("hint", false);
    int closed = 0;
    // Counts how often the hint is closed. It must be told once when a root page pushes it aside,
    // and not again by the later CloseAllUI().
    lobby->GetUI("test", "hint")->get<TestPage>()->closeCB = [&closed] { closed++; };
    EXPECT_TRUE(LobbyMode::OpenUI("test", "shop", true, true));
    EXPECT_TRUE(LobbyMode::OpenUI("test", "hint", true, false));
    EXPECT_EQ(open(), "shop hint ");
    // Opening a root page that is already shown gives nothing back, so a caller has to be ready
    // for an empty result.
    EXPECT_FALSE(LobbyMode::OpenUI("test", "shop", true, true)) << "it is shown already";
    // The part in brackets does not belong to the name by which the page is found. As a root page,
    // quest closes both shop and hint.
    EXPECT_TRUE(LobbyMode::OpenUI("test[lang]", "quest", true, true));
    EXPECT_EQ(open(), "quest ");
    EXPECT_EQ(closed, 1);
    // Hides the hall by hand first, so that its return can only come from closing the pages.
    lobby->SwitchLobbyUI(false);
    lobby->CloseAllUI();
    EXPECT_EQ(open(), "");
    EXPECT_TRUE(inHall->active()) << "the hall comes back with the last root page";
    // With the third argument false the page is handed back but left hidden, which lets the caller
    // prepare it first.
    EXPECT_TRUE(LobbyMode::OpenUI("test", "quest", false, true)) << "closed, it can be opened again";
    EXPECT_EQ(open(), "") << "its opener shows it later";
    EXPECT_FALSE(LobbyMode::OpenUI("test", "", true, false));
}

TEST_F(LobbyPagesTest, APageThatDestroysItselfIsMadeAnewAndTellsNobody) {
    TestPage& page = addPage("once", true);
    // A page marked so is destroyed by Close() instead of being kept. Its callback goes with it,
    // and GetUI() finds nothing under the name afterwards.
    page.isForceDestroy = true;
    page.closeCB = [] { ADD_FAILURE() << "it ended with the page"; };
    LobbyMode::OpenUI("test", "once", true, false);
    page.Close();
    EXPECT_FALSE(lobby->GetUI("test", "once"));
}

TEST_F(LobbyPagesTest, CommandsPresetTheirPageBeforeItIsShown) {
    // Each command finds its page by two keys, one for the bundle and one for the asset.
    ConfigStringData::GetInstance()->SetDataInfo(R"([{"key":"2_lobby_shop_uiBundle","content":"test"},
        {"key":"2_lobby_shop_uiAsset","content":"shop"},{"key":"2_lobby_speedAccess_uiBundle","content":"test"},
        {"key":"2_lobby_speedAccess_uiAsset","content":"where"}])");
    TestPage &shop = addPage("shop", true), &where = addPage("where", false), &other = addPage("other", false);
    LobbyMode::OpenUI("test", "other", true, false);
    // The command is given as JSON text here and as an object further down, and both forms must
    // work. The page called other is no root page, yet it is closed too.
    CommandManager::Execute(R"({"type":1,"param1":7})");
    EXPECT_EQ(open(), "shop ") << "the command closes what is in the way";
    EXPECT_FALSE(other.object().active());
    EXPECT_EQ(shop.preset, 7);
    EXPECT_TRUE(shop.wasHidden);
    CommandManager::Execute(CommandData(CommandType::SPEED_ACCESS, 3, -1));
    // The second page is no root page, so it lies over the shop instead of closing it.
    EXPECT_EQ(open(), "shop where ");
    EXPECT_EQ(where.preset, 3);
}

TEST_F(LobbyPagesTest, CommandsThatLeadNowhereSayWhy) {
    // The cases are an unknown type, JSON that breaks off before its closing brace, and a bundle
    // that refers to a config entry which does not exist. The last one resolves to an empty name,
    // hence "bundle()".
    const std::pair<const char*, const char*> cases[] = {
        {R"({"type":14})", "No this command type. (14)"},
        {R"({"type":20)", "CommandData Json Error:"},
        {R"({"type":101,"strParam1":"#none","strParam2":"x"})", "OpenUI check failed. bundle() asset(x)"},
    };
    for (const auto& [json, message] : cases) {
        // A new capture for each case keeps the lines of the one before out of the check.
        const LogCapture log;
        CommandManager::Execute(json);
        ASSERT_FALSE(log.lines.empty()) << json;
        // Only the beginning is compared, because a message may go on with details such as those
        // of the JSON parser.
        EXPECT_EQ(log.lines.back().text.substr(0, std::string_view(message).size()), message);
    }
    // An empty text means the command may run and anything else is the reason against it. A quest
    // of -1 names no quest in particular and is allowed, while the unknown 99999 is not.
    EXPECT_NE(CommandManager::PrecheckCanExecute(CommandData(CommandType::CARD_PROFILE, 1, -1)), "");
    EXPECT_NE(CommandManager::PrecheckCanExecute(CommandData(CommandType::MOBUP, -1, -1)), "");
    EXPECT_NE(CommandManager::PrecheckCanExecute(CommandData(CommandType::QUEST, 99999, -1)), "");
    EXPECT_EQ(CommandManager::PrecheckCanExecute(CommandData(CommandType::QUEST, -1, -1)), "");
}
