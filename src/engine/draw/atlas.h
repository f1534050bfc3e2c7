#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/list.h"
#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/base/vector.h"
#include "engine/draw/texture.h"

// The edges that keep their size when a sprite is stretched, in pixels.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;

    bool empty() const { return left == 0 && bottom == 0 && right == 0 && top == 0; }
    friend bool operator==(const Border&, const Border&) = default;
};

// A named part of an atlas; the rectangle is in pixels counted from the texture's upper left corner.
struct Sprite {
    Text name;
    Rect rect;
    Border border;
};

// One texture that holds many sprites, in a fixed order.
class Atlas {
public:
    Atlas(Shared<Texture> texture, List<Sprite> sprites);
    // From a picture's bytes and its table, {"sprites":[{"name":"panel","x":0,"y":0,"w":64,"h":64,
    // "border":[left,bottom,right,top]}]}, where the border may be missing. A broken one gives none and a log line.
    static Shared<Atlas> load(std::string picture, const std::string& table, std::string_view name);
    static Shared<Atlas> load(const Shared<Texture>& texture, const std::string& table, std::string_view name);
    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<Atlas> byName(std::string_view path);

    const Shared<Texture>& texture() const { return texture_; }
    void prepare() { texture_->prepare(); }
    const List<Sprite>& sprites() const { return sprites_; }
    // Valid as long as the atlas; nullptr for an unknown name.
    const Sprite* find(std::string_view name) const;

    Text name;

private:
    Shared<Texture> texture_;
    List<Sprite> sprites_;
    std::unordered_map<std::string_view, const Sprite*> byName_;
};
