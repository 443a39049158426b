#pragma once

struct SDL_Window;

// While a game is played, the system leaves its player alone: the screen doesn't go dark, Shift brings up no question
// about Sticky Keys, and Ctrl, Alt and an arrow, which make Zuvu run, jump and pogo, lead to no other desktop. Alt+Tab
// stays the system's, unless an arrow is held. While none is played, everything is as the player has it. Call it after
// each look at the keys.
void keep_undisturbed(SDL_Window *window, bool played);
