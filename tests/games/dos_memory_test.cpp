/*
 * Checks where a manager of movable blocks puts them, which it throws out, and what it reports.
 * Requests go through a small heap of two regions, whose callbacks note each message, lost block
 * and unit of time. Positions are in paragraphs of 16 bytes, so they can be worked out by hand.
 * The steps within a test build on each other, because the rover, where the next search begins,
 * depends on the calls before.
 */
#include "games/engine/dos_memory.h"

#include <gtest/gtest.h>

namespace {

using Key = MemoryKey;

Key graphics(int number) { return {Key::GRAPHICS, number}; }

// Two free regions of 10 and 20 paragraphs, at 100 and 200.
struct Heap {
    std::vector<int> gone;
    std::vector<std::string> quits;
    int64_t spent = 0;
    std::optional<Key> in_use;
    // The callbacks hold this, so a Heap must stay where it was made. The manager comes last,
    // after the lists it writes to.
    DosMemory memory{{.quit = [this](const std::string &message) { quits.push_back(message); },
                      .search_cost = 1,
                      .move_cost = 1000,
                      .gone = [this](Key key) { gone.push_back(key.number); },
                      .in_use = [this] { return in_use; },
                      .spend = [this](int64_t units) { spent += units; }}};

    Heap() { memory.start({{100, 10}, {200, 20}}); }
    // -1 tells that the block is no longer known, which is how tests see that it was thrown out.
    int start_of(int number) const {
        for (const auto &block : memory.blocks())
            if (block.key == graphics(number)) return block.start;
        return -1;
    }
    bool get(int number, int paragraphs) { return memory.get(graphics(number), paragraphs * 16); }
};

TEST(DosMemory, SearchesFromTheRoverThenFromTheStartAndThenMovesAllTogether) {
    Heap heap;
    EXPECT_EQ(heap.memory.free_bytes(false), 30 * 16);
    EXPECT_TRUE(heap.get(1, 12));
    EXPECT_EQ(heap.start_of(1), 200) << "too large for the first region";
    EXPECT_TRUE(heap.get(2, 4));
    EXPECT_EQ(heap.start_of(2), 212) << "behind the last one, though the first region is empty";
    EXPECT_TRUE(heap.get(3, 6));
    EXPECT_EQ(heap.start_of(3), 100) << "no room left behind the rover";
    // 17 bytes take two paragraphs, 106 and 107.
    EXPECT_TRUE(heap.memory.get(graphics(4), 17));
    EXPECT_EQ(heap.start_of(4), 106);
    heap.memory.free(graphics(1));
    heap.memory.free(graphics(3));
    EXPECT_EQ(heap.spent, 0);
    // The second region has 12 free paragraphs before block 2 and 4 behind it, enough for 16 but
    // not in one piece. Block 2 moves to 200, which leaves 204 to 219.
    EXPECT_TRUE(heap.get(5, 16)) << "in one piece only once the others have moved";
    EXPECT_EQ(heap.start_of(4), 100);
    EXPECT_EQ(heap.start_of(2), 200) << "never into the other region";
    EXPECT_EQ(heap.start_of(5), 204);
    // Two paragraphs of block 4 and four of block 2 were moved, at 1000 each.
    EXPECT_EQ(heap.spent, 6000);
    EXPECT_TRUE(heap.memory.get(graphics(6), 0)) << "of no length, but known";
    heap.memory.free(graphics(6));
    EXPECT_TRUE(heap.gone.empty());
    EXPECT_TRUE(heap.quits.empty());
}

TEST(DosMemory, ThrowsOutWhatLiesInTheWayAndTellsTheOwners) {
    Heap heap;
    // Block 3 finds only 108 and 109 left in the first region, so 3, 4 and 5 lie at 200, 204 and
    // 208.
    for (int i = 1; i <= 5; ++i) EXPECT_TRUE(heap.get(i, 4));  // 1 and 2 in the first region
    for (const int old : {2, 3, 4}) heap.memory.set_purge(graphics(old), 3);
    heap.memory.set_locked(graphics(3), true);
    // Blocks 1, 3 and 5 stay, 12 paragraphs in all. Blocks 2 and 4 count as free, as they may be
    // thrown out.
    EXPECT_EQ(heap.memory.free_bytes(true), (30 - 12) * 16) << "a locked block stays";
    heap.memory.set_locked(graphics(5), false);  // the rover goes there
    EXPECT_TRUE(heap.get(6, 5));
    EXPECT_EQ(heap.start_of(6), 212) << "free anyway";
    EXPECT_TRUE(heap.gone.empty());
    // Behind block 6 only three paragraphs are left. Block 2 and the two free ones after it make
    // six at 104, so block 2 goes.
    EXPECT_TRUE(heap.get(7, 6));
    EXPECT_EQ(heap.start_of(7), 104);
    EXPECT_EQ(heap.gone, std::vector{2});
    // Sorting throws out purgeable blocks, but not a locked one (3) nor the one that in_use names
    // (4). Once in_use is empty, block 4 goes too.
    heap.in_use = graphics(4);
    heap.memory.set_purge(graphics(1), 1);
    heap.memory.sort();
    EXPECT_EQ(heap.gone, (std::vector{2, 1}));
    EXPECT_NE(heap.start_of(4), -1) << "its sound is playing";
    heap.in_use.reset();
    heap.memory.sort();
    EXPECT_EQ(heap.gone, (std::vector{2, 1, 4}));
}

TEST(DosMemory, SaysWhatIsWrong) {
    Heap heap;
    // The largest region has 20 paragraphs. With fatal off, the same failure sets failed and sends
    // no message, so the list below holds the first one only.
    EXPECT_FALSE(heap.get(1, 21));
    heap.memory.fatal = false;
    EXPECT_FALSE(heap.get(1, 21));
    EXPECT_TRUE(heap.memory.failed);
    heap.memory.free(graphics(7));
    heap.memory.set_purge(graphics(7), 1);
    heap.memory.set_locked({Key::BUFFER}, true);
    heap.memory.add_region({90, 20});
    EXPECT_EQ(heap.quits, (std::vector<std::string>{
                              "MM_GetPtr: Out of memory!", "MM_FreePtr: Block not found! (graphics 7)",
                              "MM_SetPurge: Block not found! (graphics 7)", "MM_SetLock: Block not found! (buffer 0)",
                              "MML_UseSpace: Segment spans two blocks!"}));
    heap.quits.clear();
    EXPECT_TRUE(heap.get(2, 4));
    EXPECT_TRUE(heap.get(2, 8)) << "the old one goes first";
    // 30 less 8: the earlier 4 paragraphs were given back, and the refused region added nothing.
    EXPECT_EQ(heap.memory.free_bytes(false), 22 * 16);
    // After stop() any request succeeds and nothing is free. Even 9999 paragraphs are granted and
    // freed without a message.
    heap.memory.stop();
    EXPECT_TRUE(heap.get(3, 9999));
    heap.memory.free(graphics(3));
    EXPECT_EQ(heap.memory.free_bytes(true), 0);
    EXPECT_TRUE(heap.quits.empty());
}

}  // namespace
