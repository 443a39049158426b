// Cells of a level as the rectangles that the table of secrets holds, and as a short text.
#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "games/releases/level_cell.h"

using CellRect = std::array<int, 4>;  // column and row of the first cell and of the last one

std::vector<CellRect> rects_of(const std::set<LevelCell> &cells);  // none lies over another; row by row
std::string runs_of(const std::set<LevelCell> &cells);             // "y5:3-5,9 y7:2"
