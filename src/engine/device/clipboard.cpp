/*
 * Writes to SDL's clipboard and keeps the text in a string of its own when that fails; reading
 * falls back to this string when SDL has no video or no text.
 */
#include "engine/device/clipboard.h"

#include <SDL.h>

#include "engine/base/reset.h"

static std::string own;
static const ResetStep reset([] { own.clear(); });

void Clipboard::text(const std::string& text) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) || SDL_SetClipboardText(text.c_str()) != 0) own = text;
}

std::string Clipboard::text() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return own;
    char* const text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    return copy.empty() ? own : copy;
}
