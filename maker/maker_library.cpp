/*
 * Keeps the player's levels as JSON files below the user folder and hands them back as notes,
 * words and trail. Reading starts in object_in, which turns a file into an object; notes_in,
 * trail_in and level_in then take their shares of it. Listing needs the notes alone, so a level
 * with damaged planes can still be listed and first fails when it is opened. Renaming and
 * duplicating load a whole level and save it again, so both pass the checks of load_level and of
 * save. Failures are told in `error`, which saving, loading and deleting clear when they begin.
 */
#include "maker/maker_library.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "maker/level_text.h"
#include "maker/maker_games.h"

static const std::string SUFFIX = std::string(".") + MakerLibrary::EXT;

static std::string folder(const std::string &name) { return join_path(join_path(user_dir(), "maker"), name); }
std::string MakerLibrary::dir_for(const std::string &game) { return folder(game); }
std::string MakerLibrary::shared_dir() { return folder("shared"); }
std::string MakerLibrary::inbox_dir() { return folder("inbox"); }

// ---- What a file says

static std::optional<Json> object_in(const std::string &path, ErrorText why = nullptr) {
    // At most 16 MiB are asked for. Only reading is given `why`, so callers can tell a file that
    // can't be read from one that holds no object: for the latter `why` stays empty.
    const auto text = read_text(path, 16u << 20, why);
    const auto object = text ? parse_json(*text) : std::nullopt;
    return object && object->is_object() ? object : std::nullopt;
}

static LevelNotes notes_in(const Json &object, const std::string &path) {
    const std::string file = file_name(path);
    LevelNotes notes;
    notes.game = json_text(object, "game");
    // Without a name of its own a level is called by its file: "level_5.mkl" has 11 characters,
    // less 4 for the suffix leaves "level_5". The min keeps the subtraction from wrapping when the
    // file's name is shorter than the suffix.
    notes.name = json_name(object, "name", file.substr(0, file.size() - std::min(file.size(), SUFFIX.size())));
    notes.created = json_int(object, "created"), notes.modified = json_int(object, "modified");
    notes.slot = json_number(object, "slot", notes.slot);
    notes.origin = json_name(object, "origin", notes.origin);
    notes.cleared = json_text(object, "cleared");
    return notes;
}

static Trail trail_in(const Json &object) {
    Trail trail;
    const auto points = object.find("trail");
    if (points == object.end() || !points->is_array()) return trail;
    for (const Json &point : *points) {
        if (trail.size() == TRAIL_MAX) break;
        // Points of a wrong form are skipped, not counted towards TRAIL_MAX, and don't spoil the
        // rest of the trail.
        if (!point.is_array() || point.size() != 2 || !point[0].is_number() || !point[1].is_number()) continue;
        const double x = point[0].get<double>(), y = point[1].get<double>();
        // Compared as double, before narrowing to float: 32767 stays and 40000 is dropped, on
        // either side of zero.
        if (std::max(std::abs(x), std::abs(y)) <= MOST_CELLS) trail.push_back({float(x), float(y)});
    }
    return trail;
}

std::vector<SavedLevel> MakerLibrary::list(const std::string &game) {
    std::vector<SavedLevel> levels;
    for (const FileEntry &file : list_folder(dir_for(game))) {
        if (!file.regular || !file.name.ends_with(SUFFIX)) continue;
        const std::string path = join_path(dir_for(game), file.name);
        std::string why;
        const auto object = object_in(path, &why);
        // What can't be read now isn't gone: it stands under its file's name, and opening it says what is wrong.
        const Json said = object ? *object : why.empty() ? Json() : Json::object({{"game", game}});
        // A file that was read but holds no object is a null value here, names no game and so is
        // left out, as is a level of another game.
        if (json_text(said, "game") == game) levels.push_back({notes_in(said, path), path});
    }
    std::ranges::sort(levels, [](const SavedLevel &a, const SavedLevel &b) {
        // Times are whole seconds, so two levels can share one; the path then decides and keeps
        // the order the same at each call.
        return a.modified != b.modified ? a.modified > b.modified : a.path < b.path;
    });
    return levels;
}

std::string MakerLibrary::new_path(const std::string &game) {
    const std::string first = join_path(dir_for(game), text_format("level_%d", int64_t(std::time(nullptr))));
    std::string path = first + SUFFIX;
    // Two levels begun in the same second differ by a number: level_1000.mkl, then
    // level_1000_2.mkl. Nothing is written here, so the path counts as taken only after a save.
    for (int number = 2; exists(path); ++number) path = text_format("%s_%d%s", first, number, SUFFIX);
    return path;
}

// ---- Single files

bool MakerLibrary::save(const std::string &path, const ZuvuLevel &level, const LevelNotes &notes, const Trail &trail) {
    error.clear();
    if (notes.game.empty() || level.plane.empty()) return fail(&error, "no level to save");
    const int64_t now = std::time(nullptr);
    const auto before = object_in(path);
    // The date in the file that is about to be replaced wins over the one in the notes, so saving
    // again doesn't make a level younger. With neither, it was created now.
    int64_t created = before ? json_int(*before, "created") : 0;
    if (created == 0) created = notes.created;

    Json object = {{"tovaglider_maker", FORMAT},
                   {"game", notes.game},
                   {"engine", known_family(level.family).name},
                   {"name", notes.name},
                   {"created", created == 0 ? now : created},
                   {"modified", now},
                   {"slot", notes.slot},
                   {"origin", notes.origin},
                   {"cleared", notes.cleared},
                   {"trail", Json::array()}};
    put_level(object, level);
    // Two decimals keep the file short: 12.3456 becomes 1235 hundredths and is written as 12.35.
    const auto hundredths = [](double value) { return std::round(value * 100) / 100; };
    for (const TrailPoint &point : trail) object["trail"].push_back({hundredths(point.x), hundredths(point.y)});

    std::string why;
    return write_text(path, write_json(object, 1), &why) ||
           fail(&error, text_format("cannot write %s (%s)", path, why));
}

std::optional<MakerLibrary::Loaded> MakerLibrary::load_level(const std::string &path) {
    error.clear();
    const std::string file = file_name(path);
    std::string why;
    const auto object = object_in(path, &why);
    // fail sets `error`; the comma then makes the empty optional the result.
    if (!why.empty()) return fail(&error, text_format("cannot read %s (%s)", file, why)), std::nullopt;
    if (!object || json_int(*object, "tovaglider_maker") != FORMAT || !known_game(json_text(*object, "game")))
        return fail(&error, file + " is not a Zozu Vudov level"), std::nullopt;

    const std::string engine = json_text(*object, "engine");
    const KnownFamily &family = known_family(engine);
    // The family that was looked up must bear the very name in the file. Otherwise level_in is
    // given NONE rather than a family that the file never named.
    LevelInText found = level_in(*object, family.name == engine ? family.family : GameFamily::NONE);
    if (!found.level)
        return fail(&error, found.damaged_plane < 0
                                ? file + ": its size or planes are wrong"
                                : text_format("%s: plane %d is damaged", file, found.damaged_plane)),
               std::nullopt;
    Loaded loaded{std::move(*found.level), notes_in(*object, path), trail_in(*object)};
    // The name is kept twice, in the notes and in the level; the notes decide.
    loaded.level.name = loaded.notes.name;
    return loaded;
}

// Changes the name inside the file, not the file's own. The level is written anew, so its time of
// change moves on while its creation date stays.
bool MakerLibrary::rename(const std::string &path, const std::string &name) {
    auto loaded = load_level(path);
    if (!loaded) return false;
    loaded->notes.name = name;
    return save(path, loaded->level, loaded->notes, loaded->trail);
}

std::string MakerLibrary::duplicate_level(const std::string &path) {
    auto loaded = load_level(path);
    if (!loaded) return "";
    // With 0 here and no file yet at the new path, save dates the copy from now. The fingerprint
    // and the trail go along with it.
    loaded->notes.name += " copy", loaded->notes.created = 0;
    const std::string copy = new_path(loaded->notes.game);
    return save(copy, loaded->level, loaded->notes, loaded->trail) ? copy : "";
}

bool MakerLibrary::delete_level(const std::string &path) {
    error.clear();
    // Made absolute first, since the check below looks two folders up, which a relative path may
    // not show. Only maker/<folder>/<name>.mkl passes; a file directly in maker, or one folder
    // deeper, is refused.
    const std::string whole = absolute_path(path);
    if (!whole.ends_with(SUFFIX) || file_name(parent_folder(parent_folder(whole))) != "maker")
        return fail(&error, "not a Zozu Vudov level");
    return remove_file(whole) || fail(&error, "cannot remove " + file_name(whole));
}
