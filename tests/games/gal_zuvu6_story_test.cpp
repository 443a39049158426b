// The whole story of Zuvu 6, from its title to its ending. On the world map somebody plays who presses nothing but keys, so what
// Zuvu finds in the levels opens the rest of the planet in the right order. In the levels he is set down before his find.
#include <gmock/gmock.h>

#include <set>

#include "tests/support/gal_cells.h"
#include "tests/support/gal_game.h"

namespace vedezu {
namespace {

using K = Scancodes;

class Player {
public:
    explicit Player(std::deque<int> levels) : plan(std::move(levels)) {
        game.vm.pace = [this] { play(); };
        game.vm.add_key(2, K::KEY_ESC), game.vm.add_key(2.4, K::KEY_ESC);  // the intro, the title
        game.vm.add_key(3.6, K::KEY_ENTER), game.vm.add_key(4.2, K::KEY_ENTER);
    }
    std::vector<int> ways_out;  // how the levels ended
    GalGameOnPc<GalZuvu6> game;

private:
    void play() {
        const double now = game.vm.seconds();
        if (!e.ck_zuvuObj || now < 5) return;
        const int state = e.ck_gameState.levelState;
        if (e.ca_mapOn > 0 && state && state != last_state) ways_out.push_back(state);
        if (e.ca_mapOn == 0 && last_map > 0) plan.pop_front(), thought_at = {};
        last_state = state, last_map = e.ca_mapOn;
        if (plan.empty() || state == e.LS_Vadez || now > 400) return e.stop();
        const bool pause =
            int(now * 4) % 8 == 0;  // a key takes what was said away, and those that were held don't count on
        hold(K::KEY_M, pause);
        if (pause || (!e.shell_in_level && !e.shell_on_map) || e.vl_screenFaded) return steer({0, 0}, false);
        e.ca_mapOn == 0 ? walk() : go_to_the_find();
    }

    // To the entrance, where the shortest way leads.
    void walk() {
        const CK_objPhysData &box = e.ck_zuvuObj->clipRects;
        const Cell here{box.unitXmid / 256, (box.unitY1 + box.unitY2) / 2 / 256};
        if (map.mark(here) == 0xC000 + plan.front()) return steer({0, 0}, true);
        if (here != thought_at) thought_at = here, next = next_cell(here);
        const auto way = [](int to, int from, int slack) { return to > from + slack ? 1 : to < from - slack ? -1 : 0; };
        const int dx = way(next.x * 256 + 128, box.unitXmid, 24);
        const int dy = way(next.y * 256 + 128, (box.unitY1 + box.unitY2) / 2, 24);
        steer(next.x != here.x && dy ? Cell{0, dy} : Cell{dx, next.x != here.x ? 0 : dy}, false);
    }
    Cell next_cell(const Cell &here) const {
        constexpr int PAD = 105, OTHER_PAD = 106;
        const auto entrance = map.cells([&](const Cell &at) { return map.mark(at) == 0xC000 + plan.front(); });
        const std::vector<Cell> way = map.way_to(here, entrance, [&](const Cell &at) {
            const int mark = map.mark(at);
            if (map.kind(at) == e.MF_Teleporter) return std::vector<Cell>{{mark >> 8, (mark & 255) + 1}};
            std::vector<Cell> next;
            if (mark == PAD || mark == OTHER_PAD) {  // the rocket flies to where the other one is
                next = map.cells([&](const Cell &pad) { return map.mark(pad) == PAD + OTHER_PAD - mark; });
                for (Cell &pad : next) ++pad.x, ++pad.y;
                return next;
            }
            for (const Cell &to : {Cell{at.x, at.y - 1}, {at.x + 1, at.y}, {at.x, at.y + 1}, {at.x - 1, at.y}})
                if (map.inside(to) && !map.wall(to) && !e.TI_ForeTop(map.tile(to))) next.push_back(to);
            return next;
        });
        return way.size() > 1 ? way[1] : here;
    }

    void go_to_the_find() {
        CK_object &zuvu = *e.ck_zuvuObj;
        const CK_object *find = nullptr;
        for (const CK_object *obj = zuvu.next; obj; obj = obj->next)
            if (obj->type == e.CT6_Sandwich || obj->type == e.CT6_Rope || obj->type == e.CT6_Passcard ||
                obj->type == e.CT6_Vadez)
                find = obj;
        if (!set_down.insert(e.ca_mapOn).second) return steer({find && find->posX < zuvu.posX ? -1 : 1, 0}, false);
        e.ck_godMode = true;
        zuvu.posX = uint16_t(find ? find->posX - 2 * 256 : (e.ca_mapWidth - 6) * 256);
        if (find) zuvu.posY = uint16_t(find->posY - 256);
        e.CK_SetAction(zuvu, e.CK_ACTION("CK_ACT_zuvuFall1"));
    }

    void steer(Cell way, bool enter) {
        hold(K::KEY_LEFT, way.x < 0), hold(K::KEY_RIGHT, way.x > 0);
        hold(K::KEY_UP, way.y < 0), hold(K::KEY_DOWN, way.y > 0);
        hold(K::KEY_CTRL, enter);
    }
    void hold(int key, bool down) {
        if (down == held.contains(key)) return;
        down ? (void)held.insert(key) : (void)held.erase(key);
        down ? game.vm.key_down_now(key) : game.vm.key_up_now(key);
    }

    GalZuvu6 &e = game.engine;
    const GalCells<GalZuvu6> map{e};
    std::deque<int> plan;
    std::set<int> held, set_down;
    int last_state = 0, last_map = 0;
    Cell thought_at, next;
};

TEST(GalZuvu6Story, EachFindOpensTheWayToTheNext) {
    using E = GalZuvu6;
    Player player({2, 3, 4, 5, 8});
    player.game.play();
    EXPECT_THAT(player.ways_out,
                testing::ElementsAre(E::LS_Sandwich, E::LS_Rope, E::LS_LevelComplete, E::LS_Passcard, E::LS_Vadez));
}

// Whenever its tongue begins to come down: it needs longer than he does.
TEST(GalZuvu6Story, WhoRunsPassesUnderACeilick) {
    for (const double later : {0.0, 0.05, 0.1, 0.15}) {
        GalGameOnPc<GalZuvu6> game;
        auto &engine = game.engine;
        engine.play_level = 3;
        game.vm.add_key(2.5 + later, K::KEY_RIGHT, 4.3);
        game.at(7, [&] {
            EXPECT_GT(engine.ck_zuvuObj->posX, 30 * 256) << later;
            engine.stop();
        });
        game.play();
    }
}

}  // namespace
}  // namespace vedezu
