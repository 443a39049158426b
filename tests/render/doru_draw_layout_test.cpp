// The pieces of a Zuvu 1-3 frame, put together again, are the picture that the card shows.
#include "render/doru_draw_layout.h"

#include "games/doruvidez/doru_data.h"
#include "tests/render/played_game.h"

namespace doru {

namespace {

constexpr int H = 200;

// 200 rows of colour numbers; 255 where nothing was drawn.
class Composer {
public:
    // 255 lies outside the 16 colours, so a pixel that no piece covers can be told from a black
    // one.
    Composer(const DoruData &data, int w) : data(data), w(w), picture(size_t(w) * H, 255) {}

    // Draws the pieces in their order, later ones over earlier ones. The picture is moved out at
    // the end, so a Composer serves for one call only.
    Bytes compose(const DrawOps &ops) {
        for (const DrawOp &op : ops) {
            const int x = int(whole_step(op.x)), y = int(whole_step(op.y));
            if (op.kind == DrawOp::TILE) {
                // A plain tile is opaque: 256 bytes, one for each pixel, replace what was there.
                draw(x, y, 16, 16, [&](int i, uint8_t) { return data.tiles[size_t(op.id) * 256 + i]; });
            } else if (op.kind == DrawOp::MTILE) {
                // The mask is stored right behind its tile, as the next 256 bytes.
                const uint8_t *const tile = &data.tiles[size_t(op.id) * 256], *const mask = tile + 256;
                // Set mask bits keep the background, clear ones take the tile's colour: over
                // colour 6, mask 15 with tile 0 leaves 6, and mask 0 with tile 9 gives 9.
                draw(x, y, 16, 16, [&](int i, uint8_t old) { return (old & mask[i]) | (tile[i] & ~mask[i] & 15); });
            } else if (op.kind == DrawOp::SPRITE) {
                const auto &sprite = data.sprites[size_t(op.id)];
                // Where the sprite doesn't cover, its bits are still added to the background; a
                // pixel of 0 there changes nothing.
                draw(x, y, sprite.w, sprite.h,
                     [&](int i, uint8_t old) { return sprite.cover[i] ? sprite.pixels[i] : old | sprite.pixels[i]; });
            } else if (op.kind == DrawOp::MASK) {
                // A black bar over the full height; the piece's y isn't used.
                draw(x, 0, int(whole_step(op.w)), H, [](int, uint8_t) { return 0; });
            }
        }
        return std::move(picture);
    }

private:
    template <class Pixel>
    void draw(int x, int y, int pw, int ph, Pixel pixel) {
        for (int i = 0; i < pw * ph; ++i) {
            const int to_x = x + i % pw, to_y = y + i / pw;
            // Pieces may stick out on any side. Without this test, a pixel left of the picture
            // would land at the end of the row above.
            if (to_x < 0 || to_x >= w || to_y < 0 || to_y >= H) continue;
            uint8_t &to = picture[size_t(to_y) * w + to_x];
            to = uint8_t(pixel(i, to));
        }
    }

    const DoruData &data;
    const int w;
    Bytes picture;
};

// The cast isn't checked, so it holds only for frames of these games. The reference is good as
// long as the frame keeps its list.
const DoruDrawList &list_of(const FramePtr &frame) { return static_cast<const DoruDrawList &>(*frame->notes.list); }

Bytes compose(const DrawOps &ops, const DoruDrawList &list, int w = 320) {
    return Composer(*list.tables->data, w).compose(ops);
}

const std::vector<PlayedGame> GAMES = {{1, 1}, {1, 4, 30},  {1, 8},     {1, -1, 40}, {2, 1, 30},
                                       {2, 2}, {2, -1, 40}, {3, 1, 30}, {3, 2},      {3, -1, 40}};

std::string name_of(const PlayedGame &game) {
    return "zuvu" + std::to_string(game.episode) + " level " + std::to_string(game.level);
}

// Everything but the game's windows, which the view takes from the card.
int differences(const Bytes &made, const GameFrame &frame) {
    const FrameNotes &notes = frame.notes;
    int count = 0;
    for (int i = 0; i < 320 * H; ++i) {
        // Counted from the window's corner, so a window of no width or height covers nothing.
        const int x = i % 320 - notes.overlay_x, y = i / 320 - notes.overlay_y;
        const bool covered = x >= 0 && y >= 0 && x < notes.overlay_w && y < notes.overlay_h;
        count += !covered && made[size_t(i)] != frame.indices[size_t(i)];
    }
    return count;
}

TEST(DoruDrawLayout, EqualsTheCardsPictureWhereverTheGameGoes) {
    for (const PlayedGame &game : GAMES) {
        int frames = 0, wrong = 0;
        play_frames(game, [&](const FramePtr &frame) {
            const DoruDrawList &list = list_of(frame);
            ++frames;
            // Counts frames with at least one wrong pixel, not the pixels.
            wrong += differences(compose(DoruDrawLayout::ops(list), list), *frame) > 0;
        });
        // Had the game shown hardly any frames, `wrong` would be 0 without proving anything.
        EXPECT_GT(frames, 300) << name_of(game);
        EXPECT_EQ(wrong, 0) << name_of(game) << ", of " << frames;
    }
}

// The DOS screen is a part of the wide view, and nothing of that stays empty.
TEST(DoruDrawLayout, WideViewGoesOnBesideTheDosScreenWithoutAGap) {
    // A copy, since wide_tiles is changed for each width.
    for (PlayedGame game : GAMES) {
        for (const int w : {356, 448}) {
            // Rounded up to whole tiles: 36 more pixels take 3 tiles, 128 take 8.
            game.wide_tiles = (w - 320 + 15) / 16;
            int frames = 0, wrong = 0, gaps = 0;
            FramePtr before;
            play_frames(game, [&](const FramePtr &frame) {
                const DoruDrawList &list = list_of(frame);
                // Each frame is composed up to three times here, so only every fifth one is looked
                // at.
                if (++frames % 5) return;
                const DrawOps ops = DoruDrawLayout::ops(list, {{1, 1}, true, w});
                const Bytes made = compose(ops, list, w);
                gaps += std::ranges::count(made, 255) > 0;
                // The DOS game leaves out who only peeks in from below; the wide view shows him.
                DoruDrawList in_dos = list;
                std::erase_if(in_dos.world, [](const auto &sprite) { return !sprite.shown; });
                const Bytes whole = compose(DoruDrawLayout::ops(in_dos, {{1, 1}, true, w}), in_dos, w);
                // The last piece's x is taken as the level's pixel column at the left edge of the
                // wide picture. With the DOS view at 100 and that edge at 82, the DOS screen
                // begins in column 18.
                const int left = list.originx / 256 - int(ops.back().x);
                Bytes screen;
                // Cuts 320 pixels out of each wide row, which gives differences() a picture of the
                // size it expects.
                for (int y = 0; y < H; ++y)
                    screen.insert(screen.end(), &whole[size_t(y * w + left)], &whole[size_t(y * w + left)] + 320);
                wrong += differences(screen, *frame) > 0;
                // There is nothing to go from at the first frame looked at. Later `before` is five
                // frames old, so the view may have moved far, and just after it the picture must
                // still have no gap.
                if (before) {
                    const auto between = DoruDrawLayout::between(list_of(before), list, 0.01, {{1, 1}, false, w});
                    gaps += std::ranges::count(compose(between, list, w), 255) > 0;
                }
                before = frame;
            });
            EXPECT_EQ(gaps, 0) << name_of(game) << " " << w;
            EXPECT_EQ(wrong, 0) << name_of(game) << " " << w;
        }
    }
}

// The nth sprite of a list, among its pieces.
const DrawOp &sprite_op(const DrawOps &ops, size_t n) {
    // Counts from 0. The list must hold more than n sprites, as the result is read without a test
    // for the end.
    const auto is_sprite = [](const DrawOp &op) { return op.kind == DrawOp::SPRITE; };
    auto at = std::ranges::find_if(ops, is_sprite);
    for (; n > 0; --n) at = std::find_if(at + 1, ops.end(), is_sprite);
    return *at;
}

using ListPtr = std::shared_ptr<const DoruDrawList>;

// Zuvu is put on the level's first platform, and these are the frames in which he rides it.
template <class Engine>
std::vector<ListPtr> ride(int level, int &platform) {
    DoruGame<Engine> game;
    Engine &engine = game.engine;
    std::vector<ListPtr> lists;
    engine.draw_capture = true;
    engine.play_level = level;
    game.vm.time_limit = DosMachine::seconds_to_units(7);
    game.vm.on_limit = [&] { engine.stop(); };
    game.vm.on_display = [&] {
        // The level needs time to start before anything in it can be moved.
        if (game.vm.seconds() < 3) return;  // long before the lift reaches its roof
        // Done until the first list is kept, so he is put there once and then left to the game.
        if (lists.empty()) {
            const auto is_platform = [](const Obj &ob) {
                return ob.think == Fn::PlatformMove || ob.think == Fn::PlatformThink;
            };
            const auto found = std::ranges::find_if(engine.objlist, is_platform);
            // No platform yet: nothing is kept, and the next display tries again. If none ever
            // turns up, the result stays empty and the count in check() fails.
            if (found == engine.objlist.end()) return;
            // The slot's number is also the owner by which check() finds the platform's sprite.
            platform = int(found - engine.objlist.begin());
            Obj &zuvu = engine.objlist[0];
            // 256 units make a pixel. He starts 26 pixels above the platform's y and, with feet 24
            // pixels below his own, drops the rest of the way.
            zuvu.x = found->x + 1000, zuvu.y = found->y - 26 * 256;
            // The view has to jump along with him: 10 tiles of 4096 units to his left and 5 above
            // him, but within the level's limits.
            engine.originx = std::clamp(zuvu.x - 10 * 4096, engine.originxmin, engine.originxmax);
            engine.originy = std::clamp(zuvu.y - 5 * 4096, engine.originymin, engine.originymax);
            // His position was set by hand, so the box that goes with it has to be brought up to
            // date.
            engine.UpdateObjHitbox(zuvu);
        }
        const auto list = std::static_pointer_cast<const DoruDrawList>(engine.frame_notes().list);
        // The same list can be met at several displays; it is kept once, so neighbours in the
        // result are different frames. The shared pointers keep them alive after the game is gone.
        if (list && (lists.empty() || list != lists.back())) lists.push_back(list);
    };
    engine.run();
    return lists;
}

TEST(SmoothMotion, ZuvusFeetNeverLeaveThePlatformThatCarriesHim) {
    int slot = 0;
    const auto check = [&](const std::vector<ListPtr> &lists, const char *what) {
        int seen = 0;
        // The first four lists are passed over, as he may still be dropping onto the platform.
        for (size_t i = 4; i + 1 < lists.size() && i < 15; ++i) {
            const DoruDrawList &b = *lists[i + 1];
            const auto of = [&](int owner) {
                return size_t(std::ranges::find(b.world, owner, &DoruDrawList::WorldSprite::owner) - b.world.begin());
            };
            // of() gives the list's size for an owner that isn't drawn. The assertion leaves only
            // this lambda, so the other ride is still checked.
            ASSERT_LT(std::max(of(0), of(slot)), b.world.size());
            // How many pixels below its sprite's y the platform's surface lies.
            const int top = b.tables->spritetable[size_t(b.world[of(slot)].shapenum) * 4].yl / 256;
            for (const int steps : {1, 3, 4, 8})
                for (double alpha = 0; alpha <= 1; alpha += 0.125, ++seen) {
                    const ViewShape shape{{float(steps), float(steps)}, false, 320};
                    const DrawOps ops = DoruDrawLayout::between(*lists[i], b, alpha, shape);
                    // Both heights are rounded to whole steps before they are compared. If he and
                    // the platform were rounded apart, his feet would be off by a step at some
                    // alpha.
                    const float feet = whole_step(sprite_op(ops, of(0)).y) + 24 * float(steps);
                    EXPECT_EQ(feet, whole_step(sprite_op(ops, of(slot)).y) + float(top * steps))
                        << what << " " << alpha;
                }
        }
        // Each pair of frames gives 4 * 9 = 36 checks, so at least 9 of the 11 possible pairs must
        // have been there.
        EXPECT_GT(seen, 300) << what;
    };
    // The ride is over, and `slot` written, before check() starts to read it.
    check(ride<DoruZuvu2>(1, slot), "sideways");
    check(ride<DoruZuvu3>(8, slot), "a lift");
}

TEST(SmoothMotion, GoesFromFrameToFrameAndSkipsWhatJumped) {
    ListPtr first;
    play_frames({1, 1, 6}, [&](const FramePtr &frame) {
        if (!first) first = std::static_pointer_cast<const DoruDrawList>(frame->notes.list);
    });
    ASSERT_TRUE(first);
    // Different scales across and down, so that a mix-up of the two would show.
    const ViewShape shape{{2, 4}, false, 320};
    // A sprite that stands at (100, 50) in the first frame's view; what the second frame changes, and where it is drawn
    // a quarter of the way.
    using Sprite = DoruDrawList::WorldSprite;
    // A quarter of 8 pixels is 2, so what moves is drawn at 102. What must not glide stands at its
    // new place at once: 149 after a jump of 49, or 100 + 8 - 20 = 88 when the view itself is cut.
    // A shift of 48 units is less than a fifth of a pixel and must vanish.
    const struct {
        const char *what;
        std::function<void(DoruDrawList &, Sprite &)> change;
        double x, y;
    } cases[] = {
        {"moves", [](auto &, Sprite &s) { s.x += 8 * 256, s.y -= 4 * 256; }, 102, 49},
        {"the view follows it", [](auto &b, Sprite &s) { s.x += 8 * 256, b.originx += 8 * 256; }, 100, 50},
        {"jumps", [](auto &, Sprite &s) { s.x += 49 * 256; }, 149, 50},
        {"another object in its slot", [](auto &, Sprite &s) { s.x += 8 * 256, ++s.generation; }, 108, 50},
        {"nobody's", [](auto &, Sprite &s) { s.x += 8 * 256, s.owner = -1; }, 108, 50},
        {"stands where a tile could", [](auto &, Sprite &s) { s.x += 48, ++s.generation; }, 100, 50},
        {"the view is cut", [](auto &b, Sprite &s) { s.x += 8 * 256, b.originx += 20 * 256; }, 88, 50},
        {"another level", [](auto &b, Sprite &s) { s.x += 8 * 256, ++b.level; }, 108, 50},
    };
    for (const auto &c : cases) {
        DoruDrawList a = *first;
        a.originx += 64 * 256;
        a.world = {{a.originx + 100 * 256, a.originy + 50 * 256, 0, 7, true, 1}};
        // Starts out equal to the first, so the case's own change is all that differs.
        DoruDrawList b = a;
        c.change(b, b.world[0]);
        const DrawOps ops = DoruDrawLayout::between(a, b, 0.25, shape);
        // The table is in pixels, the pieces are in steps of the scaled view: 102 and 49 become
        // 204 and 196.
        EXPECT_EQ(std::pair(sprite_op(ops, 0).x, sprite_op(ops, 0).y), std::pair(2 * c.x, 4 * c.y)) << c.what;
    }
}

}  // namespace

}  // namespace doru
