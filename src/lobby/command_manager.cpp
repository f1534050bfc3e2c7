/*
 * Carries out lobby commands, given as JSON or as CommandData. Each passes PrecheckCanExecute
 * first, then either runs an action registered through Direct or has its page looked up in the
 * destination table and the configuration. Open pages are closed unless the destination or
 * ExecuteAbove keeps them; then the new page is opened hidden, preset through CommandTarget and
 * shown. Refusals reach the player as a popup, while broken data is mostly just logged.
 */
#include "lobby/command_manager.h"

#include "core/caption.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/text/enum_names.h"
#include "engine/text/format.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_lobby_ui_button_arena.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_pop_up.h"

DEFINE_RECORD(CommandData)

namespace {

struct Destination {
    CommandType type;
    const char* page;  // <page>_uiBundle and <page>_uiAsset in the configuration; a "{0}" stands for strParam1
    // False for pages that lie over what is open, such as equipment info.
    bool closesPages = true;
};
// A null page means that the names come from elsewhere in pageOf or, for MOBUP, that an action
// runs instead.
constexpr Destination kDestinations[] = {
    {CommandType::SHOP, "2_lobby_shop"},
    {CommandType::TASK, "2_lobby_task"},
    {CommandType::GACHA, "2_lobby_gacha"},
    {CommandType::QUEST, "2_lobby_quest"},
    {CommandType::CARD_PROFILE, "2_lobby_charaProfile"},
    {CommandType::EQUIP_PROFILE, "2_lobby_asset_equipInfo", false},
    {CommandType::SHOP_ABOVE, "2_lobby_shopAbove", false},
    {CommandType::CASHIER, "2_lobby_cashier"},
    {CommandType::MEMORY_STORY, "2_lobby_memoryPanel"},
    {CommandType::CHARACTER_CARD, "2_lobby_character"},
    {CommandType::CHARACTER_ITEM, "2_lobby_character"},
    {CommandType::BACKPACK_ITEM, "2_lobby_backpack"},
    {CommandType::BACKPACK_EQUIP, "2_lobby_backpack"},
    {CommandType::SPEED_ACCESS, "2_lobby_speedAccess", false},
    {CommandType::EXPRESS_CASHIER, "2_lobby_cashierCard"},
    {CommandType::TASK_GROUP, "2_lobby_taskGroup"},
    {CommandType::PVP, nullptr},
    {CommandType::PVE, nullptr},
    {CommandType::CAMPAIGN_UI, nullptr},
    {CommandType::MOBUP, nullptr},
};

// Created on first use, so Direct objects in other source files can register during static
// initialization, whatever their order. It is never destroyed, so it also outlasts them.
Map<CommandType, CommandManager::Action>& actions() {
    static auto& map = *new Map<CommandType, CommandManager::Action>();
    return map;
}

Text configured(const Text& key) { return ConfigStringData::GetInstance()->GetConfig(key); }
// "#key" names a configuration text, everything else itself.
Text resolved(const Text& name) { return name.starts_with('#') ? configured(name.substr(1)) : name; }

// Gives bundle and asset. SHOP reads "2_lobby_shop_uiBundle" and "2_lobby_shop_uiAsset". Types
// with a null page must return before the Text is built from to.page; MOBUP does not get this far,
// as execute returns earlier.
std::pair<Text, Text> pageOf(const CommandData& command, const Destination& to) {
    if (command.type == CommandType::CAMPAIGN_UI) return {resolved(command.strParam1), resolved(command.strParam2)};
    if (command.type == CommandType::PVP)
        return {configured("20_pvp_entrance_uiBundle_" + command.strParam1),
                configured("20_pvp_entrance_uiAsset_" + command.strParam1)};
    if (command.type == CommandType::PVE)
        return {configured("2a_pve_uiBundle_worldboss"), configured("2a_pve_uiAsset_worldboss")};
    const Text page = to.page;
    return {configured(page + "_uiBundle"), configured(page + "_uiAsset")};
}

// Who strikes together with everybody else does so from a page of its own.
bool isWorldBoss(const CommandData& command) {
    const auto area =
        command.type == CommandType::QUEST ? BattleAreaData::GetInstance()->GetDataInfo(command.param1) : nullptr;
    // The area's category alone is not enough: a campaign for it must be present, or the command
    // stays an ordinary quest.
    return area && area->category == BattleAreaData::Information::Category::PVE_WB &&
           ClientData::instance->GetCampaignInfoByArea(area->id);
}

bool isInLobby() {
    if (LobbyMode::instance) return true;
    logWarning("Didn't maintain other scene's command.");
    return false;
}

}  // namespace

// Meant to be constructed once per type; a later registration for the same type replaces the
// earlier one. For types in kDestinations the action is ignored, except for MOBUP.
CommandManager::Direct::Direct(CommandType type, Action action) { actions()[type] = action; }

void CommandManager::Execute(std::string_view json) {
    // No command at all is normal and passes silently.
    if (json.empty()) return;
    Shared<CommandData> command;
    try {
        command = json::read<Shared<CommandData>>(std::string(json));
    } catch (const GameError& e) {
        // Unreadable JSON only leaves a log entry; the player sees nothing.
        return logWarning("CommandData Json Error:" + std::string(e.what()) +
                          "\nP.S. empty msg means exception result null.");
    }
    // JSON that reads as null raises no error, so it is caught here before the dereference.
    if (!command) return UIPopUp_::Open(Caption::Get("uipop_system"), "找不到指令 (command null)");
    Execute(*command);
}

Text CommandManager::PrecheckCanExecute(const CommandData& command) {
    const int id = command.param1, quest = command.param2;
    // The checks run from the general to the special, and the first reason found is returned. An
    // id of -1 means not given: MOBUP refuses it, while CARD_PROFILE and QUEST accept it.
    if (command.type == CommandType::MOBUP && id == -1)
        return Caption::Get("2_lobby_commandManager_invaildHint_param1");
    if (command.type == CommandType::CARD_PROFILE && id != -1 &&
        !std::ranges::count_if(ClientData::instance->myCards.items(), [id](const auto& c) { return c->id == id; }))
        return Caption::Get("2_lobby_character_didntOwnThisCard");
    if (command.type == CommandType::PVP) return OpenLobbyUIButton_arena::whyClosed(command.strParam1);
    if (command.type != CommandType::QUEST || id == -1) return "";
    if (!BattleAreaData::GetInstance()->GetDataInfo(id))
        return Caption::Get("2_lobby_commandManager_invaildHint_quest", id);
    // The quest is checked within its area. Area 3 with quest -1 passes once area 3 exists.
    if (quest != -1 && !BattleMapData::GetInstance()->GetDataInfo(id, quest))
        return Caption::Get("2_lobby_commandManager_invaildHint_area", format("{0} {1}", id, quest));
    return "";
}

void CommandManager::Execute(const CommandData& command) { execute(command, false); }
void CommandManager::ExecuteAbove(const CommandData& command) { execute(command, true); }

void CommandManager::execute(const CommandData& command, bool keepsPages) {
    // Checked before anything is closed, so a refused command leaves the open pages as they are.
    if (const Text reason = PrecheckCanExecute(command); !reason.empty())
        return UIPopUp_::Open(Caption::Get("uipop_system"), reason);
    // Recurses only once, because a PVE command is not a QUEST and so cannot be a world boss
    // again.
    if (isWorldBoss(command)) return execute({CommandType::PVE, -1, -1}, keepsPages);
    const Action action = actions().get(command.type);
    const auto* const found = std::ranges::find(kDestinations, command.type, &Destination::type);
    if (found == std::end(kDestinations)) {
        // Types outside the table need no page, so their action runs without the lobby check
        // below.
        if (action) return action(command);
        logWarning("No this command type. (" + toText(command.type) + ")");
        return OpenLobbyUIButton::TellMissing();
    }
    // A copy, so that the exception below leaves the table unchanged.
    Destination to = *found;
    // Without a card it is the list of all, over whatever is open.
    if (command.type == CommandType::CARD_PROFILE && command.param1 == -1)
        to = {CommandType::CARD_PROFILE, "2_lobby_character", false};

    if (!isInLobby()) return;
    if (to.closesPages && !keepsPages) LobbyMode::instance->CloseAllUI();
    // MOBUP is in the table only for the lobby check and the closing of pages. Without a
    // registered action nothing more happens.
    if (command.type == CommandType::MOBUP) return action ? action(command) : void();
    const auto [bundle, asset] = pageOf(command, to);
    if (bundle.empty() || asset.empty()) {
        logWarning(format("OpenUI check failed. bundle({0}) asset({1})", bundle, asset));
        return OpenLobbyUIButton::TellMissing();
    }
    // A page that is already visible is not preset again, so it keeps what it shows.
    if (const Ref<Object> open = LobbyMode::instance->GetUI(bundle, asset); open && open->isActiveInScene())
        return logWarning(format("Already open UI({0}, {1}), don't reopen again.", bundle, asset));
    const Ref<Object> page = LobbyMode::OpenUI(bundle, asset, false, false);
    if (!page) return OpenLobbyUIButton::TellMissing();
    // Preset comes before active(true), so the page has its command by the time it appears.
    if (CommandTarget* const target = page->getInChildren<CommandTarget>()) target->Preset(command);
    page->active(true);
}
