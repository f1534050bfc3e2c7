#pragma once
#include "engine/toolkit/ui_widget.h"

// A row with a dot for each page of something, the current one long and bright. The row holds the first dot.
class PageDots : public Component {
    COMPONENT(PageDots, Component)
public:
    void Show(int page, int pages);
};
