// Reading a copy file by file, and loading the game from what was read.
#include "shell/library/game_copy.h"

#include <algorithm>
#include <vector>

#include "base/digest.h"
#include "base/text.h"
#include "games/engines.h"
#include "games/releases/owners_list.h"

// Reads the files of a known release into memory as a GameCopy, lets a trial load judge them, and
// weighs the result against the copy it is going to replace. read_game_copy checks sizes and
// digests, then takes in the owner's lists of the source and runs the trial; the two prepare
// methods do the comparison with the destination. A failure is kept in fault and why, and the
// later steps do nothing once fault is set, so a caller looks at fault before using the files.
std::string try_to_load(const FoundGame &game) {
    if (!use_of(game).readable) return "";
    std::string error;
    return load_game_data(game, &error) ? "" : error;
}

// The loaders' messages begin with the file's name.
static std::string damage(const KnownRelease &release, const std::string &error) {
    // "LEVEL03.CK1: expanded to only 5 bytes" becomes "LEVEL03.CK1 is damaged (expanded to only 5
    // bytes)"; the + 2 skips the colon and the space.
    for (const ReleaseFile &file : release.files)
        if (error.starts_with(file.name + ": "))
            return text_format("%s is damaged (%s)", file.name, error.substr(file.name.size() + 2));
    return text_format("it is damaged (%s)", error);
}

static FoundGame in_memory(const GameCopy &copy) {
    FoundGame game;
    game.id = copy.release->id;
    game.version = copy.release->version;
    game.maker_files = copy.files;
    return game;
}

std::string GameCopy::why_not_played() const {
    std::string error;
    // The text is either the loader's error or, when loading worked, the loaded data's own
    // objection.
    const GameDataPtr data = load_game_data(in_memory(*this), &error);
    return data ? data->why_not_played() : error;
}

void GameCopy::keep_lists_of(const ReleaseFiles &replaced) {
    if (fault) return;
    std::map<std::string, std::vector<std::string>> older;  // names by type
    // Lists are grouped because one type may have several files, which are kept or dropped
    // together.
    for (const std::string &name : replaced.names())
        if (is_owners_list(name)) older[owners_list_type(name)].push_back(name);
    for (const auto &[type, names] : older) {
        const auto of_type = [&](const auto &file) { return owners_list_type(file.first) == type; };
        const bool brought = std::ranges::any_of(files, of_type);
        const auto is_brought = [&](const std::string &name) {
            const auto file = files.find(name);
            // An older list that can't be read compares unequal here, so it is not taken for one
            // that this copy already has.
            return file != files.end() && replaced.read(name) == file->second;
        };
        if (std::ranges::all_of(names, is_brought)) continue;
        // The trial load runs only when this copy has a list of that type, and it sees the lists
        // taken over for earlier types.
        const std::string fault_of_new = brought ? why_not_played() : "";
        if (brought && fault_of_new.empty()) continue;

        // The swap is tried on a second copy, so a failed read or a rejected older list leaves the
        // files here untouched.
        GameCopy kept = *this;
        std::erase_if(kept.files, of_type);
        for (const std::string &name : names) {
            std::string error;
            auto bytes = replaced.read(name, &error);
            if (!bytes) {
                fault = GONE;
                why = text_format("cannot open %s (%s)", shown_path(join_path(replaced.place, name)), error);
                return;
            }
            kept.files[name] = std::move(*bytes);
        }
        // If the older list doesn't make the game playable either, the new one stays. Without a
        // new one, the older is taken untried.
        if (brought && !kept.why_not_played().empty()) continue;
        if (brought)
            kept.note = " The older list stays: the game can't be played with the new one (" + fault_of_new + ").";
        *this = std::move(kept);
    }
}

// A copy that lost a text to a bad sector can still be loaded, but fits no list any more.
void GameCopy::prepare_to_replace(const ReleaseFiles &replaced) {
    keep_lists_of(replaced);
    const std::string why_not = fault ? "" : why_not_played();
    if (why_not.empty()) return;
    GameCopy there;
    there.release = release;
    for (const std::string &name : replaced.names()) {
        auto bytes = replaced.read(name);
        // Only an unreadable file of the release stops the comparison; any other one counts as
        // empty.
        if (!bytes && release->file(name)) {  // it may well be good
            fault = GONE;
            why = "cannot open " + shown_path(join_path(replaced.place, name));
            return;
        }
        there.files[name] = std::move(bytes).value_or(Bytes());
    }
    // When neither copy can be played, nothing is lost by replacing, so no fault is set.
    if (!there.why_not_played().empty()) return;
    fault = DAMAGED;
    why = damage(*release, why_not);
}

// A list that can't even be looked at now isn't missing.
void GameCopy::prepare_to_replace_in(const std::string &replaced_folder) {
    if (fault || missing(replaced_folder)) return;
    const auto cannot_open = [this](const std::string &path) {
        fault = GONE;
        why = "cannot open " + shown_path(path);
    };
    const ReleaseFiles replaced(replaced_folder);
    // A folder that can't be listed would look like one without lists.
    if (!can_list(replaced_folder)) return cannot_open(replaced_folder);
    for (const std::string &name : names_in(replaced_folder)) {
        const std::string path = join_path(replaced_folder, name);
        if (!is_owners_list(name) || replaced.has(name)) continue;
        // A list that is on the disk but not in `replaced` stops the copy, unless the name belongs
        // to a folder.
        if (const auto entry = file_entry(path); !entry || !entry->folder) return cannot_open(path);
    }
    prepare_to_replace(replaced);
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
        // The name is noted before the check, so a CHANGED copy tells which file failed.
        copy.file = file.name;
        if (!same) return fail(GameCopy::CHANGED, file.name + " is damaged");
        copy.files[file.name] = std::move(*bytes);
    }

    // The lists join before the trial below, so it judges the game together with them.
    copy.keep_lists_of(files);
    if (copy.fault) return copy;

    const std::string error = trial(in_memory(copy));
    return error.empty() ? copy : fail(GameCopy::DAMAGED, damage(*copy.release, error));
}
