/*
 * Puts the conditions of a quest into labels. ConditionUIReach keeps its status in isReach and
 * draws it by switching between two sprites; the star and win variants take their text from the
 * map's record by index.
 */
#include "ui/marks/condition_ui.h"

DEFINE_COMPONENT(ConditionUIReach)
DEFINE_COMPONENT(ConditionUIStar)
DEFINE_COMPONENT(ConditionUIWin)

void ConditionUIReach::Setup(bool reach, const Text& info) {
    isReach = reach;
    conditionLabel->text(info);
    object().active(true);
    // onEnabled() does not run for an object that was already active, so the status is drawn here
    // as well.
    showStatus();
}

void ConditionUIReach::ChangeStatus() {
    isReach = !isReach;
    showStatus();
}

void ConditionUIReach::showStatus() {
    if (reachSprite) reachSprite->object().active(isReach);
    if (notReachSprite) notReachSprite->object().active(!isReach);
}

void ConditionUIStar::Setup(int idx, const Shared<BattleMapData::Information>& mapInfo, bool isReach) {
    condition->text(mapInfo->GetStarConditionInfo(idx));
    if (starReacher) starReacher->Setup(isReach, false);
}

void ConditionUIWin::Setup(int idx, const Shared<BattleMapData::Information>& mapInfo) {
    if (condition) condition->text(mapInfo->GetWinConditionInfo(idx));
}
