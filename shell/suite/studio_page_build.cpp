// The categories, the grid of sprites and the buttons.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/suite/studio_page.h"

constexpr float CATEGORIES_W = 88, MOST_CATEGORIES_W = 126;  // shell pixels

// The order counts. lead_focus needs the category buttons and the Back button, fill_grid hands
// focus to buttons that must exist, and fill_inspector comes last because it looks for the tile of
// the picked picture.
void StudioPage::build() {
    Column &page = add_page();
    add_game_row(page, "Asset Studio");
    Row &lists = page.add<Row>(px(4));
    lists.grow = 1;
    build_categories(lists);
    build_grid(lists);
    // In a wide window the inspector stands beside the grid, otherwise below it.
    build_inspector(wide() ? static_cast<Control &>(lists) : page);
    add_message_line(page);
    build_buttons(page);
    page.add<Label>("Drop a PNG on the window to replace the picked picture (several named as pictures replace each).",
                    Label::WRAP)
        .set_color(TovaTheme::ega(7));
    lead_focus();
    fill_grid();
    fill_inspector();
}

// ---- Categories

// Buttons as low as lines of text, so that many are in sight.
static StylePtr list_style(const Style &page) {
    // A copy, so that the changes stay within this list and the page's style is untouched.
    const auto style = std::make_shared<Style>(page);
    const float content = 3 * float(page.scale);
    for (NinePatch *frame : {&style->button.rest, &style->button.hover, &style->button.pressed}) *frame = {};
    style->button.on = page.field.rest;
    style->button.focus = page.field.focus;
    // Has to follow the loop, which empties this frame and would take the inset with it.
    style->button.rest.content = content;
    return style;
}

void StudioPage::build_categories(Control &parent) {
    category_buttons.clear();
    ScrollArea &area = parent.add<ScrollArea>();
    area.set_style(list_style(style()));
    Column &column = area.add<Column>();
    float widest = px(CATEGORIES_W);
    // Without a studio no button is made; the methods that use the list have to expect it empty.
    for (size_t i = 0; studio && i < studio->categories.size(); ++i) {
        const SpriteCategory &one = studio->categories[i];
        const bool creature = one.kind == SpriteCategory::CREATURE;
        // The heading goes before a creature that follows another kind or opens the list, so a run
        // of creatures gets one heading.
        if (creature && (i == 0 || studio->categories[i - 1].kind != SpriteCategory::CREATURE))
            column.add<Margins>(px(3), px(4), 0.f, px(1)).add<Label>("Creatures").set_color(TovaTheme::ega(7));
        // The button shows its category as soon as it has the focus. Pressing it goes on into the
        // grid, if there is a tile to go to.
        Button &button = column.add<Button>(one.label, [this, i] {
            show_category(int(i));
            if (!grid->children().empty()) ui()->focus_first(*grid);
        });
        // Measured before ellipsis is set, so the width is that of the whole label.
        widest = std::max(widest, button.least_width() + area.bar_width());
        button.left_aligned = button.ellipsis = true;
        button.tooltip = text_format("%s: %d pictures", one.label, one.sprites.size());
        button.focused = [this, i] { show_category(int(i)); };
        category_buttons.push_back(&button);
    }
    // The list is as wide as its longest label, but from 88 to 126 shell pixels; longer labels are
    // cut and can be read in the tooltip.
    area.set_least(std::min(widest, px(MOST_CATEGORIES_W)), 0);
}

// ---- The grid

void StudioPage::build_grid(Control &parent) {
    grid_area = &parent.add<ScrollArea>();
    grid_area->grow = 1;
    grid = &grid_area->add<Grid>(1, px(2));
    grid->align_y = Align::START;
    // The number of columns depends on the width, which can change without the grid being filled
    // again.
    grid_area->resized = [this] { fit_columns(); };
}

// Twice as large in a window of many shell pixels, where the smallest would be lost.
int StudioPage::tile_times() const { return wide() && box().h >= px(500) ? 2 : 1; }

void StudioPage::fill_grid() {
    grid->clear();
    // The map points into the grid just cleared, so it can't outlive it.
    tiles.clear();
    if (!studio || studio->categories.empty()) return;
    for (size_t i = 0; i < category_buttons.size(); ++i) {
        category_buttons[i]->set_on(int(i) == category);
        category_buttons[i]->set_color(TovaTheme::ega(int(i) == category ? 14 : 15));
    }
    Button &shown = *category_buttons[size_t(category)];
    for (const std::string &name : studio->categories[size_t(category)].sprites) {
        SpriteTile &tile = grid->add<SpriteTile>(tile_times(), [this, name] {
            pick(name);
            replace_button->grab_focus();
        });
        tile.grow = 1;
        // Moving the focus through the grid is enough to pick; a press also leads on to the
        // Replace button.
        tile.focused = [this, name] { pick(name); };
        // The map is still empty at the first tile, which makes that one the way in from the
        // category.
        if (tiles.empty()) shown.set_neighbor(Event::RIGHT, tile);
        // Has to come before fill_tile, which finds the tile by its name in this map.
        tiles[name] = &tile;
        fill_tile(name);
        tile.set_picked(name == picked);
    }
    // Comes after the loop, as it sets the way to the left for the tiles that are there.
    fit_columns();
    grid_area->scroll_to(0);
}

void StudioPage::fit_columns() {
    const float room = grid_area->box().w - grid_area->bar_width();
    // One gap is added to the room because the last column needs none after it. At a scale of 1,
    // tiles of 66 and a room of 340 give 342 / 68, so 5 columns, which take 338. A room too narrow
    // for one tile still gets one column.
    const int columns = std::max(1, int((room + px(2)) / px(SpriteTile::width(tile_times()) + 2)));
    grid->set_columns(columns);
    if (category_buttons.empty()) return;
    int at = 0;
    for (const auto &tile : grid->children()) {
        if (!tile->shown()) continue;
        // A tile that began a row before may now stand inside one, so old ways to the left are
        // cleared first. With 5 columns, tiles 0, 5 and 10 lead back to the category.
        tile->clear_neighbor(Event::LEFT);
        if (at++ % columns == 0) tile->set_neighbor(Event::LEFT, *category_buttons[size_t(category)]);
    }
}

void StudioPage::fill_tile(const std::string &name) {
    const ImageRecord &sprite = studio->sprites.at(name);
    const auto by = studio->replaced.find(name);
    const bool replaced = by != studio->replaced.end();
    const auto [at, animation] = studio->frames_of(name);
    std::string size = text_format("%dx%d", sprite.w, sprite.h);
    // The place is counted from 0 and shown from 1: the second of four frames reads "16x32 2/4". A
    // picture that stands alone shows its size only.
    if (animation.size() > 1) size += text_format(" %d/%d", at + 1, animation.size());
    SpriteTile &tile = *tiles.at(name);
    // The size given is the one in the game, even for a larger picture from a pack, so replaced
    // tiles keep their scale.
    tile.show_sprite(sprite_frame(studio->shown(name), sprite.w, sprite.h), AssetStudio::base(name), size, replaced);
    tile.tooltip = replaced ? text_format("%s (replaced by %s)", name, by->second.pack) : name;
}

// ---- Buttons, and the way of the focus

void StudioPage::build_buttons(Column &page) {
    Flow &row = page.add<Flow>(px(4));
    back_button = &row.add<Button>("Back", [this] { leave(); });
    row.add<Button>("Asset packs", [this] {
        if (packs_wanted) packs_wanted();
    });
    // Without a studio there is no pack to export, and the button is disabled.
    row.add<Button>("Export my pack...", [this] { share(AssetStudio::MY_PACK); }).set_enabled(studio != nullptr);
    row.add<Button>("Bring in a pack...", [this] { choose_pack(pictures_folder()); });
    for (const auto &button : row.children()) button->grow = 1;
}

// Ties the categories into one chain: up from the first leads to the control before the list, down
// from the last to Back. An empty list leaves the ways as they are.
void StudioPage::lead_focus() {
    for (size_t i = 0; i < category_buttons.size(); ++i) {
        Button &above = i == 0 ? *before : *category_buttons[i - 1];
        Button &below = i + 1 == category_buttons.size() ? *back_button : *category_buttons[i + 1];
        category_buttons[i]->set_neighbor(Event::UP, above);
        category_buttons[i]->set_neighbor(Event::DOWN, below);
    }
}
