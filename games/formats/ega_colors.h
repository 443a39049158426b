// The sixteen colours of these games as they are before a palette changes them, and the nearest of them to any other one.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct Rgb {
    uint8_t r = 0, g = 0, b = 0;
    bool operator==(const Rgb &) const = default;
};

inline constexpr std::array<Rgb, 16> EGA_COLORS = {{{0, 0, 0},
                                                    {0, 0, 170},
                                                    {0, 170, 0},
                                                    {0, 170, 170},
                                                    {170, 0, 0},
                                                    {170, 0, 170},
                                                    {170, 85, 0},
                                                    {170, 170, 170},
                                                    {85, 85, 85},
                                                    {85, 85, 255},
                                                    {85, 255, 85},
                                                    {85, 255, 255},
                                                    {255, 85, 85},
                                                    {255, 85, 255},
                                                    {255, 255, 85},
                                                    {255, 255, 255}}};

int nearest_ega(Rgb color);
int ega_tone(int color, int tone);  // -1 lighter, 0 itself, 1 darker, 2 darker still

std::optional<Rgb> color_of(
    std::string_view html);      // 3, 4, 6 or 8 digits, with or without "#"; how clear it is doesn't count
std::string html_of(Rgb color);  // "#5555ff"
