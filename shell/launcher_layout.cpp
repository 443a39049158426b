// What the main screen shows, and how its tiles fill a window of any shape.
#include <algorithm>
#include <cmath>

#include "base/folders.h"
#include "base/shell_messages.h"
#include "shell/brand_header.h"
#include "shell/game_host.h"
#include "shell/launcher.h"
#include "shell/starfield.h"
#include "shell/tova_theme.h"

namespace {
constexpr float MARGIN = 16, GAP = 12;         // of the page
constexpr float TILE_W = 112, TILE_H = 104;    // least size of a tile, in shell pixels
constexpr float ART_SHAPE = 1.6f, ART_H = 55;  // title pictures: width to height, and their least height
constexpr float FRAME = 14;                    // what a tile's frame takes across
}  // namespace

void Launcher::build_page() {
    apply_scale();
    stars = &add<Starfield>(scale);
    main_page = &add<Control>();
    margins = &main_page->add<Margins>();
    column = &margins->add<Column>();
    build_top_row(*column);
    summary_line = &add_lines(*column).add<Label>("", Label::WRAP);
    area = &column->add<ScrollArea>();
    area->grow = 1;
    grid = &area->add<Grid>(4);
    grid->set_align(Align::CENTER, Align::CENTER);
    for (const LauncherGame &game : GAMES) {
        GameTile &tile = grid->add<GameTile>(game.id, game.title, game.subtitle);
        tile.focused = [this, id = std::string(game.id)] { selected_tile(id); };
        tile.chosen = [this, id = std::string(game.id)] { launch(id); };
        tiles[game.id] = &tile;
    }
    Column &lines = add_lines(*column);
    details_line = &lines.add<Label>("", Label::WRAP);
    Row &last = lines.add<Row>(gap(MARGIN));
    last.add<Label>("Move: arrows / stick   Play: Enter / A   Back: Esc / B").set_color(TovaTheme::ega(7));
    Label &log = last.add<Label>("Log: " + ShellMessages::log_path(), Label::ELLIPSIS, Align::END);
    log.set_color(TovaTheme::ega(8));
    log.grow = 1;
}

// Texts on the bare sky: no star shines through, where it would read as a full stop.
Column &Launcher::add_lines(Column &page) {
    auto &sky = page.add<CanvasBox>([](Canvas &canvas, const Rect &box) { canvas.fill_rect(box, TovaTheme::SPACE); });
    return sky.add<Column>(gap(GAP) / 2);
}

void Launcher::build_top_row(Column &page) {
    top_row = &page.add<Flow>();
    brand = &top_row->add<BrandHeader>(scale);
    brand->align_y = Align::CENTER;
    top_row->add<Space>(0.f, 0.f, 1.f);
    Row &buttons = top_row->add<Row>(gap(GAP) / 2);  // they wrap together
    button_row = &buttons;
    add_button = &buttons.add<Button>(phone ? "Import games" : "Add a folder", [this] { pick_games(); });
    if (!phone) export_button = &buttons.add<Button>("Export for Android", [this] { show_export(); });
    howto_button = &buttons.add<Button>("How to add games", [this] { show_howto(); });
    if (!on_android()) quit_button = &buttons.add<Button>("Quit", [this] { confirm_quit(); });
}

void Launcher::apply_scale() {
    const bool sized = box().w > 0;
    const int fits = sized ? TovaTheme::pixel_scale(box().w, box().h) : TovaTheme::pixel_scale(1280, 720);
    if (fits == scale) return;
    scale = fits;
    set_style(TovaTheme::build(scale));
    if (!main_page) return;
    stars->set_pixel(scale);
    brand->set_pixel(scale);
    for (const auto &[id, tile] : tiles) tile->set_scale(scale);
}

void Launcher::lay_out() {
    if (!main_page || box().w <= 0) return;
    apply_scale();
    for (const auto &[id, tile] : tiles) tile->set_scale(scale);
    margins->set_margins(gap(MARGIN), gap(MARGIN), gap(MARGIN), gap(MARGIN));
    column->set_gap(gap(GAP));
    top_row->set_gap(gap(GAP) / 2, gap(GAP) / 2);
    button_row->set_gap(gap(GAP) / 2);
    grid->set_gap(gap(GAP), gap(GAP));

    const float line = px(float(TovaTheme::line_size()) + 1);
    details_line->set_least(0, 2 * line);  // messages need them, and the tiles shouldn't jump
    const float usable = std::max(box().w - 2 * gap(MARGIN), px(TILE_W));
    const float others = top_row->least_height(usable) + 4 * line + 3.5f * gap(GAP);
    const float room = box().h - 2 * gap(MARGIN) - others - px(4);
    const auto text_height = [&](int subtitle_lines) {
        return float(2 + subtitle_lines) * (line + px(1)) + px(FRAME + 2);
    };
    const auto lay = [&](int subtitle_lines) {
        for (const auto &[id, tile] : tiles) tile->set_subtitle_lines(subtitle_lines);
        const float height = text_height(subtitle_lines);
        const float width = box().h <= box().w ? lay_grid(usable, room, height) : 0;
        return width > 0 ? width : lay_carousel(usable, room, height);
    };
    // Long subtitles get a second line, unless all games are in sight only without it.
    if (subtitles_fit(lay(1) - px(FRAME))) return;
    const bool all_in_sight = grid->column_count() < int(GAMES.size());
    lay(2);
    if (all_in_sight && grid->column_count() == int(GAMES.size())) lay(1);
}

bool Launcher::subtitles_fit(float width) const {
    return std::ranges::all_of(
        GAMES, [&](const LauncherGame &game) { return TovaTheme::font()->width(game.subtitle, scale) <= width; });
}

// The column count that gives the title pictures the most room; more columns only for a clearly larger picture. Returns
// the width of a tile, 0 when no such grid has room.
float Launcher::lay_grid(float usable, float room, float text_height) {
    const int count = int(GAMES.size());
    float best = 0;
    int columns = 0;
    for (int c = 2; c <= count; ++c) {
        const int rows = (count + c - 1) / c;
        const float by_width = ((usable - gap(GAP) * float(c - 1)) / float(c) - px(FRAME)) / ART_SHAPE;
        const float by_height = (room - gap(GAP) * float(rows - 1)) / float(rows) - text_height;
        const float art = std::min(by_width, by_height), width = std::max(px(TILE_W), ART_SHAPE * art + px(FRAME));
        if (art < px(ART_H) || float(c) * width + gap(GAP) * float(c - 1) > usable || art <= best + 0.5f) continue;
        best = art;
        columns = c;
    }
    if (!columns) return 0;
    constexpr float WIDEST = 1.3f;  // against the picture: free room beside the tiles goes to their texts
    const float art = std::floor(best), share = (usable - gap(GAP) * float(columns - 1)) / float(columns);
    const float width = std::floor(std::max(px(TILE_W), std::min(share, WIDEST * ART_SHAPE * art + px(FRAME))));
    area->set_way(ScrollArea::DOWN);
    grid->set_columns(columns);
    for (const auto &[id, tile] : tiles) {
        tile->set_least(width, art + text_height);
        tile->set_art_height(art);
    }
    return width;
}

// One row that scrolls sideways: for phones held upright, and windows too small for two rows of pictures.
float Launcher::lay_carousel(float usable, float room, float text_height) {
    float height = std::max(px(TILE_H), room), art = std::max(px(ART_H), height - text_height);
    const float share = box().h > box().w ? 0.85f : 1 / 3.2f;
    const float width = std::clamp(std::min(usable * share, ART_SHAPE * art + px(FRAME)), px(TILE_W), usable);
    art = std::min(art, (width - px(FRAME)) / ART_SHAPE);
    height = std::max(px(TILE_H), art + text_height);
    area->set_way(ScrollArea::ACROSS);
    grid->set_columns(int(GAMES.size()));
    for (const auto &[id, tile] : tiles) {
        tile->set_least(std::floor(width), std::floor(height));
        tile->set_art_height(std::floor(art));
    }
    return width;
}
