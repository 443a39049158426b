#include "tests/releases/releases.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <set>

#include "base/digest.h"
#include "base/files.h"
#include "base/json.h"
#include "base/text.h"
#include "games/releases/owners_list.h"
#include "tests/releases/build.h"
#include "tests/releases/trial.h"
#include "tests/releases/walk.h"

const std::vector<std::string> MADE_UP_IDS = {"zuvu1", "zuvu2", "zuvu3",      "zuvu4",
                                              "zuvu5", "zuvu6", "vadadir193", "vadadir"};

std::string source_path(const std::string &inside) { return join_path(TG_SOURCE_DIR, inside); }

std::optional<std::string> Source::text(const std::string &name) const {
    const std::string folder = source_path("tests/releases");
    const std::string family = id == "zuvu1" || id == "zuvu2" || id == "zuvu3" ? "shared" : "shared4to6";
    for (const std::string &place : {id, family})
        if (const std::string path = join_path(join_path(folder, place), name); exists(path)) return read_text(path);
    return read_text(join_path(join_path(folder, "shared"), name));
}

std::string Source::need(const std::string &name) {
    if (const auto found = text(name)) return *found;
    errors.push_back(id + ": no text " + name);
    return "";
}

// A renamed copy is told by its files' extensions and sizes, so no level may be as long as another file. What reads a
// level stops where it is complete.
static void tell_levels_apart(std::map<std::string, Bytes> &files) {
    std::set<size_t> sizes;
    for (const auto &[name, bytes] : files)
        if (!name.starts_with("LEVEL")) sizes.insert(bytes.size());
    for (auto &[name, bytes] : files)
        while (name.starts_with("LEVEL") && !sizes.insert(bytes.size()).second) bytes.resize(bytes.size() + 2);
}

const MadeUpParts &made_up_parts(const std::string &id) {
    static std::mutex lock;
    static std::map<std::string, MadeUpParts> made;
    std::lock_guard guard(lock);
    const auto found = made.find(id);
    if (found != made.end()) return found->second;
    const int episode = id.starts_with("zuvu") ? id.back() - '0' : 0;
    MadeUpParts parts = !episode      ? build_dreams(id == "vadadir193")
                        : episode < 4 ? build_doruvidez(episode)
                                      : build_vedezu(episode);
    if (!parts.errors.empty()) {
        std::sort(parts.errors.begin(), parts.errors.end());
        parts.errors.erase(std::unique(parts.errors.begin(), parts.errors.end()), parts.errors.end());
        for (const std::string &error : parts.errors) fprintf(stderr, "%s\n", error.c_str());
        fprintf(stderr, "%s: %zu faults in its texts\n", id.c_str(), parts.errors.size());
        exit(1);
    }
    tell_levels_apart(parts.release.files);
    KnownRelease &known = parts.release.known;
    for (const auto &[name, bytes] : parts.release.files)
        if (!is_owners_list(name)) known.files.push_back({name, bytes.size(), name == known.exe ? sha256(bytes) : ""});
    return made[id] = std::move(parts);
}

const MadeUpRelease &made_up_release(std::string_view id) { return made_up_parts(std::string(id)).release; }

std::string made_up_table() {
    Json releases = Json::array();
    for (const std::string &id : MADE_UP_IDS) {
        const KnownRelease &known = made_up_release(id).known;
        Json files = Json::object();
        for (const ReleaseFile &file : known.files) {
            files[file.name] = {file.size};
            if (!file.sha256.empty()) files[file.name].push_back(file.sha256);
        }
        releases.push_back({{"id", known.id},
                            {"title", known.title},
                            {"version", known.version},
                            {"exe", known.exe},
                            {"files", files}});
        for (const EmbeddedTable &table : known.embedded)
            releases.back()["embedded"][table.name] = {table.at, table.length, table.crc32};
    }
    return write_json({{"releases", releases}});
}

bool write_releases(const std::string &folder, std::string *error) {
    for (const std::string &id : MADE_UP_IDS)
        for (const auto &[name, bytes] : made_up_release(id).files)
            if (!write_file(join_path(join_path(folder, id), name), bytes, error)) return false;
    return write_text(join_path(folder, "releases.json"), made_up_table(), error);
}

std::string walk_report(const std::string &id) {
    const MadeUpParts &parts = made_up_parts(id);
    if (id.starts_with("vadadir")) return standing_still_report(id) + dreams_walk_report(parts);
    if (id >= "zuvu4") return standing_still_report(id) + vedezu_walk_report(parts);
    WalkRules rules;
    rules.pogo = id != "zuvu1";
    if (id == "zuvu2") rules.ride_across = {6};
    if (id == "zuvu3") rules.ride_across = {9}, rules.ride_down = {10};
    std::string report = standing_still_report(id);
    const Level &map = parts.levels.at(80);
    const std::set<int> entrances = walk_map(map, parts.art, ways_on_the_map(id, map));
    for (int number = 1; number <= 16; ++number)
        if (!entrances.count(number)) report += text_format("%s map: no way to level %d\n", id, number);
    for (const auto &[number, level] : parts.levels) {
        if (number > 16) continue;  // maps, and a track for measurements
        const Walk walk = walk_level(level, parts.art, rules);
        const bool ends_itself = id == "zuvu3" && number == 16;  // with the machine
        if (!walk.exit && !ends_itself) report += text_format("%s level %d: no way out\n", id, number);
        if (!walk.traps.empty()) report += text_format("%s level %d: no way on from %s\n", id, number, walk.traps[0]);
        for (const std::string &thing : walk.missed)
            report += text_format("%s level %d: out of reach: %s\n", id, number, thing);

        // A finished level can't be entered again, so what the game is about must lie on the only way out.
        WalkRules around = rules;
        if (id == "zuvu1") around.avoid_kinds = {11, 12, 13, 14};
        if (id == "zuvu2") around.avoid_marks = {7};
        const bool matters = id == "zuvu1"
                                 ? std::set<int>{3, 4, 8, 16}.count(number) > 0
                                 : id == "zuvu2" && std::set<int>{4, 6, 7, 9, 11, 13, 15, 16}.count(number) > 0;
        if (matters && walk_level(level, parts.art, around).exit)
            report += text_format("%s level %d: one can leave without what it is about\n", id, number);
    }
    return report;
}
