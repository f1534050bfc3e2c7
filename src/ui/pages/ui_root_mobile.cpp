/*
 * Chooses one of four layout heights by the screen's height divided by its width, and sets the
 * root beside it to that size. It then decides which side must fit and gives the panel's clipping
 * the same size.
 */
#include "ui/pages/ui_root_mobile.h"

#include <cmath>

#include "engine/draw/screen.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_panel.h"

DEFINE_COMPONENT(UIRootMobile)

void UIRootMobile::ApplyChange() {
    struct Shape {
        float ratio;
        int height;
        bool isLast;  // screens beyond it keep its size and see more
    };
    constexpr Shape k16_9{16.f / 9, 1136, true}, k16_10{1.6f, 1024, false}, k3_2{1.5f, 960, false},
        k4_3{4.f / 3, 854, false};
    const float screen = float(Screen::height()) / float(Screen::width());
    // The first shape whose ratio the screen reaches wins, so the order must run from tall to
    // short: 1.55 takes k3_2, and anything below 1.5 takes k4_3.
    const Shape& shape = screen >= k16_9.ratio || fixedTo16_9     ? k16_9
                         : screen >= k16_10.ratio || fixedTo16_10 ? k16_10
                         : screen >= k3_2.ratio                   ? k3_2
                                                                  : k4_3;
    height = float(shape.height);
    UIRoot& root = componentOf<UIRoot>(object());
    if (root.scalingStyle == UIRoot::Scaling::ConstrainedOnMobiles) {
        root.manualWidth = int(width);
        root.manualHeight = shape.height;
        if (screen != shape.ratio) root.fitWidth = screen > shape.ratio, root.fitHeight = !root.fitWidth;
        // Between two shapes the height grows with the screen: a ratio of 1.7 takes k16_10 and
        // gets 1.7 / 1.6 * 1024 = 1088.
        if (screen > shape.ratio && !shape.isLast)
            root.manualHeight = int(std::lround(screen / shape.ratio * float(shape.height)));
    }
    if (UIPanel* const panel = object().get<UIPanel>())
        panel->clipSize({float(root.manualWidth), float(root.manualHeight)});
}
