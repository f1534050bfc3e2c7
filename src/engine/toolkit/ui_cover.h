#pragma once
#include "engine/toolkit/ui_widget.h"

// Makes the picture in it larger where the screen shows more than that.
class UICover : public UIWidget {
    COMPONENT(UICover, UIWidget)
public:
    FIELD(float, pictureWidth) = 2560;
    FIELD(float, pictureHeight) = 1500;

protected:
    bool arranges() const override { return true; }
    void arrange() override;
};
