#pragma once
#include "engine/toolkit/ui_label.h"

// How full a storage is.
class HoldingNumber : public Component {
    COMPONENT(HoldingNumber, Component)
public:
    // The names are parts of keys.
    enum class Type {
        none = 0,
        equipment = 1,
        isntEquipment = 2,
        gift = 10,
        friend_now = 20,
        friend_apply = 21,
        friend_invitation = 22,
    };
    SLOT(UILabel, title);
    SLOT(UILabel, sizeLabel);
    SLOT(UILabel, maxLabel);

    void Setup(Type type, int size);
    static int MaxOf(Type type);
};
