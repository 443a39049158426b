// Keys, sound effects and random numbers.
#include "games/engine/later_game.h"

#include "base/log.h"
#include "base/text.h"

void LaterGame::INL_KeyService() {
    const DosKeyboard::Press press = in_keyboard.interrupt(*vm, keydown);
    if (press.pause) in_Paused = true;
    // A repeat doesn't take the place of a press that nobody has read yet.
    if (press.scancode && !(press.repeated && IN_CheckAck()))
        in_lastKeyScanned = press.scancode, in_keyRepeats = press.repeated;
    if (const char letter = shell_letter(press.scancode, press.character)) in_lastASCII = letter;
}

void LaterGame::IN_ClearKeysDown() {
    keydown.fill(0);
    in_lastKeyScanned = 0;
    in_lastASCII = 0;
}

void LaterGame::_take_key() {
    keydown[in_lastKeyScanned & 127] = 0;
    in_lastKeyScanned = 0;
}

HeldAxes LaterGame::_shell_axes() const {
    return {shell_held("left") ? -1 : int(shell_held("right")), shell_held("up") ? -1 : int(shell_held("down"))};
}

void LaterGame::SD_PlaySound(int sound) {
    if (sd_soundMode == sdm_Off || sound < 0) return;
    const int number = _sound_chunk(sound);
    const auto chunk = size_t(number) < CA_audio.size() ? CA_audio[size_t(number)] : nullptr;
    const auto device = sd_soundMode == sdm_AdLib ? EffectPlayer::ADLIB : EffectPlayer::SPEAKER;
    std::string error;
    if (sd_effect.play(*vm, device, sound, chunk, sd_quietAdlibSfx, &error)) return;
    if (sd_silent.insert(number).second) log_line(text_format("Sound %d stays silent: %s", sound, error));
}

void LaterGame::SD_WaitSoundDone() {
    while (SD_SoundPlaying()) poll();
}

void LaterGame::US_InitRndT(bool randomize) {
    us_randomIndex = uint8_t(random_start);
    if (!randomize)
        us_randomIndex = 0;
    else if (us_dosClockAtStart >= 0)
        us_randomIndex = uint8_t(US_DOSHundredths(sd_startupNow >= 0 ? sd_startupNow : vm->now, sd_biosTicks));
}
