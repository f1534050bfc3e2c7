#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_sprite.h"

class AnimationPlayer;
class Figure;
class MyUnitSprite;
class Particles;
class Tweener;
class UIEquipmentInfo;
class UITally;
class UITemplateCard;
struct SerialDataInfo;
struct Stuff;

// Reveals a reward: its template's clip hides it and calls Show when it opens; then come the reward, its stars, its
// name, and what it says. A tap brings the next of these at once.
class Gacha : public Component {
    COMPONENT(Gacha, Component)
public:
    struct Reward {
        int id;  // what is revealed: of a card that came as something else, the card
        Shared<Stuff> stuff;
    };
    // One after the other (gacha_sequence.cpp); a skip goes on with `done` at once. Cards and things are revealed by
    // the page of these names, memories by their own.
    static void Play(const List<Reward>& rewards, Text bundle, Text asset, Callback<> done, float filmSeconds = 0);
    // What Skip does, also while the film before a reveal runs.
    static void SkipCurrent();

    // --- What hides it
    SLOT(AnimationPlayer, gachaAnimation);
    FIELD(float, skipTo) = 0;  // seconds into the clip, right before it opens
    SLOT(Figure, skeletonBook);
    SLOTS(UIWidget, lights);  // in the colour of the rarity
    SLOT(Particles, StarParticle);
    SLOTS(Object, RareObjects);  // only for what is rare

    // --- What it is
    SLOT(MyUnitSprite, card_sprite);
    SLOT(UIEquipmentInfo, ui_equip);
    SLOT(UITemplateCard, target);  // of all else
    SLOT(Tweener, flash);
    SLOT(Particles, confetti);  // from four stars on, and more with each
    SLOT(UITally, stars);
    SLOT(Object, plate);  // holds the texts
    SLOT(Object, newHint);
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, titleLabel);
    SLOT(UISprite, ElemS);  // a card's signs: its element, and its job if it has one
    SLOT(UISprite, JobS);
    SLOT(Object, speech);  // of a card
    SLOT(Object, fragmentHint);
    SLOT(UILabel, fragmentLabel);  // what comes in place of a card that one has

    SLOT(UILabel, progress);
    SLOT(Object, skipBtnObj);
    SLOT(Object, NextBtn);  // none: the next one comes by itself
    OPERATION(Show)
    OPERATION(Tap)
    OPERATION(PlayEnd)
    OPERATION(SkipAll)

    void Show();
    void Tap();
    void PlayEnd();
    void SkipAll();

private:
    struct Sequence;
    static Ref<Gacha> current;
    static void PlayNext(const Shared<Sequence>& all);
    void Setup(const Reward& what, const Shared<SerialDataInfo>& record);
    void SetupColors();
    Routine ShowReward();
    void ShowThing();
    void Cheer();
    Routine ShowCard();
    Routine ShowStars();
    void ShowPlate();
    Wait beat() const;
    void DisableUI();

    enum class Step { Hidden, Opening, Complete };
    Step step = Step::Hidden;
    bool isHurried = false;  // by a tap: nothing waits for its turn
    int rare = 0;
    bool isFragment = false;
    Shared<SerialDataInfo> info;
    Shared<Stuff> reward;
    bool isNew = false;         // the player did not have it
    Shared<Sequence> sequence;  // that it is a part of
};
