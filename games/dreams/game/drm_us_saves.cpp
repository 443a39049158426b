// Files of saved games. Their first bytes say what they are.
#include "games/dreams/game/drm_us.h"

namespace dreams {

static constexpr std::string_view SIGNATURE("KDR\0", 4);

std::string DrmUS::USL_GiveSaveName(int game) const { return "SAVEGM" + std::to_string(game) + ".KDR"; }

US_SaveGame DrmUS::_us_read_game_header(ByteView file) const {
    ByteReader in(file);
    if (file.size() < SAVE_HEADER || in.text(SIGNATURE.size()) != SIGNATURE) return {};
    in.skip(2);  // whether there was one before: now there is
    return {true, in.text(MaxGameName + 1).c_str()};
}

void DrmUS::USL_CheckSavedGames() {
    for (int game = 0; game < MaxSaveGames; ++game) {
        const UserFiles::File &file = user_files.read(USL_GiveSaveName(game));
        Games[size_t(game)] = _us_read_game_header(file.bytes);
        if (file.unreadable()) Games[size_t(game)].name = "Can't be read";
    }
}

// What lies there and is no game of ours is kept under another name.
bool DrmUS::_us_write_game(const std::string &file, std::string_view name, bool present, ByteView body,
                           ErrorText error) {
    const UserFiles::File &old = user_files.read(file);
    if (old.whole() && !_us_read_game_header(old.bytes).present && !user_files.put_aside(file, error)) return false;
    ByteWriter out;
    out.text(SIGNATURE);
    out.u16(present);
    out.text(name.substr(0, MaxGameName));
    out.fill_to(SAVE_HEADER);
    out.bytes(body);
    return user_files.write(file, out.data, error);
}

Words DrmUS::CA_RLEWCompress(const Words &plane) {
    constexpr int PLAIN = 3;  // a longer run is written as tag, count and value; the tag always is
    int64_t steps = 0;        // instructions of the DOS program
    for (size_t at = 0; at < plane.size();) {
        int run = 1;
        while (at + size_t(run) < plane.size() && plane[at + size_t(run)] == plane[at]) ++run;
        steps += 33 + 4 * run + (22 + 29) * (run - 1) + 22;
        if (run > PLAIN || plane[at] == MAP_TAG)
            steps += 95 + (run > PLAIN ? 0 : 3);
        else
            steps += 9 + 34 * run;
        at += size_t(run);
        steps += at < plane.size();
    }
    instructions(steps);
    return rlew_compress(plane, MAP_TAG);
}

}  // namespace dreams
