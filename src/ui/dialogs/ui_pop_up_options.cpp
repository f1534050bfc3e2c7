/*
 * Asks a question whose answers are the rows of a table. Msg sets the texts and the No button,
 * then starts a task that fills the table and shows the dialog at its end. A click goes from the
 * row through its stored index to pick, which closes the dialog and runs the callback of that
 * option.
 */
#include "ui/dialogs/ui_pop_up_options.h"

#include "core/co_routine_hub.h"
#include "ui/dialogs/dialog_page.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(UIPopUpOptions)
DEFINE_COMPONENT(UIPopUpOptions_selection)

Ref<UIPopUpOptions> UIPopUpOptions::ins;

void UIPopUpOptions::InitUIPopUp(Ref<Object> root, Ref<UIPopUpOptions> me) {
    // The first dialog is kept; while it is set, later calls change nothing.
    if (ins) return;
    ins = root ? DialogPage("2_lobby_popupOptions").make<UIPopUpOptions>(root) : me;
}

void UIPopUpOptions::Open(std::string_view caption, std::string_view msg, const Options& options, Callback<> no,
                          std::string_view noCaption) {
    if (ins)
        ins->Msg(caption, msg, options, no, noCaption);
    else
        no();
}

void UIPopUpOptions::Msg(std::string_view caption, std::string_view msg, const Options& options, Callback<> no,
                         std::string_view noCaption) {
    UIPopUp_::Msg(caption, msg, false);
    ButtonNo->active(true);
    InvisibleNo->active(true);
    LabelNo->text(GetLanguage(noCaption, "ui_no"));
    callbackNo = no;
    // The options are captured by value, so the list outlives this call for as long as rows can be
    // clicked. A row without the selection component is reported as not set up.
    const auto setUp = On(this, [this, options](int i, BaseUITableObject& row, bool& isSetUp) {
        auto* const selection = row.object().get<UIPopUpOptions_selection>();
        isSetUp = selection != nullptr;
        if (!selection) return;
        selection->Setup(i, On(this, [this, options](int index) { pick(options, index); }),
                         options[size_t(i)]->option_langKey, options[size_t(i)]->isPresent);
    });
    option_uiTable->SetSort(BaseScrollView::SortByNumericNameAscending);
    CoRoutineHub::GetInstance()->startTask(
        option_uiTable->ShowList(options, setUp, On(this, [this] { object().active(true); })));
}

void UIPopUpOptions::pick(const Options& options, int index) {
    // Closing comes before the callback, so an answer that opens a dialog is not closed again by
    // this one.
    ForceClose();
    options[size_t(index)]->clickCallback(index);
    CompleteUIPopUp();
}

void UIPopUpOptions_selection::Setup(int idx, Callback<int> clkCB, const Text& ui, bool isPresent) {
    index = idx;
    clickCB = clkCB;
    label->text(ui);
    if (mark) mark->active(isPresent);
}
