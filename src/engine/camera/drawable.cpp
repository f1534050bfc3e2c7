/*
 * Keeps the enabled drawables and puts them in drawing order, where a page, a drawable that
 * isolates, moves as one block with its contents. followTree() works out places and pages after a
 * change of the tree. compare() relies on them, so isBehind() and all() call followTree() first.
 * Alpha, clip and fade come from the nearest drawable around unless a subclass overrides them.
 */
#include "engine/camera/drawable.h"

#include <algorithm>

#include "engine/scene/world.h"

DEFINE_COMPONENT(Drawable)

static std::vector<Drawable*>& shown() {
    static auto& list = *new std::vector<Drawable*>();
    return list;
}

void Drawable::onEnabled() {
    shown().push_back(this);
    World::treeChanged();
}

void Drawable::onDisabled() {
    std::erase(shown(), this);
    World::treeChanged();
}

void Drawable::isolates(bool on) {
    // Reported only on a real change, since each report makes followTree() sort everything again.
    if (std::exchange(isolates_, on) != on) World::treeChanged();
}

static const Drawable* around(const Drawable& d) {
    // Starts at the parent, or the drawable could find itself and the shown...() methods would
    // call themselves without end.
    const Object* const above = d.object().parent();
    return above ? above->getInParents<Drawable>() : nullptr;
}

float Drawable::shownAlpha() const {
    const Drawable* const outer = around(*this);
    return outer ? outer->shownAlpha() : 1;
}

std::optional<Rect> Drawable::shownClip() const {
    const Drawable* const outer = around(*this);
    const auto clip = outer ? outer->shownClip() : std::nullopt;
    if (!clip) return std::nullopt;
    // The outer clip is in the outer object's space; this leads through the world into this
    // object's space.
    const Affine here = object().worldMatrix().flat().inverse() * outer->object().worldMatrix().flat();
    const Vec2 a = here.point(clip->low()), b = here.point(clip->high());
    // A mirrored object swaps the corners: with a scale of -1, x from 0 to 100 becomes 0 to -100,
    // so low and high are sorted anew.
    return Rect::between({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

EdgeFade Drawable::shownFade() const {
    const Drawable* const outer = around(*this);
    return outer ? outer->shownFade() : EdgeFade();
}

const Drawable* Drawable::pageOf(const Object& object) {
    // One that isolates but is off is passed over, and what is in it belongs to the next page
    // outwards.
    const Drawable* d = object.getInParents<Drawable>();
    while (d && !(d->isolates_ && d->isOn())) d = around(*d);
    return d;
}

// Places in the tree are slow to find out and seldom change; everything else may change at any time.
void Drawable::followTree() {
    static uint64_t followedAt = 0;
    // exchange() stores the present count and returns the former one; if they are equal, the
    // stored places still hold.
    if (std::exchange(followedAt, World::treeChanges()) == World::treeChanges()) return;
    std::ranges::sort(shown(), [](const Drawable* a, const Drawable* b) { return a->object().isBefore(b->object()); });
    for (int place = 0; Drawable* const d : shown()) {
        d->placeInTree_ = place++;
        // The search begins above the drawable, so that a page never becomes its own page_.
        const Object* const above = d->object().parent();
        d->page_ = above ? pageOf(*above) : nullptr;
        d->pagesAround_ = d->page_ ? d->page_->pagesAround_ + 1 : 0;  // known: what is above comes first
    }
}

// Those in different pages compare like the outermost pages that they don't share.
int Drawable::compare(const Drawable& one, const Drawable& other) {
    // First the deeper one climbs to the level of the other, then both climb until they share a
    // page. For x in page P and y in page Q, both outermost, P and Q are compared instead.
    const Drawable *a = &one, *b = &other;
    while (a->pagesAround_ > b->pagesAround_) a = a->page_;
    while (b->pagesAround_ > a->pagesAround_) b = b->page_;
    // They meet when one contains the other: an outermost page has 0 around it, its content 1, and
    // 0 - 1 puts the page behind.
    if (a == b) return one.pagesAround_ - other.pagesAround_;  // a page lies behind what is in it
    while (a->page_ != b->page_) a = a->page_, b = b->page_;
    if (a->sortingOrder() != b->sortingOrder()) return a->sortingOrder() < b->sortingOrder() ? -1 : 1;
    if (a->isPanel() != b->isPanel()) return a->isPanel() ? -1 : 1;
    // The greater nearness lies in front. By default it is -z, so z = -5 covers z = 0.
    const float near = a->nearness() - b->nearness();
    if (near != 0) return near < 0 ? -1 : 1;
    // Places are unique, so only a drawable compared with itself gives 0, and the order is the
    // same each time.
    return a->placeInTree_ - b->placeInTree_;
}

bool Drawable::isBehind(const Drawable& a, const Drawable& b) {
    followTree();
    return compare(a, b) < 0;
}

std::vector<Drawable*> Drawable::all() {
    followTree();
    std::vector<Drawable*> all = shown();
    // Sorted on each call, since sorting orders and nearness can change without a change of the
    // tree.
    std::ranges::sort(all, [](const Drawable* a, const Drawable* b) { return compare(*a, *b) < 0; });
    return all;
}
