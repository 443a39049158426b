// Guards the whole play engine of Zuvu 1-3 with a few numbers: levels full of everything, keys pressed at random, and the
// hash of the game's state after two minutes. When one changes on purpose, the commit says why and takes the new number
// from the failure. The levels are made here, so that the made-up releases can be drawn anew without touching them.
#include <random>

#include "base/text.h"
#include "tests/support/doru_room.h"

namespace doru {

namespace {

enum Tile { AIR, ROCK, ICE, SLIDE, LEDGE, SPIKES, POINTS, GUN, CARD, DOOR_TOP, DOOR, LEVER = 480, LEVER_FLIPPED = 493 };

// One generator gives the marks, the tiles and the keys in turn, so a draw that is added, dropped
// or moved changes all that follows it, and the hashes with it.
template <class Engine>
uint64_t hash_after_two_minutes(int level, unsigned seed, int last_mark) {
    using Room = DoruRoom<Engine>;
    std::mt19937 random(seed);
    // The standard fixes the numbers of mt19937 but not those of its distributions; a plain
    // remainder keeps the hashes the same with every library.
    const auto any = [&](int below) { return int(random() % unsigned(below)); };
    std::vector<std::array<int, 3>> marks;
    // Braces are evaluated from left to right: x, y, then the mark. x runs from 3 to WIDTH - 4,
    // between the side walls, and y from 4 to 19.
    for (int i = 0; i < 24; ++i) marks.push_back({3 + any(Room::WIDTH - 6), 4 + any(16), 1 + any(last_mark)});
    Room room;
    auto &e = room.engine;
    uint64_t hash = 0;
    room.play(
        [&] {
            e.northwall[ICE] = 2, e.northwall[SLIDE] = 3, e.northwall[LEDGE] = 1;
            e.northwall[270] = 1;  // a bridge
            for (const int tile : {ICE, SLIDE}) e.southwall[tile] = e.eastwall[tile] = e.westwall[tile] = 1;
            e.intile[SPIKES] = 1, e.intile[POINTS] = 7, e.intile[GUN] = 15, e.intile[CARD] = 19;
            e.intile[DOOR_TOP] = e.intile[DOOR] = 3, e.intile[LEVER] = e.intile[LEVER_FLIPPED] = 23;
            for (int x = 0; x < Room::WIDTH; ++x)
                for (int y = 0; y < Room::FLOOR; ++y) {
                    const bool wall = x < 3 || x > Room::WIDTH - 4 || y < 3;
                    const bool start = std::abs(x - Room::START_X) < 2 && y > 20;
                    if (wall) room.tile(x, y, ROCK);
                    // Walls and the free space around the start end the test before any(9), so
                    // their shape also decides how many numbers are drawn.
                    if (!wall && !start && any(9) == 0) {
                        // The sum runs from ROCK to DOOR_TOP, 1 to 9. An 8 from any(9) gives 9,
                        // DOOR_TOP, and a LEVER is placed instead.
                        const int tile = ROCK + any(9);
                        room.tile(x, y, tile == DOOR_TOP ? LEVER : tile);
                        e.SETTILE(x, y, 1, any(5) | 0x100);
                    }
                }
            e.gamestate.gotPogo = true;
            std::vector<int> keys;
            for (int frame = 0; frame < 120 * 24; ++frame) {
                if (frame % 12 == 0) {
                    keys.clear();
                    // The keys are held for 12 frames, half a second. Of 15 choices, 8 go right, 4
                    // go left and 3 stand still.
                    if (any(5)) keys.push_back(any(3) ? RIGHT : LEFT);
                    if (any(2)) keys.push_back(JUMP);
                    if (any(3) == 0) keys.push_back(POGO);
                    if (any(8) == 0) e.RndT();
                }
                room.frame(keys);
                // Without a new life the first death would leave the rest of the two minutes with
                // no player to test. Positions count 4096 to a tile, so 2048 is half a tile.
                if (room.zuvu->think == Fn::ZuvuDead || room.zuvu->obclass != e.zuvuobj) {  // another life
                    room.zuvu->obclass = e.zuvuobj;
                    room.zuvu->think = Fn::ZuvuWalk, room.zuvu->contact = Fn::ZuvuContact;
                    room.zuvu->x = Room::START_X << 12, room.zuvu->y = (Room::START_Y << 12) + 2048;
                }
            }
            hash = e.state_hash();
        },
        marks, level);
    return hash;
}

}  // namespace

TEST(DoruGuard, PlayGoesOnAsItDid) {
    const struct {
        int episode, level;
        unsigned keys;
        uint64_t hash;
    } table[] = {
        {1, 1, 1, 0xea3596de180f80fe}, {1, 6, 2, 0xcc18d6422c806ef7}, {1, 16, 3, 0x974d97e7508f0ab9},
        {2, 1, 4, 0x495942c21991c871}, {2, 4, 5, 0x6bcf6f9443d3a1a8}, {2, 15, 6, 0xd825bd8bb9d5c97a},
        {3, 1, 7, 0xb0dfd85ac23f022c}, {3, 2, 8, 0x531bab0faf5417d1}, {3, 9, 9, 0x54d8dbfb05cd04f7},
    };
    for (const auto &row : table) {
        // The engine is a template argument, so the episode has to be chosen by branches; the last
        // number is the highest mark drawn for it.
        const uint64_t hash = row.episode == 1   ? hash_after_two_minutes<DoruZuvu1>(row.level, row.keys, 10)
                              : row.episode == 2 ? hash_after_two_minutes<DoruZuvu2>(row.level, row.keys, 7)
                                                 : hash_after_two_minutes<DoruZuvu3>(row.level, row.keys, 15);
        // Compared as 16 hex digits, so that a failure prints the number in the form the table
        // takes.
        EXPECT_EQ(text_format("%016x", hash), text_format("%016x", row.hash))
            << "Zuvu " << row.episode << ", level " << row.level;
    }
}

}  // namespace doru
