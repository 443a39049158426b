// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

void DoruZuvu3::_spawn_ravora() { not_ported("_spawn_ravora"); }
void DoruZuvu3::_update_ravora(Obj &) { not_ported("_update_ravora"); }
void DoruZuvu3::_place_ravora(int) { not_ported("_place_ravora"); }
void DoruZuvu3::_ravora_touch(Obj &) { not_ported("_ravora_touch"); }
void DoruZuvu3::_ravora_shape() { not_ported("_ravora_shape"); }
void DoruZuvu3::_ravora_choose_way() { not_ported("_ravora_choose_way"); }
void DoruZuvu3::_ravora_land(Obj &) { not_ported("_ravora_land"); }
void DoruZuvu3::_ravora_scroll() { not_ported("_ravora_scroll"); }
void DoruZuvu3::_clear_warps() { not_ported("_clear_warps"); }
void DoruZuvu3::_note_warp(int, int, int) { not_ported("_note_warp"); }
bool DoruZuvu3::_check_map_tiles_other(int, Obj &, int, int) { not_ported("_check_map_tiles_other"); }
void DoruZuvu3::_ship_message() { not_ported("_ship_message"); }
void DoruZuvu3::_warp(int, int, Obj &) { not_ported("_warp"); }
void DoruZuvu3::_warp_tiles(int, int, int &) { not_ported("_warp_tiles"); }
