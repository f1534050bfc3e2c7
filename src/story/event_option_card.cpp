/*
 * Fills one answer's row with text, lock and reason, and hands its index to the story above it
 * when chosen.
 */
#include "story/event_option_card.h"

#include "story/event_mode.h"
#include "ui/controls/ui_button.h"

DEFINE_COMPONENT(EventOptionCard)

void EventOptionCard::Setup(int newIndex, const Text& msg, bool isLocked, const Text& why) {
    index = newIndex;
    msgLabel->text(msg);
    lockObj->active(isLocked);
    reason->text(why);
    // An unlocked answer hides its reason even if one is given.
    reason->object().active(isLocked && !why.empty());
    if (UIButton* const button = object().get<UIButton>()) button->SetStateCustom(!isLocked);
}

void EventOptionCard::Choose() {
    if (EventMode* const story = object().getInParents<EventMode>()) story->NextTo(index);
}
