// Start and end, and the configuration file with the best players in it.
#include "base/log.h"
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::US_Startup() {
    if (US_Started) return;
    US_InitRndT(true);
    USL_ReadConfig();
    US_Started = true;
}

void DrmUS::US_Setup() { USL_CheckSavedGames(); }

void DrmUS::US_Shutdown() {
    if (US_Started) USL_WriteConfig();
    US_Started = false;
}

Bytes DrmUS::_config() const {
    ByteWriter out;
    write_high_scores(out, Scores);
    for (const int mode : {sd_soundMode, MusicMode, Controls}) out.u16(uint16_t(mode));
    out.bytes(KbdDefs);
    return out.data;
}

void DrmUS::USL_ReadConfig() {
    const UserFiles::File file = user_files.read(_config_name());
    if (file.unreadable())
        log_line(_config_name() + " can't be read, so the game starts with its usual settings: " + file.why);
    Bytes config = _config();  // what a short file leaves out stays as it is
    std::copy_n(file.bytes.begin(), std::min(file.bytes.size(), config.size()), config.begin());

    ByteReader in(config);
    read_high_scores(in, Scores);
    SD_Default(file.whole(), in.u16());
    in.skip(2);  // for music, which the game hasn't got
    IN_Default(file.whole(), in.u16());
    for (uint8_t &key : KbdDefs)
        if (const uint8_t scancode = in.u8(); scancode < keydown.size()) key = scancode;
    us_oldConfig = _config();
}

bool DrmUS::USL_WriteConfig() {
    Bytes config = _config();
    if (!write_config(user_files, _config_name(), config, us_oldConfig, {0, Scores.size()})) return false;
    ByteReader in(config);
    read_high_scores(in, Scores);
    us_oldConfig = _config();
    return true;
}

}  // namespace dreams
