/*
 * Turns a set of cells into two compact forms, rectangles and a short text. Both start from the
 * same row-by-row list of column stretches; rects_of() then stacks equal stretches of adjoining
 * rows, while runs_of() prints them.
 */
#include "games/secrets/cell_rects.h"

#include <algorithm>
#include <map>
#include <utility>

#include "base/text.h"

// First and last column of each stretch without a gap, row by row.
static auto runs_by_row(const std::set<LevelCell> &cells) {
    std::map<int, std::vector<std::pair<int, int>>> rows;
    for (const auto [x, y] : cells) {  // column by column, from the left
        auto &runs = rows[y];
        // Cells 3, 4 and 6 of a row give 3-3, then 3-4, then a new stretch 6-6, as 4 isn't 6 - 1.
        if (!runs.empty() && runs.back().second == x - 1)
            ++runs.back().second;
        else
            runs.emplace_back(x, x);
    }
    return rows;
}

std::vector<CellRect> rects_of(const std::set<LevelCell> &cells) {
    std::vector<CellRect> rects;
    std::map<std::pair<int, int>, size_t>
        newest;  // rectangle of these columns, which grows while each row repeats them
    for (const auto &[y, runs] : runs_by_row(cells))
        for (const auto &run : runs) {
            const auto above = newest.find(run);
            // The same columns can come back after a gap: with 3-5 in rows 5, 6 and 8, the
            // rectangle ends at 6, which isn't 8 - 1, so row 8 starts another and takes over the
            // entry.
            if (above != newest.end() && rects[above->second][3] == y - 1) {
                rects[above->second][3] = y;
                continue;
            }
            newest[run] = rects.size();
            rects.push_back({run.first, y, run.second, y});
        }
    std::ranges::sort(rects, {}, [](const CellRect &rect) { return std::pair(rect[1], rect[0]); });
    return rects;
}

std::string runs_of(const std::set<LevelCell> &cells) {
    std::vector<std::string> rows;
    for (const auto &[y, runs] : runs_by_row(cells)) {
        std::vector<std::string> columns;
        for (const auto &[first, last] : runs)
            columns.push_back(first == last ? std::to_string(first) : text_format("%d-%d", first, last));
        rows.push_back(text_format("y%d:", y) + join(columns, ","));
    }
    return join(rows, " ");
}
