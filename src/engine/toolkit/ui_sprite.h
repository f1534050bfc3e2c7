#pragma once
#include "engine/draw/atlas.h"
#include "engine/toolkit/ui_widget.h"

// A named part of an atlas. A name that the atlas lacks draws nothing and is no error.
class UISprite : public UIWidget {
    COMPONENT(UISprite, UIWidget)
public:
    enum class Style { Simple, Sliced, Tiled };
    enum class Fill { None, Horizontal, Vertical };

    const Shared<Atlas>& atlas() const { return atlas_; }
    void atlas(Shared<Atlas> atlas);
    const Text& spriteName() const { return name_; }
    void spriteName(Text name);
    bool isValid() const { return found() != nullptr; }
    // Takes the sprite's own size.
    void makePixelPerfect();

    // Sprites with borders are sliced unless told otherwise.
    Style style() const { return style_; }
    void style(Style style);
    // How much of it shows, from 0 to 1, along the direction.
    float fillAmount() const { return fillAmount_; }
    void fillAmount(float amount);
    Fill fill() const { return fill_; }
    void fill(Fill fill);
    bool inverted() const { return inverted_; }
    void inverted(bool on);
    bool mirrored() const { return mirrored_; }
    void mirrored(bool on);

    ACCESSORS(Shared<Atlas>, atlas)
    FIELD_ENTRY(sprite, 0, typeOf<Text>,
                (&AccessorPair<Self, Text, decltype([](const Self& s) -> Text { return s.spriteName(); }),
                               decltype([](Self& s, Text v) { s.spriteName(std::move(v)); })>::value))
    ACCESSORS(Style, style)
    ACCESSORS(Fill, fill)
    ACCESSORS(float, fillAmount)
    ACCESSORS(bool, inverted)
    ACCESSORS(bool, mirrored)

protected:
    void paint(std::vector<WidgetQuads>& out) override;

private:
    const Sprite* found() const { return atlas_ ? atlas_->find(name_) : nullptr; }
    void addTiles(const Sprite& sprite, Quads& quads) const;

    Shared<Atlas> atlas_;
    Text name_;
    Style style_ = Style::Sliced;
    Fill fill_ = Fill::None;
    float fillAmount_ = 1;
    bool inverted_ = false, mirrored_ = false;
};
