/*
 * Finds captions by id and picks the text in the player's language. The main table starts with the
 * shipped texts, and InitLanguageFile(true) later exchanges it for the one from the master data.
 * Until MasterDataManager is set up, look-ups go to a separate system table, which is read at
 * first need. Both ways end in the overload that takes Texts, where the language is chosen.
 */
#include "core/language_loader.h"

#include "core/caption.h"
#include "core/local_database.h"
#include "core/project_config.h"
#include "engine/base/log.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "engine/time/date_time.h"
#include "masterdata/lang_empty_redirect_data.h"
#include "masterdata/lang_maintain_data.h"
#include "masterdata/master_data_manager.h"

// None when they cannot be read: a program without texts can still say so.
static LanguageLoader::Captions shippedCaptions(std::string_view path) {
    const auto asset = shippedResources()->load<TextAsset>(path);
    try {
        return json::read<LanguageLoader::Captions>(asset ? asset->text : "");
    } catch (const FormatError& e) {
        logError(std::string(path) + ": " + e.what());
        return nullptr;
    }
}

LanguageLoader* LanguageLoader::GetInstance() { return instanceOf<LanguageLoader>(); }

LanguageLoader::LanguageLoader() {
    InitLanguageFile(false);
    setDayNames([](int weekday) { return Caption::Get("ui_weekly_" + toText(weekday)); });
}

void LanguageLoader::InitLanguageFile(bool isInitByManager) {
    const Captions shipped = shippedCaptions("StaticData/LanguageClient");
    const Captions captions =
        isInitByManager ? json::read<Captions>(LocalDatabase::GetTable("LanguageClient.json")) : shipped;
    // Returning here keeps the table that was loaded before.
    if (captions == nullptr) return logWarning("language file is empty or null.");
    // A server may know other pages than this program.
    for (const auto& [id, texts] : shipped)
        if (!captions.contains(id)) captions.set(id, texts);
    data = captions;
}

std::string LanguageLoader::GetCaption(std::string_view captionID) {
    // Both tables are asked for the edition's id; a direct call of GetSystemCaption uses the id as
    // given.
    const std::string id = ProjectConfig::editionKey(captionID);
    if (!MasterDataManager::instance->IsSetup()) return GetSystemCaption(id);
    if (data == nullptr) data.clear();  // the file was looked for at the start
    const Texts* const texts = data.find(id);
    return texts ? GetCaption(*texts) : GetEmptyCaption(id);
}

std::string LanguageLoader::GetCaption(const Texts& texts) const {
    // No texts at all give an empty caption without a warning.
    if (texts.empty()) return "";
    const Text tag = LangMaintainData::GetLangTag();
    const Text* text = texts.find(tag);
    if (!text) {
        logWarning("Leak language: (" + tag + ")");
        bool hasOther = false;
        // The second try takes the tag that LangEmptyRedirectData names for the missing language.
        // When that text is missing too, the caption is empty, not the quoted id.
        text = texts.find(LangEmptyRedirectData::GetLangEmptyRedirectTag(tag, hasOther));
    }
    // A backslash followed by the letter n in the stored text becomes a real line break.
    return text ? replaceAll(*text, "\\n", "\n") : "";
}

std::vector<std::string> LanguageLoader::captionIDs() const {
    std::vector<std::string> ids;
    for (const auto& [id, texts] : data) ids.push_back(id);
    return ids;
}

std::string LanguageLoader::GetSystemCaption(std::string_view captionID) {
    if (data_system == nullptr) data_system = shippedCaptions("StaticData/LanguageSystem");
    if (data_system == nullptr) data_system.clear();  // once is enough
    const Texts* const texts = data_system.find(captionID);
    return texts ? GetCaption(*texts) : GetEmptyCaption(captionID);
}

std::string LanguageLoader::GetEmptyCaption(std::string_view captionID) const {
    // An unknown id stays visible on the screen: ui_ok comes out as "ui_ok" with its quotes.
    // IsEmptyCaption compares with this form, so a real caption that reads the same counts as
    // empty.
    return '"' + std::string(captionID) + '"';
}

bool LanguageLoader::IsEmptyCaption(std::string_view key, std::string_view caption) const {
    return caption == GetEmptyCaption(key);
}

std::string LanguageLoader::ProcessString(std::string_view value) {
    if (value.starts_with("#")) return GetInstance()->GetCaption(value.substr(1));
    if (!value.starts_with("@{")) return std::string(value);
    Texts texts;
    // Only the "@" is cut off, as the brace belongs to the JSON: @{"en":"Hi"} is read as
    // {"en":"Hi"}.
    if (json::tryRead(std::string(value.substr(1)), texts)) return GetInstance()->GetCaption(texts);
    logWarning("Parse language json failed:" + std::string(value));
    return "";
}
