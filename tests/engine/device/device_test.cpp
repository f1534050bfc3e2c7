/*
 * Checks what is passed between the game and the device: which addresses reach the browser, that
 * copied text can be read back, and which language a locale name stands for.
 */
#include "engine/device/device.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/device/clipboard.h"
#include "engine/device/system_browser.h"

TEST(Device, TheBrowserGetsWebAddressesOnly) {
    std::string opened;
    // Notes each address instead of opening it. The comma makes the lambda append first and then
    // return true. It refers to a local string, so it must not be called once this test has ended.
    SystemBrowser::opener([&](const std::string& address) { return opened += address + " ", true; });
    for (const char* address :
         {"https://a.b/page", "file:///etc/passwd", "HTTP://a.b", "javascript:alert(1)", "--help", ""})
        SystemBrowser::open(address);
    EXPECT_EQ(opened, "https://a.b/page HTTP://a.b ");
    resetAll();
}

TEST(Device, TheClipboardKeepsWhatWasCopied) {
    Clipboard::text("ID 繁體");
    EXPECT_EQ(Clipboard::text(), "ID 繁體");
}

TEST(Device, KnowsTheLanguageOfALocale) {
    // Both separators occur, script and region each can decide the kind of Chinese, and "C" names
    // no language.
    const std::pair<const char*, DeviceLanguage> cases[] = {{"zh_TW.UTF-8", DeviceLanguage::TraditionalChinese},
                                                            {"zh-TW", DeviceLanguage::TraditionalChinese},
                                                            {"zh-Hant-HK", DeviceLanguage::TraditionalChinese},
                                                            {"zh_CN", DeviceLanguage::SimplifiedChinese},
                                                            {"en-GB", DeviceLanguage::English},
                                                            {"C", DeviceLanguage::Other}};
    for (const auto& [locale, language] : cases) EXPECT_EQ(languageOfLocale(locale), language) << locale;
}
