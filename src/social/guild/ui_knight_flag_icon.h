#pragma once
#include "engine/base/callback.h"
#include "engine/toolkit/ui_sprite.h"
#include "net/knight_info.h"

// The flag of a guild: an emblem on a cloth, each with its colour. It is edited in place: buttons step through the four
// choices, and a UIKnightFlagEditor offers them all. The piece `flag` is one.
class UIKnightFlagIcon : public Component {
    COMPONENT(UIKnightFlagIcon, Component)
public:
    enum class Choice { BaseID, BaseColor, MainID, MainColor };

    SLOT(UISprite, baseFlagSprite);
    SLOT(UISprite, mainFlagSprite);
    OPERATION(SetBaseID_prev)
    OPERATION(SetBaseID_next)
    OPERATION(SetBaseColor_prev)
    OPERATION(SetBaseColor_next)
    OPERATION(SetMainID_prev)
    OPERATION(SetMainID_next)
    OPERATION(SetMainColor_prev)
    OPERATION(SetMainColor_next)

    void Setup(const Shared<KnightInfo::Flag>& flag);
    void Setup(int baseID, int baseColorID, int mainID, int mainColorID);
    void SetBaseID(int id) { choose(Choice::BaseID, id); }
    void SetBaseColor(int id) { choose(Choice::BaseColor, id); }
    void SetMainID(int id) { choose(Choice::MainID, id); }
    void SetMainColor(int id) { choose(Choice::MainColor, id); }
    const Shared<KnightInfo::Flag>& GetFlag() const { return flagInfo; }

    void SetBaseID_prev() { step(Choice::BaseID, false); }
    void SetBaseID_next() { step(Choice::BaseID, true); }
    void SetBaseColor_prev() { step(Choice::BaseColor, false); }
    void SetBaseColor_next() { step(Choice::BaseColor, true); }
    void SetMainID_prev() { step(Choice::MainID, false); }
    void SetMainID_next() { step(Choice::MainID, true); }
    void SetMainColor_prev() { step(Choice::MainColor, false); }
    void SetMainColor_next() { step(Choice::MainColor, true); }

    // What there is to choose from, and what is chosen, by id.
    static List<int> options(Choice choice);
    static void showOption(UISprite& sprite, Choice choice, int id);
    int chosen(Choice choice) const { return flagInfo.get()->*part(choice); }
    void choose(Choice choice, int id);
    Callback<> changed;

private:
    static int KnightInfo::Flag::* part(Choice choice);
    void step(Choice choice, bool forwards);

    const Shared<KnightInfo::Flag> flagInfo = New<KnightInfo::Flag>();
};
