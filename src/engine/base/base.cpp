/*
 * Holds what the whole process shares: the table of generations behind Target and the steps that
 * resetAll runs. A Target takes a slot, notes the slot's generation, and raises the number when it
 * retires, which tells it apart from a later owner of the same slot.
 */
#include <cstdlib>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/ref.h"
#include "engine/base/reset.h"

void raiseNone(const char* what) { throw GameError(std::string("used a reference to no ") + what); }

void raiseIndex(size_t index, size_t size) {
    throw GameError("index " + std::to_string(index) + " in a list of " + std::to_string(size));
}

namespace {
// Never freed: objects and references may outlive any static.
std::vector<uint32_t>& freeSlots() {
    static auto& slots = *new std::vector<uint32_t>();
    return slots;
}
std::vector<std::function<void()>>& resetSteps() {
    static auto& steps = *new std::vector<std::function<void()>>();
    return steps;
}
}  // namespace

uint32_t* Target::generations = nullptr;

uint32_t Target::takeSlot() {
    static uint32_t used = 0, room = 0;
    if (!freeSlots().empty()) {
        const uint32_t slot = freeSlots().back();
        freeSlots().pop_back();
        return slot;
    }
    if (used == room) {
        room = room ? room * 2 : 1024;
        // The table may move when it grows (1024, 2048, 4096 slots), so no address into it may be
        // kept.
        generations = static_cast<uint32_t*>(std::realloc(generations, room * sizeof(uint32_t)));
    }
    // Only a fresh slot starts at 1; a reused one keeps its raised number.
    generations[used] = 1;
    return used++;
}

Target::Target() : slot_(takeSlot()), generation_(generations[slot_]) {}

void Target::retire() {
    // The check lets the destructor follow an earlier retire() without counting twice.
    if (!retired()) generations[slot_]++;
}

Target::~Target() {
    retire();
    freeSlots().push_back(slot_);
}

ResetStep::ResetStep(std::function<void()> step) { resetSteps().push_back(std::move(step)); }

void resetAll() {
    // Runs in the order of registration. No step may register another one here, as the list could
    // move under the loop.
    for (const auto& step : resetSteps()) step();
}
