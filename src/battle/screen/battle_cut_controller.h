#pragma once
#include "cards/my_unit_sprite.h"

class BattleUnitData;
struct PlayerData;

// Marks the unit that acts, and has its standing picture shown.
class ActionObject : public Component {
    COMPONENT(ActionObject, Component)

public:
    Ref<::BattleUnitData> BattleUnitData;

protected:
    void onEnabled() override;
    void onDisabled() override;
};

// The large pictures of the player's units, made once before the battle; that of the unit that acts is shown. Units
// that look the same share one.
class BattleCutController : public Component {
    COMPONENT(BattleCutController, Component)

public:
    SLOT(MyUnitSprite, skeletonRef);  // is copied for each picture

    static Ref<BattleCutController> GetInstance() { return instance; }
    // Gives the key that OpenSkeleton takes; empty where there can be no picture.
    Text AddNewSkeleton(const CardData::Row& card, const Shared<PlayerData>& player);
    void OpenSkeleton(const Text& key, Ref<ActionObject> shownBy);
    void CloseSkeleton(Ref<ActionObject> shownBy);

protected:
    void onCreated() override { instance = this; }
    void onDestroyed() override { skeletonList.clear(); }

private:
    static Ref<BattleCutController> instance;
    Map<Text, Ref<MyUnitSprite>> skeletonList;
    Ref<ActionObject> prevActionObject;
};
