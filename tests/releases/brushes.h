// Brushes for large pictures: skies, hills and globes that the sixteen colours shade by mixing dots.
//
//   fade X Y W H COLOURS [over C]      from top to bottom, if need be only where the colour is C
//   hill STEP COLOURS [rough N] X Y …  ground below a curve through the points; every STEP rows the next colour
//   ball X Y R COLOURS [over C]        a globe, from its dark to its lit side
//   oval X Y RX RY INK
//   poly INK X Y …                     what lies between the points
//
// COLOURS is one digit for each. An INK of two digits mixes them like a chess board, four fill a square of 2 x 2 pixels.
#pragma once

#include <string>
#include <vector>

#include "tests/releases/art.h"

// Draws one such line; false when its first word is no brush or something is missing.
bool brush(Drawing &on, const std::vector<std::string> &words);

// Twice or three times as large, with its steps rounded instead of coarse.
Drawing enlarged(const Drawing &small, int times);
