/*
 * Switches between a campaign's page and its quest map, and sends a chosen quest either into the
 * campaign's own battle entry or back to the map's usual handling.
 */
#include "quests/campaigns/ui_campaign_quest.h"

#include "lobby/lobby_mode.h"
#include "net/campaign_info.h"
#include "quests/campaigns/ui_campaign_info.h"
#include "quests/map_selector.h"

DEFINE_COMPONENT(UICampaignQuest)

// param2: a quest to begin with, -2 only the map, -1 neither.
void UICampaignQuest::Preset(const CommandData& command) {
    // Must come first: it sets the key by which EnterMapMode() finds the campaign.
    campaignUI->Preset(command);
    // For commands other than PVE, param2 decides: 7 opens the map at quest 7, -2 opens it with no
    // quest (max gives -1), and -1 shows the page.
    const bool wantsMap = command.type == CommandType::PVE ? command.strParam2 == "map" : command.param2 != -1;
    questUI->PresetSelect(-1, std::max(command.param2, -1));
    wantsMap ? EnterMapMode() : BackActivityMode();
}

void UICampaignQuest::EnterMapMode() {
    const auto campaign = campaignUI->campaign();
    if (!campaign) return;
    // A page already in view stays until the map's last callback hides it.
    if (!isOn()) campaignUI->object().active(false);  // nobody has seen it
    questUI->closeCB = On(this, [this] { BackActivityMode(); });
    questUI->Setup(campaign->areaID,
                   On(this, [this](int area, int quest, auto otherwise) { SelectQuest(area, quest, otherwise); }),
                   On(this, [this] { campaignUI->object().active(false); }));
}

// The campaign's page asks the server anew by itself.
void UICampaignQuest::BackActivityMode() {
    questUI->object().active(false);
    campaignUI->object().active(true);
}

void UICampaignQuest::SelectQuest(int areaID, int questID, const Callback<int, int>& baseSelectQuest) {
    const auto campaign = campaignUI->campaign();
    // Only the campaign's own quests need a map from the server.
    if (campaign && campaign->questIDs.contains(questID))
        campaignUI->EnterPVE(questID);
    else
        baseSelectQuest(areaID, questID);
}

void UICampaignQuest::RefreshMap() {
    if (questUI->object().active()) questUI->Refresh();
}

void UICampaignQuest::Close() {
    UIViewFlow::Close();
    // Leaves the page, not the map, as the active half for the next opening.
    BackActivityMode();
    LobbyMode::ReplayBGM();
}
