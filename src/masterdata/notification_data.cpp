/*
 * Reads local notifications from JSON and works out their texts and dates. An overwrite text, when
 * there is one, takes the place of the caption from LanguageLoader. Dates are stored as text,
 * parsed at each reading and written back in one fixed pattern.
 */
#include "masterdata/notification_data.h"

#include "core/language_loader.h"

DEFINE_RECORD(NotificationData::Information)

const List<Text> NotificationData::SpecialCaseType = {"apMax", "expeditionDone", "taskDateEnd"};

NotificationData* NotificationData::GetInstance() { return instanceOf<NotificationData>(); }
void NotificationData::SetDataInfo(const std::string& json) { rows.load(json); }

namespace {
std::string chosen(const Text& overwrite, const Texts& texts) {
    return overwrite.empty() ? LanguageLoader::GetInstance()->GetCaption(texts) : std::string(overwrite);
}
DateTime dateOf(const Text& text) {
    DateTime date;
    DateTime::parse(text, date);
    return date;
}
constexpr std::string_view kDatePattern = "yyyy/MM/dd HH:mm:ss";
}  // namespace

std::string NotificationData::Information::GetTitle() const { return chosen(overwriteTitle, title); }
std::string NotificationData::Information::GetContent() const { return chosen(overwriteContent, content); }
DateTime NotificationData::Information::BeginDate() const { return dateOf(dateBegin); }
DateTime NotificationData::Information::EndDate() const { return dateOf(dateEnd); }
void NotificationData::Information::SetBeginDate(DateTime date) { dateBegin = date.toText(kDatePattern); }
void NotificationData::Information::SetEndDate(DateTime date) { dateEnd = date.toText(kDatePattern); }
// A dateEnd that cannot be parsed counts as unset as well, so it too makes a loop unless
// loginIgnore is set.
bool NotificationData::Information::isLoop() const { return EndDate().isUnset() && !loginIgnore; }
// The list and the three group tests in the header spell the same names and must be changed
// together.
bool NotificationData::Information::isSpecialCase() const { return SpecialCaseType.contains(group); }
