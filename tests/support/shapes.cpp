/*
 * Shows the current page in three screen sizes, one after the other, and reports every fault with
 * the page, shape and language it belongs to. A fault does not end the loop, so one run covers all
 * shapes.
 */
#include "tests/support/shapes.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/device/device.h"
#include "tests/support/long_names.h"
#include "tests/support/pictures.h"
#include "tests/support/player.h"
#include "tests/support/screen_check.h"

namespace {
struct Shape {
    const char* name;
    int width, height, notch;
};
constexpr Shape kShapes[] = {{"16x9", 1920, 1080, 0}, {"20x9", 2400, 1080, 90}, {"4x3", 1440, 1080, 0}};
}  // namespace

void checkEveryShape(const std::string& page, const std::string& language, int framesToSettle) {
    for (const Shape& shape : kShapes) {
        openTestScreen(shape.width, shape.height);
        device().notch = shape.notch;
        // Only after these frames has the page adapted to the new size and notch.
        player::frames(framesToSettle);
        for (const auto& faults : {faultsOfScreen(), longNames::broken()})
            for (const std::string& fault : faults)
                ADD_FAILURE() << page << " " << shape.name << " " << language << ": " << fault;
        if (std::getenv("PICTURES")) takePicture(page + "." + shape.name + "." + language);
    }
}
