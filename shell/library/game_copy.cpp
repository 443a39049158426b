// Reading a copy file by file, and loading the game from what was read.
#include "shell/library/game_copy.h"

#include <set>

#include "base/digest.h"
#include "base/text.h"
#include "games/engines.h"
#include "games/releases/owners_list.h"

std::string try_to_load(const FoundGame &game) {
    if (!use_of(game).readable) return "";
    std::string error;
    return load_game_data(game, &error) ? "" : error;
}

// The loaders' messages begin with the file's name.
static std::string damage(const KnownRelease &release, const std::string &error) {
    for (const ReleaseFile &file : release.files)
        if (error.starts_with(file.name + ": "))
            return text_format("%s is damaged (%s)", file.name, error.substr(file.name.size() + 2));
    return text_format("it is damaged (%s)", error);
}

void GameCopy::keep_lists_of(const ReleaseFiles &replaced) {
    std::set<std::string> brought;
    for (const auto &[name, bytes] : files) brought.insert(owners_list_type(name));
    for (const std::string &name : replaced.names()) {
        if (!is_owners_list(name) || brought.contains(owners_list_type(name))) continue;
        std::string error;
        if (auto bytes = replaced.read(name, &error)) {
            files[name] = std::move(*bytes);
            continue;
        }
        fault = GONE;
        why = text_format("cannot open %s (%s)", shown_path(join_path(replaced.place, name)), error);
    }
}

GameCopy read_game_copy(const FoundGame &game, const KnownReleases &known, const LoadTrial &trial,
                        const std::map<std::string, std::string> &digests) {
    GameCopy copy;
    const auto fail = [&](GameCopy::Fault fault, const std::string &why) {
        copy.fault = fault;
        copy.why = why;
        return copy;
    };
    copy.release = known.find(game.id, game.version);
    if (!copy.release) return fail(GameCopy::GONE, "it is no longer a known release");
    const ReleaseFiles files(game);
    if (files.names().empty()) return fail(GameCopy::GONE, "cannot open " + shown_path(files.place));

    for (const ReleaseFile &file : copy.release->files) {
        auto bytes = files.read(file.name);
        const auto listed = digests.find(file.name);
        const bool same = bytes && bytes->size() == file.size &&
                          (file.sha256.empty() || sha256(*bytes) == file.sha256) &&
                          (listed == digests.end() || sha256(*bytes) == listed->second);
        copy.file = file.name;
        if (!same) return fail(GameCopy::CHANGED, file.name + " is damaged");
        copy.files[file.name] = std::move(*bytes);
    }

    copy.keep_lists_of(files);
    if (copy.fault) return copy;

    FoundGame in_memory;
    in_memory.id = game.id;
    in_memory.version = game.version;
    in_memory.maker_files = copy.files;
    const std::string error = trial(in_memory);
    return error.empty() ? copy : fail(GameCopy::DAMAGED, damage(*copy.release, error));
}
