// The page: Zuvu on one side, his clothes on the other.
#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/suite/closet_page.h"

namespace {

constexpr float CAPTION = 80, VALUE = 62;  // shell pixels: the longest caption; "Zuvu's own"

// The colour of a piece of clothing, large enough to tell from across the room. Without one it is see-through, as paint
// programs show that.
class Swatch : public Control {
public:
    // `least` is in shell pixels; the width is scaled when it is measured, so it follows the
    // style.
    explicit Swatch(float least) : least(least) {}
    void set_color(std::optional<Rgb> other) {
        color = other;
        redraw();
    }

protected:
    float measure_width() override { return least * float(style().scale); }
    float measure_height(float) override { return 21 * float(style().scale); }
    void draw(Canvas &canvas) override {
        const float unit = float(style().scale);
        // Two units stay free above and below, so of the 21 units of height the frame takes 17.
        const Rect part = {box().x, box().y + 2 * unit, box().w, box().h - 4 * unit};
        canvas.outline_rect(part, color ? TovaTheme::ega(7) : TovaTheme::ega(8), unit);
        const Rect inner = part.inset(2 * unit);
        if (color) return canvas.fill_rect(inner, TovaTheme::color(*color));
        constexpr float SQUARE = 4;
        // A square is drawn if it begins inside, and meet() cuts off what sticks out: in a width
        // of 30 units the eighth square begins at 28 and keeps 2 of its 4.
        for (int y = 0; float(y) * SQUARE * unit < inner.h; ++y)
            for (int x = 0; float(x) * SQUARE * unit < inner.w; ++x) {
                const float side = SQUARE * unit;
                const Rect square = {inner.x + float(x) * side, inner.y + float(y) * side, side, side};
                canvas.fill_rect(square.meet(inner), (x + y) % 2 ? Color{24, 24, 48} : Color{14, 14, 34});
            }
    }

private:
    const float least;
    std::optional<Rgb> color;
};

// A region without an entry is in Zuvu's own colour, which the callers get as no colour.
std::optional<Rgb> color_in(const Clothes &worn, const std::string &region) {
    const auto found = worn.find(region);
    return found == worn.end() ? std::nullopt : color_of(found->second);
}

}  // namespace

// "Helmet", and behind it whatever the row holds; in a narrow window that goes on below.
static Flow &add_row(Column &column, const std::string &caption) {
    // The caption's least width makes the controls of all rows begin at the same place, as long as
    // no caption is wider.
    const float unit = float(column.style().scale);
    Flow &row = column.add<Flow>(4 * unit, 2 * unit);
    row.add<Label>(caption).set_least(CAPTION * unit, 0);
    return row;
}

static Label &add_value(Flow &row) {
    Label &value = row.add<Label>();
    value.set_least(VALUE * float(row.style().scale), 0);
    return value;
}

void ClosetPage::build() {
    // These functions hold references to the controls of the page they were made for, so a new
    // build must begin without the old ones.
    shown.clear();
    Column &page = add_page();
    add_game_row(page, "Dare'v Arodar");
    Control &middle = wide() ? static_cast<Control &>(page.add<Row>(px(8))) : page.add<Column>(px(4));
    middle.grow = 1;
    build_previews(middle);
    ScrollArea &area = middle.add<ScrollArea>();
    // In a wide window the controls get 64% of the page's width beside the previews; in a narrow
    // one they stand below them and share the height that is left.
    area.grow = wide() ? 0 : 1;
    if (wide()) area.set_least(width_in_page() * 0.64f, 0);

    Column &controls = area.add<Column>(px(3));
    Switch &worn = controls.add<Switch>("Zuvu wears it in the game", settings.get_bool("closet_on", game),
                                        [this](bool on) { save("closet_on", on, game); });
    worn.align_x = Align::START;
    Button &mode = build_mode(controls);
    // Anything but "advanced", an unset value included, means the simple page.
    if (settings.get_text("closet_mode") == "advanced") {
        controls.set_style(tight_style());
        build_advanced(controls);
    } else {
        build_simple(controls);
    }
    Button &list = build_report(controls, area);
    add_message_line(page);
    Button &back = add_button_below(page, "Back");

    for (Button *button : {before, after}) button->set_neighbor(Event::DOWN, worn);
    back.set_neighbor(Event::UP, list);
    // Without a game there is nothing to dress or to store for, so only the mode and the way back
    // stay usable.
    for (Control *control : focusables())
        if (game.empty() && control != &mode && control != &back) control->set_enabled(false);
    // Swatches and value labels are built blank. This fills them, so it has to follow every
    // builder that adds to `shown`.
    refresh();
}

// The clothes are read once and handed to all, so the rows and the previews agree. store() ends
// here, which is how a press of any button reaches the whole page.
void ClosetPage::refresh() {
    const Clothes worn = clothes();
    for (const auto &tell : shown) tell(worn);
    paint_previews();
}

// The hint appears only if he wears something, the switch is off for this game and the settings
// were saved. Without a game clothes() is empty, so both the hint and the note are too.
void ClosetPage::say_note(bool settings_saved) {
    const char *note = game.empty() ? ""
                       : classic
                           ? "Classic shows each colour as the nearest of the 16 EGA colours, as the preview does."
                           : "Enhanced shows any colour as chosen; Classic and the 320x200 picture use the nearest of "
                             "the 16 EGA colours.";
    // A child that has dressed him wonders why he looks as ever in the game.
    const bool hint = settings_saved && !clothes().empty() && !settings.get_bool("closet_on", game);
    say(INFO, (hint ? "Switch on \"Zuvu wears it in the game\" to play in these clothes. " : "") + std::string(note),
        settings_saved);
}

Button &ClosetPage::build_mode(Column &column) {
    const bool advanced = settings.get_text("closet_mode") == "advanced";
    Row &row = column.add<Row>(px(4));
    row.add<Label>("Mode:");
    return row.add<Button>(advanced ? "Advanced (change to Simple)" : "Simple (change to Advanced)", [this, advanced] {
        // The mode is saved under no game's id, unlike the clothes and the switch. The captured
        // `advanced` can't go stale, since the page is built anew right after.
        save("closet_mode", advanced ? "simple" : "advanced", "");
        rebuild();
    });
}

// ---- A look for each piece

void ClosetPage::build_simple(Column &column) {
    for (const ClothesItem &item : SIMPLE_ITEMS) {
        Flow &row = add_row(column, item.label);
        row.add<Button>("<", [this, &item] { step_look(item.name, -1); });
        // A piece may consist of several regions: the one that bears the item's name gets the
        // wide, growing swatch, the others narrow ones. Each function takes its own copy of
        // `region`, because the loop variable is gone by the time refresh() calls it.
        for (const std::string &region : ZuvuCloset::simple_parts(item.name)) {
            const bool main = region == item.name;
            Swatch &swatch = row.add<Swatch>(main ? 40.f : 16.f);
            swatch.grow = main ? 1 : 0;
            shown.push_back([&swatch, region](const Clothes &worn) { swatch.set_color(color_in(worn, region)); });
        }
        row.add<Button>(">", [this, &item] { step_look(item.name, 1); });
        Label &name = add_value(row);
        shown.push_back([&name, &item](const Clothes &worn) {
            // OWN and NO_LOOK are not places in `looks`, so both must be ruled out before the look
            // is used as an index.
            const int look = ZuvuCloset::simple_look(item.name, worn);
            name.set_text(look == ZuvuCloset::OWN       ? "Zuvu's own"
                          : look == ZuvuCloset::NO_LOOK ? "Your own"
                                                        : item.looks[size_t(look)].name);
        });
    }
}

// ---- Outfits, and any colour for each piece

void ClosetPage::build_outfits(Column &column) {
    Flow &row = add_row(column, "Outfit:");
    row.add<Button>("<", [this] { step_outfit(-1); });
    Label &name = row.add<Label>("", Label::ELLIPSIS, Align::CENTER);
    name.set_least(px(18 * 6), 0);
    name.grow = 1;
    row.add<Button>(">", [this] { step_outfit(1); });
    row.add<Button>("Random", [this] { random_outfit(); });
    // The name is worked out from the clothes each time, so changing one colour by hand turns it
    // to "Your own".
    shown.push_back([this, &name](const Clothes &worn) { name.set_text(outfit_name(worn)); });
}

void ClosetPage::build_advanced(Column &column) {
    build_outfits(column);
    for (const ClothesRegion &one : CLOTHES_REGIONS) {
        const std::string region = one.name;
        Flow &row = add_row(column, one.label);
        row.add<Button>("<", [this, region] { step_colour(region, -1); });
        Swatch &swatch = row.add<Swatch>(24.f);
        swatch.grow = 1;
        row.add<Button>(">", [this, region] { step_colour(region, 1); });
        Label &text = add_value(row);
        // While the mouse drags through the picker this runs very often, so it changes the setting
        // in memory only. `pulled` marks that saving and showing are still due, where store()
        // would do both at once.
        ColorButton &any = row.add<ColorButton>("Any colour", WHITE, [this, region](Color color) {
            Clothes worn = clothes();
            worn[region] = html_of({color.r, color.g, color.b});
            settings.set_value("closet", worn, game);
            pulled = true;
        });
        // The button's own handler is kept in `open` and called first, because the picker must be
        // the top layer before its dimming can be turned off.
        any.pressed = [this, open = any.pressed] {
            open();
            if (Layer *picker = ui()->top_layer()) picker->dims = false;  // he shows every colour at once
        };
        row.add<Button>("Zuvu's own", [this, region] {
            Clothes worn = clothes();
            // Zuvu's own colour is stored as no entry at all, not as a colour.
            worn.erase(region);
            store(worn);
        });
        shown.push_back([&swatch, &text, &any, region](const Clothes &worn) {
            const std::optional<Rgb> color = color_in(worn, region);
            swatch.set_color(color);
            text.set_text(color ? worn.at(region) : "Zuvu's own");
            // The picker is told of changes made by the other buttons too, so it starts from the
            // colour he wears, or from white if he has none.
            any.set_picked(color ? TovaTheme::color(*color) : WHITE);
        });
    }
}

// ---- What the rules couldn't settle

Button &ClosetPage::build_report(Column &column, ScrollArea &area) {
    Row &row = column.add<Row>(px(4));
    Label &line = row.add<Label>("", Label::WRAP);
    line.set_color(TovaTheme::ega(7));
    line.grow = 1;
    if (!game.empty())
        line.set_text(
            text_format("%d frames of Zuvu; %d the rules could not settle by colour and place (coloured by "
                        "colour alone; a hand fix comes with the Asset Studio).",
                        frames.size(), report.size()));
    Column &list = column.add<Column>(px(1));
    for (const auto &[frame, note] : report)
        list.add<Label>(text_format("%s: %s", frame, note), Label::WRAP).set_color(TovaTheme::ega(7));
    // `report_open` belongs to the page object, so a list that was open is still open after a
    // rebuild.
    list.set_shown(report_open);
    Button &button = row.add<Button>("List them", [this, &area, &row, &list] {
        list.set_shown(report_open = !report_open);
        // The list has just changed its height, so the boxes must be laid out again before the
        // next line reads them.
        ui()->layout();
        // The row's place on the screen is turned into one within the content: with an offset of
        // 100, the row at 250 and the area at 50, it scrolls to 300, which puts the row at the
        // top.
        if (report_open) area.scroll_to(area.offset() + row.box().y - area.box().y);  // it opens below the edge
    });
    button.align_y = Align::CENTER;
    return button;
}
