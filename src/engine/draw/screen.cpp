/*
 * Owns the window, its OpenGL ES context and the canvas shown in it, kept together in one State.
 * open() tries a visible window, then a hidden one, and ends with none if both fail. show() and
 * picture() first replace a context reported lost, then hand the canvas to the Renderer. Each new
 * context gets a fresh number in Gpu::context, by which textures tell whether their GPU names
 * still hold; 0 means there is no context.
 */
#include "engine/draw/screen.h"

#include <GLES2/gl2.h>
#include <SDL.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#define LEAKS_OF_DRIVERS_ALLOWED
#endif
#endif

namespace {
struct State {
    Screen::Kind kind = Screen::Kind::Blind;
    int width = 0, height = 0;
    // Set when open() got no usable size; a visible window is then fitted to the desktop.
    bool hasFreeSize = false;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<Renderer> renderer;
    Canvas canvas;
    bool exposed = false;  // the window lost what it showed
    bool contextLost = false;
};
// Never freed: at the end of the process the driver may be gone before it.
State& state = *new State;

// Graphics drivers keep memory until the end of the process.
struct AllowLeaks {
#ifdef LEAKS_OF_DRIVERS_ALLOWED
    AllowLeaks() { __lsan_disable(); }
    ~AllowLeaks() { __lsan_enable(); }
#else
    // A constructor of its own keeps compilers from reporting the guard as an unused variable.
    AllowLeaks() {}
#endif
};

// An event watch runs while an event is being added, possibly on another thread, so it just sets
// flags for show() and canDraw() to act on. SDL ignores what a watch returns.
int SDLCALL noteLoss(void*, SDL_Event* event) {
    if (event->type == SDL_WINDOWEVENT &&
        (event->window.event == SDL_WINDOWEVENT_EXPOSED || event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED))
        state.exposed = true;
    if (event->type == SDL_RENDER_DEVICE_RESET) state.contextLost = true;
    return 1;
}

void makeContext() {
    static int contexts = 0;
    state.context = SDL_GL_CreateContext(state.window);
    if (!state.context) throw GameError(SDL_GetError());
    // Counting up before use keeps 0 free for "no context" and gives a renewed context a number
    // that older textures do not hold.
    Gpu::context = ++contexts;
    state.renderer = std::make_unique<Renderer>();
}

void dropContext() {
    // The renderer goes first, because its destructor deletes buffers, textures and programs and
    // needs the context for that. With the number at 0 afterwards, textures that outlive the
    // context skip their own GL calls.
    state.renderer = nullptr;
    if (state.context) SDL_GL_DeleteContext(state.context);
    state.context = nullptr;
    Gpu::context = 0;
}

void closeWindow() {
    dropContext();
    if (state.window) SDL_DestroyWindow(state.window);
    state.window = nullptr;
}

// The driver stays loaded from one window to the next: loading it is slow, and it leaks when it goes.
void startVideo(bool hidden) {
    static bool isHidden = false;
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        if (isHidden == hidden) return;
        // SDL picks the driver when video starts, so changing between hidden and visible needs a
        // restart of the subsystem.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    isHidden = hidden;
    if (hidden)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    else
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or long compositions come in pieces
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw GameError(SDL_GetError());
    SDL_StopTextInput();  // or input methods take the keys of a game in which nobody types
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_LoadLibrary(nullptr);
    // Removing the watch before adding it keeps a single registration when video is started again.
    SDL_DelEventWatch(noteLoss, nullptr);
    SDL_AddEventWatch(noteLoss, nullptr);
    // The static makes this register once. Textures destroyed after the handler has run find no
    // context and leave the driver alone.
    static const int atEnd = std::atexit([] { Gpu::context = 0; });
    (void)atEnd;
}

// The largest one of the usual shape, with its title bar.
void fitDesktop() {
    constexpr int kTitleBar = 40;
    SDL_Rect room;
    // On failure the 1600 x 900 set by open() stays.
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
    // With 1920 x 1040 usable, 1000 rows remain under the title bar: the width is min(1920, 1777)
    // = 1777 and the height 1777 * 9 / 16 = 999, in whole numbers.
    state.width = std::min(room.w, (room.h - kTitleBar) * 16 / 9);
    state.height = state.width * 9 / 16;
}

void openWindow(Screen::Kind kind, const std::string& title) {
    const AllowLeaks allowed;
    const bool hidden = kind == Screen::Kind::Hidden;
    startVideo(hidden);
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // SDL may settle for a driver that shows nothing; throwing here lets open() go on to the
    // hidden kind.
    if (!hidden && (driver == "offscreen" || driver == "dummy")) throw GameError("there is no display");
    if (state.hasFreeSize && !hidden) fitDesktop();
    const Uint32 flags = SDL_WINDOW_OPENGL | (hidden ? 0 : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    state.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, state.width,
                                    state.height, flags);
    if (!state.window) throw GameError(SDL_GetError());
    makeContext();
    SDL_GL_SetSwapInterval(hidden ? 0 : 1);
}

bool tryToOpen(Screen::Kind kind, const std::string& title) {
    try {
        openWindow(kind, title);
        return true;
    } catch (const GameError& e) {
        logWarning(std::string(kind == Screen::Kind::Window ? "no window, going on without: "
                                                            : "no pictures, going on without: ") +
                   e.what());
        // openWindow() may have thrown with the window already made, so whatever exists is taken
        // down before the next attempt.
        closeWindow();
        return false;
    }
}

bool canDraw() {
    // The context is replaced here, at the next drawing, and not inside the event watch that
    // noticed the loss.
    if (state.contextLost) Screen::renewContext();
    return Gpu::context != 0;
}
}  // namespace

void Screen::open(Kind kind, int width, int height, const std::string& title) {
    close();
    state.hasFreeSize = width <= 0 || height <= 0;
    state.width = state.hasFreeSize ? 1600 : width;
    state.height = state.hasFreeSize ? 900 : height;
    // The second test sees the kind changed by the first: a Window that fails becomes Hidden, and
    // if that fails too, Blind.
    if (kind == Kind::Window && !tryToOpen(kind, title)) kind = Kind::Hidden;
    if (kind == Kind::Hidden && !tryToOpen(kind, title)) kind = Kind::Blind;
    state.kind = kind;
}

void Screen::close() {
    closeWindow();
    state.canvas = {};
    state.kind = Kind::Blind;
}

Screen::Kind Screen::kind() { return state.kind; }
SDL_Window* Screen::window() { return state.window; }
Canvas& Screen::canvas() { return state.canvas; }

void Screen::cover(const Shared<Material>& material) {
    Quads quads;
    // One white quad over the whole picture, drawn without a texture, so the look comes from the
    // material alone.
    quads.add({0, 0, float(width()), float(height())}, {0, 0, 1, 1}, kWhite);
    DrawList list;
    list.add(nullptr, material, quads);
    state.canvas.draw(list, {});
}

Renderer& Screen::renderer() {
    if (!state.renderer) raiseNone("drawing context");
    return *state.renderer;
}

int Screen::width() {
    // On high-density displays the drawable has more pixels than the window's nominal size.
    // Without a window the last known size is kept.
    if (state.window) SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    return state.width;
}
// Calling width() first refreshes both numbers.
int Screen::height() { return width(), state.height; }

bool Screen::show() {
    if (!canDraw()) return false;
    constexpr Uint32 kUnseen = SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED;
    // This must come before takeChange(): a change made while the window is minimized stays noted
    // and is shown once it returns.
    if (state.kind == Kind::Window && (SDL_GetWindowFlags(state.window) & kUnseen)) return false;
    const bool changed = state.canvas.takeChange();
    if (!changed && !state.exposed) return false;
    state.exposed = false;
    // Nothing is drawn for a hidden window, yet the change counts as shown; picture() draws on
    // request.
    if (state.kind == Kind::Hidden) return true;
    state.renderer->draw(state.canvas, width(), height(), 0, Renderer::Rows::FromBottom);
    SDL_GL_SwapWindow(state.window);
    return true;
}

Pixels Screen::picture() {
    Pixels pixels(width(), height());
    // Without a context the answer is a picture of the right size filled with zeros.
    if (!canDraw()) return pixels;
    state.renderer->draw(state.canvas, pixels.width, pixels.height, 0, Renderer::Rows::FromBottom);
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    // The screen counts as opaque, whatever alpha the blending left behind.
    for (size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;
    // glReadPixels delivers the bottom row first, while Pixels starts at the top.
    pixels.flip();
    return pixels;
}

void Screen::renewContext() {
    // Cleared first, so a loss reported while the new context is being made is not forgotten.
    state.contextLost = false;
    if (!state.window) return;
    const AllowLeaks allowed;
    dropContext();
    makeContext();
}
