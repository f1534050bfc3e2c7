/*
 * Translates the condition of a mission into the command that leads the player to the right page.
 * commandOf picks by the condition text; battles go on to toBattle, which decides by the category
 * of the first listed area, and card missions to toCard, which depends on what the player owns. A
 * null result is a regular answer: UITask then hides its go button.
 */
#include "lobby/missions/task_command.h"

#include "lobby/command_data.h"
#include "masterdata/battle_area_data.h"
#include "net/campaign_info.h"
#include "net/card.h"
#include "net/client_data.h"

using Task = TaskData::Information;
using Command = Shared<CommandData>;

namespace {

Command to(CommandType type, int param1 = -1, int param2 = -1) { return New<CommandData>(type, param1, param2); }

int first(const List<int>& ids) { return ids.empty() ? -1 : ids[0]; }

Command toCampaign(const CampaignInfo& campaign, const Task& task) {
    // Differs from the -1 that first() gives for an empty list, so the two must not be swapped.
    constexpr int kNoQuest = -2;
    const Command command = to(CommandType::CAMPAIGN_UI, -1, task.pArray2.empty() ? kNoQuest : task.pArray2[0]);
    command->strParam1 = campaign.uiPrefabBundle;
    command->strParam2 = campaign.uiPrefabAsset;
    // The command needs the key of the map, which is found again by id and type. The first match
    // is kept; without one strParam3 stays empty.
    for (const auto& [key, known] : ClientData::instance->campaignInfo)
        if (command->strParam3.empty() && known->id == campaign.id && known->type == campaign.type)
            command->strParam3 = key;
    return command;
}

Command toBattle(const Task& task) {
    using Category = BattleAreaData::Information::Category;
    const int areaID = first(task.pArray1);
    const auto area = areaID == -1 ? nullptr : BattleAreaData::GetInstance()->GetDataInfo(areaID);
    const Category category = area ? area->category : Category::NONE;
    const auto campaign = ClientData::instance->GetCampaignInfoByArea(areaID);
    // The mission can name the category in param1 without listing an area, so this is tested
    // before the branches that need one.
    if (category == Category::OTHER || task.param1 == int(Category::OTHER)) return to(CommandType::CHARACTER_CARD);
    // Without a campaign for the area there is nowhere to go, and the same holds for an arena
    // below.
    if (category == Category::PVE_WB) return campaign ? toCampaign(*campaign, task) : nullptr;
    if (category == Category::PVP_ARENA || category == Category::PVP_CASTLE) {
        const auto arena = ClientData::instance->GetPVPInfoByArea(areaID);
        if (!arena) return nullptr;
        const Command command = to(CommandType::PVP);
        command->strParam1 = arena->type;
        return command;
    }
    if (campaign && campaign->type == "normal") return toCampaign(*campaign, task);
    // Areas 12 and 13 with no quests give QUEST with 12 and -1; areas after the first are ignored.
    return to(CommandType::QUEST, areaID, first(task.pArray2));
}

Command toCard(int id) {
    const auto card =
        id < 0 ? nullptr : ClientData::instance->myCards.find([id](const auto& card) { return card->id == id; });
    // A card that the player does not own has no profile to open, so the card list takes its
    // place.
    if (!card) return to(CommandType::CHARACTER_CARD);
    const Command command = to(CommandType::CARD_PROFILE, id);
    command->strParam1 = card->assetID;
    return command;
}

}  // namespace

Command commandOf(const Task& task) {
    const Text& what = task.condition;
    if (what == "battle") return toBattle(task);
    if (what == "gacha") return to(CommandType::GACHA);
    if (what == "skillrefine") return to(CommandType::CHARACTER_CARD);
    if (what == "cardlimitbreak" || what == "cardenhance") return toCard(task.param1);
    if (what == "equipenhance" || what == "equipconsume") return to(CommandType::BACKPACK_EQUIP);
    // From here on only changestuff is left, and condition2 tells what is to be used.
    if (what != "changestuff") return nullptr;
    if (task.condition2 == "item") return to(CommandType::SPEED_ACCESS, task.param1, task.amount);
    if (task.condition2 == "card") return to(CommandType::GACHA);
    return task.condition2 == "equip" ? to(CommandType::BACKPACK_EQUIP) : nullptr;
}
