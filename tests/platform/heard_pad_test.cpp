// Several pads, of which one is in the player's hands; and one pad that the system shows as two.
#include "platform/heard_pad.h"

#include <gtest/gtest.h>

// Buttons and axes share one range of input numbers, with the axes counted from AXES on.
static constexpr int STICK_X = HeardPad::AXES + AXIS_LEFT_X;

// One report of a pad; a button has the value 1 or 0, a stick -1 to 1.
struct Moment {
    int msec, pad, input;
    float value;
};

// In short: "+A0" pressed on pad 0, "-A0" let go; ">1 0.6" the stick of pad 1.
static std::string told(const std::vector<Event> &out) {
    std::string text;
    for (const Event &event : out) {
        const std::string pad = std::to_string(event.pad);
        text += text.empty() ? "" : ", ";
        // A number is cut after one decimal, not rounded, so 0.52 is told as 0.5; a minus sign
        // takes one place more.
        if (event.type == Event::PAD_MOVE)
            text += ">" + pad + " " + std::to_string(event.value).substr(0, event.value < 0 ? 4 : 3);
        else
            text += (event.type == Event::PAD_PRESS ? "+" : "-") + std::string(1, "AB"[event.button]) + pad;
    }
    return text;
}

static std::string heard_of(const std::vector<Moment> &moments) {
    // Each case starts with pads that have told nothing yet.
    HeardPad pads;
    std::vector<Event> out;
    for (const Moment &one : moments) pads.take(one.pad, one.input, one.value, uint32_t(one.msec), out);
    return told(out);
}

TEST(HeardPad, IsTheOneThatPressedSomethingLast) {
    // When another pad takes over, what the first still holds is let go before the new press is
    // told, so nothing stays down: A on pad 0, then B on pad 1 half a second later, give +A0, -A0,
    // +B1. The same input on the other pad 8 to 40 ms later is an echo and is dropped. A pad known
    // as an echo stays one: in the case with the held direction, its A at 500 is passed over and
    // that of pad 0 at 530 is heard.
    const struct {
        const char *what;
        std::vector<Moment> moments;
        const char *heard;
    } cases[] = {
        {"a stick that trembles beside one that is held",
         {{0, 0, STICK_X, 1}, {300, 1, STICK_X, 0.01f}, {600, 1, STICK_X, -0.01f}, {900, 0, STICK_X, 0}},
         ">0 1.0, >0 0.0"},
        {"another pad is taken", {{0, 0, PAD_A, 1}, {100, 0, PAD_A, 0}, {190, 1, PAD_B, 1}}, "+A0, -A0, +B1"},
        {"while a stick rests to one side, then it trembles on",
         {{0, 0, STICK_X, 0.6f},
          {500, 1, STICK_X, -1},
          {700, 0, STICK_X, 0.61f},
          {900, 1, STICK_X, 0},
          {999, 0, STICK_X, 0.6f}},
         ">0 0.6, >0 0.0, >1 -1.0, >1 0.0"},
        {"while a button is stuck", {{0, 0, PAD_A, 1}, {500, 1, PAD_B, 1}, {600, 1, PAD_B, 0}}, "+A0, -A0, +B1, -B1"},
        {"shown as two, the second behind",
         {{0, 0, PAD_A, 1}, {8, 1, PAD_A, 1}, {90, 0, PAD_A, 0}, {98, 1, PAD_A, 0}},
         "+A0, -A0"},
        {"let go before the second begins",
         {{0, 0, STICK_X, 1}, {25, 0, STICK_X, 0}, {40, 1, STICK_X, 1}, {65, 1, STICK_X, 0}},
         ">0 1.0, >0 0.0"},
        {"all at once", {{0, 0, PAD_A, 1}, {0, 0, PAD_A, 0}, {0, 1, PAD_A, 1}, {0, 1, PAD_A, 0}}, "+A0, -A0"},
        {"the second is first while a direction is held",
         {{0, 0, STICK_X, 0.9f},
          {9, 1, STICK_X, 0.8f},
          {500, 1, PAD_A, 1},
          {530, 0, PAD_A, 1},
          {600, 1, PAD_A, 0},
          {630, 0, PAD_A, 0}},
         ">0 0.9, +A0, -A0"},
        {"its stick shows a little more, later",
         {{0, 0, STICK_X, 0.52f}, {9, 1, STICK_X, 0.48f}, {700, 1, STICK_X, 0.51f}},
         ">0 0.5"},
    };
    for (const auto &c : cases) EXPECT_EQ(heard_of(c.moments), c.heard) << c.what;
}

TEST(HeardPad, LetsGoWhenItIsGoneAndTheNextIsHeardAtOnce) {
    HeardPad pads;
    std::vector<Event> out;
    pads.take(0, PAD_A, 1, 500, out);
    pads.take(0, STICK_X, -1, 500, out);
    // Both the button and the stick of the lost pad are let go, in its name.
    pads.gone(0, out);
    // Ten milliseconds after the same button on pad 0 this would pass for an echo, but pad 0 is
    // gone.
    pads.take(1, PAD_A, 1, 510, out);
    EXPECT_EQ(told(out), "+A0, >0 -1.0, -A0, >0 0.0, +A1");
}

TEST(HeardPad, IsNotOneWhoseStickRestedToOneSideWhenItCame) {
    HeardPad pads;
    std::vector<Event> out;
    // Where the stick stood on arrival is only noted: nothing is told of it.
    pads.rests(1, STICK_X, 0.6f);
    pads.take(0, STICK_X, -1, 500, out);
    // The stick has moved by 0.02 from its rest, which is no press, so pad 0 remains the one that
    // is heard.
    pads.take(1, STICK_X, 0.62f, 900, out);
    EXPECT_EQ(told(out), ">0 -1.0");
}
