// What the pictures, sprites and sounds of each episode are called. Game code writes a sprite as S.ZUVUWALKR1SPR and
// a sound as SND.EXTRAMANSND whatever the episode; asset packs and the level maker know them by the same names.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace doru {

// X(name, its number in Zuvu 1, in Zuvu 2, in Zuvu 3); -1: the episode has none. Pictures and sprites count from 0,
// sounds from 1 (0 is no sound). Some face right where they are called left, and the other way round: all that begin with
// CAN, TANK and GUARD, and the jumps of DORU, GRUNT and ELITE.
// clang-format off
#define DORU_PICTURES(X) \
    X(TITLEPIC, 0, 0, 0) \
    X(MAKERLOGOPIC, 1, 1, 1) \
    X(F1HELPPIC, 2, 2, 2) \
    X(HIGHSCORPIC, 3, 3, 3) \
    X(NAMEPIC, 4, 4, 4) \
    X(SCOREPIC, 5, 5, 5) \
    X(PARTSPIC, 6, -1, -1) \
    X(SAVEDPIC, -1, 6, -1) \
    X(GAMEOVERPIC, 7, 7, 6) \
    X(ANPIC, 8, 8, 7) \
    X(PRESENTPIC, 9, 9, 8) \
    X(ZODEVIPIC, 10, 10, 9) \
    X(ZUVUSHIPPIC, 11, 11, -1) \
    X(WINDONPIC, 12, 12, -1) \
    X(WINDOFFPIC, 13, 13, -1) \
    X(ONEMOMENPIC, 14, 14, 10) \
    X(OFANPIC, 15, 15, 11) \
    X(PRODUCTPIC, 16, 16, 12) \
    X(RURAVOPIC, 17, 17, 13)

// The number decides, not the row's place: in Zuvu 2 the row of ZUVUSHOTSPR, 122, stands before
// that of YOUTHLEFT1SPR, 48. Up to ZUVUSICLE2SPR the three episodes agree. Zuvu 3 has no
// ZUVUSBACKSPR, so from ZUVUMELTSPR to MAPZUVUU4SPR it runs one lower, beginning with 30 instead
// of 31. Within an episode the numbers have no gaps: 0 to 118, 0 to 133 and 0 to 147. A number
// given twice in one column would leave only the later name in SPRITE_NAMES.
#define DORU_SPRITES(X) \
    X(ZUVUWALKR1SPR, 0, 0, 0) \
    X(ZUVUWALKR2SPR, 1, 1, 1) \
    X(ZUVUWALKR3SPR, 2, 2, 2) \
    X(ZUVUWALKR4SPR, 3, 3, 3) \
    X(ZUVUWALKL1SPR, 4, 4, 4) \
    X(ZUVUWALKL2SPR, 5, 5, 5) \
    X(ZUVUWALKL3SPR, 6, 6, 6) \
    X(ZUVUWALKL4SPR, 7, 7, 7) \
    X(ZUVUJUMPR1SPR, 8, 8, 8) \
    X(ZUVUJUMPR2SPR, 9, 9, 9) \
    X(ZUVUJUMPR3SPR, 10, 10, 10) \
    X(ZUVUJUMPR4SPR, 11, 11, 11) \
    X(ZUVUJUMPR5SPR, 12, 12, 12) \
    X(ZUVUJUMPR6SPR, 13, 13, 13) \
    X(ZUVUJUMPL1SPR, 14, 14, 14) \
    X(ZUVUJUMPL2SPR, 15, 15, 15) \
    X(ZUVUJUMPL3SPR, 16, 16, 16) \
    X(ZUVUJUMPL4SPR, 17, 17, 17) \
    X(ZUVUJUMPL5SPR, 18, 18, 18) \
    X(ZUVUJUMPL6SPR, 19, 19, 19) \
    X(ZUVUSHOOTRSPR, 20, 20, 20) \
    X(ZUVUSHOOTLSPR, 21, 21, 21) \
    X(ZUVUISDEAD1SPR, 22, 22, 22) \
    X(ZUVUISDEAD2SPR, 23, 23, 23) \
    X(ZUVUPOGOR1SPR, 24, 24, 24) \
    X(ZUVUPOGOR2SPR, 25, 25, 25) \
    X(ZUVUPOGOL1SPR, 26, 26, 26) \
    X(ZUVUPOGOL2SPR, 27, 27, 27) \
    X(ZUVUSICLE1SPR, 28, 28, 28) \
    X(ZUVUSICLE2SPR, 29, 29, 29) \
    X(ZUVUSBACKSPR, 30, 30, -1) \
    X(ZUVUMELTSPR, 31, 31, 30) \
    X(MAPZUVUR1SPR, 32, 32, 31) \
    X(MAPZUVUR2SPR, 33, 33, 32) \
    X(MAPZUVUR3SPR, 34, 34, 33) \
    X(MAPZUVUR4SPR, 35, 35, 34) \
    X(MAPZUVUD1SPR, 36, 36, 35) \
    X(MAPZUVUD2SPR, 37, 37, 36) \
    X(MAPZUVUD3SPR, 38, 38, 37) \
    X(MAPZUVUD4SPR, 39, 39, 38) \
    X(MAPZUVUL1SPR, 40, 40, 39) \
    X(MAPZUVUL2SPR, 41, 41, 40) \
    X(MAPZUVUL3SPR, 42, 42, 41) \
    X(MAPZUVUL4SPR, 43, 43, 42) \
    X(MAPZUVUU1SPR, 44, 44, 43) \
    X(MAPZUVUU2SPR, 45, 45, 44) \
    X(MAPZUVUU3SPR, 46, 46, 45) \
    X(MAPZUVUU4SPR, 47, 47, 46) \
    X(ZIVASTAND1SPR, 48, -1, -1) \
    X(ZIVASTAND2SPR, 49, -1, -1) \
    X(ZIVASTAND3SPR, 50, -1, -1) \
    X(ZIVASTAND4SPR, 51, -1, -1) \
    X(ZIVARIGHT1SPR, 52, -1, -1) \
    X(ZIVARIGHT2SPR, 53, -1, -1) \
    X(ZIVALEFT1SPR, 54, -1, -1) \
    X(ZIVALEFT2SPR, 55, -1, -1) \
    X(ZIVASTUN1SPR, 56, -1, -1) \
    X(ZIVASTUN2SPR, 57, -1, -1) \
    X(ZIVACORPSE1SPR, 58, -1, -1) \
    X(ZIVACORPSE2SPR, 59, -1, -1) \
    X(ZERUSTAND1SPR, 60, -1, -1) \
    X(ZERUSTAND2SPR, 61, -1, -1) \
    X(ZERUSTAND3SPR, 62, -1, -1) \
    X(ZERUSTAND4SPR, 63, -1, -1) \
    X(ZERURIGHT1SPR, 64, -1, -1) \
    X(ZERURIGHT2SPR, 65, -1, -1) \
    X(ZERULEFT1SPR, 66, -1, -1) \
    X(ZERULEFT2SPR, 67, -1, -1) \
    X(ZERUCORPSE1SPR, 68, -1, -1) \
    X(ZERUCORPSE2SPR, 69, -1, -1) \
    X(DORULEFT1SPR, 70, -1, -1) \
    X(DORULEFT2SPR, 71, -1, -1) \
    X(DORULEFT3SPR, 72, -1, -1) \
    X(DORULEFT4SPR, 73, -1, -1) \
    X(DORURIGHT1SPR, 74, -1, -1) \
    X(DORURIGHT2SPR, 75, -1, -1) \
    X(DORURIGHT3SPR, 76, -1, -1) \
    X(DORURIGHT4SPR, 77, -1, -1) \
    X(DORUSTAND1SPR, 78, -1, -1) \
    X(DORUSTAND2SPR, 79, -1, -1) \
    X(DORUJUMPLSPR, 80, -1, -1) \
    X(DORUJUMPRSPR, 81, -1, -1) \
    X(DORUDIE1SPR, 82, -1, -1) \
    X(DORUDIE2SPR, 83, -1, -1) \
    X(DORUDIE3SPR, 84, -1, -1) \
    X(DORUDIE4SPR, 85, -1, -1) \
    X(DORUDIE5SPR, 86, -1, -1) \
    X(DORUDIE6SPR, 87, -1, -1) \
    X(CANLEFT1SPR, 88, -1, -1) \
    X(CANLEFT2SPR, 89, -1, -1) \
    X(CANLEFT3SPR, 90, -1, -1) \
    X(CANLEFT4SPR, 91, -1, -1) \
    X(CANRIGHT1SPR, 92, -1, -1) \
    X(CANRIGHT2SPR, 93, -1, -1) \
    X(CANRIGHT3SPR, 94, -1, -1) \
    X(CANRIGHT4SPR, 95, -1, -1) \
    X(CANSTAND1SPR, 96, -1, -1) \
    X(CANSTAND2SPR, 97, -1, -1) \
    X(TANKLEFT1SPR, 98, -1, -1) \
    X(TANKLEFT2SPR, 99, -1, -1) \
    X(TANKLEFT3SPR, 100, -1, -1) \
    X(TANKLEFT4SPR, 101, -1, -1) \
    X(TANKRIGHT1SPR, 102, -1, -1) \
    X(TANKRIGHT2SPR, 103, -1, -1) \
    X(TANKRIGHT3SPR, 104, -1, -1) \
    X(TANKRIGHT4SPR, 105, -1, -1) \
    X(TANKSTAND1SPR, 106, -1, -1) \
    X(TANKSTAND2SPR, 107, -1, -1) \
    X(ZUVUSHOTSPR, 108, 122, 102) \
    X(TANKSHOTSPR, 109, 123, 103) \
    X(SHOTSPLASHRSPR, 110, 124, 105) \
    X(SHOTSPLASHLSPR, 111, 125, 106) \
    X(ICESHOTSPR, 112, -1, -1) \
    X(ICECHUNKSPR, 113, -1, -1) \
    X(CHAINSPR, 114, -1, -1) \
    X(SMALLSHIP1SPR, 115, -1, -1) \
    X(SMALLSHIP2SPR, 116, -1, -1) \
    X(POINTSPR, 117, -1, -1) \
    X(MARKSPR, 118, -1, -1) \
    X(YOUTHLEFT1SPR, -1, 48, 47) \
    X(YOUTHLEFT2SPR, -1, 49, 48) \
    X(YOUTHLEFT3SPR, -1, 50, 49) \
    X(YOUTHLEFT4SPR, -1, 51, 50) \
    X(YOUTHRIGHT1SPR, -1, 52, 51) \
    X(YOUTHRIGHT2SPR, -1, 53, 52) \
    X(YOUTHRIGHT3SPR, -1, 54, 53) \
    X(YOUTHRIGHT4SPR, -1, 55, 54) \
    X(YOUTHDIE1SPR, -1, 56, 55) \
    X(YOUTHDIE2SPR, -1, 57, 56) \
    X(TUVAZUS1SPR, -1, 58, -1) \
    X(TUVAZUS2SPR, -1, 59, -1) \
    X(FIREARTH1SPR, -1, 60, -1) \
    X(FIREARTH2SPR, -1, 61, -1) \
    X(FIREARTH3SPR, -1, 62, -1) \
    X(FIREARTH4SPR, -1, 63, -1) \
    X(EARTHCHUNK1SPR, -1, 64, -1) \
    X(EARTHCHUNK2SPR, -1, 65, -1) \
    X(EARTHCHUNK3SPR, -1, 66, -1) \
    X(EARTHCHUNK4SPR, -1, 67, -1) \
    X(LILCHUNK1SPR, -1, 68, -1) \
    X(LILCHUNK2SPR, -1, 69, -1) \
    X(LILCHUNK3SPR, -1, 70, -1) \
    X(LILCHUNK4SPR, -1, 71, -1) \
    X(LAMESHIPSPR, -1, 72, -1) \
    X(YAWNSPR, -1, 73, -1) \
    X(GRUNTLEFT1SPR, -1, 74, 63) \
    X(GRUNTLEFT2SPR, -1, 75, 64) \
    X(GRUNTLEFT3SPR, -1, 76, 65) \
    X(GRUNTLEFT4SPR, -1, 77, 66) \
    X(GRUNTRIGHT1SPR, -1, 78, 67) \
    X(GRUNTRIGHT2SPR, -1, 79, 68) \
    X(GRUNTRIGHT3SPR, -1, 80, 69) \
    X(GRUNTRIGHT4SPR, -1, 81, 70) \
    X(GRUNTSTAND1SPR, -1, 82, 71) \
    X(GRUNTSTAND2SPR, -1, 83, 72) \
    X(GRUNTJUMPLSPR, -1, 84, 73) \
    X(GRUNTJUMPRSPR, -1, 85, 74) \
    X(GRUNTDIE1SPR, -1, 86, 75) \
    X(GRUNTDIE2SPR, -1, 87, 76) \
    X(ELITELEFT1SPR, -1, 88, -1) \
    X(ELITELEFT2SPR, -1, 89, -1) \
    X(ELITELEFT3SPR, -1, 90, -1) \
    X(ELITELEFT4SPR, -1, 91, -1) \
    X(ELITERIGHT1SPR, -1, 92, -1) \
    X(ELITERIGHT2SPR, -1, 93, -1) \
    X(ELITERIGHT3SPR, -1, 94, -1) \
    X(ELITERIGHT4SPR, -1, 95, -1) \
    X(ELITEFIRELSPR, -1, 96, -1) \
    X(ELITEFIRERSPR, -1, 97, -1) \
    X(ELITEJUMPLSPR, -1, 98, -1) \
    X(ELITEJUMPRSPR, -1, 99, -1) \
    X(ELITEDIE1SPR, -1, 100, -1) \
    X(ELITEDIE2SPR, -1, 101, -1) \
    X(SCRUBL1SPR, -1, 102, -1) \
    X(SCRUBL2SPR, -1, 103, -1) \
    X(SCRUBU1SPR, -1, 104, -1) \
    X(SCRUBU2SPR, -1, 105, -1) \
    X(SCRUBR1SPR, -1, 106, -1) \
    X(SCRUBR2SPR, -1, 107, -1) \
    X(SCRUBD1SPR, -1, 108, -1) \
    X(SCRUBD2SPR, -1, 109, -1) \
    X(SCRUBSHOTSPR, -1, 110, -1) \
    X(SCRUBDEADSPR, -1, 111, -1) \
    X(GUARDLEFT1SPR, -1, 112, -1) \
    X(GUARDLEFT2SPR, -1, 113, -1) \
    X(GUARDLEFT3SPR, -1, 114, -1) \
    X(GUARDLEFT4SPR, -1, 115, -1) \
    X(GUARDRIGHT1SPR, -1, 116, -1) \
    X(GUARDRIGHT2SPR, -1, 117, -1) \
    X(GUARDRIGHT3SPR, -1, 118, -1) \
    X(GUARDRIGHT4SPR, -1, 119, -1) \
    X(GUARDSTAND1SPR, -1, 120, -1) \
    X(GUARDSTAND2SPR, -1, 121, -1) \
    X(PLATFORM1SPR, -1, 126, 107) \
    X(PLATFORM2SPR, -1, 127, 108) \
    X(SPARK1SPR, -1, 128, 114) \
    X(SPARK2SPR, -1, 129, 115) \
    X(SPARK3SPR, -1, 130, 116) \
    X(SPARK4SPR, -1, 131, 117) \
    X(SMALLSHIPRSPR, -1, 132, -1) \
    X(SMALLSHIPLSPR, -1, 133, -1) \
    X(WOMANFIREL1SPR, -1, -1, 57) \
    X(WOMANFIREL2SPR, -1, -1, 58) \
    X(WOMANFIRER1SPR, -1, -1, 59) \
    X(WOMANFIRER2SPR, -1, -1, 60) \
    X(GODHALOSPR, -1, -1, 61) \
    X(BYEHALOSPR, -1, -1, 62) \
    X(NINJAL1SPR, -1, -1, 77) \
    X(NINJAL2SPR, -1, -1, 78) \
    X(NINJAR1SPR, -1, -1, 79) \
    X(NINJAR2SPR, -1, -1, 80) \
    X(NINJAJUMPLSPR, -1, -1, 81) \
    X(NINJAJUMPRSPR, -1, -1, 82) \
    X(NINJADIE1SPR, -1, -1, 83) \
    X(NINJADIE2SPR, -1, -1, 84) \
    X(WOMANL1SPR, -1, -1, 85) \
    X(WOMANL2SPR, -1, -1, 86) \
    X(WOMANR1SPR, -1, -1, 87) \
    X(WOMANR2SPR, -1, -1, 88) \
    X(WOMANBLSPR, -1, -1, 89) \
    X(WOMANBRSPR, -1, -1, 90) \
    X(WOMANDIE1SPR, -1, -1, 91) \
    X(WOMANDIE2SPR, -1, -1, 92) \
    X(FOOBL1SPR, -1, -1, 93) \
    X(FOOBL2SPR, -1, -1, 94) \
    X(FOOBR1SPR, -1, -1, 95) \
    X(FOOBR2SPR, -1, -1, 96) \
    X(FOOBYELL1SPR, -1, -1, 97) \
    X(FOOBYELL2SPR, -1, -1, 98) \
    X(FOOBDIE1SPR, -1, -1, 99) \
    X(FOOBDIE2SPR, -1, -1, 100) \
    X(FOOBDIE3SPR, -1, -1, 101) \
    X(VTANKSHOTSPR, -1, -1, 104) \
    X(BALLSPR, -1, -1, 109) \
    X(JACK1SPR, -1, -1, 110) \
    X(JACK2SPR, -1, -1, 111) \
    X(JACK3SPR, -1, -1, 112) \
    X(JACK4SPR, -1, -1, 113) \
    X(MEEPR1SPR, -1, -1, 118) \
    X(MEEPR2SPR, -1, -1, 119) \
    X(MEEPL1SPR, -1, -1, 120) \
    X(MEEPL2SPR, -1, -1, 121) \
    X(MEEPSINGRSPR, -1, -1, 122) \
    X(MEEPSINGLSPR, -1, -1, 123) \
    X(MEEPDIE1SPR, -1, -1, 124) \
    X(MEEPDIE2SPR, -1, -1, 125) \
    X(MEEPWAVER1SPR, -1, -1, 126) \
    X(MEEPWAVER2SPR, -1, -1, 127) \
    X(MEEPWAVEL1SPR, -1, -1, 128) \
    X(MEEPWAVEL2SPR, -1, -1, 129) \
    X(RAVORALD1SPR, -1, -1, 130) \
    X(RAVORALD2SPR, -1, -1, 131) \
    X(RAVORARD1SPR, -1, -1, 132) \
    X(RAVORARD2SPR, -1, -1, 133) \
    X(RAVORAUR1SPR, -1, -1, 134) \
    X(RAVORAUR2SPR, -1, -1, 135) \
    X(RAVORAUL1SPR, -1, -1, 136) \
    X(RAVORAUL2SPR, -1, -1, 137) \
    X(KESSIELD1SPR, -1, -1, 138) \
    X(KESSIELD2SPR, -1, -1, 139) \
    X(KESSIERD1SPR, -1, -1, 140) \
    X(KESSIERD2SPR, -1, -1, 141) \
    X(KESSIEUR1SPR, -1, -1, 142) \
    X(KESSIEUR2SPR, -1, -1, 143) \
    X(KESSIEUL1SPR, -1, -1, 144) \
    X(KESSIEUL2SPR, -1, -1, 145) \
    X(HEART1SPR, -1, -1, 146) \
    X(HEART2SPR, -1, -1, 147)

// The first 41 sounds have the same number in all three episodes. After that a bare number is
// ambiguous: 42 is EARTHPOWSND in Zuvu 2, ANKHSND in Zuvu 3 and nothing in Zuvu 1. place() gets
// the number less one, so WLDWALKSND goes to entry 0, and the -1 of an absent sound becomes -2,
// which is skipped like any negative. A new row, here or in the other lists, needs a name that is
// a valid C++ identifier and new to its list, since it becomes a struct field as well as a string.
#define DORU_SOUNDS(X) \
    X(WLDWALKSND, 1, 1, 1) \
    X(WLDBLOCKSND, 2, 2, 2) \
    X(WLDENTERSND, 3, 3, 3) \
    X(ZUVUWALKSND, 4, 4, 4) \
    X(ZUVUBLOKSND, 5, 5, 5) \
    X(ZUVUJUMPSND, 6, 6, 6) \
    X(ZUVULANDSND, 7, 7, 7) \
    X(ZUVUDIESND, 8, 8, 8) \
    X(GOTBONUSSND, 9, 9, 9) \
    X(GOTITEMSND, 10, 10, 10) \
    X(GOTPARTSND, 11, 11, 11) \
    X(ZUVUFIRESND, 12, 12, 12) \
    X(ZUVUPOGOSND, 13, 13, 13) \
    X(POGOJUMPSND, 14, 14, 14) \
    X(LVLDONESND, 15, 15, 15) \
    X(GAMEOVERSND, 16, 16, 16) \
    X(HISCORESND, 17, 17, 17) \
    X(TELEPORTSND, 18, 18, 18) \
    X(CHUNKSMASHSND, 19, 19, 19) \
    X(GOINDOORSND, 20, 20, 20) \
    X(BUMPHEADSND, 21, 21, 21) \
    X(USEKEYSND, 22, 22, 22) \
    X(CANNONFIRESND, 23, 23, 23) \
    X(SLAMSND, 24, 24, 24) \
    X(CLICKSND, 25, 25, 25) \
    X(CRYSTALSND, 26, 26, 26) \
    X(PLUMMETSND, 27, 27, 27) \
    X(EXTRAMANSND, 28, 28, 28) \
    X(ZIVABUMPSND, 29, 29, 29) \
    X(ZUVUWLK2SND, 30, 30, 30) \
    X(ZIVABOPSND, 31, 31, 31) \
    X(GETCARDSND, 32, 32, 32) \
    X(DOOROPENSND, 33, 33, 33) \
    X(ZIVASCREAMSND, 34, 34, 34) \
    X(ZERUSCREAMSND, 35, 35, 35) \
    X(GUNCLICKSND, 36, 36, 36) \
    X(SHOTHITSND, 37, 37, 37) \
    X(TANKFIRESND, 38, 38, 38) \
    X(DORUSCREAMSND, 39, 39, 39) \
    X(ZUVUSICLESND, 40, 40, 40) \
    X(ZUVUSLEFTSND, 41, 41, 41) \
    X(EARTHPOWSND, -1, 42, -1) \
    X(ANKHSND, -1, -1, 42) \
    X(MEEPSND, -1, -1, 43) \
    X(RAVODURSND, -1, -1, 44) \
    X(FOOTSLAMSND, -1, -1, 45)
// clang-format on

#define DORU_NUMBER(name, one, two, three) int16_t name = -1;
// DORU_NUMBER makes a field of each row and drops the three numbers, so the struct has the
// pictures of all episodes, and code that names one compiles whichever episode is played. A field
// holds -1 until names_of() sets it, and keeps that value if the episode lacks the picture:
// PARTSPIC is 6 in Zuvu 1 and -1 in the others, while SAVEDPIC is 6 in Zuvu 2 alone.
struct DoruPictures {
    DORU_PICTURES(DORU_NUMBER)
};
// These number shapes, not the copies that are drawn. A shape has four copies for positions two
// pixels apart, so shape 20 owns copies 80 to 83. RF_PlaceSprite() takes the shape and finds the
// copy itself; the status box calls DrawSprite() and has to multiply by 4. An absent sprite's -1
// would lead to copies -4 to -1, so code that runs in several episodes must not place a sprite
// that one of them lacks.
struct DoruSprites {
    DORU_SPRITES(DORU_NUMBER)
};
// The value goes to PlaySound() as it is, without the step down by one that SOUND_NAMES needs. A
// sound of one episode only is -1 elsewhere: MEEPSND is 43 in Zuvu 3 and -1 in the other two.
struct DoruSounds {
    DORU_SOUNDS(DORU_NUMBER)
};
#undef DORU_NUMBER

// Holds one episode's numbers and names in both directions: P, S and SND lead from a name to its
// number, the vectors from a number back to its name. Both come from the same row in one step, so
// they agree, and doru_names() hands them out as const. The macros in names_of() spell out the
// members, such as names.P and names.PICTURE_NAMES, so renaming one means changing them too.
struct DoruNames {
    DoruPictures P;
    DoruSprites S;
    DoruSounds SND;
    // Each is as long as the episode's highest number plus one: 18, 18 and 14 pictures, and 119,
    // 134 and 148 sprites. A number that no row used would leave an empty string, because place()
    // grows the table with resize(). The field of an absent picture or sprite is -1 and must not
    // be used as an index.
    std::vector<std::string> PICTURE_NAMES, SPRITE_NAMES;  // by number
    // EXTRAMANSND is sound 28 and so entry 27. Subtract the one only from numbers above 0, as 0
    // and -1 have no entry. There are 41, 42 or 45 entries, by episode.
    std::vector<std::string> SOUND_NAMES;                  // sound n is entry n - 1
};

// The reference leads into a table that is built once and lives until the program ends, so it can
// be kept and needn't be copied. A number outside 1 to 3 gives the names of Zuvu 1 and no error.
const DoruNames &doru_names(int episode);  // 1, 2 or 3

}  // namespace doru
