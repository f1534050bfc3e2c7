/*
 * Base for list tests: its constructor opens the screen, resets the state and builds root, window,
 * view and container in that order, so a fixture derived from it can use them in its own
 * constructor.
 */
#pragma once
#include "engine/base/reset.h"
#include "engine/toolkit/ui_grid.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_widget.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"

// A screen with a window of 640 x 700 in its middle that scrolls a container of type T.
template <class T>
struct ListScreen {
    ListScreen() {
        openTestScreen(960, 540);
        resetAll();
        root = Object::make("root");
        root->add<UIRoot>();
        window = Object::make("window", root);
        UIPanel& panel = window->add<UIPanel>();
        panel.clips(true);
        panel.clipSize({640, 700});
        view = window->add<UIScrollView>();
        Object& inside = Object::make("grid", window);
        // A cell of 200 x 200 centred here touches the window's upper left corner at (-320, 350).
        inside.position({-220, 250});
        grid = inside.add<T>();
    }
    Ref<Object> root, window;
    Ref<UIScrollView> view;
    Ref<T> grid;
};
