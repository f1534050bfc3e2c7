#pragma once
#include "ui/dialogs/ui_pop_up_text.h"

// A question that is answered by typing one text. The lobby has the dialog:
//
//   UIPopUpInput::Open(title, question, On(this, [this](Text name) { Rename(name); }), New<UIPopUpInputData>(...));
class UIPopUpInput : public UIPopUpText {
    COMPONENT(UIPopUpInput, UIPopUpText)
public:
    using Done = Callback<Text>;
    using Data = Shared<UIPopUpInputData>;
    static Map<Text, Ref<UIPopUpInput>> ins;

    SLOT(UIInput, Input);
    SLOT(UILabel, ChangeHint);
    OPERATION(CheckChange)

    // The dialog under this name, made when there is a root; without names the lobby's.
    static Ref<UIPopUpInput> InitUIPopUp(Ref<Object> root = nullptr, std::string_view uiBundle = "",
                                         std::string_view uiAsset = "");
    // Without a dialog `ok` runs at once with an empty text; in the second form `no` does.
    static void Open(std::string_view caption, std::string_view msg, Done ok, Data inputData,
                     std::string_view okCaption = "");
    static void Open(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                     std::string_view okCaption = "", std::string_view noCaption = "");
    void Msg(std::string_view caption, std::string_view msg, Done ok, Data inputData, std::string_view okCaption = "");
    void Msg(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
             std::string_view okCaption = "", std::string_view noCaption = "");

    // For whoever sends what is being answered: keeps the text for the next time. Does nothing without a subject.
    static Callback<> keeper();

    void CheckChange();
    void InitialCallback() override;
    void OK() override;
    void ForceClose() override;

private:
    void InitializeInput(Done ok, Data inputData);
    void LookAtInput();

    UIPopUpInputData data;
    bool reachLeast = false;
    Done callbackOk;
};
