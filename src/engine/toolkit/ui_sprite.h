#pragma once
#include "engine/draw/atlas.h"
#include "engine/draw/material.h"
#include "engine/template/checked.h"
#include "engine/toolkit/ui_widget.h"

// The side from which a partly filled sprite is seen.
enum class FillFrom { Left, Right, Bottom, Top };

// A named part of an atlas. A name that the atlas lacks draws nothing and is no error.
class UISprite : public UIWidget, public Checked {
    COMPONENT(UISprite, UIWidget)
public:
    const Shared<Atlas>& atlas() const { return atlas_; }
    void atlas(Shared<Atlas> atlas);
    const Text& spriteName() const { return name_; }
    void spriteName(Text name);
    bool isValid() const { return found() != nullptr; }
    std::string mistake() const override { return mistakeIn(atlas_, name_); }
    static std::string mistakeIn(const Shared<Atlas>& atlas, const Text& name);

    // How much of it shows, from 0 to 1, and from which side.
    float fillAmount() const { return fillAmount_; }
    void fillAmount(float amount);
    FillFrom fillFrom() const { return fillFrom_; }
    void fillFrom(FillFrom side);
    // Repeated instead of stretched.
    bool tiled() const { return tiled_; }
    void tiled(bool on);
    bool mirrored() const { return mirrored_; }
    void mirrored(bool on);
    // Of its corners, for sprites without a border of their own. Any above 0 also smooths the edges of a turned one.
    float radius() const { return radius_; }
    void radius(float radius);
    const Shared<Material>& material() const { return material_; }
    void material(Shared<Material> material);

    ACCESSORS(Shared<Atlas>, atlas)
    ACCESSORS_AS(Text, sprite, spriteName, spriteName)
    ACCESSORS(float, fillAmount)
    ACCESSORS(FillFrom, fillFrom)
    ACCESSORS(bool, tiled)
    ACCESSORS(bool, mirrored)
    ACCESSORS(float, radius)
    ACCESSORS(Shared<Material>, material)

protected:
    void paint(std::vector<WidgetQuads>& out) override;
    int naturalWidth() const override;
    int naturalHeight() const override;
    bool fillsColumn() const override;

private:
    const Sprite* found() const { return atlas_ ? atlas_->find(name_) : nullptr; }

    Shared<Atlas> atlas_;
    Text name_;
    Shared<Material> material_;
    float fillAmount_ = 1, radius_ = 0;
    FillFrom fillFrom_ = FillFrom::Left;
    bool tiled_ = false, mirrored_ = false;
};
