#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#include "engine/files/temp_folder.h"
#include "engine/time/device_clock.h"
#include "engine/time/zone.h"

// Wherever and whenever tests run, each begins on the same morning, far from the turn of a day, a week or a month.
struct SameMorning : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        DeviceClock::beginMachineAt(DateTime::of(2027, 1, 13, 10, 0, 0, Zone::hours(8)));
    }
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    setenv("TZ", "UTC", 1);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // Ctrl+C ends it
    testing::UnitTest::GetInstance()->listeners().Append(new SameMorning);
    const TempFolder folder;  // for tests that choose none
    const int result = RUN_ALL_TESTS();
    if (GTEST_FLAG_GET(list_tests)) return result;
    const auto& unit = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", unit.successful_test_count(), unit.failed_test_count());
    return unit.successful_test_count() == 0 ? 1 : result;
}
