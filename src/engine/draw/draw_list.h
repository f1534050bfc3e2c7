#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/shared.h"
#include "engine/draw/quads.h"

class Material;
class Texture;

// Quads that share texture and material, drawn together.
struct DrawRun {
    Shared<Texture> texture;  // none: plain white
    Shared<Material> material;
    std::vector<Vertex> corners;
    Rect bounds;

    bool matches(const DrawRun& o) const { return texture == o.texture && material == o.material; }
};

// What a panel shows, in its own space: filled when something changed, drawn every frame.
//   list.clear();
//   for (widget : widgetsByDepth) list.add(widget.texture(), widget.material(), widget.quads());
class DrawList {
public:
    using Runs = std::vector<DrawRun>;

    void clear();
    // Later quads lie over earlier ones. Quads join the earliest run where nothing between them would be covered
    // wrongly, so that few draw calls remain.
    void add(const Shared<Texture>& texture, const Shared<Material>& material, const Quads& quads);

    // Never changed again once someone else holds it.
    std::shared_ptr<const Runs> runs() const { return runs_; }
    bool empty() const { return runs_->empty(); }

private:
    // Where the quads of a run are.
    class Areas {
    public:
        void add(const Rect& area);
        bool touch(const Rect& area) const;

    private:
        template <class F>
        static void eachBand(const Rect& area, F f);
        std::unordered_map<int, std::vector<Rect>> bands_;
    };
    size_t placeFor(const DrawRun& key, const Rect& area) const;
    void makeOwn();

    std::shared_ptr<Runs> runs_ = std::make_shared<Runs>();
    std::vector<Areas> areas_;  // of each run
};
