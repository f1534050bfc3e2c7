/*
 * Queues answers with their owners until deliver runs them in the order of posting.
 */
#include "engine/device/outside_answers.h"

#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/reset.h"

namespace {
struct Answer {
    Ref<const Target> owner;
    std::function<void()> tell;
};
std::vector<Answer> waiting;
const ResetStep reset([] { waiting.clear(); });
}  // namespace

void OutsideAnswers::post(Ref<const Target> owner, std::function<void()> answer) {
    waiting.push_back({owner, std::move(answer)});
}

void OutsideAnswers::deliver() {
    // The queue is emptied first, so an answer may post another one without disturbing this loop;
    // that one waits for the next call.
    for (const Answer& answer : std::exchange(waiting, {}))
        if (answer.owner) guarded(answer.tell);
}
