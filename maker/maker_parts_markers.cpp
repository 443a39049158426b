// Creatures, items, platforms, and what leads somewhere.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/play/ck_constants.h"
#include "maker/maker_parts.h"

std::string MakerParts::marker_name(int value) const {
    const auto marker = markers.find(value);
    if (marker == markers.end()) return "";
    const std::string only = variant(value);
    if (only.empty()) return marker->second->name;
    return text_format("%s (%s)", marker->second->name, only == "N" ? "Normal and Hard" : "Hard only");
}

// One marker is filed under several values. Its plain value is tested first and has no variant;
// what is neither that nor the Normal one must be the Hard one.
std::string MakerParts::variant(int value) const {
    const auto marker = markers.find(value);
    if (marker == markers.end() || value == marker->second->value) return "";
    return value == marker->second->normal ? "N" : "H";
}

ImageRecord MakerParts::marker_sprite(int value) const {
    const auto marker = markers.find(value);
    // A start marker missing from the table takes its sprite from the family. Other unknown values
    // look up an empty name.
    const char *const name = marker != markers.end()                  ? marker->second->sprite
                             : is_start_marker(contents->game, value) ? family.start_sprite
                                                                      : "";
    const int key = contents->sprite_key(name);
    return key == GameContents::NONE ? ImageRecord() : contents->sprite(key);
}

bool MakerParts::is_object(int value) const {
    const auto marker = markers.find(value);
    return marker != markers.end() && marker->second->is_object();
}

bool MakerParts::is_linking(int tile) const {
    using enum vedezu::CK_Constants::TileKind;
    // Tile 0 and negative words are turned away before their traits are asked for.
    if (!family.links || tile <= 0) return false;
    const int use = props(tile).use;
    // The range test relies on the order of the enumerators: what stands between these two counts
    // as a switch or gem holder.
    const bool switch_or_gem_holder = use >= MF_SwitchOff && use <= MF_KeyholderD;
    return use == MF_Door || use == MF_Teleporter || use == MF_BridgeSwitch || switch_or_gem_holder;
}

// The target's column is in the high byte, its row in the low one. Where a creature or Zuvu stands, nothing is linked.
LevelCell MakerParts::link_target(const ZuvuLevel &level, LevelCell cell) const {
    if (!is_linking(level.get_word(tile_plane(), cell))) return NO_CELL;
    const int link = level.get_word(marker_plane(), cell);
    // Links and markers share one plane, so a word that is a known marker is read as that and not
    // as a target.
    if (link == 0 || is_start_marker(contents->game, link) || markers.contains(link)) return NO_CELL;
    // For example 3079 is 12 * 256 + 7, which leads to column 12, row 7. A target outside the
    // level counts as no link.
    const LevelCell target{link >> 8, link & 255};
    return level.has(target) ? target : NO_CELL;
}
