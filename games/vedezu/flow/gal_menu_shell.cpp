// The shell's pages as cards: a row is an item that acts at once.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Turns the pages of options into cards for the panel. _shell_card makes a card that calls
// _shell_items whenever _show_card fills it, so the rows carry current values. Choosing a row
// leads to _choose_row, which lets shell_rows.cycle act and then opens a card, captures a key or
// says in a dialog what came of it. A card takes nine items; a longer page goes on behind a last
// item that opens the next card.
static constexpr size_t ROWS = 9;  // on a card

static std::string caption_of(const OptionRow &row) {
    // A VALUE row labelled Music with the value on reads MUSIC (ON).
    const std::string label = upper_case(replace_all(row.label, "...", ""));
    return row.kind == OptionRow::VALUE ? label + " (" + upper_case(row.value) + ")" : label;
}

US_CardItem GalMenu::_opens_page(const char *page, const char *caption, char key) {
    // Keeps the texts as strings of its own, so the item doesn't depend on how long the caller's
    // pointers last.
    const auto open = [this, page = std::string(page), title = std::string(caption)] {
        USL_DownLevel(_shell_card({page}, title));
    };
    return {.caption = caption, .shortcutKey = key, .enter = open};
}

US_Card GalMenu::_shell_card(const ShellPage &page, const std::string &title) {
    return {.title = title, .contents = [this, page] { return _shell_items(page); }};
}

// What doesn't fit on the card comes on another one.
US_CardItems GalMenu::_shell_items(const ShellPage &page) {
    US_CardItems items;
    for (const OptionRow &row : shell_rows.page(page)) {
        // A BACK row isn't needed here, since Escape already goes back a card.
        const bool elsewhere = row.choice.kind == Choice::BACK || (page.name == "controls" && row.key == "touch");
        if (!elsewhere) items.push_back(_shell_item(page, row));
    }
    if (page.name == "binding") {
        const auto second = std::ranges::find(items, "ADD SECOND", &US_CardItem::caption);
        // Keeps a disabled item in that place when the page doesn't offer the row. It goes in
        // second, so the page must have given at least one item.
        if (second == items.end()) items.insert(items.begin() + 1, {.caption = "ADD SECOND", .disabled = true});
    }
    // Skips what the earlier cards have shown. This comes after the insertion above, so that
    // positions mean the same on every card of the page.
    items.erase(items.begin(), items.begin() + std::min(page.first, int(items.size())));
    // Nine items fit without a link. Twenty make cards of 8, 8 and 4, the first two with a MORE
    // item at the end.
    if (items.size() <= ROWS) return items;
    items.resize(ROWS - 1);
    ShellPage next = page;
    next.first += int(ROWS) - 1;
    const std::string more = "MORE " + upper_case(page.name);
    items.push_back(
        {.caption = more, .shortcutKey = 'M', .enter = [this, next, more] { USL_DownLevel(_shell_card(next, more)); }});
    return items;
}

US_CardItem GalMenu::_shell_item(const ShellPage &page, const OptionRow &row) {
    const std::string caption = caption_of(row);
    // Only a row that opens a page gets a shortcut, the first letter of its caption. The row is
    // copied into enter, which therefore acts on it as it was when the card was filled.
    return {.caption = caption,
            .shortcutKey = row.kind == OptionRow::PAGE ? caption[0] : char(0),
            .enter = [this, page, row] { _choose_row(page, row); },
            .disabled = !row.enabled,
            .why = upper_case(row.why)};
}

// Puts chosen rows of a page on another card. They act as they do on their own page, since
// _shell_item makes them too.
void GalMenu::_add_rows(US_CardItems &items, const char *page, bool (*wanted)(const OptionRow &row)) {
    if (!options) return;
    for (const OptionRow &row : shell_rows.page({page}))
        if (row.choice.kind != Choice::BACK && wanted(row)) items.push_back(_shell_item({page}, row));
}

void GalMenu::_choose_row(const ShellPage &page, const OptionRow &row) {
    // row.choice is what the row offered, choice is what came of it. The switch goes by the
    // second, the checks after it mostly by the first.
    const Choice choice = shell_rows.cycle(row);
    switch (choice.kind) {
        case Choice::PAGE:
            // The card is only put on the stack here; US_SelectCurrentItem shows it once enter has
            // returned.
            return USL_DownLevel(_shell_card(choice.page, upper_case(replace_all(row.label, "...", ""))));
        case Choice::CLOSE: USL_ConfirmComm(US_Comm_ReturnToGame); return;
        case Choice::CAPTURE: return _capture(choice.binding);
        case Choice::RESET_CONTROLS: return _reset_controls();
        case Choice::NOTHING:
        case Choice::SAY: break;  // said below
        case Choice::BACK:        // the panel has items of its own for these
        case Choice::NEW_GAME:
        case Choice::LOAD_GAME:
        case Choice::SAVE_GAME:
        case Choice::HIGH_SCORES:
        case Choice::HELP:
        case Choice::STORY:
        case Choice::ABOUT_US:
        case Choice::ORDERING_INFO:
        case Choice::PREVIEWS:
        case Choice::DEMO:
        case Choice::PADDLE_WAR:
        case Choice::QUIT:
        case Choice::STEP:  // and these are done
        case Choice::CHEAT:
        case Choice::WARP:
        case Choice::CLEAR: break;
    }
    // After a CLEAR the outcome's text is the whole message, without the row's caption.
    if (row.choice.kind == Choice::CLEAR) {
        USL_CtlDialog(upper_case(choice.text));
        return;
    }
    // Read again, because cycle may have changed the value that the caption shows. Rows without a
    // key are told apart by their label, and if the row is gone the old one is used.
    const OptionRows rows = shell_rows.page(page);
    const auto now = std::ranges::find_if(rows, [&](const OptionRow &other) {
        return other.key == row.key && (!row.key.empty() || other.label == row.label);
    });
    // A row that does nothing is explained by its own desc, the others by the outcome's text.
    const std::string &explanation = row.choice.kind == Choice::NOTHING ? row.desc : choice.text;
    USL_CtlDialog(caption_of(now == rows.end() ? row : *now), explanation.empty() ? "Press any key" : explanation);
}

void GalMenu::_reset_controls() {
    // Enter and the jump key agree here as well as Y, since USL_CtlDialog accepts them.
    if (!USL_CtlDialog("RESET EVERY CONTROL?", "PRESS Y TO RESET", "ESC TO BACK OUT")) return;
    options->reset_controls();
    USL_CtlDialog("THE CONTROLS ARE RESET");
}

void GalMenu::_capture(const Binding &binding) {
    ShellCapture capture(*this, binding);
    const std::string prompt = upper_case(capture.prompt());
    const std::string cancels = upper_case(capture.cancel_key()) + " CANCELS  ";
    const int line_h = _watch_size(prompt).h;
    // Measured with a digit in place, so the frame has room for the countdown from the start.
    const int w = std::max(_watch_size(prompt).w, _watch_size(cancels + "5").w) + 7;
    const Corner box = USL_DialogSetup(w, _dialog_height(4, line_h));
    // The same row as the rule in USL_CtlDialog, whose box without a third line has this height
    // too. The result can so take the place of the prompt in the same frame.
    const int rule = box.y + 3 * line_h;
    const auto centred = [&](const std::string &line, int y, int colour) {
        _watch_text(line, box.x + (w - _watch_size(line).w) / 2, y, colour);
    };
    centred(prompt, box.y + line_h + 1, us_menu_selectedColour);
    VH_HLine(box.x + 3, box.x + w - 3, rule, us_menu_foregroundColour);
    while (const int left = capture.seconds_left()) {
        // Clears the countdown's line only, or each new number would be written over the last.
        VH_Bar(box.x + 1, rule + 2, w - 1, line_h, us_menu_backgroundColour);
        centred(cancels + std::to_string(left), rule + 2, us_menu_foregroundColour);
        VL_Present();
        IN_PumpEvents();
    }
    // Drops the keys pressed during the capture, so that they don't answer the dialog below.
    IN_ClearKeysDown();
    // Passing w as the least width keeps the box from shrinking when the result is shorter than
    // the prompt.
    USL_CtlDialog(upper_case(capture.finish()), "Press any key", "", w);
}

}  // namespace vedezu
