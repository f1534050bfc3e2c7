// Back in the hall, from a page or from a battle.
#include "battle/battle_data_cache.h"
#include "cards/chara_profile.h"
#include "core/co_routine_hub.h"
#include "core/time_period.h"
#include "lobby/command_manager.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "lobby/main_info.h"
#include "masterdata/battle_area_data.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/config_data.h"
#include "net/campaign_info.h"
#include "net/campaign_key.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "story/event_mode.h"
#include "ui/dialogs/ui_pop_manager.h"
#include "ui/tiles/character_card_cg.h"

using Cache = BattleDataCache;

static bool isSetTo1(const char* key) { return ConfigIntData::GetInstance()->GetConfig(key) == 1; }

// The caller's type counts only while the config value is 1; otherwise RANDOM is passed on.
void LobbyMode::BackToLobby(int overwriteManualType) {
    if (!instance) return;
    instance->BackToLobbysCallback(isSetTo1("menu_charaDisplay_Type") ? overwriteManualType : int(RANDOM));
}

// In the next frame, unless the page has made room for another one, a story or a battle.
static void whenBack(const char* name, void (*then)()) {
    const auto hub = CoRoutineHub::GetInstance();
    // A newer request replaces the pending one of the same name, so several in one frame lead to a
    // single run. The conditions are read when the call fires, not when it is asked for.
    hub->cancelCall(name);
    hub->callLater(name, 0, [then] {
        if (Hall::IsHome() && !EventMode::eventRunning() && !Cache::isEnteringBattle) then();
    });
}

// Whichever page has hidden it.
void Hall::ShowWhenBack() {
    whenBack("show hall", [] {
        LobbyMode::instance->SwitchLobbyUI(true);
        CharacterCardCG::OpenActive();
    });
}

void Hall::GreetWhenBack() {
    whenBack("greet", [] { LobbyMode::BackToLobby(); });
}

void LobbyMode::BackToLobbysCallback(int which) {
    // A greeting still pending would repeat the card and the voice right after this one.
    CoRoutineHub::GetInstance()->cancelCall("greet");
    RefreshLobbyCard(which);
    Greet();
    ReplayBGM();
    ResetNavToggle();
    // Unlocked before the trigger, which would otherwise ask a manager that is still locked.
    UIPopManager::GetInstance()->UnlockPopup();
    UIPopManager::GetInstance()->TriggerPOPUI("BackToLobbysCallback");
}

void LobbyMode::Greet() { autoPlayCV() && !EventMode::eventRunning() ? CV() : ForceStopCV(); }

// The companion whose own way it was, an area with the companion's id, tells more.
static bool returnToStories(int area) {
    const auto card = ClientData::instance->myCards.find([=](const Shared<Card>& own) { return own->id == area; });
    const Ref<CharaProfile> page = card ? LobbyMode::GetCharaProfileUI() : nullptr;
    // Without an owned card of that id, or without a page, nothing is opened and
    // TriggerAfterBackLobby passes this false on.
    if (!page) return false;
    page->InitialData(card->assetID, Cache::cardList, false, [] { LobbyMode::BackToLobby(); });
    page->Open();
    page->WatchStory();
    return true;
}

// After a battle the page from which it was entered is opened again; the main story is entered from the hall.
bool LobbyMode::TriggerAfterBackLobby() {
    const ClientData& data = *ClientData::instance;
    const int area = Cache::lastAreaID, quest = Cache::lastQuestID;
    // The flag is cleared before the scene is checked, so one return is handled at most once, even
    // when it did not come from a battle.
    if (!std::exchange(isBackLobby, false) || MySceneManager::LastScene != MySceneManager::BATTLE) return false;
    const bool isMemory = Cache::lastBattleMode == BATTLE_MODE::MEMORY;
    // -1 means that no area was kept. The first main area needs no page, except after a MEMORY
    // battle, which leads back to its story.
    if (area == -1 || (area == MainInfo::areaID() && !isMemory)) return false;

    const auto areaInfo = BattleAreaData::GetInstance()->GetDataInfo(area);
    CommandData to(CommandType::QUEST, area, quest);
    // The order decides: an area known to both pvpInfo and campaignInfo opens as an arena, and
    // both are asked before the table is needed, so their areas can do without an entry there.
    if (isMemory) {
        to = {CommandType::MEMORY_STORY, area, -1};
        Cache::ClearLastCache();
    } else if (const Text arena = campaignKeyOf(data.pvpInfo, area); !arena.empty()) {
        to = {CommandType::PVP, -1, -1};
        to.strParam1 = arena;
        Cache::ClearLastCache();
    } else if (const Text key = campaignKeyOf(data.campaignInfo, area); !key.empty()) {
        const CampaignInfo& campaign = *data.campaignInfo.get(key);
        // A campaign out of its time, or a quest without a map entry, still opens the campaign
        // page but without a target: area 310 and quest 4 become -1 and -1.
        const bool isOpen = campaign.time()->IsInTime(ServerClock::serverTime()) &&
                            BattleMapData::GetInstance()->GetDataInfo(area, quest);
        to = {CommandType::CAMPAIGN_UI, isOpen ? area : -1, isOpen ? quest : -1};
        to.strParam1 = campaign.uiPrefabBundle, to.strParam2 = campaign.uiPrefabAsset, to.strParam3 = key;
    } else if (!areaInfo) {
        return false;
    } else if (areaInfo->category == BattleAreaData::Information::Category::OTHER) {
        return returnToStories(area);
    }
    CommandManager::Execute(to);
    return true;
}
