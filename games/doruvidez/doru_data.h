// Reads one release of Zuvu 1, 2 or 3: pictures, sounds, texts, tile behaviour and, on demand, levels.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "games/doruvidez/doru_records.h"
#include "games/releases/game_data.h"
#include "games/releases/release_files.h"

namespace doru {

class DoruData : public GameData {
public:
    static constexpr int LEVEL_HEADER_BYTES = 32;

    // A block that the executable carries, at a fixed place of its load image.
    struct Linked {
        const char *ext, *name;
        uint32_t offset, size;
    };
    static const std::vector<Linked> LINKED;

    struct Pic {
        std::string name;
        int w = 0, h = 0;  // pixels
        Bytes pixels;      // colour numbers
    };
    struct Sprite : ImageRecord {
        std::string name;
        int32_t xl = 0, yl = 0, xh = 0, yh = 0;
    };
    struct Sound {
        std::string name;
        int priority = 0, rate = 0;
        std::vector<uint16_t> divisors;  // one a timer tick; 0 is silence
    };
    struct Level {
        int width = 0, height = 0;
        std::vector<std::vector<uint16_t>> plane;  // width x height words each
    };

    // doru_data.cpp: the release as a whole
    bool load_game(const ReleaseFiles &release, const std::string &extension);  // "CK1", "CK2" or "CK3"
    std::string error;                                                          // why load_game failed
    // Expands every level and picture file of a release's table, so that a damaged copy is told and not played.
    bool check_files(const KnownRelease &known, ErrorText error) const;
    void override_file(const std::string &name, Bytes bytes) { files.put(name, std::move(bytes)); }
    Bytes _read(const std::string &name, ErrorText error = nullptr) const;  // empty on failure
    bool has_file(const std::string &name) const { return files.has(name); }
    ByteView backdrop_tile() const override;

    // doru_data_levels.cpp: what is read while the game runs
    std::optional<Level> load_level(int number, ErrorText error = nullptr) const;
    Bytes load_picture_file(const std::string &name,
                            ErrorText error = nullptr) const;  // 64,000 colour numbers, or empty
    std::vector<int> level_numbers() const;
    static bool check_level(ByteView expanded, const std::string &name, ErrorText error = nullptr);  // fits its header
    static std::string level_name(int number, const std::string &extension);                         // "LEVEL01.CK1"

    // doru_unpack.cpp: the three packings. Empty on failure; `name` labels the message.
    static Bytes lzw_expand(ByteView src, const std::string &name, ErrorText error = nullptr);
    static Bytes rlew_expand(ByteView src, const std::string &name, ErrorText error = nullptr);
    static Bytes rle_expand(ByteView src, const std::string &name, ErrorText error = nullptr);

    std::string ext;

    int latchsize = 0, spritesize = 0;  // bytes of one plane
    int num_chars = 0, num_tiles = 0, num_pics = 0, num_sprites = 0;
    int off_chars = 0, off_tiles = 0, off_pics = 0;  // in a latch plane
    bool compression = false;
    Bytes tiles;  // 256 colour numbers each
    std::vector<Pic> pics;
    std::vector<SpriteEntry> pic_entries;  // shape counts from off_pics
    std::vector<Sprite> sprites;
    std::vector<SpriteEntry> sprite_entries;  // four copies a sprite
    Bytes latch_planes, sprite_planes;        // 4 planes; 5, the last the mask (a set bit is see-through)
    std::vector<Sound> sounds;                // sound n is entry n; entry 0 is empty
    Bytes help_text, story_text, end_text, previews_text;
    Bytes exe_image, tileinfo, endscrn;

private:
    // doru_data.cpp
    bool load_graphics();
    bool load_latch(ByteView head);
    bool load_sprites(ByteView head);
    void filter_sprites();
    bool load_sounds();
    bool load_texts();
    Bytes linked(const std::string &block, bool is_text);
    bool fail(const std::string &message);  // false

    ReleaseFiles files;
};

}  // namespace doru
