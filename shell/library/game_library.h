// The games on this machine: the search for them, the copies of each, what can be said about them, and their title
// pictures. It knows no page: whoever shows it listens to `changed` and `painted`.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/picture.h"
#include "base/worker.h"
#include "games/releases/release_files.h"
#include "shell/library/game_finder.h"
#include "shell/library/title_art.h"

enum class GameState {
    LOOKING,      // the search isn't over, or hasn't begun: then there is no text
    MISSING,      // no copy was found
    UNSUPPORTED,  // only copies that can't be read
    WAITING,      // a good copy of a game that can't be played yet
    READY,
    STOPPED,  // it didn't start, or ended with an error
};

struct LibraryGame {
    GameState state = GameState::LOOKING;
    std::string text;               // the same in words, for the player
    std::vector<FoundGame> copies;  // in the order in which to try them
    bool good() const { return !copies.empty() && copies.front().status == FoundGame::OK; }
    bool playable() const { return good() && (state == GameState::READY || state == GameState::STOPPED); }
};

class GameLibrary {
public:
    static constexpr const char *WINDOWS_FOLDER = "C:/GAMES";  // where DOS games lie there by custom; searched, too
    static std::string title_of(const std::string &id);

    GameLibrary();
    ~GameLibrary();  // tells its work to end, so that leaving never waits for a search or a picture

    // Set before the first search.
    bool make_art = true;
    std::vector<std::string> folders;  // searched besides the shops' and the program's own
    std::function<std::shared_ptr<GameFinder>()> make_finder = [] { return std::make_shared<GameFinder>(); };
    std::function<void()> changed;
    std::function<void(const std::string &id, Picture picture)> painted;

    void scan();  // on workers, so that the page answers meanwhile; one wanted during a search replaces it
    bool scanning() const;
    bool waits_for(const std::string &folder) const;   // the search: its drive may be one that doesn't answer
    bool nothing_in(const std::string &folder) const;  // it was searched, and there is no copy of any game
    std::vector<std::string> roots() const;
    void take(const std::vector<FoundGame> &results);

    const LibraryGame &game(const std::string &id) const { return games.at(id); }
    void say(const std::string &id, const std::string &message);  // why it stopped: stands until the next search
    void prefer(const std::string &id, const FoundGame &copy);    // it could be read, and those before it couldn't
    const std::string &summary() const { return summary_; }
    std::vector<FoundGame> exportable() const;
    std::vector<FoundGame> sound_givers() const;  // copies of Zuvu 4 and 5, for the first three games

private:
    struct Answer {
        std::vector<FoundGame> games;
        bool away = false;  // the place: its drive isn't connected
    };
    // Each has a thread of its own: a drive that doesn't answer keeps no other place waiting.
    struct Place {
        std::string folder;  // "" for a shop's
        std::shared_ptr<GameFinder> finder;
        Answer answer;
        Worker worker;
    };
    using Look = std::function<std::vector<FoundGame>(GameFinder &)>;
    void search(const std::string &folder, Look look);
    void leave_search();
    void take_findings();
    std::string sum_up(int count) const;
    void judge(const std::string &id);
    void next_art();
    using Reasons = std::map<std::string, std::string>;  // by a copy's folder
    void put_playable_first(const std::string &id, const Reasons &why_not, const Reasons &damage);

    std::map<std::string, LibraryGame> games;  // all of KNOWN_GAMES
    std::string summary_;
    std::vector<std::unique_ptr<Place>> places;  // of the last search, in the order in which their copies count
    std::map<std::string, std::vector<FoundGame>> brought;  // by the search that still runs
    std::shared_ptr<TitleArt> artist = std::make_shared<TitleArt>();
    std::vector<std::string> art_queue;
    Worker art_worker;
};
