/*
 * Parses a source into values and counts up its version. Labels compare that version each frame
 * and read their key again only when it has changed.
 */
#include "ui/texts/data_source.h"

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/text/number.h"
#include "engine/tween/tween_color.h"

DEFINE_COMPONENT(DataSource)
DEFINE_COMPONENT(DataSourceLabel)

void DataSource::SetSource(const std::string& json) {
    JsonData = json::read<JsonValue>(json);
    version_++;
}

Text DataSource::GetValue(std::string_view key) const {
    const JsonValue value = JsonData[key];
    if (value.isNone()) logWarning("Cannot find " + std::string(key));
    const Text text = value.text();
    return text.empty() ? Text("0") : text;
}

void DataSourceLabel::onCreated() {
    label = object().get<UILabel>();
    source = object().getInParents<DataSource>();
    grid = object().getInParents<UIGrid>();
}

void DataSourceLabel::onFrame() {
    // The exchange stores the new version while comparing, so each source is handled once. Both
    // start at 0, so nothing is shown before the first source.
    if (Key.empty() || !label || !source || std::exchange(shownVersion, source->version()) == source->version()) return;
    const Text value = source->GetValue(Key);
    if (value != lastValue || value == "0") Show(value);
}

void DataSourceLabel::Show(const Text& value) {
    const bool isHidden = value == "0" && !showZero;
    TweenAlpha::Begin(label->object(), 0, 0);
    lastValue = isHidden ? Text("") : value;
    if (!isHidden) {
        int64_t number = 0;
        // "1234567" becomes "1,234,567"; a value with a leading plus, such as "+50", or one that
        // is no number stays as it is.
        label->text(!value.starts_with("+") && parseNumber(value, number) ? Text(toText(number, "#,0")) : value);
        TweenAlpha::Begin(label->object(), 0.18f, 1);
    }
    // The prefix does the sorting: a shown "atk" is named "0atk" and comes before a hidden "1atk".
    object().name((isHidden ? "1" : "0") + Key);
    if (grid) grid->requestLayout();
}
