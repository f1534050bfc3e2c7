#include "core/client_config.h"
#include "net/client_data.h"
#include "tests/support/road.h"

using FirstQuestsTest = RoadTest;

static void clickFirst(std::initializer_list<const char*> buttons) {
    for (const char* button : buttons)
        if (player::tryClick(button)) return;
}

// The story from a fresh device on, by taps only: areas, quests, preparation, battle, result and back.
TEST_F(FirstQuestsTest, CanBeWonOneAfterTheOther) {
    launch(), reachStart(), reachLobby();
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    for (int quest = 1; quest <= 14; quest++) {
        SCOPED_TRACE(quest);
        const auto isPassed = [quest] { return ClientData::instance->IsPassedBattle(1, quest); };
        // The last one comes after the next area has opened.
        const char* const area = quest == 14 ? "1" : "enterArea";
        const char* const refill = quest == 14 ? "yesBtn" : "ButtonYes";
        const auto isBack = [&] {
            clickFirst(
                {"ButtonOK", "ok", "skipBtn", "bt_backLobbyBtn", "ButtonYes", "closeBtn", "tutorialSkip", refill});
            if (isIn("2_Lobby") && !isPassed()) clickFirst({"goButton", "enterQuest", "setSail", area});
            player::frames(20);
            return isPassed() && isIn("2_Lobby");
        };
        ASSERT_TRUE(player::waitFor(isBack, 900)) << message() << " one can click " << Hand::clickable();
    }
}
