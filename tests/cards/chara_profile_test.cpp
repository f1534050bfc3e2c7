/*
 * Walks through the profile page of a companion as a player would: from the list to the card and
 * back, through upgrades, limit breaks, skills, awakening, stories, quests and gear. A paid step
 * goes from a button through a dialog and answer() to a request; the test then compares the
 * client's card and items, and some tests restart to see whether the server holds the same. Faults
 * are put on the server before the request that they are to disturb. Where UILoading::counterV0 is
 * checked, it must be back at 0, as otherwise something would still be loading.
 */
#include "cards/my_unit_sprite.h"
#include "cards/ui_skill_info.h"
#include "cards/ui_story_card.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "engine/records/json.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_consumer_for_card_exp.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "tests/cards/chara_profile_world.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "ui/controls/ui_change_quality.h"
#include "ui/counters/ui_change_experience.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/lists/base_scroll_view.h"

namespace {

constexpr int kFragments = 11001, kBook = 10012, kGold = 10004;

// So many of the first book.
void choose(int books) {
    const auto dialog = LobbyMode::instance->GetUI("prefab", "ItemConsumerCardExp");
    const auto& rows = *dialog->get<ItemConsumerForCardExp>()->scrollView;
    rows.GetObject(0)->object().get<UIChangeQuality>()->ForceUpdateQuality(books);
}

// Has the game ask once more before that step.
void askBefore(const char* step) {
    const auto config = ConfigIntData::GetInstance()->GetTable();
    const auto asks = New<ConfigIntData::Informaation>();
    asks->key = Text("charaProfile_AskFor") + step, asks->content = 1;
    config.add(asks);
    ConfigIntData::GetInstance()->SetDataInfo(json::write(config));
}

}  // namespace

TEST_F(CharaProfileTest, ComesFromTheListAndLeadsBackToIt) {
    player::click("companions");
    player::click(toText(kPip));
    EXPECT_TRUE(player::waitFor([] { return page()->Name->text() == "Pip"; }));
    EXPECT_FALSE(isShown("companionTab")) << "the list waits out of sight";
    // The page gets time to settle before it is turned again.
    player::frames(30);
    player::click("NextBtn");
    EXPECT_TRUE(player::waitFor([] { return page()->Name->text() != "Pip"; }));
    player::frames(30);
    player::click("PrevBtn");
    EXPECT_TRUE(player::waitFor([] { return page()->Name->text() == "Pip"; }));
    player::frames(30);
    // The swipe begins on the picture itself, so the picture must not swallow it.
    const Vec2 hero = Hand::placeOf(page()->Face->object());
    player::drag(hero, hero - Vec2(200, 0));
    EXPECT_TRUE(player::waitFor([] { return page()->Name->text() != "Pip"; })) << "a swipe turns the page, too";
    player::frames(30);
    // Escape goes back one level at a time: first to the list, then to the hall.
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return isShown("companionTab"); }));
    player::frames(30);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return isShown("hallRoot"); }));
}

TEST_F(CharaProfileTest, ACardThatIsGoneLeavesTheLobbyUsable) {
    // No card has this assetID. The page has to close by itself and end any loading that it began.
    page()->InitialData("nobody", nullptr, false);
    page()->Open();
    player::frames(10);
    EXPECT_FALSE(page()->object().active());
    EXPECT_TRUE(isShown("hallRoot"));
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(CharaProfileTest, FavouritesHoldForEveryCopyAndStay) {
    open(kPip);
    player::click("favoriteBtn");
    // The list holds the card's id and not an assetID, so one entry covers all copies. The second
    // click takes it out again.
    EXPECT_TRUE(CardData::GetFavoriteList().contains(kPip));
    player::click("favoriteBtn");
    EXPECT_FALSE(CardData::GetFavoriteList().contains(kPip));
}

TEST_F(CharaProfileTest, LimitsBreakOneAfterTheOtherAsLongAsThereIsEnough) {
    open(kPip);
    ASSERT_EQ(owned(kPip)->limit, 3);
    player::click("LimitBreakBtn");
    // Added once the dialog is open and before the answer, so that the refusal meets the payment.
    server.faults.add("refuse=-5@LimitBreakCard");
    answer();
    EXPECT_FALSE(message().empty());
    EXPECT_EQ(amount(kFragments), 60) << "nothing was paid";
    answer("ButtonOK");
    // The dialog stays open after a refusal and after a success, so each further answer goes on
    // from there: 60 - 20 leaves 40, then 40 - 25 leaves 15.
    answer();
    EXPECT_EQ(owned(kPip)->limit, 4);
    EXPECT_EQ(amount(kFragments), 40);
    answer();  // the next one costs more
    EXPECT_EQ(owned(kPip)->limit, 5);
    EXPECT_EQ(amount(kFragments), 15);
    // The button need not be usable any more, hence tryClick; the limit must stay at 5 in either
    // case.
    player::tryClick("okBtn");
    player::frames(60);
    EXPECT_EQ(owned(kPip)->limit, 5) << "there are not enough fragments left";
    restart();
    arrive();
    EXPECT_EQ(owned(kPip)->limit, 5);
}

TEST_F(CharaProfileTest, TwoThumbsOnAButtonPayOnce) {
    open(kPip);
    player::click("LimitBreakBtn"), player::frames(30);
    // Both fingers are down before the first is lifted. That lift pays 20 of the 60 fragments. The
    // second comes when the request is over and counterV0 is 0 again, so no loading screen holds
    // it back, and still it must not pay once more.
    player::press(1, "okBtn"), player::press(2, "okBtn");
    player::lift(1);
    ASSERT_TRUE(player::waitFor([] { return owned(kPip)->limit == 4 && UILoading::counterV0 == 0; }));
    player::frames(60), player::lift(2), player::frames(60);
    EXPECT_EQ(owned(kPip)->limit, 4);
    EXPECT_EQ(amount(kFragments), 40);
}

TEST_F(CharaProfileTest, BooksTakeAsMuchGoldAsTheyTeach) {
    open(kPip);
    const int before = owned(kPip)->experience, books = amount(kBook), gold = amount(kGold);
    player::click("upgradeBtn");
    player::frames(30);
    choose(2);
    answer();
    // A book gives 500 experience and costs 500 gold, so two make 1000 of each.
    EXPECT_EQ(owned(kPip)->experience, before + 1000);
    EXPECT_EQ(amount(kBook), books - 2);
    EXPECT_EQ(amount(kGold), gold - 1000);
    choose(1);
    server.faults.add("half@UseItem");
    answer();
    answer("ButtonOK");
    // A used book adds 500 experience, so books + experience / 500 stays the same whether the
    // disturbed request counted or not. With 7 books and 1000 points the sum is 9, with 6 books
    // and 1500 points still 9. A book taken without its lesson would lower it.
    EXPECT_EQ(amount(kBook) + owned(kPip)->experience / 500, books - 2 + (before + 1000) / 500)
        << "a lost answer costs nothing twice";
    EXPECT_EQ(UILoading::counterV0, 0);
}

TEST_F(CharaProfileTest, SkillsAreTrainedStepByStep) {
    open(kPip);
    player::click("skillToggle");
    player::frames(20);
    // The skill's id is part of the button's name, so it is read from the first row.
    const int skill = page()->skillScrollView->GetObject(0)->object().get<UISkillInfo>()->id;
    player::click("EnhanceSkill_" + toText(skill));
    answer();
    answer();
    // The card keeps a skill's level as an attribute, under "skill@" and the id.
    EXPECT_EQ(owned(kPip)->GetAttribute("skill@" + toText(skill)), 2);
}

TEST_F(CharaProfileTest, AStoryPaysOnceHoweverLateTheServerAnswers) {
    open(kPip);
    player::click("kizunaBtn");
    player::frames(30);
    const int gems = ClientData::instance->GetItemAmount(10001);
    // The two delays make the requests overlap: the user data is still under way when the story is
    // to be reported.
    server.faults.add("slow=2@EnterBattle");
    server.faults.add("slow=1@GetUserData");
    ServerAPI::GetUserData({"Card"}, true, false, nullptr, true);  // the report waits for its turn
    player::click("002_12");
    player::frames(30);
    player::click("skipBtn");
    player::click("ButtonYes");
    player::click("ok");
    // The gain is compared exactly, so a report that counted twice would show as 20.
    EXPECT_EQ(ClientData::instance->GetItemAmount(10001), gems + 10);
    EXPECT_TRUE(ClientData::instance->IsPassedBattle(12, 0));
}

// It was skipped, and is over before the failure is told.
TEST_F(CharaProfileTest, AStoryWhoseReportFailsLeadsBack) {
    open(kPip);
    player::click("kizunaBtn"), player::frames(30);
    const int gems = amount(10001);
    // Each round plays the same story with other faults: the entry fails, the entry is refused,
    // the end is cut off halfway, the end is refused. The check after the loop covers all four
    // together: the 10 gems come once, not once a round.
    for (const auto& faults : std::vector<std::vector<const char*>>{
             {"slow=2@EnterBattle", "status=500@EnterBattle"},
             {"slow=2@EnterBattle", "refuse=0:Not tonight.@EnterBattle"},
             {"half@ExitBattle"},
             {"slow=2@ExitBattle", "refuse=-1@ExitBattle"},
         }) {
        SCOPED_TRACE(faults.front());
        for (const char* fault : faults) server.faults.add(fault);
        // What the last one has brought may still be shown.
        ASSERT_TRUE(player::waitFor([] { return player::tryClick("ok"), player::tryClick("002_12"); }));
        player::click("skipBtn"), player::click("ButtonYes");
        // Waits for a request to begin, because counterV0 is 0 before it as well. Only after that
        // does a 0 mean that the request is over.
        ASSERT_TRUE(player::waitFor([] { return UILoading::counterV0 > 0; }));
        ASSERT_TRUE(player::waitFor([] {
            for (const char* button : {"ButtonOK", "ButtonNo", "ok"}) player::tryClick(button);
            return UILoading::counterV0 == 0 && message().empty() && !isShown("ok");
        })) << message()
            << Hand::clickable();
        player::frames(60);
    }
    EXPECT_TRUE(player::waitFor([&] { return amount(10001) == gems + 10; })) << amount(10001) - gems;
}

TEST_F(CharaProfileTest, AStoryCanBeReportedAgainAfterTheServersMaintenance) {
    open(kPip);
    player::click("kizunaBtn"), player::frames(30);
    server.faults.add("maintenance@ExitBattle");
    player::click("001_11");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); })) << "while it still plays";
    // Yes sends the report once more. The fault has been used up by then, so the story counts as
    // passed.
    player::click("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return ClientData::instance->IsPassedBattle(11, 0); })) << message();
}

TEST_F(CharaProfileTest, AQuestOfTheCardsOwnLeadsBackToItsStories) {
    // With automatic play the battle goes on without the test choosing any commands.
    ClientConfig::Set(ClientConfigKey::ForBool::battle_autoMode, true);
    open(kPip);
    player::click("kizunaBtn");
    player::frames(30);
    player::click("003_13");
    // Presses at most one button a time, since a click may change the screen and the next name
    // would then belong to another one. It is satisfied when the quest is passed, the lobby is
    // back and the page is open.
    const auto isBack = [] {
        for (const char* button :
             {"goButton", "ButtonOK", "okBtn", "skipBtn", "continueBtn", "bt_backLobbyBtn", "closeBtn"})
            if (player::tryClick(button)) break;
        player::frames(20);
        return ClientData::instance->IsPassedBattle(kPip, 13) && isIn("2_Lobby") && page()->object().active();
    };
    ASSERT_TRUE(player::waitFor(isBack, 300)) << message() << Hand::clickable();
    player::frames(120);
    EXPECT_TRUE(isShown("003_13")) << Hand::clickable();
}

TEST_F(CharaProfileTest, WhoeverGivesUpAQuestOfTheCardsOwnStandsWhereHeStood) {
    player::click("companions"), player::frames(30);
    int closed = 0;
    // The callback counts how often the page reports that it was closed.
    page()->InitialData(owned(kPip)->assetID, nullptr, false, [&closed] { closed++; });
    page()->Open(), player::frames(30);
    player::click("kizunaBtn"), player::frames(30);
    player::click("003_13"), player::frames(30);
    player::click("member1"), player::frames(60);
    // Held for 60 frames and not just tapped, the place opens the profile of the companion who
    // stands there.
    player::press(1, "place1"), player::frames(60), player::lift(1);
    ASSERT_TRUE(page()->object().active()) << "somebody else, who is looked at on the way";
    for (int i = 0; i < 2; i++) player::key(Key::Escape), player::frames(30);
    // The refusal keeps the quest from beginning, so the way back leads from its preparation and
    // not from a battle.
    server.faults.add("refuse=-20@EnterBattle");
    player::click("goButton"), answer("ButtonYes"), answer("yesBtn");
    // Calls from the steps before do not count. From here the first Escape must lead to Pip and
    // the second must close the page exactly once.
    closed = 0;
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(page()->Name->text(), "Pip");
    player::key(Key::Escape), player::frames(60);
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(isShown("companionTab"));
}

TEST_F(CharaProfileTest, BreakingEveryLimitIsRewarded) {
    open(kNori);
    player::click("LimitBreakBtn");
    // Confirms whatever is offered until libraryAbilityButton can be pressed. That successful
    // press is itself the step to the reward, so the test does not click the button again.
    const auto isAtTheEnd = [] {
        for (const char* button : {"ButtonYes", "ButtonOK", "okBtn"})
            if (player::tryClick(button)) break;
        player::frames(20);
        return player::tryClick("libraryAbilityButton");
    };
    ASSERT_TRUE(player::waitFor(isAtTheEnd, 60)) << owned(kNori)->limit << Hand::clickable() << message();
    player::frames(30);
    const int gift = 10033, before = amount(gift);
    player::click("receiveButton");
    player::click("ok");
    EXPECT_EQ(amount(gift), before + 1);
    takePicture("collection");
    // Once received, the gift cannot be taken a second time.
    EXPECT_FALSE(player::tryClick("receiveButton"));
}

TEST_F(CharaProfileTest, ALightWakesOnce) {
    // The awakened picture is looked for in two places: behind awakenBtn, where it is a preview,
    // and behind expand, where it may appear only after the awakening.
    const auto isBright = [] { return isShown("#[cg]prefab_Picture_pip_awakened"); };
    open(kPip);
    player::click("expand"), player::frames(10);
    EXPECT_FALSE(isBright());
    player::key(Key::Escape), player::frames(10);
    player::click("awakenBtn"), player::frames(10);
    EXPECT_TRUE(isBright()) << "what it promises";
    // A refusal must leave the card as it was, and the step must still be possible afterwards.
    server.faults.add("refuse=-5@DoAction/card/awaken");
    answer(), answer("ButtonOK");
    EXPECT_FALSE(owned(kPip)->HasExtraQualify(Card::QualifyKey::awaken));
    player::click("awakenBtn"), player::frames(30);
    answer();
    EXPECT_TRUE(owned(kPip)->HasExtraQualify(Card::QualifyKey::awaken));
    // Nothing is left to confirm, and the note says so.
    EXPECT_FALSE(isShown("okBtn"));
    EXPECT_EQ(page()->awakenNote->text(), Caption::Get("2_lobby_character_awaken_done"));
    player::key(Key::Escape), player::frames(30);
    player::click("expand"), player::frames(10);
    EXPECT_TRUE(isBright()) << "and what he looks like";
    restart(), arrive();
    EXPECT_TRUE(owned(kPip)->HasExtraQualify(Card::QualifyKey::awaken));
}

TEST_F(CharaProfileTest, AnotherStarTakesADeepBond) {
    open(kPip);
    player::click("rareUpBtn");
    EXPECT_TRUE(player::waitFor([] { return message() == Caption::Get("2_lobby_character_rareUp_condition_detail"); }));
    answer("ButtonOK");
    player::key(Key::Escape), player::frames(30);
    // Pip borrows Juniper's bond points. The bond is then no longer what is missing, and the page
    // names the next condition, a quest.
    owned(kPip)->attribute.set("kizuna", owned(kJuniper)->GetAttribute("kizuna"));
    open(kPip);
    player::click("rareUpBtn"), player::frames(10);
    EXPECT_NE(message().find("Bright corner"), std::string::npos) << message();
    answer("ButtonYes");
    EXPECT_TRUE(player::waitFor([] { return isShown("enterQuest"); })) << "and leads there";
    player::key(Key::Escape), player::frames(60);
    open(kJuniper);
    // Juniper lacks nothing, so a single answer raises the card to 5, and the message says that
    // this is the most.
    player::click("rareUpBtn");
    answer();
    EXPECT_EQ(owned(kJuniper)->rare, 5);
    EXPECT_EQ(message(), Caption::Get("2_lobby_character_rareUp_max"));
    restart(), arrive();
    EXPECT_EQ(owned(kJuniper)->rare, 5);
}

TEST_F(CharaProfileTest, BooksWaitForASecondYesWhereTheGameAsks) {
    askBefore("Upgrate_chara");
    open(kPip);
    const int before = owned(kPip)->experience;
    player::click("upgradeBtn"), player::frames(30);
    choose(1);
    // The first answer confirms the dialog, the second replies to the extra question. After No the
    // dialog and its one chosen book are still there, so the same two answers can follow with Yes.
    answer(), answer("ButtonNo");
    EXPECT_EQ(owned(kPip)->experience, before);
    answer(), answer("ButtonYes");
    EXPECT_EQ(owned(kPip)->experience, before + 500);
}

TEST_F(CharaProfileTest, AwakeningWaitsForASecondYesToo) {
    askBefore("Awaken");
    open(kPip);
    player::click("awakenBtn"), player::frames(30);
    // The first answer may only bring up the question, which names the card; nothing is awakened
    // before Yes.
    answer();
    EXPECT_EQ(message(), "Awaken Pip?");
    answer("ButtonNo");
    EXPECT_FALSE(owned(kPip)->HasExtraQualify(Card::QualifyKey::awaken));
    answer(), answer("ButtonYes");
    EXPECT_TRUE(owned(kPip)->HasExtraQualify(Card::QualifyKey::awaken));
}

TEST_F(CharaProfileTest, ACommandLeadsToTheCopyThatItNames) {
    // Two cards now share the id kPip, so the id alone would not tell them apart. strParam1 names
    // the new one by its assetID, and level 1 shows that this copy was opened.
    ClientData::instance->myCards.add(New<Card>("second", kPip, 3, 0, 0, 0));
    CommandData command(CommandType::CARD_PROFILE, kPip, -1);
    command.strParam1 = "second";
    CommandManager::Execute(command);
    player::frames(60);
    EXPECT_EQ(page()->LvExpInfo->levelForAfter->text(), "1");
}

TEST_F(CharaProfileTest, MemoriesHaveOnlyWhatTheyCanUse) {
    const Text memory = owned(2001)->assetID, pip = owned(kPip)->assetID;
    // The two ids are what NextBtn turns through. The page goes from Pip to the memory while the
    // gear tab is open, a tab that the memory does not have, so it must not be carried over.
    page()->InitialData(pip, {pip, memory}, false);
    page()->Open(), player::frames(30);
    player::click("equipToggle"), player::frames(20);
    player::click("NextBtn"), player::frames(60);
    for (const char* missing : {"equipToggle", "rareUpBtn", "awakenBtn", "kizunaBtn"})
        EXPECT_FALSE(isShown(missing)) << missing;
    EXPECT_TRUE(page()->abilityGO->active());
    // The skill tab depends on the card's record: it is there exactly when the record has a skill.
    EXPECT_EQ(isShown("skillToggle"), !CardData::GetInstance()->GetDataInfo(2001)->GetAllSkill(0).empty());
}

// A whole visit: whatever was done on it, the list stands there again.
TEST_F(CharaProfileTest, GearIsPutOnAndTheListComesBack) {
    player::click("companions");
    player::click(toText(kPip));
    player::frames(30);
    // Visits the tabs one after the other and ends on the gear, which the next steps need.
    for (const char* tab : {"skillToggle", "kizunaBtn", "equipToggle"}) player::click(tab), player::frames(20);
    // The reference under "weaponslot@2" is what Pip wears in the second place; an empty text
    // means nothing.
    const auto worn = [] { return owned(kPip)->reference.get("weaponslot@2"); };
    ASSERT_TRUE(worn().empty());
    const auto choosePiece = [] {
        player::click("EquipedEquipment_2"), player::frames(60);
        player::click("tile"), player::frames(60);
    };
    // A refused piece must not appear as worn, and choosing it again has to work right after.
    server.faults.add("refuse=-5@DoAction/equip/bind");
    choosePiece();
    answer("ButtonOK");
    EXPECT_TRUE(worn().empty());
    choosePiece();
    EXPECT_FALSE(worn().empty());
    player::click("unbindAllBtn"), player::frames(60);
    EXPECT_TRUE(worn().empty());

    // Gone in the meantime: its page closes, and nothing is lost with it.
    ClientData::instance->myCards.removeIf([](const auto& card) { return card->id == kPip; });
    page()->RefreshUI(), player::frames(30);
    EXPECT_FALSE(page()->object().active());
    EXPECT_TRUE(isShown("companionTab"));
    EXPECT_EQ(UILoading::counterV0, 0);
    player::key(Key::Escape);
    EXPECT_TRUE(player::waitFor([] { return isShown("hallRoot"); }));
}
