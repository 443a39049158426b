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
constexpr float DOTS_PER_INCH = 160;           // of a screen on which a phone's systems draw one to one
}  // namespace

void Launcher::build_page() {
    apply_scale(window_scale());
    stars = &add<Starfield>(scale);
    main_page = &add<Control>();
    margins = &main_page->add<Margins>();
    column = &margins->add<Column>();
    build_top_row(*column);
    summary_line = &add_lines(*column).add<Label>("", Label::WRAP);
    above = &column->add<Space>(0.f, 0.f, 1.f);
    area = &column->add<ScrollArea>();
    grid = &area->add<Grid>(4);
    grid->set_align(Align::CENTER, Align::CENTER);
    for (const LauncherGame &game : GAMES) {
        GameTile &tile = grid->add<GameTile>(game.id, game.title, game.subtitle);
        tile.focused = [this, id = std::string(game.id)] { selected_tile(id); };
        tile.chosen = [this, id = std::string(game.id)] { launch(id); };
        tiles[game.id] = &tile;
    }
    below = &column->add<Space>(0.f, 0.f, 1.f);
    last_lines = &add_lines(*column);
    details_room = &last_lines->add<Control>();
    details_line = &details_room->add<Label>("", Label::WRAP);
    details_line->align_y = Align::START;
    Row &last = last_lines->add<Row>(gap(MARGIN));
    hints_line = &last.add<Label>("Move: arrows / stick   Play: Enter / A   Back: Esc / B");
    hints_line->set_color(TovaTheme::ega(7));
    log_beside = &last.add<Label>("", Label::ELLIPSIS, Align::END);
    log_beside->grow = 1;
    log_below = &last_lines->add<Label>("", Label::ELLIPSIS);
    for (Label *label : {log_beside, log_below}) {
        label->set_color(TovaTheme::ega(8));
        label->resized = [this, label] {
            const std::string log = "Log: " + ShellMessages::log_path();
            label->set_text(TovaTheme::font()->elide_middle(log, scale, label->box().w));
        };
    }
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
    buttons = &top_row->add<Flow>();  // they wrap together
    buttons->align_y = Align::CENTER;
    add_button = &buttons->add<Button>(phone ? "Import games" : "Add a folder", [this] { pick_games(); });
    if (!phone) {
        export_button = &buttons->add<Button>("Export for Android", [this] { show_export(); });
        export_button->set_enabled(false);
    }
    howto_button = &buttons->add<Button>("How to add games", [this] { show_howto(); });
    if (!on_android()) quit_button = &buttons->add<Button>("Quit", [this] { confirm_quit(); });
    Button &last = quit_button ? *quit_button : *howto_button;
    add_button->set_neighbor(Event::LEFT, *add_button);  // the ends of the row don't lead down to the tiles
    last.set_neighbor(Event::RIGHT, last);
}

// ---- The size of a shell pixel

float Launcher::scale_for(float dots_per_inch, bool mobile) {
    return mobile && dots_per_inch > 0 ? std::max(1.f, dots_per_inch / DOTS_PER_INCH) : 1;
}

bool Launcher::upright() const { return box().h > box().w; }

int Launcher::window_scale() const {
    if (box().w <= 0) return TovaTheme::pixel_scale(1280, 720);
    const float dots = ui() && ui()->window ? ui()->window->density() : 0;
    return std::max(TovaTheme::page_scale(box().w, box().h), int(scale_for(dots, phone)));
}

void Launcher::apply_scale(int pixels) {
    if (pixels == scale) return;
    scale = pixels;
    set_style(TovaTheme::build(scale));
    if (!main_page) return;
    stars->set_pixel(scale);
    brand->set_pixel(scale);
}

// ---- The tiles

// All games in sight come before large pixels, as long as the texts don't shrink by more than a third.
void Launcher::lay_out() {
    if (!main_page || box().w <= 0) return;
    const int most = window_scale(), least = upright() ? most : (2 * most + 2) / 3;
    for (int pixels = most; pixels >= least; --pixels) {
        apply_scale(pixels);
        lay_lines(false);
        if (lay_grid()) return;
    }
    apply_scale(most);
    lay_lines(true);
    lay_carousel();
}

void Launcher::lay_lines(bool carousel) {
    margins->set_margins(gap(MARGIN), gap(MARGIN), gap(MARGIN), gap(MARGIN));
    column->set_gap(gap(GAP));
    last_lines->set_gap(gap(GAP) / 2);
    grid->set_gap(gap(GAP), gap(GAP));
    top_row->set_gap(gap(GAP) / 2);
    buttons->set_gap(gap(GAP) / 2);
    float wide = -gap(GAP) / 2;
    for (const auto &button : buttons->children()) wide += button->least_width() + gap(GAP) / 2;
    buttons->set_least(std::min(wide, usable()), 0);

    hints_line->set_fit(upright() ? Label::WRAP : Label::LINE);
    hints_line->set_grow(upright() ? 1 : 0);
    log_beside->set_shown(!upright());
    log_below->set_shown(upright());
    above->set_shown(carousel);  // its bar stands right below the tiles
    below->set_shown(carousel);
    area->set_grow(carousel ? 0 : 1);

    // Room for the longest text about a tile, so that nothing jumps when another one is chosen.
    size_t lines = 2;
    for (const LauncherGame &game : GAMES)
        lines = std::max(lines, TovaTheme::font()->wrap(details_of(game.id), scale, usable() + px(1)).size());
    details_room->set_least(0, px(float(std::min<size_t>(lines, 6) * (TovaTheme::line_size() + 1) - 1)));
}

float Launcher::usable() const { return std::max(box().w - 2 * gap(MARGIN), px(TILE_W)); }

// What the other parts of the page leave.
float Launcher::tile_room() const {
    float others = 2 * gap(MARGIN);
    for (const auto &part : column->children())
        if (part.get() != area && part->shown()) others += part->least_height(usable()) + gap(GAP);
    return box().h - others;
}

void Launcher::place_tiles(ScrollArea::Way way, int columns, const TileRoom &room) {
    area->set_way(way);
    grid->set_columns(columns);
    for (const auto &[id, tile] : tiles) tile->set_room(room, scale);
}

bool Launcher::subtitles_fit(float width) const {
    return std::ranges::all_of(GAMES, [&](const LauncherGame &game) {
        return TovaTheme::font()->width(game.subtitle, scale) - px(1) <= width - px(GameTile::FRAME);
    });
}

// The column count that gives the title pictures the most room; more columns only for a clearly larger picture. None
// when no such grid has room.
int Launcher::best_grid(int subtitle_lines, TileRoom &room) const {
    const int count = int(GAMES.size());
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
bool Launcher::lay_grid() {
    TileRoom room, higher;
    int columns = upright() ? 0 : best_grid(1, room);
    if (!columns) return false;
    if (!subtitles_fit(room.width))
        if (const int more = best_grid(2, higher)) columns = more, room = higher;
    place_tiles(ScrollArea::DOWN, columns, room);
    return true;
}

// One row that scrolls sideways: for phones held upright, and windows too small for two rows of pictures.
void Launcher::lay_carousel() {
    const float frame = px(GameTile::FRAME), share = upright() ? 0.85f : 1 / 3.2f;
    const auto room_for = [&](int subtitle_lines) {
        const float texts = px(GameTile::text_height(subtitle_lines));
        const float high = std::max(px(TILE_H), tile_room() - area->bar_width()),
                    art = std::max(px(ART_H), high - texts);
        const float width = std::clamp(std::min(usable() * share, ART_SHAPE * art + frame), px(TILE_W), usable());
        return TileRoom{std::floor(width), std::floor(std::min(art, (width - frame) / ART_SHAPE)), subtitle_lines};
    };
    TileRoom room = room_for(1);
    if (!subtitles_fit(room.width)) room = room_for(2);
    place_tiles(ScrollArea::ACROSS, int(GAMES.size()), room);
}
