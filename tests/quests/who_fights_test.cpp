/*
 * Plays one quest for each arrangement of team places, from the page before the battle to the
 * lobby after it, and compares who takes part at each stage. The cards shown on the page must be
 * those in the battle, those that gain experience on the server and those listed in the result.
 * Cards are compared as multisets of shortened ids, so their order does not matter, while the
 * saved team is compared with its order and gaps. The battle itself is not fought but ended with a
 * victory. Each round first resets the gains in the server's account, so that whatever is above
 * zero afterwards comes from this battle.
 */
#include <set>

#include "app/steps.h"
#include "battle/battle_data_cache.h"
#include "battle/result/ui_battle_res.h"
#include "battle/turn_base_battle_controller.h"
#include "cards/teams/ui_member.h"
#include "cards/teams/ui_team_for_normal.h"
#include "cards/ui_card.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "net/campaign_key.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/player_data.h"
#include "net/server_api.h"
#include "net/team.h"
#include "quests/quest_prepare_ui.h"
#include "quests/quest_selector.h"
#include "tests/support/road.h"
#include "ui/dialogs/ui_loading.h"

namespace {

using Who = std::multiset<std::string>;  // asset ids without the player's, and "helper"

// From the page before a battle through its result, for each way to put a team together.
struct WhoFightsTest : RoadTest {
    WhoFightsTest() : RoadTest(veteran()) {
        launch(), reachStart(), reachLobby();
        // Joining happens on the server only, so the user data is fetched afterwards, and the
        // tests wait until the device knows its guild.
        call("SendKnightApply", {{"knightUID", "K2"}, {"applyMsg", ""}});  // the arena of three is for guilds
        ServerAPI::GetUserData({"UserData"}, true, false, nullptr, true);
        EXPECT_TRUE(player::waitFor([] { return !data().myProfile->knightUID.empty(); }));
    }

    static ClientData& data() { return *ClientData::instance; }
    // This is the server's record of the player, while data() is what the device believes. Gains
    // are read from the former.
    Player& account() { return *server.findPlayer(data().myLocalDataCache->seqID); }
    // An id that begins with the player's own number is cut down to what follows its last
    // underscore, so one ending in "_12" becomes "12". Anything else counts as a helper, even an
    // empty id, which is why team() sorts those out first.
    static std::string shortened(const Text& id) {
        return id.starts_with(data().myLocalDataCache->seqID) ? std::string(id.substr(id.rfind('_') + 1)) : "helper";
    }
    static void settle() {
        player::frames(20);
        EXPECT_TRUE(player::waitFor([] { return UILoading::counterV0 == 0; }));
        player::frames(20);
    }

    // --- The way to the page, as a player has it
    void open(const BattleMapData::Information& quest) {
        const int area = quest.areaID, id = quest.questID;
        const Text arena = campaignKeyOf(data().pvpInfo, area), key = campaignKeyOf(data().campaignInfo, area);
        // The arena is tried first, then a campaign, and a quest that belongs to neither is
        // entered directly. An empty key means that the area is not part of that kind.
        if (!arena.empty()) {
            LobbyMode::OpenUI("prefab", arena == "player3v3" ? "UI3v3" : "UIPvP", true, false);
            // Tapped anew at each attempt, as the arena may need one step more. Only a successful
            // tap on "fight" ends the wait.
            ASSERT_TRUE(player::waitFor([] { return player::tryClick("toArena"), player::tryClick("fight"); }))
                << message() << Hand::clickable();
        } else if (!key.empty()) {
            const CampaignInfo& campaign = *data().campaignInfo.get(key);
            CommandData to(CommandType::CAMPAIGN_UI, area, id);
            to.strParam1 = campaign.uiPrefabBundle, to.strParam2 = campaign.uiPrefabAsset, to.strParam3 = key;
            CommandManager::Execute(to);
            ASSERT_TRUE(
                player::waitFor([] { return player::tryClick("enterQuest") || player::tryClick("btn_enterBattle"); }));
        } else {
            // The callback runs only when the preparation is done, so it holds copies of its
            // values and no reference to the quest.
            QuestSelector::ForceIntoQuest(area, id, {.prepareDone = [area, id, type = quest.teamType()] {
                                              LobbyMode::EnterBattleInit(area, id, type, nullptr, nullptr);
                                          }});
        }
        // A failed ASSERT leaves only this method. The test has to ask for HasFatalFailure() after
        // calling it.
        ASSERT_TRUE(player::waitFor([] { return page() != nullptr; })) << message() << Hand::clickable();
        settle();
    }
    static QuestPrepareUI* page() {
        for (const auto& open : LobbyMode::instance->GetActiveUIs())
            if (auto* const found = open->get<QuestPrepareUI>()) return found;
        return nullptr;
    }

    // --- Who is where
    static Who on(const List<Slot<UICard>>& tiles) {
        // A tile counts only while it can be seen and holds a card, so hidden or empty places add
        // nobody.
        Who who;
        for (const auto& tile : tiles)
            if (tile && tile->object().isActiveInScene() && tile->thisAsset)
                who.insert(shortened(tile->thisAsset->assetID));
        return who;
    }
    static Who shown() {
        // The page spreads the team over two groups of tiles. Merging multisets keeps duplicates,
        // so a card shown in both groups would be noticed.
        Who who = on(page()->members);
        who.merge(on(page()->battleMembers));
        return who;
    }
    static Who inBattle() {
        Who who;
        const auto battle = TurnBaseBattleController::Instance;
        // Team 0 is the player's side. Units there that belong neither to the player nor to the
        // supporter are guests of the quest, and they are left out of the comparison.
        for (const auto& unit : battle->OriginListUnitData) {
            const bool isGuest =
                unit->playerDataRef != battle->myPlayerData && unit->playerDataRef != battle->supporterData;
            if (unit->Team == 0 && !isGuest) who.insert(shortened(unit->assetID));
        }
        return who;
    }
    // Nobody is at the end of the road, so that each gain can be seen.
    void forgetAll() {
        account().data.set("supporters", JsonValue::Object());  // or they rest
        // The logs are emptied on both sides, or the device would still count earlier entries that
        // the server has forgotten.
        account().list("playLogs").clear(), data().playLogs = kEmpty;
        // Points are filled up again, because the rounds would otherwise use them up.
        for (const char* points : {"ap", "tp_playercpu", "tp_player3v3"})
            objectOf(account().profile().get("point")).set(points, 100);
        // Both gains start at zero, so whoLearnt() needs no earlier values to compare with.
        for (const JsonValue& card : account().list("card"))
            objectOf(card).set("experience", 0), objectOf(card).set("attribute", JsonValue::Object{{"kizuna", 0}});
    }
    Who whoLearnt() {
        Who who;
        // Either gain is enough, experience or kizuna.
        for (const JsonValue& card : account().list("card"))
            if (card["experience"].integer() > 0 || card["attribute"]["kizuna"].integer() > 0)
                who.insert(shortened(card["assetID"].text()));
        return who;
    }
    static std::string team(const Text& type) {
        std::string all;
        // Empty places become "-", so "12 - 7" and "12 7 -" differ. A battle must not shift the
        // saved team.
        for (const Text& id : data().chosenTeam(type)->member)
            all += (all.empty() ? "" : " ") + (id.empty() ? "-" : shortened(id));
        return all;
    }
};

std::string text(const Who& who) {
    std::string all;
    for (const auto& one : who) all += one + " ";
    return all;
}

void fill() {
    player::click("autoTeamBtn"), player::frames(30);
    player::click("fillTeam"), player::frames(60);
}

void borrow() {
    // Quests without a helper have no such button. The round then goes on with the team as it was.
    if (!UITeamForNormal::GetActiveUITeam()->supportBtn->active()) return;
    player::click("supportBtn");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("applyBtn"); }));
    player::frames(60);
}

struct Way {
    const char* name;
    // Without a function the team stays as it is and its page is not opened.
    void (*go)();
};
// Each way ends in the same checks. Ways run one after the other on one account, so a later one
// starts from the team that the earlier one has left.
const Way kWays[] = {
    {"left alone", nullptr},
    {"the best team", fill},
    {"another one by hand",
     [] {
         const auto page = UITeamForNormal::GetActiveUITeam();
         const Text last = ClientData::instance->myCards[5]->assetID;
         page->SelectCardCB(CardData::Type::Unit, 1, last), player::frames(60);
     }},
    {"all by hand",
     [] {
         const auto& cards = ClientData::instance->myCards;
         const auto page = UITeamForNormal::GetActiveUITeam();
         // Four cards at once, in reverse order of the player's list, so that a team that was
         // silently sorted or refilled would show.
         page->SelectCardCB({cards[4]->assetID, cards[3]->assetID, cards[2]->assetID, cards[1]->assetID});
         player::frames(60);
     }},
    {"the second team", [] { player::tryClick("changeTeamUIRoot/more"), player::frames(60), fill(); }},
    {"a helper", borrow},
};

}  // namespace

TEST_F(WhoFightsTest, WhoeverIsShownFightsAndLearns) {
    std::set<std::string> tried;  // one quest for each set of places
    for (const auto& area : BattleAreaData::GetInstance()->GetTable())
        for (const auto& quest : BattleMapData::GetInstance()->GetDataInfos(area->id, area)) {
            // The key describes the places only, as in "normal with a helper 5/2" for a teammate
            // with id 5 in battle 2. Quests with equal keys are played just once.
            std::string places = quest->teamType() + (quest->canSupport ? " with a helper" : "");
            for (const auto& point : quest->pointObject)
                if (point->type() == BattleMapData::Information::PointType::Teammate)
                    places += format(" {0}/{1}", point->id, point->battle);
            // Stories are ruled out before the insertion, so they cannot use up a key that a real
            // quest shares.
            if (quest->isPureStory || !tried.insert(places).second) continue;
            for (const Way& way : kWays) {
                // A quest with a single battle is played only with the best team, one with two or
                // more in all the ways.
                if (way.go != fill && quest->BattleCount() < 2) continue;  // most can go wrong between battles
                SCOPED_TRACE(format("{0}-{1}, {2}", area->id, quest->questID, way.name));
                // Has to come before the page is opened, so that it shows the reset points and
                // supporters.
                forgetAll();
                open(*quest);
                if (HasFatalFailure()) return;
                // The page may use another type of team than the quest names, and then the page
                // decides.
                const Text type = page()->teamOfType.empty() ? quest->teamType() : page()->teamOfType;
                const std::string whole = team(type);
                if (way.go && isShown("changeTeam")) {
                    player::click("changeTeam"), settle();
                    way.go();
                    player::click("prefab_TeamPanel/back"), settle();
                }
                // A helper takes a place only for this battle, so the team from before the
                // borrowing is expected afterwards. In the other ways the changed team must last.
                const std::string before = way.go == borrow ? whole : team(type);  // whoever made room comes back
                // Read right before the start, when no further change can come in between.
                const Who expected = shown();
                player::click("goButton");
                // The scene, the controller and its units need not be ready in the same frame, so
                // all three are awaited.
                ASSERT_TRUE(player::waitFor([] {
                    return isIn("4_battle") && TurnBaseBattleController::Instance &&
                           !TurnBaseBattleController::Instance->OriginListUnitData.empty();
                })) << message()
                    << team(type);
                EXPECT_EQ(text(inBattle()), text(expected));
                TurnBaseBattleController& battle = *TurnBaseBattleController::Instance;
                // The running steps are stopped first, so that they do not go on while the battle
                // is being closed.
                battle.stopTasks();
                battle.ExitBattle(BATTLE_RESULT::WIN);
                // Looked up anew at each call, as the result appears late and is gone again after
                // the scene.
                const auto result = [&] {
                    return battle.turnBaseBattleUI->GetTurnPanelParent()->getInChildren<UIBattleRes>();
                };
                ASSERT_TRUE(player::waitFor([&] { return result() != nullptr; })) << message();
                Who own = expected;
                // The helper fights but gains nothing here. Erasing by value removes each entry of
                // that name.
                own.erase("helper");
                EXPECT_EQ(text(whoLearnt()), text(own));
                Who learning;
                ASSERT_TRUE(player::waitFor([&] {
                    tapThroughStory();
                    // The list is read the first time it has anything in it, because the taps
                    // below close the result and take it away.
                    if (const auto page = isIn("4_battle") ? result() : nullptr)
                        if (learning.empty()) learning = on(page->cardList);
                    for (const char* const on : {"continueBtn", "closeBtn", "bt_backLobbyBtn"}) player::tryClick(on);
                    // The lobby counts as reached only when nothing covers it any more.
                    return isIn("2_Lobby") && !isShown("customBlackBlocker");
                })) << message();
                EXPECT_EQ(text(learning), text(own));
                EXPECT_EQ(team(type), before);
                // Helpers or guests that were saved into the team by mistake would make it longer
                // than 4.
                if (type == "normal") EXPECT_LE(data().GetTeam(type, 0)->member.count(), 4);
                settle();
                // Clears the pages of this round, or page() could find the old one in the next.
                LobbyMode::instance->CloseAllUI();
            }
        }
}
