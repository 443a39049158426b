// Saved games: the game's state, the map as it is now, and everybody on it. F8 and F9 keep one more.
//
// The bytes are those of the DOS program: a word for each number, two for scores, and the addresses that states and objects
// have there. _us_write_game puts a header before them.
#include <algorithm>
#include <type_traits>

#include "games/dreams/game/drm_game.h"

namespace dreams {

static constexpr const char *QUICKSAVE = "QUICKSAV.KDR";

// Their temp1 is the address of another object.
static bool remembers_object(StateName state) {
    return state == s_zuvusleep1 || state == s_zuvusleep2 || (state >= s_pooffrom1 && state <= s_pooffrom4);
}

Bytes DrmGame::SaveGame() {
    ByteWriter out;
    const auto put = [&](auto value) {
        if constexpr (std::is_same_v<decltype(value), StateName>)
            out.u16(uint16_t(compatdospointer(value)));
        else if constexpr (sizeof value == 4)
            out.u32(uint32_t(value));
        else
            out.u16(uint16_t(value));
    };
    gametype game = gamestate;
    game.mapon = int16_t(mapon);  // a level that was just chosen hasn't begun
    game.each_word(put);

    const MemoryKey work = {MemoryKey::SCREEN, SAVED_GAME};
    mm.get(work, u16(mapwidth * mapheight * 2));
    for (const Words &plane : mapsegs) {
        const Bytes packed = words_to_bytes(CA_RLEWCompress(plane));
        out.u16(uint16_t(packed.size()));
        out.bytes(packed);
    }
    mm.free(work);

    // Who loads it has them in the order of this list.
    const auto place = [this](const objtype *wanted) {
        size_t at = 0;
        for (const objtype *ob = player; ob; ob = ob->next, ++at)
            if (ob == wanted) return &objarray[at];
        return wanted ? &dummyobj : nullptr;
    };
    for (const objtype *ob = player; ob; ob = ob->next) {
        objtype saved = *ob;
        if (remembers_object(ob->state)) saved.temp1 = s16(_obj_to_dosptr(place(_dosptr_to_obj(ob->temp1))));
        saved.each_word(put);
        put(uint16_t(0));
        put(ob->next != nullptr);
        put(uint16_t(0));
    }
    return out.data;
}

struct DrmGame::SavedGame {
    gametype state;
    std::array<Words, 3> planes;
    std::vector<objtype> objects;
};

// None when anything of it can't be.
std::optional<DrmGame::SavedGame> DrmGame::_read_game(ByteView body) const {
    ByteReader in(body);
    const auto take = [&](auto &value) {
        using Value = std::remove_reference_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, StateName>)
            value = VodIzir_GetObjStatePtrFromDOSPointer(in.u16());
        else if constexpr (std::is_same_v<Value, bool>)
            value = in.u16() != 0;
        else if constexpr (sizeof value == 4)
            value = Value(in.u32());
        else
            value = Value(in.u16());
    };
    SavedGame saved;
    saved.state.each_word(take);
    saved.state.lives = std::max(saved.state.lives, int16_t(0));
    saved.state.difficulty = std::clamp<int16_t>(saved.state.difficulty, gd_Continue, gd_Hard);
    const int map = saved.state.mapon;
    if (!in.ok() || map < 0 || map >= GAMELEVELS) return {};

    const std::optional<MapRecord> record = data->load_map(map);
    if (!record || !DreamsData::why_too_large(record->width, record->height).empty()) return {};
    const size_t bytes = size_t(record->width) * size_t(record->height) * 2;
    for (Words &plane : saved.planes) {
        const size_t length = in.u16();
        plane = bytes_to_words(rlew_expand(in.take(length), bytes, MAP_TAG));
        if (plane.size() * 2 != bytes) return {};
    }

    for (bool more = true; more && in.ok() && saved.objects.size() < objarray.size();) {
        objtype ob;
        ob.each_word(take);
        in.u16();
        more = in.u16() != 0;
        in.u16();
        if (ob.shapenum < STARTSPRITES || ob.shapenum >= STARTTILE8) ob.shapenum = 0;
        for (uint16_t *tile : {&ob.tileleft, &ob.tiletop, &ob.tileright, &ob.tilebottom, &ob.tilemidx})
            *tile &= 255;  // play looks at every tile between them
        ob.temp2stateptr = VodIzir_GetObjStatePtrFromDOSPointer(u16(ob.temp2));
        ob.needtoreact = true;
        saved.objects.push_back(ob);
        if (more && saved.objects.size() == objarray.size()) return {};
    }
    if (!in.ok() || saved.objects.size() < 2 || saved.objects[0].state == no_state) return {};
    return saved;
}

// The running game stays as it is until all has been read. The caller is one level of the cache above it, and then brings
// the pictures with CA_DownLevel.
bool DrmGame::LoadGame(ByteView body) {
    std::optional<SavedGame> saved = _read_game(body);
    if (!saved) return false;
    gamestate = saved->state;
    {
        const GameCacheLevel below(*this);
        SetupGameLevel(false);
        titleptr[ca_levelnum] = levelnames(mapon);
    }
    const MemoryKey work = {MemoryKey::SCREEN, SAVED_GAME};
    mm.get(work, u16(mapwidth * mapheight * 2));
    mapsegs = std::move(saved->planes);
    mm.free(work);

    InitObjArray();
    for (size_t i = 0; i < saved->objects.size(); ++i) {
        objtype &ob = i == 0 ? *player : i == 1 ? *scoreobj : GetNewObj(false);
        objtype &from = saved->objects[i];
        from.next = ob.next, from.prev = ob.prev, from.listed = true;
        ob = from;
    }
    scoreobj->temp1 = scoreobj->temp2 = scoreobj->temp3 = scoreobj->temp4 = -1;  // it draws all its numbers again
    return true;
}

void DrmGame::shell_quick_key(int scancode) {
    const auto say = [this](std::string_view text) {
        _show_window(18, 3, text);
        IN_ClearKeysDown();
        IN_Ack();
    };
    if (scancode == KEY_F8) {
        if (!_quick_confirm("Quicksave? (Y/N)")) return;
        _show_window(10, 3, "Saving");
        const bool saved = _us_write_game(QUICKSAVE, "QuickSave", true, SaveGame());
        return say(saved ? "Game Quicksaved" : "Quicksave Failed");
    }
    const UserFiles::File &file = user_files.held(QUICKSAVE);
    if (file.state == UserFiles::File::MISSING) return say("No Quicksave Yet");
    if (!_quick_confirm("Quickload? (Y/N)")) return;
    _show_window(10, 3, "Loading");
    CA_UpLevel();
    const bool loaded = _us_read_game_header(file.bytes).present && LoadGame(ByteView(file.bytes).subspan(SAVE_HEADER));
    CA_DownLevel();
    if (!loaded) return say("Quickload Failed");
    loadedgame = true;
    in_Paused = true;
}

// Pads answer with their buttons, or with menu keys.
bool DrmGame::_quick_confirm(std::string_view question) {
    if (!options->is_on("quicksave_confirm")) return true;
    _show_window(16, 3, question);
    IN_ClearKeysDown();
    const MenuKeys answers(*this);
    while (true) {
        poll_event();
        const int key = IN_CheckAck();
        const bool accepted = key == KEY_Y || key == KEY_ENTER;
        if (accepted || key == KEY_N || key == KEY_ESC) {
            IN_ClearKeysDown();
            return accepted;
        }
        const CursorInfo answer = _new_control();
        if (answer.button0 || answer.button1) return answer.button0;
    }
}

}  // namespace dreams
