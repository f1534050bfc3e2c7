/*
 * Previews a level and its bar for the stored experience plus an addition. Setup stores the base
 * and draws it with nothing added; later calls of UpdateUI start from that base again, so
 * additions do not pile up.
 */
#include "ui/counters/ui_change_experience.h"

#include "masterdata/exp_curve_data.h"

DEFINE_COMPONENT(UIChangeExperience)

void UIChangeExperience::Setup(int expOrigeTotal, int curve, int lvMax, bool isOther) {
    expOrige = expOrigeTotal, expCurve = curve, levelMax = lvMax, isOtherPlayerData = isOther;
    UpdateUI(0, false);
}

void UIChangeExperience::UpdateUI(int expAdder, bool cullingWhenMax) {
    const ExpCurveData& curves = *ExpCurveData::GetInstance();
    const int total = expOrige + expAdder;
    int level = curves.GetLevelByExp(total, expCurve);
    int now = curves.GetExpOfNowLevel(expCurve, total), span = curves.GetExpOfNextLevel(expCurve, total);
    if (level > levelMax && cullingWhenMax) {
        level = levelMax;
        span = curves.GetExpOfNextLevel(expCurve, total, level);
        // One point short of the next level: a span of 100 shows 99.
        now = span - 1;
    }
    // The same last point counts as full here, so a culled preview is full too, except for another
    // player.
    const bool isFull = !isOtherPlayerData && (level > levelMax || (level == levelMax && now >= span - 1));
    for (const auto& part : whenFull) part->active(isFull);
    for (const auto& part : untilFull) part->active(!isFull);
    const int before = curves.GetLevelByExp(expOrige, expCurve);
    levelForOrige->text(before);
    levelBefore->active(before != level);
    levelForOrige_Max->text(levelMax);
    levelForAfter->text(level);
    levelForAfter_Max->text(isOtherPlayerData ? level : levelMax);
    // A level without a span shows a full bar and avoids dividing by zero.
    expForAfterSlider->value(span > 0 ? float(now) / float(span) : 1);
    expForAfterLabel->text(toText(int64_t(now), "#,0"));
    expForAfterLabel_Max->text(toText(int64_t(span), "#,0"));
}
