#pragma once
#include "engine/toolkit/ui_widget.h"

// As large as what stands in it, so that a table or grid takes its place in a row or column.
class UIFit : public UIWidget {
    COMPONENT(UIFit, UIWidget)
protected:
    int naturalWidth() const override { return int(contentSize().x); }
    int naturalHeight() const override { return int(contentSize().y); }
    bool fillsColumn() const override { return false; }

private:
    Vec2 contentSize() const;
};
