// Level 16 of Zuvu 3: Ravodur's dare, and the Crushing Machine that is built of the map's own tiles.
#include "base/text.h"
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

namespace {
// Plays the talk before the fight, then runs a machine whose arms and feet are tiles rewritten in
// map plane 0. Arms and feet are pobjs that step on their own tic counters and read the tiles
// around them to know when to turn, so the map is part of their state. Shots at sparks and heart
// lead to _wreck, which stops the parts of one type and starts a pobj that blows up their rows.
// _boss_intro zeroes sparksgone, which SparkContact counts up; the end of the second wrecker sets
// LevelDone.
constexpr int EMPTY = 169, SHAFT = 597, STOP_MARK = 471, FLOOR = 430;
constexpr int CLAW[] = {618, 620, 619};       // from the top
constexpr int FOOT[] = {621, 623, 623, 622};  // from the left
constexpr int SPARKS = 6;
}  // namespace

void DoruZuvu3::_boss_intro() {
    // The order ties each entry to its text: the first shows z3.boss.1, the ninth z3.boss.9. An
    // entry put in between shifts the keys of all that follow.
    static constexpr struct {
        bool zuvu;
        int width, height, pause;
    } STEPS[] = {{true, 5, 1, 180},  {true, 12, 1, 180},  {true, 18, 1, 240}, {true, 38, 5, 240}, {true, 38, 5, 240},
                 {true, 31, 2, 180}, {false, 35, 4, 180}, {true, 34, 1, 180}, {false, 38, 3, 240}};
    sparksgone = 0;
    ignore_held_keys();
    PlaySound(SND.RAVODURSND);
    PlaySound(SND.DOOROPENSND);
    WaitEndSound();
    int number = 0;
    for (const auto &step : STEPS) {
        RF_ForceRefresh();
        if (step.zuvu)
            ZuvuWindow(step.width, step.height);
        else
            MortWindow(step.width, step.height);
        // A press during the typing skips the pause too, since || then doesn't reach BossDelay.
        // Either way the rest of the talk is dropped after one more refresh.
        const bool skipped = BossTypeText(doru_text(text_format("z3.boss.%d", ++number))) || BossDelay(step.pause);
        RF_Refresh();
        if (skipped) return;
    }
}

void DoruZuvu3::ZuvuWindow(int width, int height) { _boss_window(width, height, 20); }
void DoruZuvu3::MortWindow(int width, int height) { _boss_window(width, height, 18); }

// The far edges get one more than the size, which leaves width columns and height rows between the
// borders. With height 5 and middle 20, top is 18 and bottom 24.
void DoruZuvu3::_boss_window(int width, int height, int middle) {
    const int left = screencenterx - width / 2, top = middle - height / 2;
    DrawWindow(left, top, left + width + 1, top + height + 1);
}

bool DoruZuvu3::BossTypeText(std::string_view text) {
    for (size_t i = 0; i < text.size(); ++i) {
        Print(text.substr(i, 1));
        WaitVBL(6);
        if (_boss_skipped()) return true;
    }
    return false;
}

// The press that skips a pause doesn't act in the level as well.
bool DoruZuvu3::BossDelay(int vbls) {
    for (; vbls > 0; --vbls) {
        WaitVBL(1);
        if (!_boss_skipped()) continue;
        ctrl2.button1 = ctrl2.button2 = true;
        return true;
    }
    return false;
}

// Enter is what the buttons of pads and touch controls send here.
bool DoruZuvu3::_boss_skipped() {
    const int character = NoBiosKey(1) & 255;
    if (character != CHAR_ESCAPE && character != ' ' && character != CHAR_ENTER && !JoyButton()) return false;
    // Other keys return before this and stay unread.
    ClearKeys();
    return true;
}

void DoruZuvu3::SpawnArm(int x, int y) {
    PObj &arm = _new_machine(POBJ_ARM, Fn::ArmThink, x, y);
    arm.temp[1] = 1;
    arm.temp[3] = 15;
}

// temp: way (1 down), timer, tics a step. Down to the stop mark fast, up to the end of the shaft slowly.
void DoruZuvu3::ArmThink(PObj &pob) {
    pob.temp[2] += tics;
    if (pob.temp[2] < pob.temp[3]) return;
    // The rest is kept, so uneven frames don't slow the arm: with 4 tics a frame and a period of
    // 15 it steps at 16 and starts again from 1.
    pob.temp[2] -= pob.temp[3];
    const auto draw = [&](int shaft, int top, int middle, int bottom) {
        SETTILE(pob.x, pob.y, 0, shaft);
        for (const int side : {-1, 1}) {
            SETTILE(pob.x + side, pob.y, 0, top);
            SETTILE(pob.x + side, pob.y + 1, 0, middle);
            SETTILE(pob.x + side, pob.y + 2, 0, bottom);
        }
    };
    const auto turn = [&](int way, int period) { pob.temp[1] = way, pob.temp[3] = period; };
    // Erases at the old row; the lambda reads pob.y anew at each call, so the last draw uses the
    // new one. On the way up this also takes away the lowest piece of shaft.
    draw(EMPTY, EMPTY, EMPTY, EMPTY);
    if (pob.temp[1] < 0) {
        if (GETTILE(pob.x, pob.y - 1, 0) == SHAFT)
            --pob.y;
        else
            turn(1, 15);
    } else if (GETTILE(pob.x, pob.y + 3, 0) == STOP_MARK) {
        turn(-1, 40);
    } else {
        // Puts back the piece just erased. Without it the shaft would have gaps, and the way up,
        // which goes on as long as SHAFT is above, would end early.
        SETTILE(pob.x, pob.y, 0, SHAFT);
        ++pob.y;
    }
    draw(SHAFT, CLAW[0], CLAW[1], CLAW[2]);
}

void DoruZuvu3::SpawnFoot(int x, int y, int side) {
    PObj &foot = _new_machine(POBJ_FOOT, Fn::FootThink, x, y);
    // The side is also the first way, so a foot with side -1 starts upwards and one with side 1
    // downwards. Later temp[1] changes, temp[3] doesn't.
    foot.temp[1] = foot.temp[3] = side;
}

// temp: way (1 down), timer, side.
void DoruZuvu3::FootThink(PObj &pob) {
    pob.temp[2] += tics;
    if (pob.temp[2] < 35) return;
    pob.temp[2] -= 35;
    // The shaft column is one end of the four tiles: for x = 12 they are 9 to 12 on the negative
    // side, else 12 to 15.
    const int left = pob.temp[3] < 0 ? pob.x - 3 : pob.x;
    for (int i = 0; i < 4; ++i) SETTILE(left + i, pob.y, 0, EMPTY);
    if (pob.temp[1] < 0) {
        if (GETTILE(pob.x, pob.y - 1, 0) == SHAFT)
            --pob.y;
        else
            pob.temp[1] = 1;
    } else if (GETTILE(pob.x, pob.y + 1, 0) == FLOOR) {
        pob.temp[1] = -1;
        PlaySound(SND.FOOTSLAMSND);
        // The way is already up, so FootIdle has just to wait more than 200 tics and give the
        // think back. The first step up takes another 35.
        pob.think = Fn::FootIdle;
        pob.temp[2] = 0;
    } else {
        SETTILE(pob.x, pob.y, 0, SHAFT);
        ++pob.y;
    }
    for (int i = 0; i < 4; ++i) SETTILE(left + i, pob.y, 0, FOOT[i]);
}

void DoruZuvu3::FootIdle(PObj &pob) {
    pob.temp[2] += tics;
    if (pob.temp[2] <= 200) return;
    pob.temp[2] = 0;
    pob.think = Fn::FootThink;
}

void DoruZuvu3::SpawnSpark(int x, int y) { _new_object(sparkobj, x, y, S.SPARK1SPR, Fn::SparkThink, Fn::SparkContact); }
void DoruZuvu3::SpawnHeart(int x, int y) { _new_object(heartobj, x, y, S.SPARK1SPR, Fn::HeartThink, Fn::HeartContact); }
void DoruZuvu3::TouchSpark(Obj &, Obj &) {}
void DoruZuvu3::TouchHeart(Obj &, Obj &) {}
// Four shapes of 8 ticks each from the common clock, so all sparks change together; tick 20 shows
// the third.
void DoruZuvu3::SparkThink() { obon.shapenum = S.SPARK1SPR + (ticks16() >> 3 & 3); }
void DoruZuvu3::HeartThink() { obon.shapenum = S.HEART1SPR + (ticks16() / 24 & 1); }

// Machine parts of that type stop; a wrecker tears them out of the map, row by row from below `y`.
void DoruZuvu3::_wreck(int parts, int wrecker_type, Fn wrecker_think, int y) {
    for (int slot = 0; slot < pobjcount; ++slot)
        if (pobjlist[slot].type == parts) pobjlist[slot].type = POBJ_NOTHING;
    _new_machine(wrecker_type, wrecker_think, 0, y);
}

void DoruZuvu3::SparkContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    ob.obclass = nothing;
    _start_border_flash(POBJ_BORDERFLASH3);
    GivePoints(1000);
    // Equality makes the sixth spark alone start the wrecker. It raises its row before it blows
    // anything up, so 6 means that row 7 goes first.
    if (++sparksgone == SPARKS) _wreck(POBJ_ARM, POBJ_DESTROYARMS, Fn::DestroyArms, 6);
}

void DoruZuvu3::HeartContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    ob.obclass = nothing;
    _start_border_flash(POBJ_BORDERFLASH3);
    GivePoints(1000);
    // The wrecker is a pobj and so outlives the cut of the object list below.
    _wreck(POBJ_FOOT, POBJ_DESTROYMACHINE, Fn::DestroyCrushingMachine, 2);
    numobj = 1;  // everybody but Zuvu is gone
}

void DoruZuvu3::_explode_row(int y, int first, int last) {
    for (int x = first; x <= last; ++x)
        if (GETTILE(x, y, 0) != EMPTY) ExplodeTile(x, y, EMPTY);
}

void DoruZuvu3::DestroyArms(PObj &pob) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 30) return;
    pob.temp[1] -= 30;
    // Rows 7 to 18 go, one each 30 tics, in two strips three tiles wide like an arm.
    if (++pob.y == 19) {
        pob.type = POBJ_NOTHING;
        return;
    }
    _explode_row(pob.y, 5, 7);
    _explode_row(pob.y, 17, 19);
}

void DoruZuvu3::DestroyCrushingMachine(PObj &pob) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 20) return;
    pob.temp[1] -= 20;
    // Rows 3 to 18 explode; 19 to 23 merely pass time, so the level ends 120 tics after the last
    // row.
    if (++pob.y == 24) {
        LevelDone = ex_completed;
        pob.type = POBJ_NOTHING;
    } else if (pob.y < 19) {
        _explode_row(pob.y, 8, 16);
    }
}

}  // namespace doru
