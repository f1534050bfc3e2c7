/*
 * Lets the player choose a count between qualityMin and qualityMax with plus and minus. Press sets
 * hold to the direction and takes the first step at once; onFrame takes more steps while hold
 * lasts. Step moves the count, and AfterChange redraws it and tells the callback. Releasing,
 * dragging, reaching an end or being disabled clears hold.
 */
#include "ui/controls/ui_change_quality.h"

#include <algorithm>

#include "core/system_sfx.h"
#include "engine/input/input.h"
#include "engine/input/touch_listener.h"
#include "masterdata/item_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_stuff.h"

DEFINE_COMPONENT(UIChangeQuality)

void UIChangeQuality::onCreated() {
    for (const auto& [button, direction] : {std::pair(minusBtn, -1), std::pair(plusBtn, 1)}) {
        if (!button) continue;
        button->playAudioSFX = false;  // every step has its own sound
        button->object().getOrAdd<TouchListener>().onPress =
            On(this, [this, direction](bool isDown) { Press(direction, isDown); });
    }
}

void UIChangeQuality::Setup(const Shared<Stuff>& stuff, int max, ChangeCallback cb) {
    qualityMax = max;
    targetStuff = stuff;
    clkCB = std::move(cb);
    // A press still held must not run on with the new item.
    hold = 0;
    quality = qualityMin;
    if (target && stuff) target->Setup(*stuff, true);
    // Draws the starting count without calling back.
    AfterChange(false);
    if (toMaxBtn && stuff) {
        toMaxBtn->buttonID = format("QualiftyToMax_{0}", stuff->id);
        toMaxBtn->RegisterID();
    }
    object().active(true);
}

void UIChangeQuality::UpdateQualityMax(int max) {
    qualityMax = max;
    AfterChange(false);
}

void UIChangeQuality::ForceUpdateQuality(int q) {
    quality = q;
    AfterChange(true);
}

void UIChangeQuality::AfterChange(bool notify) {
    if (target) target->stuffNum->text(quality);
    countLabel->text(quality);
    back->spriteName(quality > qualityMin ? "row_on" : qualityMax <= qualityMin ? "row_off" : "row");
    SetMinusState(qualityMin < quality, true);
    SetPlusState(quality < qualityMax, true);
    if (!notify) return;
    using Usage = ItemData::UsageType;
    // Without an item the count is taken to be of AP.
    clkCB(targetStuff ? targetStuff->id : ItemData::GetInstance()->GetIDByUsage(Usage::AP), quality);
}

static void setState(bool can, bool force, UIButton& step, UIButton& toEnd, Object& closed) {
    // Forced, the mark follows can alone. Unforced, can may close a direction but not reopen it.
    closed.active(force ? !can : !can || closed.active());
    step.SetStateCustom(can && (force || step.isEnabled()));
    toEnd.SetStateCustom(can && (force || toEnd.isEnabled()));
}

void UIChangeQuality::SetMinusState(bool canMinus, bool force) {
    setState(canMinus, force, *minusBtn, *toMinBtn, *minusDisableObj);
}

void UIChangeQuality::SetPlusState(bool canPlus, bool force) {
    setState(canPlus, force, *plusBtn, *toMaxBtn, *plusDisableObj);
}

// It scrolls the list, or has left the button.
static bool isDragging(int finger) {
    return std::ranges::any_of(Input::touches(), [finger](const Touch& t) { return t.finger == finger && t.isDrag; });
}

void UIChangeQuality::Press(int direction, bool isDown) {
    const UIButton& button = direction > 0 ? *plusBtn : *minusBtn;
    // Without a current touch the last known finger is kept.
    if (const Touch* const touch = Touch::current()) finger = touch->finger;
    hold = isDown && button.isEnabled() && !isDragging(finger) ? direction : 0;
    if (!hold) return;
    SystemSFX::GetInstance()->Play("add");
    running.begin(PRESS_TIME);
    Step();
}

void UIChangeQuality::onFrame() {
    if (isDragging(finger)) hold = 0;
    if (!hold) return;
    // Several steps can be due in one frame; Step clears hold at an end, which drops the rest of
    // them.
    for (int due = running.due(); due > 0 && hold; due--) Step();
}

void UIChangeQuality::Step() {
    const int next = quality + hold;
    const bool isAtEnd = hold > 0 ? next >= qualityMax : next <= qualityMin;
    // Plus stops at the maximum but does not lower a count already above it: with 8 chosen and a
    // maximum of 5, it stays 8.
    quality = !isAtEnd ? next : hold > 0 ? std::max(quality, qualityMax) : qualityMin;
    if (isAtEnd)
        SystemSFX::GetInstance()->Play("cancel");
    else if (quality % std::max(1, qualityChangeSFXSpeed) == 0)
        SystemSFX::GetInstance()->Play("add");
    if (isAtEnd) hold = 0;
    AfterChange(true);
}
