// Zuvu 1's status box and ordering screen.
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

// Draws Zuvu 1's status box from gamestate and runs its ordering page. The box is opened first,
// then blanks are laid out and the tiles and the ammo count are put in. The ordering page hands
// _run_screen one callback that redraws the page and one that moves and places the sprite.
void DoruZuvu1::_status_box() {
    _status_open(13, "    VIVOV       SHIP PARTS  ", 6);
    _status_blanks(14, 3, 5);
    const bool parts[] = {gamestate.gotJoystick, gamestate.gotBattery, gamestate.gotVacuum, gamestate.gotEverclear};
    for (int part = 0; part < 4; ++part) _status_tile(16 + 3 * part, 3, 4, (parts[part] ? 448 : 321) + part);

    _status_text(6, " RAYGUN   POGO    KEYCARDS  ");
    for (const int column : {8, 15}) _status_blanks(column, 7, 9);
    _status_tile(3, 7, 4, 414);
    if (gamestate.gotPogo) _status_tile(11, 8, 4, 415);
    // Cards 0 and 2 share column 19, cards 1 and 3 column 23; the third argument, 3 or 21, sets
    // the two pairs apart.
    for (int card = 0; card < NUMKEYS; ++card)
        if (gamestate.keys[card]) _status_tile(card % 2 ? 23 : 19, 7, card < 2 ? 3 : 21, 424 + card);
    _status_text(10, " CHARGE  ");
    _status_blanks(15, 10, 11);
    _status_blanks(8, 11, 11);
    PrintAt(status_x + 3, status_y + 11, std::to_string(gamestate.ammo));
}

// A ziva and a zeru look around in turn while the page is read.
void DoruZuvu1::ShowOrderingScreen(bool timed) {
    DrawOrderingScreen();
    int frames = 0, look = 0;
    bool zeru = false;
    _run_screen(
        timed, [this] { DrawOrderingScreen(); },
        [&] {
            if (frames % 6 == 0) {
                look += Rnd(3) - 2;
                // look is added to the first sprite number and must stay within 0 to 7; a step
                // outside is replaced by a new pick.
                if (look < 0 || look > 7) look = Rnd(49) / 7;
            }
            if (++frames % 500 == 0) zeru = !zeru;
            const int32_t x = originx + PIXEL_TO_GLOBAL(zeru ? 141 : 144),
                          y = originy + PIXEL_TO_GLOBAL(zeru ? 143 : 151);
            RF_PlaceSprite(x, y, (zeru ? S.ZERUSTAND1SPR : S.ZIVASTAND1SPR) + look);
        });
}

void DoruZuvu1::DrawOrderingInfo() { _grey_page(0, 4, doru_text("z1.order")); }

}  // namespace doru
