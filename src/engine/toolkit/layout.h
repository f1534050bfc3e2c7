#pragma once
class UIWidget;

// Anchors, rows, columns and containers: brings widgets in place whose place hangs on others. A step of the frame loop;
// whoever needs the places before calls it too. It costs next to nothing when nothing changed. What a tween moves out
// of its row stays there until some size on the screen changes.
class Layout {
public:
    static void run();

private:
    static void placeWidgets();
    static void settle(UIWidget& widget);
    static void follow(UIWidget& widget);
};
