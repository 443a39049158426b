// The title picture of a found game, from the player's own release. One that takes long is kept in the user folder.
#pragma once

#include <atomic>
#include <optional>
#include <string>

#include "base/picture.h"
#include "games/engines.h"

class TitleArt {
public:
    static constexpr double DORUVIDEZ_TITLE_SECONDS = 16;  // machine time: the title screen is up by then

    // From the cache, or made now: that can take a second, so a worker calls it. None when the release gives no
    // picture. `why_not` becomes the reason when the copy can be read, but not played; `damage` when a copy of a game that
    // can be played can't be read.
    std::optional<Picture> make(const FoundGame &game, std::string *why_not = nullptr, std::string *damage = nullptr);
    std::atomic<bool> cancel = false;  // set from any thread: make() ends soon, with nothing

    static std::string cache_dir();
    static std::string cache_path(const FoundGame &game);

    static std::optional<Picture> picture_of(const ImageRecord &image);  // in the PC's usual colours; none for none

private:
    std::optional<Picture> play_to_title(const GameDataPtr &data);
};
