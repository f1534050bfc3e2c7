#pragma once
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_input_data.h"

// What the dialogs with text fields have in common: lengths are checked while the player types and again with OK,
// which is refused until they fit.
class UIPopUpText : public UIPopUp_ {
    COMPONENT(UIPopUpText, UIPopUp_)
public:
    SLOT(Object, ErrorObject);
    SLOT(UILabel, ErrorCaption);

protected:
    static void showField(UIInput& field, const UIPopUpInputData& data);
    static void removeLineBreaks(UIInput& field);
    // A text that must not stay in the hidden dialog.
    static void forget(UIInput& field);
    static bool isLongEnough(std::string_view text, const UIPopUpInputData& data);
    // Whether the length fits; if not, the error says so, with the title if there is one. A text counts as too short
    // once it has been long enough, and from the first OK on.
    bool fits(std::string_view text, const UIPopUpInputData& data, bool countsShort, const Text& title = nullptr);
    void Error();
};
