/*
 * Checks how a new player gets a name: asked within the prologue, after it or without it, and what
 * happens when the server refuses, fails or wants a new login. reachName() plays up to the
 * question, enter() types and confirms, and notice() reads the complaint shown beside the
 * question. The input keeps its text between attempts, so each enter() adds to what is already
 * there. A good ending is the lobby, and a lost reply or a demand for a new login leads to the
 * title.
 */
#include "startup/avatar_mode.h"

#include "app/steps.h"
#include "core/local_database.h"
#include "engine/input/hand.h"
#include "engine/scene/scene.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "story/event_mode.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"

namespace {

struct AvatarModeTest : RoadTest {
    // To the question for the name, as a boy.
    void reachName() {
        launch(), reachStart();
        player::click("StartButton");
        ASSERT_TRUE(player::waitFor([] {
            player::tryClick("MsgBox/ButtonOK");
            // An option is tried before the tap, so a choice in the story is made rather than
            // tapped at.
            player::tryClick("EventOptionScrollView/000001") || player::tryClick("EventMode/tap");
            return isShown("AvatarName");
        }));
    }
    // Types behind the text left in the input; an empty name just confirms what stands there.
    static void enter(std::string_view name) { player::type(name), player::click("AvatarName/ButtonOK"); }
    static std::string notice() {
        return isShown("MsgNoReply") ? AvatarMode::instance->MsgNoReply->Message->text() : "";
    }
};

}  // namespace

TEST_F(AvatarModeTest, ThePrologueAsksUntilANameIsAccepted) {
    openTestScreen(1920, 1080);
    reachName();
    takePicture("avatar_ask");
    // Neither nothing nor blanks alone make a name, and the wide blank U+3000 counts as a blank
    // too.
    for (const char* nothing : {"", " \u3000"}) {
        enter(nothing);
        EXPECT_EQ(notice(), "Please enter a name.");
    }
    player::click("AvatarName/Input"), player::key(Key::End);
    // Takes away the two blanks of the last attempt, so that the input is empty before "Mira".
    for (int i = 0; i < 2; i++) player::key(Key::Backspace);
    // Meets one CreateAvatar only, so the later attempt can succeed.
    server.faults.add("refuse=-110:It is taken.@CreateAvatar");
    enter("Mira");
    ASSERT_TRUE(player::waitFor([] { return notice().ends_with("It is taken."); })) << notice();
    // Added to "Mira" this makes 4 + 9 = 13 letters. One Backspace then leaves the 12 of
    // "Mirabellissi", which are accepted.
    enter("bellissim");
    EXPECT_TRUE(isShown("ErrorObject")) << "thirteen letters, for what was typed stays";
    takePicture("avatar_name");
    player::click("AvatarName/Input"), player::key(Key::End), player::key(Key::Backspace);
    enter("");
    EXPECT_TRUE(player::waitFor([] {
        // The commas run all three on every pass, but only isIn() decides whether the wait is
        // over.
        return tapThroughStory(), player::tryClick("GoNextSceneButton"), isIn("2_Lobby");
    })) << Hand::clickable();
    EXPECT_EQ(ClientData::instance->myProfile->name, "Mirabellissi");
    EXPECT_EQ(ClientData::instance->myProfile->gender, Gender::MALE);
}

// As when its page or script is missing a question.
TEST_F(AvatarModeTest, WithoutAQuestionInTheStoryTheNameIsAskedForAfterIt) {
    launch(), reachStart();
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] {
        player::tryClick("MsgBox/ButtonOK");
        return isShown("EventMode");
    }));
    player::frames(60);
    // Ends the story before it comes to its question.
    Scene::find<EventMode>()->Skip();
    ASSERT_TRUE(player::waitFor([] { return isShown("AvatarName"); }));
    enter("Mira");
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("GoNextSceneButton"), isIn("2_Lobby"); }));
}

TEST_F(AvatarModeTest, WithoutAPrologueTheNameIsAskedForAtOnce) {
    launch(), reachStart();
    const Text table = LocalDatabase::GetTable("ConfigString.json");
    // Has to happen before StartButton is clicked, for that click leads into the prologue named in
    // this table.
    ConfigStringData::GetInstance()->SetDataInfo(replaceAll(table, "\"1_avatar_prologueEvent\"", "\"none\""));
    player::click("StartButton");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("MsgBox/ButtonOK"), isShown("AvatarName"); }));
    enter("Mira");
    EXPECT_TRUE(player::waitFor([] { return player::tryClick("GoNextSceneButton"), isIn("2_Lobby"); }));
}

TEST_F(AvatarModeTest, AfterALostReplyTheTitleIsTheWayOn) {
    reachName();
    // With *0 the fault stays until it is cleared, so a repeated call fails as well.
    server.faults.add("status=500@CreateAvatar*0");
    enter("Mira");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }, 300));
    player::click("MsgBox/ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
    server.faults.clear();
    reachLobby();
}

TEST_F(AvatarModeTest, NobodySetsOutWhileTheServerWantsANewLogin) {
    reachName();
    // The errorCode of 0 alone would mean success; reLogin has to outweigh it.
    server.replyWith("CreateAvatar", R"({"errorCode":0,"reLogin":true,"result":"A new season has begun."})");
    enter("Mira");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    EXPECT_EQ(message(), "A new season has begun.");
    player::click("MsgBox/ButtonOK");
    EXPECT_TRUE(player::waitFor([] { return isIn("0_Title"); }));
}

TEST_F(AvatarModeTest, AnAcceptedNameMayBeAskedForAgain) {
    reachName();
    enter("Mira");
    // The profile may still be null here, so it is tested before its name.
    ASSERT_TRUE(player::waitFor([] {
        const auto& profile = ClientData::instance->myProfile;
        return profile && profile->name == "Mira";
    }));
    AvatarMode::instance->AskName("Are you sure?");
    // A second name goes out as ChangeProfile, since the character exists by now.
    server.faults.add("refuse=-1@ChangeProfile");
    enter("m");
    ASSERT_TRUE(player::waitFor([] { return player::tryClick("MsgBox/ButtonOK"); }));
    EXPECT_EQ(ClientData::instance->myProfile->name, "Mira");
    // Sends the kept "Mira" + "m" once more, this time without a refusal.
    enter("");
    EXPECT_TRUE(player::waitFor([] {
        return tapThroughStory(), player::tryClick("GoNextSceneButton"), isIn("2_Lobby");
    })) << Hand::clickable();
    EXPECT_EQ(ClientData::instance->myProfile->name, "Miram");
}
