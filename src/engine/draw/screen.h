#pragma once
#include <string>

#include "engine/draw/canvas.h"
#include "engine/draw/pixels.h"

class Renderer;
struct SDL_Window;

// The one window of the program and its drawing context. Everything but pixels works without them.
class Screen {
public:
    enum class Kind {
        Window,
        Hidden,  // draws only when its picture is asked for; needs no display
        Blind,   // draws nothing at all
    };

    // Takes the next lesser kind, with a log line, when one cannot be had. Size 0: what the desktop has room for.
    static void open(Kind kind, int width, int height, const std::string& title = "");
    static void close();
    static Kind kind();

    // In pixels; follows the window.
    static int width();
    static int height();

    static Canvas& canvas();
    // Lays a material over all that the canvas holds so far.
    static void cover(const Shared<Material>& material);
    // Shows what the canvas holds. An unchanged picture costs nothing; the answer is false then.
    static bool show();
    // What the canvas holds now, shown or not.
    static Pixels picture();

    // The system may take the drawing context away at any time; show() notices it and calls this.
    static void renewContext();
    static SDL_Window* window();
    static Renderer& renderer();
};
