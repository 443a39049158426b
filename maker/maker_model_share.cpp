// Levels as texts for other players: a remix as what differs from the game's own level, which everybody has; any other
// one whole.
#include "base/text.h"
#include "maker/level_text.h"
#include "maker/maker_model.h"

// Turns the open level into a JSON text and such a text back into a level. share_text() demands a
// cleared level, then writes either the words that differ from the original it was remixed from or
// the whole level; open_shared() reads both kinds. Changes carry the fingerprint of their original
// and are laid only on one with the same fingerprint. Until the checks have passed, the model's
// own level stays as it was.
static constexpr int SHARE_FORMAT = 1;
static constexpr size_t CHANGE_BYTES = 12;  // plane, place and word, 4 bytes each

static bool same_size(const ZuvuLevel &own, const Json &shared) {
    return own.width == json_int(shared, "width") && own.height == json_int(shared, "height");
}

// Both levels need the same planes and sizes, as one index reads both. Three changed words make 36
// bytes and a count of 3, from which the reader knows how many bytes to unpack.
static void put_changes(Json &shared, const ZuvuLevel &own, const ZuvuLevel &level) {
    ByteWriter changes;
    for (size_t plane = 0; plane < level.plane.size(); ++plane)
        for (size_t at = 0; at < level.plane[plane].size(); ++at)
            if (const uint16_t word = level.plane[plane][at]; word != own.plane[plane][at])
                changes.i32(int32_t(plane)), changes.i32(int32_t(at)), changes.i32(word);
    shared["base"] = own.fingerprint();
    shared["count"] = changes.data.size() / CHANGE_BYTES;
    shared["changes"] = packed_text(changes.data);
}

std::string MakerModel::share_text() {
    if (!level) return fail("no level"), "";
    if (!is_cleared()) return fail("Finish it from Zuvu's start first (the clear check), then share it."), "";
    const int from = remixed_from();
    Json shared = {{"tovaglider_share", SHARE_FORMAT},
                   {"game", game->id},
                   {"name", doc_name},
                   {"slot", level->number},
                   {"origin", origin},
                   {"from", from},
                   {"width", level->width},
                   {"height", level->height}};
    const ZuvuLevel *const own = from < 0 ? nullptr : original(from);
    // Size and number of planes must agree before put_changes() walks the two levels together. A
    // remix that was resized goes out whole, as does a level with no original.
    const bool changes = own && same_size(*own, shared) && own->plane_count() == level->plane_count();
    shared["kind"] = changes ? "changes" : "whole";
    if (changes)
        put_changes(shared, *own, *level);
    else
        put_level(shared, *level);
    return write_json(shared, -1);
}

static std::optional<ZuvuLevel> with_changes(ZuvuLevel level, const Json &shared) {
    const int64_t cells = int64_t(level.width) * level.height, count = json_int(shared, "count", -1);
    // A count left out reads as -1 and is refused. The upper limit, one change for each cell of
    // each plane, bounds what is unpacked: a 100 x 20 level of 3 planes takes at most 6000
    // changes, or 72000 bytes.
    if (count < 0 || count > cells * level.plane_count()) return std::nullopt;
    const auto changes = unpacked_text(json_text(shared, "changes"), size_t(count) * CHANGE_BYTES);
    if (!changes) return std::nullopt;
    ByteReader in(*changes);
    while (in.left() > 0) {
        const int32_t plane = in.i32(), at = in.i32(), word = in.i32();
        // With 2000 cells, place 1999 is the last that passes. Leaving halfway does no harm, for
        // `level` is a copy and the original keeps its words.
        if (plane < 0 || plane >= level.plane_count() || at < 0 || at >= cells) return std::nullopt;
        level.plane[size_t(plane)][size_t(at)] = uint16_t(word);
    }
    return level;
}

bool MakerModel::open_shared(const std::string &text) {
    const Json shared = parse_json(text).value_or(Json());
    if (json_int(shared, "tovaglider_share") != SHARE_FORMAT) return fail("That is not a shared Zozu Vudov level.");
    const std::string id = json_text(shared, "game");
    if (!game || id != game->id)
        return fail(text_format("That level is for %s.", known_game(id) ? id : "another game"));
    const std::string name = json_name(shared, "name", "Shared level");
    const int slot = json_number(shared, "slot", NEW_SLOT);
    if (!has_slot(name, slot)) return false;

    std::optional<ZuvuLevel> opened;
    if (json_text(shared, "kind") == "changes") {
        const int from = json_number(shared, "from", slot);
        const ZuvuLevel *const own = original(from);
        if (!own || own->fingerprint() != json_text(shared, "base") || !same_size(*own, shared))
            return fail(
                text_format("That remix was made from another release of the game: its level %d differs here.", from));
        opened = with_changes(*own, shared);
        if (!opened) return fail("The shared level's changes are damaged.");
    } else {
        const int width = json_number(shared, "width"), height = json_number(shared, "height");
        if (width > 0 && int64_t(width) * height > MOST_CELLS) return fail("The shared level is too large.");
        opened = level_in(shared, game->family).level;
        if (!opened) return fail("The shared level is damaged.");
        opened->name = original(slot)->name;
    }
    // No check follows, so the old level may go. The new one takes the slot asked for, which for a
    // remix can differ from the level it was made from, and has no path because it came from a
    // text.
    level = std::move(opened);
    level->number = slot;
    doc_name = name;
    origin = json_name(shared, "origin", "new");
    path.clear();
    _reset();
    dirty = true;
    return true;
}
