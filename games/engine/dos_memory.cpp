/*
 * Models a heap as a chain of blocks sorted by address, in which free memory is just the space
 * between two neighbours. start() covers everything with one fixed block, and add_region() cuts
 * the heap's gaps out of it. get() searches from the rover, then from the start, then once more
 * after sort() has closed the gaps up. Owners hear of blocks thrown out through rules.gone, after
 * the chain has been brought up to date.
 */
#include "games/engine/dos_memory.h"

#include <algorithm>
#include <array>

#include "base/log.h"
#include "base/text.h"

// Indexed by MemoryKey::Kind, so the order must be the same. A kind added without its name would
// leave a null pointer here.
static const char *const KIND_NAMES[MemoryKey::KINDS] = {
    "fixed",        "graphics",   "audio",  "map header",    "map",        "picture table", "masked picture table",
    "sprite table", "compressed", "buffer", "second buffer", "big buffer", "screen"};

std::string MemoryKey::text() const { return text_format("%s %d", KIND_NAMES[kind], number); }

void DosMemory::start(const std::vector<Region> &free) {
    chain = {{0, END, {}, true}};
    rover = 0;
    fatal = running = true;
    failed = false;
    for (const Region &region : free) add_region(region);
}

void DosMemory::add_region(Region free) {
    if (!running) return;
    rover = 0;
    const int end = free.first + free.length;
    // The region must lie wholly inside one block, which is split around it. From a block 0 to
    // 65535, a region of 2000 at 1000 leaves blocks 0 to 1000 and 3000 to 65535. A part with no
    // length is dropped.
    const auto holder = std::ranges::find_if(chain, [&](const Block &block) { return block.end() > free.first; });
    if (holder == chain.end() || holder->end() < end || holder->start > free.first)
        return rules.quit("MML_UseSpace: Segment spans two blocks!");
    const Block rest{end, holder->end() - end, {}, true};
    holder->length = free.first - holder->start;
    const auto next = holder->length > 0 ? holder + 1 : chain.erase(holder);
    if (rest.length > 0) chain.insert(next, rest);
}

bool DosMemory::get(MemoryKey key, int64_t bytes) {
    if (!running) return true;
    if (find(key)) {
        log_line("MM_GetPtr: " + key.text() + " allocated twice");
        free(key);
    }
    // Rounded up to whole paragraphs: 16 bytes take 1, 17 take 2. The upper bound keeps a huge
    // request within an int while still too long for any gap.
    const int64_t length = std::clamp<int64_t>((bytes + 15) / 16, 0, END + 1);
    const Block wanted{0, int(length), key};
    if (place(rover, chain.size(), wanted)) return true;
    if (rover > 0 && place(0, rover, wanted)) return true;
    sort();
    if (place(0, chain.size(), wanted)) return true;

    // A later success doesn't clear `failed`; only start() or the owner does.
    failed = !fatal;
    if (fatal) {
        log_line(text_format("MM_GetPtr: out of memory for %s (%d bytes); paragraphs held by kind: %s", key.text(),
                             bytes, held_by_kind()));
        rules.quit(rules.out_of_memory);
    }
    return false;
}

// Into the first gap between the block `kept` and the one at `end`. Whatever may go counts as free, and goes when it
// lies in the way.
bool DosMemory::place(size_t kept, size_t end, const Block &wanted) {
    // `kept` is the last block that must stay, and the new one would begin at its end. Say it ends
    // at 100, a purgeable block lies at 150 to 200 and a locked one starts at 300: a request for
    // 150 doesn't fit before the purgeable block, but does before the locked one, so it goes to
    // 100 and the purgeable one is thrown out. A request for 50 would have left it alone.
    for (size_t next = kept + 1; next < end; ++next) {
        const int start = chain[kept].end();
        if (chain[next].start - start >= wanted.length) {
            const auto from = chain.begin() + ptrdiff_t(kept) + 1, to = chain.begin() + ptrdiff_t(next);
            const std::vector<Block> in_the_way(from, to);
            rover = kept + 1;
            chain.insert(chain.erase(from, to), wanted)->start = start;
            tell_gone(in_the_way);
            return true;
        }
        if (!chain[next].can_go()) kept = next;
    }
    return false;
}

void DosMemory::tell_gone(const std::vector<Block> &blocks) const {
    if (rules.gone)
        for (const Block &block : blocks) rules.gone(block.key);
}

void DosMemory::free(MemoryKey key) {
    if (!running) return;
    const auto found = find(key);
    if (!found) return block_not_found("MM_FreePtr", key);
    chain.erase(chain.begin() + ptrdiff_t(*found));
    // The rover is an index, so it moves down with its block when an earlier one goes; if its own
    // block goes, it returns to the start.
    if (rover == *found)
        rover = 0;
    else if (rover > *found)
        --rover;
    if (rules.tells_of_freed && rules.gone) rules.gone(key);
}

// The DOS programs looked for a block from the rover on and around. The rover stays there.
void DosMemory::change(MemoryKey key, const char *operation, const std::function<void(Block &)> &how) {
    if (!running) return;
    const auto found = find(key);
    if (!found) return block_not_found(operation, key);
    // Blocks passed on the way round: with 10 in the chain, from rover 8 to block 2 it is 4. The
    // size is added first because the difference alone could wrap below zero.
    const size_t passed = (*found + chain.size() - rover) % chain.size();
    rover = *found;
    how(chain[rover]);
    // Comes last because spend may throw: the block has been changed by then.
    if (rules.spend && rules.search_cost) rules.spend(int64_t(passed) * rules.search_cost);
}

void DosMemory::set_purge(MemoryKey key, int level) {
    change(key, "MM_SetPurge", [&](Block &block) { block.purge = uint8_t(level); });
}

void DosMemory::set_locked(MemoryKey key, bool locked) {
    change(key, "MM_SetLock", [&](Block &block) { block.locked = locked; });
}

void DosMemory::sort() {
    if (!running) return;
    if (rules.moving) rules.moving(true);
    const std::optional<MemoryKey> in_use = rules.in_use ? rules.in_use() : std::nullopt;
    int start = 0;
    int64_t moved = 0;
    std::vector<Block> kept, gone;
    // Blocks slide down to the end of the one before, in their old order, so none can overlap. One
    // that stays put keeps the gap in front of it: with `start` at 100, a block of 50 at 150 moves
    // to 100, and a locked one at 400 leaves 150 to 400 free. Only moved paragraphs are charged,
    // here 50.
    for (Block block : chain) {
        const bool stays = block.locked || block.key == in_use;
        if (!stays && block.purge > 0) {
            gone.push_back(block);
            continue;
        }
        if (!stays && block.start != start) {
            block.start = start;
            moved += block.length;
        }
        start = block.end();
        kept.push_back(block);
    }
    chain = std::move(kept);
    rover = 0;
    tell_gone(gone);
    if (rules.spend) rules.spend(moved * rules.move_cost);
    if (rules.moving) rules.moving(false);
}

int64_t DosMemory::free_bytes(bool purged) const {
    int64_t paragraphs = 0;
    // Written as i + 1 < size because size - 1 would wrap on an empty chain.
    for (size_t i = 0; running && i + 1 < chain.size(); ++i) {
        paragraphs += chain[i + 1].start - chain[i].end();
        if (purged && chain[i].can_go()) paragraphs += chain[i].length;
    }
    return paragraphs * 16;
}

std::optional<size_t> DosMemory::find(MemoryKey key) const {
    // The fixed blocks all share this kind, so no key can name one, and free() or set_locked()
    // can't touch them.
    if (key.kind == MemoryKey::FIXED) return {};
    const auto found = std::ranges::find(chain, key, &Block::key);
    return found == chain.end() ? std::nullopt : std::optional(size_t(found - chain.begin()));
}

void DosMemory::block_not_found(const char *operation, MemoryKey key) {
    const std::string message = std::string(operation) + ": Block not found!";
    rules.quit(rules.names_blocks ? message + " (" + key.text() + ")" : message);
}

std::string DosMemory::held_by_kind() const {
    std::array<int, MemoryKey::KINDS> held{};
    for (const Block &block : chain) held[block.key.kind] += block.length;
    std::string text;
    for (size_t kind = 0; kind < held.size(); ++kind)
        if (held[kind] > 0) text += text_format("%s%s %d", text.empty() ? "" : ", ", KIND_NAMES[kind], held[kind]);
    return text;
}
