/*
 * Answers questions for configuration values from three separate tables: whole numbers, fractions
 * and texts. The numeric lookups return the content as it stands, or -1. The text lookup first
 * turns the key into that of the edition and then fills in the words that stand for the language
 * and the CDN domain.
 */
#include "masterdata/config_data.h"

#include "core/project_config.h"
#include "engine/text/text_tools.h"
#include "masterdata/lang_maintain_data.h"
#include "net/account_replies.h"
#include "net/client_data.h"

DEFINE_RECORD(ConfigIntData::Informaation)
DEFINE_RECORD(ConfigDoubleData::Informaation)
DEFINE_RECORD(ConfigStringData::Information)

ConfigIntData* ConfigIntData::GetInstance() { return instanceOf<ConfigIntData>(); }
void ConfigIntData::SetDataInfo(const std::string& json) { rows.load(json); }

int ConfigIntData::GetConfig(std::string_view key) const {
    // Only logs: the lookup below still runs and gives -1 when it finds no row. A missing key
    // brings no warning here, unlike in the other two tables.
    if (!rows.isLoaded()) logInfo("Config still not initialize.");
    const auto found = byKey.find(key);
    return found ? found->content : -1;
}

ConfigDoubleData* ConfigDoubleData::GetInstance() { return instanceOf<ConfigDoubleData>(); }
void ConfigDoubleData::SetDataInfo(const std::string& json) { rows.load(json); }

double ConfigDoubleData::GetConfig(std::string_view key) const {
    if (!rows.isLoaded()) return logInfo("Config still not initialize."), -1;
    const auto found = byKey.findOrWarn("Cannot find config: ", key);
    return found ? found->content : -1;
}

ConfigStringData* ConfigStringData::GetInstance() { return instanceOf<ConfigStringData>(); }
void ConfigStringData::SetDataInfo(const std::string& json) { rows.load(json); }

Text ConfigStringData::GetConfig(std::string_view key) const {
    // Null means that the table is not loaded, while a key without a row gives an empty text.
    if (!rows.isLoaded()) return nullptr;
    const auto found = byKey.findOrWarn("Cannot find config: ", ProjectConfig::editionKey(key));
    if (!found) return "";
    const auto resolve = [&](std::string_view word, const auto& value) {
        // The replaced text is written back to the row, so later calls and holders of the row from
        // GetTable see it too.
        if (found->content.find(word) != std::string::npos) found->content = replaceAll(found->content, word, value());
    };
    resolve(ProjectConfig::KeyWord::LANGUAGE, [] { return LangMaintainData::GetLangTag(); });
    // Before the client info has arrived the CDN word stays in the content, and a later call
    // replaces it.
    if (const auto& client = ClientData::instance->clientInfo)
        resolve(ProjectConfig::KeyWord::CDN, [&] { return client->CDNDomain; });
    return found->content;
}
