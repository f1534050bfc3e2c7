/*
 * Animates the experience bar from the level before the gain to the one after it. Setup only
 * stores the numbers, with nowExp already including addExp; UpdateUI draws the start and works out
 * addExpRatio, which onMotion then uses up, calling levelUp whenever the bar is full. So Setup has
 * to come before the UpdateUI that shows it.
 */
#include "ui/counters/exp_animation.h"

#include <cmath>

#include "core/caption.h"
#include "engine/base/rounding.h"
#include "engine/frame/game_clock.h"
#include "engine/text/number.h"
#include "masterdata/exp_curve_data.h"

DEFINE_COMPONENT(ExpAnimation)

static std::string grouped(int points) { return toText(int64_t(points), "#,0"); }

void ExpAnimation::Setup(int now, int add, int curve, int maxLv) {
    nowExp = now, addExp = add, expCurve = curve, maxLevel = maxLv;
    IsLevelup = false;
    originLevel = ExpCurveData::GetInstance()->GetLevelByExp(nowExp - addExp, expCurve);
}

int ExpAnimation::levelSpan(int level) const {
    return ExpCurveData::GetInstance()->GetExpOfNextLevel(expCurve, nowExp, level);
}

void ExpAnimation::UpdateUI() {
    const ExpCurveData& curves = *ExpCurveData::GetInstance();
    const int nowLevel = curves.GetLevelByExp(nowExp, expCurve);
    LvLabel->text(originLevel);
    LevelUpAnimate->object().active(false);
    AddExpLabel->text(Caption::Get("x_btSettle_" + (key.empty() ? Text("addExp") : key), addExp));
    AddExpLabel->object().active(addExp != 0);
    NowExpLabel->text(grouped(nowExp - curves.GetTotalExpByLevel(nowLevel - 1, expCurve)));
    NowExpDenominatorLabel->text(grouped(levelSpan(nowLevel)));
    // Judged by the final level, so these parts change before the bar arrives there.
    const bool isFull = maxLevel > 0 && nowLevel >= maxLevel;
    for (const auto& part : whenFull) part->active(isFull);
    for (const auto& part : untilFull) part->active(!isFull);
    for (const auto& t : table)
        if (t) t->requestLayout();
    const double before = curves.GetNowLevelRatioByExp(expCurve, nowExp - addExp);
    // The whole part counts levels: from 2.75 to 4.25 the bar starts at 0.75 and runs through 1.5.
    addExpRatio = curves.GetNowLevelRatioByExp(expCurve, nowExp) - before;
    ExpBar->value(float(before - std::floor(before)));
}

void ExpAnimation::onMotion() {
    if (addExpRatio <= 0) return;
    // Three levels a second, but no further than what is left.
    const double step = std::min(double(GameClock::frameTime()) * 3, addExpRatio);
    addExpRatio -= step;
    const double value = ExpBar->value() + step;
    const bool isFull = value >= 0.999;
    // What goes beyond a full bar carries over: 1.04 becomes 0.04.
    ExpBar->value(float(isFull ? std::max(0.0, value - 1) : value));
    if (isFull) levelUp();
    // Read after levelUp, so that the numbers fit the new level.
    NowExpLabel->text(grouped(roundToInt(ExpBar->value() * levelSpan(originLevel))));
    NowExpDenominatorLabel->text(grouped(levelSpan(originLevel)));
}

void ExpAnimation::levelUp() {
    IsLevelup = true;
    if (++originLevel >= maxLevel) addExpRatio = 0, ExpBar->value(0);
    LevelUpAnimate->object().active(true);
    LevelUpAnimate->restart();
    LvLabel->text(originLevel);
}
