// Constants of the Zuvu 4-6 engine's ground floor, by bare name in every module (a base of the engine class); elsewhere
// GalConstants::TILEGLOBAL. Keys are those of sim/scancodes.h: KEY_ESC.
#pragma once

#include "sim/scancodes.h"

namespace vedezu {

struct GalConstants : Scancodes {
    enum { EP_Nil, EP_CK4, EP_CK5, EP_CK6 };  // ck_currentEpisode_ep

    // Map units: 256 to a tile, 16 to a pixel. Shifts go to the next lower tile or pixel, also below 0.
    static constexpr int TILEGLOBAL = 256, PIXGLOBAL = 16, G_T_SHIFT = 8;
    static constexpr int RF_UnitToTile(int unit) { return unit >> 8; }
    static constexpr int RF_TileToUnit(int tile) { return tile * 256; }
    static constexpr int RF_UnitToPixel(int unit) { return unit >> 4; }
    static constexpr int RF_PixelToUnit(int pixel) { return pixel * 16; }
    static constexpr int RF_PixelToTile(int pixel) { return pixel >> 4; }

    // The picture that shows, and the screen surface that holds it: one tile more each way, for scrolling.
    static constexpr int VL_EGAVGA_GFX_WIDTH = 320, VL_EGAVGA_GFX_HEIGHT = 200;
    static constexpr int RF_SCREEN_WIDTH_TILES = 20, RF_SCREEN_HEIGHT_TILES = 13;
    static constexpr int RF_BUFFER_WIDTH_TILES = 21, RF_BUFFER_HEIGHT_TILES = 14;
    static constexpr int RF_BUFFER_WIDTH_PIXELS = 336, RF_BUFFER_HEIGHT_PIXELS = 224;
    static constexpr int RF_BUFFER_SIZE = RF_BUFFER_WIDTH_TILES * RF_BUFFER_HEIGHT_TILES;
    static constexpr int RF_MAX_SCROLLBLOCKS = 6, RF_MAX_ANIMTILETIMERS = 180;
    static constexpr int RF_MAX_ANIM_LOOP = 20, RF_MAX_SPRITETABLEENTRIES = 60;
    static constexpr int PRIORITIES = 4;  // sprite layers 0 to 3; tiles that hide sprites come before the last

    static constexpr int CA_NUMMAPPLANES = 3, MM_BUFFERSIZE = 4096;

    enum { IN_motion_Left = -1, IN_motion_Up = -1, IN_motion_None = 0, IN_motion_Right = 1, IN_motion_Down = 1 };
    enum {
        IN_dir_North,
        IN_dir_NorthEast,
        IN_dir_East,
        IN_dir_SouthEast,
        IN_dir_South,
        IN_dir_SouthWest,
        IN_dir_West,
        IN_dir_NorthWest,
        IN_dir_None
    };
    enum { IN_Demo_Off, IN_Demo_Record, IN_Demo_Playback, IN_Demo_PlayDone };
    enum { IN_ctrl_Keyboard1, IN_ctrl_Keyboard2, IN_ctrl_Joystick1, IN_ctrl_Joystick2, IN_ctrl_Mouse, IN_ctrl_All };
};

}  // namespace vedezu
