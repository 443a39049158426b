// The level maker without its screen: an open game with all that was learned from it, and the level being built.
//
//     MakerModel model;
//     if (model.open(found) && model.new_level()) ...
//
// Operations that fail say why in `error` and leave the level as it was. One thread at a time.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "games/engine/game_engine.h"
#include "games/releases/release_files.h"
#include "maker/maker_library.h"
#include "maker/maker_objects.h"
#include "maker/maker_slopes.h"
#include "maker/maker_terrain.h"
#include "maker/ted_maps.h"

struct CellChange {
    int plane = 0;
    LevelCell at;
    int before = 0, after = 0;
};
using Stroke = std::vector<CellChange>;  // what one undo takes back

// What to do next after something was built: choose this part, or lead this link somewhere.
struct NextStep {
    std::optional<Part> part = {};
    std::optional<LevelCell> link_from = {};
    std::string say = {};  // "": nothing
    bool done = false;     // what was built last needs nothing more
};

class MakerModel {
public:
    MakerModel();
    ~MakerModel();

    // ---- maker_model.cpp: a game and what it teaches. `with_parts` false: only its levels are read
    bool open(const FoundGame &copy, bool with_parts = true);  // false: no game is open any longer
    FoundGame found;
    const KnownGame *game = nullptr;  // none: no game is open
    GameContentsPtr contents;
    std::unique_ptr<MakerParts> parts;
    MakerParts::Defaults tile_defaults;
    std::unique_ptr<MakerObjects> kit;  // with an entry for each ramp and each style of ground
    std::unique_ptr<MakerSlopes> slopes;
    std::unique_ptr<MakerTerrain> terrain;
    const MakerFamily &family() const { return maker_family(game->family); }
    std::vector<LevelSlot> level_list() const;  // with names to show: "Level 5" in Zuvu 1-3
    std::vector<LevelSlot> slot_choices() const;
    const ZuvuLevel *original(int number) const;  // the game's own; none
    std::string error;

    // ---- maker_model_documents.cpp: the level being built
    bool remix(int number);
    bool new_level(const std::string &name = "My level");
    bool load_doc(const std::string &file);
    bool save_doc();
    bool set_slot(int number);
    int remixed_from() const;                          // -1: it isn't a remix
    bool has_slot(const std::string &what, int slot);  // false: "%s plays as level %d, which this game does not have."
    std::string fingerprint() const;
    bool is_cleared() const;
    std::optional<ZuvuLevel> level;  // none: no document is open
    std::string doc_name, origin, path;
    Trail trail;
    std::string cleared_hash;
    bool dirty = false;

    // ---- maker_model_share.cpp: levels as texts for other players
    std::string share_text();
    bool open_shared(const std::string &text);

    // ---- maker_model_edit.cpp: single cells, boxes, links. These join the open stroke ...
    bool paint(int plane, LevelCell cell, int value);
    bool paint_start(LevelCell cell, int kind);  // moves Zuvu's start there and makes it one of this kind
    void _put_piece(LevelCell cell, PieceKey piece);
    // ... and these are strokes of their own
    int fill_rect(int plane, LevelCell a, LevelCell b, int value);
    int blank(int plane, LevelCell cell) const;  // what is there when nothing is: the level's usual background
    bool link(LevelCell from, LevelCell to);
    bool place_start(LevelCell cell);
    static bool place_start(const KnownGame &game, ZuvuLevel &level, LevelCell cell);  // in a copy that is to be played
    LevelCell start_at() const;                                                        // NO_CELL: nowhere
    int objects() const;                                                               // markers that count
    bool is_start(Part part) const;                                                    // one that a part is offered for
    std::string refusal(int plane, LevelCell cell, int value) const;                   // "": it may be written there
    std::string box_refusal(int plane, LevelCell a, LevelCell b, int value) const;     // of fill_rect
    std::string link_refusal(LevelCell from,
                             LevelCell to = NO_CELL) const;  // without `to`: of a link that begins there

    // ---- maker_model_kit.cpp: entries of the kit. Strokes of their own, but for the three that paint a cell
    int place_object(int entry, LevelCell cell);
    int place_stretch(int entry, LevelCell from, LevelCell to);
    int place_slope(int entry, LevelCell from, LevelCell to);
    PlacedTiles slope_cells(int entry, LevelCell from, LevelCell to) const;
    bool paint_backdrop(int entry, LevelCell cell);
    int fill_backdrop(int entry, LevelCell a, LevelCell b);
    int erase_object_at(int plane, LevelCell cell);  // its stroke stays open
    const KitEntry *entry(int number) const;         // none: there is no such one
    const KitEntry *entry(int number, KitEntry::Kind kind) const;

    // ---- maker_model_ground.cpp: ground that fits itself
    bool terrain_at(int entry, LevelCell cell, bool on);
    int fill_terrain(int entry, LevelCell a, LevelCell b);
    bool brush_at(LevelCell cell, bool on);

    // ---- maker_model_history.cpp
    void begin_stroke() { end_stroke(); }
    void end_stroke();
    void drop_stroke();  // what was painted since it began never was
    bool can_undo() const { return !_undo.empty() || !_stroke.empty(); }
    bool can_redo() const { return !_redo.empty(); }
    bool undo();
    bool redo();
    Stroke recent;             // for the canvas, which takes it: what was changed since
    bool recent_undo = false;  // by undo or redo

    // ---- maker_model_advice.cpp: what keeps a level from being won
    std::vector<std::string> problems() const;
    std::string way_out() const;  // "There is no way out yet.", or ""
    NextStep next_step();         // after what was built last

    // ---- maker_model_play.cpp: trying it out
    std::optional<LevelFiles> files(const ZuvuLevel &level);  // as the game itself would have it
    std::optional<FoundGame> play_request(const std::string &title = "",
                                          LevelCell at = NO_CELL);  // from his start, or there
    LevelCell place_near(LevelCell cell) const;               // or the nearest with room for him, away from what kills
    void note_place(double x, double y);                      // Zuvu's, of each frame: the trail
    bool note_play(const PlayedLevel &end, bool from_start);  // whether the level was finished

private:
    MakerModel &operator=(MakerModel &&);
    bool fail(const std::string &why);  // false

    // maker_model.cpp
    bool read_levels();
    void learn();
    std::vector<const ZuvuLevel *> playable_levels() const;  // what is learned from: no maps or title screens
    void fold_kit();                                         // the kit's entries among the palette's pages

    // maker_model_documents.cpp
    void _reset();                         // another level is open: no history, not cleared, and its own ground brush
    void add_exit(ZuvuLevel &made) const;  // on the ground, at the right end

    // maker_model_edit.cpp
    void drop_marks(LevelCell cell, bool was_linking);  // that a changed cell can't carry any longer
    bool carries(LevelCell cell, int mark) const;       // tracks and links don't stay under a moving tile
    bool moves(LevelCell cell) const;                   // a tile there has a timer, which the game keeps in the mark
    std::string room_for(int more) const;               // "": so many further creatures, items and platforms fit
    int use_at(LevelCell cell) const;
    std::vector<LevelCell> linked_with(LevelCell cell) const;  // all of a door, or just the cell
    LevelCell link_end(LevelCell from, LevelCell to) const;
    std::vector<LevelCell> box(LevelCell a, LevelCell b) const;  // what of it lies in the level, row by row

    // maker_model_ground.cpp
    bool put_ground(int style, LevelCell cell);
    bool dig(LevelCell cell);
    void fit(LevelCell cell, int style = -1);  // -1: its own

    std::map<int, ZuvuLevel> levels;  // the game's own
    TedMaps ted_maps;                 // of the games that keep all in one file
    int blank_pattern = -1;           // the kit's entry that the usual background belongs to
    Stroke _stroke;
    bool dirty_before = false;  // the open stroke
    std::vector<Stroke> _undo, _redo;
    size_t _paired_at = 0;  // strokes that next_step has seen
};
