#include "tests/releases/trial.h"

#include <cmath>

#include "base/text.h"
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"
#include "games/dreams/actors/dreams_game.h"
#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "games/vedezu/zuvu6/gal_zuvu6.h"
#include "tests/releases/releases.h"

namespace {

constexpr double PATIENCE = 15;  // seconds
constexpr int WIDE = 8;          // columns more on each side: such a view wakes creatures from farther away

using Data = std::shared_ptr<doru::DoruData>;

Data load(const std::string &id) {
    auto data = std::make_shared<doru::DoruData>();
    data->load_game(ReleaseFiles(made_up_release(id).files), "CK" + id.substr(4));
    return data;
}

template <class Engine>
struct Trial {
    explicit Trial(const Data &data) {
        engine.vm = &vm;
        engine.data = data;
        engine.prepare_machine();
    }
    void run(std::function<void()> in_game) {
        engine.after_startup = std::move(in_game);
        engine.run();
    }

    DosMachine vm;
    Engine engine;
};

// The seconds after which Zuvu died, or 0. Luck begins at `luck`.
template <class Engine>
double dies_after(const Data &data, int level, int luck, int wide_tiles) {
    Trial<Engine> trial(data);
    auto &game = trial.engine;
    double began = 0, death = 0;
    trial.vm.pace = [&] {
        const double now = trial.vm.seconds();
        if (!game.shell_in_level) return;
        if (!began) began = now;
        if (game.objlist[0].think == doru::Fn::ZuvuDead) death = std::max(now - began, 0.1);
        if (death || now - began >= PATIENCE) game.stop();
    };
    trial.run([&] {
        game.rndindex = luck;
        game.wide_tiles = wide_tiles;
        game.shell_play_level(level);
    });
    return death;
}

template <class Engine>
std::string standing_still(const std::string &id) {
    const Data data = load(id);
    std::string report;
    for (int level = 1; level <= 16; ++level)
        for (const auto &[luck, wide_tiles] : {std::pair{0, 0}, {80, 0}, {0, WIDE}, {80, WIDE}, {160, WIDE}})
            if (const double after = dies_after<Engine>(data, level, luck, wide_tiles)) {
                report +=
                    text_format("%s level %d: who stands still is dead after %.0f s\n", id, level, std::ceil(after));
                break;
            }
    return report;
}

// The tiles that she passes.
std::set<MapCell> ravoras_course() {
    constexpr int FRAMES = 20000;
    std::set<MapCell> course;
    Trial<doru::DoruZuvu3> trial(load("zuvu3"));
    auto &game = trial.engine;
    trial.run([&] {
        game.ReadLevel(game.WORLDMAP);
        game._spawn_ravora();
        for (int frame = 0; frame < FRAMES; ++frame) {
            game._update_ravora(game.objlist[0]);
            course.insert({game.GLOBAL_TO_TILE(game.ravorax), game.GLOBAL_TO_TILE(game.ravoray)});
        }
    });
    return course;
}

// Whoever touches her is taken along; she is two tiles wide. She lets him off at a landing place beside her.
void ride_ravora(const Level &map, std::multimap<MapCell, MapCell> &ways) {
    constexpr int LANDING = 0x2200;
    const std::set<MapCell> course = ravoras_course();
    std::set<MapCell> aboard, ashore;
    for (const auto &[x, y] : course)
        for (int dx = -1; dx <= 2; ++dx)
            for (int dy = -1; dy <= 1; ++dy) {
                if (dx >= 0 && dy >= 0) aboard.insert({x + dx, y + dy});
                if (dx < 2 && map.mark(x + dx, y + dy) == LANDING) ashore.insert({x + dx, y + dy});
            }
    for (const MapCell &from : aboard)
        for (const MapCell &to : ashore) ways.insert({from, to});
}

}  // namespace

// The later games play one level when they are told so. A game that ends by itself has a fault to tell.
template <class Engine, class Dead>
static std::string stand_still_in(Engine &game, const std::string &id, int level, int wide_tiles, Dead dead) {
    constexpr int64_t MEMORY_TO_SPARE = 45000;  // for dialogs and what turns up during play
    DosMachine vm;
    game.vm = &vm;
    game.prepare_machine();
    game.play_level = level;
    game.wide_tiles = wide_tiles;
    double began = 0, death = 0;
    int64_t room = MEMORY_TO_SPARE;  // of the DOS program's memory, with what it may throw out
    vm.pace = [&] {
        const double now = vm.seconds();
        if (!game.shell_in_level) return;
        if (!began) began = now, room = game.mm.free_bytes(true);
        if (dead()) death = std::max(now - began, 0.1);
        if (death || now - began >= PATIENCE) game.stop();
    };
    game.run();
    std::string report;
    if (death)
        report += text_format("%s level %d: who stands still is dead after %.0f s\n", id, level, std::ceil(death));
    if (room < MEMORY_TO_SPARE)
        report += text_format("%s level %d: only %d bytes of memory are left\n", id, level, room);
    if (!game.quit_message.empty()) report += text_format("%s level %d: %s\n", id, level, game.quit_message);
    return report;
}

template <class Engine>
static std::string standing_still_later(const std::string &id) {
    const auto data = std::make_shared<vedezu::GalData>();
    data->load_game(ReleaseFiles(made_up_release(id).files), "CK" + id.substr(4), source_path("data/vedezu"));
    std::string report;
    for (int level = 1; level <= 18; ++level) {
        if (!data->has_map(level)) continue;
        for (const int wide_tiles : {0, WIDE}) {
            Engine game;
            game.use_data(data);
            report += stand_still_in(game, id, level, wide_tiles,
                                     [&] { return game.ck_scrollDisabled; });  // the view leaves him
        }
    }
    return report;
}

static std::string standing_still_in_dreams(const std::string &id) {
    const MadeUpRelease &release = made_up_release(id);
    const auto data = std::make_shared<dreams::DreamsData>();
    data->load_game(ReleaseFiles(release.files), dreams::versions_of(&release.known));
    std::string report;
    for (int level = 1; level < dreams::GAMELEVELS; ++level) {
        if (!data->has_map(level)) continue;
        for (const int wide_tiles : {0, WIDE}) {
            dreams::DreamsGame game(data);
            report +=
                stand_still_in(game, id, level, wide_tiles, [&] { return game.player->state == dreams::s_zuvudie1; });
        }
    }
    return report;
}

std::string standing_still_report(const std::string &id) {
    if (id.starts_with("vadadir")) return standing_still_in_dreams(id);
    if (id == "zuvu4") return standing_still_later<vedezu::GalZuvu4>(id);
    if (id == "zuvu5") return standing_still_later<vedezu::GalZuvu5>(id);
    if (id == "zuvu6") return standing_still_later<vedezu::GalZuvu6>(id);
    if (id == "zuvu1") return standing_still<doru::DoruZuvu1>(id);
    if (id == "zuvu2") return standing_still<doru::DoruZuvu2>(id);
    return standing_still<doru::DoruZuvu3>(id);
}

std::multimap<MapCell, MapCell> ways_on_the_map(const std::string &id, const Level &map) {
    using Zuvu1 = doru::DoruZuvu1;
    std::multimap<MapCell, MapCell> ways;
    std::map<int, MapCell> gates;  // of Zuvu 3, by number
    std::vector<std::pair<MapCell, int>> leads;
    for (int y = 0; y < map.h; ++y)
        for (int x = 0; x < map.w; ++x) {
            const int mark = map.mark(x, y);
            if (id == "zuvu1" && mark > 32 && mark < 64) {
                const auto &there = Zuvu1::warpspots.at(size_t(mark & 3) - 1);
                ways.insert({{x, y}, {Zuvu1::GLOBAL_TO_TILE(there.x), Zuvu1::GLOBAL_TO_TILE(there.y)}});
            }
            if (id == "zuvu3" && (mark & 0xFF00) == 0x0F00) {
                gates[mark >> 4 & 15] = {x, y};
                leads.push_back({{x, y}, mark & 15});
            }
        }
    for (const auto &[from, gate] : leads)
        if (gates.count(gate)) ways.insert({from, gates[gate]});
    if (id == "zuvu3") ride_ravora(map, ways);
    return ways;
}
