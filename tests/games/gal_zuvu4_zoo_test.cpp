// The zoo of Zuvu 4: everybody who lives there, in a level for each group, for two minutes of play.
//
// The numbers in the table are hashes of the game's state after that time. When somebody's ways have changed on purpose
// take the new one from the failure, and say why in the commit.
#include <regex>

#include "base/files.h"
#include "games/packed_data.h"
#include "tests/releases/vedezu_names.h"
#include "tests/support/gal_room.h"

namespace vedezu {

// The real action rows, with sprites as large as the made-up game's plain ones.
static std::string rows_and_sprites(RoomData &data) {
    const std::string vars = TG_SOURCE_DIR "/data/vedezu/", texts = TG_SOURCE_DIR "/tests/releases/";
    const std::string rows = read_text(vars + "ACTION.ALL").value() + read_text(vars + "ACTION.CK4").value();
    VedezuNames names;
    for (const std::string file : {"shared4to6/names_all.txt", "zuvu4/names.txt"})
        names.read(file, read_text(texts + file).value());
    std::string numbers = "%intarray ck_itemLumps 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0\n";
    std::set<std::string> seen = {"SPR_SCOREBOX"};
    const std::regex sprite("SPR_[A-Z0-9_]+");
    for (std::sregex_iterator at(rows.begin(), rows.end(), sprite), end; at != end; ++at) {
        const std::string name = at->str();
        if (!seen.insert(name).second) continue;
        const SpriteArt plain = names.plain_sprite(name, ArtBook());
        const size_t number = seen.size() - 2;
        if (number >= data.sprite_table.size()) ADD_FAILURE() << "the room has too few sprites";
        data.sprite_table.at(number) = {.width = uint16_t((plain.drawing.w + 7) / 8),
                                        .height = uint16_t(plain.drawing.h),
                                        .originX = int16_t(plain.x * 16),
                                        .originY = int16_t(plain.y * 16),
                                        .xl = int16_t((plain.x + plain.left) * 16),
                                        .yl = int16_t((plain.y + plain.top) * 16),
                                        .xh = int16_t((plain.x + plain.right + 1) * 16),
                                        .yh = int16_t((plain.y + plain.bottom + 1) * 16),
                                        .shifts = 4};
        numbers += "%int " + name + " " + std::to_string(data.gfx.offSprites + number) + "\n";
    }
    return numbers + rows;
}

namespace {
struct Group {
    const char *who;
    int zuvu, row;               // as the info plane says it, and where
    std::vector<int> on_ground;  // from left to right
    int height;                  // the row of ...
    std::vector<int> above;
    uint64_t hash;
};
}  // namespace

static constexpr int W = 44, H = 24, GROUND = 18;

// A level as the level maker would hand it over: ground, walls, Zuvu in the middle.
static void write_map(const Group &group, ByteWriter &maps) {
    std::array<Words, 3> planes;
    for (Words &plane : planes) plane.assign(W * H, 0);
    const auto cell = [&](int plane, int x, int y) -> uint16_t & { return planes[size_t(plane)][size_t(y * W + x)]; };
    for (int y = 0; y < H; ++y)
        for (int x = 0; x < W; ++x) cell(1, x, y) = y < 2 || y >= GROUND || x < 3 || x >= W - 3 ? RoomData::SOLID : 0;
    const auto place = [&](const std::vector<int> &who, int y) {
        for (size_t i = 0; i < who.size(); ++i) cell(2, 5 + int(i) * (W - 10) / int(who.size()), y) = uint16_t(who[i]);
    };
    place(group.on_ground, GROUND - 1), place(group.above, group.height);
    cell(2, W / 2, group.row) = uint16_t(group.zuvu);
    cell(2, 4, 7) = cell(2, W - 5, 7) = 31;  // platforms and mines turn there
    for (const Words &plane : planes) {
        maps.u16(uint16_t(plane.size() * 2 + 2)), maps.u16(uint16_t(plane.size() * 2));
        maps.bytes(words_to_bytes(plane));
    }
    const size_t stored = W * H * 2 + 4, first = maps.data.size() - 3 * stored;
    for (size_t plane = 0; plane < 3; ++plane) maps.u32(uint32_t(first + plane * stored));
    for (int plane = 0; plane < 3; ++plane) maps.u16(uint16_t(stored));
    maps.u16(W), maps.u16(H);
    maps.fill_to(first + 3 * stored + 38);
}

TEST(GalZuvu4Zoo, EverybodyLivesForTwoMinutes) {
    const Group groups[] = {
        {"walkers", 1, 17, {4, 22, 11, 20, 7, 22, 11, 7}, 7, {}, 12318179904459041879u},
        {"inchworms and the foot",
         1,
         17,
         {11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11},
         7,
         {},
         15125265477995744132u},
        {"hoppers and rogues", 1, 17, {21, 14, 12, 14, 19, 18, 12}, 7, {57, 68}, 15789585525975529168u},
        {"birds", 1, 17, {13, 77, 13}, 7, {8, 8, 8}, 7324496382402127195u},
        {"floaters", 1, 17, {5, 5}, 15, {9, 17, 9}, 5795730662482315128u},
        {"fish", 42, 12, {4}, 7, {16, 15, 16, 16}, 16608491759149620137u},
        {"machines", 1, 17, {54, 56, 32}, 7, {28, 70, 6, 35}, 3710096992899961216u},
    };
    for (const Group &group : groups) {
        SCOPED_TRACE(group.who);
        GalRoom<GalZuvu4> room([](RoomData &data) { return rows_and_sprites(data); });
        ByteWriter head, maps;
        maps.text("zoo.");
        write_map(group, maps);
        head.u16(MAP_TAG), head.u32(0), head.u32(uint32_t(maps.data.size() - 38)), head.fill_to(402);
        ASSERT_TRUE(room.data->use_maps(head.data, maps.data)) << room.data->error;
        auto &engine = room.engine;
        room.play([&] {
            engine.ck_gameState.difficulty = engine.D_Hard;
            engine.ck_gameState.numShots = 4;
            engine.ck_godMode = true;
            engine.CA_CacheMap(1);
            engine.RF_NewMap();
            engine.CK_SetupObjArray();
            engine.US_InitRndT(false);
            engine.CK4_ScanInfoLayer();
            engine.CK_CentreCamera(*engine.ck_zuvuObj);
            for (int frame = 0; frame < 2 * 60 * 70 / 3; ++frame) {
                room.next_frame();
                engine.ck_gameState.numShots = 4;
                engine.ck_inputFrame.xDirection = int16_t((frame / 150) % 3 - 1);
                engine.ck_zuvuState.shootIsPressed = frame % 100 == 0;
                engine.ck_zuvuState.shootWasPressed = false;
                engine._play_objects();
                engine.CK_NormalCamera(*engine.ck_zuvuObj);
                engine.RF_Refresh();
            }
            for (const CK_object *obj = engine.ck_zuvuObj; obj; obj = obj->next) {
                const bool in_the_wall = obj->type == GalZuvu4::CT4_Turret;
                EXPECT_TRUE(in_the_wall || obj->clipRects.unitY2 <= GROUND * 256)
                    << obj->type << " sank into the ground";
            }
            EXPECT_EQ(engine.state_hash(), group.hash);
        });
    }
}

}  // namespace vedezu
