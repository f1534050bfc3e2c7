/*
 * Fills the controls from ClientConfig and carries each change back to it, and on to the sound
 * managers or the scene. Volumes pass through takeVolume and switches through showSwitch and
 * takeSwitch; both ways compare with the saved value and write only a difference. A new language,
 * and a confirmed change of power saving, end in returnToTitle, which a derived panel may replace
 * together with canReturnToTitle and returnNote.
 */
#include "startup/settings_panel.h"

#include "battle/battle_formula.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/cv_manager.h"
#include "core/music_manager.h"
#include "core/my_scene_manager.h"
#include "core/project_config.h"
#include "core/system_config.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/device/quality_level.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"
#include "startup/velnor_sdk_bridge.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/dialogs/ui_pop_up_options.h"

DEFINE_COMPONENT(SettingsPanel)

using Switches = ClientConfigKey::ForBool;
using Numbers = ClientConfigKey::ForNumber;

void SettingsPanel::SetupUI() {
    bgm->value(ClientConfig::Get<float>(Numbers::volumn_bgm));
    sfx->value(ClientConfig::Get<float>(Numbers::volumn_sfx));
    cv->value(ClientConfig::Get<float>(Numbers::volumn_cv));
    showSwitch(powerSaving, powerSaving_btn, Switches::system_powerSavingMode);
    showSwitch(shadowMode, shadowMode_btn, Switches::system_shadowMode);
    showSwitch(skipADMode, skipADMode_btn, Switches::system_skipad);
    // SwitchPowerSavingMode only saves the choice; the level itself is set here, from the saved
    // value, when a panel is set up.
    ApplyQualityLevel();
    switchLanguageBtn->active(ProjectConfig::CAN_SWITCH_LANGUAGE);
    nowLanguageLabel->text(currentLanguage()->lang);
    VersionInfo->text("ver. " + SystemConfig::instance->global().get("game_version"));
}

void SettingsPanel::tell(std::string_view text) { UIPopUpNoReply::Quick(text); }

void SettingsPanel::ApplyQualityLevel() {
    const int level = ClientConfig::Get<bool>(Switches::system_powerSavingMode) ? 0 : 1;
    logInfo(format("Quality level {0} >>> {1}", qualityLevel(), level));
    qualityLevel(level);
}

// --- Sound

static float takeVolume(const UISlider& slider, UILabel& percentage, std::string_view setting) {
    // A slider beyond 1 counts as full: 1.2 is saved as 1 and shown as 100. There is no lower
    // bound here.
    const float volume = std::min(slider.value(), 1.0f);
    percentage.text(BattleFormula::ToInt(volume * 100));
    // Spares a write when the slider stands where the saved value put it.
    if (ClientConfig::Get<float>(setting) != volume) ClientConfig::Set(setting, volume);
    return volume;
}

void SettingsPanel::ChangeBGM() { MusicManager::setVolume(takeVolume(*bgm, *bgmLabel, Numbers::volumn_bgm), 0); }
void SettingsPanel::ChangeSFX() {
    SystemSFX::GetInstance()->SetSFXVolume(takeVolume(*sfx, *sfxLabel, Numbers::volumn_sfx), 0);
}
void SettingsPanel::ChangeCV() { CVManager::GetManager()->SetVolume(takeVolume(*cv, *cvLabel, Numbers::volumn_cv)); }

// Lets a call through when more than pause seconds of real time have gone by since the last one
// let through. Refused calls don't move last, so they don't lengthen the wait: with a pause of
// 0.5, calls at 10.0, 10.3 and 10.6 let the first and third through.
static bool isDue(double& last, double pause) {
    const double now = GameClock::realTime();
    if (now - last <= pause) return false;
    last = now;
    return true;
}

void SettingsPanel::PlaySFXTest() {
    // Keeps a slider being dragged from starting the sound over and over.
    if (isDue(lastTimeSV, 0.5)) SystemSFX::GetInstance()->Play("tip");
}
void SettingsPanel::PlayCVTest() {
    static constexpr int kCards[] = {1002, 1005, 1016};
    // The bounds of the range go with the three entries of kCards and must change with them.
    if (isDue(lastTimeCV, 2)) CVManager::GetManager()->PlayCV(kCards[Random::range(0, 3)], CVManager::Type::stage);
}

// --- Switches

void SettingsPanel::RefreshMODEUI(const Slot<SwitchObjectButton>& switchBtn, bool activeState) {
    // Switch only flips the button, so it may be called only when the state differs. A panel
    // without this button is passed over.
    if (switchBtn && switchBtn->active != activeState) switchBtn->Switch();
}

void SettingsPanel::showSwitch(const Slot<UIToggle>& toggle, const Slot<SwitchObjectButton>& button,
                               std::string_view setting) {
    const bool isOn = ClientConfig::Get<bool>(setting);
    toggle->startsOn(isOn);
    RefreshMODEUI(button, isOn);
}

bool SettingsPanel::takeSwitch(const Slot<UIToggle>& toggle, const Slot<SwitchObjectButton>& button,
                               std::string_view setting) {
    // The comparison tells a player's change from a toggle that merely reports the saved state.
    // False also means that callers do nothing further.
    if (!toggle || toggle->value() == ClientConfig::Get<bool>(setting)) return false;
    ClientConfig::Set(setting, toggle->value());
    RefreshMODEUI(button, toggle->value());
    return true;
}

void SettingsPanel::SwitchPowerSavingMode() {
    // takeSwitch stands first so that the choice is saved even where the title can't be reached.
    // The dialog asks only about going there: declining it doesn't take the change back.
    if (takeSwitch(powerSaving, powerSaving_btn, Switches::system_powerSavingMode) && canReturnToTitle())
        UIPopUp_::Open(Caption::Get("uipop_system"),
                       Caption::Get("2_lobby_system_restartWhenSwitchPowerSavingMode") + returnNote(),
                       On(this, [this] { returnToTitle(); }), nullptr);
}
void SettingsPanel::SwitchShadowMode() { takeSwitch(shadowMode, shadowMode_btn, Switches::system_shadowMode); }
void SettingsPanel::SwitchSkipADMode() { takeSwitch(skipADMode, skipADMode_btn, Switches::system_skipad); }
void SettingsPanel::SwitchPushNotify() {
    // A notice only; no setting is read or written.
    UIPopUp_::Open("System", "暫未開放。", [] {});
}

// --- Language

const List<SettingsPanel::Language>& SettingsPanel::languages() {
    // Built at the first call and then kept, so later changes of the tables don't show. If no row
    // passes, the list stays empty and the next call tries again. A row with the tag "en" needs a
    // value other than 0 under "x_language_visible_controller_en", and must not be marked
    // invisible.
    if (langList.empty())
        for (const Language& row : LangMaintainData::GetInstance()->GetTable())
            if (!row->invisible &&
                ConfigIntData::GetInstance()->GetConfig("x_language_visible_controller_" + row->tag) != 0)
                langList.add(row);
    return langList;
}

SettingsPanel::Language SettingsPanel::currentLanguage() {
    return LangMaintainData::GetInstance()->GetDataInfo(ClientConfig::Get<int>(Numbers::system_language));
}

void SettingsPanel::ChangeLanguage() {
    UIPopUpOptions::Options options{};
    // Options must keep the order of languages(), because ChangeLangOptCB looks the chosen index
    // up there. The last argument marks the language in use.
    for (const auto& language : languages())
        options.add(New<UIPopUpOptionData>(language->lang, On(this, [this](int index) { ChangeLangOptCB(index); }),
                                           language->id == currentLanguage()->id));
    UIPopUpOptions::Open(
        Caption::Get("uipop_system"), Caption::Get("2_lobby_system_changeLanguage_msg") + returnNote(), options, [] {},
        Caption::Get("ui_cancel"));
}

void SettingsPanel::ChangeLangOptCB(int index) {
    // A place outside the list, such as -1, is ignored.
    if (!ProjectConfig::CAN_SWITCH_LANGUAGE || index < 0 || index >= languages().count()) return;
    // The place in the list is not the id: rows left out by languages() shift it, and it is the id
    // that is saved.
    const int id = languages()[size_t(index)]->id;
    // The same language ends in a notice, without loading the title again.
    if (id == currentLanguage()->id) return tell(Caption::Get("2_lobby_system_changeLanguage_same"));
    ClientConfig::Set(Numbers::system_language, id);
    returnToTitle();
}

void SettingsPanel::returnToTitle() { MySceneManager::SwitchScene(MySceneManager::TITLE); }

void SettingsPanel::OpenSupportFAQs() { VelnorSDK_Bridge::Instance()->ShowSupportFAQs(); }
