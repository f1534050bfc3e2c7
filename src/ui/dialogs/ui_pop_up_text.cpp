/*
 * Holds the field handling shared by the text dialogs. A dialog fills its field with showField,
 * asks fits about the length, and calls Error when the answer is no. fits only writes the caption;
 * Error makes it visible.
 */
#include "ui/dialogs/ui_pop_up_text.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/text/characters.h"
#include "engine/text/text_tools.h"

DEFINE_COMPONENT(UIPopUpText)

// The field itself has no limit: the player sees the whole text and what is wrong with it.
void UIPopUpText::showField(UIInput& field, const UIPopUpInputData& data) {
    field.placeholder->text(data.defaultText);
    field.characterLimit = -1;
    field.validation = data.validation;
    field.secret = data.secret;
    field.value(data.value);
}

void UIPopUpText::removeLineBreaks(UIInput& field) {
    // Removes real line breaks and also the two typed characters backslash and n.
    field.value(replaceAll(replaceAll(field.value(), "\\n", ""), "\n", ""));
}

void UIPopUpText::forget(UIInput& field) {
    if (field.secret) field.value("");
}

bool UIPopUpText::isLongEnough(std::string_view text, const UIPopUpInputData& data) {
    // Where a least length is set, blanks alone are not enough: three spaces fail a least of 3.
    // Lengths are UTF-16 units, so an emoji outside the basic plane counts as two.
    return (data.least <= 0 || !isBlank(text)) && utf16Length(text) >= data.least;
}

bool UIPopUpText::fits(std::string_view text, const UIPopUpInputData& data, bool countsShort, const Text& title) {
    // Too long is an error at once, whatever countsShort says: with a limit of 10, the eleventh
    // unit is refused.
    const bool isLong = data.limit > 0 && utf16Length(text) > data.limit;
    if (!isLong && (!countsShort || isLongEnough(text, data))) return true;
    const std::string key = isLong ? "uipop_inputMax" : "uipop_inputMin";
    const int number = isLong ? data.limit : data.least;
    ErrorCaption->text(title == nullptr ? ::Caption::Get(key, number)
                                        : ::Caption::Get(key + "_withTitle", title, number));
    return false;
}

void UIPopUpText::Error() {
    if (!ErrorObject) return logWarning("ErrorHint is null.");
    // Switched off first, so that an error already in view is enabled anew.
    ErrorObject->active(false);
    ErrorObject->active(true);
}
