/*
 * Holds the editor's wording and its key, pad and menu bindings as constant tables, which others
 * search or show; the one function turns a part category into a label. Keys, buttons and menu rows
 * meet in the same Action values, so a command behaves alike however it was asked for. The header
 * must stay included, as its extern declarations give these const objects external linkage. The
 * vectors are filled during program start, so initialisers of globals in other source files must
 * not read them.
 */
#include "shell/maker/maker_texts.h"

#include <map>

#include "maker/part_categories.h"

namespace maker_texts {

// clang-format off
const std::vector<ToolName> TOOLS = {
    {MakerTool::PAINT, "Paint"},
    {MakerTool::BRUSH, "Ground brush"},
    {MakerTool::PICK, "Pick"},
    {MakerTool::ERASE, "Erase"},
    {MakerTool::RECT, "Fill box"},
    {MakerTool::LINK, "Link"},
    {MakerTool::START, "Zuvu"},
};

// A category without a row here comes back unchanged: SLOPES reads "Ramps", while ENEMIES is shown
// by its own name. A new category therefore needs a row only if its name doesn't suit the player.
std::string kind_label(const std::string &category) {
    static const std::map<std::string, const char *> NAMES = {
        {categories::SLOPES, "Ramps"},
        {categories::DOORS, "Doors, keys & gems"},
        {categories::EXIT, "Exits"},
        {categories::SCENERY, "Decorations"},
        {categories::BACKGROUND, "Backgrounds"},
        {categories::ALL_TILES, "All tiles (advanced)"},
        {categories::ALL_BACKGROUND, "All background tiles (advanced)"},
    };
    const auto known = NAMES.find(category);
    return known == NAMES.end() ? category : known->second;
}

// Plain text, not derived from KEYS and PAD: whoever changes a binding there has to change it here
// too, and in the tour where it is mentioned. The spaces at the end of the first literal keep the
// two joined lines apart.
const char *const EDITOR_KEYS =
    "Cursor: arrows / d-pad   Use tool: Enter / A   Erase: Del / B   Tool: Tab / X   Part: [ ] / LB RB   "
    "Kind: PgUp PgDn / LT RT   Play here: P / Y   Menu: Esc / Start";

// Two steps in a row may point at the same control, as both "Side" steps do. The control names
// must match those of the page exactly, since the compiler can't check them.
const std::vector<TourStep> TOUR = {
    {"Level",
     "Welcome to Zozu Vudov! This is your level. Move round it with the arrows or the d-pad, or point "
     "and click."},
    {"Side",
     "Here are your parts, sorted by kind. The whole things come first: a house, a door, a ramp, a "
     "platform. Change kind with < and > (PgUp / PgDn, LT / RT)."},
    {"Side",
     "Some parts stretch: platforms, poles and ramps are dragged from one end to the other, and the "
     "builder puts the ends on. Ground and backgrounds paint like a brush."},
    {"Tools",
     "Paint puts parts in, Erase takes whole things out, Pick copies a part from the level, the Fill box "
     "fills an area. Undo if you change your mind."},
    {"Recent",
     "The parts you build with wait here, newest first. Press 1 to 6 to pick one up again."},
    {"Play",
     "Ready? Play tries your level from Zuvu's start; Play here sets Zuvu down at the cursor. Have fun!"},
};

// Order matters where a tool has several rows: RECT with PAINTED stands before RECT with ANY,
// which would otherwise hide it. PAINT has no ANY row, so a new kind of part needs its own PAINT
// row to have a tip.
const std::vector<Tip> TIPS = {
    {MakerTool::ERASE, ANY,
     "Erase takes a whole object at once; ground taken out leaves its edges tidy."},
    {MakerTool::PICK, ANY,
     "Pick something in the level to build more of it."},
    {MakerTool::LINK, ANY,
     "Link a switch, gem holder or door to what it works on: pick it, then its target."},
    {MakerTool::START, ANY,
     "Put Zuvu where he starts the level."},
    {MakerTool::BRUSH, ANY,
     "Paint ground; its edges and corners fit themselves."},
    {MakerTool::RECT, PAINTED,
     "Pick two corners to fill the box with it."},
    {MakerTool::RECT, ANY,
     "Pick two corners to fill the box."},
    {MakerTool::PAINT, DRAGGED,
     "Drag from one end to the other (or A at one end, then A at the other); the builder puts the ends "
     "on."},
    {MakerTool::PAINT, GROUND,
     "Paint ground like a brush: edges and corners fit themselves. The Fill box fills an area with it."},
    {MakerTool::PAINT, BACKDROP,
     "Paint the background pattern like a brush; it joins up without seams. The Fill box fills an area."},
    {MakerTool::PAINT, OBJECT,
     "Place the whole thing at once; Erase takes it away in one go."},
    {MakerTool::PAINT, MARKER,
     "Put it where it starts in the level."},
    {MakerTool::PAINT, TILE,
     "A single tile, for fine detail (the whole objects come first in each kind)."},
};

// RENAME, SETTINGS, TOUR and LEAVE have neither a key nor a button in the tables below, so these
// rows are their only binding here.
const std::vector<MenuRow> MENU = {
    {"Back to editing", Action::BACK_TO_EDITING},
    {"Play from Zuvu's start", Action::PLAY_START},
    {"Play from the cursor", Action::PLAY_HERE},
    {"Save", Action::SAVE},
    {"Rename", Action::RENAME},
    {"Undo", Action::UNDO},
    {"Redo", Action::REDO},
    {"See all", Action::SEE_ALL},
    {"Level settings", Action::SETTINGS},
    {"Show me around", Action::TOUR},
    {"Back to your levels", Action::LEAVE},
};

// Rows with Ctrl or Shift stand before the plain row of the same key: Ctrl+Z is UNDO and Z alone
// SEE_ALL, Shift+Tab goes back a tool and Tab goes on. Keep that order, so that the first match is
// right even where a plain row would accept a modifier. KEY_F1 + 4 means F5 and relies on
// consecutive key codes.
const std::vector<KeyRow> KEYS = {
    {'Z', true, false, Action::UNDO},
    {'Y', true, false, Action::REDO},
    {'S', true, false, Action::SAVE},
    {KEY_ENTER, false, false, Action::USE},
    {KEY_PAD_ENTER, false, false, Action::USE},
    {KEY_SPACE, false, false, Action::USE},
    {KEY_DELETE, false, false, Action::ERASE},
    {KEY_BACKSPACE, false, false, Action::ERASE},
    {KEY_TAB, false, true, Action::PREVIOUS_TOOL},
    {KEY_TAB, false, false, Action::NEXT_TOOL},
    {'[', false, false, Action::PART_BEFORE},
    {']', false, false, Action::NEXT_PART},
    {KEY_PAGE_UP, false, false, Action::KIND_BEFORE},
    {KEY_PAGE_DOWN, false, false, Action::NEXT_KIND},
    {'P', false, false, Action::PLAY_HERE},
    {KEY_F1 + 4, false, false, Action::PLAY_START},
    {'Z', false, false, Action::SEE_ALL},
    {KEY_ESCAPE, false, false, Action::MENU},
};

// Undo, redo, save and playing from the start have no button; with a pad they are reached through
// the menu on PAD_START.
const std::vector<PadRow> PAD = {
    {PAD_A, Action::USE},
    {PAD_B, Action::ERASE},
    {PAD_X, Action::NEXT_TOOL},
    {PAD_Y, Action::PLAY_HERE},
    {PAD_LEFT_SHOULDER, Action::PART_BEFORE},
    {PAD_RIGHT_SHOULDER, Action::NEXT_PART},
    {PAD_START, Action::MENU},
    {PAD_BACK, Action::SEE_ALL},
};
// clang-format on

}  // namespace maker_texts
