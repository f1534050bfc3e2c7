/*
 * Checks the language a new device starts in and the edition name sent to the server; the language
 * follows the device unless its row is hidden or nobody has it.
 */
#include "core/project_config.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/device/device.h"
#include "masterdata/config_data.h"
#include "tests/support/online.h"

TEST(ProjectConfigTest, AFreshDeviceStartsInItsOwnLanguage) {
    const TempFolder folder;
    files::folders().shipped = worldFolder() + "/shipped";
    const auto language = [](DeviceLanguage ofDevice) {
        device().language = ofDevice;
        return ProjectConfig::GetDefaultLanguageID();
    };
    resetAll();
    EXPECT_EQ(language(DeviceLanguage::TraditionalChinese), 0);
    EXPECT_EQ(language(DeviceLanguage::English), 3);
    EXPECT_EQ(language(DeviceLanguage::Korean), 3);  // nobody's: the fourth row
    // With English hidden by a 0, an English device falls back to row 0.
    ConfigIntData::GetInstance()->SetDataInfo(R"([{"key":"x_language_visible_controller_en","content":0}])");
    EXPECT_EQ(language(DeviceLanguage::English), 0);
    // Keeps the hidden English from reaching later tests.
    resetAll();
}

TEST(ProjectConfigTest, NamesTheEditionForTheServer) { EXPECT_EQ(ProjectConfig::GetSymbolForServer(), "Velnor;R18"); }
