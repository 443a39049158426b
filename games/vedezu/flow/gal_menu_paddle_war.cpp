// Paddle war: Zuvu's paddle below against the computer's above, to 21 points.
#include <algorithm>

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

namespace {
// Plays paddle war on the watch's face. CK_PaddleWar draws the still parts once, then in each
// frame paints ball and paddles and runs _paddle_war_tic for the tics gone by. A tic moves the
// player's paddle, then the computer's paddle or the serve countdown, then the ball. The ball's x
// and y count quarter pixels, so a speed of 3 is three quarters of a pixel a tic, while paddles
// and edges are in whole pixels. A lost ball goes to _score_point, which starts the next
// countdown.
constexpr int PADDLE_LEFT = 78, PADDLE_RIGHT = 219;
constexpr int COMPUTER_ROW = 66, ZUVU_ROW = 135;
constexpr int FACE_LEFT = 78, FACE_RIGHT = 228, FACE_TOP = 62, FACE_BOTTOM = 137;  // where the ball turns or is lost
constexpr int TOP_SPEED = 12, BALL_SIZE = 5;
}  // namespace

// Where the ball meets the paddle decides where it goes; never straight.
void US_PaddleWar::bounce(int paddle) {
    speed_y = -speed_y;
    // On a hit ball_x() lies between paddle - 5 and paddle + 10, so this runs from 0 / 2 - 4 = -4
    // to 15 / 2 - 4 = 3. A ball at paddle + 3 comes out at 0 and gets -1.
    speed_x = (ball_x() + BALL_SIZE - paddle) / 2 - 4;
    if (speed_x == 0) speed_x = -1;
}

// The rows are those of the ball's top edge. Three are enough: at TOP_SPEED the ball moves 12
// quarter pixels a tic, three whole ones, and can't jump over them.
static bool meets(const US_PaddleWar &war, int paddle, int first_row) {
    return war.ball_y() >= first_row && war.ball_y() <= first_row + 2 && war.ball_x() >= paddle - 5 &&
           war.ball_x() <= paddle + 10;
}

void GalMenu::CK_PaddleWar() {
    constexpr int MOST_TICS = 4;  // a frame
    _draw_watch();
    VH_DrawBitmap(130, 48, CK_CHUNKNUM("PIC_PADDLEWAR"));
    for (const int row : {60, 143}) VH_HLine(77, 231, row, us_menu_foregroundColour);
    USL_DrawPaddleWarScore(0, 0);

    US_PaddleWar war;
    uint32_t time = SD_GetTimeCount();
    while (!war.over()) {
        _draw_paddle_war(war);
        VL_Present();
        if (_menu_key() == KEY_ESC) return;
        const uint32_t now = SD_GetTimeCount();
        // After a slow frame at most four tics are made up for and the rest are dropped, so the
        // game slows down and doesn't jump. The score is checked between tics, so play stops at
        // the winning point.
        for (int tics = std::min(int(now - time), MOST_TICS); tics > 0 && !war.over(); --tics) _paddle_war_tic(war);
        time = now;
    }
    USL_CtlDialog(std::string(war.zuvu_score == war.WINNING_SCORE ? CK_STRING("ck_str_paddleWarVictory")
                                                                  : CK_STRING("ck_str_paddleWarDefeat")),
                  std::string(CK_STRING("ck_str_paddleWarPressAKey")));
}

void GalMenu::_paddle_war_tic(US_PaddleWar &war) {
    IN_ControlFrame frame;
    IN_ReadControls(frame);
    if (frame.xDirection == IN_motion_Left || IN_GetKeyState(KEY_LEFT))
        war.zuvu -= war.zuvu > PADDLE_LEFT ? 2 : 0;
    else if (frame.xDirection == IN_motion_Right || IN_GetKeyState(KEY_RIGHT))
        war.zuvu += war.zuvu < PADDLE_RIGHT ? 2 : 0;

    // While a serve is pending the player can already move, but the computer's paddle and the ball
    // stand still.
    if (!war.serve_in) {
        _move_computer(war);
    } else {
        if (--war.serve_in) return;
        // In quarter pixels: 612 / 4 = 153 and 396 / 4 = 99, the middle of the face. The ball then
        // heads for whoever lost the last point.
        war.x = 612, war.y = 396;
        war.speed_x = 1 - US_RndT() % 3;
        war.speed_y = war.zuvu_scored ? -3 : 3;
    }

    const int next_x = (war.x + war.speed_x) / 4, next_y = (war.y + war.speed_y) / 4;
    if (next_x > FACE_RIGHT || next_x < FACE_LEFT) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_PONGWALL"));
        // Turned before x moves, so the ball stays inside the wall: from 912 with speed 4 the next
        // column would be 229, so x goes back to 908.
        war.speed_x = -war.speed_x;
    }
    war.x += war.speed_x;
    // Past the top the point is the player's, past the bottom the computer's.
    if (next_y > FACE_BOTTOM || next_y < FACE_TOP) return _score_point(war, next_y < FACE_TOP);
    war.y += war.speed_y;

    // The direction is part of the test, so a ball still level with the paddle after a bounce
    // isn't turned back again.
    if (war.speed_y < 0 && meets(war, war.computer, COMPUTER_ROW)) {
        war.bounce(war.computer);
        SD_PlaySound(CK_SOUNDNUM("SOUND_COMPPADDLE"));
    } else if (war.speed_y > 0 && meets(war, war.zuvu, ZUVU_ROW - 3)) {
        // Only the player's hits count. The speed must grow before bounce turns its sign, since
        // adding 1 to an upward speed would slow the ball down.
        if (war.speed_y < TOP_SPEED && --war.hits_left == 0) ++war.speed_y, war.hits_left = war.HITS_TO_SPEED_UP;
        war.bounce(war.zuvu);
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUPADDLE"));
    }
}

// Two tics of three, and a little unsteadily, it follows the ball.
void GalMenu::_move_computer(US_PaddleWar &war) {
    if (war.tics++ % 3 == 0) return;
    int aim = war.ball_x();
    // The paddle aims with the point 6 pixels in. With computer at 100 and the ball at 106 the aim
    // is 106 or 107, so the paddle stays or moves one pixel to the right.
    if (aim % 2 == 0) aim += US_RndT() & 1;
    if (war.computer + 6 < aim && war.computer < PADDLE_RIGHT)
        ++war.computer;
    else if (war.computer + 6 > aim && war.computer > PADDLE_LEFT)
        --war.computer;
}

void GalMenu::_score_point(US_PaddleWar &war, bool zuvu) {
    ++(zuvu ? war.zuvu_score : war.computer_score);
    SD_PlaySound(zuvu ? CK_SOUNDNUM("SOUND_ZUVUSCORE") : CK_SOUNDNUM("SOUND_COMPSCORE"));
    USL_DrawPaddleWarScore(war.zuvu_score, war.computer_score);
    war.zuvu_scored = zuvu;
    // Makes the next tics wait. When the countdown reaches 0, _paddle_war_tic puts the ball back
    // in the middle.
    war.serve_in = war.SERVE_DELAY;
    war.hits_left = war.HITS_TO_SPEED_UP;
}

void GalMenu::_draw_paddle_war(US_PaddleWar &war) {
    if (war.drawn_x >= 0) VH_Bar(war.drawn_x, war.drawn_y, BALL_SIZE, BALL_SIZE, us_menu_backgroundColour);
    // -1 says that no ball is on the screen, so the next frame has none to erase.
    war.drawn_x = war.serve_in ? -1 : war.ball_x(), war.drawn_y = war.ball_y();
    if (!war.serve_in)  // sprites stand in even columns
        VH_DrawSprite(war.drawn_x, war.drawn_y, war.ball_x() & 1 ? CK_CHUNKNUM("SPR_BALL1") : CK_CHUNKNUM("SPR_BALL0"));

    const auto paddle = [this](int &drawn, int x, int row) {
        // Wipes the paddle where it was last drawn, so this must come before drawn takes the new
        // column.
        VH_Bar(drawn - 3, row, 16, 3, us_menu_backgroundColour);
        drawn = x;
        VH_DrawSprite(x, row, CK_CHUNKNUM("SPR_PADDLE"));
    };
    paddle(war.drawn_computer, war.computer, COMPUTER_ROW);
    paddle(war.drawn_zuvu, war.zuvu, ZUVU_ROW);
}

void GalMenu::USL_DrawPaddleWarScore(int zuvu, int computer) {
    constexpr int ROW = 52;
    const auto write = [this](std::string_view label, int x, int width, int score) {
        VH_Bar(x, ROW, width, _watch_size(label).h, us_menu_backgroundColour);
        _watch_text(label, x, ROW, us_menu_selectedColour);
        // The gap before the number is x % 8: none for 80, 6 pixels for 182.
        _watch_text(std::to_string(score), x + _watch_size(label).w + x % 8, ROW, us_menu_selectedColour);
    };
    write(CK_STRING("ck_str_paddleWarZuvu"), 80, 42, zuvu);
    write(CK_STRING("ck_str_paddleWarComp"), 182, 50, computer);
}

}  // namespace vedezu
