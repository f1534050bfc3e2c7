/*
 * Replaces a language tag by the tag of the first row that lists it among its originals, using a
 * table that the constructor loads from the shipped resources.
 */
#include "masterdata/lang_empty_redirect_data.h"

#include "engine/bundle/shipped.h"
#include "engine/bundle/text_asset.h"

DEFINE_RECORD(LangEmptyRedirectData::Information)

LangEmptyRedirectData* LangEmptyRedirectData::GetInstance() { return instanceOf<LangEmptyRedirectData>(); }
LangEmptyRedirectData::LangEmptyRedirectData() { InitializeDataInfo(); }

void LangEmptyRedirectData::InitializeDataInfo() {
    const auto asset = shippedResources()->load<TextAsset>("StaticData/LangEmptyRedirect");
    // A missing asset gives an empty table, and every tag then stands for itself.
    rows.load(asset ? asset->text : "");
}

Shared<LangEmptyRedirectData::Information> LangEmptyRedirectData::GetDataInfoByOriginal(std::string_view tag) const {
    // A row can cover several originals, so the list is walked; if two rows name the same tag, the
    // earlier one wins.
    for (const auto& row : rows.list())
        if (row->originalLang.contains(tag)) return row;
    logWarning(format("Missing LangEmptyRedirect Information: {0}", tag));
    return nullptr;
}

Text LangEmptyRedirectData::GetLangEmptyRedirectTag(std::string_view tag, bool& hasRedirect) {
    const auto row = GetInstance()->GetDataInfoByOriginal(tag);
    hasRedirect = row != nullptr;
    return row ? row->tag : Text(tag);
}
