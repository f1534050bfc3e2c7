#pragma once
#include "cards/my_unit_sprite.h"
#include "masterdata/battle_map_data.h"
#include "ui/controls/ui_button.h"
#include "ui/marks/star_animation.h"

class UIGroup;

// One quest on an area's map.
class MapIconNode : public Component {
    COMPONENT(MapIconNode, Component)
public:
    using Quest = Shared<BattleMapData::Information>;
    using ClickCB = Callback<int, int>;  // area and quest

    SLOT(UISprite, Line);  // the way from the quest before it
    SLOT(UILabel, Name);   // or after which quest it opens; hidden when it is closed for another reason
    SLOTS(StarAnimation, StarObjects);
    SLOT(Object, InfoObject);  // hidden while the quest is closed
    SLOT(UISprite, Icon);
    SLOT(UIGroup, look);        // grey while it is locked
    SLOT(Object, EventObject);  // it tells a story
    SLOT(MyUnitSprite, face);   // who waits there
    SLOT(UILabel, playLogLimit);
    SLOT(UIButton, enterBtn);
    SLOT(Object, locker);
    SLOT(Object, hintTransform);  // where the ferry lands
    FIELD(Vec3, terrainPos);      // that place, without somebody
    FIELD(Vec3, facePos);         // and with somebody there
    OPERATION(Clk)

    void Setup(const Quest& info, ClickCB cb);
    void LeadFrom(const Ref<MapIconNode>& before);
    void Clk() { cb(info->areaID, info->questID); }
    int questID() const { return info->questID; }

private:
    void showState();
    void showFace();

    Quest info;
    ClickCB cb;
};
