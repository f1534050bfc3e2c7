/*
 * Loads the spoken lines of cards and finds those that fit a dialog id and a kind of line. A row
 * found this way then gives its caption through LanguageLoader and the name of its voice asset.
 */
#include "masterdata/char_lines_data.h"

#include "core/language_loader.h"
#include "engine/text/text_tools.h"

DEFINE_RECORD(CharLinesData::Information)

CharLinesData* CharLinesData::GetInstance() { return instanceOf<CharLinesData>(); }
void CharLinesData::SetDataInfo(const std::string& json) { rows.load(json); }

List<Shared<CharLinesData::Information>> CharLinesData::GetDataInfo(int id, CVType type) const {
    return byKind.all(id, type);
}

std::string CharLinesData::Information::GetLines() const { return LanguageLoader::GetInstance()->GetCaption(lines); }

std::string CharLinesData::Information::GetVoiceAssetName(int index) const {
    // A row without a voice is named after its type: a type that reads "Win" gives "win_2" for
    // index 2. With a voice, the index has no effect.
    return voice.empty() ? format("{0}_{1}", lowerCase(toText(type)), index) : std::string(voice);
}
