/*
 * Grows a row of dots by copying the first one and restyles it for the page shown.
 */
#include "ui/marks/page_dots.h"

#include "engine/scene/component_of.h"

DEFINE_COMPONENT(PageDots)

void PageDots::Show(int page, int pages) {
    while (object().childCount() < pages) object().child(0).copy(object());
    for (int i = 0; i < object().childCount(); i++) {
        Object& dot = object().child(i);
        // With one page no dot shows; spare dots stay, hidden, for reuse.
        dot.active(pages > 1 && i < pages);
        UIWidget& look = componentOf<UIWidget>(dot);
        look.width(i == page ? 64 : 24);
        look.color(i == page ? Color::bytes(255, 157, 47) : Color::bytes(230, 224, 238));
    }
}
