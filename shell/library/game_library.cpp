/*
 * Searches each place on a worker of its own and turns the finds into copies, a state and a text
 * for each known game. scan() ends the previous search and starts the new one; each answer passes
 * through take_findings() and take(), which merge all answers so far. judge() words the state from
 * the front copy, so it has to run after the copies change order. Good games then queue for a
 * title picture, and what its worker learns of their copies comes back through
 * put_playable_first().
 */
#include "shell/library/game_library.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "games/engines.h"
#include "platform/system.h"
#include "shell/library/game_export.h"
#include "shell/library/game_import.h"
#include "shell/look/tova_theme.h"
#include "shell/play/vedezu_sounds.h"

std::string GameLibrary::title_of(const std::string &id) {
    const KnownGame *game = known_game(id);
    return game ? game->title : id;
}

GameLibrary::GameLibrary() {
    for (const KnownGame &game : KNOWN_GAMES) games[game.id];
}

GameLibrary::~GameLibrary() {
    // Set before leave_search(), so that a picture in the making can end while the searches are
    // waited for.
    artist->cancel = true;
    leave_search();
    art_worker.leave();
}

// ---- The search

std::vector<std::string> GameLibrary::roots() const {
    // The set folders stay in even when they aren't there, so that search() can report them as
    // away. Those added below must exist and not be listed yet.
    std::vector<std::string> roots = folders;
    const auto add = [&](const std::string &folder) {
        if (is_folder(folder) && std::ranges::find(roots, folder) == roots.end()) roots.push_back(folder);
    };
    add(GameImporter::default_games_root());
    if (system_name() == "Windows") add(WINDOWS_FOLDER);
    if (!portable_dir().empty()) add(join_path(parent_folder(portable_dir()), GameExporter::FOLDER));
    return roots;
}

void GameLibrary::scan() {
    leave_search();
    // What an earlier search found stays until this one finds it, too, or is over.
    if (std::ranges::all_of(games, [](const auto &game) { return game.second.copies.empty(); })) {
        summary_ = "Looking for your games...";
        for (auto &[id, game] : games) game = {GameState::LOOKING, summary_, {}};
        if (changed) changed();
    }
    // An empty folder marks a shop: it never counts as away, and sum_up() names no place for it.
    search("", &GameFinder::scan_steam);
    search("", &GameFinder::scan_gog);
    for (const std::string &folder : roots())
        search(folder, [folder](GameFinder &finder) { return finder.scan_folder(folder); });
}

// Else its drive is away: then what is left of the way there ends where drives come and go.
static bool was_removed(const std::string &folder) {
    // Climbs to the nearest thing that still exists. If D:/old/games is gone but D:/old is there
    // and holds no drives, the folder was removed. The comparison with the parent ends the climb
    // at a root that is missing, too.
    std::string left = folder;
    while (missing(left) && !holds_drives(left) && parent_folder(left) != left) left = parent_folder(left);
    return is_folder(left) && !holds_drives(left);
}

void GameLibrary::search(const std::string &folder, Look look) {
    // The callback keeps this reference: the unique_ptr holds the place still while `places`
    // grows, and leave_search() leaves the worker before it destroys the place.
    Place &place = *places.emplace_back(std::make_unique<Place>());
    place.folder = folder;
    place.finder = make_finder();
    // Work that still runs when its place is gone writes only to the answer and the finder, which
    // it owns jointly.
    auto answer = std::make_shared<Answer>();
    place.worker.start(
        [finder = place.finder, folder, look = std::move(look), answer] {
            answer->away = !folder.empty() && !is_folder(folder) && !was_removed(folder);
            answer->games = look(*finder);
        },
        [this, &place, answer] {
            place.answer = std::move(*answer);
            if (place.answer.away) ShellMessages::note(place.folder + " isn't there");
            for (const UnreadArchive &archive : place.finder->unread)
                ShellMessages::note(archive.path + ": " + archive.why);
            // take() asks scanning() for the end of the search, so this worker must no longer
            // count as busy here.
            take_findings();
        });
}

void GameLibrary::leave_search() {
    // All are told first and then share one deadline, so ten silent places cost PATIENCE once, not
    // ten times.
    for (const auto &place : places) place->finder->cancel = true;
    const int64_t until = clock_usec() + Worker::PATIENCE;
    for (const auto &place : places) place->worker.leave(until);
    places.clear();
    // Kept, it would make take() hold the same folders in the next search for known and ignore
    // their new status.
    brought.clear();
}

bool GameLibrary::scanning() const {
    return std::ranges::any_of(places, [](const auto &place) { return place->worker.busy(); });
}

bool GameLibrary::waits_for(const std::string &folder) const {
    return std::ranges::any_of(places,
                               [&](const auto &place) { return place->folder == folder && place->worker.busy(); });
}

bool GameLibrary::nothing_in(const std::string &folder) const {
    return std::ranges::any_of(places, [&](const auto &place) {
        return place->folder == folder && !place->worker.busy() && place->answer.games.empty() &&
               place->finder->unread.empty();
    });
}

void GameLibrary::take_findings() {
    // Joined anew from all places in their fixed order, so it doesn't matter which worker answered
    // first.
    std::vector<FoundGame> found;
    for (const auto &place : places) std::ranges::copy(place->answer.games, std::back_inserter(found));
    GameFinder::drop_repeats(found);
    take(found);
}

// The first whole copy of a game is the one to play. Should it be damaged after all, the others of its version come
// next, since another release has other saved games. A folder that only looks like the game, say one of saved games,
// tells least and comes last.
static void put_in_order(std::vector<FoundGame> &copies) {
    const auto whole = [](const FoundGame &copy) { return copy.status == FoundGame::OK; };
    const auto known = [](const FoundGame &copy) { return copy.status != FoundGame::UNRECOGNISED; };
    // Each pass keeps the order within its groups. From unrecognised A, whole B of version 2,
    // incomplete C, whole D of version 1 and whole E of version 2 come B C D E A, then B D E C A,
    // and at last B E D C A.
    std::ranges::stable_partition(copies, known);
    std::ranges::stable_partition(copies, whole);
    if (copies.empty() || !whole(copies.front())) return;
    // The version is copied, since the front element may be moved while the partition runs.
    std::ranges::stable_partition(copies, [&, version = copies.front().version](const FoundGame &copy) {
        return whole(copy) && copy.version == version;
    });
}

void GameLibrary::take(const std::vector<FoundGame> &results) {
    std::map<std::string, std::vector<FoundGame>> found;
    for (const FoundGame &copy : results) found[copy.id].push_back(copy);
    // Also true when no search runs: the results then replace what was there.
    const bool over = !scanning();
    int count = 0;
    for (const KnownGame &name : KNOWN_GAMES) {
        LibraryGame &game = games[name.id];
        const std::vector<FoundGame> &copies = found[name.id];
        // Until all places have answered, a playable copy stays, and a game that isn't found may still be. Copies that
        // this search brought before stay with what was learned of them since.
        const bool same =
            !copies.empty() && std::ranges::equal(copies, brought[name.id], {}, &FoundGame::folder, &FoundGame::folder);
        // During a search only a game without a good front copy takes new ones. At its end an
        // empty list counts as well, and judge() makes the game MISSING.
        if (!same && (over || (!game.good() && !copies.empty()))) {
            // `brought` keeps the order as found, because the next answer is compared in that
            // order; game.copies is sorted apart from it.
            game.copies = brought[name.id] = copies;
            put_in_order(game.copies);
            judge(name.id);
            // This keeps a game from being queued twice and drops one that is no longer good.
            std::erase(art_queue, name.id);
            if (make_art && game.good()) art_queue.push_back(name.id);
        }
        count += game.good();
    }
    if (over) brought.clear();
    const std::string before = std::exchange(summary_, sum_up(count));
    if (summary_ != before) ShellMessages::note(summary_);
    if (changed) changed();
    next_art();
}

// Two lines beside the buttons of a window of 1280 x 720: a third one pushes games out of sight. So only the first thing is
// named that keeps games away.
std::string GameLibrary::sum_up(int count) const {
    const auto shortened = [](const std::string &name, float letters) {
        constexpr float LETTER = 6;  // shell pixels
        return TovaTheme::font()->elide_middle(name, 1, letters * LETTER);
    };
    const std::string found = text_format("%d of %d games found.", count, int(KNOWN_GAMES.size()));
    const auto silent = std::ranges::find_if(places, [](const auto &place) { return place->worker.busy(); });
    if (silent != places.end())
        return (count ? found + " Still looking" : "Looking for your games") +
               ((*silent)->folder.empty() ? "" : " in " + shortened(shown_path((*silent)->folder), 36)) + "...";
    if (count == int(KNOWN_GAMES.size())) return found;  // nobody misses what couldn't be searched

    // A count of 0 covers only good copies: damaged or unrecognised ones may be there, and then
    // the text speaks of no playable games.
    const bool none = std::ranges::all_of(games, [](const auto &game) { return game.second.copies.empty(); });
    const std::string so_far = count ? found : none ? "No games found yet." : "No playable games yet.";
    for (const auto &place : places)
        if (place->answer.away)
            return so_far + " " + shortened(shown_path(place->folder), 17) +
                   " isn't there: connect it and start again.";
    for (const auto &place : places)
        for (const UnreadArchive &archive : place->finder->unread)
            return so_far + " " + shortened(file_name(archive.path), 16) + ": " + archive.why + ".";
    return so_far + (none ? " Each tile says what Tovaglider looks for." : "");
}

// Overwrites a STOPPED state and its message, too, so say() has to come after it.
void GameLibrary::judge(const std::string &id) {
    LibraryGame &game = games.at(id);
    if (game.copies.empty()) {
        game.state = GameState::MISSING;
        game.text = ShellMessages::missing("Looks for " + KnownReleases::in_use()->looks_for(id) + ".");
        return;
    }
    const FoundGame &copy = game.copies.front();
    if (!game.good()) {
        game.state = GameState::UNSUPPORTED;
        game.text =
            copy.status == FoundGame::INCOMPLETE
                ? ShellMessages::incomplete(copy.folder, copy.message)
                : ShellMessages::not_run(copy.version.empty() ? copy.title : copy.version, copy.folder, copy.message);
    } else if (!use_of(copy).playable) {
        game.state = GameState::WAITING;
        game.text = copy.why_not_played.empty() ? "Found in " + shown_path(copy.folder) + ", not playable yet"
                                                : copy.why_not_played;
    } else {
        game.state = GameState::READY;
        game.text = "Ready · " + copy.version;
    }
}

void GameLibrary::say(const std::string &id, const std::string &message) {
    games.at(id).state = GameState::STOPPED;
    games.at(id).text = message;
    if (changed) changed();
}

// Folder and version together identify a copy; the others keep their order. `copy` must lie
// outside this list, as it is read while the elements move.
void GameLibrary::prefer(const std::string &id, const FoundGame &copy) {
    std::vector<FoundGame> &copies = games.at(id).copies;
    const auto same = [&](const FoundGame &other) {
        return other.folder == copy.folder && other.version == copy.version;
    };
    std::ranges::stable_partition(copies, same);
    judge(id);
    if (changed) changed();
}

std::vector<FoundGame> GameLibrary::exportable() const {
    std::vector<FoundGame> found;
    for (const auto &[id, game] : games)
        if (!game.copies.empty()) found.push_back(game.copies.front());
    return GameExporter::exportable(found);
}

std::vector<FoundGame> GameLibrary::sound_givers() const {
    // Takes all readable copies, not just the front ones: a game that can't be played yet may
    // still give its sounds.
    std::vector<FoundGame> givers;
    for (const char *id : VedezuSounds::GIVERS)
        for (const FoundGame &copy : game(id).copies)
            if (use_of(copy).readable) givers.push_back(copy);
    return givers;
}

// ---- Title pictures: one after the other, in the tiles' order. A copy's picture also tells whether it can be played

void GameLibrary::put_playable_first(const std::string &id, const Reasons &why_not, const Reasons &damage) {
    // A later search was quicker. The copies that it brought, if any, wait for a look of their own.
    if (!game(id).good() || std::ranges::find(art_queue, id) != art_queue.end()) return;
    std::vector<FoundGame> &copies = games.at(id).copies;
    for (FoundGame &copy : copies)
        if (const auto found = why_not.find(copy.folder); found != why_not.end()) copy.why_not_played = found->second;
    // With A damaged and B fine, B comes to the front and the game is judged by it. With A alone
    // nothing moves, and the damage is reported below.
    std::ranges::stable_partition(
        copies, [&](const FoundGame &copy) { return use_of(copy).playable && !damage.contains(copy.folder); });
    judge(id);
    // It can still be tried: its drive may only have been away.
    if (const auto found = damage.find(copies.front().folder); found != damage.end())
        return say(id, ShellMessages::cant_load(title_of(id), found->second));
    if (changed) changed();
}

void GameLibrary::next_art() {
    if (art_queue.empty() || art_worker.busy()) return;
    const std::string id = art_queue.front();
    // Taken out before the work starts: if the id is in the queue again when the callback runs, a
    // later take() has put it there.
    art_queue.erase(art_queue.begin());
    struct Findings {
        std::optional<Picture> picture;
        Reasons why_not, damage;  // of copies that can't be played, or not even be read
    };
    auto made = std::make_shared<Findings>();
    art_worker.start(
        [artist = artist, copies = game(id).copies, made] {
            // Goes through the whole copies in order until one gives a picture. Those behind it
            // aren't read, so nothing is learned of them.
            for (const FoundGame &copy : copies)
                if (copy.status == FoundGame::OK && !artist->cancel && !made->picture) {
                    std::string why_not, damage;
                    made->picture = artist->make(copy, &why_not, &damage);
                    if (!why_not.empty()) made->why_not[copy.folder] = why_not;
                    if (!damage.empty()) made->damage[copy.folder] = damage;
                }
        },
        [this, id, made] {
            if (made->picture && painted) painted(id, std::move(*made->picture));
            // Reasons can come along with a picture, when the first copy was damaged and the
            // second gave it.
            if (!made->why_not.empty() || !made->damage.empty()) put_playable_first(id, made->why_not, made->damage);
            next_art();
        });
}
