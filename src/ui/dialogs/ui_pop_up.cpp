/*
 * The static calls pass on to the dialog of the current scene. Msg first saves the answer of
 * whoever is being replaced, then resets buttons and callbacks, fills in the new ones and shows
 * the dialog. OK and No hide it, run their callback and then settle the saved answers, unless the
 * callback has opened the dialog again.
 */
#include "ui/dialogs/ui_pop_up.h"

#include "core/language_loader.h"
#include "engine/text/text_tools.h"
#include "engine/tween/tween_place.h"
#include "ui/dialogs/dialog_page.h"

DEFINE_COMPONENT(UIPopUp_)

Ref<UIPopUp_> UIPopUp_::ins;

void UIPopUp_::InitUIPopUp(Ref<Object> root, Ref<UIPopUp_> me) {
    if (ins) return;
    // Stays empty if nothing loads; the forms of Open with callbacks then answer at once.
    ins = root ? DialogPage("2_lobby_popup").make<UIPopUp_>(root) : me;
}

// --- Of the current scene

void UIPopUp_::Open(std::string_view caption, std::string_view msg) {
    if (ins) ins->Msg(caption, msg, Callback<>());
}

void UIPopUp_::Open(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption) {
    if (ins)
        ins->Msg(caption, msg, ok, okCaption);
    else
        ok();
}

void UIPopUp_::Open(std::string_view caption, std::string_view msg, Callback<> ok, Callback<> no,
                    std::string_view okCaption, std::string_view noCaption) {
    if (ins)
        ins->Msg(caption, msg, ok, no, okCaption, noCaption);
    else
        no();
}

void UIPopUp_::Close() {
    // The question on screen gets no answer, but those it had replaced get theirs now.
    if (ins) ins->ForceClose(), ins->answerReplaced();
}

void UIPopUp_::SetMsgAlignment(TextAlign alignment) {
    if (ins) ins->UpdateMsgAlignment(alignment);
}

// --- Showing

void UIPopUp_::Msg(std::string_view caption, std::string_view msg, bool activeSelf) {
    // Has to come first: it reads the button state and the callbacks that the next two calls wipe.
    keepUnanswered();
    InitButton();
    InitialCallback();
    UnifiedCaption(caption);
    UnifiedMsg(msg);
    if (activeSelf) object().active(true);
}

void UIPopUp_::Msg(std::string_view caption, std::string_view msg, Callback<> ok, std::string_view okCaption) {
    // Stays hidden for now, so that buttons and callbacks are complete before the dialog appears.
    Msg(caption, msg, false);
    ButtonOK->active(true);
    InvisibleOK->active(true);
    LabelOK->text(GetLanguage(okCaption, "ui_confirm"));
    callbackOk = ok;
    object().active(true);
}

void UIPopUp_::Msg(std::string_view caption, std::string_view msg, Callback<> ok, Callback<> no,
                   std::string_view okCaption, std::string_view noCaption) {
    Msg(caption, msg, false);
    for (const auto& button : {ButtonYes, ButtonNo, InvisibleNo}) button->active(true);
    LabelYes->text(GetLanguage(okCaption, "ui_yes"));
    LabelNo->text(GetLanguage(noCaption, "ui_no"));
    callbackOk = ok;
    callbackNo = no;
    object().active(true);
}

void UIPopUp_::InitButton() {
    for (const auto& button : {ButtonOK, InvisibleOK, ButtonYes, ButtonNo, InvisibleNo}) button->active(false);
}

void UIPopUp_::InitialCallback() { callbackOk = callbackNo = nullptr; }

void UIPopUp_::UnifiedCaption(std::string_view cap) {
    Caption->text(cap);
    titleBar->active(!cap.empty());
}

// Texts may carry a line break as a backslash and an n, two characters that become one here.
void UIPopUp_::UnifiedMsg(std::string_view msg) { Message->text(replaceAll(msg, "\\n", "\n")); }

std::string UIPopUp_::GetLanguage(std::string_view caption, std::string_view key) {
    return caption.empty() ? LanguageLoader::GetInstance()->GetCaption(key) : std::string(caption);
}

void UIPopUp_::onEnabled() {
    if (!Sprite) return;
    Sprite->object().scale(0.5f);
    TweenScale::Begin(Sprite->object(), 0.062f, {1, 1, 1});
}

// --- Answers

void UIPopUp_::OK() {
    ForceClose();
    const Callback<> answer = callbackOk;  // it may open the dialog again
    answer();
    CompleteUIPopUp();
}

void UIPopUp_::No() {
    ForceClose();
    // Copied because the answer may call Msg, which clears callbackNo while it is still running.
    const Callback<> answer = callbackNo;
    answer();
    CompleteUIPopUp();
}

void UIPopUp_::CompleteUIPopUp() {
    if (Message->alignment() != TextAlign::Center) Message->alignment(TextAlign::Center);
    answerReplaced();
}

void UIPopUp_::keepUnanswered() {
    // A visible No button marks a question. If question A is replaced by message B, OK on B runs
    // B's callback first and then A's No.
    const Callback<>& answer = ButtonNo->active() ? callbackNo : callbackOk;
    // A hidden dialog has been dealt with already, and an empty callback has nobody waiting.
    if (object().active() && answer) replaced.add(answer);
}

// An answer may ask again: the others then wait for that, too.
void UIPopUp_::answerReplaced() {
    // Stops as soon as an answer shows the dialog again; the rest wait for the next OK, No or
    // Close. Each entry leaves the list before it runs, so a nested call cannot run it twice.
    while (!replaced.empty() && !object().active()) {
        const Callback<> answer = replaced.front();
        replaced.removeAt(0);
        guarded([&] { answer(); });
    }
}
