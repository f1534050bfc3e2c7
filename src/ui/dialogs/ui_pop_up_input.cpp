/*
 * Asks for one text and keeps an answer that could not be sent. Open finds the dialog and passes
 * to Msg, which stores the answer and fills the field. CheckChange judges the text while it is
 * typed, and OK judges it again before it closes the dialog and runs the answer. A text whose
 * sending failed goes through keeper() into a map by subject, from which the next dialog about
 * that subject begins.
 */
#include "ui/dialogs/ui_pop_up_input.h"

#include "core/caption.h"
#include "core/title_step.h"
#include "engine/base/reset.h"
#include "ui/dialogs/dialog_page.h"

DEFINE_COMPONENT(UIPopUpInput)

Map<Text, Ref<UIPopUpInput>> UIPopUpInput::ins;

namespace {
Map<Text, Text> unsent;  // by subject
struct {
    Text subject, text;
} answered;  // while the answer runs

const ResetStep reset([] { unsent.clear(), answered = {}; });
const TitleStep atTitle([] { unsent.clear(); });
}  // namespace

// Has to be called while the answer runs, since OK empties `answered` right after it. The callback
// holds its own copy, so it can still store the text when the failure is known much later.
Callback<> UIPopUpInput::keeper() {
    if (answered.subject.empty()) return nullptr;
    return [typed = answered] { unsent.set(typed.subject, typed.text); };
}

Ref<UIPopUpInput> UIPopUpInput::InitUIPopUp(Ref<Object> root, std::string_view uiBundle, std::string_view uiAsset) {
    return DialogPage("2_lobby_popupInput", uiBundle, uiAsset).findOrMake(ins, root);
}

void UIPopUpInput::Open(std::string_view caption, std::string_view msg, Done ok, Data inputData,
                        std::string_view okCaption) {
    const auto dialog = InitUIPopUp();
    if (dialog && dialog->Input)
        dialog->Msg(caption, msg, ok, inputData, okCaption);
    else
        ok("");
}

void UIPopUpInput::Open(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                        std::string_view okCaption, std::string_view noCaption) {
    const auto dialog = InitUIPopUp();
    if (dialog && dialog->Input)
        dialog->Msg(caption, msg, ok, no, inputData, okCaption, noCaption);
    else
        no();
}

void UIPopUpInput::Msg(std::string_view caption, std::string_view msg, Done ok, Data inputData,
                       std::string_view okCaption) {
    UIPopUp_::Msg(caption, msg, Callback<>(), okCaption);
    InitializeInput(ok, inputData);
}

void UIPopUpInput::Msg(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                       std::string_view okCaption, std::string_view noCaption) {
    UIPopUp_::Msg(caption, msg, Callback<>(), no, okCaption, noCaption);
    InitializeInput(ok, inputData);
}

void UIPopUpInput::InitializeInput(Done ok, Data inputData) {
    callbackOk = ok;
    data = inputData ? *inputData : UIPopUpInputData();
    // A kept text replaces the given value once: it is taken out here, and comes back only if
    // sending fails again.
    if (unsent.contains(data.subject)) {
        data.value = unsent.get(data.subject);
        unsent.remove(data.subject);
    }
    reachLeast = false;
    showField(*Input, data);
    ErrorObject->active(false);
    ChangeHint->object().active(data.changeHint == 0 || data.changeHint == 1);
    ChangeHint->text(::Caption::Get(data.changeHint == 0 ? "uipop_inputCannotChange" : "uipop_inputCanChange"));
    LookAtInput();
}

void UIPopUpInput::InitialCallback() {
    UIPopUp_::InitialCallback();
    callbackOk = nullptr;
}

// Once true it stays true. With a least of 3, typing "An" into an empty field is no error yet, but
// shortening "Anna" to "An" is.
void UIPopUpInput::LookAtInput() { reachLeast |= isLongEnough(Input->value(), data); }

void UIPopUpInput::CheckChange() {
    LookAtInput();
    fits(Input->value(), data, reachLeast) ? ErrorObject->active(false) : Error();
}

void UIPopUpInput::OK() {
    if (!Input->multiline) removeLineBreaks(*Input);
    reachLeast = true;
    if (!fits(Input->value(), data, reachLeast)) return Error();
    // Both are copied before closing, because ForceClose empties a secret field and an answer that
    // opens this dialog again replaces callbackOk.
    const Done answer = callbackOk;
    const Text text = Input->value();
    ForceClose();
    answered = {data.subject, text};
    if (Input) guarded([&] { answer(text); });
    answered = {};
    CompleteUIPopUp();
}

void UIPopUpInput::ForceClose() {
    UIPopUp_::ForceClose();
    forget(*Input);
}
