#include "engine/toolkit/ui_container.h"

#include <algorithm>

#include "engine/base/list_sort.h"
#include "engine/base/log.h"
#include "engine/base/take_out.h"
#include "engine/text/compare.h"
#include "engine/toolkit/layout.h"

DEFINE_COMPONENT(UIContainer)

namespace {
using Containers = std::vector<Ref<UIContainer>>;
Containers& requested() {
    static auto& list = *new Containers();
    return list;
}
Containers& doneEarly() {
    static auto& list = *new Containers();
    return list;
}
bool isRunning = false;

int levelOf(const Object* o) {
    int level = 0;
    for (; o; o = o->parent()) level++;
    return level;
}
}  // namespace

void UIContainer::sortBy(ObjectOrder order) {
    order_ = std::move(order);
    sorting = Sorting::Custom;
}

List<Ref<Object>> UIContainer::childList() const {
    std::vector<Ref<Object>> all;
    for (Object* child : object().children())
        if (child->active() && !child->isLeaving()) all.emplace_back(child);
    const bool isCustom = sorting == Sorting::Custom && order_;
    if (sorting != Sorting::ByName && !isCustom) return List(std::move(all));

    List<Ref<Object>> sorted;
    sorted.reserve(all.size());
    const auto compare = [&](size_t i, size_t j) {
        const int order = isCustom ? order_(*all[i], *all[j]) : compareNames(all[i]->name(), all[j]->name());
        return order ? order : i < j ? -1 : 1;
    };
    for (const size_t i : sortedPositions(all.size(), compare)) sorted.add(all[i]);
    return sorted;
}

void UIContainer::onEnabled() {
    if (isRequested_) enqueue();
}

void UIContainer::requestLayout() {
    if (std::exchange(isRequested_, true) || !isOn()) return;
    enqueue();
}

void UIContainer::enqueue() {
    requested().push_back(this);
    showWhetherOwed();
}

// While children are being placed, their places are read as they stand.
void UIContainer::showWhetherOwed() {
    Object::owedLayout = isRunning || requested().empty() ? nullptr : Layout::runEarly;
}

void UIContainer::layOut() {
    layOutRequested(true, &object());
    layOutNow();
}

void UIContainer::layOutNow() {
    isRequested_ = !isOn();  // what is inside of a hidden one gets its size when it is shown
    const bool wasRunning = std::exchange(isRunning, true);
    showWhetherOwed();
    guarded([&] { arrange(childList()); });
    isRunning = wasRunning;
    showWhetherOwed();
}

bool UIContainer::layOutRequested(bool isEarly, const Object* inside) {
    if (isRunning) return false;
    if (!isEarly)
        for (const Ref<UIContainer>& c : std::exchange(doneEarly(), {}))
            if (c) c->requestLayout();
    if (requested().empty()) return false;
    auto due = takeOut(requested(), [&](const Ref<UIContainer>& c) {
        return !c || !c->isOn() || !inside || c->object().isInside(*inside);
    });
    std::erase_if(due, [](const Ref<UIContainer>& c) { return !c || !c->isOn(); });  // hidden ones come back
    std::ranges::stable_sort(due, std::greater(), [](const Ref<UIContainer>& c) { return levelOf(&c->object()); });
    for (const Ref<UIContainer>& c : due)
        if (c && c->isRequested_) c->layOutNow();
    showWhetherOwed();
    if (isEarly) doneEarly().insert(doneEarly().end(), due.begin(), due.end());
    return !due.empty();
}
