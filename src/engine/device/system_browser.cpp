/*
 * Checks an address and passes it to the current opener, which is SDL unless another was set. A
 * reset brings SDL back.
 */
#include "engine/device/system_browser.h"

#include <SDL.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/url.h"

namespace {

// SDL starts the browser itself; no shell reads the address.
bool openBySystem(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

SystemBrowser::Opener currentOpener = openBySystem;
const ResetStep reset([] { currentOpener = openBySystem; });

bool isWebAddress(const std::string& address) {
    try {
        // An address that cannot be parsed raises a FormatError, which here means the same as a
        // wrong scheme.
        const std::string scheme = Url::parse(address).scheme;
        return scheme == "http" || scheme == "https";
    } catch (const FormatError&) {
        return false;
    }
}

}  // namespace

void SystemBrowser::opener(Opener opener) { currentOpener = std::move(opener); }

bool SystemBrowser::open(const std::string& address) {
    // The check stands before the opener, so a replaced opener gets http(s) addresses only, and
    // its result goes back to the caller.
    if (isWebAddress(address)) return currentOpener(address);
    logWarning("The browser opens http(s) addresses only");
    return false;
}
