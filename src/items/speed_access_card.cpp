/*
 * Draws one way to an item as a row and decides whether it can be followed. Setup keeps the
 * command and stores the obstacle's text in invalidHint. That text switches the locked and open
 * parts, and Clk reads it again to choose between the callback and a pop-up with the reason.
 */
#include "items/speed_access_card.h"

#include "core/caption.h"
#include "engine/text/format.h"
#include "lobby/command_manager.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_COMPONENT(SpeedAccessCard)

Text SpeedAccessCard::keyOf(const CommandData& c) {
    // Zero padding keeps the parts in numeric order: area 12 with quest 3 ends in 000012_003,
    // ahead of 000103_001.
    return format("{0:000}_{1:000000}_{2:000}", int(c.type), c.param1, c.param2);
}

// Why the player cannot go there; empty when nothing is missing.
static Text obstacleTo(const CommandData& way) {
    Text reason = CommandManager::PrecheckCanExecute(way);
    // A param of -1 names no particular area or quest, so its lookup is skipped. The first reason
    // found wins.
    if (way.type != CommandType::QUEST || way.param1 == -1 || !reason.empty()) return reason;
    const auto area = BattleAreaData::GetInstance()->GetDataInfo(way.param1);
    bool isLocked = false;
    area->GetLockStatus(reason, isLocked);
    if (way.param2 == -1 || !reason.empty()) return reason;
    BattleMapData::GetInstance()->GetDataInfo(way.param1, way.param2)->GetLockStatus(reason, isLocked);
    return reason;
}

void SpeedAccessCard::Setup(const CommandData& c, CommandCallback click) {
    command = c;
    cb = std::move(click);
    title->text(c.strParam1);
    subTitle->text(c.strParam2);
    showPicture();
    invalidHint = obstacleTo(c);
    const bool isLocked = !invalidHint.empty();
    for (const auto& part : whenLocked) part->active(isLocked);
    for (const auto& part : whenOpen) part->active(!isLocked);
    lockHint->text(invalidHint);
    SetupUID(keyOf(c));
}

void SpeedAccessCard::showPicture() {
    const bool isQuest = command.type == CommandType::QUEST;
    const auto quest = isQuest ? BattleMapData::GetInstance()->GetDataInfo(command.param1, command.param2) : nullptr;
    const auto area = isQuest ? BattleAreaData::GetInstance()->GetDataInfo(command.param1) : nullptr;
    // The quest's picture is tried before the area's; other commands have neither and get an icon.
    if (!(quest && quest->GetSprite(icon)) && !(area && area->GetSprite(icon)))
        SerialDataInfo::GetSprite(icon, "icon/icons", command.type == CommandType::SHOP ? "coin" : "ap");
}

void SpeedAccessCard::Clk() {
    if (invalidHint.empty()) return cb(command);
    UIPopUp_::Open(Caption::Get("uipop_system"), invalidHint);
}
