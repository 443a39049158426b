// The states that objects go through, a row each. By their kind:
//
//     step         nothing happens until the state's time is up; then its move is made once and its think runs once
//     slide        the same, but the move is made again in every tic
//     think        the think runs in every frame, and only a routine ends the state
//     stepthink    like step, and the think runs in every frame as well
//     slidethink   like slide, and so
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

// Gives a routine of DreamsGame the type that the table's fields have, and one with other
// parameters won't compile. The react column uses it too, since a react takes the object alone,
// just as a think does. The base class holds the table, but these routines need a DreamsGame
// behind it, which holds because its own constructor installs them.
#define THINK(name) static_cast<statetype::Think>(&DreamsGame::name)
// For routines that take two objects, the owner of the row and the one it touches. Few rows have
// one: thrown power, Zuvu and the door. Enemies have none here, so what happens when Zuvu meets
// one is decided in ZuvuContact, from his side. His dying rows also leave it out, which keeps him
// from being hit again, and so does the row in which a bonus rises.
#define CONTACT(name) static_cast<statetype::Contact>(&DreamsGame::name)
// One name serves all three columns, because nullptr_t converts to either type of routine. A row
// without a think still lasts its time and goes on: s_zuvuthrow1 and s_zuvuthrow2 pass 4 tics
// each, then s_zuvuthrow3 runs ZuvuThrow after 1 tic and s_zuvuthrow4 holds the pose for 10, so
// the throw leaves his hand 9 tics after it began and he is free after 19. With no react, as in
// s_dadivodie2, the row draws nothing of its own.
static constexpr std::nullptr_t NONE = nullptr;
// Rows are found by the number of their name, so they must stand in the order of state_names.h.
// This value marks the last row, and the static_assert below finds it there: a row too few or too
// many moves it and the build stops. Two rows in the wrong order pass unnoticed. Moves are read by
// kind: s_zuvuwalk1 slides 24 units a tic for 6 tics, 144 in all, while s_broccowalk1 makes a
// single move of 128 when its 7 tics are over. A negative xmove, as in s_frenchythrow3, goes
// backwards.
static constexpr int TICS_AT_ADDRESS_0 = 8292;

// clang-format off
static constexpr States STATES = {{
    // left and right shape, kind, skippable, pushtofloor, tics, xmove, ymove, think, contact, react, next state
    // Score box
    {0, 0, think, false, false, 0, 0, 0, THINK(ScoreThink), NONE, THINK(ScoreReact), no_state},  // s_score
    // Flower power and Dadivo bombs thrown by Zuvu
    {FLOWERPOWER1SPR, FLOWERPOWER1SPR, stepthink, false, false, 10, 0, 0, THINK(ProjectileThink), CONTACT(PowerContact), THINK(PowerReact), s_flowerpower2},  // s_flowerpower1
    {FLOWERPOWER2SPR, FLOWERPOWER2SPR, stepthink, false, false, 10, 0, 0, THINK(ProjectileThink), CONTACT(PowerContact), THINK(PowerReact), s_flowerpower1},  // s_flowerpower2
    {DADIVOBOMB1SPR, DADIVOBOMB1SPR, stepthink, false, false, 5, 0, 0, THINK(ProjectileThink), CONTACT(PowerContact), THINK(PowerReact), s_dadivobomb2},  // s_dadivobomb1
    {DADIVOBOMB3SPR, DADIVOBOMB3SPR, stepthink, false, false, 5, 0, 0, THINK(ProjectileThink), CONTACT(PowerContact), THINK(PowerReact), s_dadivobomb1},  // s_dadivobomb2
    {DADIVOBOOM1SPR, DADIVOBOOM1SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), s_bombexplode2},  // s_bombexplode
    {DADIVOBOOM2SPR, DADIVOBOOM2SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), s_bombexplode3},  // s_bombexplode2
    {DADIVOBOOM1SPR, DADIVOBOOM1SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), s_bombexplode4},  // s_bombexplode3
    {DADIVOBOOM2SPR, DADIVOBOOM2SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), s_bombexplode5},  // s_bombexplode4
    {DADIVOBOOM1SPR, DADIVOBOOM1SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), s_bombexplode6},  // s_bombexplode5
    {DADIVOBOOM2SPR, DADIVOBOOM2SPR, step, false, false, 5, 0, 0, NONE, NONE, THINK(DrawReact), no_state},  // s_bombexplode6
    {FLOWERPOWER1SPR, FLOWERPOWER1SPR, step, false, false, 5, 0, 0, THINK(PowerCount), NONE, THINK(DrawReact), s_powerblink2},  // s_powerblink1
    {-1, -1, step, false, false, 5, 0, 0, THINK(PowerCount), NONE, THINK(DrawReact), s_powerblink1},  // s_powerblink2
    // Zuvu on the world map
    {0, 0, stepthink, false, false, 360, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwave1},  // s_worldzuvu
    {WORLDZUVUWAVE1SPR, WORLDZUVUWAVE1SPR, stepthink, false, false, 20, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwave2},  // s_worldzuvuwave1
    {WORLDZUVUWAVE2SPR, WORLDZUVUWAVE2SPR, stepthink, false, false, 20, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwave3},  // s_worldzuvuwave2
    {WORLDZUVUWAVE1SPR, WORLDZUVUWAVE1SPR, stepthink, false, false, 20, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwave4},  // s_worldzuvuwave3
    {WORLDZUVUWAVE2SPR, WORLDZUVUWAVE2SPR, stepthink, false, false, 20, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwave5},  // s_worldzuvuwave4
    {WORLDZUVUWAVE1SPR, WORLDZUVUWAVE1SPR, stepthink, false, false, 20, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvuwait},  // s_worldzuvuwave5
    {WORLDZUVUD3SPR, WORLDZUVUD3SPR, stepthink, false, false, 400, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvusleep1},  // s_worldzuvuwait
    {WORLDZUVUSLEEP1SPR, WORLDZUVUSLEEP1SPR, stepthink, false, false, 30, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvusleep2},  // s_worldzuvusleep1
    {WORLDZUVUSLEEP2SPR, WORLDZUVUSLEEP2SPR, stepthink, false, false, 90, 0, 0, THINK(ZuvuWorldThink), NONE, THINK(DrawReact), s_worldzuvusleep2},  // s_worldzuvusleep2
    {0, 0, slide, false, false, 4, 16, 16, THINK(ZuvuWorldWalk), NONE, THINK(DrawReact), s_worldwalk},  // s_worldwalk
    // Zuvu in levels
    {ZUVUZEES1SPR, ZUVUZEES1SPR, step, false, false, 30, 0, 0, NONE, NONE, THINK(DrawReact), s_zuvuzee2},  // s_zuvuzee1
    {ZUVUZEES2SPR, ZUVUZEES2SPR, step, false, false, 30, 0, 0, NONE, NONE, THINK(DrawReact), s_zuvuzee3},  // s_zuvuzee2
    {ZUVUZEES3SPR, ZUVUZEES3SPR, step, false, false, 30, 0, 0, NONE, NONE, THINK(DrawReact), s_zuvuzee1},  // s_zuvuzee3
    {ZUVUSTANDLSPR, ZUVUSTANDRSPR, stepthink, false, true, 4, 0, 16, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvustand
    {ZUVULOOKULSPR, ZUVULOOKURSPR, stepthink, false, true, 60, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvupauselook
    {ZUVUYAWN1SPR, ZUVUYAWN1SPR, stepthink, false, true, 40, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuyawn2},  // s_zuvuyawn1
    {ZUVUYAWN2SPR, ZUVUYAWN2SPR, stepthink, false, true, 40, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuyawn3},  // s_zuvuyawn2
    {ZUVUYAWN3SPR, ZUVUYAWN3SPR, stepthink, false, true, 40, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuyawn4},  // s_zuvuyawn3
    {ZUVUYAWN4SPR, ZUVUYAWN4SPR, stepthink, false, true, 40, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvuyawn4
    {ZUVUWAITL2SPR, ZUVUWAITR2SPR, stepthink, false, true, 90, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuwait2},  // s_zuvuwait1
    {ZUVUWAITL1SPR, ZUVUWAITR1SPR, stepthink, false, true, 10, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuwait3},  // s_zuvuwait2
    {ZUVUWAITL2SPR, ZUVUWAITR2SPR, stepthink, false, true, 90, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuwait4},  // s_zuvuwait3
    {ZUVUWAITL1SPR, ZUVUWAITR1SPR, stepthink, false, true, 10, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuwait5},  // s_zuvuwait4
    {ZUVUWAITL2SPR, ZUVUWAITR2SPR, stepthink, false, true, 90, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuwait6},  // s_zuvuwait5
    {ZUVUWAITL3SPR, ZUVUWAITR3SPR, stepthink, false, true, 70, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvuwait6
    {ZUVUSLEEP1SPR, ZUVUSLEEP1SPR, stepthink, false, true, 20, 0, 0, THINK(ZuvuPauseThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvugosleep2},  // s_zuvugosleep1
    {ZUVUSLEEP2SPR, ZUVUSLEEP2SPR, step, false, true, 20, 0, 0, THINK(ZuvuGoSleepThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvusleep1},  // s_zuvugosleep2
    {ZUVUSLEEP3SPR, ZUVUSLEEP3SPR, stepthink, false, true, 120, 0, 0, THINK(ZuvuSleepThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvusleep2},  // s_zuvusleep1
    {ZUVUSLEEP4SPR, ZUVUSLEEP4SPR, stepthink, false, true, 120, 0, 0, THINK(ZuvuSleepThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvusleep1},  // s_zuvusleep2
    {ZUVUGETUPLSPR, ZUVUGETUPRSPR, step, false, true, 15, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvustand},  // s_zuvugetup
    {ZUVUDREAM1SPR, ZUVUDREAM1SPR, step, false, false, 20, 0, 0, NONE, NONE, THINK(ZuvuSimpleReact), s_zuvudie2},  // s_zuvudie1
    {ZUVUDREAM2SPR, ZUVUDREAM2SPR, step, false, false, 20, 0, 0, NONE, NONE, THINK(ZuvuSimpleReact), s_zuvudie3},  // s_zuvudie2
    {ZUVUDREAM3SPR, ZUVUDREAM3SPR, step, false, false, 120, 0, 0, THINK(ZuvuDieThink), NONE, THINK(ZuvuSimpleReact), s_zuvudie3},  // s_zuvudie3
    {ZUVULOOKULSPR, ZUVULOOKURSPR, think, false, true, 0, 0, 0, THINK(ZuvuStandThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvulookup},  // s_zuvulookup
    {ZUVUDUCKLSPR, ZUVUDUCKRSPR, think, false, true, 0, 0, 0, THINK(ZuvuDuckThink), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuduck},  // s_zuvuduck
    {ZUVUDUCKLSPR, ZUVUDUCKRSPR, step, false, false, 0, 0, 0, THINK(ZuvuDropDownThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvujumpup3},  // s_zuvudrop
    {ZUVUSHINNYL1SPR, ZUVUSHINNYR1SPR, think, false, false, 0, 0, 0, THINK(ZuvuPoleThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupole},  // s_zuvupole
    {ZUVUSHINNYL1SPR, ZUVUSHINNYR1SPR, slidethink, false, false, 8, 0, 8, THINK(ZuvuClimbThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuclimb2},  // s_zuvuclimb1
    {ZUVUSHINNYL2SPR, ZUVUSHINNYR2SPR, slidethink, false, false, 8, 0, 8, THINK(ZuvuClimbThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuclimb3},  // s_zuvuclimb2
    {ZUVUSHINNYL3SPR, ZUVUSHINNYR3SPR, slidethink, false, false, 8, 0, 8, THINK(ZuvuClimbThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuclimb1},  // s_zuvuclimb3
    {ZUVUSLIDED1SPR, ZUVUSLIDED1SPR, slide, false, false, 8, 0, 24, THINK(ZuvuDropThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuslide2},  // s_zuvuslide1
    {ZUVUSLIDED2SPR, ZUVUSLIDED2SPR, slide, false, false, 8, 0, 24, THINK(ZuvuDropThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuslide3},  // s_zuvuslide2
    {ZUVUSLIDED3SPR, ZUVUSLIDED3SPR, slide, false, false, 8, 0, 24, THINK(ZuvuDropThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuslide4},  // s_zuvuslide3
    {ZUVUSLIDED4SPR, ZUVUSLIDED4SPR, slide, false, false, 8, 0, 24, THINK(ZuvuDropThink), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvuslide1},  // s_zuvuslide4
    {ZUVUPTHROWL1SPR, ZUVUPTHROWR1SPR, step, false, false, 8, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrow2},  // s_zuvupolethrow1
    {ZUVUPTHROWL2SPR, ZUVUPTHROWR2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrow3},  // s_zuvupolethrow2
    {ZUVUPTHROWL2SPR, ZUVUPTHROWR2SPR, step, false, false, 10, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupole},  // s_zuvupolethrow3
    {ZUVUPLTHROWU1SPR, ZUVUPRTHROWU1SPR, step, false, false, 8, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrowup2},  // s_zuvupolethrowup1
    {ZUVUPLTHROWU2SPR, ZUVUPRTHROWU2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrowup3},  // s_zuvupolethrowup2
    {ZUVUPLTHROWU2SPR, ZUVUPRTHROWU2SPR, step, false, false, 10, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupole},  // s_zuvupolethrowup3
    {ZUVUPLTHROWD1SPR, ZUVUPRTHROWD1SPR, step, false, false, 8, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrowdown2},  // s_zuvupolethrowdown1
    {ZUVUPLTHROWD2SPR, ZUVUPRTHROWD2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupolethrowdown3},  // s_zuvupolethrowdown2
    {ZUVUPLTHROWD2SPR, ZUVUPRTHROWD2SPR, step, false, false, 10, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuSimpleReact), s_zuvupole},  // s_zuvupolethrowdown3
    {ZUVURUNL1SPR, ZUVURUNR1SPR, slidethink, true, true, 6, 24, 0, THINK(ZuvuWalkThink), CONTACT(ZuvuContact), THINK(ZuvuWalkReact), s_zuvuwalk2},  // s_zuvuwalk1
    {ZUVURUNL2SPR, ZUVURUNR2SPR, slidethink, true, true, 6, 24, 0, THINK(ZuvuWalkThink), CONTACT(ZuvuContact), THINK(ZuvuWalkReact), s_zuvuwalk3},  // s_zuvuwalk2
    {ZUVURUNL3SPR, ZUVURUNR3SPR, slidethink, true, true, 6, 24, 0, THINK(ZuvuWalkThink), CONTACT(ZuvuContact), THINK(ZuvuWalkReact), s_zuvuwalk4},  // s_zuvuwalk3
    {ZUVURUNL4SPR, ZUVURUNR4SPR, slidethink, true, true, 6, 24, 0, THINK(ZuvuWalkThink), CONTACT(ZuvuContact), THINK(ZuvuWalkReact), s_zuvuwalk1},  // s_zuvuwalk4
    {ZUVUTHROWL1SPR, ZUVUTHROWR1SPR, step, true, true, 4, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuthrow2},  // s_zuvuthrow1
    {ZUVUTHROWL2SPR, ZUVUTHROWR2SPR, step, false, true, 4, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuthrow3},  // s_zuvuthrow2
    {ZUVUTHROWL3SPR, ZUVUTHROWR3SPR, step, true, true, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuthrow4},  // s_zuvuthrow3
    {ZUVUTHROWL3SPR, ZUVUTHROWR3SPR, step, false, true, 10, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvuthrow4
    {ZUVUTHROWU1SPR, ZUVUTHROWU1SPR, step, false, true, 8, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuthrowup2},  // s_zuvuthrowup1
    {ZUVUTHROWU2SPR, ZUVUTHROWU2SPR, step, true, true, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvuthrowup3},  // s_zuvuthrowup2
    {ZUVUTHROWU2SPR, ZUVUTHROWU2SPR, step, false, true, 10, 0, 0, NONE, CONTACT(ZuvuContact), THINK(ZuvuStandReact), s_zuvustand},  // s_zuvuthrowup3
    {ZUVUJUMPUL1SPR, ZUVUJUMPUR1SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujumpup2},  // s_zuvujumpup1
    {ZUVUJUMPUL2SPR, ZUVUJUMPUR2SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujumpup3},  // s_zuvujumpup2
    {ZUVUJUMPUL1SPR, ZUVUJUMPUR1SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvustand},  // s_zuvujumpup3
    {ZUVUJUMPL1SPR, ZUVUJUMPR1SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujump2},  // s_zuvujump1
    {ZUVUJUMPL2SPR, ZUVUJUMPR2SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujump3},  // s_zuvujump2
    {ZUVUJUMPL3SPR, ZUVUJUMPR3SPR, think, false, false, 0, 0, 0, THINK(ZuvuAirThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvustand},  // s_zuvujump3
    {ZUVUJLTHROWL1SPR, ZUVUJRTHROWR1SPR, stepthink, false, false, 8, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrow2},  // s_zuvuairthrow1
    {ZUVUJLTHROWL2SPR, ZUVUJRTHROWR2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrow3},  // s_zuvuairthrow2
    {ZUVUJLTHROWL2SPR, ZUVUJRTHROWR2SPR, stepthink, false, false, 10, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujumpup3},  // s_zuvuairthrow3
    {ZUVUJLTHROWU1SPR, ZUVUJRTHROWU1SPR, stepthink, false, false, 8, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrowup2},  // s_zuvuairthrowup1
    {ZUVUJLTHROWU2SPR, ZUVUJRTHROWU2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrowup3},  // s_zuvuairthrowup2
    {ZUVUJLTHROWU2SPR, ZUVUJRTHROWU2SPR, stepthink, false, false, 10, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujumpup3},  // s_zuvuairthrowup3
    {ZUVUJLTHROWD1SPR, ZUVUJRTHROWD1SPR, stepthink, false, false, 8, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrowdown2},  // s_zuvuairthrowdown1
    {ZUVUJLTHROWD2SPR, ZUVUJRTHROWD2SPR, step, true, false, 1, 0, 0, THINK(ZuvuThrow), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvuairthrowdown3},  // s_zuvuairthrowdown2
    {ZUVUJLTHROWD2SPR, ZUVUJRTHROWD2SPR, stepthink, false, false, 10, 0, 0, THINK(ProjectileThink), CONTACT(ZuvuContact), THINK(ZuvuAirReact), s_zuvujumpup3},  // s_zuvuairthrowdown3
    // Door
    {DOORSPR, DOORSPR, think, false, false, 0, 0, 0, NONE, CONTACT(DoorContact), THINK(DrawReact), s_door},  // s_door
    {DOORSPR, DOORSPR, slide, false, false, 24, 0, 32, NONE, CONTACT(DoorContact), THINK(DrawReact), no_state},  // s_doorraise
    // Flower transformation: the flower an enemy turns into, the poof into it and the poof back
    {FLOWER1SPR, FLOWER1SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower2},  // s_flower1
    {FLOWER2SPR, FLOWER2SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower3},  // s_flower2
    {FLOWER3SPR, FLOWER3SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower4},  // s_flower3
    {FLOWER4SPR, FLOWER4SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower5},  // s_flower4
    {FLOWER3SPR, FLOWER3SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower6},  // s_flower5
    {FLOWER2SPR, FLOWER2SPR, stepthink, false, false, 20, 0, 0, THINK(FlowerThink), NONE, THINK(DrawReact), s_flower1},  // s_flower6
    {POOF1SPR, POOF1SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_poofto2},  // s_poofto1
    {POOF2SPR, POOF2SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_poofto3},  // s_poofto2
    {POOF3SPR, POOF3SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_poofto4},  // s_poofto3
    {POOF4SPR, POOF4SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), no_state},  // s_poofto4
    {POOF4SPR, POOF4SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_pooffrom2},  // s_pooffrom1
    {POOF3SPR, POOF3SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_pooffrom3},  // s_pooffrom2
    {POOF2SPR, POOF2SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_pooffrom4},  // s_pooffrom3
    {POOF1SPR, POOF1SPR, step, false, false, 20, 0, 0, THINK(ChangeFromFlower), NONE, THINK(DrawReact2), s_pooffrom5},  // s_pooffrom4
    {POOF2SPR, POOF2SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_pooffrom6},  // s_pooffrom5
    {POOF3SPR, POOF3SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), s_pooffrom7},  // s_pooffrom6
    {POOF4SPR, POOF4SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact2), no_state},  // s_pooffrom7
    // Bonus items
    {0, 0, step, false, false, 20, 0, 0, THINK(BonusThink), NONE, THINK(DrawReact2), s_bonus},  // s_bonus
    {0, 0, slide, false, false, 40, 0, 8, NONE, NONE, THINK(DrawReact3), no_state},  // s_bonusrise
    // Broccolash
    {BROCCOLASHRUNL1SPR, BROCCOLASHRUNR1SPR, step, false, true, 7, 128, 0, THINK(BroccoThink), NONE, THINK(WalkReact), s_broccowalk2},  // s_broccowalk1
    {BROCCOLASHRUNL2SPR, BROCCOLASHRUNR2SPR, step, false, true, 7, 128, 0, THINK(BroccoThink), NONE, THINK(WalkReact), s_broccowalk3},  // s_broccowalk2
    {BROCCOLASHRUNL3SPR, BROCCOLASHRUNR3SPR, step, false, true, 7, 128, 0, THINK(BroccoThink), NONE, THINK(WalkReact), s_broccowalk4},  // s_broccowalk3
    {BROCCOLASHRUNL4SPR, BROCCOLASHRUNR4SPR, step, false, true, 7, 128, 0, THINK(BroccoThink), NONE, THINK(WalkReact), s_broccowalk1},  // s_broccowalk4
    {BROCCOLASHSMASHL1SPR, BROCCOLASHSMASHR1SPR, step, true, false, 3, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash2},  // s_broccosmash1
    {BROCCOLASHSMASHL2SPR, BROCCOLASHSMASHR2SPR, step, true, false, 3, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash3},  // s_broccosmash2
    {BROCCOLASHSMASHL3SPR, BROCCOLASHSMASHR3SPR, step, true, false, 3, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash4},  // s_broccosmash3
    {BROCCOLASHSMASHL4SPR, BROCCOLASHSMASHR4SPR, step, false, false, 7, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash5},  // s_broccosmash4
    {BROCCOLASHSMASHL3SPR, BROCCOLASHSMASHR3SPR, step, true, false, 6, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash6},  // s_broccosmash5
    {BROCCOLASHSMASHL2SPR, BROCCOLASHSMASHR2SPR, step, true, false, 6, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash7},  // s_broccosmash6
    {BROCCOLASHSMASHL1SPR, BROCCOLASHSMASHR1SPR, step, true, false, 6, 0, 0, NONE, NONE, THINK(DrawReact), s_broccosmash8},  // s_broccosmash7
    {BROCCOLASHRUNL1SPR, BROCCOLASHRUNR1SPR, step, true, false, 6, 0, 0, THINK(BroccoGetUp), NONE, THINK(DrawReact), s_broccosmash9},  // s_broccosmash8
    {BROCCOLASHRUNL1SPR, BROCCOLASHRUNR1SPR, step, true, false, 6, 128, 0, NONE, NONE, THINK(WalkReact), s_broccowalk1},  // s_broccosmash9
    // Tomatooth
    {TOMATOOTHL1SPR, TOMATOOTHR1SPR, stepthink, false, false, 20, 0, 0, THINK(TomatBounceThink), NONE, THINK(TomatReact), s_tomatbounce2},  // s_tomatbounce
    {TOMATOOTHL2SPR, TOMATOOTHR2SPR, stepthink, false, false, 20, 0, 0, THINK(TomatBounceThink), NONE, THINK(TomatReact), s_tomatbounce},  // s_tomatbounce2
    // Carrot
    {CARROTRUNL1SPR, CARROTRUNR1SPR, step, false, true, 5, 128, 0, NONE, NONE, THINK(CarrotReact), s_carrotwalk2},  // s_carrotwalk1
    {CARROTRUNL2SPR, CARROTRUNR2SPR, step, false, true, 5, 128, 0, NONE, NONE, THINK(CarrotReact), s_carrotwalk3},  // s_carrotwalk2
    {CARROTRUNL3SPR, CARROTRUNR3SPR, step, false, true, 5, 128, 0, NONE, NONE, THINK(CarrotReact), s_carrotwalk4},  // s_carrotwalk3
    {CARROTRUNL4SPR, CARROTRUNR4SPR, step, false, true, 5, 128, 0, NONE, NONE, THINK(CarrotReact), s_carrotwalk1},  // s_carrotwalk4
    {CARROTLEAPL1SPR, CARROTLEAPR1SPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(CarrotAirReact), no_state},  // s_carrotleap
    // Asparagus
    {ASPARAGUSRUNL1SPR, ASPARAGUSRUNR1SPR, step, true, true, 3, 100, 0, NONE, NONE, THINK(WalkReact), s_asparwalk2},  // s_asparwalk1
    {ASPARAGUSRUNL2SPR, ASPARAGUSRUNR2SPR, step, false, true, 3, 100, 0, NONE, NONE, THINK(WalkReact), s_asparwalk3},  // s_asparwalk2
    {ASPARAGUSRUNL3SPR, ASPARAGUSRUNR3SPR, step, true, true, 3, 100, 0, NONE, NONE, THINK(WalkReact), s_asparwalk4},  // s_asparwalk3
    {ASPARAGUSRUNL4SPR, ASPARAGUSRUNR4SPR, step, false, true, 3, 100, 0, NONE, NONE, THINK(WalkReact), s_asparwalk1},  // s_asparwalk4
    // Grape
    {GRAPEONVINESPR, GRAPEONVINESPR, think, false, false, 0, 0, 0, THINK(GrapeThink), NONE, THINK(DrawReact), no_state},  // s_grapewait
    {GRAPEFALLINGSPR, GRAPEFALLINGSPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(GrapeFallReact), no_state},  // s_grapefall
    {GRAPEONVINESPR, GRAPEONVINESPR, step, false, false, 30, 0, 0, NONE, NONE, THINK(DrawReact), s_graperise},  // s_grapesit
    {GRAPEONVINESPR, GRAPEONVINESPR, slide, false, false, 0, 0, -16, NONE, NONE, THINK(GrapeRiseReact), no_state},  // s_graperise
    // Tater trooper
    {TATERTROOPWALKL1SPR, TATERTROOPWALKR1SPR, step, false, true, 10, 128, 0, THINK(TaterThink), NONE, THINK(WalkReact), s_taterwalk2},  // s_taterwalk1
    {TATERTROOPWALKL2SPR, TATERTROOPWALKR2SPR, step, false, true, 10, 128, 0, THINK(TaterThink), NONE, THINK(WalkReact), s_taterwalk3},  // s_taterwalk2
    {TATERTROOPWALKL3SPR, TATERTROOPWALKR3SPR, step, false, true, 10, 128, 0, THINK(TaterThink), NONE, THINK(WalkReact), s_taterwalk4},  // s_taterwalk3
    {TATERTROOPWALKL4SPR, TATERTROOPWALKR4SPR, step, false, true, 10, 128, 0, THINK(TaterThink), NONE, THINK(WalkReact), s_taterwalk1},  // s_taterwalk4
    {TATERTROOPLUNGEL1SPR, TATERTROOPLUNGER1SPR, step, false, false, 12, 0, 0, NONE, NONE, THINK(BackupReact), s_taterattack2},  // s_taterattack1
    {TATERTROOPLUNGEL2SPR, TATERTROOPLUNGER2SPR, step, false, false, 20, 0, 0, NONE, NONE, THINK(DrawReact), s_taterattack3},  // s_taterattack2
    {TATERTROOPLUNGEL1SPR, TATERTROOPLUNGER1SPR, step, false, false, 8, 0, 0, NONE, NONE, THINK(DrawReact), s_taterwalk1},  // s_taterattack3
    // Cart
    {CANTCARTL1SPR, CANTCARTL1SPR, slide, true, false, 5, 32, 0, NONE, NONE, THINK(CartReact), s_cartroll2},  // s_cartroll1
    {CANTCARTL2SPR, CANTCARTL2SPR, slide, true, false, 5, 32, 0, NONE, NONE, THINK(CartReact), s_cartroll1},  // s_cartroll2
    // Frenchy
    {FRENCHYRUNL1SPR, FRENCHYRUNR1SPR, step, false, true, 10, 128, 0, THINK(FrenchyThink), NONE, THINK(WalkReact), s_frenchywalk2},  // s_frenchywalk1
    {FRENCHYRUNL2SPR, FRENCHYRUNR2SPR, step, false, true, 10, 128, 0, THINK(FrenchyThink), NONE, THINK(WalkReact), s_frenchywalk3},  // s_frenchywalk2
    {FRENCHYRUNL3SPR, FRENCHYRUNR3SPR, step, false, true, 10, 128, 0, THINK(FrenchyThink), NONE, THINK(WalkReact), s_frenchywalk4},  // s_frenchywalk3
    {FRENCHYRUNL4SPR, FRENCHYRUNR4SPR, step, false, true, 10, 128, 0, THINK(FrenchyThink), NONE, THINK(WalkReact), s_frenchywalk1},  // s_frenchywalk4
    {FRENCHYRUNL1SPR, FRENCHYRUNR1SPR, step, true, true, 5, 128, 0, THINK(FrenchyRunThink), NONE, THINK(WalkReact), s_frenchyrun2},  // s_frenchyrun1
    {FRENCHYRUNL2SPR, FRENCHYRUNR2SPR, step, true, true, 5, 128, 0, THINK(FrenchyRunThink), NONE, THINK(WalkReact), s_frenchyrun3},  // s_frenchyrun2
    {FRENCHYRUNL3SPR, FRENCHYRUNR3SPR, step, true, true, 5, 128, 0, THINK(FrenchyRunThink), NONE, THINK(WalkReact), s_frenchyrun4},  // s_frenchyrun3
    {FRENCHYRUNL4SPR, FRENCHYRUNR4SPR, step, true, true, 5, 128, 0, THINK(FrenchyRunThink), NONE, THINK(WalkReact), s_frenchyrun1},  // s_frenchyrun4
    {FRENCHYTHROWL1SPR, FRENCHYTHROWR1SPR, step, false, false, 10, 0, 0, NONE, NONE, THINK(DrawReact), s_frenchythrow2},  // s_frenchythrow1
    {FRENCHYTHROWL2SPR, FRENCHYTHROWR2SPR, step, false, false, 1, 0, 0, THINK(FrenchyThrow), NONE, THINK(DrawReact), s_frenchythrow3},  // s_frenchythrow2
    {FRENCHYTHROWL2SPR, FRENCHYTHROWR2SPR, step, false, false, 10, -128, 0, NONE, NONE, THINK(DrawReact), s_frenchywalk1},  // s_frenchythrow3
    {FRENCHFRY1SPR, FRENCHFRY1SPR, stepthink, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_fry2},  // s_fry1
    {FRENCHFRY2SPR, FRENCHFRY2SPR, stepthink, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_fry1},  // s_fry2
    // Melon
    {MELONLIPSL1SPR, MELONLIPSR1SPR, step, false, false, 200, 0, 0, NONE, NONE, THINK(DrawReact), s_melonsidespit},  // s_melonside
    {MELONLIPSL2SPR, MELONLIPSR2SPR, step, false, false, 6, 0, 0, THINK(MelonSpitThink), NONE, THINK(DrawReact), s_melonsidespit2},  // s_melonsidespit
    {MELONLIPSL2SPR, MELONLIPSR2SPR, step, false, false, 6, 0, 0, NONE, NONE, THINK(DrawReact), s_melonside},  // s_melonsidespit2
    {MELONLIPSD1SPR, MELONLIPSD1SPR, step, false, false, 200, 0, 0, NONE, NONE, THINK(DrawReact), s_melondownspit},  // s_melondown
    {MELONLIPSD2SPR, MELONLIPSD2SPR, step, false, false, 6, 0, 0, THINK(MelonSpitThink), NONE, THINK(DrawReact), s_melondownspit2},  // s_melondownspit
    {MELONLIPSD2SPR, MELONLIPSD2SPR, step, false, false, 6, 0, 0, NONE, NONE, THINK(DrawReact), s_melondown},  // s_melondownspit2
    {MELONSEEDL1SPR, MELONSEEDR1SPR, think, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_melonseed2},  // s_melonseed1
    {MELONSEEDL2SPR, MELONSEEDR2SPR, think, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_melonseed1},  // s_melonseed2
    {MELONSEEDD1SPR, MELONSEEDD1SPR, stepthink, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_melonseedd2},  // s_melonseedd1
    {MELONSEEDD2SPR, MELONSEEDD2SPR, stepthink, false, false, 4, 0, 0, THINK(ProjectileThink), NONE, THINK(ProjectileReact), s_melonseedd1},  // s_melonseedd2
    // Squasher
    {SQUASHERWALKL1SPR, SQUASHERWALKR1SPR, step, false, true, 10, 128, 0, THINK(SquasherThink), NONE, THINK(WalkReact), s_squasherwalk2},  // s_squasherwalk1
    {SQUASHERWALKL2SPR, SQUASHERWALKR2SPR, step, false, true, 10, 128, 0, THINK(SquasherThink), NONE, THINK(WalkReact), s_squasherwalk1},  // s_squasherwalk2
    {SQUASHERJUMPL1SPR, SQUASHERJUMPR1SPR, stepthink, false, false, 20, 0, 0, THINK(ProjectileThink), NONE, THINK(SquasherJumpReact), s_squasherjump2},  // s_squasherjump1
    {SQUASHERJUMPL2SPR, SQUASHERJUMPR2SPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(SquasherJumpReact), no_state},  // s_squasherjump2
    {SQUASHERJUMPL2SPR, SQUASHERJUMPR2SPR, step, false, false, 10, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact), s_squasherwalk1},  // s_squasherwait
    // Apel
    {APELWALKL1SPR, APELWALKR1SPR, step, false, true, 10, 128, 0, THINK(ApelThink), NONE, THINK(WalkReact), s_apelwalk2},  // s_apelwalk1
    {APELWALKL2SPR, APELWALKR2SPR, step, false, true, 10, 128, 0, THINK(ApelThink), NONE, THINK(WalkReact), s_apelwalk3},  // s_apelwalk2
    {APELWALKL3SPR, APELWALKR3SPR, step, false, true, 10, 128, 0, THINK(ApelThink), NONE, THINK(WalkReact), s_apelwalk1},  // s_apelwalk3
    {APELSHINNY1SPR, APELSHINNY1SPR, slide, false, false, 6, 0, -16, THINK(ApelClimbThink), NONE, THINK(ApelClimbReact), s_apelclimb2},  // s_apelclimb1
    {APELSHINNY2SPR, APELSHINNY2SPR, slide, false, false, 6, 0, -16, THINK(ApelClimbThink), NONE, THINK(ApelClimbReact), s_apelclimb1},  // s_apelclimb2
    {APELSLIDE1SPR, APELSLIDE1SPR, slide, false, false, 6, 0, 16, THINK(ApelSlideThink), NONE, THINK(ApelFallReact), s_apelslide2},  // s_apelslide1
    {APELSLIDE2SPR, APELSLIDE2SPR, slide, false, false, 6, 0, 16, THINK(ApelSlideThink), NONE, THINK(ApelFallReact), s_apelslide3},  // s_apelslide2
    {APELSLIDE3SPR, APELSLIDE3SPR, slide, false, false, 6, 0, 16, THINK(ApelSlideThink), NONE, THINK(ApelFallReact), s_apelslide4},  // s_apelslide3
    {APELSLIDE4SPR, APELSLIDE4SPR, slide, false, false, 6, 0, 16, THINK(ApelSlideThink), NONE, THINK(ApelFallReact), s_apelslide1},  // s_apelslide4
    {APELWALKL1SPR, APELWALKR1SPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(ApelFallReact), no_state},  // s_apelfall
    // Pea brain
    {PEABRAINWALKL1SPR, PEABRAINWALKR1SPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(PeaFlyReact), no_state},  // s_peabrainfly
    {PEABRAINWALKL1SPR, PEABRAINWALKR1SPR, step, false, true, 10, 128, 0, THINK(PeaBrainThink), NONE, THINK(WalkReact), s_peabrainwalk2},  // s_peabrainwalk1
    {PEABRAINWALKL2SPR, PEABRAINWALKR2SPR, step, false, true, 10, 128, 0, THINK(PeaBrainThink), NONE, THINK(WalkReact), s_peabrainwalk3},  // s_peabrainwalk2
    {PEABRAINWALKL3SPR, PEABRAINWALKR3SPR, step, false, true, 10, 128, 0, THINK(PeaBrainThink), NONE, THINK(WalkReact), s_peabrainwalk4},  // s_peabrainwalk3
    {PEABRAINWALKL4SPR, PEABRAINWALKR4SPR, step, false, true, 10, 128, 0, THINK(PeaBrainThink), NONE, THINK(WalkReact), s_peabrainwalk1},  // s_peabrainwalk4
    {PEAPODRUNL1SPR, PEAPODRUNR1SPR, step, false, true, 10, 128, 0, THINK(PeaPodThink), NONE, THINK(WalkReact), s_peapodwalk2},  // s_peapodwalk1
    {PEAPODRUNL2SPR, PEAPODRUNR2SPR, step, false, true, 10, 128, 0, THINK(PeaPodThink), NONE, THINK(WalkReact), s_peapodwalk3},  // s_peapodwalk2
    {PEAPODRUNL3SPR, PEAPODRUNR3SPR, step, false, true, 10, 128, 0, THINK(PeaPodThink), NONE, THINK(WalkReact), s_peapodwalk4},  // s_peapodwalk3
    {PEAPODRUNL4SPR, PEAPODRUNR4SPR, step, false, true, 10, 128, 0, THINK(PeaPodThink), NONE, THINK(WalkReact), s_peapodwalk1},  // s_peapodwalk4
    {PEAPODSPITLSPR, PEAPODSPITRSPR, step, false, true, 30, 0, 0, THINK(SpitPeaBrain), NONE, THINK(DrawReact), s_peapodspit2},  // s_peapodspit1
    {PEAPODSPITLSPR, PEAPODSPITRSPR, step, false, true, 30, 0, 0, NONE, NONE, THINK(DrawReact), s_peapodwalk1},  // s_peapodspit2
    // Duravi Zirid
    {DADIVOWALKL1SPR, DADIVOWALKR1SPR, step, false, true, 10, 128, 0, THINK(DadivoThink), NONE, THINK(DadivoGroundReact), s_dadivowalk2},  // s_dadivowalk1
    {DADIVOWALKL2SPR, DADIVOWALKR2SPR, step, false, true, 10, 128, 0, THINK(DadivoThink), NONE, THINK(DadivoGroundReact), s_dadivowalk3},  // s_dadivowalk2
    {DADIVOWALKL3SPR, DADIVOWALKR3SPR, step, false, true, 10, 128, 0, THINK(DadivoThink), NONE, THINK(DadivoGroundReact), s_dadivowalk4},  // s_dadivowalk3
    {DADIVOWALKL4SPR, DADIVOWALKR4SPR, step, false, true, 10, 128, 0, THINK(DadivoThink), NONE, THINK(DadivoGroundReact), s_dadivowalk1},  // s_dadivowalk4
    {DADIVOJUMPSPR, DADIVOJUMPSPR, think, false, false, 0, 0, 0, THINK(ProjectileThink), NONE, THINK(DadivoAirReact), no_state},  // s_dadivojump
    {DADIVOJUMPSPR, DADIVOJUMPSPR, step, false, false, 4, 0, 0, THINK(FragThink), NONE, THINK(DrawReact), s_dadivodie},  // s_dadivodie
    {0, 0, step, false, false, 4, 0, 0, THINK(FragThink), NONE, NONE, s_dadivodie2},  // s_dadivodie2
    {0, 0, step, false, false, 250, 0, 0, THINK(FinishThink), NONE, NONE, no_state},  // s_dadivodie3
    {DADIVOBOOM1SPR, DADIVOBOOM1SPR, step, false, false, 20, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), s_deathboom2},  // s_deathboom1
    {DADIVOBOOM2SPR, DADIVOBOOM2SPR, step, false, false, 20, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), s_deathboom3},  // s_deathboom2
    {POOF1SPR, POOF1SPR, step, false, false, 40, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), s_deathboom4},  // s_deathboom3
    {POOF2SPR, POOF2SPR, step, false, false, 30, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), s_deathboom5},  // s_deathboom4
    {POOF3SPR, POOF3SPR, step, false, false, 30, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), s_deathboom6},  // s_deathboom5
    {POOF4SPR, POOF4SPR, step, false, false, 30, 0, 0, THINK(ProjectileThink), NONE, THINK(DrawReact3), no_state},  // s_deathboom6
    // Without a state: the DOS program read this much at address 0
    {0, 0, step, true, true, TICS_AT_ADDRESS_0, 0, 0, NONE, NONE, NONE, no_state},
}};
// clang-format on
static_assert(STATES[no_state].tictime == TICS_AT_ADDRESS_0, "a name of state_names.h has no row here");

// The base is built first and takes over release, which is empty from then on; the table goes in
// afterwards. So nothing in the constructor of DrmGame can rely on these states, and no object may
// be given one before this body has run.
DreamsGame::DreamsGame(std::shared_ptr<const DreamsData> release) : DrmGame(std::move(release)) { states = STATES; }

}  // namespace dreams
