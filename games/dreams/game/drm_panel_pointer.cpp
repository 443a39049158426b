// Keys move the pointer, or hit something at once.
#include <algorithm>
#include <utility>

#include "games/dreams/game/drm_panel.h"

namespace dreams {

// Arrows repeat while they are held. Any other key counts once: what opens the panel chooses nothing in it.
int DrmPanel::_panel_key() {
    poll_event();
    // The key is taken out as it is read, so a repeat that is dropped below doesn't turn up again
    // in the next round.
    const int key = std::exchange(in_lastKeyScanned, uint8_t(0));
    const bool arrow = key == KEY_UP || key == KEY_DOWN || key == KEY_LEFT || key == KEY_RIGHT;
    return in_keyRepeats && !arrow ? 0 : key;
}

void DrmPanel::USL_CheckScan(int key) {
    if (!key) return;
    // Other keys give a number that is negative or too large, which the range checks below turn
    // away.
    const int digit = key - KEY_1;
    if (IN_GetKeyState(KEY_RSHIFT)) {
        if (digit >= 0 && digit < CARDS) return USL_DoHit(0, digit);
    } else if (CtlPanelButton >= 0 && digit >= 0 && digit < std::min(9, int(TheItems[1]->size()))) {
        // A digit within the card's size is used up even if its item is disabled; it doesn't go on
        // to the hot keys.
        if (!_item({1, digit}).disabled) USL_DoHit(1, digit);
        return;
    }
    // The column comes before the cards, so a key that both use belongs to the column.
    for (int button = 0; button < CARDS; ++button) {
        if (CtlPanels[size_t(button)].key != key) continue;
        USL_DoHit(0, button);
        return USL_HitHotKey(0);
    }
    for (int card = 0; card < CARDS; ++card) {
        const UserItems &items = CtlPanels2[size_t(card)];
        const auto meant =
            std::ranges::find_if(items, [key](const UserItem &item) { return item.key == key && !item.disabled; });
        if (meant == items.end()) continue;
        const int n = int(meant - items.begin());
        // The card has to open first, because the hit on level 1 goes to whatever list TheItems
        // holds there. If it is open already, USL_CtlButtonCustom leaves it alone.
        USL_DoHit(0, card);
        USL_DoHit(1, n);
        return USL_HitHotKey(1);
    }
}

// The pointer jumps to what an item of that level has led to.
void DrmPanel::USL_HitHotKey(int level) {
    const UserItems *const below = TheItems[size_t(level + 1)];
    if (!below) return;
    // Without a selected item the first one is meant, so the list must not be empty. A cap from
    // (64, 16) to (112, 48) puts the pointer at (104, 40), inside its lower right corner.
    const Rect &r = (*below)[size_t(std::max(USL_FindDown(*below), 0))].r;
    VW_MoveCursor(r.right - 8, r.bottom - 8);
}

// To the nearest item in that direction: one that lies straight ahead, else one to either side.
void DrmPanel::USL_FindRect(const Rect &r, int xd, int yd) {
    struct Candidate {
        const Rect *r = nullptr;
        int x = 0, y = 0;  // how far ahead
    };
    Candidate nearest[3][3];  // by direction
    const auto towards = [&nearest](int x, int y) -> Candidate & { return nearest[y + 1][x + 1]; };

    for (const UserItems *const list : TheItems) {
        if (!list) break;
        for (const UserItem &item : *list) {
            const Rect &rp = item.r;
            const int x = rp.left - r.left, y = rp.top - r.top;
            // This passes over the item that the pointer is on, as it starts at the same corner.
            if (!x && !y) continue;
            // 0 means that the two overlap along this axis, so the item lies neither wholly before
            // nor wholly behind.
            const int side_x = rp.right <= r.left ? -1 : rp.left >= r.right ? 1 : 0;
            const int side_y = rp.bottom <= r.top ? -1 : rp.top >= r.bottom ? 1 : 0;
            // One edge has to fall within r. When the pointer is on no item, r is an empty
            // rectangle and nothing shares its column or row, which leaves the diagonal
            // candidates.
            const bool same_column =
                (rp.left >= r.left && rp.left < r.right) || (rp.right > r.left && rp.right <= r.right);
            const bool same_row =
                (rp.top >= r.top && rp.top < r.bottom) || (rp.bottom > r.top && rp.bottom <= r.bottom);
            if (same_column && side_y) {
                Candidate &other = towards(0, side_y);
                // Distances run from top to top. Of two that are equally far, the later in the
                // lists wins.
                if (!other.r || other.y >= y * side_y) other = {&rp, 0, y * side_y};
            }
            if (same_row && side_x) {
                Candidate &other = towards(side_x, 0);
                if (!other.r || other.x >= x * side_x) other = {&rp, x * side_x, 0};
            }
            if (!side_y) continue;
            for (const int side : {-1, 1}) {
                if (side < 0 ? rp.left >= r.left : rp.right <= r.right) continue;
                Candidate &other = towards(side, side_y);
                if (!other.r || y * side_y < other.y || x * side < other.x) other = {&rp, x * side, y * side_y};
            }
        }
    }

    // Callers set just one of xd and yd, so ahead is its sign. For (0, 1) the choices are (0, 1),
    // then (1, 1), then (-1, 1).
    const int ahead = xd + yd;
    const Candidate *const choices[] = {&towards(xd, yd), &towards(ahead, ahead),
                                        &towards(xd ? xd : -ahead, yd ? yd : -ahead)};
    const auto found = std::ranges::find_if(choices, [](const Candidate *choice) { return choice->r != nullptr; });
    // With nothing in that direction, the target is r itself.
    const Rect &to = found == std::end(choices) ? r : *(*found)->r;
    USL_GlideCursor(std::max(to.right - 8, 0), std::max(to.bottom - 8, 0));
}

void DrmPanel::USL_GlideCursor(int x, int y) {
    constexpr int STEPS = 8;
    // The start is kept, since moving the pointer changes cursorx and cursory. The shift by 3
    // divides by STEPS, so the two must change together; from 100 to 120 the first stops are 102
    // and 105, and the eighth is exactly 120.
    const int from_x = cursorx, from_y = cursory;
    for (int step = 1; step <= STEPS; ++step) {
        VW_MoveCursor(from_x + ((x - from_x) * step >> 3), from_y + ((y - from_y) * step >> 3));
        VW_UpdateScreen();
    }
}

}  // namespace dreams
