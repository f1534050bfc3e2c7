/*
 * Draws a named sprite of an atlas as quads. The setters go through change(), so only a different
 * value causes a repaint. Painting lays the quads out repeated, rounded or sliced, then cuts them
 * to the filled part and mirrors the result last.
 */
#include "engine/toolkit/ui_sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/clip.h"
#include "engine/template/mistakes.h"
#include "engine/toolkit/slices.h"

DEFINE_COMPONENT(UISprite)

void UISprite::atlas(Shared<Atlas> atlas) { change(atlas_, std::move(atlas)); }
void UISprite::spriteName(Text name) { change(name_, std::move(name)); }
void UISprite::fillFrom(FillFrom side) { change(fillFrom_, side); }
void UISprite::tiled(bool on) { change(tiled_, on); }
void UISprite::mirrored(bool on) { change(mirrored_, on); }
void UISprite::radius(float radius) { change(radius_, radius); }
void UISprite::material(Shared<Material> material) { change(material_, std::move(material)); }
// std::clamp would let NaN through, and since NaN equals nothing, change() would then see a change
// at every call.
void UISprite::fillAmount(float amount) { change(fillAmount_, std::isnan(amount) ? 0 : std::clamp(amount, 0.f, 1.f)); }

std::string UISprite::mistakeIn(const Shared<Atlas>& atlas, const Text& name) {
    // A missing atlas or an empty name is no mistake, only a name that a present atlas lacks.
    if (!atlas || name.empty() || atlas->find(name)) return "";
    std::vector<std::string> names;
    for (const Sprite& s : atlas->sprites()) names.push_back(s.name);
    return "no sprite is named \"" + name + "\"" + nearestMatch(name, names);
}

int UISprite::naturalWidth() const { return found() ? int(found()->rect.width) : 0; }
int UISprite::naturalHeight() const { return found() ? int(found()->rect.height) : 0; }
bool UISprite::fillsColumn() const { return tiled_ || (found() && !found()->border.empty()); }

// An area from x = -100 to 100 filled to 0.25 from the right gives x = 50 and width 50.
static Rect filledPart(const Rect& a, float amount, FillFrom from) {
    const float w = a.width * amount, h = a.height * amount;
    switch (from) {
        case FillFrom::Left: return {a.x, a.y, w, a.height};
        case FillFrom::Right: return {a.right() - w, a.y, w, a.height};
        case FillFrom::Bottom: return {a.x, a.y, a.width, h};
        case FillFrom::Top: return {a.x, a.top() - h, a.width, h};
    }
    return a;
}

void UISprite::paint(std::vector<WidgetQuads>& out) {
    const Sprite* const s = found();
    if (!s) return;
    WidgetQuads part{atlas_->texture(), material_, {}};
    const Rect picture = partOf(s->rect, part.texture->size()), all = area();
    if (tiled_) {
        // An area 200 wide holds a sprite 64 wide 3.125 times. Vertically the range ends at 0, a
        // whole number, so the copy that is cut off falls at the bottom.
        const Vec2 times{all.width / s->rect.width, all.height / s->rect.height};
        addRepeated(all, {0, -times.y, times.x, times.y}, picture, color(), part.quads);  // from the upper left corner
    } else if (radius_ > 0 && s->border.empty()) {
        addRounded(all, picture, radius_, color(), part.quads);
    } else {
        addSliced(*s, part.texture->size(), all, color(), part.quads);
    }
    if (fillAmount_ < 1) {
        // Cutting the finished quads keeps borders and rounded corners in shape; laying out a
        // smaller area would squeeze them. Each quad is four corners, hence the step of 4.
        const std::vector<Vertex> whole = std::exchange(part.quads.corners, {});
        const Rect shown = filledPart(all, fillAmount_, fillFrom_);
        for (size_t i = 0; i < whole.size(); i += 4) clipQuad(&whole[i], shown, part.quads.corners);
    }
    // Reflects around the middle of the area: from -30 to 70 the offset is 40, so -30 and 70
    // change places. A fill from the left therefore shows at the right.
    if (mirrored_) part.quads.place({{-1, 0}, {0, 1}, {all.x + all.right(), 0}});
    out.push_back(std::move(part));
}
