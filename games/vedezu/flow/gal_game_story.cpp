// The story, which scrolls away into the distance. It is printed flat, as wide as the screen's surface; then each row of the
// screen shows one of its rows, the higher the smaller.
#include <algorithm>

#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

static constexpr int TEXT_BIT = 8;  // of the colours: the others are the picture's
static constexpr int UNIT = 2048;   // of a pixel: places in a row of text are counted in these

void GalGame::CK_DrawStoryScroll() {
    constexpr int TALLEST = 4096;  // what is longer is cut
    wait_retrace_start();
    VL_ShowRows(0, VL_EGAVGA_GFX_HEIGHT, 0);
    VL_ClearScreen(0);
    VL_SetScrollCoords(0, 0);
    CA_SetAllPurge();
    VL_Surface text(RF_BUFFER_WIDTH_PIXELS, TALLEST);
    const int height = CK_DrawSWText(text);
    std::optional<TableMemory> tables(mm);
    tables->take(height * RF_BUFFER_WIDTH_PIXELS / 8);
    VH_DrawBitmap(0, 0, CK_CHUNKNUM("PIC_STORYSCROLL"));
    CA_SetAllPurge();
    VL_SetPaletteFromArray(vars.int_list("ck_storyScrollPalette"));

    const StoryRows rows = story_rows();
    for (const int bytes : {16384, 190000}) tables->take(bytes);
    cost(costs.swtables);
    for (int y = VL_EGAVGA_GFX_HEIGHT - 1; y >= 0;
         --y) {  // the DOS program reckoned for a while, and showed how far it was
        VL_ShowRows(y, y + 1, 1);
        cost(costs.swrow), cost(costs.swpixel, rows[size_t(y)].width);
        VL_ShowRows(y, y + 1);
    }
    if (!IN_CheckAck()) {
        StartMusic(CK_INT("CK_StoryScrollMusicLevel", 0));
        CK_ScrollSWText(text, height, rows);
        StopMusic();
    }
    tables.reset();
    VL_ClearScreen(0);
    VL_SetDefaultPalette();
    CA_ClearMarks();
    CK_HandleDemoKeys();
}

// How many rows it has become. The first one stays blank.
int GalGame::CK_DrawSWText(VL_Surface &surface) {
    constexpr int STORY_FONT = 2;
    const Meanwhile drawing(vl_screen, &surface);
    const Meanwhile plainly(USL_DrawString, &GalLib::VH_DrawPropString);
    const Meanwhile font(us_printFont, STORY_FONT);
    const Meanwhile colour(us_printColour, uint8_t(15));
    us_windowX = 0, us_windowW = RF_BUFFER_WIDTH_PIXELS;
    us_printY = 1;
    std::string_view story = CK_STRING("ck_str_storyText");
    while (!story.empty() && us_printY < surface.h) {
        const size_t end = std::min(story.find('\n'), story.size());
        US_CPrint(CK_TranslateString(story.substr(0, end)) + "\n");
        story.remove_prefix(std::min(end + 1, story.size()));
    }
    return std::min<int>(us_printY, surface.h);
}

// The story's letters have places of their own in their font. What it lacks, digits too, is a full stop.
std::string GalGame::CK_TranslateString(std::string_view text) {
    constexpr std::string_view SIGNS = ".,-\" !'";
    constexpr int CAPITALS = 32, LETTERS = 58, FIRST_SIGN = 84;
    std::string translated;
    for (const char letter : text) {
        const size_t sign = SIGNS.find(letter);
        const int place = letter >= 'A' && letter <= 'Z'   ? CAPITALS + letter - 'A'
                          : letter >= 'a' && letter <= 'z' ? LETTERS + letter - 'a'
                          : sign != SIGNS.npos             ? FIRST_SIGN + int(sign)
                                                           : FIRST_SIGN;
        translated += char(place);
    }
    return translated;
}

GalGame::StoryRows GalGame::story_rows() {
    constexpr int NARROWER = 2867;  // from row to row
    StoryRows rows;
    int band = VL_EGAVGA_GFX_WIDTH * UNIT, behind = 0;
    for (int y = VL_EGAVGA_GFX_HEIGHT - 1; y >= 0; --y) {
        const int width = band / 2 / UNIT * 2, step = RF_BUFFER_WIDTH_PIXELS * UNIT / width;
        rows[size_t(y)] = {width, behind / UNIT, step};
        behind += step;
        band -= NARROWER;
    }
    return rows;
}

void GalGame::CK_ScrollSWText(const VL_Surface &text, int height, const StoryRows &rows) {
    constexpr int AFTER = 400, TICS_A_ROW = 4, MOST_TICS = 20;
    _draw_story_rows(text, height, rows, 0);
    VL_Present();
    cost(costs.swstart);
    uint32_t last = SD_GetTimeCount();
    for (int distance = 0, tics = 0; distance <= height + AFTER; distance += tics / TICS_A_ROW, tics %= TICS_A_ROW) {
        _draw_story_rows(text, height, rows, distance);
        IN_PumpEvents();
        VL_Present();
        tics = std::min(tics + int(SD_GetTimeCount() - last), MOST_TICS);
        last = SD_GetTimeCount();
        if (IN_CheckAck()) return;
    }
}

void GalGame::_draw_story_rows(const VL_Surface &text, int height, const StoryRows &rows, int distance) {
    for (int y = 0; y < VL_EGAVGA_GFX_HEIGHT; ++y) {
        const auto [width, behind, step] = rows[size_t(y)];
        const int row = distance - behind;
        const uint8_t *const from = text.at(0, row < 0 || row >= height ? 0 : row);
        uint8_t *const to = vl_screen->at((VL_EGAVGA_GFX_WIDTH - width) / 2, y);
        for (int x = 0; x < width; ++x) to[x] = uint8_t((to[x] & ~TEXT_BIT) | (from[x * step / UNIT] & TEXT_BIT));
    }
}

}  // namespace vedezu
