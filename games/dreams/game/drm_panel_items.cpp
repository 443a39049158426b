// One item, and the lines around it.
#include <algorithm>

#include "games/dreams/game/drm_panel.h"

namespace dreams {

// Draws items, hits them and finds the one under a point, and writes the lines of text around
// them. Drawing and hitting both offer the work to the item's custom method first: true from it
// means that all is done, false lets the common part follow. Levels are indexes into TheItems,
// where a null list means that nothing is open there. A hit sets FlushHelp, so that the panel's
// loop writes the help line anew.
void DrmPanel::USL_DrawItem(int level, int n) {
    constexpr int KEYCAP = 56;  // its width. Some stand closer, and the next one covers their right edge
    const UserItem &item = _item({level, n});
    const Rect &r = item.r;
    if (item.custom && (this->*item.custom)(uic_Draw, level, n)) return;
    VWB_DrawPic(r.left, r.top, item.selected ? item.picdown : item.picup);
    // The text is centred over the picture, not over the item: a 48 pixel cap at 64 has its text
    // around 92, not 88.
    if (item.type == uii_KeyCap && !item.selected)
        USL_PrintInCenter(item.text, r.left, r.top, r.left + KEYCAP, r.bottom);
    if (!item.disabled) return;
    const bool of_slot = item.picup == CTL_D_LOADUPPIC || item.picup == CTL_D_SAVEUPPIC;
    VWB_DrawMPic(r.left, r.top, of_slot ? CTL_LSMASKPICM : CTL_LITTLEMASKPICM);
}

void DrmPanel::_draw_items(int level) {
    if (!TheItems[size_t(level)]) return;
    for (int n = 0; n < int(TheItems[size_t(level)]->size()); ++n) USL_DrawItem(level, n);
}

void DrmPanel::USL_DoHit(int level, int n) {
    UserItem &item = _item({level, n});
    if (item.disabled) return _warn("This Item is Disabled");
    if (item.custom && (this->*item.custom)(uic_Hit, level, n)) return;
    FlushHelp = true;
    if (item.type != uii_RadioButton) return;
    // Looked up only now, since the custom method may have put other lists into TheItems.
    UserItems &list = *TheItems[size_t(level)];
    // The others come up first, so a neighbour that is redrawn can't cover the edge of the new
    // one.
    for (int other = 0; other < int(list.size()); ++other) {
        if (other == n || !list[size_t(other)].selected) continue;
        list[size_t(other)].selected = false;
        USL_DrawItem(level, other);
    }
    item.selected = true;
    USL_DrawItem(level, n);
}

// Right and bottom edges don't belong to an item: of two caps that meet at x = 112, the right one
// gets 112.
ItemPlace DrmPanel::USL_IsInRect(int x, int y) const {
    for (int level = 0; level < int(TheItems.size()) && TheItems[size_t(level)]; ++level) {
        const UserItems &items = *TheItems[size_t(level)];
        const auto under = std::ranges::find_if(items, [x, y](const UserItem &item) {
            return x >= item.r.left && x < item.r.right && y >= item.r.top && y < item.r.bottom;
        });
        if (under != items.end()) return {level, int(under - items.begin())};
    }
    return {};
}

int DrmPanel::USL_FindDown(const UserItems &items) {
    const auto down = std::ranges::find(items, true, &UserItem::selected);
    return down == items.end() ? -1 : int(down - items.begin());
}

// An empty text leaves the line as it stands.
void DrmPanel::USL_ShowHelp(std::string_view text) {
    if (text.empty()) return;
    const Meanwhile line(window(), HelpWindow);
    US_ClearWindow();
    US_PrintCentered(text);
}

void DrmPanel::_warn(std::string_view text) {
    const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
    USL_ShowHelp(text);
}

void DrmPanel::USL_ClearBottom() {
    const Meanwhile lower(window(), BottomWindow);
    US_ClearWindow();
}

void DrmPanel::USL_HandleError(std::string_view text) {
    VW_HideCursor();
    _warn("Error: " + std::string(text));
    VW_UpdateScreen();
    IN_ClearKeysDown();
    IN_Ack();
    VW_ShowCursor();
    VW_UpdateScreen();
}

}  // namespace dreams
