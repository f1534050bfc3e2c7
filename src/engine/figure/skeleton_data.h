#pragma once
#include "engine/base/map.h"
#include "engine/draw/texture.h"
#include "engine/motion/animation_clip.h"

// A picture for some of a figure's layers. All have the size of the whole figure, with the feet in the middle of the
// lower edge.
using FigureSkin = Map<Text, Shared<Texture>>;

// How a figure looks and moves. Flat pictures stand in for its bones; they come from a file such as
//
//   {"layers": ["body", "hat"], "skins": {"00": {"body": "pip"}, "summer": {"hat": "straw"}},
//    "animations": {"idle": {"seconds": 3, "loops": true, "curves": {"scaleY": [[0, 1], [1.5, 1.02], [3, 1]]}}}}
class SkeletonData {
public:
    Text name;
    List<Text> layers;  // the hindmost first
    Map<Text, FigureSkin> skins;
    Map<Text, Shared<AnimationClip>> animations;

    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<SkeletonData> byName(std::string_view path);
    // The first skin, which figures begin with, will be drawn soon.
    void prepare();
};
