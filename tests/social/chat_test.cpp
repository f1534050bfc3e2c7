/*
 * Plays the chat page against a test server whose answers are real, written out by hand, or
 * spoiled by a fault. The fixture enters the hall, open() puts a talk on the page, say() sends
 * words through the input dialog, and lines() reads back what the rows show. Sending and polling
 * share one request, UpdateChat, so a fault meant for one can be used up by the other; several
 * tests allow for that. Most steps are followed by a number of frames, in which replies arrive and
 * pages settle.
 */
#include "core/local_database.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/chat_log.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/user_info.h"
#include "social/chat/ui_chat_card.h"
#include "social/chat/ui_chat_panel.h"
#include "social/chat/world_chat_line.h"
#include "tests/support/pictures.h"
#include "tests/support/road.h"
#include "tests/support/screen_check.h"
#include "ui/dialogs/ui_pop_up_input.h"

namespace {

struct ChatTest : RoadTest {
    ChatTest() : RoadTest(veteran()) { launch(), reachStart(), reachLobby(); }
    void open(ChatType type, const char* uid) {
        const auto page = UIChatPanel::OpenChat(type, uid);
        ASSERT_TRUE(page);
        panel = page->get<UIChatPanel>();
        player::frames(40);
    }
    // The words are added to whatever the dialog already holds, which matters after a failed
    // attempt: then the old words are still there.
    void say(std::string_view words) {
        player::click("send");
        player::frames(10);
        player::type(words);
        player::click("ButtonYes");
        player::frames(40);
    }
    // Follows the view's sorted order, with the oldest line first and the newest last. Rows that
    // are switched off are left out.
    std::vector<Text> lines() const {
        std::vector<Text> said;
        for (const auto& row : panel->scrollView->GetSortObjects())
            if (row->active()) said.push_back(row->get<UIChatCard>()->msgLabel->text());
        return said;
    }
    // Counts what was sent and what was polled alike.
    size_t asked() const { return server.received("UpdateChat").size(); }

    Ref<UIChatPanel> panel;
};

// What another player said in the world chat.
std::string reply(int from, int to, std::string_view type = "global") {
    std::string lines;
    for (int i = from; i <= to; i++)
        lines += std::string(lines.empty() ? "" : ",") + R"({"talkID":)" + std::to_string(i) + R"(,"chatType":")" +
                 std::string(type) + R"(","UID":"7","msg":"line )" + std::to_string(i) + "\"}";
    return R"({"errorCode":0,"chatProfile":{"7":{"profile":{"UID":"7","name":"[ff0000]{1}<b>"}}},"chatList":[)" +
           lines + "]}";
}

}  // namespace

TEST_F(ChatTest, APageOfItsOwnNeedsBothNames) {
    const Text table = LocalDatabase::GetTable("ConfigString.json");
    // Adds only one entry for the page of personal talks. The check itself is in open(), which
    // fails unless a page with a UIChatPanel still comes.
    ConfigStringData::GetInstance()->SetDataInfo(
        replaceAll(table, "[{", R"([{"key":"2_lobby_socialChat_personal_uiAsset","content":"UIWhisper"},{)"));
    open(ChatType::personal, "7");
}

TEST_F(ChatTest, TheHallLeadsToTheWorldWhichAnswers) {
    player::click("chat");
    panel = LobbyMode::instance->GetUI("prefab", "UIChatPanel")->get<UIChatPanel>();
    player::frames(40);
    const auto before = lines().size();
    EXPECT_GT(before, 2);
    // Markup and a placeholder, which have to come back as plain characters.
    say("[b]Hello[/b] {0} <i>world</i>");
    ASSERT_EQ(lines().size(), before + 1);
    EXPECT_EQ(lines().back(), "[b]Hello[/b] {0} <i>world</i>");
    // Moves the server's clock, so that lines of others fall due without the test waiting for
    // them.
    server.shiftClock(30);
    EXPECT_TRUE(player::waitFor([&] { return lines().size() > before + 1; })) << "somebody else speaks";
    // The line in the hall, which hides while the page is open. After Escape it must return with
    // the newest line that the page had shown.
    const auto& line = *LobbyMode::instance->object().getInChildren<WorldChatLine>();
    EXPECT_TRUE(player::waitFor([&] { return !line.object().active(); }));
    const Text newest = lines().back();
    player::key(Key::Escape);
    player::frames(5);
    EXPECT_FALSE(panel->object().active());
    EXPECT_TRUE(player::waitFor([&] { return line.object().isActiveInScene() && line.words->text() == newest; }));
}

TEST_F(ChatTest, AQuietWorldIsAskedLessOften) {
    // The same three lines each time, so after the first reply there is no more news.
    server.replyWith("UpdateChat", reply(1, 3));
    open(ChatType::global, "");
    std::vector<int> pauses;
    for (int i = 0; i < 9; i++) {
        const auto before = asked();
        int frames = 0;
        for (; asked() == before && frames < 1200; frames++) player::frames(1);
        player::frames(10);
        // The 10 frames spent after a request belong to the next pause and are added back here.
        // With 290 frames counted, (290 + 10) / 60 gives 5 seconds.
        pauses.push_back((frames + 10) / 60);
    }
    // The first pause is not checked, because it was already running when the count began. From 4
    // at index 1, one second more each time would reach 10 at index 7, so 10 at index 8 shows that
    // the pause stops growing.
    EXPECT_EQ(pauses[1], 4);
    EXPECT_EQ(pauses[2], 5);
    EXPECT_EQ(pauses.back(), 10);
    server.replyWith("UpdateChat", reply(3, 4));
    const auto before = asked();
    ASSERT_TRUE(player::waitFor([&] { return asked() == before + 1; }));
    EXPECT_TRUE(player::waitFor([&] { return asked() == before + 2; }, 1.5)) << "there was news";
    EXPECT_EQ(lines(), std::vector<Text>({"line 1", "line 2", "line 3", "line 4"}));

    player::click("autoToggle");
    const auto off = asked();
    player::frames(600);
    // One request may still have been due when the toggle was tapped; after that, 600 frames must
    // stay quiet.
    EXPECT_LE(asked(), off + 1);
}

TEST_F(ChatTest, OnlyTheNewestLinesStay) {
    // Sixty lines, of which the last 50 stay: 1000049 - 49 = 1000000 is the oldest. The numbers
    // pass from six digits to seven, so sorting them as text would put the wrong ones first.
    server.replyWith("UpdateChat", reply(999990, 1000049));
    open(ChatType::global, "");
    EXPECT_EQ(lines().size(), 50);
    EXPECT_EQ(lines()[0], "line 1000000");
    EXPECT_EQ(lines().back(), "line 1000049");
    const auto& view = *panel->scrollView->ScrollView;
    EXPECT_EQ(view.lastDragAmount().y, 1);
    // Scrolled to the other end before closing; otherwise the view would still stand at 1 and the
    // last check would prove nothing.
    panel->scrollView->ScrollView->dragAmount({0, 0}), player::frames(5);
    player::key(Key::Escape), player::frames(5);
    open(ChatType::global, "");
    EXPECT_EQ(view.lastDragAmount().y, 1) << "with the newest one in view again";
}

TEST_F(ChatTest, EveryTalkKeepsItsOwnLines) {
    player::click("friends");
    player::frames(40);
    open(ChatType::personal, "100001");
    EXPECT_EQ(panel->titleLabel->text(), "Tamsin Reed");
    say("Are you there?");
    EXPECT_EQ(lines(), std::vector<Text>({"Are you there?"}));
    open(ChatType::personal, "100002");
    EXPECT_EQ(lines().size(), 0);
    // Once another talk is open, the mark of the one left behind must be 0. Its lines are gone
    // from the page, and on return both the question and the answer have to come again.
    EXPECT_EQ(ClientData::instance->talkID.get("personal_100001"), 0);
    server.shiftClock(5);
    open(ChatType::personal, "100001");
    EXPECT_EQ(lines().size(), 2) << "with the answer";
    // The opening itself is refused. The page must then be empty under the new name, not keep the
    // lines of the talk before.
    server.faults.add("refuse=-5:Not now.@UpdateChat");
    open(ChatType::personal, "100002");
    player::click("ButtonOK");
    EXPECT_EQ(lines().size(), 0) << "whose words are these, above the letter to somebody else?";
    EXPECT_EQ(panel->titleLabel->text(), "Marlo");
    open(ChatType::personal, "100001");
    EXPECT_EQ(lines().size(), 2);

    // News of the world that come too late must not get into a letter.
    open(ChatType::global, "");
    server.faults.add("slow=1@UpdateChat");
    const auto before = asked();
    // Waits until the slow request is on its way; only then does the talk change, so the reply
    // arrives when the page already belongs to somebody else. The 120 frames below outlast the
    // delay.
    ASSERT_TRUE(player::waitFor([&] { return asked() > before; }));
    open(ChatType::personal, "100001");
    player::frames(120);
    EXPECT_EQ(lines().size(), 2);
    // A target that is no number must not bring the page down.
    open(ChatType::card, "no number");
    EXPECT_TRUE(panel->object().active());
}

TEST_F(ChatTest, EveryKindOfTalkTakesWords) {
    // Entered at the server first, so that the player belongs to the K1 that the third talk is
    // opened with.
    server.findPlayer(ClientData::instance->myLocalDataCache->seqID)->profile().set("knightUID", "K1");
    const std::pair<ChatType, const char*> kinds[] = {
        {ChatType::card, "1001"}, {ChatType::personal, "100001"}, {ChatType::knight, "K1"}, {ChatType::global, ""}};
    for (const auto& [type, target] : kinds) {
        SCOPED_TRACE(std::string(nameOf(type)));
        open(type, target);
        EXPECT_EQ(message(), "");
        say("Hello");
        EXPECT_EQ(lines().back(), "Hello") << message();

        // Refused twice, since a poll may use up the first refusal without a word. Whatever is
        // left over is cleared before the next attempt.
        server.faults.add("refuse=-5:Not now.@UpdateChat*2");
        say("Anybody");
        ASSERT_TRUE(player::waitFor([] { return message().ends_with("\nNot now."); }));
        player::click("ButtonOK"), player::frames(10);
        server.faults.clear();
        server.faults.add("slow=0.3@UpdateChat");
        // The refused word has stayed in the dialog, so typing " there?" behind "Anybody" sends
        // "Anybody there?".
        say(" there?");
        EXPECT_TRUE(player::waitFor([&] { return lines().back() == "Anybody there?"; }, 5)) << message();
        player::key(Key::Escape), player::frames(30);
    }
}

TEST_F(ChatTest, FailuresAreToldOnceAndPollsFailInSilence) {
    open(ChatType::global, "");
    // First refusals, then broken replies, both met by polls alone: no message may appear and the
    // page must stay open.
    const auto before = lines().size();
    server.faults.add("refuse=-5:Not now.@UpdateChat*3");
    player::frames(300);
    server.faults.add("half@UpdateChat*3");
    player::frames(300);
    EXPECT_EQ(message(), "");
    EXPECT_TRUE(panel->object().active());
    server.faults.clear();
    player::frames(120);
    // Two of them, so that one is left for the words if a poll takes the other.
    server.faults.add("refuse=-5:Shouting is not allowed.@UpdateChat");
    server.faults.add("refuse=-5:Shouting is not allowed.@UpdateChat");
    say("AAAH");
    EXPECT_EQ(message(), "No luck with the chat. \nShouting is not allowed.");
    player::click("ButtonOK");
    EXPECT_TRUE(panel->object().active());
    EXPECT_EQ(lines().size(), before);
    // Reads what the dialog holds and then declines it. Declining discards the text, so the first
    // call finds "AAAH" and the second finds nothing.
    const auto field = [] {
        player::click("send"), player::frames(10);
        const Text typed = UIPopUpInput::InitUIPopUp()->Input->value();
        player::click("ButtonNo"), player::frames(10);
        return typed;
    };
    EXPECT_EQ(field(), "AAAH") << "what was typed is still there";
    EXPECT_EQ(field(), "") << "until it is given up";

    // Said, though nobody heard that it was.
    server.faults.clear();
    // The server takes the words but its reply is cut off. A later poll brings them in, so no
    // failure is told and nothing may stay in the dialog to be sent twice.
    server.faults.add("half@UpdateChat");
    say("Is this on?");
    ASSERT_TRUE(player::waitFor([&] { return !lines().empty() && lines().back() == "Is this on?"; })) << message();
    EXPECT_EQ(message(), "");
    EXPECT_EQ(field(), "");
    player::key(Key::Escape);
    player::frames(5);

    // When the first reading of a page breaks off there is nothing to show, so unlike a poll this
    // is told, and the page closes.
    server.faults.add("half@UpdateChat");
    player::click("chat");
    ASSERT_TRUE(player::waitFor([] { return !message().empty(); }));
    player::click("ButtonOK");
    player::frames(5);
    EXPECT_FALSE(panel->object().active());
}

TEST_F(ChatTest, WordsThatAreStillComposedAreSentToo) {
    open(ChatType::global, "");
    player::click("send");
    player::frames(10);
    player::type("大家");
    // The last character is still being composed when the button is tapped; it must be taken along
    // and not dropped.
    Input::send({.what = InputEvent::What::Composing, .text = "好"}), player::frames(1);
    player::click("ButtonYes");
    player::frames(40);
    EXPECT_EQ(lines().back(), "大家好");
    const auto before = lines().size();
    say("  ");
    EXPECT_EQ(lines().size(), before) << "blanks are no words";
}

TEST_F(ChatTest, NoTextOfAPlayerHarmsThePage) {
    const std::string longWord(120, 'W');
    // A name and a message of 120 letters without a place to break, then markup, placeholders and
    // line ends, then an empty message. Each must leave the layout whole.
    server.replyWith(
        "UpdateChat",
        R"({"errorCode":0,"chatProfile":{"7":{"profile":{"UID":"7","titleID":10071,"reference":{"represents_profile":"a"},
        "name":"[ff0000]{0}<b>)" +
            longWord +
            R"("},"cards":[{"assetID":"a","id":1001}]}},"chatList":[
        {"talkID":1,"chatType":"global","UID":"7","msg":")" +
            longWord + R"("},
        {"talkID":2,"chatType":"global","UID":"7","msg":"{0} {99} [b][url=x]<size=900>hi</size>\n\n\n<"},
        {"talkID":3,"chatType":"global","UID":"7","msg":""}]})");
    openTestScreen(1920, 1080);
    open(ChatType::global, "");
    // The text of the second message must be shown to the letter, with no tag carried out.
    EXPECT_EQ(lines()[1], "{0} {99} [b][url=x]<size=900>hi</size>\n\n\n<");
    EXPECT_EQ(faultsOfScreen(), std::vector<std::string>());
    // The picture is taken only on demand, when the environment variable is set.
    if (std::getenv("PICTURES")) takePicture("chat_long");
}
