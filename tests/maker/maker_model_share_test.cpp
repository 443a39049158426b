// Levels that players hand to each other as texts.
#include <gtest/gtest.h>

#include "base/json.h"
#include "maker/level_text.h"
#include "maker/maker_model.h"
#include "tests/support/damaged_files.h"
#include "tests/support/made_up_games.h"

namespace {

// One player's model shares a level and another's opens the text, both on the same made-up game.
// SetUp leaves mine with a remix of the second slot's level; shared then marks it as cleared and
// turns it into JSON, which the tests alter before friends reads it. A remix that has kept its
// size travels as changes against the game's level, other levels travel whole. friends keeps its
// level between the attempts of a test, so a refusal can be checked against what was open before.
class Sharing : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        ASSERT_TRUE(mine.open(made_up_game(GetParam()), false)) << mine.error;
        ASSERT_TRUE(friends.open(made_up_game(GetParam()), false)) << friends.error;
        slots = mine.slot_choices();
        ASSERT_GT(slots.size(), 1u);
        ASSERT_TRUE(mine.remix(slots[1].number));
    }
    // share_text gives a text only for a level that counts as cleared, and an edit ends that, so
    // the mark is renewed here at each call. A text that does not parse becomes null, on which the
    // checks of its members fail.
    Json shared() {
        mine.cleared_hash = mine.fingerprint();
        const std::string text = mine.share_text();
        EXPECT_EQ(text.find('\n'), std::string::npos);
        return parse_json(text).value_or(Json());
    }
    // A refusal must leave the open document as it was, so its fingerprint is taken before and
    // after.
    void expect_refused(const Json &text, const std::string &error) {
        const bool had = friends.level.has_value();
        const std::string before = friends.fingerprint();
        EXPECT_FALSE(friends.open_shared(write_json(text)));
        EXPECT_EQ(friends.error, error);
        EXPECT_EQ(friends.level.has_value(), had);
        EXPECT_EQ(friends.fingerprint(), before);
    }
    MakerModel mine, friends;
    std::vector<LevelSlot> slots;
};
INSTANTIATE_TEST_SUITE_P(Maker, Sharing, testing::Values("zuvu1", "zuvu4", "vadadir"));

TEST_P(Sharing, ARemixGoesAsWhatDiffersFromTheGamesLevel) {
    EXPECT_EQ(mine.share_text(), "");
    EXPECT_EQ(mine.error, "Finish it from Zuvu's start first (the clear check), then share it.");
    EXPECT_EQ(shared()["count"], 0);
    EXPECT_TRUE(friends.open_shared(write_json(shared()))) << "an exact copy";

    mine.level->set_word(0, 3, 4, 9), mine.level->set_word(1, 5, 4, 0xFFFF);
    mine.set_slot(slots[0].number), mine.doc_name = "Höhle";
    const Json text = shared();
    EXPECT_EQ(text["kind"], "changes");
    EXPECT_EQ(text["count"], 2);
    ASSERT_TRUE(friends.open_shared(write_json(text))) << friends.error;
    EXPECT_EQ(friends.level->plane_difference(*mine.level), "");
    EXPECT_EQ(friends.level->name, mine.level->name);
    EXPECT_EQ(friends.level->number, slots[0].number);
    EXPECT_EQ(friends.doc_name, "Höhle");
    // slots[0] is where the level is played, slots[1] what it was made from; the changes are
    // applied to the second.
    EXPECT_EQ(friends.remixed_from(), slots[1].number);
    EXPECT_TRUE(friends.dirty && !friends.is_cleared() && friends.path.empty());

    const std::string damaged = "The shared level's changes are damaged.";
    const auto with = [&](const char *key, const Json &value) {
        Json changed = text;
        changed[key] = value;
        return changed;
    };
    expect_refused(with("count", 3), damaged);
    expect_refused(with("count", nullptr), damaged);
    expect_refused(with("count", 4e15), damaged);
    expect_refused(with("changes", "?"), damaged);
    const int cells = mine.level->width * mine.level->height, planes = mine.level->plane_count();
    // A change is three 32-bit numbers, the first two being plane and cell. The pairs lie one past
    // the last plane or cell and one before the first; count is right, so the position alone is
    // wrong.
    for (const auto &[plane, at] : {std::pair{planes, 0}, {-1, 0}, {0, cells}, {0, -1}}) {
        ByteWriter change;
        change.i32(plane), change.i32(at), change.i32(1);
        Json wild = with("count", 1);
        wild["changes"] = packed_text(change.data);
        expect_refused(wild, damaged);
    }
    const std::string other = "That remix was made from another release of the game: its level " +
                              std::to_string(slots[1].number) + " differs here.";
    // A wrong base or size is not called damage: changes fit just the level they were taken from.
    expect_refused(with("base", "abc"), other);
    expect_refused(with("width", 7), other);
}

TEST_P(Sharing, AnyOtherLevelGoesWhole) {
    mine.level->resize(40, 30);
    EXPECT_EQ(shared()["kind"], "whole") << "a remix of another size";
    mine.origin = "new";
    mine.level->set_word(1, 5, 4, 0xFFFF);
    const Json text = shared();
    EXPECT_EQ(text["from"], -1);
    ASSERT_TRUE(friends.open_shared(write_json(text))) << friends.error;
    EXPECT_EQ(friends.level->plane_difference(*mine.level), "");
    EXPECT_EQ(friends.level->fields, mine.level->fields);
    EXPECT_EQ(friends.origin, "new");

    // The unchanged text is 40 by 30, so a height of 31 asks for 1240 cells where 1200 are stored.
    // 2000000000 squared is 4 * 10^18, far beyond 32 bits, and is reported as too large, not as
    // damaged.
    const struct {
        Json changes;
        const char *error;
    } cases[] = {{{{"tovaglider_share", 2}}, "That is not a shared Zozu Vudov level."},
                 {{{"game", "zuvu6"}}, "That level is for zuvu6."},
                 {{{"game", nullptr}}, "That level is for another game."},
                 {{{"name", "Cave"}, {"slot", 98}}, "Cave plays as level 98, which this game does not have."},
                 {{{"width", 2000000000}, {"height", 2000000000}}, "The shared level is too large."},
                 {{{"height", -5}}, "The shared level is damaged."},
                 {{{"height", 31}}, "The shared level is damaged."},
                 {{{"planes", Json::array()}}, "The shared level is damaged."},
                 {{{"kind", nullptr}, {"planes", nullptr}}, "The shared level is damaged."}};
    for (const auto &c : cases) {
        Json changed = text;
        changed.update(c.changes);
        expect_refused(changed, c.error);
    }
    expect_refused(Json::array(), "That is not a shared Zozu Vudov level.");

    // A name that nobody could read past, or none, still leaves a level that can be chosen in a list.
    std::string long_name;
    for (int i = 0; i < 100000; ++i) long_name += "ö";
    // An ö takes two bytes, so 160 bytes are 80 whole letters. White space becomes single spaces
    // and goes at the ends, and a name with nothing left is replaced.
    for (const auto &[name, shown] : {std::pair<std::string, std::string>{long_name, long_name.substr(0, 160)},
                                      {"\n two\nlines\t", "two lines"},
                                      {" ", "Shared level"}}) {
        Json changed = text;
        changed["name"] = name;
        ASSERT_TRUE(friends.open_shared(write_json(changed)));
        EXPECT_EQ(friends.doc_name, shown);
    }
    read_damaged(bytes_of(write_json(text)), [&](const Bytes &file) { return friends.open_shared(text_of(file)); });
}

}  // namespace
