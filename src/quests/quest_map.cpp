/*
 * Builds a node for each quest under Root and moves the view and the ferry to a chosen one. Setup
 * throws the old nodes away first; CenterOn then looks the quest up among the new ones.
 * IslesInView limits how far the view may follow.
 */
#include "quests/quest_map.h"

#include <algorithm>

#include "core/file_manager.h"
#include "engine/template/template.h"
#include "engine/text/number.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/tween/tween_place.h"

DEFINE_COMPONENT(IslesInView)
DEFINE_COMPONENT(QuestMap)

Vec2 IslesInView::reachable(const UIScrollView& view, Vec2 place) const {
    const Rect all = view.bounds(), window = view.panel().clipArea();
    const float half = window.width / 2;
    // A map narrower than the window rests on its middle; clamping it would need a lower bound
    // above the upper one. For a map from 0 to 1000 and a window of 400, x = 100 becomes 200 and x
    // = 950 becomes 800.
    if (all.width <= window.width) return {all.center().x, place.y};
    return {std::clamp(place.x, all.x + half, all.right() - half), place.y};
}

// The quest of the same area that has to be passed first.
static int questBefore(const BattleMapData::Information& quest) {
    const auto* const quests = quest.preBattle.find(toText(quest.areaID));
    return quests && !quests->empty() ? quests->front() : -1;
}

void QuestMap::Setup(const List<Quest>& quests, const MapIconNode::ClickCB& cb) {
    for (const auto& node : mapIconNodes)
        if (node) node->object().destroy();
    mapIconNodes.clear();
    // The order matters: a node finds the one before it only among those already made, so a quest
    // listed ahead of its predecessor gets no line.
    for (const Quest& quest : quests) AddNode(quest, cb);
}

void QuestMap::AddNode(const Quest& info, const MapIconNode::ClickCB& cb) {
    const Shared<Template> isle = FileManager::LoadTemplate("MapNode");
    MapIconNode* const node = isle && Root ? isle->make(Root->object()).get<MapIconNode>() : nullptr;
    if (!node) return;
    node->Setup(info, cb);
    node->LeadFrom(GetNode(questBefore(*info)));
    mapIconNodes.add(node);
}

Ref<MapIconNode> QuestMap::GetNode(int questID) const {
    return mapIconNodes.find([&](const auto& node) { return node && node->questID() == questID; });
}

void QuestMap::CenterOn(int questID) {
    const auto node = GetNode(questID);
    ferry->active(bool(node));
    if (!node) return;
    Root->centerOn(node->object());
    // The landing place is relative to its isle, so the two are added: an isle at (300, 50) with a
    // place at (0, 20) sends the ferry to (300, 70).
    TweenPosition::Begin(*ferry, 0.4f, node->object().position() + node->hintTransform->position());
}
