// The GPU's programs for drawing: one source for OpenGL ES 3.0 and desktop OpenGL 3.3, with other first lines.
#pragma once

#include <cstdint>
#include <string>

#include "platform/canvas.h"

// What a quad shows, as the shaders read it.
enum QuadKind : uint32_t { FLAT, COLORS, MULTIPLIED, LUMINANCE, LUMINANCE_ALPHA, CIRCLE, LINE, TILED = 16 };
inline uint32_t kind_of(Texture::Format format, bool premultiplied) {
    if (format == Texture::RGBA8) return premultiplied ? MULTIPLIED : COLORS;
    return format == Texture::R8 ? LUMINANCE : LUMINANCE_ALPHA;
}

extern const char PLAIN_SHARP[], PLAIN_SMOOTH[];  // stand for the two programs without a shader of their own
extern const char THROUGH_PALETTE[];              // a shader: colour indices through the palette

// A linked program, or 0 and the driver's words. `source` is one of the two above or a Shader's.
unsigned build_program(const std::string &source, std::string &error);
