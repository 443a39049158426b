// Asset packs and Zuvu's clothes in a game that runs: in the card's picture, and as the views redraw it.
#include <gtest/gtest.h>

#include "base/clock.h"
#include "base/main_thread.h"
#include "games/engines.h"
#include "platform/ui/ui.h"
#include "shell/play/game_host.h"
#include "suite/asset_studio.h"
#include "suite/game_looks.h"
#include "suite/zuvu_closet.h"
#include "tests/render/gpu_picture.h"
#include "tests/suite/pack_maker.h"
#include "tests/support/made_up_games.h"

namespace {

// A strong colour, so that an exact match in the redrawn picture means a pack or clothes put it
// there: the test below expects none of it before either is set.
constexpr Rgb CHOSEN{250, 90, 80};  // on the card number 12
constexpr int ON_CARD = 12;

// Two counts from the same frame. The first looks at colour numbers in the card's picture, where
// the game's own drawing may use number 12 too, so tests compare it with an earlier count. The
// second looks for the exact RGB value in the native view's picture.
struct Seen {
    int on_card = 0, redrawn = 0;  // pixels of that colour
};

// Once the level is on the screen, and Zuvu in it.
Seen look_at(const std::string &id, const Settings &settings) {
    Ui ui;
    ui.resize(1280, 800);
    GameHost &host = ui.add<GameHost>();
    host.settings_path = settings.path;
    host.saves_dir = join_path(parent_folder(settings.path), "saves");
    host.speed = 50;
    FoundGame game = made_up_game(id);
    game.play_level = 1;
    EXPECT_TRUE(host.start(game)) << host.error;
    // The frame pointer can still be empty at first, so it is tested before its notes are read.
    // More than two seconds of machine time must have passed as well, not just the level number
    // set.
    const auto in_level = [&] {
        const FramePtr &frame = host.shown_frame;
        return frame && frame->notes.list && frame->notes.level == 1 && frame->machine_t > 2;
    };
    // Deferred calls and frames are run by hand here, as no main loop does it. With 2 ms of sleep
    // a round, 4000 rounds give the game at least 8 seconds before the expectation below fails.
    for (int i = 0; i < 4000 && !in_level(); ++i) {
        run_deferred_calls();
        ui.frame(1 / 60.0);
        sleep_usec(2000);
    }
    EXPECT_TRUE(in_level());
    // Held in a pointer of its own before the host closes, because the native view draws this very
    // frame afterwards.
    const FramePtr frame = host.shown_frame;
    host.close();

    const auto looks = [&](AssetStage &stage) { add_game_looks(stage, settings, id); };
    // The view is built here with looks from the same settings and not taken from the host, so
    // both counts rest on one frame and one set of looks.
    const std::unique_ptr<NativeView> view = make_native_view(load_game_data(game, nullptr, looks));
    view->show_frame(frame);
    const Picture picture = shown(*view, stage(640, 400));
    Seen seen;
    seen.on_card = int(std::ranges::count(frame->indices, ON_CARD));
    for (size_t i = 0; i < picture.rgba.size(); i += 4)
        seen.redrawn += Rgb{picture.rgba[i], picture.rgba[i + 1], picture.rgba[i + 2]} == CHOSEN;
    return seen;
}

// Writes a plain PNG in the chosen colour for those sprites whose names count as Zuvu's in this
// game's family. Both sides are multiplied by times: a 16 by 24 sprite with times 2 gives a 32 by
// 48 picture. A later call uses the same pack and file names.
void put_pack(const PlayersFolder &own, const std::string &id, int times) {
    const GameContentsPtr contents = load_contents(made_up_game(id));
    for (int i = 0; i < contents->sprite_count(); ++i) {
        const int key = contents->first_sprite() + i;
        const ImageRecord img = contents->sprite(key);
        if (const std::string name = contents->sprite_name(key); ZuvuCloset::is_zuvu(contents->game.family, name))
            own.put(id, "Red", name + ".png", plain_png(img.w * times, img.h * times, CHOSEN));
    }
}

}  // namespace

// The steps build on one another in a single player's folder: nothing, a pack of the sprites' own
// size, the same pack twice as large, then clothes. The first count has to be taken before any
// pack exists, since the later ones are measured against it.
TEST(GameLooks, ShowInARunningGameOfEveryFamily) {
    for (const std::string id : {"zuvu1", "zuvu4", "vadadir"}) {
        PlayersFolder own;
        const Seen before = look_at(id, own.settings);
        put_pack(own, id, 1);
        const Seen same_size = look_at(id, own.settings);
        put_pack(own, id, 2);
        const Seen larger = look_at(id, own.settings);
        // The pack is stored with false before the clothes are set, so that the last look is about
        // the clothes.
        ASSERT_TRUE(AssetPacks::store(own.settings, id, {{"Red", false}}));
        const Json clothes = {{"helmet", html_of(CHOSEN)}, {"shirt", html_of(CHOSEN)}};
        ASSERT_TRUE(own.settings.set_value("closet", clothes, id) && own.settings.set_value("closet_on", true, id) &&
                    own.settings.save());
        const Seen dressed = look_at(id, own.settings);
        EXPECT_EQ(before.redrawn, 0) << id;
        EXPECT_GT(same_size.on_card, before.on_card + 300) << id;
        EXPECT_EQ(same_size.redrawn, 0) << id << ": the game draws it in the sixteen colours";
        EXPECT_LT(larger.on_card, before.on_card + 30) << id << ": the card keeps the game's own";
        EXPECT_GT(larger.redrawn, 1000) << id;
        EXPECT_GT(dressed.on_card, before.on_card + 30) << id;
        EXPECT_GT(dressed.redrawn, 100) << id;
    }
}

// Paints with the studio, exports to a zip, and imports that for another player. The painter's
// folder goes out of scope before the friend's is made, so the zip in the folder between them is
// what carries the pictures over.
TEST(GameLooks, APackOfTheStudioSharedAsZipShowsInAFriendsGame) {
    for (const std::string id : {"zuvu1", "zuvu4", "vadadir"}) {
        const TemporaryFolder between;
        PackShared shared;
        {
            PlayersFolder painter;
            const std::unique_ptr<AssetStudio> studio = AssetStudio::open(made_up_game(id));
            ASSERT_TRUE(studio && studio->categories.at(0).kind == SpriteCategory::ZUVU);
            std::vector<std::string> painted;
            for (const std::string &name : studio->categories[0].sprites) {
                const ImageRecord &sprite = studio->sprites.at(name);
                painted.push_back(join_path(painter.disk.path, name + ".png"));
                ASSERT_TRUE(write_one_of_many(painted.back(), plain_png(sprite.w, sprite.h, CHOSEN)));
            }
            // The names must come back complete and in the category's own order, as the two lists
            // are compared element by element.
            EXPECT_EQ(studio->replace_files(painted, "", painter.settings).names, studio->categories[0].sprites);
            shared = AssetPacks::export_pack(id, AssetStudio::MY_PACK, between.path);
            ASSERT_TRUE(shared.ok) << shared.message;
        }
        PlayersFolder of_friend;
        const Seen before = look_at(id, of_friend.settings);
        const PackBrought brought = AssetPacks::import_pack(shared.zip, "");
        ASSERT_TRUE(brought.ok) << brought.message;
        ASSERT_TRUE(AssetPacks::switch_on(of_friend.settings, brought.game, brought.pack));
        EXPECT_GT(look_at(id, of_friend.settings).on_card, before.on_card + 300) << id;
    }
}
