// What of a level's analysis is worth a mark: hidden floors, the ways into what can't be seen, and what lies there.
#include <set>

#include "games/secrets/dreams_secrets.h"
#include "games/secrets/revealed_secrets.h"
#include "games/secrets/secret_finder.h"

SecretsList::Cells RevealedSecrets::find(const GameContents &contents, const GameLevel &level, int number) {
    SecretsList::Cells cells;
    if (contents.game.family == GameFamily::DREAMS) {
        for (const auto &[cell, trap] : DreamsSecrets(contents).cells(level))
            cells[{cell.x, cell.y}] = trap ? SecretsList::TRAP : SecretsList::SECRET;
        return cells;
    }
    const int w = level.width;
    const auto mark = [&](int cell) { cells[{cell % w, cell / w}] = SecretsList::SECRET; };
    const LevelAnalysis found = SecretFinder::analyse(contents, level, number);
    for (int cell = w; cell < int(found.invisible.size()); ++cell)
        if (found.invisible[size_t(cell)] && found.reach_real[size_t(cell - w)]) mark(cell);
    std::set<int> inside;
    for (const SecretRegion &region : found.regions) {
        if (region.kind == SecretRegion::DENT) continue;  // also where a level is left through its open side
        for (const int cell : region.passages) mark(cell);
        inside.insert(region.cells.begin(), region.cells.end());
    }
    for (const LevelItem &item : found.items)
        if (item.state == LevelItem::SECRET && (inside.contains(item.cell) || inside.contains(item.cell + w)))
            mark(item.cell);
    for (const LevelItem &item : hidden_items(contents, level)) mark(item.cell);
    return cells;
}
