#pragma once
#include "engine/draw/material.h"
#include "engine/draw/texture.h"
#include "engine/toolkit/ui_widget.h"

// A whole texture, or the part of it that uvRect names (0 to 1, from the lower left corner; beyond that it repeats).
class UITexture : public UIWidget {
    COMPONENT(UITexture, UIWidget)
public:
    const Shared<Texture>& mainTexture() const { return texture_; }
    void mainTexture(Shared<Texture> texture);
    const Shared<Material>& material() const { return material_; }
    void material(Shared<Material> material);
    Rect uvRect() const { return uvRect_; }
    void uvRect(Rect rect);
    // Of its corners; those of a repeating picture stay square.
    float radius() const { return radius_; }
    void radius(float radius);

    ACCESSORS(Shared<Texture>, mainTexture)
    ACCESSORS(Shared<Material>, material)
    ACCESSORS(Rect, uvRect)
    ACCESSORS(float, radius)

protected:
    void paint(std::vector<WidgetQuads>& out) override;
    int naturalWidth() const override;
    int naturalHeight() const override;
    bool fillsColumn() const override { return false; }

private:
    Shared<Texture> texture_;
    Shared<Material> material_;
    Rect uvRect_{0, 0, 1, 1};
    float radius_ = 0;
};
