// The bare room with the creatures of an episode and its own action rows. All wear the room's picture: a box of 16 x 24
// pixels.
#pragma once

#include <algorithm>
#include <regex>

#include "base/files.h"
#include "tests/releases/releases.h"
#include "tests/support/gal_room.h"

namespace vedezu {

template <class Engine>
class GalCreatureRoom : public GalRoom<Engine> {
public:
    using GalRoom<Engine>::engine;
    static constexpr int TILE = 256;

    // The episode's rows come first and `more` after them. Both are parsed after the still actions
    // of GalRoom.
    explicit GalCreatureRoom(const std::string &more = "") : GalRoom<Engine>(own_rows() + more) {}

    // Zuvu's box begins there, and he stands on something or not.
    void zuvu_at(int posX, int posY, bool stands = true) {
        CK_object &zuvu = *engine.ck_zuvuObj;
        zuvu.type = Engine::CT_Player;
        put(zuvu, posX, posY);
        zuvu.topTI = stands;
    }
    void put(CK_object &obj, int posX, int posY) {
        // Chunk 1 is the room's first sprite. The picture and the position have to be set before
        // the clip rectangles are worked out from them.
        obj.gfxChunk = 1;
        obj.posX = uint16_t(posX), obj.posY = uint16_t(posY);
        engine.CK_ResetClipRects(obj);
    }
    CK_object &spawned(void (Engine::*spawn)(int, int), int x = 20, int y = 10) {
        (engine.*spawn)(x, y);
        // This is the creature only if the spawn function made its object last.
        return *engine.ck_lastObject;
    }
    // The shot has no position yet, so a test has to put() it somewhere.
    CK_object &shot(int xDirection = 1, int yDirection = 0) {
        CK_object &obj = engine.CK_GetNewObj(false);
        obj.type = Engine::CT_Stunner;
        obj.xDirection = int16_t(xDirection), obj.yDirection = int16_t(yDirection);
        obj.currentAction = engine.CK_ACTION("CK_ACT_zuvuShot1");
        return obj;
    }
    // The next random bytes lie between these bounds.
    void next_bytes(std::initializer_list<std::pair<int, int>> bounds) {
        // Tries each place in the table and takes the first that fits. The index is raised before
        // a byte is read, so with start 255 the first byte is number 0.
        for (int start = 0; start < 256; ++start) {
            int at = start;
            if (!std::ranges::all_of(bounds, [&](const auto &bound) {
                    const int byte = RANDOM_TABLE[size_t(++at & 255)];
                    return byte >= bound.first && byte <= bound.second;
                }))
                continue;
            engine.us_randomIndex = uint8_t(start);
            return;
        }
        FAIL() << "the table has no such bytes";
    }
    int drawn(std::function<void()> what) {  // random bytes
        const uint8_t before = engine.us_randomIndex;
        // Clears the movement left by earlier calls, so that what() starts from none.
        engine.ck_nextX = engine.ck_nextY = 0;
        what();
        // The index wraps at 256, and so does the difference: from 250 to 3 makes 9 bytes. Exactly
        // 256 bytes would look like none.
        return uint8_t(engine.us_randomIndex - before);
    }
    static std::string doing(const CK_object &obj) {  // "CK4_ACT_" is left away
        const std::string name = obj.currentAction ? obj.currentAction->name : "";
        // "CK4_ACT_SlugMove0" becomes "SlugMove0". "CK_ACT_item" has no digit, so it stays whole,
        // and an object without an action gives an empty name.
        return name.substr(0, 2) == "CK" && name.substr(3, 5) == "_ACT_" ? name.substr(8) : name;
    }
    const CK_action *action(const std::string &name) {  // called as above
        return engine.CK_GetActionByName(Name(std::string_view("CK" + number() + "_ACT_" + name)));
    }
    // What it does next, and the random bytes that it takes.
    std::pair<std::string, int> after(CK_object &obj, void (Engine::*think)(CK_object &)) {
        // Calls the think function directly, so no action timing comes into it.
        const int bytes = drawn([&] { (engine.*think)(obj); });
        return {doing(obj), bytes};
    }
    void live(CK_object &obj) {  // a frame
        this->next_frame();
        engine.CK_RunAction(obj);
        // Looked up after the action has run, which may have changed or ended it, so the new
        // action's draw function is the one called.
        if (!obj.visible || !obj.currentAction || !obj.currentAction->draw) return;
        obj.visible = false;
        engine.call(obj.currentAction->draw, obj);
    }
    int count(int type) const {
        int found = 0;
        // Zuvu is the first in the list and is counted as well if the type is his.
        for (const CK_object *obj = engine.ck_zuvuObj; obj; obj = obj->next) found += obj->type == type;
        return found;
    }

private:
    // Episode index 1 gives "4". It asks an engine of its own, because the rows are needed before
    // the base class is built.
    static std::string number() { return std::string(1, char('3' + Engine().ck_currentEpisode_ep)); }
    static std::string own_rows() {
        // Sprite names have no values here, so each becomes 1, the room's first sprite. If the
        // file can't be read, there are no rows from it.
        return "%intarray ck_itemLumps 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0\n" +
               std::regex_replace(read_text(source_path("data/vedezu/ACTION.CK" + number())).value_or(""),
                                  std::regex("@SPR_[A-Z0-9_]+"), "1");
    }
};

}  // namespace vedezu
