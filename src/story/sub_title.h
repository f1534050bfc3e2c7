#pragma once
#include "engine/toolkit/ui_label.h"

// The name of a chapter, over the stage.
class SubTitle : public Component {
    COMPONENT(SubTitle, Component)
public:
    SLOT(UILabel, TitleLabel);
    SLOT(UILabel, subTitleLabel);

    void Setup(const Text& Title, const Text& subTitle) { TitleLabel->text(Title), subTitleLabel->text(subTitle); }
};
