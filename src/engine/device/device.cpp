/*
 * Gathers the facts about the machine once, on the first call of device(), and hands out a
 * reference that callers may change. The language comes from the locale variables of the
 * environment, and the id is a hash of the machine's id or, without one, its host name. A reset
 * gathers the facts anew.
 */
#include "engine/device/device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/reset.h"
#include "engine/crypto/hash.h"
#include "engine/files/files.h"

DeviceLanguage languageOfLocale(std::string locale) {
    // Both spellings then meet the same tests: "zh-TW" becomes "zh_TW".
    std::ranges::replace(locale, '-', '_');
    const auto is = [&](const char* start) { return locale.starts_with(start); };
    if (is("en")) return DeviceLanguage::English;
    // Has to come before the plain "zh", which would match these names too.
    if (is("zh_TW") || is("zh_HK") || is("zh_MO") || is("zh_Hant")) return DeviceLanguage::TraditionalChinese;
    if (is("zh")) return DeviceLanguage::SimplifiedChinese;
    if (is("ja")) return DeviceLanguage::Japanese;
    if (is("ko")) return DeviceLanguage::Korean;
    return DeviceLanguage::Other;
}

namespace {

std::string localeOfUser() {
    // The order is that of POSIX, where LC_ALL overrules the others; an empty variable counts as
    // unset.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return "";
}

Device ask() {
    utsname system{};
    uname(&system);
    const Text machine = files::tryRead("/etc/machine-id");
    return {
        // The machine's own number is nobody's business; its hash identifies it as well.
        .id = md5("client " + (machine.empty() ? system.nodename : machine)),
        .operatingSystem = std::string(system.sysname) + " " + system.release,
        .gameVersion = Device::kGameVersion,
        .language = languageOfLocale(localeOfUser()),
    };
}

}  // namespace

Device& device() {
    static Device facts = ask();
    // Registered after the facts exist. It assigns to the same object, so references handed out
    // earlier stay valid.
    static const ResetStep reset([] { facts = ask(); });
    return facts;
}

void keepScreenAwake(bool on) { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
