// What all of play in Dere Zavazo shares: objects and their list, the states that they go through, how they move and what
// stops them, and the game's state.
//
// An object's `state` is a name; S(ob.state) is its record, whose routines are pointers to members. Who leaves his states
// behind is removed at his frame's end.
#pragma once

#include <array>

#include "games/dreams/game/drm_panel.h"
#include "games/dreams/game/state_names.h"

namespace dreams {

class DrmObj;

// What stops an object, by kind: 1 is flat, 2 to 7 are slopes, 8 to 15 deadly floors. These come as well:
constexpr int PASSABLE = 17;        // through such a ceiling one jumps up
constexpr int RESTLESS_FLOOR = 24;  // to 31: Zuvu doesn't fall asleep on it
constexpr int ON_AN_OBJECT = 25;

struct objtype {
    uint16_t obclass = nothing, active = no;
    bool needtoreact = false, needtoclip = false;
    uint16_t nothink = 0;  // so many thinks are left out
    uint16_t x = 0, y = 0;
    int16_t xdir = 0, ydir = 0;      // -1, 0 or 1
    int16_t xmove = 0, ymove = 0;    // asked for in this frame
    int16_t xspeed = 0, yspeed = 0;  // units a tic
    int16_t ticcount = 0, ticadjust = 0;
    StateName state = no_state;
    uint16_t shapenum = 0;  // 0: nothing shows
    uint16_t left = 0, top = 0, right = 0, bottom = 0, midx = 0;
    uint16_t tileleft = 0, tiletop = 0, tileright = 0, tilebottom = 0, tilemidx = 0;
    int16_t hitnorth = 0, hiteast = 0, hitsouth = 0, hitwest = 0;  // what it touches, by kind; 0: nothing
    int16_t temp1 = 0, temp2 = 0, temp3 = 0, temp4 = 0;            // explained above each actor

    StateName temp2stateptr = no_state;  // of a flower: the state it came from, whose DOS address is temp2
    spritelisttype *sprite = nullptr;
    objtype *next = nullptr, *prev = nullptr;
    bool listed = false;   // it is in the list of objects
    bool stepped = false;  // moved by a whole step in this frame, which views don't smooth

    // What a saved game keeps, in its order.
    template <class Word>
    void each_word(Word word) {
        word(obclass), word(active), word(needtoreact), word(needtoclip), word(nothink), word(x), word(y);
        word(xdir), word(ydir), word(xmove), word(ymove), word(xspeed), word(yspeed), word(ticcount), word(ticadjust);
        word(state), word(shapenum), word(left), word(top), word(right), word(bottom), word(midx);
        word(tileleft), word(tiletop), word(tileright), word(tilebottom), word(tilemidx);
        word(hitnorth), word(hiteast), word(hitsouth), word(hitwest), word(temp1), word(temp2), word(temp3),
            word(temp4);
    }
};

struct statetype {
    using Think = void (DrmObj::*)(objtype &ob);
    using Contact = void (DrmObj::*)(objtype &ob, objtype &hit);

    StateName name{};
    int16_t leftshapenum = 0,
            rightshapenum = 0;  // by the object's xdir. Right 0: it keeps its shape; -1: nothing shows
    Progress progress = step;
    bool skippable = false;    // a long frame may run through all of it
    bool pushtofloor = false;  // walkers stay on the floor and on slopes
    int16_t tictime = 0;       // 0: until a routine ends it
    int16_t xmove = 0, ymove = 0;
    Think thinkptr = nullptr;
    Contact contactptr = nullptr;
    Think reactptr = nullptr;
    StateName nextstate = no_state;
};
using States = std::array<statetype, NUMSTATES + 1>;  // the last is no_state

struct gametype {
    uint16_t worldx = 0, worldy = 0;  // Zuvu on the world map; x 0: where it begins
    std::array<bool, GAMELEVELS> leveldone{};
    int32_t score = 0, nextextra = 0;  // the score for the next life
    int16_t flowerpowers = 0, dadivobombs = 0, bombsthislevel = 0, keys = 0;
    int16_t mapon = 0;  // the map to play
    int16_t lives = 0, difficulty = gd_Continue;

    // What a saved game keeps, in its order.
    template <class Word>
    void each_word(Word word) {
        word(worldx), word(worldy);
        for (bool &done : leveldone) word(done);
        word(score), word(nextextra), word(flowerpowers), word(dadivobombs), word(bombsthislevel), word(keys);
        word(mapon), word(lives), word(difficulty);
    }
};

// ---- The parts of its state

struct ObjectList {
    std::array<objtype, MAXACTORS> objarray;
    objtype *player = nullptr;                           // always the first of the list ...
    objtype *scoreobj = nullptr;                         // ... and this the second
    objtype *lastobj = nullptr, *objfreelist = nullptr;  // free ones are chained by `prev`
    objtype *newobj = nullptr;                           // handed out last
    objtype dummyobj;  // handed out when all are taken and the caller can do without: never listed, run or drawn

    void state(StateStream &s) {
        for (objtype *ob = player; ob; ob = ob->next) {
            s.place(ob, &objarray[0]);
            ob->each_word([&s](auto &word) { s.number(word); });
        }
        s.place(objfreelist, &objarray[0]);
    }
};

struct Play {
    gametype gamestate;
    int playstate = notdone;
    CursorInfo c;                                   // this frame's controls
    bool button0held = false, button1held = false;  // acted on; they count again once let go
    int16_t jumptime = 0;                           // tics that Zuvu's jump still thrusts
    uint32_t leavepoletime = 0;                     // the time count when he last jumped off a pole

    void state(StateStream &s) {
        gamestate.each_word([&s](auto &word) { s.number(word); });
        s.numbers(playstate, button0held, button1held, jumptime, leavepoletime);
    }
};

// They decide how play goes on, but the shell switches them: hashes leave them out.
struct Cheats {
    bool godmode = false, jumpcheat = false, singlestep = false;
    bool cheat_infiniteAmmo = false, cheat_infiniteLives = false, cheat_noClip = false;
    bool cheat_freezeEnemies = false, cheat_revealSecrets = false;
};

class DrmObj : public DrmPanel, public ObjectList, public Play, public Cheats {
public:
    using DrmPanel::DrmPanel;
    using Think = statetype::Think;
    using Contact = statetype::Contact;

    States states{};
    statetype &S(StateName name) { return states[size_t(name)]; }

    // drm_obj_list.cpp: the list of objects
    void InitObjArray();
    objtype &GetNewObj(bool usedummy);
    void RemoveObj(objtype &gone);

    // drm_obj_state.cpp: an object's frame
    void StateMachine(objtype &ob);
    int DoActor(objtype &ob, int numtics);  // the tics that are left when its state ended
    void NewState(objtype &ob, StateName state);
    void ChangeState(objtype &ob, StateName state);  // from its beginning, and at rest
    void _wear(objtype &ob);                         // its state's shape

    // drm_obj_clip.cpp: moves, and what stops them
    void MoveObjVert(objtype &ob, int ymove);
    void MoveObjHoriz(objtype &ob, int xmove);
    void ClipToWalls(objtype &ob);
    void ClipToEnds(objtype &ob, const objtype &old);  // `old`: as it was before the move
    void ClipToEastWalls(objtype &ob);
    void ClipToWestWalls(objtype &ob);
    void ClipToSpriteSide(objtype &push, objtype &solid);
    void ClipToSprite(objtype &push, objtype &solid, bool squish);

    // drm_obj_dos.cpp: the addresses of states and objects in the DOS program, for saved games and `temp` words
    int compatdospointer(StateName state) const;
    StateName VodIzir_GetObjStatePtrFromDOSPointer(int address) const;
    int _obj_to_dosptr(const objtype *ob) const;  // none: 0
    objtype *_dosptr_to_obj(int address);         // none for 0, dummyobj for what is no object's
    int _bounceangle(int wall, int angle) const;  // 0 to 15; what isn't is no angle

    void play_state(StateStream &s) override { DrmPanel::play_state(s), ObjectList::state(s), Play::state(s); }

    // Filled in by the modules above; each says where.
    virtual void KillZuvu() = 0;  // dreams_zuvu_touch
};

}  // namespace dreams
