// What all of play in Zuvu 4-6 shares: objects and their list, the game's state, the episode's actions and names.
#pragma once

#include <deque>

#include "games/vedezu/core/gal_us.h"
#include "games/vedezu/play/ck_constants.h"
#include "games/vedezu/play/ck_records.h"

namespace vedezu {

// ---- The parts of its state

struct CK_Objects {
    std::array<CK_object, CK_Constants::CK_MAX_OBJECTS> ck_objArray;
    CK_object *ck_zuvuObj = nullptr;                               // always the first of the list ...
    CK_object *ck_scoreBoxObj = nullptr;                           // ... and this the second
    CK_object *ck_lastObject = nullptr, *ck_freeObject = nullptr;  // free ones are chained by `prev`
    int ck_numObjects = 0;
    uint32_t ck_objectsMade = 0;  // since the start
    CK_object ck_tempObj;  // given out when all are taken and the caller can do without: never listed, run or drawn

    void state(GalStream &s) {
        for (CK_object *obj = ck_zuvuObj; obj; obj = obj->next) s.place(obj, &ck_objArray[0]), obj->state(s);
        s.place(ck_freeObject, &ck_objArray[0]);
    }
};

// The object that is being moved.
struct CK_Motion {
    int16_t ck_nextX = 0, ck_nextY = 0;  // the step that it still has to make
    CK_objPhysData ck_oldRects;          // before the move
    CK_objPhysDataDelta ck_deltaRects;
    bool ck_zuvuIgnoreVertClip = false;  // Zuvu 6: while something pushes Zuvu aside he doesn't snap to ledges
};

struct CK_Play {
    CK_GameState ck_gameState;
    CK_zuvuState ck_zuvuState;
    IN_ControlFrame ck_inputFrame;                                                           // of this frame
    int ck_activeX0Tile = 0, ck_activeY0Tile = 0, ck_activeX1Tile = 0, ck_activeY1Tile = 0;  // objects are awake there
    int ck_startingDifficulty = CK_Constants::D_NotPlaying;  // of a new game that was chosen
    bool ck_startingSavedGame = false;                       // until its first frame has run
    bool ck_inHighScores = false;
    bool ck_scrollDisabled = false;  // Zuvu is dying
    int ck_invincibilityTimer = 0, ck_pogoTimer = 0;
    int ck6_smashScreenDistance = 0;  // tics that the screen still shakes

    void state(GalStream &s, const CK_object *first_object) {
        ck_gameState.state(s), ck_zuvuState.state(s, first_object);
        s.numbers(ck_activeX0Tile, ck_activeY0Tile, ck_activeX1Tile, ck_activeY1Tile, ck_startingSavedGame,
                  ck_inHighScores, ck_scrollDisabled, ck_invincibilityTimer, ck_pogoTimer, ck6_smashScreenDistance);
    }
};

// Cheats and debug keys. They decide how play goes on, but the shell switches them: hashes leave them out.
struct CK_Cheats {
    bool ck_godMode = false, ck_debugActive = false, ck_storeDemo = false;
    bool cheat_infiniteAmmo = false, cheat_infiniteLives = false, cheat_noClip = false;
    bool cheat_freezeEnemies = false, cheat_revealSecrets = false;
    bool ck_slowMotionEnabled = false;
    int ck_extraVBLs = 0;
};

class GalCK : public GalUS, public CK_Constants, public CK_Objects, public CK_Motion, public CK_Play, public CK_Cheats {
public:
    using GalUS::GalUS;

    // gal_ck_names.cpp: what the episode's files say. A missing name gives 0, no sound, or a text's own name
    int CK_CHUNKNUM(Name name) const { return vars.integer(name); }
    int CK_LookupChunk(Name name) const { return vars.integer(name); }
    int CK_SOUNDNUM(Name name) const { return vars.integer(name, -1); }
    std::string_view CK_STRING(Name name) const { return vars.text(name, name.text); }
    int CK_INTELEMENT(Name name, int index);  // beyond its end the game ends
    std::string_view CK_STRINGELEMENT(Name name, int index);
    int CT_CLASS(Kind kind) const;  // that kind's class in this episode

    // gal_ck_actions.cpp: the episode's action rows, and the routines that they name
    void set_up_actions();  // everybody's routines, then the rows
    void CK_ACT_AddFunction(const CK_Routine &routine);
    const CK_Routine *CK_FUNCTION(Name name) const;        // the entry to compare with; none: nobody wrote it
    const CK_action *CK_ACTION(Name name);                 // without it the game ends
    const CK_action *CK_GetActionByName(Name name) const;  // or none
    const CK_action *CK_LookupActionFrom16BitOffset(int offset) const;
    void CK_VAR_LoadVars();
    CK_action *CK_GetOrCreateActionByName(const std::string &name);
    void call(const CK_Routine *routine, CK_object &obj);
    void call(const CK_Routine *routine, CK_object &obj, CK_object &other);

    // A module adds its routines with a table beside their code:
    //     using Module = GalAct;
    //     add_routines({ROUTINE(CK_DoorOpen), ROUTINE(CK_TurretShotCol)});
    void add_routines(std::initializer_list<CK_Routine> routines) {
        for (const CK_Routine &routine : routines) CK_ACT_AddFunction(routine);
    }
    template <class Module>
    static CK_Routine routine(std::string_view name, void (Module::*think)(CK_object &)) {
        return {name, static_cast<CK_Routine::Think>(think), nullptr};
    }
    template <class Module>
    static CK_Routine routine(std::string_view name, void (Module::*collide)(CK_object &, CK_object &)) {
        return {name, nullptr, static_cast<CK_Routine::Collide>(collide)};
    }

    // gal_ck_objects.cpp: the list of objects
    void CK_SetupObjArray();
    CK_object &CK_GetNewObj(bool nonCritical);  // non-critical: ck_tempObj when all are taken
    void CK_RemoveObj(CK_object &obj);
    void _drop_by_product();
    // Stars, eyes, flames: the `user` words in which objects of that class keep further sprites
    std::span<int16_t CK_object::*const> words_with_sprites(int type) const;
    void CK_RemoveOtherSprites(CK_object &obj);
    int CK_ConvertObjPointerTo16BitOffset(const CK_object *obj) const;  // as under DOS, for `user` words
    CK_object *CK_ConvertObj16BitOffsetToPointer(int offset);

    void play_state(GalStream &s) override {
        GalUS::play_state(s), CK_Objects::state(s), CK_Play::state(s, &ck_objArray[0]);
    }

    // Filled in by the modules above; each says where.
    virtual void add_all_routines() {}  // gal_act, gal_play, and the episodes

private:
    std::deque<CK_Routine> ck_functions;  // they stay where they are
    NameTable<const CK_Routine *> ck_functionTable;
    std::deque<CK_action> ck_actionData;
    NameTable<CK_action *> ck_actionsByName;
};

#define ROUTINE(name) routine(#name, &Module::name)

}  // namespace vedezu
