/*
 * Loads the tags from JSON, finds them by id through an index over the rows, and turns their texts
 * into captions by LanguageLoader when asked.
 */
#include "masterdata/tag_data.h"

#include "core/language_loader.h"
#include "engine/text/text_tools.h"

DEFINE_RECORD(TagData::Information)

TagData* TagData::GetInstance() { return instanceOf<TagData>(); }
void TagData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<TagData::Information> TagData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Tag Information: ", id);
}

List<Shared<TagData::Information>> TagData::GetVisibleDataInfos(const List<int>& ids) const {
    auto found = byId.among(ids);
    found.removeIf([](const auto& tag) { return !tag->isVisible; });
    return found;
}

std::string TagData::Information::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }
std::string TagData::Information::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }

// Read from the caption, so it depends on that text: "Damage ×1.5" splits in two and gives 1.5,
// while words after the sign that are no number give 0.
double TagData::Information::GetKillerRate() const {
    const List<Text> parts = split(GetInfo(), "×");
    return parts.size() < 2 ? -1 : numberOr(parts[1], 0.0);
}
