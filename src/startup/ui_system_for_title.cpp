/*
 * Runs the settings page on the title, where it can be open before the master data have arrived.
 * SetupUI and onFrame share UpdateUI, so the buttons that depend on those data turn up as they
 * become ready. Where languages can be switched, the options are filled and a choice is applied to
 * this page immediately. The language at setup is remembered, and CloseUIForFirstTime goes back to
 * the title if it has changed.
 */
#include "startup/ui_system_for_title.h"

#include "core/caption.h"
#include "core/client_config.h"
#include "core/localizer.h"
#include "core/misc_utilities.h"
#include "core/project_config.h"
#include "engine/device/system_browser.h"
#include "masterdata/config_data.h"
#include "startup/title_mode.h"

DEFINE_COMPONENT(UISystemForTitle)

// Open before the master data know better
static constexpr const char* kSupportPage = "https://social.example/wispholm-support";

void UISystemForTitle::onEnabled() {
    transferBtn->active(false);
    SetupUI();
}

void UISystemForTitle::onFrame() {
    // Polls each frame until the title reports isPreparseStartFinished; after that the buttons
    // keep their last state.
    if (TitleMode::instance && !TitleMode::instance->isPreparseStartFinished) UpdateUI();
}

void UISystemForTitle::SetupUI() {
    SettingsPanel::SetupUI();
    UpdateUI();
    if (ProjectConfig::CAN_SWITCH_LANGUAGE) showLanguages();
}

// The title has its notice before the lobby's are there.
void UISystemForTitle::tell(std::string_view text) { TitleMode::instance->MsgNoReply->QuickMsg(text); }

// What the master data decide comes as soon as they are there.
void UISystemForTitle::UpdateUI() {
    const bool isReady = TitleMode::instance && TitleMode::instance->isMasterDataDownloadFinished;
    userTreatyBtn->active(isReady);
    discordBtn->active(isReady);
    updateAppBtn->active(isReady && MiscUtilities::CheckClientVersionIs({-1}));
    logOutBtn->active(false);
    // The config is read only once isReady holds, because && stops before it otherwise.
    transferBtn->active(isReady && ConfigIntData::GetInstance()->GetConfig("0_title_transferButtonOpen") > 0);
    for (const auto& grid : btnGrid) grid->requestLayout();
}

// --- The languages of the first launch

void UISystemForTitle::showLanguages() {
    if (languageOptions.empty()) return;
    const auto current = currentLanguage();
    titlesLanguage = current->id;
    for (int i = 0; i < languageOptions.count(); i++) {
        const auto& option = languageOptions[size_t(i)];
        // With four options and three languages, options 0 to 2 are set up and option 3 is hidden.
        const bool isOffered = i < languages().count();
        option->object().active(isOffered);
        if (!isOffered) continue;
        const auto& language = languages()[size_t(i)];
        option->Setup(i, On(this, [this](int index) { speakLanguage(index); }), language->lang);
        if (language->id == current->id) SelectLanguage(i);
    }
}

void UISystemForTitle::SelectLanguage(int idx) {
    if (idx < 0 || idx >= languages().count()) return;
    if (!selectLanguageHint) return;
    selectLanguageHint->parent(languageOptions[size_t(idx)]->object(), false);
    // Done after the move, since the local transformation is relative to the new parent.
    MiscUtilities::ResetLocalTransformation(*selectLanguageHint);
}

// This page at once, the rest of the title when it is closed.
void UISystemForTitle::speakLanguage(int idx) {
    SelectLanguage(idx);
    // Stored before the fonts are chosen and the texts restarted, so that both work with the new
    // language. Switching each Localizer off and on makes it start again without rebuilding the
    // page.
    ClientConfig::Set(ClientConfigKey::ForNumber::system_language, languages()[size_t(idx)]->id);
    TitleMode::chooseFonts();
    object().eachInChildren<Localizer>([](Localizer& text) { text.enabled(false), text.enabled(true); });
}

void UISystemForTitle::CloseUIForFirstTime() {
    // Compares only the beginning and the end: going from language 1 to 2 and back to 1 leaves the
    // title as it is.
    if (currentLanguage()->id != titlesLanguage) returnToTitle();
}

// --- Pages

void UISystemForTitle::ContactUs() {
    const TitleMode& title = *TitleMode::instance;
    // The configured address belongs to the master data, so the built-in page stands in until
    // their download has finished.
    const Text page = title.isMasterDataDownloadFinished
                          ? ConfigStringData::GetInstance()->GetConfig("0_title_supportURL@")
                          : Text(kSupportPage);
    title.webViewPage->OpenWebview(Caption::Get("2_lobby_system_ContactUs@"), page);
}
void UISystemForTitle::openCommunity() {
    SystemBrowser::open(ConfigStringData::GetInstance()->GetConfig("0_title_communityURL@"));
}
