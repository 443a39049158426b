// The words of the level editor: tools, kinds, tips, the tour and the menu.
#pragma once

#include <string>
#include <vector>

#include "shell/maker/maker_view.h"

namespace maker_texts {

struct ToolName {
    MakerTool tool;
    const char *label;
};
extern const std::vector<ToolName> TOOLS;

std::string kind_label(const std::string &category);  // as the player reads it

extern const char *const EDITOR_KEYS;

struct TourStep {
    const char *points_at;  // the name of a control
    const char *text;
};
extern const std::vector<TourStep> TOUR;

// What the chosen part is, for its tip.
enum TipFor {
    ANY,
    PAINTED,
    DRAGGED,
    GROUND,
    BACKDROP,
    OBJECT,
    MARKER,
    TILE
};  // PAINTED: a style of ground or a backdrop
struct Tip {
    MakerTool tool;
    TipFor part;
    const char *text;
};
extern const std::vector<Tip> TIPS;  // the first that fits

// What keys, buttons of a pad and the menu can ask of the editor.
enum class Action {
    NONE,
    UNDO,
    REDO,
    SAVE,
    USE,
    ERASE,
    NEXT_TOOL,
    PREVIOUS_TOOL,
    PART_BEFORE,
    NEXT_PART,
    KIND_BEFORE,
    NEXT_KIND,
    RECENT,
    PLAY_HERE,
    PLAY_START,
    SEE_ALL,
    MENU,
    BACK_TO_EDITING,
    RENAME,
    SETTINGS,
    TOUR,
    LEAVE
};
struct KeyRow {
    int key;
    bool ctrl, shift;
    Action action;
};
extern const std::vector<KeyRow> KEYS;  // the first that fits; 1 to 6 are RECENT
struct PadRow {
    int button;
    Action action;
};
extern const std::vector<PadRow> PAD;  // the triggers change the kind
struct MenuRow {
    const char *label;
    Action action;
};
extern const std::vector<MenuRow> MENU;

}  // namespace maker_texts
