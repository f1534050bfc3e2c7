#pragma once
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_ui_table.h"

// One answer that the player may pick; it hears its place in the list.
struct UIPopUpOptionData {
    Text option_langKey;  // shown as it is
    Callback<int> clickCallback;
    bool isPresent = false;  // marked: what holds now
};

// A question that is answered by picking one row of a list.
class UIPopUpOptions : public UIPopUp_ {
    COMPONENT(UIPopUpOptions, UIPopUp_)
public:
    static Ref<UIPopUpOptions> ins;
    SLOT(BaseUITable, option_uiTable);

    using Options = List<Shared<UIPopUpOptionData>>;

    static void InitUIPopUp(Ref<Object> root = nullptr, Ref<UIPopUpOptions> me = nullptr);
    // Without a dialog `no` runs at once.
    static void Open(std::string_view caption, std::string_view msg, const Options& options, Callback<> no,
                     std::string_view noCaption = "");
    // It appears when all rows are there.
    void Msg(std::string_view caption, std::string_view msg, const Options& options, Callback<> no,
             std::string_view noCaption = "");

private:
    void pick(const Options& options, int index);
};

// One row of that list.
class UIPopUpOptions_selection : public Component {
    COMPONENT(UIPopUpOptions_selection, Component)
public:
    SLOT(UILabel, label);
    SLOT(Object, mark);
    OPERATION(ClickThis)

    void Setup(int idx, Callback<int> clkCB, const Text& ui, bool isPresent = false);
    void ClickThis() { clickCB(index); }

private:
    int index = -1;
    Callback<int> clickCB;
};
