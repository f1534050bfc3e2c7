#pragma once
#include "engine/scene/object.h"

// Says which tab or choice the toggle beside it stands for.
class ToggleType : public Component {
    COMPONENT(ToggleType, Component)
public:
    FIELD(int, index) = 0;

    template <class T>
    static T* GetUI(const ToggleType& type) {
        return type.object().get<T>();
    }
};
