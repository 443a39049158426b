// Releases of a few bytes a file, and a table that knows them: enough for everything that only finds and copies games.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/digest.h"
#include "base/files.h"
#include "games/releases/release_files.h"

using FileSet = std::map<std::string, Bytes>;

struct TinyRelease {
    std::string id, title, version, exe;
    FileSet files;

    // As the table of releases knows it: only the program has a digest.
    KnownRelease known() const {
        KnownRelease release{id, title, version, exe, {}};
        for (const auto &[name, bytes] : files)
            release.files.push_back({name, bytes.size(), name == exe ? sha256(bytes) : ""});
        return release;
    }
    void write_to(const std::string &folder) const {
        for (const auto &[name, bytes] : files) write_file(folder + "/" + name, bytes);
    }
};

inline const TinyRelease TINY_ONE = {"zuvu1",
                                     "Tiny One",
                                     "v1",
                                     "ZUVU1.EXE",
                                     {{"EGAHEAD.CK1", Bytes(30, 1)},
                                      {"LEVEL01.CK1", Bytes(31, 2)},
                                      {"LEVEL02.CK1", Bytes(32, 3)},
                                      {"SOUNDS.CK1", Bytes(33, 4)},
                                      {"ZUVU1.EXE", Bytes(40, 5)}}};
inline const TinyRelease TINY_FOUR = {"zuvu4",
                                      "Tiny Four",
                                      "v4",
                                      "ZUVU4E.EXE",
                                      {{"AUDIO.CK4", Bytes(50, 1)},
                                       {"EGAGRAPH.CK4", Bytes(51, 2)},
                                       {"GAMEMAPS.CK4", Bytes(52, 3)},
                                       {"ZUVU4E.EXE", Bytes(60, 4)}}};
inline const TinyRelease TINY_DREAMS = {
    "vadadir", "Tiny Dreams", "v100", "VADADIR.EXE", {{"AUDIO.KDR", Bytes(70, 1)}, {"VADADIR.EXE", Bytes(71, 2)}}};
inline const TinyRelease TINY_DREAMS_LATER = {
    "vadadir", "Tiny Dreams", "v193", "VADADIR.EXE", {{"VADADIR.AUD", Bytes(70, 1)}, {"VADADIR.EXE", Bytes(72, 3)}}};

// In place of loading them: these few bytes are no real games.
inline std::string no_trial(const FoundGame &) { return ""; }

inline std::shared_ptr<const KnownReleases> tiny_table() {
    auto table = std::make_shared<KnownReleases>();
    for (const TinyRelease &release : {TINY_ONE, TINY_FOUR, TINY_DREAMS, TINY_DREAMS_LATER})
        table->releases.push_back(release.known());
    table->refused = {{"vadadir", "Tiny Dreams CGA", "VADADIR.EXE", 73, crc32_of(Bytes(73, 9))}};
    return table;
}
