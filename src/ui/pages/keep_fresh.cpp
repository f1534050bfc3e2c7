#include "ui/pages/keep_fresh.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/input/input.h"
#include "net/client_data.h"
#include "net/sent_requests.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_options.h"

namespace {
struct Waiting {
    Ref<const Component> page;
    Task task;
};
struct Fresh {
    Ref<const Component> page;
    std::function<void()> draw;
};
std::vector<Waiting> waiting;
std::vector<Fresh> pages;
const ResetStep reset([] { waiting.clear(), pages.clear(); });

void forget(const Component& page) {
    std::erase_if(waiting, [&](const Waiting& w) { return w.page == Ref(&page) || w.task.done(); });
}

template <class T>
bool isOpen(const Ref<T>& dialog) {
    return dialog && dialog->object().isActiveInScene();
}
template <class T>
bool isOpen(const Map<Text, Ref<T>>& dialogs) {
    for (const auto& [name, dialog] : dialogs)
        if (isOpen(dialog)) return true;
    return false;
}

bool isAtRest() {
    return UILoading::counterV0 == 0 && UILoading::counterV1 == 0 &&
           std::ranges::all_of(Input::touches(), &Touch::ended) && !isOpen(UIPopUp_::ins) &&
           !isOpen(UIPopUpInput::ins) && !isOpen(UIPopUpDoubleInput::ins) && !isOpen(UIPopUpOptions::ins);
}

// Parts that ask the server whenever they are shown would have their page drawn for ever.
struct Questions {
    int inARow = 0;  // drawings after which the page has asked by itself
    Task watch;
};

// Parts come up some frames later. What the player asks for does not count.
Routine watchFor(std::shared_ptr<Questions> questions, int sentBefore) {
    for (int frame = 0; frame < 60 && !Input::pointerWentDown(); frame++) {
        if (sentRequests != sentBefore) co_return void(questions->inARow++);
        co_await Wait::frame();
    }
    questions->inARow = 0;
}

Routine drawAtRest(Ref<Component> page, std::function<void()> draw, std::shared_ptr<Questions> questions) {
    co_await Wait::until(isAtRest);
    questions->watch.stop();
    questions->watch = page->startTask(watchFor(questions, sentRequests));
    draw();
}
}  // namespace

void keepFresh(Component& page, std::function<void()> draw) {
    std::erase_if(pages, [](const Fresh& p) { return !p.page; });
    pages.push_back({&page, draw});
    ClientData::whenChanged(page, [&page, draw = std::move(draw), questions = std::make_shared<Questions>()] {
        drawnFresh(page);
        if (questions->inARow > 1) return void(questions->inARow = 0);
        if (page.isOn()) waiting.push_back({&page, page.startTask(drawAtRest(&page, draw, questions))});
    });
}

void drawnFresh(const Component& page) {
    for (const Waiting& w : waiting)
        if (w.page == Ref(&page)) w.task.stop();
    forget(page);
}

bool drawKnown(const Object& root) {
    bool isAny = false;
    for (const Fresh& p : std::vector(pages))
        if (p.page && p.page->isOn() && p.page->object().isInside(root)) guarded(p.draw), isAny = true;
    return isAny;
}
