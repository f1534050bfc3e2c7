/*
 * Collects the draw commands of a picture and tells whether it differs from the one before. clear
 * starts a picture, the draw methods add to it, and takeChange compares and remembers it.
 */
#include "engine/draw/canvas.h"

#include <algorithm>

#include "engine/draw/gpu.h"
#include "engine/draw/material.h"
#include "engine/draw/texture.h"

namespace {
// Of the textures and materials that the commands use: when one of them changes, the newest is newer than before.
unsigned long newestRevision(const std::vector<DrawCommand>& commands) {
    unsigned long newest = 0;
    for (const DrawCommand& command : commands)
        for (const DrawRun& run : *command.runs) {
            if (run.texture) newest = std::max(newest, run.texture->revision());
            if (run.material) newest = std::max(newest, run.material->revision());
        }
    // 0 when the commands use neither textures nor materials.
    return newest;
}
}  // namespace

void Canvas::clear(Color background) {
    commands_.clear();
    background_ = background;
}

void Canvas::draw(const DrawList& list, const Affine& toPixels, float alpha) {
    // What cannot be seen adds no command, so it does not count as a change either.
    if (alpha > 0 && !list.empty()) commands_.push_back({list.runs(), toPixels, {}, false, alpha, {}});
}

void Canvas::draw(const DrawList& list, const Affine& toPixels, const Rect& clip, float alpha, const EdgeFade& fade) {
    if (alpha > 0 && !list.empty() && !clip.empty())
        commands_.push_back({list.runs(), toPixels, clip, true, alpha, fade});
}

bool Canvas::takeChange() {
    const unsigned long revision = newestRevision(commands_);
    // Equal commands are not enough: a texture may have new content, which shows in the revision,
    // and a new graphics context needs the picture again.
    const bool same = shownContext_ == Gpu::context && shownRevision_ == revision && shownBackground_ == background_ &&
                      shown_ == commands_;
    // From here on this picture is the one to compare with, so a second call without changes gives
    // false.
    shown_ = commands_;
    shownBackground_ = background_;
    shownContext_ = Gpu::context;
    shownRevision_ = revision;
    return !same;
}
