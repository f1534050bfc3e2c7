/*
 * Checks the basic types that the engine builds on: text that can be absent, lists and maps that
 * stay usable while they change, references that notice a lost target, and callbacks made of
 * several actions.
 */
#include <gtest/gtest.h>

#include "engine/base/callback.h"
#include "engine/base/log.h"
#include "engine/base/map.h"
#include "engine/base/ref.h"
#include "engine/base/shared.h"

TEST(Text, NoneAndEmptyDiffer) {
    EXPECT_TRUE(Text() == nullptr);
    EXPECT_FALSE(Text("") == nullptr);
    Text grown;
    // Appending to an absent text makes it a present one.
    grown += "x";
    EXPECT_FALSE(grown == nullptr);
    EXPECT_EQ(grown, "x");
}

TEST(List, IsSharedAndBearsChangesInALoop) {
    List<int> a{1, 2, 3};
    const List<int> b = a;
    for (int x : a)
        if (x < 3) a.add(x + 10);
    EXPECT_EQ(b.size(), 5u);
    // The loop goes by position, so each removal skips an item: of 1, 2, 3, 11, 12 it removes 1, 3
    // and 12. The copy b shares the items and sees 2 and 11.
    for (int x : a) a.remove(x);
    EXPECT_EQ(b.size(), 2u);
    EXPECT_THROW(b[2], GameError);
    EXPECT_TRUE(List<int>() == nullptr);

    // The loop's variable outlasts the memory that the list had when it was read.
    List<Text> names{"a", "b"};
    std::string seen;
    for (const Text& name : names) {
        if (names.size() < 100) names.addRange(names), names.removeAt(0);
        seen += name;
    }
    EXPECT_EQ(seen.substr(0, 2), "aa");
}

TEST(Map, KeepsInsertionOrderAcrossIndexing) {
    Map<Text, int> m;
    for (int i = 0; i < 100; i++) m["k" + std::to_string(99 - i)] = i;
    m["k50"] = -1;
    // With k98 gone, k97 moves up to position 1 and k50 from 49 to 48. Writing to k50 again did
    // not move it.
    m.remove("k98");
    EXPECT_EQ(m.entry(1).first, "k97");
    EXPECT_EQ(m.get("k50"), -1);
    EXPECT_EQ(m.entry(48).first, "k50");
    EXPECT_EQ(m.get("k98", 7), 7);
    EXPECT_EQ(m.size(), 99u);

    const Map<int, Text> copies{{0, "long enough to need memory of its own"}};
    // Adding an entry may move the others in memory while the text of the previous one is still
    // being copied.
    for (int i = 1; i < 50; i++) copies[i] = copies[i - 1];
    EXPECT_EQ(copies[49], copies[0]);
}

TEST(Ref, ReadsAsNoneOnceTheTargetIsGone) {
    struct Thing : Target {
        int n = 1;
    };
    auto thing = std::make_unique<Thing>();
    const Ref<Thing> ref = thing.get();
    int calls = 0;
    const auto guardedCall = On(thing.get(), [&]() mutable { calls++; });
    Callback<> call = guardedCall;
    call();
    thing.reset();
    // A new target made after the old one is gone must not bring the old reference back to life.
    Thing reusesTheSlot;
    EXPECT_FALSE(ref);
    EXPECT_TRUE(ref.wasSet());
    EXPECT_THROW(ref->n = 2, GameError);
    const LogCapture log;
    // The guarded call is skipped and leaves one line in the log instead of an error.
    call();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST(Callback, JoinsAndIsSkippedWhenUnset) {
    Callback<int> call;
    call(1);
    int sum = 0;
    // An action added during a call first runs in the next one: the sum is 1, then 1 + 1 + 100.
    call += [&](int x) { sum += x, call += [&](int) { sum += 100; }; };
    call(1);
    EXPECT_EQ(sum, 1);
    call(1);
    EXPECT_EQ(sum, 102);
}

TEST(Callback, AnErrorEndsOnlyItsOwnOfSeveralActions) {
    const LogCapture log;
    int calls = 0;
    Callback<> call = [] { throw GameError("broken"); };
    EXPECT_THROW(call(), GameError);
    // A single action lets its error through to the caller. From two on, the error is logged and
    // the remaining actions still run.
    call += [&] { calls++; };
    call();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(log.contains("broken"));
}
