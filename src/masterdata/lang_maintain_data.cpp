/*
 * Loads the game's languages from the shipped resources when the instance is built, then maps the
 * player's language setting to a text tag.
 */
#include "masterdata/lang_maintain_data.h"

#include "core/client_config.h"
#include "core/project_config.h"
#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"

DEFINE_RECORD(LangMaintainData::Information)

LangMaintainData* LangMaintainData::GetInstance() { return instanceOf<LangMaintainData>(); }
LangMaintainData::LangMaintainData() { InitializeDataInfo(); }

void LangMaintainData::InitializeDataInfo() {
    const auto textOf = [](const std::string& path) {
        const auto asset = shippedResources()->load<TextAsset>(path);
        return asset ? asset->text : "";
    };
    const std::string path = "StaticData/LangMaintain";
    std::string text;
    // With a symbol "x" the file LangMaintain_x is tried first; if it is missing or empty, the
    // plain LangMaintain is loaded instead.
    if (!ProjectConfig::SYMBOL.empty()) text = textOf(path + "_" + std::string(ProjectConfig::SYMBOL));
    rows.load(text.empty() ? textOf(path) : text);
}

Shared<LangMaintainData::Information> LangMaintainData::GetDataInfo(int id) const {
    if (auto found = byId.findOrWarn("Missing LangMaintain Information: ", id)) return found;
    // An unknown id has been logged by now and falls back to the first row; null is left only for
    // an empty table.
    return GetTable().empty() ? nullptr : GetTable()[0];
}

Text LangMaintainData::GetLangTag() {
    const auto language =
        GetInstance()->GetDataInfo(ClientConfig::Get<int>(ClientConfigKey::ForNumber::system_language));
    return language ? language->tag : "";
}
