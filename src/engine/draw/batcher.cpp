/*
 * Runs are taken in drawing order, and those out of sight are dropped. The quads of the others
 * pass through up to three steps, sharpening, cutting and fading, each of which writes to a buffer
 * of its own and hands it on by the pointer corners. These steps work in the run's own units; the
 * change to pixels comes last, when the corners are appended to a batch.
 */
#include "engine/draw/batcher.h"

#include <algorithm>

#include "engine/draw/clip.h"
#include "engine/draw/texture.h"

namespace {
// Glyphs were painted for one scale; drawn at it they must meet whole pixels, or they would blur.
bool meetsPixels(const DrawRun& run, const Affine& to) {
    // Without a texture the scale is 0 and the run is left as it is. Rotated or slanted placements
    // fail the test as well.
    const float scale = run.texture ? run.texture->sharpScale : 0;
    return scale > 0 && to.right.y == 0 && to.up.x == 0 && std::abs(to.right.x - scale) < 1e-4f &&
           std::abs(to.up.y - scale) < 1e-4f;
}

// Moves each quad to whole pixels. Centred texts often lie half a pixel off, where plain rounding would push their
// glyphs apart.
void sharpen(const std::vector<Vertex>& from, const Affine& to, std::vector<Vertex>& out) {
    // Positions from .48 upwards go up: 10.49 and 10.5 both become 11, while 10.47 becomes 10. The
    // division turns the shift in pixels back into the run's units.
    const auto shift = [](float at, float scale) { return (std::floor(at + 0.52f) - at) / scale; };
    out = from;
    for (size_t i = 0; i < out.size(); i += 4) {
        const Vec2 corner = to.point({out[i].x, out[i].y});
        // Slanted quads keep their horizontal place, as their side edges do not lie along pixel
        // columns.
        const bool upright = out[i].x == out[i + 1].x;
        const Vec2 move{upright ? shift(corner.x, to.right.x) : 0, shift(corner.y, to.up.y)};
        for (size_t k = i; k < i + 4; k++) out[k].x += move.x, out[k].y += move.y;
    }
}
}  // namespace

const std::vector<Batch>& Batcher::batches(const std::vector<DrawCommand>& commands, Vec2 size) {
    // The corner lists go back to spare_ emptied but with their memory, for placeFor to use again.
    for (Batch& b : batches_) {
        b.corners.clear();
        spare_.push_back(std::move(b.corners));
    }
    batches_.clear();
    const Rect screen{0, 0, size.x, size.y};
    for (const DrawCommand& command : commands)
        for (const DrawRun& run : *command.runs) add(command, run, screen);
    return batches_;
}

void Batcher::add(const DrawCommand& command, const DrawRun& run, const Rect& screen) {
    const Rect visible = command.clipped ? run.bounds.common(command.clip) : run.bounds;
    if (command.clipped && visible.empty()) return;
    const Affine& to = command.toPixels;
    const Rect area = placed(to, visible);
    if (!area.overlaps(screen)) return;

    const std::vector<Vertex>* corners = &run.corners;
    if (meetsPixels(run, to)) {
        sharpen(run.corners, to, sharp_);
        corners = &sharp_;
    }
    // A run that lies wholly inside the clip rectangle skips the loop. Otherwise quads inside are
    // copied, those across the edge are cut, and those outside vanish.
    if (command.clipped && !command.clip.contains(run.bounds)) {
        cut_.clear();
        for (size_t i = 0; i < corners->size(); i += 4) {
            const Vertex* quad = &(*corners)[i];
            const Rect bounds = boundsOf(quad, 4);
            if (command.clip.contains(bounds))
                cut_.insert(cut_.end(), quad, quad + 4);
            else if (command.clip.overlaps(bounds))
                clipQuad(quad, command.clip, cut_);
        }
        corners = &cut_;
    }
    if (command.fade != EdgeFade()) {
        faded_.clear();
        fadeQuads(*corners, command.clip, command.fade, faded_);
        corners = &faded_;
    }

    std::vector<Vertex>& out = placeFor(run, area).corners;
    const size_t start = out.size();
    out.resize(start + corners->size());
    // Alpha in 256 steps, rounded: 0.5 becomes 128. At 256 the colour is taken over unchanged.
    const uint32_t alpha = uint32_t(std::clamp(command.alpha, 0.f, 1.f) * 256 + 0.5f);
    for (size_t i = 0; i < corners->size(); i++) {
        const Vertex& v = (*corners)[i];
        const Vec2 p = to.point({v.x, v.y});
        out[start + i] = {p.x, p.y, v.u, v.v, alpha == 256 ? v.color : faded(v.color, alpha)};
    }
}

Batch& Batcher::placeFor(const DrawRun& run, const Rect& area) {
    // Searches from the top batch down. Joining a lower batch draws the run earlier, which is
    // harmless as long as no batch above it overlaps the area. With batches A, B and a run that
    // matches A, the run joins A if it does not touch B; otherwise it starts a new batch.
    for (size_t i = batches_.size(); i-- > 0;) {
        Batch& batch = batches_[i];
        if (batch.key->matches(run)) {
            // The bounds must grow with the batch, or later runs would miss an overlap.
            batch.bounds = batch.bounds.joined(area);
            return batch;
        }
        if (batch.bounds.overlaps(area)) break;
    }
    batches_.push_back({&run, {}, area});
    if (!spare_.empty()) {
        batches_.back().corners = std::move(spare_.back());
        spare_.pop_back();
    }
    return batches_.back();
}
