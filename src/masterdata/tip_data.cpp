/*
 * Loads the loading tips and looks up their caption and text in LanguageLoader at each call,
 * keeping no translated copy.
 */
#include "masterdata/tip_data.h"

#include "core/language_loader.h"

DEFINE_RECORD(TipData::Information)

TipData* TipData::GetInstance() { return instanceOf<TipData>(); }
void TipData::SetDataInfo(const std::string& json) { rows.load(json); }

std::string TipData::Information::GetCaption() const { return LanguageLoader::GetInstance()->GetCaption(caption); }
std::string TipData::Information::GetTip() const { return LanguageLoader::GetInstance()->GetCaption(tip); }
