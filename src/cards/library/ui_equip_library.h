#pragma once
#include "ui/lists/base_scroll_view.h"

class UISortNFilterHint;

// Every piece of gear that there is; a tap tells more about it.
class UIEquipLibrary : public Component {
    COMPONENT(UIEquipLibrary, Component)
public:
    SLOT(BaseScrollView, scrollView);
    SLOT(UISortNFilterHint, sfoHint);

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void ShowList();
};
