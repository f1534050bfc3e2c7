#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/battle_map_data.h"

class UITemplateCard;
struct PlayerData;

// Who waits in a quest, or what it gives.
class PrepareBattleObject : public Component {
    COMPONENT(PrepareBattleObject, Component)
public:
    using Quest = Shared<BattleMapData::Information>;
    using Point = Shared<BattleMapData::Information::PointData>;

    SLOT(UISprite, elementSprite);
    SLOT(UILabel, nameLabel);
    SLOT(UILabel, levelLabel);
    SLOT(UITemplateCard, stuff);
    SLOT(Object, completed);
    SLOT(UILabel, hintLabel);

    // targetData: the opponent whose cards stand there, if it is one.
    void Setup(const Quest& mapInfo, const Point& point, const Shared<PlayerData>& targetData);
    void Setup(const Shared<Stuff>& reward, bool isComplete);
    void SetupHint(const Text& hint);  // words in its place
};
