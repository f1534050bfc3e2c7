#pragma once
#include "ui/dialogs/ui_pop_up_text.h"

// A question that is answered by typing two texts, such as an id and its password.
class UIPopUpDoubleInput : public UIPopUpText {
    COMPONENT(UIPopUpDoubleInput, UIPopUpText)
public:
    using Done = Callback<Text, Text>;
    using Data = Shared<doubleInputData>;
    static Map<Text, Ref<UIPopUpDoubleInput>> ins;

    SLOT(UILabel, Input1Title);
    SLOT(UIInput, Input1);
    SLOT(UILabel, Input2Title);
    SLOT(UIInput, Input2);
    OPERATION(CheckChangeFor1)
    OPERATION(CheckChangeFor2)

    // The dialog under this name, made when there is a root; without names the lobby's.
    static Ref<UIPopUpDoubleInput> InitUIPopUp(Ref<Object> root = nullptr, std::string_view uiBundle = "",
                                               std::string_view uiAsset = "");
    // Without a dialog `ok` runs at once with empty texts; in the second form `no` does.
    static void Open(std::string_view caption, std::string_view msg, Done ok, Data inputData, Data inputData2,
                     std::string_view okCaption = "");
    static void Open(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData,
                     Data inputData2, std::string_view okCaption = "", std::string_view noCaption = "");
    void Msg(std::string_view caption, std::string_view msg, Done ok, Data inputData, Data inputData2,
             std::string_view okCaption = "");
    void Msg(std::string_view caption, std::string_view msg, Done ok, Callback<> no, Data inputData, Data inputData2,
             std::string_view okCaption = "", std::string_view noCaption = "");

    void CheckChangeFor1() { CheckChange(doubleinputdata1); }
    void CheckChangeFor2() { CheckChange(doubleinputdata2); }
    void InitialCallback() override;
    void OK() override;
    void ForceClose() override;

private:
    void InitializeInput(Done ok, Data inputData, Data inputData2);
    Data begin(Data data, UIInput& field, UILabel& title);
    void CheckChange(const Data& data);
    static void checkReachLeast(const Data& data);
    bool IsSizeOk(const Data& data);

    Data doubleinputdata1, doubleinputdata2;
    Done callbackOk;
};
