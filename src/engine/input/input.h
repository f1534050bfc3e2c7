#pragma once
#include <list>
#include <string>

#include "engine/input/touches.h"

enum class Key { None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, Other };

// Something that a finger, the mouse or a key did.
struct InputEvent {
    enum class What { Down, Move, Up, Cancel, Hover, KeyDown, KeyUp, Typed, Composing };
    What what;
    int finger = Touches::kMouse;
    Vec2 position{};  // in pixels from the screen's lower left corner
    Key key = Key::None;
    std::string text{};
};

// What the player does, for those who look once a frame. Components get their own events: see TouchEvents.
class Input {
public:
    static const std::list<Touch>& touches();
    static bool pointerWentDown();  // in this frame
    static bool anythingWentDown();
    static bool isHeld(Key key);
    static bool wentDown(Key key);
    static bool wentUp(Key key);
    // For whoever has answered a key that went down: nobody else hears of its release.
    static void keep(Key key);
    // How the device is held, in shares of gravity; a desktop has no such sensor and keeps 0.
    static Vec3 acceleration();
    static void acceleration(Vec3 reading);

    static Ref<Object> selected();
    static void select(const Ref<Object>& object);

    // To be delivered with the next frame.
    static void send(InputEvent event);

    // Step of the frame loop: runs the handlers of everything that happened since the last one.
    static void deliver();
};
