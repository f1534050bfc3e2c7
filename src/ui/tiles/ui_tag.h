#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/tag_data.h"

// The tags of something, as one text.
class UITag : public Component {
    COMPONENT(UITag, Component)
public:
    SLOT(UILabel, tagLabel);
    SLOT(Object, tagRoot);           // shown when there are tags
    FIELD(List<int>, overwriteIDs);  // shows these, whatever it is told

    void Setup(const List<Shared<TagData::Information>>& tags, bool isOverwrite = false);

protected:
    void onEnabled() override;
};
