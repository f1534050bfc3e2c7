#include "engine/toolkit/ui_sprite.h"

#include <algorithm>
#include <cmath>

DEFINE_COMPONENT(UISprite)

void UISprite::atlas(Shared<Atlas> atlas) { change(atlas_, std::move(atlas)); }
void UISprite::spriteName(Text name) { change(name_, std::move(name)); }
void UISprite::fillFrom(FillFrom side) { change(fillFrom_, side); }
void UISprite::tiled(bool on) { change(tiled_, on); }
void UISprite::mirrored(bool on) { change(mirrored_, on); }
void UISprite::fillAmount(float amount) { change(fillAmount_, std::isnan(amount) ? 0 : std::clamp(amount, 0.f, 1.f)); }

int UISprite::naturalWidth() const { return found() ? int(found()->rect.width) : 0; }
int UISprite::naturalHeight() const { return found() ? int(found()->rect.height) : 0; }
bool UISprite::fillsColumn() const { return tiled_ || (found() && !found()->border.empty()); }

void UISprite::addTiles(const Sprite& s, Quads& quads) const {
    const Rect all = area();
    for (float y = all.top(); y > all.y; y -= s.rect.height)
        for (float x = all.x; x < all.right(); x += s.rect.width) {
            const float w = std::min(s.rect.width, all.right() - x), h = std::min(s.rect.height, y - all.y);
            addSprite(quads, *atlas_->texture(), {s.name, {s.rect.x, s.rect.y, w, h}, {}}, {x, y - h, w, h}, color());
        }
}

void UISprite::paint(std::vector<WidgetQuads>& out) {
    const Sprite* const s = found();
    if (!s) return;
    WidgetQuads part{atlas_->texture(), nullptr, {}};
    if (tiled_)
        addTiles(*s, part.quads);
    else
        addSprite(part.quads, *part.texture, *s, area(), color(), fillAmount_, fillFrom_);
    if (mirrored_) {
        const Rect a = area();
        part.quads.place({{-1, 0}, {0, 1}, {a.x + a.right(), 0}});
    }
    out.push_back(std::move(part));
}
