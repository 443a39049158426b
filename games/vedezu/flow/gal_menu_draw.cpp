// The open card on the wrist watch: a title, the items, and what the keys do.
#include <algorithm>

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Paints the open card over the wrist watch. US_DrawCards resets the scroll, draws the watch, has
// USL_DrawCard paint the top of us_cardStack and then updates the screen. USL_DrawCard works out
// where each item goes and stores that in the item, so USL_DrawCardItem and USL_DrawCardItemIcon
// can later repaint one row without the rest. A card must therefore be drawn in full before its
// rows are repainted alone.
static constexpr int LEFT = 74, WIDTH = 160, BOTTOM = 150;  // of the watch's face
static constexpr int FIRST_ROW = 60;                        // of the items

// Where the owner's list leaves the watch out, a plain ground takes what was there before.
void GalMenu::_draw_watch() {
    if (const int watch = CK_CHUNKNUM("PIC_WRISTWATCH"))
        VH_DrawBitmap(0, 0, watch);
    else
        VH_Bar(0, 0, EgaCard::WIDTH, EgaCard::HEIGHT, us_menu_backgroundColour);
}

void GalMenu::US_DrawCards() {
    if (us_cardStack.empty()) return;
    VL_SetScrollCoords(0, 0);
    _draw_watch();
    USL_DrawCard();
    VH_UpdateScreen();
}

void GalMenu::USL_DrawCard() {
    constexpr int GAP = 8, ROW = 8, SAVED_GAME_ROW = 11;
    US_Card &card = us_cardStack.back();
    const int line = CK_INT("us_menu_horzLineY1", 55);
    VH_HLine(CK_INT("us_menu_horzLineX1", 77), CK_INT("us_menu_horzLineX2", 231), line, us_menu_foregroundColour);
    if (card.title.starts_with("PIC_")) {
        VH_DrawBitmap(80, 48, CK_CHUNKNUM(Name(std::string_view(card.title))));
    } else {
        const Size size = _watch_size(card.title);
        // The text stands on the first item row. With letters 6 high it starts at row 54, and the
        // bar clears rows 53 to 59, which takes out the line at 55 behind the title.
        const int y = FIRST_ROW - size.h;
        VH_Bar(82, y - 1, size.w + 4, size.h + 1, us_menu_backgroundColour);
        _watch_text(card.title, 84, y, us_menu_selectedColour);
    }
    USL_DrawMenuFooter();

    // Rounds up to a multiple of 8: a card.x of 4 gives 78 + 7 = 85, which is cut down to column
    // 80.
    const int x = (card.x + LEFT + 7) & ~7;
    int y = card.y + FIRST_ROW;
    for (size_t i = 0; i < card.items.size(); ++i) {
        US_CardItem &item = card.items[i];
        if (item.gap) y += GAP;
        item.x = x, item.y = y;
        USL_DrawCardItem(item, int(i) == card.selectedItem);
        // A saved game's frame is 10 pixels high, so 11 leaves one free row between two of them.
        y += item.slot < 0 ? ROW : SAVED_GAME_ROW;
    }
    if (!card.note) return;
    const std::string note = (this->*card.note)();
    const Size size = _watch_size(note);
    // The note's last row is 131, just above the footer's line, which lies at 133 by default.
    _watch_text(note, LEFT + (WIDTH - size.w) / 2, 132 - size.h, us_menu_foregroundColour);
}

void GalMenu::USL_DrawCardItem(const US_CardItem &item, bool selected) {
    constexpr int END = 234;
    if (item.slot >= 0) return _draw_saved_game(item, selected);
    // A disabled item keeps the plain colour even when selected; only its icon shows the
    // selection.
    const int colour = selected && !item.disabled ? us_menu_selectedColour : us_menu_foregroundColour;
    VH_Bar(75, item.y, 159, 8, us_menu_backgroundColour);
    USL_DrawCardItemIcon(item, selected);
    // From column 80 the caption may take 234 - 80 - 8 = 146 pixels. The key box is drawn after it
    // and covers what lies beneath.
    _watch_text(_cut_to(item.caption, END - item.x - 8), item.x + 8, item.y + 1, colour);
    if (item.control >= 0) _draw_key_box(item, colour, IN_GetScanName(in_kbdControls[size_t(item.control)]));
}

void GalMenu::USL_DrawCardItemIcon(const US_CardItem &item, bool selected) {
    // The blink in US_RunCards comes through here, so for a saved game only the frame changes
    // colour and the name stays as drawn.
    if (item.slot >= 0) return CK_US_DrawSavegameItemBorder(item, selected);
    // Disabled wins over unchecked, here and in the selected tiles below.
    const int tile = item.disabled    ? CK_INT("us_menu_itemDisabledTile", 96)
                     : item.unchecked ? CK_INT("us_menu_itemCheckedTile", 94)
                                      : CK_INT("us_menu_itemTile", 92);
    const int selected_tile = item.disabled    ? CK_INT("us_menu_itemDisabledSelectedTile", 97)
                              : item.unchecked ? CK_INT("us_menu_itemCheckedSelectedTile", 95)
                                               : CK_INT("us_menu_itemSelectedTile", 93);
    VH_DrawTile8(item.x, item.y, selected ? selected_tile : tile);
}

// ---- Saved games: a frame around each name

void GalMenu::CK_US_DrawSavegameItemBorder(const US_CardItem &item, bool selected) {
    const int colour = (selected ? us_menu_selectedColour : us_menu_foregroundColour) ^ us_menu_backgroundColour;
    const int right = item.x + 148, bottom = item.y + 9;
    for (const int y : {item.y, bottom}) VH_HLine(item.x, right, y, colour);
    for (const int x : {item.x, right}) VH_VLine(item.y, bottom, x, colour);
}

void GalMenu::_draw_saved_game(const US_CardItem &item, bool selected) {
    CK_US_DrawSavegameItemBorder(item, selected);
    VH_Bar(item.x + 1, item.y + 2, 146, 7, us_menu_backgroundColour);
    const US_Savefile &place = us_savefiles[size_t(item.slot)];
    // A used place's name may take 146 - 2 = 144 pixels, which ends inside the frame's right edge
    // at 148. An unused one starts 60 pixels in and has 86.
    const int indent = place.used ? 2 : 60;
    _watch_text(_cut_to(place.name, 146 - indent), item.x + indent, item.y + 2,
                selected ? us_menu_selectedColour : us_menu_foregroundColour);
}

// ----

void GalMenu::_draw_key_box(const US_CardItem &item, int colour, std::string_view key) {
    // A filled bar with a smaller one inside it leaves a frame one pixel thick.
    VH_Bar(item.x + 90, item.y, 40, 8, colour ^ us_menu_backgroundColour);
    VH_Bar(item.x + 91, item.y + 1, 38, 6, us_menu_backgroundColour);
    _watch_text(key, item.x + 96, item.y + 1, colour);
}

void GalMenu::USL_DrawMenuFooter() {
    constexpr int ROW = 135;
    const std::string below = us_cardStack.size() > 1 ? "ESC to back out"
                              : for_maker()           ? "ESC to play on"
                                                      : "ESC to quit";
    const Size size = _watch_size(below);
    _watch_text(footer_str[0], 78, ROW, us_menu_foregroundColour);
    _watch_text(footer_str[1], 230 - _watch_size(footer_str[1]).w, ROW, us_menu_foregroundColour);
    // Letters 6 high put the second row at 135 + 7 = 142. Letters 10 high would put it at 146, so
    // it moves up to 150 - 10 = 140 to end at the face's lower edge.
    const int second_row = std::min(ROW + size.h + 1, BOTTOM - size.h);
    _watch_text(below, LEFT + (WIDTH - size.w) / 2, second_row, us_menu_foregroundColour);
    VH_HLine(CK_INT("us_menu_horzLineX1", 77), CK_INT("us_menu_horzLineX2", 231), CK_INT("us_menu_horzLineY2", 133),
             us_menu_foregroundColour);
}

// Works on a copy of its own and drops letters from the end until the text fits. An empty text
// must fit into width, since pop_back needs a letter to take.
std::string GalMenu::_cut_to(std::string text, int width) {
    while (_watch_size(text).w > width) text.pop_back();
    return text;
}

}  // namespace vedezu
