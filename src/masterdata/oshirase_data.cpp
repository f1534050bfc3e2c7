/*
 * Loads the notices and gives their captions and texts in the language that LanguageLoader picks.
 */
#include "masterdata/oshirase_data.h"

#include "core/language_loader.h"

DEFINE_RECORD(OshiraseData::Information)

OshiraseData* OshiraseData::GetInstance() { return instanceOf<OshiraseData>(); }
void OshiraseData::SetDataInfo(const std::string& json) { rows.load(json); }

std::string OshiraseData::Information::GetCaption() const { return LanguageLoader::GetInstance()->GetCaption(caption); }
std::string OshiraseData::Information::GetInfo() const { return LanguageLoader::GetInstance()->GetCaption(info); }

DateTime OshiraseData::Information::GetDate() const {
    // The start value is the answer for a missing date, since parse then leaves it alone.
    DateTime parsed = DateTime::noEnd();
    DateTime::parse(date, parsed);
    return parsed;
}
