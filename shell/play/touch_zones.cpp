/*
 * Places the d-pad and buttons and turns fingers on them into presses and releases of scancodes.
 * Each change of size or layout places everything anew. Press, move and lift all end in one method
 * that compares what a finger held with what it holds now, and counts the holders of each code so
 * that the host hears only of the first press and the last release.
 */
#include "shell/play/touch_zones.h"

#include <algorithm>
#include <utility>

#include "games/releases/known_games.h"
#include "shell/play/controls_model.h"

using Button = TouchZones::Button;

// A game that isn't known gets the buttons of the family NONE. The rectangles stay empty until
// lay_out fills them.
static std::vector<Button> buttons_of(const std::string &game_id) {
    const KnownGame *game = known_game(game_id);
    const KnownFamily &family = known_family(game ? game->family : GameFamily::NONE);
    std::vector<Button> buttons = {{"Jump", ControlsModel::CODE_TOUCH_JUMP, {}}};
    if (family.has_pogo) buttons.push_back({"Pogo", ControlsModel::CODE_TOUCH_POGO, {}});
    buttons.push_back({family.fire, ControlsModel::CODE_TOUCH_FIRE, {}});
    return buttons;
}

TouchZones::Layout TouchZones::layout_of(const std::string &setting) {
    return setting == "swapped" ? SWAPPED : setting == "compact" ? COMPACT : STANDARD;
}

// The count is taken before the top row joins the list, and it relies on the list being declared
// ahead of it in the class.
TouchZones::TouchZones(const std::string &game_id) : all(buttons_of(game_id)), action_count(all.size()) {
    all.push_back({"Menu", ControlsModel::scancode(KEY_ESCAPE), {}});
    all.push_back({"OK", ControlsModel::scancode(KEY_ENTER), {}});
    all.push_back({"Status", ControlsModel::CODE_TOUCH_STATUS, {}});
}

void TouchZones::configure(Layout new_layout, int new_size_percent) {
    layout = new_layout;
    size_percent = new_size_percent;
    lay_out();
}

void TouchZones::resize(float new_width, float new_height) {
    width = new_width;
    height = new_height;
    lay_out();
}

// Positions are worked out for the d-pad on the left; SWAPPED mirrors the finished result. At 100
// percent a button is 72 wide and the d-pad 216.
void TouchZones::lay_out() {
    const float side = BUTTON * float(size_percent) / 100;
    dpad = {MARGIN, height - MARGIN - 3 * side, 3 * side, 3 * side};

    // The game's own buttons, from the right: a row that rises to the left, a column where the row has no room, or a
    // block two wide. What would lie over the d-pad goes above it.
    const int count = int(action_count);
    const float x = width - MARGIN - side, bottom = height - MARGIN - side;
    // Three buttons at 100 percent need 16 + 216 + 16 + 3 * 88 = 512 pixels for the row.
    const bool row_fits = MARGIN + 3 * side + MARGIN + float(count) * (side + MARGIN) <= width;
    const float above_dpad = dpad.y - MARGIN - side;
    const float column = x < dpad.right() + MARGIN ? above_dpad : bottom;
    // The block reaches one button further left than the column, so it has to move above the d-pad
    // sooner: below a width of 416 instead of 336 at 100 percent.
    const float block = x - (side + 8) < dpad.right() + MARGIN ? above_dpad : bottom;
    for (int i = 0; i < count; ++i) {
        Point at;
        if (layout == COMPACT)
            at = {x - float(i % 2) * (side + 8), block - float(i / 2) * (side + 8)};
        else if (row_fits)
            at = {x - float(i) * (side + MARGIN), bottom - float(i) * 0.4f * side};
        else
            at = {x, column - float(i) * (side + MARGIN)};
        // The places run from the right but the list from the left, so the last button, fire, gets
        // the place nearest the corner.
        all[size_t(count - 1 - i)].rect = {at.x, at.y, side, side};
    }
    // The top row also fills from the right: Menu is in the corner, then OK, then Status.
    for (size_t i = action_count; i < all.size(); ++i)
        all[i].rect = {width - float(i - action_count + 1) * (MARGIN + side), MARGIN, side, 0.6f * side};

    if (layout != SWAPPED) return;
    // At a width of 800 a d-pad that ends at 232 moves to 568, and its margin passes to the other
    // side.
    dpad.x = width - dpad.right();
    for (Button &button : all) button.rect.x = width - button.rect.right();
}

Rect TouchZones::button_rect(const std::string &label) const {
    for (const Button &button : all)
        if (button.label == label) return button.rect;
    return {};
}

std::vector<int> TouchZones::codes_at(Point p) const {
    if (dpad.has(p)) {
        // Both run from -1 to 1 across the pad. The limits lie at its thirds, as the arrows are
        // drawn: the middle gives no code and a corner gives two.
        const float dx = (p.x - dpad.x) / dpad.w * 2 - 1, dy = (p.y - dpad.y) / dpad.h * 2 - 1;
        std::vector<int> codes;
        if (dx < -0.33f) codes.push_back(LEFT);
        if (dx > 0.33f) codes.push_back(RIGHT);
        if (dy < -0.33f) codes.push_back(UP);
        if (dy > 0.33f) codes.push_back(DOWN);
        return codes;
    }
    for (const Button &button : all)
        if (button.rect.has(p)) return {button.code};
    return {};
}

// Needed beside codes_at, whose empty answer can't tell the d-pad's middle from a place beside the
// controls.
bool TouchZones::on_a_control(Point p) const {
    return dpad.has(p) || std::ranges::any_of(all, [&](const Button &button) { return button.rect.has(p); });
}

// A code that two fingers hold stays pressed until both have let go.
void TouchZones::hold(int finger, const std::vector<int> &codes) {
    const std::vector<int> before = std::exchange(fingers[finger], codes);
    const auto among = [](const std::vector<int> &list, int code) {
        return std::find(list.begin(), list.end(), code) != list.end();
    };
    // Releases go out before presses, so a finger sliding from left to right lets go of one arrow
    // before the other goes down.
    for (const int code : before)
        if (!among(codes, code) && --holders[code] == 0) {
            // The entry has to go, not just reach zero, because held only asks whether there is
            // one.
            holders.erase(code);
            if (send) send(code, false);
        }
    // The count is raised before send is looked at, so it stays right even when no one listens.
    for (const int code : codes)
        if (!among(before, code) && ++holders[code] == 1 && send) send(code, true);
}

bool TouchZones::press(int finger, Point p) {
    // If this finger is still known from before, what it held is let go first, even when the new
    // touch misses the controls.
    lift(finger);
    if (!on_a_control(p)) return false;
    hold(finger, codes_at(p));
    return true;
}

bool TouchZones::move(int finger, Point p) {
    if (!fingers.count(finger)) return false;
    // Off the controls the finger holds nothing but keeps its entry, so it can slide back on.
    hold(finger, codes_at(p));
    return true;
}

bool TouchZones::lift(int finger) {
    if (!fingers.count(finger)) return false;
    // This must come before the erase: it reads the finger's codes from the entry to give them
    // back.
    hold(finger, {});
    fingers.erase(finger);
    return true;
}

void TouchZones::release_all() {
    while (!fingers.empty()) lift(fingers.begin()->first);
}
