// What all learners share: counts that remember what was met first, and groups that grow together. With these a game
// teaches the same at every start.
#pragma once

#include <map>
#include <utility>
#include <vector>

template <class Thing>
class Counted {
public:
    void add(const Thing &thing, int times = 1) {
        const auto [place, is_new] = places.try_emplace(thing, things.size());
        if (is_new) things.emplace_back(thing, 0);
        things[place->second].second += times;
    }
    int count(const Thing &thing) const {
        const auto place = places.find(thing);
        return place == places.end() ? 0 : things[place->second].second;
    }
    bool empty() const { return things.empty(); }
    // The most frequent one; among equals the one met first.
    Thing most(const Thing &otherwise) const {
        const std::pair<Thing, int> *best = nullptr;
        for (const auto &thing : things)
            if (!best || thing.second > best->second) best = &thing;
        return best ? best->first : otherwise;
    }
    // With their counts, in the order in which they were met.
    auto begin() const { return things.begin(); }
    auto end() const { return things.end(); }

private:
    std::vector<std::pair<Thing, int>> things;
    std::map<Thing, size_t> places;
};

// Things that belong together, directly or through others.
template <class Thing>
class Groups {
public:
    void join(const Thing &a, const Thing &b) {
        const Thing first = of(a), second = of(b);
        parents.try_emplace(first, first);
        if (first != second) parents.insert_or_assign(second, first);
    }
    bool has(const Thing &thing) const { return parents.contains(thing); }
    // The one that stands for its group: itself when it was never joined to another.
    Thing of(Thing thing) const {
        for (auto up = parents.find(thing); up != parents.end() && up->second != thing; up = parents.find(thing))
            thing = up->second;
        return thing;
    }

private:
    std::map<Thing, Thing> parents;
};
