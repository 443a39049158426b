// "How to add games": where the program looks for them, and what it needs of each. Opened from a tile, it begins with
// that game.
#pragma once

#include <string>
#include <vector>

#include "shell/look/launcher_page.h"

class GameLibrary;

class HowtoPage : public LauncherPage {
public:
    HowtoPage(const GameLibrary &library, const std::string &id, bool phone) : library(library), id(id), phone(phone) {}
    void open() override;

private:
    struct Line {
        bool heading;
        std::string text;
    };
    std::vector<Line> about_the_game() const;
    std::vector<Line> lines() const;

    const GameLibrary &library;
    const std::string id;  // "": no game in particular
    const bool phone;
};
