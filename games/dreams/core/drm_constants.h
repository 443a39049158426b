// Numbers of Dere Zavazo that all its modules share, by the names that its own program gives them.
//
// Positions are in global units: 16 to a pixel, 256 to a tile. A tic is a 70th of a second. Keys are those of
// sim/scancodes.h (KEY_ESC), the card's ports and registers those of EgaCard.
#pragma once

#include <cstdint>

#include "games/dreams/data/dreams_data.h"
#include "games/dreams/data/picture_names.h"
#include "games/dreams/data/sound_names.h"

namespace dreams {

constexpr int PIXGLOBAL = 16, TILEGLOBAL = 256, G_P_SHIFT = 4, G_T_SHIFT = 8;
constexpr int BLOCKSIZE = 128;  // half a tile
constexpr int TickBase = 70;    // tics a second

// The screen. Its pages are wider than the picture: 64 bytes of 8 pixels a line
constexpr int SCREENWIDTH = 64;
constexpr int XPANMASK = 6;                            // of a view's place inside its tile: what the card pans by
constexpr int PORTTILESWIDE = 21, PORTTILESHIGH = 14;  // the view: one tile more each way than shows
constexpr int WHITE = 15, BLACK = 0, FIRSTCOLOR = 1, SECONDCOLOR = 12;
// Texts are drawn by exclusive or: on white these give black and the two colours.
constexpr int F_BLACK = 15, F_FIRSTCOLOR = 14, F_SECONDCOLOR = 3;

// Maps, tiles and sprites
constexpr int MAPBORDER = 2;  // tiles at a map's edges that the view never shows
constexpr int MAXSPRITES = 100, PRIORITIES = 4, MASKEDTILEPRIORITY = 3;
constexpr int MINTICS = 2, MAXTICS = 6;  // of a frame
constexpr int NUMMAPS = 30;              // that can be played
constexpr int TITLE_MAP = 20;            // 1.00's title slides over it

enum { motion_Left = -1, motion_Up = -1, motion_None = 0, motion_Right = 1, motion_Down = 1 };
enum Direction {
    dir_North,
    dir_NorthEast,
    dir_East,
    dir_SouthEast,
    dir_South,
    dir_SouthWest,
    dir_West,
    dir_NorthWest,
    dir_None
};
enum Control {
    ctrl_Keyboard,
    ctrl_Keyboard2,
    ctrl_Joystick,
    ctrl_Joystick2,
    ctrl_Mouse
};  // as the configuration file has it
enum Difficulty { gd_Continue, gd_Easy, gd_Normal, gd_Hard };
enum PlayState { notdone, resetgame, levelcomplete, warptolevel, died, victorious };  // how a level ended

// ---- Objects
constexpr int MAXACTORS = MAXSPRITES, GAMELEVELS = 17;
constexpr int ACCGRAVITY = 3, SPDMAXY = 80;  // units a tic, more with each odd tic
// How near to the view's edges Zuvu comes before it follows him
constexpr int SCROLLEAST = 2816, SCROLLWEST = 2304, SCROLLSOUTH = 2048, SCROLLNORTH = 1024;
enum Progress : uint8_t {
    step,
    slide,
    think,
    stepthink,
    slidethink
};  // of a state; actors/drm_states.cpp tells what they mean
enum Activity : uint16_t { no, yes, allways, removable };
enum ObjectClass : uint16_t {
    nothing,
    zuvuobj,
    powerobj,
    doorobj,
    bonusobj,
    broccoobj,
    tomatobj,
    carrotobj,
    celeryobj,
    asparobj,
    grapeobj,
    taterobj,
    cartobj,
    frenchyobj,
    melonobj,
    turnipobj,
    cauliobj,
    brusselobj,
    mushroomobj,
    squashobj,
    apelobj,
    peapodobj,
    peabrainobj,
    dadivoobj,
    shotobj,
    inertobj
};

}  // namespace dreams
