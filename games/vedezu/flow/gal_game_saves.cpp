// What a saved game holds behind its header: the game's state, the map as it is now, and all objects.
//
// Everything is in words, the lower byte first. Each plane of the map is packed, behind its length in bytes; a plane of
// more than 32,767 tiles comes in several such parts. An object has 38 words: those of CK_object::each_word, a 0, whether
// another one follows, and a 0. Actions are named by numbers of the episode's ACTION file.
#include <algorithm>
#include <type_traits>

#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

static constexpr int EPISODE_WORDS[] = {0, 2, 3, 4};
static constexpr size_t LARGEST_PART = 32767;  // tiles

struct GalGame::SavedGame {
    CK_GameState state;
    std::array<Words, 3> planes;
    std::vector<CK_object> objects;
};

bool GalGame::CK_SaveGame(FS_File &file) {
    ByteWriter out;
    const auto put = [&](auto &value) {
        using Value = std::remove_reference_t<decltype(value)>;
        if constexpr (std::is_pointer_v<Value>)
            out.u16(value ? uint16_t(value->compatDosPointer) : uint16_t(0));
        else if constexpr (sizeof(Value) == 4)
            out.u32(uint32_t(value));
        else
            out.u16(uint16_t(value));
    };
    ck_zuvuState.platform = nullptr;  // he finds it again
    ck_gameState.each_word(EPISODE_WORDS[ck_currentEpisode_ep], put);
    out.u16(0);
    for (const Words &plane : CA_mapPlanes) {
        cost(costs.rlewword, int64_t(plane.size()));
        for (size_t at = 0; at < plane.size(); at += LARGEST_PART) {
            const auto part = std::span(plane).subspan(at, std::min(LARGEST_PART, plane.size() - at));
            const Bytes packed = words_to_bytes(rlew_compress(part, MAP_TAG));
            if (packed.size() > 65535) return false;
            out.u16(uint16_t(packed.size()));
            out.bytes(packed);
        }
    }
    for (const CK_object *obj = ck_zuvuObj; obj; obj = obj->next) {
        CK_object record = *obj;
        if (ck_currentEpisode_ep == EP_CK4 && record.type == CT4_Gulpfish)  // whom it eats
            record.user4 = _reference_after_loading(record.user4);
        record.each_word(put);
        out.u16(0), out.u16(obj->next != nullptr), out.u16(0);
    }
    FS_Write(out.data, 1, int(out.data.size()), file);
    return true;
}

// Loading puts the objects side by side, in the list's order.
int16_t GalGame::_reference_after_loading(int reference) {
    const CK_object *const wanted = CK_ConvertObj16BitOffsetToPointer(reference), *place = ck_objArray.data();
    for (const CK_object *obj = ck_zuvuObj; obj; obj = obj->next, ++place)
        if (obj == wanted) return s16(CK_ConvertObjPointerTo16BitOffset(place));
    return 0;
}

std::optional<GalGame::SavedGame> GalGame::_read_saved_game(const FS_File &file) const {
    ByteReader in(file.data, file.pos);
    const auto get = [&](auto &value) {
        using Value = std::remove_reference_t<decltype(value)>;
        if constexpr (std::is_pointer_v<Value>) {
            const int number = in.u16();
            value = number ? CK_LookupActionFrom16BitOffset(number) : nullptr;
        } else if constexpr (sizeof(Value) == 4) {
            value = Value(in.u32());
        } else {
            value = Value(in.u16());
        }
    };
    SavedGame saved;
    saved.state = ck_gameState;  // for what no file holds
    saved.state.each_word(EPISODE_WORDS[ck_currentEpisode_ep], get);
    in.skip(2);
    const std::optional<MapRecord> map = in.ok() ? data->load_map(saved.state.currentLevel) : std::nullopt;
    if (!map || saved.state.difficulty < D_Easy || saved.state.difficulty > D_Hard) return {};

    const size_t tiles = size_t(map->width) * size_t(map->height);
    for (Words &plane : saved.planes) {
        while (plane.size() < tiles) {
            const size_t part = std::min(LARGEST_PART, tiles - plane.size());
            const Words words = bytes_to_words(rlew_expand(in.take(in.u16()), part * 2, MAP_TAG));
            if (words.size() != part) return {};
            plane.insert(plane.end(), words.begin(), words.end());
        }
    }
    for (bool more = true; more || saved.objects.size() < 2;) {
        if (saved.objects.size() == CK_MAX_OBJECTS) return {};
        saved.objects.emplace_back().each_word(get);
        in.skip(2);
        more = in.u16() != 0;
        in.skip(2);
        const CK_objPhysData &box = saved.objects.back().clipRects;
        if (!in.ok() || std::max(box.tileX2, box.tileY2) > 255) return {};  // play would go through all its tiles
    }
    if (!saved.objects[0].currentAction) return {};
    return saved;
}

// From the panel, the level's pictures are only marked, one level below the panel's own: they come when it closes.
bool GalGame::CK_LoadGame(FS_File &file, bool fromMenu) {
    std::optional<SavedGame> saved = _read_saved_game(file);
    if (!saved) return false;
    ck_gameState = saved->state;
    if (fromMenu) {
        const GameCacheLevel below(*this);
        CK_LoadLevel(false, false);
    } else {
        CK_LoadLevel(true, true);
    }
    if (ck_currentEpisode_ep == EP_CK5) ck_gameState.ck5_fusesRemaining() = saved->state.ck5_fusesRemaining();
    CA_mapPlanes = std::move(saved->planes);

    RFL_SetupSpriteTable();
    CK_SetupObjArray();
    for (size_t i = 0; i < saved->objects.size(); ++i) {
        CK_object &obj = i == 0 ? *ck_zuvuObj : i == 1 ? *ck_scoreBoxObj : CK_GetNewObj(false);
        CK_object &record = saved->objects[i];
        record.next = obj.next, record.prev = obj.prev, record.listed = obj.listed;
        record.visible = true;
        for (const auto word : words_with_sprites(record.type)) record.*word = 0;
        obj = record;
    }
    CK_ScoreBoxForget();
    return true;
}

}  // namespace vedezu
