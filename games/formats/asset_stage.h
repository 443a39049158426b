// The sprite-filter stage of a release: asset packs and Zuvu's colours change sprites here, before the engine sees them.
//
// A loader sends every sprite through once, with run() or run_masked(). From then on the stage is only read (all const
// calls), by as many threads as like to.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "base/bytes.h"
#include "base/picture.h"
#include "sim/var_file.h"

// A sprite (or any other picture) in colour numbers.
struct ImageRecord {
    int w = 0, h = 0;
    Bytes pixels;   // w x h colour numbers 0-15, rows from the top
    Bytes cover;    // w x h: 1 = drawn, 0 = see-through. Every loader converts its own kind of mask to this one.
    Bytes slots;    // empty, or w x h recolour codes
    Picture image;  // empty, or a replacement picture a whole multiple of the sprite's size

    bool empty() const { return pixels.empty(); }
    bool operator==(const ImageRecord &) const = default;
};

class AssetStage {
public:
    static constexpr int SLOTS = 5;  // recolour slots

    // A filter returns the record it was given, or a changed copy of the same size.
    using Filter = std::function<ImageRecord(AssetStage &, int key, const std::string &name, const ImageRecord &)>;
    using Names = std::map<int, std::string>;  // sprite key (Zuvu 1-3: its index, others: its chunk) to name

    // While the release is loaded
    void bind(const std::string &game_id, Names sprite_names);
    void add_filter(Filter filter);
    void clear_filters();
    // The sprite after every filter. The reference is to `img` itself when nothing changed it, else to the stage's own
    // copy, which lives until the next bind, add_filter or clear_filters.
    const ImageRecord &run(int key, const ImageRecord &img);
    // The same for a sprite chunk of five planes (mask first, a set bit see-through, then colour bits 0-3).
    void run_masked(int key, ByteView raw, int wbytes, int h);

    // Afterwards
    bool is_identity() const { return filters.empty(); }
    std::string name_of(int key) const;
    // What filters made of a sprite: for the views also its `slots` and `image`. An empty record when nothing changed
    // it.
    const ImageRecord &extras(int key) const;
    // A sprite chunk with what the filters made of it; whatever follows its planes stays.
    Bytes planar_masked(int key, Bytes raw, int wbytes, int h) const;

    static ImageRecord decode_masked(ByteView raw, int wbytes, int h);  // of at least five planes
    static Bytes encode_masked(const ImageRecord &img, int wbytes, int h, Bytes like);

    static Names vedezu_names(const VarFile &chunk_names, int first, int count);
    static Names dreams_names(std::span<const std::pair<std::string_view, int>> constants, int first, int count);
    static Names doruvidez_names(std::span<const std::string_view> list);

    std::string game;  // id of the bound game
    Names names;
    std::map<std::string, int, std::less<>> keys;                 // sprite name to the first key that bears it
    std::array<std::array<uint8_t, 3>, SLOTS + 1> slot_colors{};  // red, green, blue; entry 0 stands for no slot
    std::vector<std::string> notes;                               // messages of the filters

private:
    std::vector<Filter> filters;
    std::map<int, ImageRecord> done;
};
