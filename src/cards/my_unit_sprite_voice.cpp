/*
 * Lets the card speak a line, with its text in a pop-up and a matching face on the figure. A new
 * line first stops the voice and the pending close of the line before, then undoes its face if it
 * had one. The pop-up closes by a delayed call, or at once by a forced CV_Close.
 */
#include <algorithm>

#include "cards/my_unit_sprite.h"
#include "core/cv_manager.h"
#include "engine/toolkit/ui_label.h"
#include "engine/tween/tween_color.h"

void MyUnitSprite::CV_TriggerSpeak(CVType type) {
    cancelCall("close");
    CVManager::GetManager()->Stop();
    const CVManager::Line line = CVManager::GetManager()->PlayCV(unitID_cv, type);
    const bool hasFace = !line.faceID.empty() || !line.faceAnimation.empty();
    if (cv_needToResetFace) ChangeSkinAndAnimate("", nullptr);  // of the line before
    if (hasFace) ChangeSkinAndAnimate(line.faceID, line.faceAnimation);
    if (hasFace || cv_needToResetFace) SetSkeletonInit(line.faceID, line.faceAnimation);  // it may still be on its way
    cv_needToResetFace = hasFace;
    CVPopUpTweener->enabled(false);  // may still fade the last line
    if (CVPopUpWidget) TweenAlpha::Begin(CVPopUpWidget->object(), 0, line.text.empty() ? 0 : 1);
    if (line.text.empty()) return;
    CVPopUpMessage->text(line.text);
    CVPopUpName->text(unitName_cv);
    constexpr float kToRead = 3;  // also where the voice is done sooner
    // A voice of 1.5 seconds leaves the text up for 3, one of 5 seconds for 5.
    callLater("close", std::max(line.endSec, kToRead), [this] { CV_Close(false); });
}

// A forced close silences the voice and hides the text at once. Otherwise the text fades and the
// voice isn't touched.
void MyUnitSprite::CV_Close(bool isForceClose) {
    if (cv_needToResetFace) {
        ChangeSkinAndAnimate("", nullptr);
        SetSkeletonInit("", nullptr);
    }
    if (!CVPopUpWidget) return;
    if (isForceClose) {
        cancelCall("close");
        CVManager::GetManager()->Stop();
        CVPopUpTweener->finish();
        TweenAlpha::Begin(CVPopUpWidget->object(), 0, 0);
    } else if (CVPopUpTweener) {
        CVPopUpTweener->restart();
    } else {
        TweenAlpha::Begin(CVPopUpWidget->object(), 0.5f, 0);
    }
}
