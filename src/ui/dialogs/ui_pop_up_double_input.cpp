/*
 * Adds two text fields to the pop-up. Open looks the dialog up, Msg has the base class set up and
 * show the question, and InitializeInput then stores the callback and ties each set of input data
 * to its field. CheckChange judges the texts as they change; OK judges them for the last time and
 * passes both to the callback.
 */
#include "ui/dialogs/ui_pop_up_double_input.h"

#include "ui/dialogs/dialog_page.h"

DEFINE_COMPONENT(UIPopUpDoubleInput)

Map<Text, Ref<UIPopUpDoubleInput>> UIPopUpDoubleInput::ins;

Ref<UIPopUpDoubleInput> UIPopUpDoubleInput::InitUIPopUp(Ref<Object> root, std::string_view uiBundle,
                                                        std::string_view uiAsset) {
    // Without a root this only looks up, as both forms of Open do, so the dialog must have been
    // made with a root before, under the same names.
    return DialogPage("2_lobby_popupDoubleInput", uiBundle, uiAsset).findOrMake(ins, root);
}

void UIPopUpDoubleInput::Open(std::string_view caption, std::string_view msg, Done ok, Data inputData, Data inputData2,
                              std::string_view okCaption) {
    const auto dialog = InitUIPopUp();
    // Both fields are required, since InitializeInput dereferences them; otherwise the caller gets
    // two empty texts at once.
    if (dialog && dialog->Input1 && dialog->Input2)
        dialog->Msg(caption, msg, ok, inputData, inputData2, okCaption);
    else
        ok("", "");
}

void UIPopUpDoubleInput::Open(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                              Data inputData2, std::string_view okCaption, std::string_view noCaption) {
    const auto dialog = InitUIPopUp();
    if (dialog && dialog->Input1 && dialog->Input2)
        dialog->Msg(caption, msg, ok, no, inputData, inputData2, okCaption, noCaption);
    else
        no();
}

void UIPopUpDoubleInput::Msg(std::string_view caption, std::string_view msg, Done ok, Data inputData, Data inputData2,
                             std::string_view okCaption) {
    // The base class cannot hold a callback that takes two texts, so it gets an empty one.
    UIPopUp_::Msg(caption, msg, Callback<>(), okCaption);
    InitializeInput(ok, inputData, inputData2);
}

void UIPopUpDoubleInput::Msg(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                             Data inputData2, std::string_view okCaption, std::string_view noCaption) {
    UIPopUp_::Msg(caption, msg, Callback<>(), no, okCaption, noCaption);
    // Only after the base's Msg, which calls InitialCallback and would clear the callback again.
    InitializeInput(ok, inputData, inputData2);
}

void UIPopUpDoubleInput::InitializeInput(Done ok, Data inputData, Data inputData2) {
    callbackOk = ok;
    doubleinputdata1 = begin(inputData, *Input1, *Input1Title);
    doubleinputdata2 = begin(inputData2, *Input2, *Input2Title);
    ErrorObject->active(false);
    checkReachLeast(doubleinputdata1);
    checkReachLeast(doubleinputdata2);
}

UIPopUpDoubleInput::Data UIPopUpDoubleInput::begin(Data data, UIInput& field, UILabel& title) {
    // Replaces missing data with defaults, so the checks can dereference it freely.
    if (!data) data = New<doubleInputData>();
    title.text(data->InputTitle);
    showField(field, *data);
    data->SetInputUI(field);
    return data;
}

void UIPopUpDoubleInput::InitialCallback() {
    UIPopUp_::InitialCallback();
    callbackOk = nullptr;
}

void UIPopUpDoubleInput::checkReachLeast(const Data& data) {
    // Once set, the flag stays: with a least length of 4, typing "abcd" sets it and deleting back
    // to "ab" keeps it. A text given at the start counts too.
    data->reachLeast |= isLongEnough(data->InputUI->value(), *data);
}

bool UIPopUpDoubleInput::IsSizeOk(const Data& data) {
    return fits(data->InputUI->value(), *data, data->reachLeast, data->InputTitle);
}

void UIPopUpDoubleInput::CheckChange(const Data& data) {
    if (!data) return;
    checkReachLeast(data);
    // The changed field is judged first, then both, so a fault in the other field still shows
    // after this one is put right.
    for (const Data& field : {data, doubleinputdata1, doubleinputdata2})
        if (!IsSizeOk(field)) return Error();
    ErrorObject->active(false);
}

void UIPopUpDoubleInput::OK() {
    // Before the checks, so that the length judged is that of the text handed over.
    for (UIInput* const field : {&*Input1, &*Input2}) removeLineBreaks(*field);
    for (const Data& data : {doubleinputdata1, doubleinputdata2}) {
        // From here on a text that never reached the least length is judged as if it had. A
        // failure returns before anything is closed, and the player can correct it.
        data->reachLeast = true;
        if (!IsSizeOk(data)) return Error();
    }
    const Done answer = callbackOk;
    // Read before ForceClose, which passes both fields to forget.
    const Text first = Input1->value(), second = Input2->value();
    ForceClose();
    if (Input1 && Input2) answer(first, second);
    CompleteUIPopUp();
}

void UIPopUpDoubleInput::ForceClose() {
    UIPopUp_::ForceClose();
    forget(*Input1);
    forget(*Input2);
}
