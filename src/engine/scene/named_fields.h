#pragma once
#include "engine/scene/slot.h"

// A field or slot whose key cannot be the member's name, since a type or a method has it already:
//
//   SLOT_AS(UILabel, textLabel, Text);
//   FIELD_AS(int, kind, type) = 0;
#define FIELD_AS(T, member, key) \
    FIELD_ENTRY(key, uint32_t(offsetof(Self, member)), typeOf<decltype(Self::member)>, nullptr) T member
#define SLOT_AS(T, member, key) FIELD_AS(Slot<T>, member, key)
