#include "engine/camera/drawable.h"

#include <algorithm>

#include "engine/scene/world.h"

DEFINE_COMPONENT(Drawable)

static std::vector<Drawable*>& shown() {
    static auto& list = *new std::vector<Drawable*>();
    return list;
}

void Drawable::onEnabled() { shown().push_back(this); }
void Drawable::onDisabled() { std::erase(shown(), this); }

static int compare(const Drawable& a, const Drawable& b) {
    if (a.sortingOrder() != b.sortingOrder()) return a.sortingOrder() < b.sortingOrder() ? -1 : 1;
    if (a.isPanel() != b.isPanel()) return a.isPanel() ? -1 : 1;
    const float near = a.nearness() - b.nearness();
    return near < 0 ? -1 : near > 0;
}

bool Drawable::isBehind(const Drawable& a, const Drawable& b) {
    const int order = compare(a, b);
    return order ? order < 0 : a.object().isBefore(b.object());
}

std::vector<Drawable*> Drawable::all() {
    // Places in the tree are slow to compare and seldom change; the rest may change at any time.
    static uint64_t sortedAt = 0;
    if (sortedAt != World::treeChanges())
        std::ranges::sort(shown(),
                          [](const Drawable* a, const Drawable* b) { return a->object().isBefore(b->object()); });
    sortedAt = World::treeChanges();
    std::vector<Drawable*> all = shown();
    std::ranges::stable_sort(all, [](const Drawable* a, const Drawable* b) { return compare(*a, *b) < 0; });
    return all;
}
