/*
 * Picks the functions for a family from its row in FAMILIES: they load a release, wrap it as
 * contents and build its engine. load_game_data makes the family's own kind of GameData, fills in
 * its id and needs, and hands it to the row's loader. contents_of and make_engine later find the
 * same row through data->needs.family and cast the data back to that kind. The casts are
 * unchecked, so the family in `needs` must stay the one the data was made for.
 */
#include "games/engines.h"

#include "base/files.h"
#include "base/folders.h"
#include "games/doruvidez/doru_contents.h"
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"
#include "games/dreams/actors/dreams_game.h"
#include "games/dreams/data/dreams_contents.h"
#include "games/vedezu/data/gal_contents.h"
#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace {

// How a family's releases are read, looked into and played. A new family adds its functions and its row.
struct FamilyClasses {
    GameFamily family;
    std::shared_ptr<GameData> (*make_data)();
    bool (*load)(GameData &data, const FoundGame &found, ErrorText error);
    GameContentsPtr (*make_contents)(const GameDataPtr &data);
    std::unique_ptr<GameEngine> (*make_engine)(const GameDataPtr &data);  // none while the engine isn't built
};

// The caller sees the base class alone, yet the object is the family's own, which the loaders'
// static_cast relies on.
template <class Data>
std::shared_ptr<GameData> make_data() {
    return std::make_shared<Data>();
}

template <class Contents, class Data>
GameContentsPtr make_contents(const GameDataPtr &data) {
    return std::make_shared<Contents>(std::static_pointer_cast<const Data>(data));
}

// A release that isn't among the known ones is loaded as well, but without the final check of its
// files, as there is nothing to compare them with.
bool load_doru(GameData &data, const FoundGame &found, ErrorText error) {
    auto &release = static_cast<doru::DoruData &>(data);
    const auto releases = KnownReleases::in_use();
    const KnownRelease *known = releases->find(found.id, found.version);
    ReleaseFiles files(found);
    if (known) files.keep(*known);
    if (!release.load_game(files, data.needs.extension)) return fail(error, release.error);
    return !known || release.check_files(*known, error);
}

// Puts a level maker's maps in place of those just loaded, so it comes after load_game. A copy
// without such maps succeeds with nothing done.
template <class Data>
bool use_makers_maps(Data &release, const FoundGame &found, ErrorText error) {
    if (found.maker_maphead.empty() || release.use_maps(found.maker_maphead, found.maker_gamemaps)) return true;
    return fail(error, release.error);
}

bool load_vedezu(GameData &data, const FoundGame &found, ErrorText error) {
    auto &release = static_cast<vedezu::GalData &>(data);
    const std::string vars = join_path(program_data(), data.needs.episode_data);
    // Tested before the release is read, so that the player hears which folder is missing.
    if (!is_folder(vars)) return fail(error, "Tovaglider's own folder " + shown_path(vars) + " is missing");
    if (!release.load_game(ReleaseFiles(found), data.needs.extension, vars)) return fail(error, release.error);
    return use_makers_maps(release, found, error);
}

bool load_dreams(GameData &data, const FoundGame &found, ErrorText error) {
    auto &release = static_cast<dreams::DreamsData &>(data);
    const auto releases = KnownReleases::in_use();
    const dreams::Versions versions = dreams::versions_of(releases->find(found.id, found.version));
    if (!release.load_game(ReleaseFiles(found), versions)) return fail(error, release.error);
    // Which of two names is asked for depends on release.version, so this has to follow load_game:
    // "e193" gets its own, and other versions share the second.
    release.costs = dreams::read_costs(join_path(program_data(), data.needs.episode_data),
                                       release.version.id == "e193" ? "vadadir193" : "vadadir");
    return use_makers_maps(release, found, error);
}

// Episodes 1 and 2 are picked by number, and whatever else `needs` holds becomes the third. The
// pointer has the family's type until the data is set, because GameEngine alone doesn't offer that
// member here.
std::unique_ptr<GameEngine> make_doru(const GameDataPtr &data) {
    std::unique_ptr<doru::DoruMain> engine;
    switch (data->needs.episode) {
        case 1: engine = std::make_unique<doru::DoruZuvu1>(); break;
        case 2: engine = std::make_unique<doru::DoruZuvu2>(); break;
        default: engine = std::make_unique<doru::DoruZuvu3>(); break;
    }
    engine->data = std::static_pointer_cast<const doru::DoruData>(data);
    return engine;
}

std::unique_ptr<GameEngine> make_vedezu(const GameDataPtr &data) {
    std::unique_ptr<vedezu::GalMenu> engine;
    switch (data->needs.episode) {
        case 4: engine = std::make_unique<vedezu::GalZuvu4>(); break;
        case 5: engine = std::make_unique<vedezu::GalZuvu5>(); break;
        default: engine = std::make_unique<vedezu::GalZuvu6>(); break;
    }
    engine->use_data(std::static_pointer_cast<const vedezu::GalData>(data));
    return engine;
}

std::unique_ptr<GameEngine> make_dreams(const GameDataPtr &data) {
    return std::make_unique<dreams::DreamsGame>(std::static_pointer_cast<const dreams::DreamsData>(data));
}

// The functions of a row belong together: loader, contents and engine cast to the type that its
// make_data creates.
const FamilyClasses FAMILIES[] = {
    {GameFamily::DORUVIDEZ, make_data<doru::DoruData>, load_doru, make_contents<doru::DoruContents, doru::DoruData>,
     make_doru},
    {GameFamily::VEDEZU, make_data<vedezu::GalData>, load_vedezu, make_contents<vedezu::GalContents, vedezu::GalData>,
     make_vedezu},
    {GameFamily::DREAMS, make_data<dreams::DreamsData>, load_dreams,
     make_contents<dreams::DreamsContents, dreams::DreamsData>, make_dreams},
};

// Null for a family without a row. use_of and load_game_data test for it; contents_of and
// make_engine don't, as data from load_game_data has a row.
const FamilyClasses *classes_of(GameFamily family) {
    for (const FamilyClasses &row : FAMILIES)
        if (row.family == family) return &row;
    return nullptr;
}

}  // namespace

// The first reason that applies is the one given: a copy that isn't OK, then its own reason for
// not being played, then a lacking engine. A family with a row but no make_engine is readable and
// not playable; one without a row is neither.
CopyUse use_of(const FoundGame &copy) {
    if (copy.status != FoundGame::OK) return {false, false, copy.message};
    const FamilyClasses *classes = classes_of(release_needs(copy.id, copy.version).family);
    if (!copy.why_not_played.empty()) return {true, false, copy.why_not_played};
    if (classes && classes->make_engine) return {true, true, ""};
    return {classes != nullptr, false, "Tovaglider can't play this game yet."};
}

// A null result doesn't promise a text in `error`: a family without a row leaves it untouched.
GameDataPtr load_game_data(const FoundGame &found, ErrorText error, const std::function<void(AssetStage &)> &filters) {
    const ReleaseNeeds needs = release_needs(found.id, found.version);
    const FamilyClasses *classes = classes_of(needs.family);
    if (!classes) return nullptr;
    const std::shared_ptr<GameData> data = classes->make_data();
    data->id = found.id;
    // Set before the loader runs, which takes the file extension and the episode's data folder
    // from here.
    data->needs = needs;
    if (filters) filters(data->stage);
    return classes->load(*data, found, error) ? data : nullptr;
}

GameContentsPtr contents_of(const GameDataPtr &data) {
    // Null passes through, so load_contents needs no test of its own after a failed load.
    return data ? classes_of(data->needs.family)->make_contents(data) : nullptr;
}

GameContentsPtr load_contents(const FoundGame &found, ErrorText error,
                              const std::function<void(AssetStage &)> &filters) {
    return contents_of(load_game_data(found, error, filters));
}

// The family's row must have a make_engine, which use_of reports as playable; it isn't tested
// again here.
std::unique_ptr<GameEngine> make_engine(const GameDataPtr &data, DosMachine &vm) {
    std::unique_ptr<GameEngine> engine = classes_of(data->needs.family)->make_engine(data);
    // The machine is set first, so that the engine has it when prepare_machine runs.
    engine->vm = &vm;
    engine->prepare_machine();
    return engine;
}

// The answer points into the engine and mustn't be used after the engine is gone.
const DosMemory *dos_memory_of(const GameEngine &engine) {
    if (const auto *const later = dynamic_cast<const vedezu::GalLib *>(&engine)) return &later->mm;
    if (const auto *const dreams = dynamic_cast<const dreams::DrmCA *>(&engine)) return &dreams->mm;
    return nullptr;
}
