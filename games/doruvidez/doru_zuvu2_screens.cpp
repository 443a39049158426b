// Zuvu 2's status box and ordering screen.
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

// Draws Zuvu 2's status box, with the keycards held and the names of saved cities, and runs an
// ordering page with a scrub on its edge. citySaved and CITIES share one index order, the one
// _city_of returns. The page is drawn apart from the scrub's step, which _run_screen gets as its
// second callback.
void DoruZuvu2::_status_box() {
    _status_open_with_pistol(12, 414);
    _status_text(6, "   TARGETS SAVED      KEYS  ");
    _status_blanks(19, 7, 10);
    for (int card = 0; card < NUMKEYS; ++card)
        if (gamestate.keys[card]) _status_tile(card % 2 ? 25 : 21, 7, card < 2 ? 0 : 16, 424 + card);
    static constexpr const char *CITIES[] = {"London", "Cairo", "Sydney", "New York",
                                             "Paris",  "Rome",  "Moscow", "Wash D.C."};
    // Four names to a column, ten characters apart: city 5, Rome, goes to column 10, row 8.
    for (int city = 0; city < NUMCITIES; ++city)
        if (gamestate.citySaved[city]) PrintAt(status_x + city / 4 * 10, status_y + 7 + city % 4, CITIES[city]);
}

// A scrub crawls around the edge of the page.
void DoruZuvu2::ShowOrderingScreen(bool timed) {
    const struct {
        int dx, dy, shape;
    } ways[] = {{2, 0, S.SCRUBR1SPR}, {0, 2, S.SCRUBD1SPR}, {-2, 0, S.SCRUBL1SPR}, {0, -2, S.SCRUBU1SPR}};
    int x = 0, y = 0, way = 0, frame = 0;
    DrawOrderingScreen();
    _run_screen(
        timed, [this] { DrawOrderingScreen(); },
        [&] {
            x += ways[way].dx;
            y += ways[way].dy;
            // In the order of ways, so corners[way] tests just the edge ahead. The first turn
            // comes at x = 304, the second at y = 186, and each round ends at (0, 0).
            const bool corners[] = {x > 302, y > 184, x <= 0, y <= 0};
            if (corners[way]) way = (way + 1) % 4;
            RF_PlaceSprite(originx + PIXEL_TO_GLOBAL(x), originy + PIXEL_TO_GLOBAL(y),
                           ways[way].shape + frame++ / 4 % 2);
        });
}

void DoruZuvu2::DrawOrderingInfo() { _grey_page(6, 3, doru_text("z2.order")); }

}  // namespace doru
