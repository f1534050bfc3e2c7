#pragma once
#include <vector>

#include "engine/camera/drawable.h"
#include "engine/figure/figure_track.h"
#include "engine/figure/skeleton_data.h"
#include "engine/records/value_types.h"

class Material;

// A character that stands with its feet on its object's place, moves and changes its looks. Without data, because its
// file is missing, it shows nothing; callers ask data() first.
class Figure : public Drawable {
    COMPONENT(Figure, Drawable)
public:
    const Shared<SkeletonData>& data() const { return data_; }
    void data(Shared<SkeletonData> data);  // none releases it
    bool hasSkin(std::string_view name) const { return data_ && data_->skins.contains(name); }
    bool hasAnimation(std::string_view name) const { return data_ && data_->animations.contains(name); }

    // From the next picture on. False: the figure has no such skin and keeps its looks.
    bool skin(std::string_view name);
    // Together, over what it always wears; later ones win, missing ones add nothing.
    const List<Text>& skins() const { return skins_; }
    void skins(const List<Text>& names);

    FIELD(bool, loops) = true;  // what animation() starts
    // Without a track, the one on track 0.
    void animation(const Text& name) { play(0, name, loops); }
    Text animation(int track = 0) const;
    // Tracks run side by side, a higher one over the lower. None when the figure has no such animation.
    Shared<FigureEntry> play(int track, std::string_view name, bool loops);
    // How long it takes from one animation into another; at once without.
    void mix(std::string_view from, std::string_view to, float seconds);
    // Nothing moves any more and the figure stands as it was made.
    void clear();

    void color(Color color);
    Color color() const { return color_; }
    void material(Shared<Material> material);
    // A line around the whole figure; none when transparent.
    void outline(Color color);
    Color outline() const;

    Callback<Text, Text> onEvent;  // name and text

    ACCESSORS(Shared<SkeletonData>, data)
    ACCESSORS(List<Text>, skins)
    ACCESSORS(Text, animation)
    ACCESSORS(Color, color)

    const DrawList& drawList() override;

protected:
    void onMotion() override;

private:
    bool isReady() const;
    std::vector<FigurePose> poses() const;
    Affine placeOf(size_t layer) const;
    void paint();
    void paintLayers(const Shared<Material>& material);

    Shared<SkeletonData> data_;
    List<Text> skins_;
    FigureSkin looks_;  // of all skins together
    std::vector<Shared<FigureTrack>> tracks_;
    Map<Text, float> mixes_;
    Color color_;
    Shared<Material> material_, outline_;
    std::vector<FigurePose> poses_;  // of the whole figure, then of its layers
    DrawList list_;
    bool isPainted_ = false;
};
