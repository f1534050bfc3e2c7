#pragma once
class Object;
class UIWidget;

// Anchors, rows, columns and containers: brings widgets in place whose place hangs on others. It costs next
// to nothing when nothing changed. What a tween moves out of its row stays there until some size on the screen changes.
class Layout {
public:
    static void run();  // step of the frame loop
    // For whoever needs the places before. What containers were asked for is done again with the frame, since more may
    // be put into them until then.
    static void runEarly();
    // The same for the size of one thing: where it stands in no scene, as a copy that is being made, there is no
    // layout.
    static void runEarlyFor(const Object& reader);

private:
    static void run(bool isEarly);
    static void placeWidgets();
    static void settle(UIWidget& widget);
    static void follow(UIWidget& widget);
};
