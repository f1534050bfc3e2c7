/*
 * Draws what the enabled cameras see, each into its texture or onto the screen. Cameras are listed
 * while they are enabled. renderAll() fetches the sorted drawables once and hands them to each
 * camera's draw(), while render() does the same for a single camera at once.
 */
#include "engine/camera/camera.h"

#include <algorithm>

#include "engine/camera/drawable.h"
#include "engine/draw/screen.h"
#include "engine/draw/target_texture.h"

DEFINE_COMPONENT(Camera)

namespace {

std::vector<Camera*>& cameras() {
    static auto& list = *new std::vector<Camera*>();
    return list;
}

bool reaches(const DrawList& list, const Affine& toPixels, Vec2 size) {
    const Rect picture{0, 0, size.x, size.y};
    return std::ranges::any_of(*list.runs(),
                               [&](const DrawRun& run) { return placed(toPixels, run.bounds).overlaps(picture); });
}

}  // namespace

void Camera::onEnabled() { cameras().push_back(this); }
void Camera::onDisabled() { std::erase(cameras(), this); }

Vec2 Camera::pixelSize() const {
    return target ? Vec2(float(target->width()), float(target->height()))
                  : Vec2(float(Screen::width()), float(Screen::height()));
}

Affine Camera::toPixels() const {
    const Vec2 size = pixelSize();
    // The full height shows twice orthographicSize, which must not be 0. On a screen of 1920 x
    // 1080 with a size of 540 the scale is 1; a camera at (100, 0) gives the origin (860, 540), so
    // its own position lands in the middle, at (960, 540).
    const float scale = size.y / (2 * orthographicSize);
    const Vec2 at = object().worldPosition().xy();
    return {{scale, 0}, {0, scale}, size / 2 - at * scale};
}

void Camera::draw(Canvas& canvas, const std::vector<Drawable*>& drawables) const {
    if (clears) canvas.clear(background);
    const Affine view = toPixels();
    for (Drawable* d : drawables) {
        const float alpha = d->shownAlpha();
        // Tested before the draw list is asked for, so that hidden drawables cost little.
        if (alpha <= 0 || !sees(d->object())) continue;
        const DrawList& list = d->drawList();
        if (list.empty()) continue;
        // The right-hand matrix applies first: from the object's space to the world, then to
        // pixels.
        const Affine place = view * d->object().worldMatrix().flat();
        // A texture must not hold on to what it does not show: that may be the page which shows this very texture.
        if (target && !reaches(list, place, pixelSize())) continue;
        if (const auto clip = d->shownClip())
            canvas.draw(list, place, *clip, alpha, d->shownFade());
        else
            canvas.draw(list, place, alpha);
    }
}

std::vector<Camera*> Camera::onScreen() {
    // Reversed, so that ties come out opposite to the drawing order. If A and then B were enabled
    // at the same depth, B is drawn last and is listed first here.
    std::vector<Camera*> front(cameras().rbegin(), cameras().rend());
    std::erase_if(front, [](const Camera* c) { return bool(c->target); });
    std::ranges::stable_sort(front, std::greater(), &Camera::depth);
    return front;
}

void Camera::render() {
    draw(target ? target->canvas : Screen::canvas(), Drawable::all());
    if (target) target->draw();
}

void Camera::renderAll() {
    const std::vector<Drawable*> drawables = Drawable::all();
    // A copy, because the order of enabling in cameras() decides between equal depths.
    std::vector<Camera*> sorted = cameras();
    std::ranges::stable_sort(sorted, [](const Camera* a, const Camera* b) {
        // Textures come first, so that screen cameras show this frame's picture of them.
        if (bool(a->target) != bool(b->target)) return bool(a->target);
        return a->depth < b->depth;
    });
    for (const Camera* c : sorted) {
        c->draw(c->target ? c->target->canvas : Screen::canvas(), drawables);
        if (c->target) c->target->draw();
    }
}
