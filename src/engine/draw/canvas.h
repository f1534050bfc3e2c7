#pragma once
#include <memory>
#include <vector>

#include "engine/base/matrix.h"
#include "engine/draw/clip.h"
#include "engine/draw/color.h"
#include "engine/draw/draw_list.h"

// One list on its way to the picture.
struct DrawCommand {
    std::shared_ptr<const DrawList::Runs> runs;
    Affine toPixels;
    Rect clip;  // in the space of the list
    bool clipped = false;
    float alpha = 1;
    EdgeFade fade;  // of the clip

    friend bool operator==(const DrawCommand&, const DrawCommand&) = default;
};

// Collects what one frame shows on the screen or in a texture; later lists lie over earlier ones. Pixels are counted
// from the lower left corner.
class Canvas {
public:
    // Begins the next picture.
    void clear(Color background);
    void draw(const DrawList& list, const Affine& toPixels, float alpha = 1);
    void draw(const DrawList& list, const Affine& toPixels, const Rect& clip, float alpha = 1,
              const EdgeFade& fade = {});

    const std::vector<DrawCommand>& commands() const { return commands_; }
    Color background() const { return background_; }

    // Whether the picture differs from the one at the last call.
    bool takeChange();

private:
    std::vector<DrawCommand> commands_, shown_;
    Color background_ = kBlack, shownBackground_;
    int shownContext_ = 0;
    unsigned long shownRevision_ = 0;
};
