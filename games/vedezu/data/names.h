// Names to which the episode's variable files give a meaning: numbers, texts, lists, actions, routines.
//
// A name in the code becomes a number while the program is compiled, so a look-up compares numbers and never searches
// by text. Whoever needs a value asks for it where it is used, in every frame if need be:
//
//     const int chance = CK_INT("CK4_SlugSlimeChance", 16);
//     if (obj.currentAction == CK_ACTION("CK_ACT_zuvuJump1")) SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUJUMP"));
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "sim/var_file.h"

namespace vedezu {

class Name {
public:
    consteval Name(const char *literal) : Name(std::string_view(literal)) {}
    explicit constexpr Name(std::string_view name) : text(name), key(key_of(name)) {}  // of data; the text must live on

    std::string_view text;
    uint64_t key;  // never 0

private:
    static constexpr uint64_t key_of(std::string_view text) {  // FNV-1a
        uint64_t key = 14695981039346656037u;
        for (const char c : text) key = (key ^ uint8_t(c)) * 1099511628211u;
        return key ? key : 1;
    }
};

template <class Value>
class NameTable {
public:
    void put(Name name, Value value) {  // in place of an earlier one
        if (2 * (used + 1) > cells.size()) grow();
        Cell &cell = cells[place_of(name.key)];
        used += cell.key == 0;
        cell = {name.key, value};
    }
    const Value *find(Name name) const {  // none when the name means nothing
        if (cells.empty()) return nullptr;
        const Cell &cell = cells[place_of(name.key)];
        return cell.key ? &cell.value : nullptr;
    }
    void clear() { cells.clear(), used = 0; }

private:
    struct Cell {
        uint64_t key = 0;
        Value value{};
    };
    size_t place_of(uint64_t key) const {  // where it is, or would be
        size_t at = key & (cells.size() - 1);
        while (cells[at].key && cells[at].key != key) at = (at + 1) & (cells.size() - 1);
        return at;
    }
    void grow() {
        std::vector<Cell> old(cells.empty() ? 64 : cells.size() * 2);
        cells.swap(old);
        for (Cell &cell : old)
            if (cell.key) cells[place_of(cell.key)] = cell;
    }

    std::vector<Cell> cells;  // their number is a power of two, and at least half of them are free
    size_t used = 0;
};

// The variables of an episode. The files they come from must outlive this.
class EpisodeVars {
public:
    void take(const VarFile &files);

    int integer(Name name, int or_else = 0) const {
        const int *value = ints.find(name);
        return value ? *value : or_else;
    }
    std::string_view text(Name name, std::string_view or_else = "") const;
    std::span<const int32_t> int_list(Name name) const;  // empty when there is none, here and below
    std::span<const std::string> text_list(Name name) const;

private:
    NameTable<int> ints;
    NameTable<const std::string *> texts;
    NameTable<const std::vector<int32_t> *> int_lists;
    NameTable<const std::vector<std::string> *> text_lists;
};

}  // namespace vedezu
