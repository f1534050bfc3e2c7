#include "masterdata/qualification_data.h"

#include "core/language_loader.h"

DEFINE_RECORD(QualificationData::Information)

QualificationData* QualificationData::GetInstance() { return instanceOf<QualificationData>(); }
void QualificationData::SetDataInfo(const std::string& json) { rows.load(json); }

Shared<QualificationData::Information> QualificationData::GetDataInfo(int id) const {
    return byId.findOrWarn("Missing Qualification Information: ", id);
}

List<Shared<QualificationData::Information>> QualificationData::GetDataInfos(const List<int>& ids) const {
    return byId.among(ids);
}

std::string QualificationData::Information::GetTitle() const {
    return LanguageLoader::GetInstance()->GetCaption(command_iconName);
}
