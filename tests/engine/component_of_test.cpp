/*
 * Looks up a component in a small object tree and checks both outcomes: one sitting on a child is
 * found from its parent, and one missing from the object itself is an error that quotes the
 * object's name and the component type.
 */
#include "engine/scene/component_of.h"

#include <gtest/gtest.h>

#include "engine/base/reset.h"
#include "engine/toolkit/ui_label.h"

TEST(ComponentOf, NamesWhatTheTemplateLeftOut) {
    resetAll();
    Object& row = Object::make("row");
    UILabel& label = Object::make("label", row).add<UILabel>();
    EXPECT_EQ(&componentInside<UILabel>(row), &label);
    try {
        componentOf<UILabel>(row);
        FAIL();
    } catch (const GameError& e) {
        EXPECT_STREQ(e.what(), "\"row\" lacks its UILabel");
    }
    resetAll();
}
