#include "engine/toolkit/ui_container.h"

#include <algorithm>

#include "engine/base/list_sort.h"
#include "engine/base/log.h"
#include "engine/base/take_out.h"
#include "engine/text/compare.h"

DEFINE_COMPONENT(UIContainer)

namespace {
std::vector<Ref<UIContainer>>& requested() {
    static auto& list = *new std::vector<Ref<UIContainer>>();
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
    if (isRequested_) requested().push_back(this);
}

void UIContainer::requestLayout() {
    if (std::exchange(isRequested_, true) || !isOn()) return;
    requested().push_back(this);
}

void UIContainer::layOut() {
    layOutRequested(&object());
    layOutNow();
}

void UIContainer::layOutNow() {
    isRequested_ = !isOn();  // what is inside of a hidden one gets its size when it is shown
    const bool wasRunning = std::exchange(isRunning, true);
    guarded([&] { arrange(childList()); });
    isRunning = wasRunning;
}

bool UIContainer::layOutRequested(const Object* inside) {
    if (isRunning || requested().empty()) return false;
    auto due = takeOut(requested(), [&](const Ref<UIContainer>& c) {
        return !c || !c->isOn() || !inside || c->object().isInside(*inside);
    });
    std::erase_if(due, [](const Ref<UIContainer>& c) { return !c || !c->isOn(); });  // hidden ones come back
    std::ranges::stable_sort(due, std::greater(), [](const Ref<UIContainer>& c) { return levelOf(&c->object()); });
    for (const Ref<UIContainer>& c : due)
        if (c && c->isRequested_) c->layOutNow();
    return !due.empty();
}
