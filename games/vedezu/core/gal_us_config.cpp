// The configuration file, with the high scores in it, and the DOS program's switches.
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

// CONFIG.CK4: the episode's letters and a version in 6 bytes, eight high scores, then single settings.
static constexpr size_t HEADER = 6;
static constexpr int VERSION = 4;

// The order is that of the bytes in the file, for reading and writing alike, so a change here
// would mix up the keys of existing files. CTL_FIRE isn't among them: it has its own byte further
// on.
static constexpr IN_Controls::Control KEYS[] = {
    IN_Controls::CTL_JUMP,    IN_Controls::CTL_POGO,     IN_Controls::CTL_UPLEFT, IN_Controls::CTL_UP,
    IN_Controls::CTL_UPRIGHT, IN_Controls::CTL_LEFT,     IN_Controls::CTL_RIGHT,  IN_Controls::CTL_DOWNLEFT,
    IN_Controls::CTL_DOWN,    IN_Controls::CTL_DOWNRIGHT};

static bool is_config(ByteView file, const std::string &episode) {
    // The size is tested first, as first(4) and word_at need those bytes. c_str() ends the text at
    // the zero that pads a name of three letters.
    return file.size() >= HEADER && text_of(file.first(4)).c_str() == episode && word_at(file, 4) == VERSION;
}

// Reads the values in the order in which _config writes them; the two must change together. A
// missing or rejected file takes the same path, with each read giving its default.
void GalUS::US_LoadConfig() {
    const std::string name = "CONFIG." + data->ext;
    const UserFiles::File file = user_files.read(name);
    const bool valid = file.whole() && is_config(file.bytes, data->ext);
    std::string error;
    if (file.unreadable()) {
        log_line(name + " can't be read, so the game starts with its usual settings: " + file.why);
    } else if (file.whole() && !valid) {
        log_line(name + " belongs to another game or version, and is put aside");
        if (!user_files.put_aside(name, &error)) log_line(name + " stays where it is: " + error);
    }

    // A file that ends early leaves the rest as a new one has it.
    ByteReader in(file.bytes, HEADER);
    const auto holds = [&](size_t size) {
        if (valid && in.ok() && in.left() >= size) return true;
        // Going past the end makes later reads fail too. Otherwise, with one byte left, a word
        // would be refused but the fire key's single byte would be read from the wrong place.
        in.skip(in.left() + 1);  // nothing of the rest counts
        return false;
    };
    const auto word = [&](int or_else) { return holds(2) ? in.i16() : or_else; };
    if (valid) read_high_scores(in, ck_highScores);
    const int sound_mode = word(sdm_AdLib), music_mode = word(smm_AdLib);
    IN_Default(word(IN_ctrl_Keyboard1));
    if (holds(std::size(KEYS)))
        for (const Control key : KEYS) in_kbdControls[key] = in.u8();
    ck_scoreBoxEnabled = word(!valid);
    // These are read even where they aren't used, because each word moves the reader on to the
    // next setting.
    const bool svga = word(0), quiet = word(0), adlib = word(0);
    if (valid) ck_svgaCompatibility = svga;
    const bool any_fix = std::ranges::any_of(fixes, [](const auto &fix) { return fix.second; });
    ck_fixJerkyMotion = word(!valid && any_fix);
    ck_twoButtonFiring = word(0);
    if (holds(1)) in_kbdControls[CTL_FIRE] = in.u8();
    if (valid) ck_gamePadEnabled = word(0);
    // Has to come before the loop, which uses each button's present value as its default.
    if (!valid) in_gamepadButtons = {0, 1, -1, -1};
    for (int16_t &button : in_gamepadButtons) button = int16_t(word(button));

    // The shell's controls overrule what the file says about two fire buttons.
    if (!shell_controls.empty()) ck_twoButtonFiring = !shell_one_fire;
    sd_quietAdlibSfx = quiet;
    SD_Default(valid && adlib, sound_mode, music_mode);
    // Taken last, so that neither the shell's choice nor what SD_Default sets looks like a change
    // made in this run.
    us_oldConfig = _config();
}

Bytes GalUS::_config() const {
    ByteWriter out;
    out.text(data->ext);
    out.fill_to(4);
    out.u16(VERSION);
    write_high_scores(out, ck_highScores);
    for (const int mode : {sd_soundMode, sd_musicMode, in_controlType}) out.i16(int16_t(mode));
    for (const Control key : KEYS) out.u8(in_kbdControls[key]);
    constexpr bool HAS_ADLIB = true;
    for (const bool flag :
         {ck_scoreBoxEnabled, ck_svgaCompatibility, sd_quietAdlibSfx, HAS_ADLIB, ck_fixJerkyMotion, ck_twoButtonFiring})
        out.u16(flag);
    out.u8(in_kbdControls[CTL_FIRE]);
    out.u16(ck_gamePadEnabled);
    for (const int16_t button : in_gamepadButtons) out.i16(button);
    return out.data;
}

bool GalUS::US_SaveConfig() {
    Bytes config = _config();
    if (!write_config(user_files, "CONFIG." + data->ext, config, us_oldConfig, {HEADER, ck_highScores.size()}))
        return false;
    // The scores are taken back from the bytes that were handed to write_config, so that memory
    // and us_oldConfig agree with them. After a failure us_oldConfig stays as it was, and the next
    // call still finds the changes.
    ByteReader in(config, HEADER);
    read_high_scores(in, ck_highScores);
    us_oldConfig = _config();
    return true;
}

void GalUS::US_Startup() {
    if (us_started) return;
    US_InitRndT(true);
    US_LoadConfig();
    us_noWait = US_ParmPresent("NOWAIT");
    us_started = true;
}

void GalUS::US_Shutdown() {
    // Without a startup the settings were never loaded, and saving them would put defaults over
    // the player's file.
    if (us_started) US_SaveConfig();
    us_started = false;
}

// Leading characters that aren't letters are dropped, so "-nowait" and "/NOWAIT" both match
// "NOWAIT"; the whole rest must match, in either case. An empty entry ends the list of words
// early.
int GalUS::US_CheckParm(std::string_view argument, std::span<const std::string_view> words) const {
    const auto is_letter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
    while (!argument.empty() && !is_letter(argument[0])) argument.remove_prefix(1);
    const std::string capitals = upper_case(argument);
    for (size_t i = 0; i < words.size() && !words[i].empty(); ++i)
        if (upper_case(words[i]) == capitals) return int(i);
    return -1;
}

bool GalUS::US_ParmPresent(std::string_view word) const {
    return std::ranges::any_of(us_argv, [&](const std::string &argument) {
        return US_CheckParm(argument, {&word, 1}) == 0;
    });
}

}  // namespace vedezu
