#include "shell/library/title_art.h"

#include "base/digest.h"
#include "base/files.h"
#include "base/folders.h"
#include "shell/look/tova_theme.h"
#include "sim/dos_machine.h"

std::string TitleArt::cache_dir() { return join_path(user_dir(), "titles"); }

// Another release, or the same one in another folder, has a picture of its own.
std::string TitleArt::cache_path(const FoundGame &game) {
    const std::string key = sha1(view_of(game.id + "|" + game.version + "|" + lower_case(game.folder))).substr(0, 12);
    return join_path(cache_dir(), game.id + "_" + key + ".png");
}

// The copy is read each time, to learn whether it still can be played. Only a title that had to be played for is kept.
std::optional<Picture> TitleArt::make(const FoundGame &game, std::string *why_not, std::string *damage) {
    std::string error;
    const GameDataPtr data = load_game_data(game, &error);
    const bool playable = use_of(game).playable;
    if (why_not) {
        *why_not = data ? data->why_not_played() : "";
        if (!playable && why_not->empty())
            *why_not = data ? "Can be read, but can't be played yet" : "Can't be read: " + error;
    }
    if (damage) *damage = data || !playable ? "" : error;
    if (!data) return std::nullopt;
    if (auto picture = picture_of(data->title_picture())) return picture;
    if (!playable || !data->why_not_played().empty()) return std::nullopt;
    const std::string kept = cache_path(game);
    if (auto picture = load_png(kept)) return picture;
    auto picture = play_to_title(data);
    if (picture) save_png(kept, *picture, false);
    return picture;
}

std::optional<Picture> TitleArt::picture_of(const ImageRecord &image) {
    if (image.w <= 0 || image.pixels.size() != size_t(image.w) * image.h) return std::nullopt;
    Picture picture(image.w, image.h);
    for (int i = 0; i < image.w * image.h; ++i) {
        const Color color = TovaTheme::ega(image.pixels[size_t(i)]);
        std::copy_n(&color.r, 4, picture.at(i % image.w, i / image.w));
    }
    return picture;
}

// Zuvu 1-3 build their title while they run, so the game runs here unseen and unpaced, without any folder to write to.
std::optional<Picture> TitleArt::play_to_title(const GameDataPtr &data) {
    DosMachine vm;
    const auto engine = make_engine(data, vm);
    std::optional<Picture> picture;
    vm.pace = [&] {
        if (cancel) engine->stop();
    };
    vm.on_display = [&] {
        if (picture || vm.seconds() < DORUVIDEZ_TITLE_SECONDS || vm.card.video_mode != EgaCard::MODE_EGA) return;
        picture.emplace(EgaCard::WIDTH, EgaCard::HEIGHT, vm.card.frame_rgb());
        engine->stop();
    };
    vm.time_limit = DosMachine::seconds_to_units(DORUVIDEZ_TITLE_SECONDS + 5);
    vm.on_limit = [&] { engine->stop(); };
    engine->run();
    return picture;
}
