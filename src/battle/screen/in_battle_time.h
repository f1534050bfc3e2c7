#pragma once

// The battle's tempo holds for everything that moves in it.
template <class T>
T& inBattleTime(T& tween) {
    tween.ignoresTimeScale = false;
    return tween;
}
