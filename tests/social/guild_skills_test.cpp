/*
 * Plays the two skill pages of a guild with clicks against the test server: the skills a founder
 * teaches his guild, and those a player learns for himself. The fixture stops in the lobby,
 * enterGuild() brings a guild into ClientData, and open() shows a page. A change is started with a
 * button and confirmed by pay(), after which the tests compare the page with ClientData. Both
 * pages also meet a lost reply, where the change has happened but the client was not told.
 */
#include "engine/toolkit/ui_group.h"
#include "items/item_consumer.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/stuff.h"
#include "net/user_info.h"
#include "social/guild/guild_skill_panel.h"
#include "social/guild/knight_skill_panel.h"
#include "tests/support/road.h"

namespace {
struct GuildSkillsTest : RoadTest {
    GuildSkillsTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }

    // Into a guild of the player's own, or another one.
    void enterGuild(const char* other = nullptr) {
        // A null name founds a guild. Applying is enough only for a guild that takes people at
        // once, as K2 does.
        other ? call("SendKnightApply", {{"knightUID", other}, {"applyMsg", ""}})
              : call("CreateKnight", {{"name", "Lamps"}, {"recruitment", New<KnightInfo::Recruit>()}});
        // call() leaves the client's own data as it was, so the guild is fetched and put into
        // ClientData here; guild() dereferences it unchecked.
        const auto reply = outcomeOf([](auto cb) { ServerAPI::GetMyKnightInfo(cb); });
        ServerAPI::ProcessUpdateUserData(reply, false, nullptr);
    }
    template <class T>
    static Ref<T> open(const char* key) {
        const auto page = LobbyMode::OpenUIByConfig<T>(key, true, false);
        player::frames(40);
        return page;
    }
    // Pays what the open dialog asks for.
    static void pay() {
        player::frames(20);
        player::click("okBtn");
        player::frames(60);
    }
    static int coins() { return ClientData::instance->GetAmount(10004); }
    static const KnightInfo& guild() { return *ClientData::instance->myKnightInfo; }
};
}  // namespace

TEST_F(GuildSkillsTest, ThePresidentTeachesAndMakesForget) {
    enterGuild();
    const auto page = open<KnightSkillPanel>("2_lobby_knightSkill");
    EXPECT_FALSE(page->resetAllBtn->isEnabled());
    const int id = BuffData::GetInstance()->GetKnightSkills()[0]->id, before = coins();
    server.faults.add("half@ChangeKnightSkill");
    player::click("learnBtn");
    pay();
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << "the reply was lost";
    player::click("ButtonOK");
    ASSERT_TRUE(player::waitFor([&] { return guild().GetKnightSkillLevel(id) == 1; })) << "but it was learned";
    player::frames(60);
    EXPECT_LT(coins(), before);
    // The result is not kept: page is the same panel, filled anew, and the checks go on through
    // it.
    open<KnightSkillPanel>("2_lobby_knightSkill");
    EXPECT_EQ(page->learnLabel->text(), "Raise");
    EXPECT_EQ(page->point->text(), "0");
    // Grey is only a look from UIGroup: the click below still opens the dialog, and its grey okBtn
    // still answers, with a message in place of a raise.
    const auto isGrey = [](const Object& button) { return button.get<UIGroup>() && button.get<UIGroup>()->isGrey(); };
    EXPECT_TRUE(isGrey(page->learnBtn->object()));

    player::click("learnBtn"), player::frames(20);
    EXPECT_TRUE(isGrey(LobbyMode::PrepareUI<ItemConsumer>("2_lobby_itemConsume")->okBtn->object()));
    pay();
    EXPECT_NE(message().find("too few tokens"), std::string::npos) << message();
    player::click("ButtonOK");
    EXPECT_EQ(guild().GetKnightSkillLevel(id), 1);

    // Choosing the second row first lets the last check notice that the reset moves the choice
    // back to row 0.
    player::click(page->scrollView->GetObject(1)->object());
    player::click("resetAllBtn");
    pay();
    EXPECT_TRUE(guild().knightSkills.empty()) << message();
    EXPECT_EQ(page->point->text(), "1");
    EXPECT_TRUE(page->scrollView->GetObject(0)->chosen->active()) << "they begin anew";
}

// An ordinary member finds the buttons hidden, not merely disabled, and can still read about a
// skill.
TEST_F(GuildSkillsTest, MembersOnlyLook) {
    enterGuild("K2");
    const auto page = open<KnightSkillPanel>("2_lobby_knightSkill");
    EXPECT_FALSE(page->learnBtn->object().active());
    EXPECT_FALSE(page->resetAllBtn->object().active());
    player::click(page->scrollView->GetObject(1)->object());
    EXPECT_EQ(page->selectSkill_subUI->info->BuffName->text(),
              BuffData::GetInstance()->GetKnightSkills()[1]->GetName());
}

TEST_F(GuildSkillsTest, OnesOwnSkillsTakePointsOnlyWhileTheyAreKnown) {
    const auto page = open<GuildSkillPanel>("2_lobby_guildSkill");
    // Gives an empty Ref for an id without a row, so it may only be asked for skills on the page.
    const auto row = [&](int id) {
        for (const auto& o : page->scrollView->GetObjects())
            if (o->object().get<GuildSkillObject>()->skill->id == id) return o;
        return Ref<BaseScrollViewObject>();
    };
    // Each call copies the profile as it is now. The name does not hide the player:: helpers,
    // since a name before :: is looked up only among namespaces and types.
    const auto& player = [] { return *ClientData::instance->myProfile; };
    const int points = player().GetRestGuildPoint();
    constexpr int kLedger = 64001;
    player::click(row(kLedger)->object());
    server.faults.add("half@ChangeGuildSkill");
    player::click("learnBtn");
    pay();
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << "the reply was lost";
    player::click("ButtonOK");
    ASSERT_TRUE(player::waitFor([&] { return player().IsLearnedGuildSkill(kLedger); })) << "but it was learned";
    player::frames(60);
    open<GuildSkillPanel>("2_lobby_guildSkill");
    EXPECT_EQ(page->point->text(), std::to_string(points - 1));
    EXPECT_FALSE(page->learnBtn->object().active()) << "it cannot be paid for again";
    player::click("forgetBtn");
    pay();
    EXPECT_FALSE(player().IsLearnedGuildSkill(kLedger)) << message();
    EXPECT_EQ(player().GetRestGuildPoint(), points);

    // With P points free at the start, learning left P - 1 and forgetting P again. The reset gives
    // P + 2, because two points were bound in skills the veteran brought along.
    player::click("resetAllBtn");
    pay();
    EXPECT_EQ(player().GetRestGuildPoint(), points + 2) << message();
    EXPECT_EQ(player().guildSkills.count(), 1) << "the bell, which holds no points";
    EXPECT_FALSE(page->resetAllBtn->isEnabled());

    const int before = coins();
    player::click(row(64000)->object());
    // The bell is still known, so it is forgotten first and then learned; at 500 each that makes
    // 1000.
    for (const char* change : {"forgetBtn", "learnBtn"}) player::click(change), pay();
    EXPECT_EQ(coins(), before - 2 * 500) << "the bell has no price of its own: " << message();
}
