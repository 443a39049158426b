/*
 * Chooses the keys for a whole game, one retrace at a time. tick() plays a queue of steps and asks
 * decide() only when that is empty. A decision either holds keys at once with hold(), to be
 * thought over at the next retrace, or queues presses and pauses with tap() and debug_key(), which
 * run to their end first. On the map a shortest way is searched anew for each decision and its
 * next cell walked to. In a level he first gets the cheats he lacks, then flies, swims or walks to
 * a goal object. What is held and the retrace last seen are shared by all of this.
 */
#include "tests/support/gal_game_pilot.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "base/text.h"

namespace vedezu {

using C = CK_Constants;

static constexpr int TILE = 256;

// The title, the panel, a new game, and how hard it shall be.
GalGamePilot::GalGamePilot(GalMenu &engine, std::vector<int> levels_in_order)
    : game(engine), levels(std::move(levels_in_order)) {
    // Nothing is pressed for 140 retraces. The four taps then take 70 each, so the first decision
    // comes after 420.
    steps.push_back({{}, 140});
    for (const int key : {K::KEY_ESC, K::KEY_ESC, K::KEY_ENTER, K::KEY_ENTER}) tap({key}, 6, 64);
}

void GalGamePilot::hold(const std::set<int> &keys) {
    // Only differences are sent, so a key in both sets stays down without a new press. Old keys go
    // up before new ones go down.
    for (const int key : held)
        if (!keys.count(key)) game.vm->key_up_now(key);
    for (const int key : keys)
        if (!held.count(key)) game.vm->key_down_now(key);
    held = keys;
}

void GalGamePilot::tap(const std::set<int> &keys, int retraces, int pause) {
    steps.push_back({keys, retraces});
    // The pause lets the keys go up, so that the same key tapped twice makes two presses.
    steps.push_back({{}, pause});
}

void GalGamePilot::debug_key(int letter) {
    // Lets go of whatever was held, so that F10 and the letter go down by themselves.
    steps.push_back({{}, 3});
    tap({K::KEY_F10, letter}, 6, 1);
}

void GalGamePilot::tick() {
    // The pacing call may come more than once in a retrace. Without this the steps would run too
    // fast.
    if (game.vm->vbl_count == last_retrace) return;
    last_retrace = game.vm->vbl_count;
    if (steps.empty()) decide();
    // No steps now means that decide() has already held what it wants.
    if (steps.empty()) return;
    hold(steps.front().keys);
    // A step of 6 is held in six ticks. Its keys stay down until the next hold(), which comes a
    // retrace later.
    if (--steps.front().retraces <= 0) steps.pop_front();
}

void GalGamePilot::decide() {
    if (game.shell_on_map || game.shell_in_level) {
        played = true;
        // Comes before stands_still(), so a faded screen is waited out and not taken for a window.
        if (game.vl_screenFaded) return hold({});
        if (stands_still()) return tap({K::KEY_CTRL}, 4, 8);
        return game.shell_on_map ? on_map() : in_level();
    }
    // Before the first map or level the opening steps have done their work, and after the name
    // there is nothing left to do.
    if (!played || name_typed) return hold({});
    if (!game.ck_inHighScores) return tap({K::KEY_CTRL}, 4, 26);  // loading, what people say, the ending's pages
    // Set when the name is queued, not when it is typed: has_signed() is true some 375 retraces
    // before the last pause ends.
    name_typed = true;
    steps.push_back({{}, 300});
    for (const int key : {K::KEY_D, K::KEY_O, K::KEY_R, K::KEY_U, K::KEY_ENTER}) tap({key}, 5, 10);
}

// A window waits for a key.
bool GalGamePilot::stands_still() {
    // The engine's last time count changes with its frames. If it was new at retrace 1000 and is
    // still the same at 1031, the game is waiting.
    if (frame != game.SD_GetLastTimeCount()) {
        frame = game.SD_GetLastTimeCount();
        frame_began = last_retrace;
    }
    return last_retrace > frame_began + 30;
}

std::string GalGamePilot::where() const {
    const CK_object *zuvu = game.ck_zuvuObj;
    return text_format("map %d, state %d, at %d %d, %s", game.ca_mapOn, game.ck_gameState.levelState,
                       zuvu ? zuvu->posX / TILE : 0, zuvu ? zuvu->posY / TILE : 0,
                       zuvu && zuvu->currentAction ? zuvu->currentAction->name : "");
}

// ---- The world map

bool GalGamePilot::open(int x, int y) const {
    // The border of two cells is never open. This also keeps cells read from map marks within the
    // map.
    if (x < 2 || y < 2 || x >= game.ca_mapWidth - 2 || y >= game.ca_mapHeight - 2) return false;
    const int tile = game.CA_TileAtPos(x, y, 1), kind = game.TI_ForeMisc(tile) & 127;
    const bool shore = kind >= C::MF_WaterN && kind <= C::MF_WaterW;
    // In Zuvu 4 the shore is closed until he has the wetsuit. In the other episodes its edges
    // alone decide.
    if (game.ck_currentEpisode_ep == GalMenu::EP_CK4 && shore && !game.ck_gameState.ck4_wetsuit()) return false;
    // Stricter than GalCells::wall(): a top edge closes the cell too.
    return !game.TI_ForeTop(tile) && !game.TI_ForeRight(tile) && !game.TI_ForeBottom(tile) && !game.TI_ForeLeft(tile);
}

// Zuvu 6: he gets out at its lower right.
std::optional<Cell> GalGamePilot::rocket_lands(Cell *begins) const {
    // `begins` is written only if a rocket is found, so look at the result first.
    if (game.ck_currentEpisode_ep != GalMenu::EP_CK6) return {};
    for (const CK_object *obj = game.ck_zuvuObj; obj; obj = obj->next) {
        if (obj->type != C::CT6_Rocket) continue;
        Cell at{obj->posX / TILE, obj->posY / TILE};
        *begins = at;
        // The arrows are followed from the cell above the rocket.
        --at.y;
        // The limit ends the search if the arrows run in a circle.
        for (int steps_left = 1000; steps_left; --steps_left) {
            const int arrow = game.CA_TileAtPos(at.x, at.y, 2) - C::INFO_ARROWS;
            if (arrow < 0 || arrow > 7) break;
            at.x += C::ck_infoplaneArrowsX[size_t(arrow)], at.y += C::ck_infoplaneArrowsY[size_t(arrow)];
        }
        return Cell{at.x + 1, at.y + 1};
    }
    return {};
}

std::vector<Cell> GalGamePilot::way_to(int level) const {
    const GalCells<GalMenu> map(game);
    // Rounds to the nearest cell: posX 2700 is column 10 and 140 units more, which gives 11.
    const Cell from{(game.ck_zuvuObj->posX + TILE / 2) / TILE, (game.ck_zuvuObj->posY + TILE / 2) / TILE};
    Cell rocket;
    const std::optional<Cell> landing = rocket_lands(&rocket);
    const auto entrance = map.cells([&](const Cell &at) { return map.mark(at) == 0xC000 + level; });
    std::vector<Cell> way = map.way_to(from, entrance, [&](const Cell &at) {
        const int mark = map.mark(at), kind = map.kind(at);
        // A cell carries him only when he steps onto it. Where he stands now he can walk away,
        // even from a teleporter that he has just come out of.
        const bool carried = at != from;
        std::vector<Cell> next = {{at.x + 1, at.y}, {at.x - 1, at.y}, {at.x, at.y + 1}, {at.x, at.y - 1}};
        if (carried && kind == C::MF_Teleporter)
            next = {{mark >> 8, (mark & 255) + 1}};
        else if (carried && (kind == C::MF_MapElevatorLeft || kind == C::MF_MapElevatorRight))
            next = {{mark >> 8, (mark & 127) + 1}};
        else if (carried && landing && at.x == rocket.x && (at.y == rocket.y || at.y == rocket.y + 1))
            next = {*landing};
        // Applies to places he is carried to as well. It also keeps the search's index on the map.
        std::erase_if(next, [&](const Cell &to) { return !open(to.x, to.y); });
        return next;
    });
    // The result is empty if there is no way, and also if he is already in the entrance cell.
    if (!way.empty()) way.erase(way.begin());
    return way;
}

// On foot, and as himself.
void GalGamePilot::on_map() {
    // God mode is still on after a level, and the same key switches it off.
    if (game.ck_godMode) return debug_key(K::KEY_G);
    // The order is that of `levels`, not of the numbers. A level counts as open until its entry in
    // levelsDone is set.
    const auto next = std::ranges::find_if(levels, [&](int n) { return !game.ck_gameState.levelsDone[size_t(n)]; });
    if (next == levels.end()) return hold({});
    const CK_object &zuvu = *game.ck_zuvuObj;
    const CK_objPhysData &box = zuvu.clipRects;
    for (int y = box.tileY1; y <= box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x)
            if (game.CA_TileAtPos(x, y, 2) == 0xC000 + *next) return tap({K::KEY_CTRL}, 6, 8);

    const std::vector<Cell> way = way_to(*next);
    if (way.empty()) return hold({});
    const Cell here{(zuvu.posX + TILE / 2) / TILE, (zuvu.posY + TILE / 2) / TILE}, to = way[0];
    const int dx = to.x - here.x, dy = to.y - here.y;
    // The next cell is no neighbour if a teleporter, an elevator or the rocket leads there, so he
    // waits.
    if (std::abs(dx) + std::abs(dy) != 1) return hold({});  // something carries him

    // He is as wide as a tile, so he has to stand before a gap that he goes through.
    constexpr int ROOM = 30;
    // How far he is from the cell's corner, -128 to 127. If he goes right with `down` at 40 and
    // the cell below the next one is closed, he would catch on it, so he goes up first.
    const int right = zuvu.posX - here.x * TILE, down = zuvu.posY - here.y * TILE;
    const auto sign = [](int value) { return value < 0 ? -1 : 1; };
    if (dx && std::abs(down) > ROOM && !open(to.x, here.y + sign(down)))
        return hold({down > 0 ? K::KEY_UP : K::KEY_DOWN});
    if (dy && std::abs(right) > ROOM && !open(here.x + sign(right), to.y))
        return hold({right > 0 ? K::KEY_LEFT : K::KEY_RIGHT});
    hold({dx > 0 ? K::KEY_RIGHT : dx < 0 ? K::KEY_LEFT : dy > 0 ? K::KEY_DOWN : K::KEY_UP});
}

// ---- Levels

// What wins the level, or leads to that.
const CK_object *GalGamePilot::goal() const {
    // Indexed by the episode: 1 is Zuvu 4, 3 is Zuvu 6. Earlier types go first. An empty list
    // gives no goal, and in_level() then calls leave().
    static const std::vector<int> WANTED[] = {
        {},
        {C::CT4_Foot, C::CT4_Inchworm, C::CT4_Wetsuit, C::CT4_CouncilMember},
        {},
        {C::CT6_Sandwich, C::CT6_Rope, C::CT6_Passcard, C::CT6_Vadez},
    };
    for (const int type : WANTED[game.ck_currentEpisode_ep]) {
        const CK_object *last = nullptr;  // of the inchworms: all others come to him there
        for (const CK_object *obj = game.ck_zuvuObj; obj; obj = obj->next)
            if (obj->type == type) last = obj;
        if (last) return last;
    }
    return nullptr;
}

void GalGamePilot::in_level() {
    // Each of these lines gets one thing and returns; the next decision looks again. Debug mode
    // has to come before the F10 keys.
    if (!game.ck_debugActive) return tap({K::KEY_A, K::KEY_2, K::KEY_ENTER}, 6, 30);
    if (!game.ck_godMode) return debug_key(K::KEY_G);
    if (!game.ck_gameState.jumpCheat) return debug_key(K::KEY_J);
    // Points come before the goal and before another pilot's keys.
    if (!game.under_water() && takes_points()) return;
    if (keys_in_levels) return follow_other();
    const CK_object *const wanted = goal();
    if (!wanted) return leave();
    game.under_water() ? swim(*wanted) : meet(*wanted);
}

void GalGamePilot::follow_other() {
    const CK_object &zuvu = *game.ck_zuvuObj;
    const bool through_walls =
        zuvu.clipped == C::CLIP_not && zuvu.currentAction->name.find("Fall") != std::string::npos;
    // After takes_points() he may still be without clipping. It is switched on only where he is
    // free; inside a wall he rises until he is. In other actions without clipping the other pilot
    // goes on.
    if (through_walls) return game.CK_NotStuckInWall(zuvu) ? debug_key(K::KEY_N) : hold({K::KEY_CTRL});
    // The other pilot is asked at even retraces only, and its last answer is held in between.
    if (last_retrace % 2 == 0) others_keys = keys_in_levels();
    hold(others_keys);
}

// He wants to be among the best players, and takes what is worth most until he is.
bool GalGamePilot::takes_points() {
    // Enough is one point more than the last in the list.
    if (uint32_t(game.ck_gameState.zuvuScore) > game.ck_highScores.back().score) return false;
    for (const int kind : {C::MF_Points5000, C::MF_Points2000, C::MF_Points1000})
        for (int y = 3; y < game.ca_mapHeight; ++y)
            for (int x = 0; x < game.ca_mapWidth; ++x) {
                if ((game.TI_ForeMisc(game.CA_TileAtPos(x, y, 1)) & 127) != kind) continue;
                // Aims at the middle of the tile with his feet on its lower edge: (10, 5) gives
                // 2688 and 1536. Clipping has to be off first, as fly() goes straight through
                // walls.
                game.ck_zuvuObj->clipped == C::CLIP_not ? fly(x * TILE + TILE / 2, (y + 1) * TILE)
                                                        : debug_key(K::KEY_N);
                return true;
            }
    return false;
}

// A level that only opens a way ends where one walks out of it: at its right side.
void GalGamePilot::leave() {
    constexpr int ABOVE_GROUND = 10;  // rows
    if (game.ck_zuvuObj->clipped != C::CLIP_not) return debug_key(K::KEY_N);
    // The target is the map's right edge, with the feet ten rows above its bottom.
    fly(game.ca_mapWidth * TILE, (game.ca_mapHeight - ABOVE_GROUND) * TILE);
}

void GalGamePilot::meet(const CK_object &who) {
    constexpr int NEAR = 200, FAR = 6 * TILE, PATIENCE = 700;
    const CK_object &zuvu = *game.ck_zuvuObj;
    const CK_objPhysData &box = zuvu.clipRects, &his = who.clipRects;
    const int dx = his.unitXmid - box.unitXmid, above = his.unitY2 - box.unitY2;
    if (zuvu.clipped == C::CLIP_not) {
        // Clipping comes back only if he is close above the goal and in no wall. The 280 units
        // that he flies above it lie well between 40 and 500.
        if (std::abs(dx) < NEAR && above > 40 && above < 500 && game.CK_NotStuckInWall(zuvu)) {
            on_foot = 0;
            return debug_key(K::KEY_N);
        }
        return fly(his.unitXmid, his.unitY2 - 280);
    }
    // Too far away, or 700 retraces on foot without success: he takes off again and tries anew
    // from the air. A tile is 256 units, so too far is more than 1536.
    if (std::abs(dx) > FAR || std::abs(above) > FAR || ++on_foot > PATIENCE) {
        on_foot = 0;
        return debug_key(K::KEY_N);
    }
    const bool comes = who.type == C::CT4_Inchworm && game.ck_currentEpisode_ep == GalMenu::EP_CK4;  // with all others
    hold(std::abs(dx) < 48 || comes ? std::set<int>{} : std::set<int>{dx > 0 ? K::KEY_RIGHT : K::KEY_LEFT});
}

// With the jump cheat he rises as long as jump is held. Falling he steers nowhere, or he would catch hold of a ledge.
void GalGamePilot::fly(int x, int feet) {
    const CK_object &zuvu = *game.ck_zuvuObj;
    const CK_objPhysData &box = zuvu.clipRects;
    // Hanging on a ledge he would get no further, so he lets go.
    if (zuvu.currentAction == game.CK_ACTION("CK_ACT_zuvuHang1")) return hold({K::KEY_DOWN});
    const int dx = x - box.unitXmid;
    // Slows down as he gets near: 400 units away he wants speed 20, 100 units to the left -10, and
    // from 576 on the limit of 24.
    const int speed = int(std::copysign(std::min(24.0, std::sqrt(std::abs(dx))), dx));
    std::set<int> keys;
    const bool rides = zuvu.topTI, lets_go = rides && last_retrace & 8;  // only a new press is a jump
    // While he stands on something, jump is let go for 8 retraces out of 16, or a key held all
    // along would never lift him.
    if (box.unitY2 > feet && !lets_go) keys.insert(K::KEY_CTRL);
    if (rides || zuvu.velY <= 0) {
        // One unit to either side of the wanted speed is left alone, so that he doesn't switch
        // between left and right all the time.
        if (zuvu.velX < speed - 1) keys.insert(K::KEY_RIGHT);
        if (zuvu.velX > speed + 1) keys.insert(K::KEY_LEFT);
    }
    hold(keys);
}

void GalGamePilot::swim(const CK_object &who) {
    const CK_object &zuvu = *game.ck_zuvuObj;
    // Swims with clipping off, so he can go straight to the goal.
    if (zuvu.clipped != C::CLIP_not) return debug_key(K::KEY_N);
    const int dx = who.clipRects.unitXmid - zuvu.clipRects.unitXmid, dy = who.clipRects.unitY1 - zuvu.clipRects.unitY1;
    std::set<int> keys;
    // Within 64 units, a quarter of a tile, no direction is pressed.
    if (std::abs(dx) > 64) keys.insert(dx > 0 ? K::KEY_RIGHT : K::KEY_LEFT);
    if (std::abs(dy) > 64) keys.insert(dy > 0 ? K::KEY_DOWN : K::KEY_UP);
    // Down for 16 retraces and up for 16, so that there are new presses again and again.
    if (last_retrace & 16) keys.insert(K::KEY_CTRL);
    hold(keys);
}

}  // namespace vedezu
