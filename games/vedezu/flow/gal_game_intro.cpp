// The title sequence: two words cross, credits rise, the words shrink away, and the title picture appears point by point.
//
// Words and credits don't disturb each other: each has colour bits of its own (1 and 2 the words, 4 and 8 the credits),
// and the palette decides who is in front.
#include <algorithm>
#include <array>
#include <numeric>
#include <utility>
#include <vector>

#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

static constexpr int W = GalConstants::VL_EGAVGA_GFX_WIDTH, H = GalConstants::VL_EGAVGA_GFX_HEIGHT, WHITE = 15;
static constexpr int GAP = 80;  // between the words when they have crossed

// A word as the release has it: its width at byte 2, then where each row's list begins. A list tells how many pixels are
// clear, drawn, clear, and so on.
struct GalGame::SlidingWord {
    explicit SlidingWord(ByteView chunk) {
        if (chunk.empty()) return;
        constexpr int END = 0xFFFF;
        const auto number = [&](size_t at) { return at + 2 <= chunk.size() ? int(word_at(chunk, at)) : END; };
        width = number(2);
        for (size_t row = 0; row < rows.size(); ++row) {
            bool drawn = false;
            int x = 0;
            for (size_t at = size_t(number(4 + 2 * row)); x < width && number(at) != END; at += 2, drawn = !drawn) {
                const int from = std::exchange(x, std::min(x + number(at), width));
                if (drawn && x > from) rows[row].emplace_back(from, x);
            }
        }
    }
    int width = 0;
    std::array<std::vector<std::pair<int, int>>, H> rows;  // drawn pixels: from, to
};

// The credits, one after the other: each rises to the middle, stays for a while, and leaves at the top.
class GalGame::Plaques {
public:
    struct Plaque {
        Bytes planes;
        int w = 0, h = 0;  // bytes, pixels
    };
    std::vector<Plaque> all;

    const Plaque *now() const { return number < all.size() ? &all[number] : nullptr; }
    int top() const { return middle - now()->h / 2; }
    void move(int time) {
        constexpr int BELOW = 240, MIDDLE = 100, ABOVE = -40, PATIENCE = 200;
        if (stage == NEXT) middle = BELOW, since = time, stage = RISES;
        if (stage == STAYS) {
            if (time - since > PATIENCE) since = time, stage = LEAVES;
            return;
        }
        middle -= 2 * (time - since);
        since = time;
        if (stage == RISES && middle < MIDDLE) middle = MIDDLE, stage = STAYS;
        if (stage == LEAVES && middle < ABOVE) ++number, stage = NEXT;
    }

private:
    enum { NEXT, RISES, STAYS, LEAVES } stage = NEXT;
    size_t number = 0;
    int middle = 0, since = 0;
};

void GalGame::CK_DrawTitleWords() {
    CA_SetGrPurge();
    CA_CacheGrChunk(CK_CHUNKNUM("PIC_TITLESCREEN"));  // now, so that nothing halts when its turn comes
    const SlidingWord zuvu(_take_chunk(CK_CHUNKNUM("EXTERN_ZUVU")));
    const SlidingWord duvurodud(_take_chunk(CK_CHUNKNUM("EXTERN_DUVURODUD")));
    const bool words = zuvu.width || duvurodud.width;
    const bool whole = !words || (AnimateTitleWords(zuvu, duvurodud) && ZoomOutTitleWords(zuvu, duvurodud));
    if (whole) CK_FizzleFade();

    const int key = IN_CheckAck();
    if (key) VL_ClearVideo();
    VL_ClearScreen(0);
    VL_Present();
    VL_SetDefaultPalette();
    CA_ClearMarks();
    if (!whole) {  // the title picture hasn't been seen yet
        cost(costs.clearvideo);
        _draw_title();
        IN_WaitButton();
        CA_ClearMarks();
        IN_SetLastScan(key);
    }
    CK_HandleDemoKeys();
}

// Whether a key ends the sequence. F1 is a key like others here.
bool GalGame::_title_ends() {
    if (IN_GetLastScan() == KEY_F1) IN_SetLastScan(KEY_SPACE);
    return IN_CheckAck() != 0;
}

// The window moves left over ZUVU, which stands still, while DUVURODUD comes in from the right, a pixel a tic.
bool GalGame::AnimateTitleWords(const SlidingWord &zuvu, const SlidingWord &duvurodud) {
    constexpr int SURFACE = 1264, ZUVU_X = 200;
    enum { ZUVU = 1, DUVURODUD = 2, CREDITS = 12 };
    TableMemory tables(mm);
    const int row_bytes = ((duvurodud.width + 7) / 8 + 2) & ~1;
    for (int shift = 0; shift < 8; ++shift) tables.take(H / 2 * row_bytes);
    Plaques plaques;
    for (const int chunk : {CK_CHUNKNUM("PIC_CREDIT1"), CK_CHUNKNUM("PIC_CREDIT2"), CK_CHUNKNUM("PIC_CREDIT3"),
                            CK_CHUNKNUM("PIC_CREDIT4")}) {
        if (!chunk) continue;
        const PictureSize &size = VH_GetBitmapTableEntry(chunk - ca_gfxInfoE.offBitmaps);
        plaques.all.push_back({_take_chunk(chunk), size.width, size.height});
        tables.take(4 * size.width * size.height);
    }
    VL_ResizeScreen(SURFACE, H);
    VL_SetPaletteFromArray(vars.int_list("ck_titleWordsPalette1"));
    const auto draw_word = [this](const SlidingWord &word, int x, int coarseness) {
        for (int y = 0; y < H; ++y)
            for (const auto &[from, to] : word.rows[size_t(y - y % coarseness)])
                VL_ScreenRect_PM(x + from, y, to - from, 1, WHITE);
    };
    {
        const Meanwhile bits(vl_mapMask, uint8_t(ZUVU));
        draw_word(zuvu, ZUVU_X, 1);
    }

    const int way = zuvu.width + ZUVU_X, duration = duvurodud.width + 200;
    PictureArea old;  // where the last plaque was
    uint32_t last = SD_GetTimeCount();
    for (int time = 0; time <= duration && !_title_ends();) {
        const int x = int(int64_t(way) * (duration - time) / duration);
        plaques.move(time);
        _move_plaque(plaques, x, old);
        {
            const Meanwhile bits(vl_mapMask, uint8_t(DUVURODUD));
            VL_ScreenRect_PM(x - 8, 0, RF_BUFFER_WIDTH_PIXELS, H, 0);
            draw_word(duvurodud, x + W - time, 2);
        }
        VL_SetScrollCoords(x, 0);
        VL_Present();
        IN_PumpEvents();
        while (SD_GetTimeCount() - last < 2) SD_WaitTick();
        time += int(SD_GetTimeCount() - last);
        last = SD_GetTimeCount();
    }
    VL_ResizeScreen(RF_BUFFER_WIDTH_PIXELS, RF_BUFFER_HEIGHT_PIXELS);
    VL_SetScrollCoords(0, 0);
    return !_title_ends();
}

// Two of its four planes are drawn.
void GalGame::_move_plaque(const Plaques &plaques, int window_x, PictureArea &old) {
    const auto in_bits = [this](int bits, auto draw) {
        const Meanwhile mask(vl_mapMask, uint8_t(bits));
        draw();
    };
    in_bits(12, [&] { VL_ScreenRect_PM(old.x, old.y, old.w, old.h, 0); });
    const Plaques::Plaque *plaque = plaques.now();
    if (!plaque) return;
    old = {window_x + (20 - plaque->w / 2) * 8, plaques.top(), plaque->w * 8, plaque->h};
    const size_t plane = size_t(plaque->w) * size_t(plaque->h);
    if (plaque->planes.size() < 2 * plane) return;
    for (size_t i = 0; i < 2; ++i)
        in_bits(4 << i, [&] {
            VL_1bppToScreen_PM(ByteView(plaque->planes).subspan(i * plane, plane), old.x, old.y, old.w, old.h, WHITE);
        });
}

// Both words together shrink towards the upper left corner.
bool GalGame::ZoomOutTitleWords(const SlidingWord &zuvu, const SlidingWord &duvurodud) {
    constexpr int DURATION = 30, FULL = 256, SMALL = 33, TOP = 4, LONGEST_FRAME = 8;
    VL_SetPaletteFromArray(vars.int_list("ck_titleWordsPalette2"));
    TableMemory tables(mm);
    for (const int bytes : {30000, 5000}) tables.take(bytes);
    uint32_t last = SD_GetTimeCount();
    for (int time = 1; !_title_ends(); time = std::min(time, DURATION)) {
        const int scale = FULL - (FULL - SMALL) * time / DURATION;
        const int left = (DURATION - time) * (W - 200 - duvurodud.width) / DURATION, top = TOP * time / DURATION;
        VL_ScreenRect(0, 0, W, H, 0);
        for (int y = 0; y < H * scale / FULL; ++y) {
            const size_t row = size_t(y * (65536 / scale) >> 8);
            const auto draw = [&](const SlidingWord &word, int x) {
                for (const auto &[from, to] : word.rows[row]) {
                    const int begin = (x + from) * scale / FULL, end = (x + to) * scale / FULL;
                    VL_ScreenRect(left + begin, top + y, end - begin, 1, WHITE);
                }
            };
            draw(duvurodud, 0), draw(zuvu, duvurodud.width + GAP);
        }
        IN_PumpEvents();
        VL_Present();
        if (time == DURATION) break;
        time += std::min(int(SD_GetTimeCount() - last), LONGEST_FRAME);
        last = SD_GetTimeCount();
    }
    return !_title_ends();
}

// Row after row begins to fill, each from another point of the same disorder, two points a retrace.
void GalGame::CK_FizzleFade() {
    constexpr int STEPS = W / 2 + 1, PATIENCE = 420;
    std::array<int, W> order;
    std::iota(order.begin(), order.end(), 0);
    for (int &column : order) std::swap(column, order[size_t(W * rand() / 32768)]);
    std::array<int, H> place;
    std::copy_n(order.begin(), H, place.begin());

    const int chunk = CK_CHUNKNUM("PIC_TITLESCREEN");
    const PictureSize &size = VH_GetBitmapTableEntry(chunk - ca_gfxInfoE.offBitmaps);
    VL_Surface title(W, H);
    VL_UnmaskedToSurface(CA_GetGrChunk(chunk)->data, title, 0, 0, size.width * 8, size.height);
    VL_SetDefaultPalette();
    wait_retrace_start();
    cost(costs.picbyte, size.width * size.height);
    std::vector<int> shown;
    for (int step = 0; step < H + STEPS - 1; ++step) {
        shown.clear();
        for (int y = std::max(step - STEPS + 1, 0); y <= std::min(step, H - 1); ++y) {
            for (int points = 0; points < 2; ++points) {
                const int x =
                    order[size_t(place[size_t(y)])] ^ 7;  // the DOS program had the bits of a byte turned round
                place[size_t(y)] = (place[size_t(y)] + 1) % W;
                *vl_screen->at(x, y) = *title.at(x, y);
                shown.push_back(y * W + x);
            }
        }
        VL_ShowPixels(shown);
        wait_vbl(1);
        if (_title_ends()) return;
    }
    IN_UserInput(PATIENCE, false);
}

void GalGame::_draw_title() {
    VH_DrawBitmap(0, 0, CK_CHUNKNUM("PIC_TITLESCREEN"));
    VL_SetScrollCoords(0, 0);
    VL_Present();
}

void GalGame::CK_ShowTitleScreen() {
    constexpr int PATIENCE = 420;  // tics
    CA_SetGrPurge();
    _draw_title();
    IN_UserInput(PATIENCE, false);
    CA_ClearMarks();
    CK_HandleDemoKeys();
    VL_Present();
}

}  // namespace vedezu
