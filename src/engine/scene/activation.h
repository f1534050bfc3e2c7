#pragma once
#include <vector>

class Component;
class Object;

// Turning trees of objects on and off, with the callbacks this owes.
struct Activation {
    // After a change of flags or parents: brings the tree in line. Runs every owed "created", then every "enabled",
    // or every "disabled", inside the call. Callbacks may change the tree again.
    static void refresh(const std::vector<Object*>& roots);
    static void refresh(Object& root);
    static void refresh(Component& component);
    static void turnOff(Component& component);

private:
    static bool isDue(const Object& object);  // to be on
};
