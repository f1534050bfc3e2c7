#pragma once
#include "engine/scene/component.h"
#include "engine/scene/slot.h"
#include "engine/template/checked.h"
#include "engine/toolkit/ui_label.h"

// Gives the label beside it a caption in the player's language each time it is shown, until code gives it another text.
class Localizer : public Component, public Checked {
    COMPONENT(Localizer, Component)
public:
    struct LabelContent {
        Text key;  // empty: the label keeps its text
        Ref<UILabel> target;
    };
    LabelContent content;

    const Text& key() const { return content.key; }
    void key(Text key);
    ACCESSORS(Text, key)
    std::string mistake() const override;

protected:
    void onEnabled() override;

private:
    Text written = "";  // what the caption stands in place of
};
