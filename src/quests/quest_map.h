#pragma once
#include "engine/toolkit/ui_center_on_child.h"
#include "quests/map_icon_node.h"

// Brings an isle to the middle as far as there are others beyond the edges.
class IslesInView : public UICenterOnChild {
    COMPONENT(IslesInView, UICenterOnChild)
protected:
    Vec2 reachable(const UIScrollView& view, Vec2 place) const override;
};

// The map of an area: an isle for each quest, and a ferry at the chosen one.
class QuestMap : public Component {
    COMPONENT(QuestMap, Component)
public:
    SLOT(UICenterOnChild, Root);  // holds the isles
    SLOT(Object, ferry);

    using Quest = MapIconNode::Quest;
    void Setup(const List<Quest>& quests, const MapIconNode::ClickCB& cb);
    void CenterOn(int questID);

private:
    void AddNode(const Quest& info, const MapIconNode::ClickCB& cb);
    Ref<MapIconNode> GetNode(int questID) const;

    List<Ref<MapIconNode>> mapIconNodes = kEmpty;
};
