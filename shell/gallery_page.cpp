/*
 * Shows the toolkit's controls on one scrolling page, each answering in a status line at the
 * bottom. The page is built when its size gives a new pixel scale, and torn down and rebuilt when
 * that scale changes, so nothing the player set on it outlasts such a change. Each section
 * function adds a titled panel to a grid and fills it. Their handlers report through say(), which
 * needs the status label that build() makes.
 */
#include "shell/gallery_page.h"

#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "games/releases/known_games.h"
#include "platform/ui/ui.h"
#include "shell/brand_header.h"
#include "shell/look/starfield.h"
#include "shell/look/tova_theme.h"

GalleryPage::GalleryPage(bool sky) : sky(sky) {
    resized = [this] { follow_size(); };
}

// Runs on each resize but rebuilds only for a new scale. Since scale starts at 0, the first fit
// other than 0 builds the page.
void GalleryPage::follow_size() {
    const int fits = TovaTheme::pixel_scale(box().w, box().h);
    if (fits == scale) return;
    // Set before build(), because px() multiplies by it: at scale 2, px(8) is 16 screen pixels.
    scale = fits;
    set_style(TovaTheme::build(scale));
    clear();
    build();
}

void GalleryPage::say(const std::string &what) { status->set_text(what); }

void GalleryPage::build() {
    if (sky) add<Starfield>(scale);
    auto &page = add<Margins>(px(8)).add<Column>(px(5));
    auto &top = page.add<Flow>(px(5));
    if (sky) top.add<BrandHeader>(scale).align_y = Align::CENTER;
    top.add<Space>(0.f, 0.f, 1.f);
    auto &first = top.add<Button>("Ask me", [this] { ask(); });
    top.add<Button>("Quit", [this] {
        // Without a window the button does nothing.
        if (ui()->window) ui()->window->quit();
    });

    auto &area = page.add<ScrollArea>();
    area.grow = 1;
    // Three columns when the width is more than 1.2 times the height: 1280 by 800 passes 960 and
    // gets three, 800 by 800 gets two.
    auto &sections = area.add<Grid>(box().w > 1.2f * box().h ? 3 : 2, px(4));
    sections.align_y = Align::START;
    buttons(sections);
    switches(sections);
    list(sections);
    texts(sections);
    colors(sections);
    reading(sections);

    // clear() removed the label of the last build, so status must point to the new one before any
    // handler made above calls say().
    status = &page.add<Label>("Every control in one place.", Label::ELLIPSIS);
    status->set_color(TovaTheme::ega(10));
    page.add<Label>("Move: arrows / stick   Press: Enter / A   Back: Esc / B", Label::ELLIPSIS)
        .set_color(TovaTheme::ega(7));
    first.grab_focus();
}

// Returns the column inside the panel, not the panel, so that callers add their controls below the
// title.
Column &GalleryPage::section(Control &parent, const std::string &title) {
    auto &panel = parent.add<Panel>();
    panel.grow = 1;
    auto &column = panel.add<Column>(px(3));
    column.add<Label>(title).set_color(TovaTheme::ega(14));
    return column;
}

void GalleryPage::ask() {
    Layer &layer = ui()->open_layer();
    // The layer gets a style of its own, built for the same scale as the page.
    layer.set_style(TovaTheme::build(scale));
    auto &column = layer.add<Panel>().add<Margins>(px(6)).add<Column>(px(8));
    column.add<Label>("Is this a question?", Label::LINE, Align::CENTER);
    auto &answers = column.add<Row>(px(8), Align::CENTER);
    // Makes a handler that closes the layer and then reports the text. The text is kept as a bare
    // pointer, so pass only string literals, which last as long as the program.
    const auto answer = [this, &layer](const char *text) {
        return [this, &layer, text] {
            layer.close();
            say(text);
        };
    };
    auto &yes = answers.add<Button>("Yes", answer("It was one."));
    auto &no = answers.add<Button>("No", answer("It was none, then."));
    // Both buttons get the width of the wider one plus px(8): with 30 and 24 at scale 2 that is 30
    // + 16 = 46 each.
    const float wide = std::max(yes.least_width(), no.least_width()) + px(8);
    yes.set_least(wide, 0), no.set_least(wide, 0);
    // Leaving the question without a button goes the same way as the answers, so the layer is
    // closed and the status line changes here too.
    layer.canceled = answer("No answer.");
    no.grab_focus();
}

void GalleryPage::buttons(Control &parent) {
    Column &column = section(parent, "Buttons");
    auto &row = column.add<Row>(px(3));
    auto &plain = row.add<Button>("Press", [this] { say("Pressed."); });
    plain.tooltip = "A tooltip says what a button does.";
    auto &toggle = row.add<Button>("Stay");
    toggle.toggles = true;
    toggle.toggled = [this](bool on) { say(on ? "It stays down." : "Up again."); };
    row.add<Button>("Off").set_enabled(false);
    // Must follow the last add to the row, as it sets only the children that are there by now.
    for (const auto &child : row.children()) child->grow = 1;
    auto &folder = column.add<Button>("Left, with a picture", [this] { say("Left."); });
    folder.left_aligned = folder.ellipsis = true;
    folder.set_icon(TovaTheme::folder_icon());
    auto &cut = column.add<Button>("A text that is longer than its button", [this] { say("Cut short."); });
    cut.ellipsis = true;
    // The tooltip carries the whole text, which the button itself cuts off.
    cut.tooltip = cut.text();
}

void GalleryPage::switches(Control &parent) {
    Column &column = section(parent, "Switches and sliders");
    column.add<Switch>("Smooth motion", true, [this](bool on) { say(on ? "Smooth." : "As it was."); });
    column.add<Switch>("Reveal secrets", false, [this](bool on) { say(on ? "No secrets left." : "Hidden again."); });
    auto &slider = column.add<Slider>(0.6f);
    // Adding 0.5 before the cut to int rounds to the nearest percent: 0.678 gives 68.3 and shows
    // as 68.
    slider.changed = [this](float value) { say(text_format("%d %%", int(value * 100 + 0.5f))); };
    column.add<Separator>();
    column.add<ColorButton>("Any colour", TovaTheme::ega(12),
                            [this](Color color) { say(text_format("#%02x%02x%02x", color.r, color.g, color.b)); });
}

void GalleryPage::texts(Control &parent) {
    Column &column = section(parent, "Texts");
    auto &field = column.add<TextField>("", 40);
    field.hint = "Type a name";
    field.submitted = [this](const std::string &text) { say("Hello, " + text + "!"); };
    column.add<Label>("A long text goes on in the next line, and keeps its words whole.", Label::WRAP);
    column.add<Label>("Another one ends where its room does", Label::ELLIPSIS).set_color(TovaTheme::ega(11));
    column.add<Label>("0123456789 ▶ ◀ · — “?”", Label::ELLIPSIS).set_color(TovaTheme::ega(7));
}

void GalleryPage::list(Control &parent) {
    Column &column = section(parent, "List");
    auto &list = column.add<ItemList>();
    list.grow = 1;
    std::vector<ItemList::Item> items;
    for (const char *name : {"Castles", "Deserts", "Foghorns", "Gardens", "Islands", "Lighthouses", "Mountains",
                             "Observatories that stand on mountains", "Rivers", "Volcanoes"})
        items.push_back({name, TovaTheme::folder_icon()});
    // Index 3 is "Gardens", the one entry that can't be chosen. It has to be set before the items
    // are moved into the list.
    items[3].can_choose = false;
    list.set_items(std::move(items));
    // The question mark and the exclamation mark tell the two events apart in the status line.
    // Both handlers belong to the list they refer to, so the reference holds as long as they do.
    list.changed = [this, &list](int index) { say(list.items()[size_t(index)].text + "?"); };
    list.activated = [this, &list](int index) { say(list.items()[size_t(index)].text + "!"); };
}

void GalleryPage::pictures(Control &parent) {
    Picture picture(16, 10);
    for (int y = 0; y < picture.h; ++y)
        for (int x = 0; x < picture.w; ++x) {
            // The disc is tested first, so it reaches over the ground that starts at y 7: (8, 7)
            // gives 0 + 9 = 9 and takes colour 14, while (9, 7) gives 10 and takes 2. Elsewhere
            // every third column is colour 9 and the others are colour 1.
            const Color color = TovaTheme::ega((x - 8) * (x - 8) + (y - 4) * (y - 4) < 10 ? 14
                                               : y > 6                                    ? 2
                                                                                          : 1 + 8 * (x % 3 == 0));
            // Copies the four channels in one go, which relies on their lying in a row in Color,
            // beginning with r.
            std::copy_n(&color.r, 4, picture.at(x, y));
        }
    auto &row = parent.add<Row>(px(4));
    // Two textures of the same pixels, the second made with the flag set. Three boxes share the
    // first one, so it lives as long as the last of them.
    const auto sharp = std::make_shared<Texture>(picture), smooth = std::make_shared<Texture>(picture, true);
    row.add<PictureBox>(sharp, PictureBox::FIT);
    row.add<PictureBox>(smooth, PictureBox::FIT);
    row.add<PictureBox>(sharp, PictureBox::WHOLE);
    row.add<PictureBox>(sharp, PictureBox::CENTERED);
    for (const auto &child : row.children()) child->grow = 1, child->set_least(px(16), px(30));
}

void GalleryPage::colors(Control &parent) {
    Column &column = section(parent, "Colours and pictures");
    auto &drawing = column.add<CanvasBox>([this](Canvas &canvas, const Rect &box) {
        for (int i = 0; i < 16; ++i) {
            // Eight squares a row in two rows: colour 11 lands in column 3 of row 1. Sides are
            // rounded down to whole pixels, so a box 130 wide gives squares of 16, less px(1) for
            // the gap.
            const float side = std::floor(box.w / 8), high = std::floor(box.h / 2);
            canvas.fill_rect({box.x + float(i % 8) * side, box.y + float(i / 8) * high, side - px(1), high - px(1)},
                             TovaTheme::ega(i));
        }
    });
    drawing.set_least(px(64), px(24));
    auto &tiles = column.add<Grid>(7, px(1));
    // One tile for each known game, in its accent colour, so a new entry in KNOWN_GAMES shows up
    // here by itself.
    for (const KnownGame &known : KNOWN_GAMES) {
        const char *game = known.id;
        auto &tile = tiles.add<Panel>(TovaTheme::bevel(TovaTheme::accent(game), scale, TovaTheme::SPACE));
        tile.grow = 1;
        tile.set_least(px(18), px(18));
    }
    pictures(column);
}

void GalleryPage::reading(Control &parent) {
    Column &column = section(parent, "To read");
    auto &text = column.add<TextBox>(
        "This text is longer than its place. With the focus on it, up and down turn it, the shoulder buttons turn "
        "whole pages, and at its end the focus goes on.\n\n"
        "A wheel, a finger and the bar do the same.\n\nThe last line says goodbye.");
    text.grow = 1;
    // A least height but no least width: the text is made to run past this place so that scrolling
    // can be tried.
    text.set_least(0, px(70));
}
