// The stories, dialogues and information pages of Zuvu 1-3 that are this program's own wording.
#pragma once

#include <string_view>

namespace doru {

// The text of a key, lines ended by '\n' as the window takes them; each fits its window to the letter.
//
//   about                                    the about screen: 11 lines
//   z1.finale.1 to .10                       Zuvu 1's finale, a window each
//   z1.order, z2.order, z3.order             ordering pages
//   z1.message.2, .6, .9, .10, .11, .12, .15  what message tiles say, by level
//   z2.elder.8, .10                          what the elders say, by level
//   z2.finale.1 to .7
//   z3.boss.1 to .9                          the dialogue before the Crushing Machine
//   z3.ship.1 to .4                          Zuvu rests in his ship
//   z3.finale.1 to .4, z3.finale.end
std::string_view doru_text(std::string_view key);

}  // namespace doru
