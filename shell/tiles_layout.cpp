// How the tiles and the lines around them fill a window of any shape.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "shell/brand_header.h"
#include "shell/look/tova_theme.h"
#include "shell/tiles_page.h"

namespace {
constexpr float TILE_W = 112, TILE_H = 104;    // least size of a tile, in shell pixels
constexpr float ART_SHAPE = 1.6f, ART_H = 55;  // title pictures: width to height, and their least height
}  // namespace

void TilesPage::fit(float w, float h, int least) {
    window_w = w, window_h = h, least_scale = least;
    lay_out();
}

void TilesPage::apply_scale(int pixels) {
    if (pixels == scale) return;
    scale = pixels;
    brand->set_pixel(scale);
    if (rescaled) rescaled(scale);
}

// All games in sight come before large pixels, as long as the texts don't shrink by more than a third. Else they stand
// in one row, unless even that would make the page higher than its window.
void TilesPage::lay_out() {
    if (window_w <= 0) return;
    const int most = std::max(TovaTheme::page_scale(window_w, window_h), least_scale), least = (2 * most + 2) / 3;
    const auto grid_fits = [this](int pixels) {
        apply_scale(pixels);
        lay_lines(false);
        return lay_grid();
    };
    for (int pixels = most; !upright() && pixels >= least; --pixels)
        if (grid_fits(pixels)) return;
    for (int pixels = most;; --pixels) {
        if (pixels < least && grid_fits(pixels)) return;
        apply_scale(pixels);
        lay_lines(true);
        if (pixels == 1 || tile_room() >= px(TILE_H) + area->bar_width()) return lay_carousel();
    }
}

// The narrowest that a block of so many lines of buttons can be.
float TilesPage::width_of_buttons(int lines) const {
    const float apart = gap(GAP) / 2;
    std::vector<float> sizes;
    for (const auto &button : buttons->children()) sizes.push_back(button->least_width());
    const auto lines_at = [&](float width) {
        int count = 1;
        float x = -apart;
        for (const float size : sizes) {
            if (x + apart + size > width && x > 0) ++count, x = -apart;
            x += apart + size;
        }
        return count;
    };
    float narrowest = 0;
    for (size_t first = 0; first < sizes.size(); ++first) {  // a block is as wide as one of its lines
        float width = -apart;
        for (size_t i = first; i < sizes.size(); ++i) {
            width += apart + sizes[i];
            if ((!narrowest || width < narrowest) && lines_at(width) <= lines &&
                width >= *std::ranges::max_element(sizes))
                narrowest = width;
        }
    }
    return narrowest;
}

// Beside the sign, on as few lines as that takes; in a narrow window below it.
void TilesPage::lay_top_row() {
    top_row->set_gap(gap(GAP), gap(GAP) / 2);
    sign->set_gap(gap(8));
    buttons->set_gap(gap(GAP) / 2);
    constexpr int MOST_LINES = 3;
    const float beside = usable() - brand->least_width() - gap(GAP);
    int lines = 1;
    while (lines < MOST_LINES && width_of_buttons(lines) > beside) ++lines;
    if (width_of_buttons(lines) > beside)
        for (lines = 1; lines < int(buttons->children().size()) && width_of_buttons(lines) > usable();) ++lines;
    buttons->set_least(width_of_buttons(lines), 0);

    // What was found stands below the sign, or on a line of its own where that takes less room.
    const std::string &found = library.summary();
    const float room = usable() - width_of_buttons(lines) - gap(GAP);
    const bool apart = lines == 1 && TovaTheme::font()->width(found, scale) > room;
    summary_line->set_text(apart ? "" : found);
    summary_line->parent()->set_shown(!apart);
    const std::string below = apart ? summary() : notes;
    notes_line->set_text(fit_text(below, MOST_NOTES));
    notes_line->tooltip = count_lines(below) > MOST_NOTES ? below : "";
    notes_line->parent()->set_shown(!below.empty());
}

void TilesPage::lay_lines(bool carousel) {
    margins->set_margins(gap(MARGIN), gap(MARGIN), gap(MARGIN), gap(MARGIN));
    column->set_gap(gap(GAP));
    last_lines->set_gap(gap(GAP) / 2);
    last_row->set_gap(gap(MARGIN));
    grid->set_gap(gap(GAP), gap(GAP));
    lay_top_row();

    hints_line->set_fit(upright() ? Label::WRAP : Label::LINE);
    hints_line->set_grow(upright() ? 1 : 0);
    log_beside->set_shown(!upright());
    log_below->set_shown(upright());
    above->set_shown(carousel);  // its bar stands right below the tiles
    below->set_shown(carousel);
    area->set_grow(carousel ? 0 : 1);

    // Room for the longest text about a tile, so that nothing jumps when another one is chosen. What is cut off stands on
    // the page that such a tile opens; one that plays its game instead has it as a tooltip.
    size_t lines = 2;
    for (const auto &[id, tile] : tiles) {
        const size_t needed = count_lines(details_of(id));
        lines = std::max(lines, std::min(needed, most_details()));
        tile->tooltip = library.game(id).playable() && needed > most_details() ? details_of(id) : "";
    }
    details_room->set_least(0, px(float(lines * size_t(TovaTheme::line_size() + 1) - 1)));
    update_details();
}

size_t TilesPage::count_lines(const std::string &text) const {
    return TovaTheme::font()->wrap(text, scale, usable() + px(1)).size();
}

std::string TilesPage::fit_text(const std::string &text, size_t most) const {
    return join(TovaTheme::font()->wrap(text, scale, usable() + px(1), most), "\n");
}

float TilesPage::usable() const { return std::max(window_w - 2 * gap(MARGIN), px(TILE_W)); }

// What the other parts of the page leave.
float TilesPage::tile_room() const {
    float others = 2 * gap(MARGIN);
    for (const auto &part : column->children())
        if (part.get() != area && part->shown()) others += part->least_height(usable()) + gap(GAP);
    return window_h - others;
}

void TilesPage::place_tiles(ScrollArea::Way way, int columns, const TileRoom &room) {
    area->set_way(way);
    grid->set_columns(columns);
    for (const auto &[id, tile] : tiles) tile->set_room(room, scale);
}

bool TilesPage::subtitles_fit(float width) const {
    return std::ranges::all_of(KNOWN_GAMES, [&](const KnownGame &game) {
        return TovaTheme::font()->width(game.subtitle, scale) - px(1) <= width - px(GameTile::FRAME);
    });
}

// The column count that gives the title pictures the most room; more columns only for a clearly larger picture. None
// when no such grid has room.
int TilesPage::best_grid(int subtitle_lines, TileRoom &room) const {
    const int count = int(tiles.size());
    const float frame = px(GameTile::FRAME), texts = px(GameTile::text_height(subtitle_lines));
    const float wide = usable(), high = tile_room();
    float best = 0;
    int columns = 0;
    for (int c = 2; c <= count; ++c) {
        const int rows = (count + c - 1) / c;
        const float share = std::floor((wide - gap(GAP) * float(c - 1)) / float(c));
        const float by_height = (high - gap(GAP) * float(rows - 1)) / float(rows) - texts;
        const float art = std::min((share - frame) / ART_SHAPE, by_height);
        if (art < px(ART_H) || share < px(TILE_W) || art <= best + 0.5f) continue;
        best = art;
        columns = c;
        constexpr float WIDEST = 1.6f;  // against the picture: free room beside the tiles goes to their texts
        const float width = std::max(px(TILE_W), std::min(share, WIDEST * ART_SHAPE * art + frame));
        room = {std::floor(width), std::floor(art), subtitle_lines};
    }
    return columns;
}

// Long subtitles get a second line, unless all games are in sight only without it.
bool TilesPage::lay_grid() {
    TileRoom room, higher;
    int columns = upright() ? 0 : best_grid(1, room);
    if (!columns) return false;
    if (!subtitles_fit(room.width))
        if (const int more = best_grid(2, higher)) columns = more, room = higher;
    place_tiles(ScrollArea::DOWN, columns, room);
    return true;
}

// One row that scrolls sideways: for phones held upright, and windows too small for two rows of pictures.
void TilesPage::lay_carousel() {
    const float frame = px(GameTile::FRAME), share = upright() ? 0.85f : 1 / 3.2f;
    const auto room_for = [&](int subtitle_lines) {
        const float texts = px(GameTile::text_height(subtitle_lines));
        const float high = std::max(px(TILE_H), tile_room() - area->bar_width()),
                    art = std::max(px(ART_H), high - texts);
        const float width = std::clamp(std::min(usable() * share, ART_SHAPE * art + frame), px(TILE_W), usable());
        return TileRoom{std::floor(width), std::floor(std::min(art, (width - frame) / ART_SHAPE)), subtitle_lines};
    };
    TileRoom room = room_for(1);
    const bool has_room = tile_room() - area->bar_width() >= px(ART_H + GameTile::text_height(2));
    if (has_room && !subtitles_fit(room.width)) room = room_for(2);
    place_tiles(ScrollArea::ACROSS, int(tiles.size()), room);
}
