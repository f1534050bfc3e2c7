#include "ui/pages/keep_fresh.h"

#include <algorithm>

#include "engine/base/reset.h"
#include "engine/input/input.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_options.h"

namespace {
struct Waiting {
    Ref<const Component> page;
    Task task;
};
std::vector<Waiting> waiting;
const ResetStep reset([] { waiting.clear(); });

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

bool isLoading() { return UILoading::counterV0 != 0 || UILoading::counterV1 != 0; }

bool isAtRest() {
    return !isLoading() && std::ranges::all_of(Input::touches(), &Touch::ended) && !isOpen(UIPopUp_::ins) &&
           !isOpen(UIPopUpInput::ins) && !isOpen(UIPopUpDoubleInput::ins) && !isOpen(UIPopUpOptions::ins);
}

// `asked`: how many drawings in a row have themselves asked the server.
Routine drawAtRest(std::function<void()> draw, std::shared_ptr<int> asked) {
    co_await Wait::until(isAtRest);
    draw();
    *asked = isLoading() ? *asked + 1 : 0;
}
}  // namespace

void keepFresh(Component& page, std::function<void()> draw) {
    ClientData::whenChanged(page, [&page, draw = std::move(draw), asked = std::make_shared<int>(0)] {
        drawnFresh(page);
        if (*asked > 1) {  // a part asks whenever it is shown: its answers would draw the page for ever
            *asked = 0;
            return;
        }
        if (page.isOn()) waiting.push_back({&page, page.startTask(drawAtRest(draw, asked))});
    });
}

void drawnFresh(const Component& page) {
    for (const Waiting& w : waiting)
        if (w.page == Ref(&page)) w.task.stop();
    forget(page);
}
