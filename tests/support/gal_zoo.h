// A zoo for each episode of Zuvu 4-6: everybody who lives there, in a level for each group, for two minutes of play.
//
// A group's number is the hash of the game's state after that time. When somebody's ways have changed on purpose, or the
// names and sizes of sprites in names.txt, take the new one from the failure, and say why in the commit.
#pragma once

#include <regex>
#include <set>

#include "base/files.h"
#include "base/text.h"
#include "games/formats/packed_data.h"
#include "tests/releases/releases.h"
#include "tests/releases/vedezu_names.h"
#include "tests/support/gal_room.h"

namespace vedezu {

template <class Engine>
struct ZooGroup {
    struct Mark {
        int x, y, mark;
    };
    // Arrows around these corners, clockwise, and who runs along them.
    static std::vector<Mark> track(int left, int top, int right, int bottom, const Mark &runner) {
        constexpr int UP = 91, RIGHT = 92, DOWN = 93, LEFT = 94;
        std::vector<Mark> marks;
        for (int x = left; x < right; ++x) marks.push_back({x, top, RIGHT}), marks.push_back({x + 1, bottom, LEFT});
        for (int y = top; y < bottom; ++y) marks.push_back({right, y, DOWN}), marks.push_back({left, y + 1, UP});
        marks.push_back(runner);
        return marks;
    }

    const char *who;
    std::vector<int> on_ground;  // their marks in the info plane, from left to right
    int height;                  // the row of ...
    std::vector<int> above;
    uint64_t hash;
    int zuvu = 1, row = 17;  // his mark, and where
    std::vector<Mark> more = {};
    std::function<void(Engine &)> prepare = [](Engine &) {};
};

template <class Engine>
class GalZoo {
public:
    static constexpr int W = 44, H = 24, GROUND = 18;
    static constexpr auto TURRET = CK_Constants::Kind::Turret;
    static constexpr int WORLD_MAP = 3;  // Zuvu's mark there

    static void visit(const ZooGroup<Engine> &group) {
        SCOPED_TRACE(group.who);
        GalRoom<Engine> room([](RoomData &data) { return rows_and_sprites(data); });
        const int level = group.zuvu == WORLD_MAP ? 0 : 1;
        ByteWriter head, maps;
        maps.text("zoo.");
        write_map(group, maps);
        head.u16(MAP_TAG);
        for (int map = 0; map < level; ++map) head.u32(0);
        head.u32(uint32_t(maps.data.size() - 38)), head.fill_to(402);
        ASSERT_TRUE(room.data->use_maps(head.data, maps.data)) << room.data->error;
        Engine &engine = room.engine;
        room.play([&] {
            engine.ck_gameState.difficulty = engine.D_Hard;
            engine.ck_gameState.currentLevel = int16_t(level);
            engine.ck_gameState.numShots = 4;
            engine.ck_godMode = true;
            group.prepare(engine);
            engine.CA_CacheMap(level);
            engine.RF_NewMap();
            engine.CK_SetupObjArray();
            engine.US_InitRndT(false);
            engine.scanInfoLayer();
            engine.CK_CentreCamera(*engine.ck_zuvuObj);
            for (int frame = 0; frame < 2 * 60 * 70 / 3; ++frame) {
                room.next_frame();
                engine.ck_gameState.numShots = 4;
                walk(engine.ck_inputFrame, level, frame);
                engine.ck_zuvuState.shootIsPressed = frame % 100 == 0;
                engine.ck_zuvuState.shootWasPressed = false;
                engine._play_objects();
                level ? engine.CK_NormalCamera(*engine.ck_zuvuObj) : engine.CK_MapCamera(*engine.ck_zuvuObj);
                engine.RF_Refresh();
            }
            for (const CK_object *obj = engine.ck_zuvuObj; obj; obj = obj->next) {
                const bool may_be_there =
                    level == 0 || obj->type == Engine::CT_Friendly || obj->type == engine.CT_CLASS(TURRET);
                EXPECT_TRUE(may_be_there || obj->clipRects.unitY2 <= GROUND * 256)
                    << obj->type << " sank into the ground";
            }
            EXPECT_EQ(engine.state_hash(), group.hash);
        });
    }

private:
    // To and fro; on the world map wherever the way leads.
    static void walk(IN_ControlFrame &input, int level, int frame) {
        input.xDirection = int16_t(frame / 150 % 3 - 1);
        if (level) return;
        static constexpr int X[] = {0, 1, 1, 1, 0, -1, -1, -1, 0}, Y[] = {-1, -1, 0, 1, 1, 1, 0, -1, 0};
        const int dir = frame / 70 * 5 % 9;  // none of the eight: he stands
        input.dir = dir;
        input.xDirection = int16_t(X[dir]), input.yDirection = int16_t(Y[dir]);
    }
    // The real action rows, with sprites as large as the made-up game's plain ones.
    static std::string rows_and_sprites(RoomData &data) {
        const std::string number(1, char('3' + Engine().ck_currentEpisode_ep));
        const std::string vars = source_path("data/vedezu/"), texts = source_path("tests/releases/");
        const std::string rows =
            read_text(vars + "ACTION.ALL").value() + read_text(vars + "ACTION.CK" + number).value();
        VedezuNames names;
        std::string wanted;  // what the code asks for, then what the rows name
        for (const std::string &file : {std::string("shared4to6/names_all.txt"), "zuvu" + number + "/names.txt"}) {
            const std::string text = read_text(texts + file).value();
            names.read(file, text);
            for (const std::string &line : split(text, '\n'))
                if (line.starts_with("sprites ") || line.starts_with("at ")) wanted += line + " ";
        }
        wanted += rows;
        std::string numbers = "%intarray ck_itemLumps 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0\n";
        ArtBook nothing_drawn;
        std::set<std::string> seen = {"SPR_SCOREBOX"};
        const std::regex sprite("SPR_[A-Z0-9_]+");
        for (std::sregex_iterator at(wanted.begin(), wanted.end(), sprite), end; at != end; ++at) {
            const std::string name = at->str();
            if (!seen.insert(name).second) continue;
            const SpriteArt &plain = names.sprite(name, nothing_drawn);
            const size_t place = seen.size() - 2;
            if (place >= data.sprite_table.size()) ADD_FAILURE() << "the room has too few sprites";
            data.sprite_table.at(place) = {.width = uint16_t((plain.drawing.w + 7) / 8),
                                           .height = uint16_t(plain.drawing.h),
                                           .originX = int16_t(plain.x * 16),
                                           .originY = int16_t(plain.y * 16),
                                           .xl = int16_t((plain.x + plain.left) * 16),
                                           .yl = int16_t((plain.y + plain.top) * 16),
                                           .xh = int16_t((plain.x + plain.right + 1) * 16),
                                           .yh = int16_t((plain.y + plain.bottom + 1) * 16),
                                           .shifts = 4};
            numbers += "%int " + name + " " + std::to_string(data.gfx.offSprites + place) + "\n";
        }
        return numbers + rows;
    }

    // A level as the level maker would hand it over: ground, walls, Zuvu in the middle.
    static void write_map(const ZooGroup<Engine> &group, ByteWriter &maps) {
        std::array<Words, 3> planes;
        for (Words &plane : planes) plane.assign(W * H, 0);
        const auto cell = [&](int plane, int x, int y) -> uint16_t & {
            return planes[size_t(plane)][size_t(y * W + x)];
        };
        for (int y = 0; y < H; ++y)
            for (int x = 0; x < W; ++x)
                cell(1, x, y) = y < 2 || y >= GROUND || x < 3 || x >= W - 3 ? RoomData::SOLID : 0;
        const auto place = [&](const std::vector<int> &who, int y) {
            for (size_t i = 0; i < who.size(); ++i)
                cell(2, 5 + int(i) * (W - 10) / int(who.size()), y) = uint16_t(who[i]);
        };
        place(group.on_ground, GROUND - 1), place(group.above, group.height);
        cell(2, W / 2, group.row) = uint16_t(group.zuvu);
        cell(2, 4, 7) = cell(2, W - 5, 7) = 31;  // platforms and mines turn there
        for (const auto &mark : group.more) cell(2, mark.x, mark.y) = uint16_t(mark.mark);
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
};

}  // namespace vedezu
