#include "startup/ui_system_for_title.h"

#include "core/caption.h"
#include "core/client_config.h"
#include "core/cv_manager.h"
#include "core/misc_utilities.h"
#include "core/music_manager.h"
#include "core/my_scene_manager.h"
#include "core/project_config.h"
#include "core/system_config.h"
#include "core/system_sfx.h"
#include "engine/device/system_browser.h"
#include "masterdata/config_data.h"
#include "startup/title_mode.h"
#include "startup/velnor_sdk_bridge.h"

DEFINE_COMPONENT(UISystemForTitle)

using Switches = ClientConfigKey::ForBool;
using Numbers = ClientConfigKey::ForNumber;

// Open before the master data know better
static constexpr const char* kSupportPage = "https://social.example/wispholm-support";

void UISystemForTitle::onEnabled() {
    transferBtn->active(false);
    SetupUI();
}

void UISystemForTitle::onFrame() {
    if (TitleMode::instance && !TitleMode::instance->isPreparseStartFinished) UpdateUI();
}

void UISystemForTitle::SetupUI() {
    bgm->value(ClientConfig::Get<float>(Numbers::volumn_bgm));
    sfx->value(ClientConfig::Get<float>(Numbers::volumn_sfx));
    cv->value(ClientConfig::Get<float>(Numbers::volumn_cv));
    switchLanguageBtn->active(ProjectConfig::CAN_SWITCH_LANGUAGE);
    nowLanguageLabel->text(UISystem::currentLanguage()->lang);

    const auto showSwitch = [](const auto& toggle, const auto& button, std::string_view setting) {
        const bool isOn = ClientConfig::Get<bool>(setting);
        toggle->startsOn(isOn);
        UISystem::RefreshMODEUI(button, isOn);
    };
    showSwitch(powerSaving, powerSaving_btn, Switches::system_powerSavingMode);
    showSwitch(shadowMode, shadowMode_btn, Switches::system_shadowMode);
    showSwitch(skipADMode, skipADMode_btn, Switches::system_skipad);
    UISystem::ApplyQualityLevel();
    UpdateUI();
    if (ProjectConfig::CAN_SWITCH_LANGUAGE) showLanguages();
    VersionInfo->text("ver. " + SystemConfig::instance->global().get("game_version"));
}

// What the master data decide comes as soon as they are there.
void UISystemForTitle::UpdateUI() {
    const bool isReady = TitleMode::instance && TitleMode::instance->isMasterDataDownloadFinished;
    userTreatyBtn->active(isReady);
    discordBtn->active(isReady);
    updateAppBtn->active(isReady && MiscUtilities::CheckClientVersionIs({-1}));
    logOutBtn->active(false);
    transferBtn->active(isReady && ConfigIntData::GetInstance()->GetConfig("0_title_transferButtonOpen") > 0);
    for (const auto& grid : btnGrid) grid->requestLayout();
}

// --- Sound

void UISystemForTitle::ChangeBGM() {
    MusicManager::setVolume(UISystem::takeVolume(*bgm, *bgmLabel, Numbers::volumn_bgm), 0);
}
void UISystemForTitle::ChangeSFX() {
    SystemSFX::GetInstance()->SetSFXVolume(UISystem::takeVolume(*sfx, *sfxLabel, Numbers::volumn_sfx), 0);
}
void UISystemForTitle::ChangeCV() {
    CVManager::GetManager()->SetVolume(UISystem::takeVolume(*cv, *cvLabel, Numbers::volumn_cv));
}

// --- Switches

// Whether the player changed it; not when the panel was only shown.
static bool takeSwitch(const Slot<UIToggle>& toggle, const Slot<SwitchObjectButton>& button, std::string_view setting) {
    if (!toggle || toggle->value() == ClientConfig::Get<bool>(setting)) return false;
    ClientConfig::Set(setting, toggle->value());
    UISystem::RefreshMODEUI(button, toggle->value());
    return true;
}

void UISystemForTitle::SwitchPowerSavingMode() {
    if (takeSwitch(powerSaving, powerSaving_btn, Switches::system_powerSavingMode))
        UIPopUp_::Open(
            Caption::Get("uipop_system"), Caption::Get("2_lobby_system_restartWhenSwitchPowerSavingMode"),
            [] { MySceneManager::SwitchScene(MySceneManager::TITLE); }, nullptr);
}
void UISystemForTitle::SwitchShadowMode() { takeSwitch(shadowMode, shadowMode_btn, Switches::system_shadowMode); }
void UISystemForTitle::SwitchSkipADMode() { takeSwitch(skipADMode, skipADMode_btn, Switches::system_skipad); }
void UISystemForTitle::SwitchPushNotify() {
    UIPopUp_::Open("System", "暫未開放。", [] {});
}

// --- Language

const List<UISystem::Language>& UISystemForTitle::languages() {
    if (langList.empty()) langList = UISystem::languages();
    return langList;
}

void UISystemForTitle::showLanguages() {
    if (languageOptions.empty()) return;
    const auto current = UISystem::currentLanguage();
    for (int i = 0; i < languageOptions.count(); i++) {
        const auto& option = languageOptions[size_t(i)];
        const bool isOffered = i < languages().count();
        option->object().active(isOffered);
        if (!isOffered) continue;
        const auto& language = languages()[size_t(i)];
        option->Setup(i, On(this, [this](int index) { SelectLanguage(index); }), language->lang);
        if (language->id == current->id) SelectLanguage(i);
    }
}

void UISystemForTitle::SelectLanguage(int idx) {
    if (idx < 0 || idx >= languages().count()) return;
    selectLanguage_uiIdx = idx;
    if (!selectLanguageHint) return;
    selectLanguageHint->parent(languageOptions[size_t(idx)]->object(), false);
    MiscUtilities::ResetLocalTransformation(*selectLanguageHint);
}

void UISystemForTitle::ChangeLanguage() {
    UIPopUpOptions::Options options{};
    for (const auto& language : languages())
        options.add(New<UIPopUpOptionData>(language->lang, On(this, [this](int index) { ChangeLangOptCB(index); }),
                                           language->id == UISystem::currentLanguage()->id));
    TitleMode::instance->OptionBox->Msg(
        Caption::Get("0_title_settings"), Caption::Get("2_lobby_system_changeLanguage_msg"), options, [] {},
        Caption::Get("ui_cancel"));
}

void UISystemForTitle::ChangeLangOptCB(int index) {
    if (!ProjectConfig::CAN_SWITCH_LANGUAGE || index < 0 || index >= languages().count()) return;
    if (!UISystem::changeLanguage(languages()[size_t(index)]))
        TitleMode::instance->MsgNoReply->QuickMsg(Caption::Get("2_lobby_system_changeLanguage_same"));
}

void UISystemForTitle::CloseUIForFirstTime() { ChangeLangOptCB(selectLanguage_uiIdx); }

// --- Pages

void UISystemForTitle::ContactUs() {
    const TitleMode& title = *TitleMode::instance;
    const Text page = title.isMasterDataDownloadFinished
                          ? ConfigStringData::GetInstance()->GetConfig("0_title_supportURL@")
                          : Text(kSupportPage);
    title.webViewPage->OpenWebview(Caption::Get("2_lobby_system_ContactUs@"), page);
}
void UISystemForTitle::OpenSupportFAQs() { VelnorSDK_Bridge::Instance()->ShowSupportFAQs(); }
void UISystemForTitle::openCommunity() {
    SystemBrowser::open(ConfigStringData::GetInstance()->GetConfig("0_title_communityURL@"));
}
