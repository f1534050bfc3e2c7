/*
 * Puts handlers on an object's TouchListener, which is added at the first registration. There is
 * one handler for each kind of event, so registering again replaces the former one, and a
 * component that sets the listener's fields directly competes for the same places.
 */
#pragma once
#include "engine/input/touch_listener.h"

// Sets the one handler that an object has for each kind of touch event.
class UIEventNotifyHelper {
public:
    static void RegistUIButton(Object& go, Callback<> handler) { of(go).onClick = std::move(handler); }
    static void RegistOnPress(Object& go, Callback<bool> handler) { of(go).onPress = std::move(handler); }
    static void RegistOnDrag(Object& go, Callback<Vec2> handler) { of(go).onDrag = std::move(handler); }
    static void RegistOnDragOver(Object& go, Callback<Object&> handler) { of(go).onDragOver = std::move(handler); }
    static void RegistOnDragOut(Object& go, Callback<Object&> handler) { of(go).onDragOut = std::move(handler); }
    static void RegistOnDrop(Object& go, Callback<Object&> handler) { of(go).onDrop = std::move(handler); }
    static void RegistOnSelect(Object& go, Callback<bool> handler) { of(go).onSelect = std::move(handler); }
    static void RegistOnHover(Object& go, Callback<bool> handler) { of(go).onHover = std::move(handler); }

    static void UnRegistUIButton(Object& go) {
        // Looks the listener up without adding one, so an object that never had a handler stays
        // unchanged.
        TouchListener* const l = go.get<TouchListener>();
        if (!l) return;
        l->onClick = nullptr;
        // A chain joins handlers of the same callback type, since the emptied one is assigned
        // onwards.
        l->onHover = l->onPress = l->onSelect = nullptr;
        l->onDragOver = l->onDrop = nullptr;
    }

private:
    static TouchListener& of(Object& go) { return go.getOrAdd<TouchListener>(); }
};
