#include "engine/toolkit/ui_texture.h"

DEFINE_COMPONENT(UITexture)

void UITexture::mainTexture(Shared<Texture> texture) { change(texture_, std::move(texture)); }
void UITexture::material(Shared<Material> material) { change(material_, std::move(material)); }
void UITexture::uvRect(Rect rect) { change(uvRect_, rect); }

int UITexture::naturalWidth() const { return texture_ ? texture_->width() : 0; }
int UITexture::naturalHeight() const { return texture_ ? texture_->height() : 0; }

void UITexture::paint(std::vector<WidgetQuads>& out) {
    if (!texture_ && !material_) return;
    WidgetQuads part{texture_, material_, {}};
    part.quads.add(area(), {uvRect_.x, 1 - uvRect_.top(), uvRect_.width, uvRect_.height}, color());
    out.push_back(std::move(part));
}
