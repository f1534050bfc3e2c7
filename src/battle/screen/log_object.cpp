/*
 * Counts down the life of one log line, fades it in its last second and takes it out of the shared
 * list.
 */
#include "battle/screen/log_object.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/frame/game_clock.h"
#include "engine/toolkit/ui_container.h"

DEFINE_COMPONENT(LogObject)

List<Ref<LogObject>> LogObject::Logs;
static const ResetStep reset([] { LogObject::Logs = nullptr; });

void LogObject::Remove() {
    Logs.remove(this);
    object().destroy();
    if (UIContainer* const rows = object().getInParents<UIContainer>()) rows->requestLayout();
}

void LogObject::onFrame() {
    LifeTime -= GameClock::frameTime();
    if (LifeTime < 0) return Remove();
    if (LifeTime >= 1) return;
    // A back that starts at 0.67 keeps that until less time than this is left; it never gets more
    // solid.
    Back->alpha(std::min(Back->alpha(), LifeTime));
    Text->alpha(LifeTime);
}
