#pragma once
#include "engine/toolkit/ui_center_on_child.h"
#include "ui/lists/ui_recycle_object_base.h"

class BaseScrollView;

// A row of a list, for long lists too. Its uid is also its object's name, by which lists are sorted.
class BaseScrollViewObject : public UIRecycleObjectBase {
    COMPONENT(BaseScrollViewObject, UIRecycleObjectBase)
public:
    FIELD(bool, checkBaseUITableObject) = false;  // a BaseUITableObject beside it takes the same uid
    SLOT(UICenterOnChild, centerObject);
    SLOT(Object, chosen);  // shown while the list has chosen this row
    Ref<BaseScrollView> list;

    void SetupUID(Text uid);
    const Text& GetUID() const { return uid; }
    // Scrolls the list to this row.
    void CenterOnThis();

private:
    friend class BaseUITableObject;
    void takeUID(Text newUID);
    Text uid;
};
