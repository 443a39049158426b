// Levels, and the frame cycle: RF_Clear, any number of placed sprites and tiles, RF_Refresh.
#include <algorithm>

#include "games/doruvidez/doru_main.h"
#include "games/formats/packed_data.h"

namespace doru {

// What unpacking costs the DOS program, counted word by word.
static int64_t unpacking_instructions(ByteView packed) {
    if (packed.size() < 4) return 0;
    ByteReader in(packed);
    int64_t cost = 0;
    // The packed file starts with its unpacked size in bytes, hence the halving. A plain word
    // costs 13 and a run of n words 20 + 7n: ten words, two of them plain and eight in one run,
    // come to 26 + 76 = 102.
    for (int64_t words = in.u32() / 2; words > 0 && in.left() >= 2;) {
        if (in.u16() != DORUVIDEZ_TAG) {
            cost += 13, --words;
        } else {
            const int run = in.u16();
            in.u16();
            cost += 20 + 7 * run, words -= run;
        }
    }
    return cost;
}

void DoruMain::ReadLevel(int number) {
    const std::string name = DoruData::level_name(number, data->ext);
    std::string why;
    const Bytes packed = data->_read(name, &why);
    const Bytes expanded = packed.empty() ? Bytes() : data->rlew_expand(packed, name, &why);
    if (expanded.empty() || !data->check_level(expanded, name, &why)) Quit("Error loading " + name + ": " + why);
    // The copy below ends one byte before the buffer's end, so the file must be at least a byte
    // shorter than the buffer.
    if (packed.size() >= bigbuffer.size()) Quit("Error loading " + name + ": the file is too large");
    instructions(unpacking_instructions(packed));

    // The packed file lies at the top of the buffer, as on the DOS machine: tile reads outside a small map find it.
    std::copy(packed.begin(), packed.end(), bigbuffer.end() - 1 - ptrdiff_t(packed.size()));
    // Copied second, so that the unpacked level wins where the two overlap.
    std::copy(expanded.begin(), expanded.end(), bigbuffer.begin());

    mapwwide = int16_t(word_at(bigbuffer, 0));
    mapheight = int16_t(word_at(bigbuffer, 2));
    const int planes = int16_t(word_at(bigbuffer, 4)), planesize = word_at(bigbuffer, 14);
    for (int plane = 0; plane < planes; ++plane)
        mapplane[plane] = uint16_t(DoruData::LEVEL_HEADER_BYTES + plane * planesize);
    mapbwide = mapwwide * 2;
    mapwidthextra = mapbwide - PORTTILESWIDE * 2;
    originxmin = originymin = TILE_TO_GLOBAL(2);
    originxmax = TILE_TO_GLOBAL(mapwwide - PORTTILESWIDE - 1);
    originymax = TILE_TO_GLOBAL(mapheight - PORTTILESHIGH - 1) + PIXEL_TO_GLOBAL(8);
    monxmax = TILE_TO_GLOBAL(mapwwide - 2);
    monymax = playerymax = TILE_TO_GLOBAL(mapheight);
    playerxmax = TILE_TO_GLOBAL(mapwwide - 3);
    level = number;
}

void DoruMain::RF_Clear() {
    spritelist.clear();
    tilelist.clear();
    piclist.clear();
    sprite_world.clear();
    frame_stands = false;
    coverlistptr = 0;
    while ((tics = uint16_t(timecount - lasttimecount)) < MINTICS) poll();
    // Time above MAXTICS is dropped, not carried over, as lasttimecount moves to the present: a
    // slow frame slows the game down instead of making things leap.
    tics = std::min<int>(tics, MAXTICS);
    lasttimecount = timecount;
}

// Sprites and placed tiles hide the background, so the spots under them are noted as -1 in the
// page's list and don't pass for unchanged later.
void DoruMain::RF_Refresh() {
    VidRefresh();
    auto &shown = pages.EGApage ? pages.oldtiles : pages.oldtiles2;
    for (int i = 0; i < coverlistptr; ++i) shown[coverlist[i]] = -1;
}

// Spots beyond MAXCOVERED are dropped. One spot may be listed twice, when two sprites share it;
// both entries write the same -1.
void DoruMain::cover(int spot) {
    if (coverlistptr < MAXCOVERED) coverlist[coverlistptr++] = uint16_t(spot);
}

// Pixels from the view's corner, that rounded down to a whole tile. Divisions go towards zero.
static int view_pixel(int32_t at, int32_t origin) { return at / 256 - (origin / 256 & ~15); }

// Returns whether the sprite reaches the DOS screen. It enters sprite_world either way, and
// `shown` is set only once all the tests are passed.
bool DoruMain::RF_PlaceSprite(int32_t x, int32_t y, int shapenum) {
    // With originx 10240 (pixel 40, rounded down to 32) and x 12800 (pixel 50), px is 18. That
    // makes c 2, and the copy is number 1 of 0 to 3, each two pixels further on.
    const int px = view_pixel(x, originx), py = view_pixel(y, originy);
    const uint32_t generation = draw_owner >= 0 && draw_owner < MAXOBJECTS ? draw_gen[draw_owner] : 0;
    const DoruDrawList::WorldSprite world{x, y, int16_t(shapenum), int16_t(draw_owner), false, generation};
    sprite_world.push_back(world);  // the wide view shows what the DOS screen doesn't
    if (px < -32 || py < -32 || px > 336 || py > 199) return false;

    const int number = shapenum * 4 + (px & 7) / 2;
    const SpriteEntry &copy = sprite_copy(number);
    // Adding 32 first keeps the dividend from going negative, where the division would round up:
    // px -5 gives column -1, not 0.
    const int c = (px + 32) / 8 - 4;
    const int left = std::max(c / 2, 0), right = std::min((c + copy.w - 1) / 2, PORTTILESWIDE);
    const int top = std::max(py / 16, 0), bottom = std::min((py + copy.h - 1) / 16, PORTTILESHIGH - 1);
    if (left > PORTTILESWIDE || c + copy.w - 1 <= -2 || top > PORTTILESHIGH || py + copy.h - 1 <= -16) return false;

    // From the view itself: `ox` and `oy` only follow it when Zuvu moves.
    const int view_x = GLOBAL_TO_TILE(originx), view_y = GLOBAL_TO_TILE(originy);
    for (int ty = top; ty <= bottom; ++ty) {
        for (int tx = left; tx <= right; ++tx) {
            const uint16_t tile = GETTILE(tx + view_x, ty + view_y, 0);
            // A negative kind puts the map tile on the tile list again, and -2 also sets bit
            // 0x8000 in its number. The spot is marked as covered for -2 and for kinds from 0 up,
            // but not for the other negative ones.
            const int kind = intile[tile];
            if (kind < 0)
                tilelist.push_back(
                    {int16_t(tx * 2 + 4), int16_t(ty * 16 + 32), uint16_t(tile | (kind == -2 ? 0x8000 : 0))});
            if (kind >= 0 || kind == -2) cover(ty * PORTTILESWIDE + tx);
        }
    }
    spritelist.push_back({int16_t(c + 4), int16_t(py + 32), uint16_t(number)});
    sprite_world.back().shown = true;
    return true;
}

// There are no shifted copies of tiles, so the low three bits of px are lost: at px 20 the tile is
// drawn from column 2, which is pixel 16. At px 24, column 3, it covers halves of two map tiles.
bool DoruMain::RF_PlaceTile(int32_t x, int32_t y, int tilenum) {
    const int px = view_pixel(x, originx), py = view_pixel(y, originy);
    if (px < -32 || py < -32) return false;
    const int c = (px + 32) / 8 - 4;
    const int left = std::max(c / 2, 0), right = std::min((c + 1) / 2, PORTTILESWIDE - 1);
    const int top = std::max(py / 16, 0), bottom = std::min((py + 15) / 16, PORTTILESHIGH - 1);
    if (left > PORTTILESWIDE || c + 1 <= -2 || top > PORTTILESHIGH - 1 || py + 15 <= -16) return false;
    for (int ty = top; ty <= bottom; ++ty)
        for (int tx = left; tx <= right; ++tx) cover(ty * PORTTILESWIDE + tx);
    tilelist.push_back({int16_t(c + 4), int16_t(py + 32), uint16_t(tilenum)});
    return true;
}

void DoruMain::DrawPicFile(const std::string &filename) {
    std::string why;
    const Bytes packed = data->_read(filename, &why);
    const Bytes picture = packed.empty() ? Bytes() : data->rle_expand(packed, filename, &why);
    // The last plane needs only its 200 rows, not all 8192 bytes: 3 * 8192 + 200 * 40 = 32576.
    constexpr size_t PLANE = 8192, ROW = 40, NEEDED = 3 * PLANE + 200 * ROW;
    if (picture.empty()) Quit("Error loading " + filename + ": " + why);
    if (picture.size() < NEEDED || packed.size() > 32768)
        Quit("Error loading " + filename + ": not a picture of 320x200");
    std::copy(packed.begin(), packed.end(), bigbuffer.begin() + 32768);
    std::copy(picture.begin(), picture.end(), bigbuffer.begin());

    originx = originy = 0;
    RF_Clear();
    RF_Refresh();
    for (int plane = 0; plane < 4; ++plane) {
        EGAplane(plane);
        for (int row = 0; row < 200; ++row)
            vm->card.mem_write_block(uint16_t(pages.screenstart + row * SCREENWIDTH),
                                     ByteView(picture).subspan(plane * PLANE + row * ROW, ROW));
    }
    EGAlatch();
    RF_ForceRefresh();
}

void DoruMain::UpdateObjHitbox(Obj &ob) {
    // Picks the same shifted copy as RF_PlaceSprite(): 512 units are two pixels, and the view's
    // corner is a multiple of 16 pixels, which leaves these bits alone. An x of 12800 gives 25 & 3
    // = 1.
    const SpriteEntry &copy = sprite_copy(ob.shapenum * 4 + (ob.x >> 9 & 3));
    ob.left = ob.x + copy.xl;
    ob.right = ob.x + copy.xh;
    ob.top = ob.y + copy.yl;
    ob.bottom = ob.y + copy.yh;
}

}  // namespace doru
