#pragma once
#include <string>
#include <string_view>

#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/base/vector.h"
#include "engine/draw/pixels.h"

class PreparedPicture;

// A picture that can be drawn, clamped at its edges and smoothed. It is decoded and reaches the graphics memory when it
// is first drawn, and again after the drawing context was lost; without a display it only has its size and pixels.
class Texture {
public:
    // Transparent until it is filled.
    Texture(int width, int height);
    explicit Texture(Pixels pixels);
    // From a PNG or JPEG file's bytes. A broken one gives none and a log line with the name.
    static Shared<Texture> load(std::string file, std::string_view name);
    // A shipped one or "bundle/name"; none when there is neither.
    static Shared<Texture> byName(std::string_view path);
    virtual ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    Vec2 size() const { return {float(width_), float(height_)}; }
    Text name;
    // Drawn at this many screen pixels a unit, its pixels meet those of the screen; 0 if it was not made for a scale.
    float sharpScale = 0;

    // Tells that it will be drawn soon: what takes long is done beside the game. Drawing needs no preparation, but may
    // hold up its frame without.
    void prepare();
    // Whether drawing it now holds up no frame. Always without a window, where pictures are taken and nobody watches.
    bool isReady() const;
    // Once a frame of a window: hands over what was prepared, until the frame's share of time is used up.
    static void deliver();
    // Replaces the content and takes over its size; a broken file changes nothing, logs a line and gives false.
    bool fill(std::string file);
    void pixels(Pixels pixels);
    virtual Pixels pixels() const;

    static int count();  // of all that are in memory

    // For drawing only: the texture's number in the drawing context, its content up to date.
    unsigned onGpu();
    // Grows with every change of the content.
    unsigned long revision() const { return revision_; }

protected:
    void resize(int width, int height) { width_ = width, height_ = height; }
    void changed();
    // Hands the content over to the bound texture, all of it when the texture is new.
    virtual void upload(bool isNew);

private:
    std::shared_ptr<PreparedPicture> takePrepared();
    std::vector<Pixels> levels();  // of the file, for the graphics memory

    int width_, height_;
    Pixels pixels_;                            // none where file_ can give them
    std::shared_ptr<const std::string> file_;  // still compressed; none: made by the program
    std::shared_ptr<PreparedPicture> prepared_;
    unsigned id_ = 0;
    int context_ = 0;
    bool stale_ = true;
    unsigned long revision_ = 0;
};
