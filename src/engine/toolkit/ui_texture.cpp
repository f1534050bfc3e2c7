/*
 * Draws a texture, a material or both over the widget's area: repeated, rounded or plain, in that
 * order of precedence.
 */
#include "engine/toolkit/ui_texture.h"

#include "engine/toolkit/slices.h"

DEFINE_COMPONENT(UITexture)

void UITexture::mainTexture(Shared<Texture> texture) { change(texture_, std::move(texture)); }
void UITexture::material(Shared<Material> material) { change(material_, std::move(material)); }
void UITexture::uvRect(Rect rect) { change(uvRect_, rect); }
void UITexture::radius(float radius) { change(radius_, radius); }

int UITexture::naturalWidth() const { return texture_ ? texture_->width() : 0; }
int UITexture::naturalHeight() const { return texture_ ? texture_->height() : 0; }

void UITexture::paint(std::vector<WidgetQuads>& out) {
    if (!texture_ && !material_) return;
    WidgetQuads part{texture_, material_, {}};
    // Turns the rectangle from counting upwards to counting downwards: y = 0 with height 0.25, the
    // lowest quarter, becomes y = 0.75.
    const Rect shown{uvRect_.x, 1 - uvRect_.top(), uvRect_.width, uvRect_.height};
    // Reaching beyond 0 to 1 on any side means repeating; an empty rectangle does not.
    const bool repeats = !uvRect_.empty() && !Rect{0, 0, 1, 1}.contains(uvRect_);
    if (repeats)
        addRepeated(area(), uvRect_, {0, 0, 1, 1}, color(), part.quads);
    else if (radius_ > 0)
        addRounded(area(), shown, radius_, color(), part.quads);
    else
        part.quads.add(area(), shown, color());
    out.push_back(std::move(part));
}
