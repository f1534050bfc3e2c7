#pragma once
#include "engine/scene/slot.h"

class BaseUITable;

// A row of a short list. Its uid is also its object's name, by which the rows are sorted.
class BaseUITableObject : public Component {
    COMPONENT(BaseUITableObject, Component)
public:
    FIELD(bool, checBaseScrollViewObject) = false;  // a BaseScrollViewObject beside it takes the same uid
    Ref<BaseUITable> BaseTable;

    void SetupUID(Text uid);
    const Text& GetUID() const { return uid; }

private:
    friend class BaseScrollViewObject;
    void takeUID(Text newUID);
    Text uid;
};
