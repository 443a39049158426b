/*
 * Builds the costs in layers: zeros first, then the file's general table, then the table of the
 * one release. Both tables go through the same function, which offers the present cost as the
 * fallback for each kind. An unusable file leaves the zeros and a line in the log.
 */
#include "games/dreams/data/dreams_costs.h"

#include "base/files.h"
#include "base/json.h"
#include "base/log.h"

namespace dreams {

static void take(const Json &table, DrmCosts &costs) {
    // The entries refer to the fields of costs, so assigning to one in the loop below changes the
    // caller's table.
    const struct {
        const char *name;
        int64_t &cost;
    } kinds[] = {{"mmscan", costs.mmscan},       {"mmmove", costs.mmmove},     {"grbyte", costs.grbyte},
                 {"grexp", costs.grexp},         {"sprchunk", costs.sprchunk}, {"sprbyte", costs.sprbyte},
                 {"audiobyte", costs.audiobyte}, {"mapbyte", costs.mapbyte},   {"mapword", costs.mapword},
                 {"mapscan", costs.mapscan},     {"lzhbyte", costs.lzhbyte},   {"vga", costs.vga},
                 {"pitphase", costs.pitphase}};
    if (table.is_object())
        for (const auto &[name, cost] : kinds) cost = json_int(table, name, cost);
}

DrmCosts read_costs(const std::string &path, const std::string &release) {
    DrmCosts costs;
    std::string error;
    const auto text = read_text(path, 1 << 20, &error);
    const auto file = text ? parse_json(*text, &error) : std::nullopt;
    if (!file || !file->is_object()) {
        log_line(path + ": " + (error.empty() ? "no table of costs" : error));
        return costs;
    }
    take(file->value("costs", Json()), costs);
    // This has to come second: with vga 5 in the general table and 7 here, the result is 7.
    if (const Json games = file->value("by_game", Json()); games.is_object()) take(games.value(release, Json()), costs);
    return costs;
}

}  // namespace dreams
