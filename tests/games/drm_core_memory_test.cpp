// What Dere Zavazo has in memory, and what goes when there is no room.
#include "tests/support/drm_room.h"

namespace dreams {

// The two programs leave different amounts of memory, and the place of the buffer shows what was
// taken before it. Other tests rely on these sizes when they ask for more than there is.
TEST(DrmMemory, IsAsLargeAsUnderDos) {
    const struct {
        bool later;
        int bytes, buffer_at;
    } cases[] = {{false, 446258, 13276}, {true, 440538, 13644}};
    for (const auto &c : cases) {
        DrmRoom room(c.later);
        auto &engine = room.engine;
        room.play([&] {
            engine.MM_Startup();
            EXPECT_EQ(engine.mainmem, c.bytes);
            const auto buffer =
                std::ranges::find(engine.mm.blocks(), MemoryKey{MemoryKey::BUFFER}, &DosMemory::Block::key);
            // The iterator is read next, so a missing block must end the lambda here.
            ASSERT_NE(buffer, engine.mm.blocks().end());
            EXPECT_EQ(buffer->start, c.buffer_at);
        });
    }
}

// Two levels of marks are played through: what level 0 marked may be thrown out while level 1 is
// at work, and going down again has to bring it back. A lock protects a chunk at either level.
TEST(DrmMemory, ThrowsOutWhatIsntMarkedAndReadsItAgain) {
    DrmRoom room;
    auto &engine = room.engine;
    const MemoryKey page{MemoryKey::SCREEN, HELP_TEXT};
    room.play([&] {
        engine.MM_Startup(), engine.CA_Startup();
        engine.CA_CacheGrChunk(DOORSPR), engine.CA_LockGrChunk(DOORSPR);
        engine.CA_MarkGrChunk(ZUVUSTANDRSPR), engine.CA_MarkGrChunk(STARTTILE16 + 7);
        engine.CA_CacheMarks("");
        // This second pointer keeps the picture alive when the engine drops its own, as the check
        // of its data below shows.
        const ChunkPtr drawn = engine.ca_graphChunks[ZUVUSTANDRSPR];
        ASSERT_TRUE(drawn);

        // The control panel works one level above, and needs all that there is but the small heap.
        engine.CA_UpLevel();
        engine.CA_MarkGrChunk(CTL_STARTUPPIC);
        engine.CA_CacheMarks("");
        // Such a large request can only be met by throwing out chunks that the current level
        // hasn't marked and that aren't locked.
        engine.mm.get(page, engine.mm.free_bytes(true) - 208 * 16);
        EXPECT_FALSE(engine.ca_graphChunks[ZUVUSTANDRSPR]);
        EXPECT_FALSE(engine.ca_graphChunks[STARTTILE16 + 7]);
        EXPECT_TRUE(engine.ca_graphChunks[CTL_STARTUPPIC]);
        EXPECT_TRUE(engine.ca_graphChunks[DOORSPR]) << "it is locked";
        EXPECT_FALSE(drawn->data.empty()) << "whoever draws it still has it";

        // The large block has to go first, or there would be no room to read the marked chunks
        // again.
        engine.mm.free(page);
        // No CA_CacheMarks follows here: going down reads what the lower level had marked by
        // itself.
        engine.CA_DownLevel();
        EXPECT_TRUE(engine.ca_graphChunks[ZUVUSTANDRSPR]);
        EXPECT_TRUE(engine.ca_graphChunks[STARTTILE16 + 7]);
    });
}

TEST(DrmMemory, EndsTheGameWithItsOwnWords) {
    // The words differ between the programs for the same failure. 500000 bytes are more than
    // either has in all, 446258 or 440538, so throwing things out can't help.
    const struct {
        bool later;
        std::function<void(DreamsGame &)> what;
        const char *why;
    } cases[] = {
        {false, [](auto &game) { game.CA_DownLevel(); }, "CA_DownLevel: Down past level 0!"},
        {false,
         [](auto &game) {
             while (true) game.CA_UpLevel();
         },
         "CA_UpLevel: Up past level 7!"},
        {false, [](auto &game) { game.CA_CacheMap(3); }, "CA_CacheMap: Tried to load a non existant map!"},
        {false, [](auto &game) { game.mm.get({MemoryKey::SCREEN}, 500000); }, "MM_GetPtr: Out of memory!"},
        {true, [](auto &game) { game.mm.get({MemoryKey::SCREEN}, 500000); },
         "Out of memory!  Please make sure you have enough free memory."},
        {false, [](auto &game) { game.mm.free({MemoryKey::SCREEN}); }, "MM_FreePtr: Block not found!"},
    };
    for (const auto &c : cases) {
        DrmRoom room(c.later);
        // The second argument of play is the message with which the game must end. Memory is
        // started first, as the calls work on its blocks and levels. The endless loop among the
        // cases is left only because the failing call doesn't return.
        room.play([&] { room.engine.MM_Startup(), c.what(room.engine); }, c.why);
    }
}

}  // namespace dreams
