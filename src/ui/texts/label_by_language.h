#pragma once
#include "engine/toolkit/ui_label.h"

// Keeps the label beside it empty in some languages, whatever is written on it.
class InvisibleLabelByLanguage : public Component {
public:
    struct Content {
        RECORD(Content)
        FIELD(Text, language);
        FIELD(bool, invisible) = false;
    };

    COMPONENT(InvisibleLabelByLanguage, Component)
    FIELD(List<Content>, contents);

protected:
    void onCreated() override;
    void onLateFrame() override;

private:
    Ref<UILabel> target;
};

// Aligns the label beside it otherwise in some languages.
class SetAlignmentByLanguage : public Component {
public:
    struct Content {
        RECORD(Content)
        FIELD(Text, language);
        FIELD(TextAlign, alignment) = TextAlign::Center;
    };

    COMPONENT(SetAlignmentByLanguage, Component)
    FIELD(List<Content>, contents);

protected:
    void onCreated() override;
};
