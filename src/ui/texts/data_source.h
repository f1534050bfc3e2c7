#pragma once
#include "engine/records/json_value.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_label.h"

// Values by their keys, such as the stats of a card, for the labels below it.
class DataSource : public Component {
    COMPONENT(DataSource, Component)
public:
    void SetSource(const std::string& json);
    static void SetSource(Object& go, const std::string& json) { go.add<DataSource>().SetSource(json); }
    // "0" when it is missing.
    Text GetValue(std::string_view key) const;
    int version() const { return version_; }  // counts up with each source; 0: none yet

private:
    JsonValue JsonData;
    int version_ = 0;
};

// Shows one of them. In a grid that sorts by name, those that are 0 make room for the others.
class DataSourceLabel : public Component {
    COMPONENT(DataSourceLabel, Component)
public:
    FIELD(Text, Key);
    FIELD(bool, showZero) = false;

protected:
    void onCreated() override;
    void onFrame() override;

private:
    void Show(const Text& value);

    Ref<UILabel> label;
    Ref<DataSource> source;
    Ref<UIGrid> grid;
    Text lastValue = "";
    int shownVersion = 0;
};
