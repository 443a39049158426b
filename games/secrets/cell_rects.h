// Cells of a level as rectangles, as the table of secrets holds them.
#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "games/level_cell.h"

using CellRect = std::array<int, 4>;  // column and row of the first cell and of the last one
std::vector<CellRect> rects_of(const std::set<LevelCell> &cells);
std::string runs_of(const std::set<LevelCell> &cells);  // "y5:3-5,9 y7:2"
