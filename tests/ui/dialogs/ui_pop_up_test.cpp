/*
 * Opens the five dialogs of the lobby, answers them as a player would and checks texts, errors and
 * callbacks. The fixture registers a prefab for each dialog and creates them under one root, so
 * the static Open functions find them. Callbacks append a word to a common record that take
 * returns and empties; its order shows who was answered and when.
 */
#include "ui/dialogs/ui_pop_up.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "masterdata/config_data.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/world.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"

namespace {

using InputData = UIPopUpInputData;

// A scene with the lobby's five dialogs.
class PopUpTest : public testing::Test {
protected:
    PopUpTest() {
        openTestScreen(1920, 1080);
        root.add<UIRoot>();
        root.add<UIPanel>();
        std::string names;
        for (const std::string kind : {"popup", "popupInput", "popupDoubleInput", "popupNoReply", "popupOptions"}) {
            // Builds the asset name from the kind: "popupInput" gives "UIP" + "op" + "U" +
            // "pInput", which is "UIPopUpInput".
            const std::string key = "2_lobby_" + kind, page = "UIP" + kind.substr(1, 2) + "U" + kind.substr(4);
            names += "{'key':'" + key + "_uiBundle','content':'prefab'},{'key':'" + key + "_uiAsset','content':'" +
                     page + "'},";
        }
        // The last entry ends with a comma; it is turned into the bracket that closes the list.
        names.back() = ']';
        ConfigStringData::GetInstance()->SetDataInfo("[" + names);
        // The dialogs are looked up by the keys registered above, so that has to come first.
        UIPopUp_::InitUIPopUp(root);
        UIPopUpInput::InitUIPopUp(root);
        UIPopUpDoubleInput::InitUIPopUp(root);
        UIPopUpNoReply::InitUIPopUp(root);
        UIPopUpOptions::InitUIPopUp(root);
        player::frames(1);
    }
    // The word is captured by value, because the callback is called long after the argument is
    // gone.
    Callback<> note(std::string what) {
        return [this, what] { seen += what + " "; };
    }
    std::string take() { return std::exchange(seen, ""); }
    static bool isShown(const Ref<UIPopUp_>& dialog) { return dialog->object().isActiveInScene(); }

    const SampleWorld world{"prefab"};
    Object& root = Object::make("root");
    std::string seen;
};

}  // namespace

TEST_F(PopUpTest, AsksAndHidesBeforeItAnswers) {
    // The message holds a backslash and an n as two characters; the dialog has to make a line
    // break of them.
    UIPopUp_::Open("Quit", "Really?\\nAll of it?", note("yes"), note("no"));
    player::frames(10);
    takePicture("popup_question");
    EXPECT_EQ(UIPopUp_::ins->Message->text(), "Really?\nAll of it?");
    EXPECT_EQ(UIPopUp_::ins->LabelYes->text(), "Yes");
    player::click("ButtonYes");
    EXPECT_EQ(take(), "yes ");
    EXPECT_FALSE(isShown(UIPopUp_::ins));

    // The callback opens the same dialog again. If hiding came after the answer, it would hide "B"
    // along with "A".
    UIPopUp_::Open("A", "", [&] {
        seen += "first ";
        UIPopUp_::Open("B", "again", note("second"), "Fine");
        UIPopUp_::SetMsgAlignment(TextAlign::Left);
    });
    player::frames(10), player::click("ButtonOK");
    EXPECT_EQ(take(), "first ");
    EXPECT_EQ(UIPopUp_::ins->LabelOK->text(), "Fine");
    EXPECT_EQ(UIPopUp_::ins->Message->alignment(), TextAlign::Center) << "the end of the first one sets it back";
    player::frames(10), player::click("ButtonOK");
    EXPECT_EQ(take(), "second ");

    EXPECT_TRUE(UIPopUp_::ins->titleBar->active());
    UIPopUp_::Open("", "Only a message");
    player::frames(10);
    takePicture("popup_untitled");
    EXPECT_FALSE(UIPopUp_::ins->titleBar->active());
    player::click("ButtonOK");
    EXPECT_FALSE(isShown(UIPopUp_::ins));
}

TEST_F(PopUpTest, ASecondThumbDoesNotAnswerWhatItHasNotSeen) {
    UIPopUp_::Open(
        "", "Pay 10?",
        [this] {
            seen += "paid ";
            UIPopUp_::Open("", "Pay 20?", note("paid again"), note("no"));
        },
        note("no"));
    player::frames(30);
    // Both fingers go down on the same button. Lifting the first pays and brings up the next
    // question under the second, whose lifting must not answer it.
    player::press(1, "ButtonYes"), player::press(2, "ButtonYes");
    player::lift(1), player::lift(2);
    EXPECT_EQ(take(), "paid ");
    EXPECT_EQ(UIPopUp_::ins->Message->text(), "Pay 20?");
    // A fresh press after a pause counts again, so the button has not stayed dead.
    player::frames(60), player::click("ButtonYes");
    EXPECT_EQ(take(), "paid again ");
}

// Whoever asked may go on only with the answer.
TEST_F(PopUpTest, WhomAnotherMessageReplacesIsAnsweredAfterIt) {
    UIPopUp_::Open("", "The ferry could not be called.", note("ferry"));
    UIPopUp_::Open("", "Buy it?", note("yes"), note("no"));
    // Three messages are open now and only this last one is on show; the two before it wait for
    // their answers.
    UIPopUp_::Open("", "It could not be locked.", [this] {
        seen += "lock ";
        UIPopUp_::Open("", "Again?", note("again"), note("enough"));
    });
    player::frames(10), player::click("ButtonOK");
    EXPECT_EQ(take(), "lock ") << "the others wait for the new question, too";
    player::frames(10), player::click("ButtonYes");
    // The new question is answered first, then the replaced ones in the order they were opened.
    // The one that asked "Buy it?" gets its no, since nobody agreed to it.
    EXPECT_EQ(take(), "again ferry no ");

    UIPopUp_::Open("", "Paid?", note("paid")), UIPopUp_::Open("", "Wait ...", note("waited"));
    // Closing from code answers the replaced message, but not the one on show: "waited" is
    // missing.
    UIPopUp_::Close();
    EXPECT_EQ(take(), "paid ");
    EXPECT_FALSE(isShown(UIPopUp_::ins));
}

TEST_F(PopUpTest, TheButtonsOfALongMessageStayOnTheScreen) {
    std::string message;
    // Sixty lines are more than the dialog can show at full length; the answer at the end proves
    // that the button could still be reached.
    for (int i = 0; i < 60; i++) message += "The ferry is late.\\n";
    UIPopUp_::Open("Notice from the harbour master of the northern isles", message, note("yes"), note("no"));
    player::frames(10);
    takePicture("popup_long");
    player::click("ButtonNo");
    EXPECT_EQ(take(), "no ");
}

TEST_F(PopUpTest, WithoutADialogEveryFlowGoesOn) {
    const auto text = [this](Text t) { seen += "(" + t + ") "; };
    const auto texts = [this](Text a, Text b) { seen += "(" + a + b + ") "; };
    // The dialogs are children of the root and go with it, so the calls below find none.
    root.destroyNow();
    UIPopUp_::Open("", "");
    UIPopUpNoReply::Quick("");
    UIPopUp_::Open("", "", note("ok"));
    UIPopUp_::Open("", "", note("yes"), note("no"));
    // With nothing to call for a refusal, an input answers with an empty text, written here as
    // "()"; the variants with a "no" callback use that instead.
    UIPopUpInput::Open("", "", text, nullptr);
    UIPopUpInput::Open("", "", text, note("no"), nullptr);
    UIPopUpDoubleInput::Open("", "", texts, nullptr, nullptr);
    UIPopUpDoubleInput::Open("", "", texts, note("no"), nullptr, nullptr);
    UIPopUpOptions::Open("", "", {}, note("no"));
    EXPECT_EQ(take(), "ok no () no () no no ");
}

TEST_F(PopUpTest, ATextMustHaveTheRightLength) {
    // The 10 is the greatest length and the 4 the least, as the errors below show.
    const auto data = New<InputData>("Your name", "", 10, UIInput::Validation::None, 0, 4);
    UIPopUpInput::Open("Name", "Who are you?", [this](Text t) { seen += t + " "; }, data);
    const UIPopUpInput& dialog = *UIPopUpInput::InitUIPopUp();
    const auto error = [&] { return dialog.ErrorObject->active() ? dialog.ErrorCaption->text() : Text(); };
    player::frames(10), player::click("Input");
    player::type("ab");
    EXPECT_EQ(error(), "") << "not long enough yet";
    EXPECT_EQ(dialog.ChangeHint->text(), "This cannot be changed later.");
    // Four characters were enough, so falling back to three is an error, while the first two typed
    // above were not.
    player::type("cd"), player::key(Key::Backspace);
    EXPECT_EQ(error(), "At least 4 characters");
    // With three characters the dialog refuses to close and gives no answer.
    player::click("ButtonOK");
    EXPECT_TRUE(isShown(UIPopUpInput::InitUIPopUp()));
    player::click("Input"), player::type("d");
    EXPECT_EQ(error(), "");
    // Nine more make 13 characters; the six backspaces below leave 7, "abcdefg".
    player::type("efghijklm");
    EXPECT_EQ(error(), "At most 10 characters");
    takePicture("popup_input");
    for (int i = 0; i < 6; i++) player::key(Key::Backspace);
    EXPECT_EQ(error(), "") << "it is short enough by now";
    // Types a backslash and an n, which do not appear in the answer.
    player::type("\\n"), player::click("ButtonOK");
    EXPECT_EQ(take(), "abcdefg ");
    EXPECT_FALSE(isShown(UIPopUpInput::InitUIPopUp()));
}

TEST_F(PopUpTest, TwoTextsAreCheckedInOrderAndSecretsForgotten) {
    const auto data = [](const char* title) {
        // The 3 is the least length; the title goes in front of the error, so the player knows
        // which field is meant.
        return New<doubleInputData>("", "", 0, UIInput::Validation::Alphanumeric, false, title, 2, 3);
    };
    const auto id = data("Id"), password = data("Password");
    password->secret = true;
    UIPopUpDoubleInput::Open(
        "Move", "From the old device", [this](Text a, Text b) { seen += a + "+" + b; }, note("no"), id, password);
    const UIPopUpDoubleInput& dialog = *UIPopUpDoubleInput::InitUIPopUp();
    // Both fields are empty, but only the first one is reported.
    player::frames(10), player::click("ButtonYes");
    EXPECT_EQ(dialog.ErrorCaption->text(), "Id: at least 3 characters");
    player::click("Input1"), player::type("ab");
    EXPECT_TRUE(dialog.ErrorObject->active());
    player::type("c");
    EXPECT_FALSE(dialog.ErrorObject->active());
    player::click("ButtonYes");
    EXPECT_EQ(dialog.ErrorCaption->text(), "Password: at least 3 characters");
    // Typing and deleting a letter leaves "abc", which is valid; the error about the password must
    // survive it.
    player::click("Input1"), player::type("d"), player::key(Key::Backspace);
    EXPECT_TRUE(dialog.ErrorObject->active()) << "that of the other field";
    player::click("Input2"), player::type("xyz");
    EXPECT_EQ(dialog.Input2->label->text(), "•••");
    takePicture("popup_two_inputs");
    player::click("ButtonYes");
    EXPECT_EQ(take(), "abc+xyz");
    // The first field keeps its text and the secret one is empty, so together they hold just
    // "abc".
    EXPECT_EQ(dialog.Input1->value() + dialog.Input2->value(), "abc");
}

TEST_F(PopUpTest, OneOfSeveralOptionsIsPicked) {
    UIPopUpOptions::Options options;
    for (const char* name : {"Cliff path", "Ferry, as soon as there is one again that goes", "Stay here"})
        options.add(New<UIPopUpOptionData>(name, [this](int i) { seen += std::to_string(i); }));
    UIPopUpOptions::Open("Way home", "Which one?", options, note("no"));
    EXPECT_FALSE(isShown(UIPopUpOptions::ins)) << "the rows come first";
    player::frames(12);
    takePicture("popup_options");
    for (const auto& row : UIPopUpOptions::ins->option_uiTable->GetAllObjects())
        EXPECT_NEAR(row->object().worldPosition().x, 0, 0.01);
    // Rows are named by their index in six digits, counted from 0: this is the third option, and
    // its callback gets 2.
    player::click("000002");
    EXPECT_EQ(take(), "2");
    EXPECT_FALSE(isShown(UIPopUpOptions::ins));
}

TEST_F(PopUpTest, ANoticeGoesByItself) {
    UIPopUpNoReply::Quick("Copied: [#happy]");
    const auto notice = UIPopUpNoReply::InitUIPopUp();
    player::frames(30);
    EXPECT_TRUE(isShown(notice));
    takePicture("popup_notice");
    // Nobody clicks anything here; the notice has to hide before the limit runs out.
    EXPECT_TRUE(player::waitFor([&] { return !isShown(notice); }, 5));
}
