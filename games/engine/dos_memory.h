// The memory manager of the later games' DOS programs, as a simulation. Everything that an engine caches is registered
// here with its size and gets a block of a model of DOS's memory; the data itself lies elsewhere.
//
// The old algorithm is kept step by step, because players see what it does: how much was free decides which pictures
// are read anew, and so how long a level loads, and when a game says that it is out of memory. Memory is a chain of
// blocks, counted in paragraphs of 16 bytes. A new block goes into the first gap from the rover on, the place of the
// last one; then into the first one from the start; and if that fails, all blocks move together first. Whatever may be
// thrown out counts as a gap, and its owner is told.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

struct MemoryKey {
    enum Kind : uint8_t {
        FIXED,  // not the heap's
        GRAPHICS,
        AUDIO,
        MAP_HEADER,
        MAP_PLANE,
        PICTURE_TABLE,
        MASKED_PICTURE_TABLE,
        SPRITE_TABLE,
        COMPRESSED,  // while it is unpacked
        BUFFER,
        SECOND_BUFFER,
        BIG_BUFFER,
        SCREEN,  // a page's own tables, or what lies under a window
        KINDS
    };
    Kind kind = FIXED;
    int number = 0;

    bool operator==(const MemoryKey &) const = default;
    std::string text() const;  // "graphics 400", for messages
};

class DosMemory {
public:
    static constexpr int END = 65535, LAST = END - 1;  // paragraphs of the first MiB; up to the last a heap may reach
    struct Region {
        int first = 0, length = 0;  // paragraphs
    };
    struct Block {
        int start = 0, length = 0;  // paragraphs
        MemoryKey key;
        bool locked = false;  // stays where it is
        uint8_t purge = 0;    // above 0: may be thrown out

        int end() const { return start + length; }
        bool can_go() const { return purge > 0 && !locked; }
    };

    // Where the engines differ, and how they hear of what happens. All but `quit` may be left out.
    struct Rules {
        std::function<void(const std::string &)> quit;  // ends the game
        std::string out_of_memory = "MM_GetPtr: Out of memory!";
        bool names_blocks = true;  // in the messages about a block that isn't there
        bool tells_of_freed = false;
        int64_t search_cost = 0, move_cost = 0;                 // for each block passed, and each paragraph moved
        std::function<void(MemoryKey)> gone = {};               // its data is to be forgotten
        std::function<std::optional<MemoryKey>()> in_use = {};  // stays in its place while the others move
        std::function<void(bool)> moving = {};                  // the screen's border is lit meanwhile
        std::function<void(int64_t)> spend = {};                // machine time; may throw
    };
    explicit DosMemory(Rules rules) : rules(std::move(rules)) {}

    // Until start, and after stop, all of these do nothing, and every request succeeds.
    void start(const std::vector<Region> &free);
    void stop() { running = false; }
    void add_region(Region free);  // becomes part of the heap

    bool get(MemoryKey key, int64_t bytes);  // false when there is no room, which isn't `fatal`
    void free(MemoryKey key);
    void set_purge(MemoryKey key, int level);
    void set_locked(MemoryKey key, bool locked);
    void sort();                            // moves all blocks together, and throws out what may go
    int64_t free_bytes(bool purged) const;  // `purged`: with what may be thrown out

    bool fatal = true;    // running out of memory ends the game ...
    bool failed = false;  // ... or else sets this

    const std::vector<Block> &blocks() const { return chain; }  // by address. Between them memory is free

private:
    std::optional<size_t> find(MemoryKey key) const;
    void change(MemoryKey key, const char *operation, const std::function<void(Block &)> &how);
    bool place(size_t after, size_t end, const Block &wanted);
    void tell_gone(const std::vector<Block> &blocks) const;
    void block_not_found(const char *operation, MemoryKey key);
    std::string held_by_kind() const;

    const Rules rules;
    bool running = false;
    std::vector<Block> chain;
    size_t rover = 0;  // in the chain: where the next search starts
};
