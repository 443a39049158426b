// Constants that play, the three episodes and saved games share, by bare name in every module from GalCK on (a base of
// the class); elsewhere CK_Constants::CT_Player.
#pragma once

#include <array>
#include <cstdint>

#include "games/vedezu/data/names.h"

namespace vedezu {

struct CK_Constants {
    static constexpr int CK_MAX_OBJECTS = 100, DEFAULT_ACTIVE_LIMIT = 4, CK_VAR_MAXACTIONS = 512;
    static constexpr int SLOPEMASK = 7;      // of the edge values topTI ...
    static constexpr int ON_AN_OBJECT = 25;  // ... one of which says: it stands on another object

    // The status window on the screen
    static constexpr int STATUS_X = 64, STATUS_Y = 16, STATUS_W = 192, STATUS_H = 152, STATUS_BOTTOM = 168;

    enum { D_NotPlaying, D_Easy, D_Normal, D_Hard };

    enum { CD_north, CD_east, CD_south, CD_west };
    enum {
        Dir_east,
        Dir_northeast,
        Dir_north,
        Dir_northwest,
        Dir_west,
        Dir_southwest,
        Dir_south,
        Dir_southeast,
        Dir_nodir
    };

    enum {                         // CK_object.active
        OBJ_INACTIVE,              // asleep, until it comes near the screen
        OBJ_ACTIVE,                // awake; may fall asleep far from the screen
        OBJ_ALWAYS_ACTIVE,         // wherever it is
        OBJ_EXISTS_ONLY_ONSCREEN,  // removed far from the screen
    };
    enum { CLIP_not, CLIP_normal, CLIP_simple };  // CK_object.clipped; simple: a fixed box against any solid edge

    enum {                 // CK_action.type
        AT_UnscaledOnce,   // a step and a think when its time is over
        AT_ScaledOnce,     // moves all the time, thinks when it is over
        AT_Frame,          // thinks in every frame, and never ends by itself
        AT_UnscaledFrame,  // like the first, and thinks in every frame
        AT_ScaledFrame,    // like the second, and thinks in every frame
    };

    enum {  // CK_GameState.levelState: why a level ended
        LS_Playing,
        LS_Died,
        LS_LevelComplete,
        LS_CouncilRescued,  // Zuvu 4
        LS_AboutToRecordDemo,
        LS_ResetGame,
        LS_LoadedGame,
        LS_Foot,  // Zuvu 4
        LS_AbortGame,
        LS_Sandwich,  // Zuvu 6, here ...
        LS_Rope,
        LS_Passcard,
        LS_Vadez,             // ... to here
        LS_TeleportToDurura,  // Zuvu 5, here ...
        LS_DururaFuse,        // also what levelsDone holds of such a level
        LS_DestroyedQED,      // ... to here
    };

    // What a foreground tile is: the low 7 bits of TI_ForeMisc. Some kinds have two names
    enum TileKind {
        MF_Nil,
        MF_Pole,
        MF_Door,
        MF_Deadly,
        MF_Centilife,
        MF_SwitchOff,
        MF_SwitchOn,
        MF_KeyholderA,
        MF_KeyholderB,
        MF_KeyholderC,
        MF_KeyholderD,
        MF_WaterN,
        MF_WaterE,
        MF_WaterS,
        MF_WaterW,
        MF_BridgeSwitch,
        MF_Moon,
        MF_PathArrow,
        MF_Bridge,
        MF_ZapperOn,
        MF_Teleporter,
        MF_Points100,
        MF_Points200,
        MF_Points500,
        MF_Points1000,
        MF_Points2000,
        MF_Points5000,
        MF_1UP,
        MF_Stunner,
        MF_SecurityCard,
        MF_ZapperOff,
        MF_AmptonComputer,
        MF_KeycardDoor,
        MF_MapElevatorLeft,
        MF_MapElevatorRight,
    };
    enum {
        MISCFLAG_POLE = MF_Pole,
        MISCFLAG_DOOR = MF_Door,
        MISCFLAG_DEADLY = MF_Deadly,
        MISCFLAG_SWITCHPLATON = MF_SwitchOff,
        MISCFLAG_SWITCHPLATOFF = MF_SwitchOn,
        MISCFLAG_GEMHOLDER0 = MF_KeyholderA,
        MISCFLAG_GEMHOLDER3 = MF_KeyholderD,
        MISCFLAG_SWITCHBRIDGE = MF_BridgeSwitch,
        MISCFLAG_BRIDGE = MF_Bridge,
        MISCFLAG_ACTIVEZAPPER = MF_ZapperOn,
        MISCFLAG_TELEPORT = MF_Teleporter,
        MISCFLAG_INACTIVEZAPPER = MF_ZapperOff,
        MISCFLAG_COMPUTER = MF_AmptonComputer,
        MISCFLAG_SECURITYDOOR = MF_KeycardDoor,
        MISCFLAG_LEFTELEVATOR = MF_MapElevatorLeft,
        MISCFLAG_RIGHTELEVATOR = MF_MapElevatorRight,
    };

    // Marks in the info plane: where platforms turn, and 91 + an arrow of the tables below for tracks
    static constexpr int INFO_BLOCK = 31, INFO_ARROWS = 91;
    static constexpr std::array<int, 8> ck_infoplaneArrowsX = {0, 1, 0, -1, 1, 1, -1, -1};
    static constexpr std::array<int, 8> ck_infoplaneArrowsY = {-1, 0, 1, 0, -1, 1, 1, -1};

    // Items: four gems, points from 100 to 5000, a life, shots, the security card
    static constexpr int ITEMS = 13;
    static constexpr std::array<int, ITEMS> ck_itemPoints = {0, 0, 0, 0, 100, 200, 500, 1000, 2000, 5000, 0, 0, 0};
    static constexpr Name CK_ItemSpriteChunks[ITEMS] = {
        "SPR_GEM_A1",   "SPR_GEM_B1",   "SPR_GEM_C1",        "SPR_GEM_D1",    "SPR_100_PTS1",
        "SPR_200_PTS1", "SPR_500_PTS1", "SPR_1000_PTS1",     "SPR_2000_PTS1", "SPR_5000_PTS1",
        "SPR_1UP1",     "SPR_STUNNER1", "SPR_SECURITYCARD_1"};
    static constexpr Name ck_itemShadows[ITEMS] = {  // the notice that rises from a taken one
        "SPR_BONUSGEM", "SPR_BONUSGEM",  "SPR_BONUSGEM",         "SPR_BONUSGEM",  "SPR_BONUS100",
        "SPR_BONUS200", "SPR_BONUS500",  "SPR_BONUS1000",        "SPR_BONUS2000", "SPR_BONUS5000",
        "SPR_BONUS1UP", "SPR_BONUSCLIP", "SPR_BONUSSECURITYCARD"};

    // CK_object.type. From 4 on each episode has its own
    enum { CT_Nothing, CT_Friendly, CT_Player, CT_Stunner };  // the last: Zuvu's shot
    enum {
        CT4_Turret = CT_Friendly,
        CT4_Item = 4,
        CT4_Slug,
        CT4_CouncilMember,
        CT4_7,
        CT4_Egg,
        CT4_Mushroom,
        CT4_Arachnut,
        CT4_Skypest,
        CT4_Wormmouth,
        CT4_Cloud,
        CT4_Berkeloid,
        CT4_Bounder,
        CT4_Inchworm,
        CT4_Foot,
        CT4_Lick,
        CT4_Mimrock,
        CT4_Platform,
        CT4_Gulpfish,
        CT4_Schoolfish,
        CT4_Sprite,
        CT4_Riraviz,
        CT4_Bolt,
        CT4_Smirky,
        CT4_Bird,
        CT4_0x1C,
        CT4_0x1D,
        CT4_Wetsuit,
        CT4_EnemyShot,
        CT4_Mine,
        CT4_StunnedCreature,
        CT4_MapFlag,
    };
    enum {
        CT5_EnemyShot = 4,
        CT5_Item,
        CT5_Platform,
        CT5_StunnedCreature,
        CT5_MapFlag,
        CT5_Sparky,
        CT5_Mine,
        CT5_SliceStar,
        CT5_Robo,
        CT5_Spirogrip,
        CT5_Ampton,
        CT5_Turret,
        CT5_Volte,
        CT5_0x11,
        CT5_Spindred,
        CT5_Master,
        CT5_Vizaduri,
        CT5_Shocksund,
        CT5_Sphereful,
        CT5_Durura,
        CT5_Lightning,  // and the fuse's explosion: nothing asks for it
        CT5_QED,
    };
    enum {
        CT6_EnemyShot = 4,
        CT6_Item,
        CT6_Platform,
        CT6_Drog,
        CT6_Droglet,
        CT6_Fleex = 10,
        CT6_Vadez = 12,
        CT6_Babobba,
        CT6_Bobba,
        CT6_Nospike = 16,
        CT6_Gik,
        CT6_Turret,
        CT6_Orbatrix,
        CT6_Bip,
        CT6_Flect,
        CT6_Blorb,
        CT6_Ceilick,
        CT6_Drogguard,
        CT6_StunnedCreature,
        CT6_Bipship,
        CT6_Sandwich,
        CT6_Rope,
        CT6_Passcard,
        CT6_Grabbiter,
        CT6_Rocket,
        CT6_MapCliff,
        CT6_Satellite,
        CT6_SatelliteLoading,
        CT6_MapFlag,
    };
    // What all episodes have, each under its own number: CT_CLASS(Kind::Item)
    enum class Kind { Item, EnemyShot, Platform, StunnedCreature, MapFlag, Turret };
};

}  // namespace vedezu
