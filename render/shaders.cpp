#include "render/shaders.h"

#include <algorithm>

const char INDEXED_COLORS[] = R"(
vec3 color_at(vec2 at) { return texelFetch(palette, ivec2(int(texel_at(at).r * 255.0 + 0.5) & 15, 0), 0).rgb; })";

const char REPEATED_COLORS[] = R"(
vec3 color_at(vec2 at) {
    return texelFetch(palette, ivec2(int(texel_at(mod(at, 64.0)).r * 255.0 + 0.5) & 15, 0), 0).rgb;
})";

const char EVEN_COLORS[] = R"(
vec4 texel(vec4 color, vec2 at) {
    vec2 border = floor(at + 0.5);
    vec2 beyond = clamp((at - border) / max(fwidth(at), vec2(0.0001)) + 0.5, 0.0, 1.0);
    return vec4(texel_mix(border - 0.5 + beyond).rgb, 1.0);
})";

std::string even_pixels(const std::string &color_at) {
    return color_at + R"(
vec4 texel(vec4 color, vec2 at) {
    vec2 border = floor(at + 0.5);
    vec2 beyond = clamp((at - border) / max(fwidth(at), vec2(0.0001)) + 0.5, 0.0, 1.0);
    vec2 first = border - 0.5, second = border + 0.5;
    vec3 above = mix(color_at(first), color_at(vec2(second.x, first.y)), beyond.x);
    vec3 below = mix(color_at(vec2(first.x, second.y)), color_at(second), beyond.x);
    return vec4(mix(above, below, beyond.y), 1.0);
})";
}

// The channels of a texel: colour number, whether it is drawn, recolour code and 255; of a replacement picture red,
// green, blue and 128, or 0 where it is see-through. A recolour code holds the slot in forties and the tone in eights. A tint without red
// leaves the shape alone, in the palette's white; its alpha makes tiles half seen.
const char GAME_IMAGES[] = R"(
float brightness(vec3 color) { return color.r + color.g + color.b; }
vec3 standard(int number) {
    if (number == 6) return vec3(0.667, 0.333, 0.0);
    vec3 bits = vec3(float(number >> 2 & 1), float(number >> 1 & 1), float(number & 1));
    return bits * 0.667 + (number > 7 ? 0.333 : 0.0);
}
vec4 texel(vec4 color, vec2 at) {
    if (color.a < 0.25 || color.a > 0.75 && color.g < 0.5) return vec4(0.0);
    if (tint.r < 0.5) return vec4(texelFetch(palette, ivec2(15, 0), 0).rgb, 1.0);
    if (color.a < 0.75) return vec4(color.rgb * number, 1.0);
    int index = int(color.r * 255.0 + 0.5) & 15, code = int(color.b * 255.0 + 0.5), slot = code / 40;
    vec3 shown = texelFetch(palette, ivec2(index, 0), 0).rgb;
    if (slot > 0) {
        int tone = (code - 40 * slot) / 8 - 1;
        vec3 chosen = colors[min(slot, 5)].rgb;
        vec3 shade = tone < 0 ? mix(chosen, vec3(1.0), 0.4) : chosen * (tone == 0 ? 1.0 : tone == 1 ? 0.62 : 0.4);
        shown = shade * clamp(brightness(shown) / max(brightness(standard(index)), 0.05), 0.0, 1.0);
    }
    return vec4(shown, tint.a);
})";

bool set_colors(Texture &palette, const std::array<uint8_t, 48> &colors) {
    Bytes rgba(16 * 4, 255);
    for (size_t i = 0; i < 16; ++i) std::copy_n(&colors[i * 3], 3, &rgba[i * 4]);
    if (rgba == palette.pixels) return false;
    palette.update(rgba);
    return true;
}
