/*
 * Draws one quest as a node on the map and hands a tap on with its area and quest. Setup places
 * the node, then showState reads whether the quest can be entered and showFace who stands there.
 * LeadFrom comes afterwards, because the line is measured from the position that Setup has given.
 */
#include "quests/map_icon_node.h"

#include <cmath>
#include <numbers>

#include "core/caption.h"
#include "engine/toolkit/ui_group.h"
#include "net/client_data.h"

DEFINE_COMPONENT(MapIconNode)

void MapIconNode::Setup(const Quest& quest, ClickCB callback) {
    info = quest;
    cb = std::move(callback);
    object().position(Vec3(info->mapX, info->mapY));
    Icon->object().active(info->GetSprite(Icon));
    const bool isEvent = !info->story.empty();
    EventObject->active(isEvent);
    // The slots can outnumber the stars: with three slots and two entries in starType the third is
    // hidden, and a story hides them all.
    for (int i = 0; i < StarObjects.count(); i++) {
        if (!isEvent && i < info->starType.count())
            StarObjects[size_t(i)]->Setup(info->IsGotStar(i), false);
        else
            StarObjects[size_t(i)]->object().active(false);
    }
    playLogLimit->object().active(info->HasDailyLimit(true));
    playLogLimit->text(format("{0}/{1}", info->RestDailyTimes(), info->GetPlayLogLimit()));
    showState();
    showFace();
}

void MapIconNode::showState() {
    const bool isOpen = info->CanOpenQuest(nullptr, false);
    enterBtn->SetStateCustom(isOpen);
    Text reason;
    bool isLocked = false;
    info->GetLockStatus(reason, isLocked);
    look->isGrey(isLocked);  // also while its companion is not ready
    InfoObject->active(isOpen);
    // Only when both have left -1 is there a quest to pass first, which then lends its name to the
    // label.
    int area = -1, quest = -1;
    info->GetOneNoPassedID(nullptr, area, quest);
    const bool isAwaited = area != -1 && quest != -1;
    locker->active(isAwaited);
    Name->object().active(isOpen || isAwaited);
    Name->text(isAwaited ? Caption::Get("2_lobby_quest_after", BattleMapData::GetInstance()->GetQuestName(area, quest))
                         : info->GetName());
}

void MapIconNode::showFace() {
    const auto card = info->cardID > 0 ? CardData::GetInstance()->GetDataInfo(info->cardID) : nullptr;
    face->object().active(card != nullptr);
    if (card) face->Setup_mapChar_skeleton(card);
    hintTransform->position(card ? facePos : terrainPos);
}

void MapIconNode::LeadFrom(const Ref<MapIconNode>& before) {
    Line->object().active(bool(before));
    if (!before) return;
    // Measured from this node towards the earlier one. For an offset of (-30, 40) the line is 50
    // wide, has its middle at (-15, 20) and is turned by about 127 degrees.
    const Vec3 way = before->object().position() - object().position();
    Line->width(int(std::hypot(way.x, way.y)));
    Line->object().position(way * 0.5f);
    Line->object().angles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
}
