#include "engine/toolkit/ui_texture.h"

DEFINE_COMPONENT(UITexture)

void UITexture::mainTexture(Shared<Texture> texture) {
    if (texture == texture_) return;
    texture_ = std::move(texture);
    markChanged();
}

void UITexture::material(Shared<Material> material) {
    if (material == material_) return;
    material_ = std::move(material);
    markChanged();
}

void UITexture::uvRect(const Rect& rect) {
    if (rect == uvRect_) return;
    uvRect_ = rect;
    markChanged();
}

void UITexture::paint(std::vector<WidgetQuads>& out) {
    if (!texture_ && !material_) return;
    WidgetQuads part{texture_, material_, {}};
    part.quads.add(area(), {uvRect_.x, 1 - uvRect_.top(), uvRect_.width, uvRect_.height}, color());
    out.push_back(std::move(part));
}
