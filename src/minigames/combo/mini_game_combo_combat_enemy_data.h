#pragma once
#include "engine/scene/slot.h"
#include "engine/task/routine.h"

class MyUnitSprite;
class UISprite;

// One of those who come at the hero from both sides. The piece `walker` draws it.
class MiniGameComboCombatEnemyData : public Component {
    COMPONENT(MiniGameComboCombatEnemyData, Component)
public:
    enum class EnemyLevel { Blue, Green, Red };

    SLOT(MyUnitSprite, skeleton);
    SLOT(UISprite, shadowTex);
    SLOT(Object, lifeHintGrid);  // holds a mark for each hit that is still needed
    SLOT(UISprite, lifeGameobject);
    SLOT(Object, hitFXRoot);

    EnemyLevel level = EnemyLevel::Blue;
    bool isLeft = false;
    int life = 0, point = 0;

    void Setup(int cardID);  // once all of these are said
    void Forward(float x, float speed);
    void Attack();
    void Hit();
    void Died();

    static void Turn(MyUnitSprite& figure, bool toLeft);

private:
    Routine Vanish();
};
