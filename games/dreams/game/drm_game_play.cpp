// A level's frames: everybody moves, who overlaps meets, the view follows Zuvu, and all is drawn.
#include <algorithm>

#include "games/dreams/game/drm_game.h"

namespace dreams {

// Runs one level frame by frame until playstate changes or a game has been loaded. A frame reads
// the controls, moves the objects, lets overlapping ones meet, scrolls the view, lets objects
// react to their new place, draws, and looks at the keys. Everybody is in one linked list that
// starts with the player, and the flags active and needtoreact carry decisions from one step to
// the next. Contacts need the moved boxes, and reactions need the scrolled view, so the steps
// can't be swapped.
void DrmGame::PlayLoop() {
    button0held = button1held = false;
    const Meanwhile playing(ingame, true);
    // Without this the result of the last level would end the loop before its first frame.
    playstate = notdone;
    plummet = false;
    FixScoreBox();
    shell_level = mapon;
    shell_on_map = mapon == 0;
    shell_in_level = mapon != 0;
    while (playstate == notdone && !loadedgame) _play_frame();
    shell_on_map = shell_in_level = false;
}

void DrmGame::_play_frame() {
    IN_ReadControl(c);
    if (_kl_frame) _kl_frame();
    // This can only clear the flag: once the button is let go, it stays false until other code
    // sets it.
    button0held &= c.button0;
    button1held &= c.button1;
    _run_objects();
    _touch_objects();
    ScrollScreen();
    // This follows ScrollScreen, which asks the score box to react, so that the box is updated in
    // the same frame.
    for (objtype *ob = player; ob; ob = ob->next) {
        const Think react = S(ob->state).reactptr;
        if (!ob->needtoreact || !react) continue;
        // Cleared before the call, so that a reaction may ask for another one in the next frame.
        ob->needtoreact = false;
        (this->*react)(*ob);
    }
    RF_Refresh();
    if (singlestep) {
        controls_read_vbl = vm->vbl_count + 14;  // it is play all the while, no menu
        wait_vbl(14);
        // The wait just made must not count as time that the objects have to catch up with.
        lasttimecount = int32_t(SD_GetTimeCount());
    }
    CheckKeys();
}

// Objects wake when they come near the view. Far from it they are gone, or fall asleep one after the other.
void DrmGame::_run_objects() {
    for (objtype *ob = player; ob; ob = ob->next) {
        // The view is widened by wide_tiles at its sides, not above or below. With originxtile 30
        // and wide_tiles 2, an object whose tileright is 28 wakes, and one at 27 sleeps on.
        if (ob->active == no && ob->tileright >= originxtile - wide_tiles && ob->tiletop <= originytilemax &&
            ob->tileleft <= originxtilemax + wide_tiles && ob->tilebottom >= originytile) {
            ob->active = yes;
            ob->needtoreact = true;
        }
        if (ob->active == no) continue;
        if (!cheat_freezeEnemies || ob == player || ob == scoreobj || ob->obclass == powerobj) StateMachine(*ob);
        // StateMachine may have taken the object off the list or changed its active. Values other
        // than yes and removable keep it awake at any distance.
        if (!ob->listed || (ob->active != yes && ob->active != removable)) continue;
        if (ob->tileright >= inactivateleft && ob->tileleft <= inactivateright && ob->tiletop <= inactivatebottom &&
            ob->tilebottom >= inactivatetop)
            continue;
        if (ob->active == removable) {
            RemoveObj(*ob);
        } else if (US_RndT() < tics) {
            // The random number must be below tics, so a longer frame makes sleep likelier. The
            // object stays in the list and can wake again.
            RF_RemoveSprite(ob->sprite);
            ob->active = no;
        }
    }
}

// Each pair meets once, and both have their say.
void DrmGame::_touch_objects() {
    const auto meet = [this](objtype &ob, objtype &hit) {
        if (const Contact contact = S(ob.state).contactptr) (this->*contact)(ob, hit);
    };
    for (objtype *a = player; a; a = a->next) {
        if (a->active == no) continue;
        for (objtype *b = a->next; b; b = b->next) {
            // Boxes that merely touch don't meet: a right edge at 500 and a left edge at 500 are
            // apart, 501 and 500 overlap.
            if (b->active == no || a->right <= b->left || a->left >= b->right || a->top >= b->bottom ||
                a->bottom <= b->top)
                continue;
            meet(*a, *b);
            meet(*b, *a);
            if (a->obclass == nothing) break;  // it is gone
        }
    }
}

void DrmGame::CalcInactivate() {
    constexpr int INACTIVATEDIST = 10;
    originxtilemax = originxtile + PORTTILESWIDE - 1;
    originytilemax = originytile + PORTTILESHIGH - 1;
    // Held at the map's edge: an origin at tile 4 gives 0, not -6.
    inactivateleft = std::max(originxtile - INACTIVATEDIST, 0);
    inactivateright = originxtilemax + INACTIVATEDIST;
    inactivatetop = std::max(originytile - INACTIVATEDIST, 0);
    inactivatebottom = originytilemax + INACTIVATEDIST;
}

// Who walks off a level's side has won it; who falls off its bottom dies.
void DrmGame::ScrollScreen() {
    constexpr int SCREEN_WIDE = (PORTTILESWIDE - 1) * TILEGLOBAL, SCREEN_HIGH = (PORTTILESHIGH - 1) * TILEGLOBAL;
    if (player->left < originxmin || player->right > originxmax + SCREEN_WIDE) {
        playstate = levelcomplete;
        return;
    }
    // plummet lets a fall kill him once, though he is still below the edge in the next frames.
    // PlayLoop clears it for the next level.
    if (!plummet && player->bottom > originymax + SCREEN_HIGH) {
        godmode = false;
        plummet = true;
        return KillZuvu();
    }
    // How far a position lies outside a band, with its sign: for 100 to 200, 90 gives -10, 150
    // gives 0 and 230 gives 30.
    const auto beyond = [](int at, int low, int high) { return s16(at < low ? at - low : at > high ? at - high : 0); };
    const int x = beyond(player->x, originxglobal + SCROLLWEST, originxglobal + SCROLLEAST);
    const int y = beyond(player->y, originyglobal + SCROLLNORTH, originyglobal + SCROLLSOUTH);
    if (!x && !y) return;
    RF_Scroll(x, y);
    // The limits come from the view's origin, so they have to be worked out anew after RF_Scroll.
    CalcInactivate();
    scoreobj->needtoreact = true;
}

// One life at most, however many points there are at once.
void DrmGame::GivePoints(int points) {
    // Points are taken as an unsigned word, so a negative number would add a large amount.
    gamestate.score = s32(int64_t(gamestate.score) + u16(points));
    if (gamestate.score < gamestate.nextextra) return;
    SD_PlaySound(EXTRAZUVUSND);
    gamestate.lives = s16(gamestate.lives + 1);
    // If the score jumps to 90000 with this at 20000, one life is given and it becomes 40000. The
    // next call gives another life, even for no points.
    gamestate.nextextra = s32(int64_t(gamestate.nextextra) * 2);
}

void DrmGame::_complete_draw_list(ScrollList &list) const {
    const auto slot = [this](const objtype &ob) { return size_t(ob.sprite - spritearray.data()); };
    for (const objtype *ob = player; ob; ob = ob->next)
        if (ob->sprite && ob->stepped) list.stepped.set(slot(*ob));
    if (scoreobj && scoreobj->sprite) list.score_box = int(slot(*scoreobj));
}

FrameNotes DrmGame::frame_notes() {
    FrameNotes notes = DrmObj::frame_notes();
    if (shell_in_level && player) {
        notes.level = shell_level;
        notes.zuvu_x = player->x / double(TILEGLOBAL);
        notes.zuvu_y = player->y / double(TILEGLOBAL);
    }
    return notes;
}

// FNV-1a over words, for scores over two. Beside a saved game's words it has the view and the random numbers' place, but
// neither `needtoreact` nor what follows from an object's box.
uint32_t DrmGame::_kl_state_hash() {
    uint32_t hash = 2166136261u;
    const auto byte = [&hash](int value) { hash = (hash ^ uint8_t(value)) * 16777619u; };
    // Low byte first, then the high one; anything above 16 bits is dropped. So scores are passed
    // twice: 70000 goes in as 4464 and then 1.
    const auto words = [&byte](auto... values) { (..., (byte(values), byte(values >> 8))); };
    for (const objtype *ob = player; ob; ob = ob->next) {
        words(ob->obclass, ob->active, int(ob->needtoclip), ob->nothink, ob->x, ob->y, ob->xdir, ob->ydir);
        words(ob->xmove, ob->ymove, ob->xspeed, ob->yspeed, ob->ticcount, ob->ticadjust, compatdospointer(ob->state));
        words(ob->shapenum, ob->left, ob->top, ob->right, ob->bottom);
        words(ob->hitnorth, ob->hiteast, ob->hitsouth, ob->hitwest, ob->temp1, ob->temp2, ob->temp3, ob->temp4);
    }
    const gametype &game = gamestate;
    words(game.worldx, game.worldy);
    for (const bool done : game.leveldone) byte(done);
    words(game.score, game.score >> 16, game.nextextra, game.nextextra >> 16);
    words(game.flowerpowers, game.dadivobombs, game.bombsthislevel, game.keys, game.mapon, game.lives, game.difficulty);
    words(originxglobal, originyglobal, us_randomIndex);
    return hash;
}

}  // namespace dreams
