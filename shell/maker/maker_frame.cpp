/*
 * Builds what surrounds the pages and keeps it in proportion to the window. add_frame sets up the
 * sign, the room for the content and the two lines below; new_page then empties that room and
 * returns a fresh column. Sizes go through sized, which keeps a fitting function beside its
 * control, and apply_scale runs these again when the scale changes. add_frame must come first,
 * because the other methods use its controls through plain pointers.
 */
#include "shell/maker/maker_frame.h"

#include <algorithm>

#include "shell/look/tova_theme.h"

static constexpr float MARGIN = 8, ROW_GAP = 6;

void MakerFrame::add_frame() {
    apply_scale();
    whole = &add<Margins>(gap(MARGIN));
    Column &rows = whole->add<Column>(gap(ROW_GAP));
    sign = &rows.add<Label>("ZOZU VUDOV");
    sign->set_color(TovaTheme::ega(14));
    sized(*sign, [this] { sign->set_style(TovaTheme::build(scale + 1)); });
    content = &rows.add<Control>();
    content->grow = 1;
    state_row = &rows.add<Row>();
    small_sign = &state_row->add<Label>(sign->text());
    small_sign->set_color(TovaTheme::ega(14));
    status = &state_row->add<Label>("", Label::WRAP);
    hints_row = &rows.add<Row>();
    hints = &hints_row->add<Label>("", Label::WRAP);
    hints->set_color(TovaTheme::ega(7));
    status->grow = hints->grow = 1;
    for (Label *words : {small_sign, status, hints}) words->align_y = Align::START;
    // Last, because fit_lines runs at once and touches the sign, the small sign and both rows.
    sized(*hints_row, [this] { fit_lines(); });
}

void MakerFrame::draw(Canvas &canvas) { canvas.fill_rect(box(), TovaTheme::SPACE); }

Column &MakerFrame::new_page(bool with_level) {
    close_dialog();
    content->clear();
    release_lines();
    has_level = with_level;
    fit_lines();
    Column &page = content->add<Column>();
    sized(page, [this, &page] { page.set_gap(gap(ROW_GAP)); });
    return page;
}

// ---- Sizes

// A size below the main screen's where there is room for it: a level wants to be seen.
static int ui_scale(float w, float h) {
    // From 4 upwards one is taken off: 5 becomes 4 and 4 becomes 3, while 3 stays 3.
    const int pixels = TovaTheme::page_scale(w, h);
    return pixels >= 4 ? pixels - 1 : pixels;
}

void MakerFrame::apply_scale() {
    const int fits = box().w > 0 ? ui_scale(box().w, box().h) : 1;
    if (fits == scale) return;
    scale = fits;
    look = TovaTheme::build(scale);
    set_style(look);
    // The new look must be in place by now, since a dialog's fit reads it. A fit must not call
    // sized, which would change the list under this loop.
    for (const auto &[control, fit] : fitted)
        if (control) fit();
}

void MakerFrame::sized(Control &control, std::function<void()> fit) {
    fit();
    // Entries of controls that are gone are dropped here; until then apply_scale passes over them.
    // So a fit may hold plain references to its control.
    std::erase_if(fitted, [](const auto &one) { return !one.first; });
    fitted.emplace_back(control, std::move(fit));
}

// ---- The lines below

void MakerFrame::say(const std::string &text, const std::string &keys) {
    status->set_text(text);
    if (!keys.empty()) hints->set_text(keys);
}

void MakerFrame::keep_lines() {
    // The present height becomes the least one, so shorter words do not move the page. A row
    // without a width has not been laid out and is left alone.
    for (Row *line : {state_row, hints_row})
        if (line->box().w > 0) line->set_least(0, line->least_height(line->box().w));
}

void MakerFrame::release_lines() {
    for (Row *line : {state_row, hints_row}) line->set_least(0, 0);
}

// A level needs the room: beside it the sign stands with the status, and large words are a third smaller.
void MakerFrame::fit_lines() {
    sign->set_shown(!has_level);
    small_sign->set_shown(has_level);
    // Whole numbers, rounded down but not below 2: 6 becomes 4, 4 becomes 2, and 2 stays.
    const int pixels = has_level && scale > 2 ? std::max(2, scale * 2 / 3) : scale;
    for (Row *line : {state_row, hints_row}) line->set_style(TovaTheme::build(pixels));
    state_row->set_gap(12.f * float(pixels));
}
