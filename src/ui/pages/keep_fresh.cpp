/*
 * Registers pages with their draw functions and redraws them after changes of the client data. A
 * change starts a task on the page, which waits until nothing is in the way and then draws.
 * drawnFresh cancels that task, and sayUnfetched holds back later ones through a flag in the same
 * entry.
 */
#include "ui/pages/keep_fresh.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/input/input.h"
#include "net/client_data.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/dialogs/ui_pop_up_double_input.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/dialogs/ui_pop_up_options.h"
#include "ui/lists/base_scroll_view.h"

namespace {
struct Fresh {
    Ref<Component> page;
    std::function<void()> draw;
    Task waiting;  // to draw it
    bool isUnfetched = false;
};
std::vector<std::shared_ptr<Fresh>> pages;
const ResetStep reset([] { pages.clear(); });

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
    // No touches at all counts as all ended, so this also holds on an idle screen.
    return UILoading::counterV0 == 0 && UILoading::counterV1 == 0 &&
           std::ranges::all_of(Input::touches(), &Touch::ended) && !isOpen(UIPopUp_::ins) &&
           !isOpen(UIPopUpInput::ins) && !isOpen(UIPopUpDoubleInput::ins) && !isOpen(UIPopUpOptions::ins);
}

Routine drawAtRest(std::shared_ptr<Fresh> fresh) {
    co_await Wait::until(isAtRest);
    fresh->draw();
}
}  // namespace

void keepFresh(Component& page, std::function<void()> draw) {
    // Entries of destroyed pages stay until the next registration drops them here, so the other
    // loops must cope with an empty page.
    std::erase_if(pages, [](const auto& fresh) { return !fresh->page; });
    const auto fresh = std::make_shared<Fresh>(&page, std::move(draw));
    pages.push_back(fresh);
    ClientData::whenChanged(page, [fresh] {
        // Replaces a task that still waits: three changes during one drag lead to a single draw.
        fresh->waiting.stop();
        if (fresh->page->isOn() && !fresh->isUnfetched) fresh->waiting = fresh->page->startTask(drawAtRest(fresh));
    });
}

void drawnFresh(const Component& page) {
    for (const auto& fresh : pages)
        if (fresh->page == Ref(&page)) fresh->waiting.stop(), fresh->isUnfetched = false;
}

void sayUnfetched(const Component& page, BaseScrollView& list) {
    const bool isUnfetched = list.SayUnfetched();
    for (const auto& fresh : pages)
        if (fresh->page == Ref(&page)) fresh->isUnfetched = isUnfetched;
}

bool drawKnown(const Object& root) {
    bool isAny = false;
    // Loops over a copy, because a draw may create a page that registers itself and so changes the
    // list.
    for (const auto& fresh : std::vector(pages))
        if (fresh->page && fresh->page->isOn() && !fresh->isUnfetched && fresh->page->object().isInside(root))
            guarded(fresh->draw), isAny = true;
    return isAny;
}
