#include "startup/ui_system.h"

#include "battle/battle_formula.h"
#include "core/client_config.h"
#include "core/cv_manager.h"
#include "core/my_scene_manager.h"
#include "core/system_sfx.h"
#include "engine/base/log.h"
#include "engine/device/quality_level.h"
#include "engine/frame/game_clock.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"

void UISystem::ApplyQualityLevel() {
    const int level = ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_powerSavingMode) ? 0 : 1;
    logInfo(format("Quality level {0} >>> {1}", qualityLevel(), level));
    qualityLevel(level);
}

void UISystem::RefreshMODEUI(const Slot<SwitchObjectButton>& switchBtn, bool activeState) {
    if (switchBtn && switchBtn->active != activeState) switchBtn->Switch();
}

float UISystem::takeVolume(const UISlider& slider, UILabel& percentage, std::string_view setting) {
    const float volume = std::min(slider.value(), 1.0f);
    percentage.text(BattleFormula::ToInt(volume * 100));
    if (ClientConfig::Get<float>(setting) != volume) ClientConfig::Set(setting, volume);
    return volume;
}

static bool isDue(double& last, double pause) {
    const double now = GameClock::realTime();
    if (now - last <= pause) return false;
    last = now;
    return true;
}

void UISystem::playSoundTest(double& last) {
    if (isDue(last, 0.5)) SystemSFX::GetInstance()->Play("tip");
}

void UISystem::playVoiceTest(double& last) {
    static constexpr int kCards[] = {1002, 1005, 1016};
    if (isDue(last, 2)) CVManager::GetManager()->PlayCV(kCards[Random::range(0, 3)], CVManager::Type::stage);
}

List<UISystem::Language> UISystem::languages() {
    List<Language> offered{};
    for (const Language& row : LangMaintainData::GetInstance()->GetTable())
        if (!row->invisible &&
            ConfigIntData::GetInstance()->GetConfig("x_language_visible_controller_" + row->tag) != 0)
            offered.add(row);
    return offered;
}

UISystem::Language UISystem::currentLanguage() {
    return LangMaintainData::GetInstance()->GetDataInfo(
        ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language));
}

bool UISystem::changeLanguage(const Language& language) {
    constexpr auto setting = ClientConfigKey::ForNumber::system_language;
    if (language->id == ClientConfig::Get<int>(setting)) return false;
    ClientConfig::Set(setting, language->id);
    MySceneManager::SwitchScene(MySceneManager::TITLE);
    return true;
}
