// Fills the name tables of each episode from the one list in the header.
#include "games/doruvidez/doru_names.h"

#include <array>

namespace doru {

// Builds one DoruNames for each of the three episodes at the first call of doru_names() and hands
// out references from then on. names_of() runs the header's lists through macros that store the
// episode's number in its field and pass the name to place(). That grows the table as needed and
// skips negative numbers.
static void place(std::vector<std::string> &names, const char *name, int at) {
    if (at < 0) return;
    if (names.size() <= size_t(at)) names.resize(at + 1);
    names[at] = name;
}

static DoruNames names_of(int episode) {
    DoruNames names;
#define NUMBER(one, two, three) (episode == 1 ? one : episode == 2 ? two : three)
#define PICTURE(name, ...) place(names.PICTURE_NAMES, #name, names.P.name = NUMBER(__VA_ARGS__));
#define SPRITE(name, ...) place(names.SPRITE_NAMES, #name, names.S.name = NUMBER(__VA_ARGS__));
#define SOUND(name, ...) place(names.SOUND_NAMES, #name, (names.SND.name = NUMBER(__VA_ARGS__)) - 1);
    DORU_PICTURES(PICTURE)
    DORU_SPRITES(SPRITE)
    DORU_SOUNDS(SOUND)
    return names;
}

const DoruNames &doru_names(int episode) {
    static const std::array<DoruNames, 3> all = {names_of(1), names_of(2), names_of(3)};
    return all[episode < 1 || episode > 3 ? 0 : episode - 1];
}

}  // namespace doru
