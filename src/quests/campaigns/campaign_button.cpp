/*
 * Shows one campaign as a button and opens it on a click. The button stores only a text key and
 * looks the campaign up in ClientData at each refresh and click, so replaced or removed data is
 * noticed. Setup and changes of ClientData both lead to RefreshUI.
 */
#include "quests/campaigns/campaign_button.h"

#include "core/misc_utilities.h"
#include "core/time_period.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_progress_bar.h"
#include "engine/toolkit/ui_sprite.h"
#include "engine/toolkit/ui_texture.h"
#include "lobby/banner_picture.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/banner_info.h"
#include "masterdata/serial_data_info.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/server_clock.h"
#include "startup/web_view_page.h"

DEFINE_COMPONENT(CampaignButton)

void CampaignButton::onCreated() {
    ClientData::whenChanged(*this, [this] { RefreshUI(); });
}

void CampaignButton::Setup(const Text& key) {
    campaign = key;
    RefreshUI();
}

// The text before # is the key of the campaign, the rest picks a variant of its page: abc#2 gives
// abc and _2. Without a # the whole text is the key and the variant is empty.
static Text keyOf(const Text& campaign) { return campaign.substr(0, campaign.find('#')); }
static Text variantOf(const Text& campaign) {
    const size_t at = campaign.find('#');
    return at == campaign.npos ? Text("") : "_" + campaign.substr(at + 1);
}

Shared<CampaignInfo> CampaignButton::info() const { return ClientData::instance->campaignInfo.get(keyOf(campaign)); }

void CampaignButton::RefreshUI() {
    const auto shown = info();
    const DateTime now = ServerClock::serverTime();
    // Hidden only when both periods have expired; one that is still on view after its end stays,
    // with an empty rest time.
    const bool isShown = shown && !(shown->time()->IsExpiredTime(now) && shown->viewTime()->IsExpiredTime(now));
    object().active(isShown);
    if (!isShown) return;
    restTime->text(shown->time()->IsInTime(now) ? shown->time()->GetTC_Until("2a_campaign_until") : "");
    if (!shown->atlasName.empty() && !shown->iconName.empty())
        SerialDataInfo::GetSprite(icon, shown->atlasName, shown->iconName);
    iconName->text(shown->GetName());
    banner = banner::show(*lobbyBanner(*shown), object(), banner, texture);
    // A negative progress means that there is none to show, while 0 shows an empty bar.
    progress->object().active(shown->lobby_progress >= 0);
    progress->value(shown->lobby_progress);
    displayMsg->text(shown->lobby_message);
}

// Each place in the hall has its own picture of a banner, unless its name says which one.
Shared<BannerInfo> CampaignButton::lobbyBanner(const CampaignInfo& info) const {
    // Works on a copy, so that the suffix is not added to the banner that the campaign hands out.
    const auto banner = New<BannerInfo>(*info.lobbyBanner());
    if (!banner->bannerAsset.empty() && banner->bannerAsset.find("_v") == Text::npos && lobbyType != LobbyType::None)
        banner->bannerAsset += lobbyType == LobbyType::Main ? "_v1" : "_v2";
    return banner;
}

void CampaignButton::OnClk() {
    const auto shown = info();
    if (!shown) return;
    // A web address takes precedence over the campaign's own page.
    if (std::string link; MiscUtilities::IsWebviewURL(shown->webURL, link))
        return LobbyMode::instance->webView->OpenWebview(shown->GetName(), link);
    CommandData command(CommandType::CAMPAIGN_UI, -1, -1);
    command.strParam1 = shown->uiPrefabBundle;
    command.strParam2 = shown->uiPrefabAsset + variantOf(campaign);
    command.strParam3 = keyOf(campaign);
    CommandManager::Execute(command);
}
