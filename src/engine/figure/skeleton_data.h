#pragma once
#include <vector>

#include "engine/base/map.h"
#include "engine/draw/texture.h"
#include "engine/motion/animation_clip.h"

// A part of a figure, which moves about its joint.
struct FigureLayer {
    Text name;
    Vec2 joint;             // from the figure's feet
    Text on = nullptr;      // the layer that it goes along with
    bool isHidden = false;  // until an animation shows it
};

// How a layer looks: a part of a texture, and the area that it fills, from the figure's feet.
struct FigurePicture {
    Shared<Texture> texture;
    Rect part{0, 0, 1, 1};
    Rect area;
};

// Pictures for some of a figure's layers.
using FigureSkin = Map<Text, FigurePicture>;

// How a figure looks and moves. Its pictures lie in the atlas of the same name; the file is such as
//
//   {"scale": 2.5,
//    "layers": [{"name": "body", "y": 40}, {"name": "head", "y": 370, "on": "body"},
//               {"name": "eyes_shut", "on": "head", "hidden": true}],
//    "skins": {"default": {"body": {"sprite": "body", "x": -170, "y": 12}}, "00": {"head": ...}, "angry": ...},
//    "animations": {"idle": {"seconds": 3, "loops": true,
//                            "curves": {"y": [[0, 0], [1.5, 6], [3, 0]], "head.angle": [[0, -2], [3, 2]]}}}}
//
// Curves without a layer move the whole figure. Places are in units, of which the atlas has one pixel every `scale`.
class SkeletonData {
public:
    static constexpr std::string_view kAlwaysWorn = "default";  // the skin below all others

    Text name;
    std::vector<FigureLayer> layers;  // the hindmost first
    Map<Text, FigureSkin> skins;
    Map<Text, Shared<AnimationClip>> animations;

    // Its place among the layers; raises an error when there is no such layer.
    size_t layer(std::string_view name) const;

    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<SkeletonData> byName(std::string_view path);
    // The first skin, which figures begin with, will be drawn soon.
    void prepare();
};
