/*
 * Finds, rebuilds and completes the addresses of web pages, and compares the client's version with
 * the server's. The methods that add parameters ask CheckPrepos for the separator before each one,
 * because it depends on the text built so far. An address that cannot be parsed is logged and
 * handed on as it came. Player, device and server values are read from the shared instances at
 * each call.
 */
#include <array>

#include "core/language_loader.h"
#include "core/misc_utilities.h"
#include "core/project_config.h"
#include "core/system_config.h"
#include "engine/base/empty.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/url.h"
#include "masterdata/lang_maintain_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"
#include "net/local_data_cache_object.h"
#include "net/user_info.h"

// "page" needs "?", "page?" needs nothing, and "page?a=1" needs "&".
std::string MiscUtilities::CheckPrepos(std::string_view url) {
    if (url.ends_with('?')) return "";
    return url.find('?') == url.npos ? "?" : "&";
}

// Use webURL only when the result is true: a caption that is no address is still left in it.
bool MiscUtilities::IsWebviewURL(std::string_view url, std::string& webURL) {
    webURL.clear();
    if (url.starts_with("http")) {
        webURL = url;
        return true;
    }
    Texts addresses;
    if (!json::tryRead(std::string(url), addresses) || addresses.empty()) return false;
    if (addresses.contains("type")) return false;  // a command
    webURL = LanguageLoader::GetInstance()->GetCaption(addresses);
    return webURL.starts_with("http");
}

// A parameter already found in the text keeps its value. A device ID of eight characters or fewer
// goes out as an empty value, since its first eight would be all of it.
std::string MiscUtilities::AppendNeededURL(std::string_view url) {
    std::string page(url);
    if (page.empty()) return page;
    const auto add = [&](std::string_view key, std::string_view value) {
        if (page.find(key) == page.npos) page.append(CheckPrepos(page)).append(key).append(encodeQueryValue(value));
    };
    const auto& server = SystemConfig::instance->global();
    const ClientData& data = *ClientData::instance;
    add("server=", server.get("game_server_address"));
    add("port=", server.get("game_server_port"));
    if (data.myProfile) add("uid=", data.myProfile->UID);
    // Enough to tell devices apart, too little to pass for one.
    if (const auto& device = data.myLocalDataCache)
        add("im=", device->deviceID.size() < 9 ? "" : std::string_view(device->deviceID).substr(0, 8));
    add("lang=", LangMaintainData::GetLangTag());
    if (!ProjectConfig::SYMBOL.empty()) add("symbol=", ProjectConfig::SYMBOL);
    add("randommagic=", toText(Random::range(0, 9999999)));
    return page;
}

void MiscUtilities::ProcessingURL(std::string_view url, const Callback<std::string, Parameters>& callback) {
    Parameters parameters = kEmpty;
    std::string page(url);
    if (!url.empty()) {
        try {
            // Taken before RebuildURL drops the skipped keys, so the callback still sees them.
            parameters = Url::parse(url).query.copy();
            page = RebuildURL(url);
        } catch (const FormatError& e) {
            logError(std::string("[ProcessingURL] Parser Uri Error: ") + e.what());
        }
    }
    // Also reached after a parse error, with the address as it came and an empty map.
    callback(page, parameters);
}

std::string MiscUtilities::RebuildURL(std::string_view url, const Parameters& parameters) {
    if (url.empty()) return "";
    try {
        const Url address = Url::parse(url);
        const Parameters all = parameters.copy();
        // The address only fills gaps: with a=9 passed in, "?a=1&b=2" ends as a=9 and b=2.
        for (const auto& [key, value] : address.query)
            if (!all.contains(key)) all.set(key, value);
        // Done after the merge, so a skipped key goes whichever side brought it.
        for (const Text& key : ProjectConfig::URL_SKIP_QUERYKEY) all.remove(key);
        std::string page = address.page();
        for (const auto& [key, value] : all)
            page += CheckPrepos(page) + encodeQueryValue(key) + "=" + encodeQueryValue(value);
        return page;
    } catch (const FormatError& e) {
        logError(std::string("[RebuildURL] Parser Uri Error: ") + e.what());
        return std::string(url);
    }
}

bool MiscUtilities::CheckClientVersionIs(const List<int>& checkType) {
    using Version = std::array<int, 3>;  // major, minor, patch: compares in this order
    // Compares numbers, so 1.10.0 is newer than 1.9.5, which text order would reverse. Missing
    // parts count as 0; those after the third are not read.
    const auto versionOf = [](std::string_view text) {
        Version version{};
        const List<Text> parts = split(text, ".");
        for (size_t i = 0; i < std::min(parts.size(), version.size()); i++) parseNumber(parts[i], version[i]);
        return version;
    };
    const auto& reply = ClientData::instance->clientInfo;
    const Text own = SystemConfig::instance->global().get("game_version");
    const Text server = reply ? reply->game_server_version : nullptr;
    if (checkType.contains(-1)) {
        if (versionOf(own) < versionOf(server)) return true;
    } else if (checkType.contains(1) && versionOf(own) > versionOf(server)) {
        return true;
    }
    // Equality compares the whole texts, so 1.2 and 1.2.0 differ here though neither is older.
    return checkType.contains(0) && own == server;
}
