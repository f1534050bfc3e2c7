#pragma once
#include <string_view>

// A stopwatch that logs: how long did each step take?
class TestTimeSpan {
public:
    static void SetStart(std::string_view msg = "");
    static void SetPoint(std::string_view msg = "");
};
