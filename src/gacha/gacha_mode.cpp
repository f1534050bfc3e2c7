/*
 * Opens and closes the ferry and leads to the pages around it. onEnabled covers the scene, starts
 * the music and runs ShowUI, which chooses a banner and lifts the cover. The doors work on that
 * selectInfo, so they need a chosen banner. onDisabled clears the choice and the state of the
 * draw.
 */
#include "gacha/gacha_mode.h"

#include "core/misc_utilities.h"
#include "core/music_manager.h"
#include "core/project_config.h"
#include "core/system_sfx.h"
#include "engine/base/reset.h"
#include "engine/tween/tween_color.h"
#include "gacha/bridge_ui_gacha_mode.h"
#include "gacha/gacha_button_info.h"
#include "gacha/gacha_extra_ui.h"
#include "gacha/ui_gacha_info_panel.h"
#include "gacha/ui_gacha_log_panel.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "startup/web_view_page.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_center_on.h"
#include "ui/marks/page_dots.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/ui_item.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(GachaMode)

Ref<GachaMode> GachaMode::ins;
int GachaMode::preSelectGachaID = -1;
static const ResetStep reset([] { GachaMode::preSelectGachaID = -1; });

void GachaMode::onCreated() {
    ins = this;
    // During a draw the list is not rebuilt, even for new banners; only the prices follow.
    keepFresh(*this, [this] {
        if (!isLockGacha && hasNewBanners())
            startTask(ShowUI());
        else if (selectInfo)
            showPrices();
    });
}

void GachaMode::onEnabled() {
    // The last fade left the cover at alpha 0, so it is set back to 1, in no time, before it is
    // shown.
    TweenAlpha::Begin(*FadeInGO, 0, 1);
    FadeInGO->active(true);
    MusicManager::play(ProjectConfig::MUSIC_GACHA, 1, 1);
    extraUI = LobbyMode::OpenUIByConfig<GachaExtraUI>("2_lobby_gachaExtra", false, false);
    startTask(ShowUI());
}

void GachaMode::onDisabled() {
    if (extraUI) extraUI->object().active(false);
    // The next visit therefore starts with the banner asked for or the first one, not with the
    // last choice.
    selectInfo = nullptr;
    isLockGacha = isUndecided = false;
}

void GachaMode::LeaveGacha() {
    // Whoever leaves after a draw has to unlock first.
    if (isLockGacha) return;
    SystemSFX::GetInstance()->Play("fx_step");
    LobbyMode::CustomBlockerStart(
        true,
        [] {
            BridgeUI_GachaMode::CloseCurrent();
            LobbyMode::CustomBlockerStart(false, nullptr, true, 0.3f);
        },
        false, 0.3f);
}

// --- Doors

void GachaMode::ShowGachaDatail() {
    if (const auto page = LobbyMode::OpenUIByConfig<UIGachaInfoPanel>("2_lobby_gachaRate", false, false))
        page->Setup(selectInfo);
}

void GachaMode::ShowGachaLog() {
    if (const auto page = LobbyMode::OpenUIByConfig<UIGachaLogPanel>("2_log_gacha", false, false))
        page->Setup(selectInfo->id);
}

void GachaMode::ShowCardDetail() {
    const List<int>& cards = selectInfo->pickUp;
    if (!cards.empty()) LobbyMode::ShowProfile(cards[0], cards, nullptr, nullptr);
}

void GachaMode::ShowGachaURL() {
    // The test also fills in the link; anything that is not a web page is run as a command.
    if (std::string link; MiscUtilities::IsWebviewURL(selectInfo->goURL, link))
        LobbyMode::instance->webView->OpenWebview("", link);
    else
        CommandManager::Execute(selectInfo->goURL);
}

void GachaMode::ClickBtnShop() {
    CommandManager::Execute(CommandData(CommandType::SHOP_ABOVE, selectInfo->shopID, -1));
}
