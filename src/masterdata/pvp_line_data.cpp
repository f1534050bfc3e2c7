/*
 * Loads the operator's lines and picks the name and the dialogue through LanguageLoader at each
 * call, so the chosen wording is not stored in the row.
 */
#include "masterdata/pvp_line_data.h"

#include "core/language_loader.h"

DEFINE_RECORD(PvPLineData::Information)

PvPLineData* PvPLineData::GetInstance() { return instanceOf<PvPLineData>(); }
void PvPLineData::SetDataInfo(const std::string& json) { rows.load(json); }

std::string PvPLineData::Information::GetName() const { return LanguageLoader::GetInstance()->GetCaption(name); }
std::string PvPLineData::Information::GetDialogue() const {
    return LanguageLoader::GetInstance()->GetCaption(dialogue);
}
