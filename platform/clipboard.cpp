/*
 * Copies text between the program and SDL's clipboard; SDL's own buffer is freed once its text is
 * copied out.
 */
#include "platform/clipboard.h"

#include <SDL.h>

std::string clipboard_text() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return "";
    char *const text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void set_clipboard_text(const std::string &text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}
