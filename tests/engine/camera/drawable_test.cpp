/*
 * Checks the order in which drawables are painted, from the back to the front, and how figures
 * take over the clipping and fading of the window around them. The order follows from the sorting
 * number and the place in the object tree. A drawable that isolates keeps the numbers below it to
 * itself.
 */
#include "engine/camera/drawable.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/figure/figure.h"
#include "engine/toolkit/ui_panel.h"

namespace {

struct DrawableTest : testing::Test {
    DrawableTest() { resetAll(); }

    template <class T = UIPanel>
    static T& add(const char* name, Ref<Object> parent, int order, bool isolates = false) {
        T& drawable = Object::make(name, parent).add<T>();
        drawable.sortingOrder(order);
        drawable.isolates(isolates);
        return drawable;
    }
    static std::string fromBehind() {
        std::string names;
        for (const Drawable* d : Drawable::all()) names += d->object().name() + " ";
        return names;
    }
};

// Asks for the order in the middle of a page's appearance, as a list does that fills itself.
class Asking : public Component {
    COMPONENT(Asking, Component)
protected:
    void onEnabled() override { Drawable::all(); }
};
DEFINE_COMPONENT(Asking)

}  // namespace

TEST_F(DrawableTest, OrdersInsideAPageStayInside) {
    const Drawable& companions = add("companions", nullptr, 50, true);
    add<Figure>("hero", companions.object(), 291);
    Drawable& dialog = add("dialog", nullptr, 100, true);
    add("list", dialog.object(), 0);
    const Drawable& shop = add("shop", nullptr, 50, true);
    const Drawable& shelf = add("shelf", shop.object(), 3, true);
    add<Figure>("seller", shelf.object(), -1);
    add("price", shop.object(), 4);
    // The hero's 291 counts only inside companions, so the dialog with 100 still covers it.
    // Companions and shop both have 50 and follow their order in the tree.
    EXPECT_EQ(fromBehind(), "companions hero shop shelf seller price dialog list ");

    companions.object().indexInParent(INT_MAX);
    // Without isolation the list's 0 is compared with the pages themselves and falls behind them
    // all. Companions, now the last child, comes after the shop.
    dialog.isolates(false);
    EXPECT_EQ(fromBehind(), "list shop shelf seller price companions hero dialog ");
}

TEST_F(DrawableTest, APageThatIsAskedForWhileItAppearsIsInOrderAfterwards) {
    Object& page = Object::make("page");
    page.active(false);
    // One asker sits on the page itself and one inside the window, so the order is requested while
    // parts of the page may still be missing. The second round repeats this after hiding the page.
    page.add<Asking>();
    add("ground", page, 0);
    add("window", page, 0, true);
    Object::make("asks", page.child("window")).add<Asking>();
    add("list", page.child("window"), 5);
    add("sign", page, 0);
    page.child("sign")->indexInParent(0);
    for (int i = 0; i < 2; i++) {
        page.active(true);
        EXPECT_EQ(fromBehind(), "sign ground window list ");
        page.active(false);
    }
}

TEST_F(DrawableTest, FiguresAreCutAndFadedWithTheWindowAroundThem) {
    UIPanel& window = add("window", nullptr, 0);
    window.clips(true), window.clipSize({100, 60}), window.alpha(0.5f);
    Figure& hero = add<Figure>("hero", window.object(), 1);
    hero.object().position({20, 0});
    hero.object().scale({-2, 2, 1});
    // The window reaches from -50 to 50 and -30 to 30. Seen from the hero at 20 that is -70 to 30
    // across; divided by the scale of -2 it becomes -15 to 35, with the sides swapped. The height
    // is halved to -15 and 15.
    EXPECT_EQ(hero.shownClip(), Rect::between({-15, -15}, {35, 15}));
    EXPECT_EQ(hero.shownAlpha(), 0.5f);
}
