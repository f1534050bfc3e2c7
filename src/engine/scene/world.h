#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/object.h"

// All objects of the program and the callbacks they get in each frame.
class World {
public:
    // Steps of the frame loop.
    static void runFixedSteps();
    static void runFrame();  // first-frame callbacks that are due, then per-frame callbacks
    static void runMotion();
    static void runLateFrame();  // those still owed, then late callbacks
    static void runLaterCalls();
    static void removeDestroyed();

    // Counts up whenever an object moves, appears, disappears or changes its parent,
    static uint64_t changes();
    // and only when it appears, disappears or changes its place in the tree.
    static uint64_t treeChanges();
    static void treeChanged();
    static int objectCount();

    // False for tools that only look at scenes: no text is put in and nothing outlives its scene then.
    static bool isPlaying;

    // Where calls on empty slots end: an object that is never shown and keeps nothing.
    static Object& nowhere();
    static Component& blank(const ComponentType& type);

    static void clear();

private:
    friend class Object;
    friend class Component;
    friend class Scene;
    friend struct Activation;
    static Object& own(Object* object);
    static void changed();
    static void remove(std::vector<Object*> roots);
    static void runFirstFrames();
    static void callLater(const Target* owner, std::string name, double seconds, std::function<void()> f);
    static void cancelCall(const Target* owner, std::string_view name);
    static void listen(Component& component);    // got enabled
    static void unlisten(Component& component);  // got disabled
};
