// What every system does alike; the rest stands in system_posix.cpp and system_windows.cpp.
#include "platform/system.h"

#include <SDL.h>

#include <cctype>

#include "base/files.h"
#include "base/text.h"

std::string system_name() { return SDL_GetPlatform(); }

void show_message_box(const std::string &text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Tovaglider", text.c_str(), nullptr);
}

#if !defined(_WIN32) && !defined(__APPLE__) && !defined(__ANDROID__)
// SDL leaves it to this program and can't tell when it is missing.
static bool has_opener() {
    const char *path = SDL_getenv("PATH");
    for (const std::string &folder : split(path ? path : "", ':'))
        if (exists(join_path(folder, "xdg-open"))) return true;
    return false;
}
#else
static bool has_opener() { return true; }
#endif

// Windows takes the path itself. An address it reads in the letters of old programs: ä or ł in it name no folder.
static std::string address_of(const std::string &path) {
    if (system_name() == "Windows") return shown_path(path);
    std::string address = "file://";
    for (const char letter : path) {
        const bool plain =
            std::isalnum(uint8_t(letter)) || std::string_view("/-_.~:").find(letter) != std::string_view::npos;
        address += plain ? std::string(1, letter) : text_format("%%%02X", int(uint8_t(letter)));
    }
    return address;
}

bool open_folder(const std::string &path, std::string *error) {
    if (!is_folder(path)) return fail(error, "There is no folder " + path);
    if (!has_opener()) return fail(error, "This system has no program that opens folders (xdg-open)");
    if (SDL_OpenURL(address_of(absolute_path(path)).c_str()) != 0) return fail(error, SDL_GetError());
    return true;
}
