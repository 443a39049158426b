// The main screen's first page: the sign and the buttons, a tile for each game, and lines about what was found.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "platform/ui/controls.h"
#include "shell/game_tile.h"
#include "shell/library/game_library.h"

class BrandHeader;

class TilesPage : public Control {
public:
    explicit TilesPage(const GameLibrary &library);

    // tiles_page.cpp
    Button &add_button(const std::string &text, std::function<void()> pressed);  // at the end of the top row
    void set_notes(std::string text);                                            // stand below what a search found
    void refresh();                                                              // the library has changed
    GameTile &tile(const std::string &id) { return *tiles.at(id); }
    std::string summary() const { return notes.empty() ? library.summary() : library.summary() + "\n" + notes; }
    std::string details() const { return details_of(selected); }
    const std::string &selected_game() const { return selected; }
    std::function<void(const std::string &id)> chosen;

    // tiles_layout.cpp: how it fills a window of any shape. `rescaled` hands the size of a shell pixel on.
    void fit(float window_w, float window_h, int least_scale);
    std::function<void(int scale)> rescaled;
    static constexpr float MARGIN = 16, GAP = 12;
    static constexpr size_t MOST_NOTES = 5, MOST_DETAILS = 3, MOST_UPRIGHT = 6;  // lines

private:
    void build_top_row(Column &page);
    Control &add_sky(Column &page);
    void build_last_lines(Column &page);
    std::string details_of(const std::string &id) const;
    void update_hints();
    void update_details();

    void lay_out();
    void lay_lines(bool carousel);
    void lay_top_row();
    float width_of_buttons(int lines) const;
    bool lay_grid();
    void lay_carousel();
    int best_grid(int subtitle_lines, TileRoom &room) const;
    void place_tiles(ScrollArea::Way way, int columns, const TileRoom &room);
    bool subtitles_fit(float width) const;
    size_t most_details() const { return upright() ? MOST_UPRIGHT : MOST_DETAILS; }
    size_t count_lines(const std::string &text) const;
    std::string fit_text(const std::string &text, size_t most_lines) const;
    void apply_scale(int pixels);
    bool upright() const { return window_h > window_w; }
    float usable() const;
    float tile_room() const;
    float px(float units) const { return units * float(scale); }
    float gap(float units) const { return units * std::max(1.f, float(scale) / 2); }  // distances grow with the pixels

    const GameLibrary &library;
    std::string selected = KNOWN_GAMES.front().id, notes;
    float window_w = 0, window_h = 0;
    int scale = 0, least_scale = 1;

    std::map<std::string, GameTile *> tiles;
    BrandHeader *brand = nullptr;
    ScrollArea *area = nullptr;
    Grid *grid = nullptr;
    Margins *margins = nullptr;
    Column *column = nullptr, *last_lines = nullptr;
    Row *last_row = nullptr;
    Control *above = nullptr, *below = nullptr, *details_room = nullptr;
    Column *sign = nullptr;
    Flow *top_row = nullptr, *buttons = nullptr;
    Label *summary_line = nullptr, *notes_line = nullptr, *details_line = nullptr, *hints_line = nullptr;
    Label *log_beside = nullptr, *log_below = nullptr;  // the same line, in a wide window and in a narrow one
};
