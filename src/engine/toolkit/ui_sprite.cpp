#include "engine/toolkit/ui_sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/clip.h"
#include "engine/toolkit/slices.h"

DEFINE_COMPONENT(UISprite)

void UISprite::atlas(Shared<Atlas> atlas) {
    if (atlas == atlas_) return;
    atlas_ = std::move(atlas);
    markChanged();
}

void UISprite::spriteName(Text name) {
    if (name == name_) return;
    name_ = std::move(name);
    markChanged();
}

void UISprite::style(Style style) { style_ = style, markChanged(); }
void UISprite::fill(Fill fill) { fill_ = fill, markChanged(); }
void UISprite::inverted(bool on) { inverted_ = on, markChanged(); }
void UISprite::mirrored(bool on) { mirrored_ = on, markChanged(); }

void UISprite::fillAmount(float amount) {
    amount = std::isnan(amount) ? 0 : std::clamp(amount, 0.f, 1.f);
    if (amount == fillAmount_) return;
    fillAmount_ = amount;
    markChanged();
}

void UISprite::makePixelPerfect() {
    if (const Sprite* s = found()) size(int(s->rect.width), int(s->rect.height));
}

void UISprite::addTiles(const Sprite& s, Quads& quads) const {
    const Rect all = area();
    const Vec2 texture(float(atlas_->texture()->width()), float(atlas_->texture()->height()));
    for (float y = all.top(); y > all.y; y -= s.rect.height)
        for (float x = all.x; x < all.right(); x += s.rect.width) {
            const float w = std::min(s.rect.width, all.right() - x), h = std::min(s.rect.height, y - all.y);
            quads.add({x, y - h, w, h}, partOf({s.rect.x, s.rect.y, w, h}, texture), color());
        }
}

void UISprite::paint(std::vector<WidgetQuads>& out) {
    const Sprite* const s = found();
    if (!s) return;
    const Vec2 texture(float(atlas_->texture()->width()), float(atlas_->texture()->height()));
    WidgetQuads part{atlas_->texture(), nullptr, {}};
    if (style_ == Style::Tiled) addTiles(*s, part.quads);
    else if (style_ == Style::Sliced) addSliced(*s, texture, area(), color(), part.quads);
    else part.quads.add(area(), partOf(s->rect, texture), color());

    if (mirrored_) {
        const Rect a = area();
        for (Vertex& v : part.quads.corners) v.x = a.x + a.right() - v.x;
    }
    if (fill_ != Fill::None && fillAmount_ < 1) {
        Rect shown = area();
        const float w = shown.width * fillAmount_, h = shown.height * fillAmount_;
        if (fill_ == Fill::Horizontal) shown = {inverted_ ? shown.right() - w : shown.x, shown.y, w, shown.height};
        else shown = {shown.x, inverted_ ? shown.top() - h : shown.y, shown.width, h};
        std::vector<Vertex> cut;
        for (size_t i = 0; i < part.quads.corners.size(); i += 4) clipQuad(&part.quads.corners[i], shown, cut);
        part.quads.corners = std::move(cut);
    }
    out.push_back(std::move(part));
}
