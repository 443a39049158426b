// What the episode's files say, by name.
#include "games/vedezu/play/gal_ck.h"

namespace vedezu {

// Fetches single elements of the episode's named lists, and translates a kind of object into the
// class number that the current episode uses. An index outside a list, below 0 or from its size
// on, ends the game instead of giving a default.
int GalCK::CK_INTELEMENT(Name name, int index) {
    const std::span<const int32_t> list = vars.int_list(name);
    if (index < 0 || size_t(index) >= list.size()) Quit("CK_VAR_GetIntArrayElement: Index out of range!");
    return list[size_t(index)];
}

// The result views the stored string and is valid only as long as that is.
std::string_view GalCK::CK_STRINGELEMENT(Name name, int index) {
    const std::span<const std::string> list = vars.text_list(name);
    if (index < 0 || size_t(index) >= list.size()) Quit("CK_VAR_GetStringArrayElement: Index out of range!");
    return list[size_t(index)];
}

int GalCK::CT_CLASS(Kind kind) const {
    // Rows follow the values of Kind and columns ck_currentEpisode_ep, so a new kind needs its row
    // at the matching place.
    static constexpr int CLASSES[][4] = {
        // no episode, Zuvu 4, Zuvu 5, Zuvu 6
        {CT_Nothing, CT4_Item, CT5_Item, CT6_Item},
        {CT_Nothing, CT4_EnemyShot, CT5_EnemyShot, CT6_EnemyShot},
        {CT_Nothing, CT4_Platform, CT5_Platform, CT6_Platform},
        {CT_Nothing, CT4_StunnedCreature, CT5_StunnedCreature, CT6_StunnedCreature},
        {CT_Nothing, CT4_MapFlag, CT5_MapFlag, CT6_MapFlag},
        {CT_Nothing, CT4_Turret, CT5_Turret, CT6_Turret},
    };
    return CLASSES[size_t(kind)][ck_currentEpisode_ep];
}

}  // namespace vedezu
