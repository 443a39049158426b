// Drawing: what pages, controls and views draw with. The window's canvas draws with the GPU; a recording one
// (tests, benchmarks) only notes the calls. Units are screen pixels, y down.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "base/bytes.h"
#include "base/picture.h"

struct Color {
    uint8_t r = 0, g = 0, b = 0, a = 255;
    bool operator==(const Color &) const = default;
};
constexpr Color CLEAR{0, 0, 0, 0}, BLACK{0, 0, 0, 255}, WHITE{255, 255, 255, 255};

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point &) const = default;
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;
    bool operator==(const Rect &) const = default;
    float right() const { return x + w; }
    float bottom() const { return y + h; }
    bool has(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    Rect inset(float by) const { return {x + by, y + by, w - 2 * by, h - 2 * by}; }
    Rect meet(const Rect &other) const;  // the common part, w and h at least 0
};

// Pixels that can be drawn. Made and changed on the main thread; they reach the GPU when first drawn.
class Texture {
public:
    enum Format { R8 = 1, RG8 = 2, RGBA8 = 4 };  // one channel: indices or luminance; two: luminance and alpha

    Texture(int width, int height, Format format, bool smooth = false);
    explicit Texture(const Picture &picture, bool smooth = false);
    ~Texture();
    Texture(const Texture &) = delete;
    Texture &operator=(const Texture &) = delete;

    // Whole new content, tightly packed rows (w * h * channels bytes).
    void update(ByteView pixels);
    void update_rows(int first, int count, ByteView pixels);

    const int w, h;
    const Format format;
    const bool smooth;
    Bytes pixels;

    // The back end's side: what it keeps for this texture, and the rows that haven't reached it yet.
    struct Gpu {
        virtual ~Gpu() = default;
        virtual bool lost() const = 0;
    };
    bool lost() const { return gpu && gpu->lost(); }  // an off-screen picture is to be drawn again
    mutable std::unique_ptr<Gpu> gpu;
    mutable int dirty_from = 0, dirty_to = 0;
};
using TexturePtr = std::shared_ptr<Texture>;

// A frame of a 12-texel-like bevel: margins stay unstretched, the middle stretches.
struct NinePatch {
    TexturePtr texture;
    float margin = 0;   // unstretched border, in texels
    float content = 0;  // how far what stands inside is inset
    float scale = 1;    // screen pixels a texel of the border takes
};

// A program run for every texel of a texture drawn with it. Its source is a function
//     vec4 texel(vec4 color, vec2 at)
// in GLSL ES 3.0 that gives the colour to draw (not multiplied by its alpha). `color` holds the texture's channels as
// they are stored, absent ones being 0 and an absent fourth 1; `at` is the place in texels inside the part drawn.
// It may use `vec4 tint` (its own to apply), `uniform vec4 colors[6]`, `uniform float number`,
// `uniform sampler2D palette` (16 x 1), `vec4 texel_at(vec2 at)`, the channels at another place of the part, and
// `vec4 texel_mix(vec2 at)`, where up to four texels of an off-screen picture meet.
struct Shader {
    std::string source;
    std::array<Color, 6> colors{};
    float number = 0;
    TexturePtr palette;
    bool opaque = false;  // nothing shows through what it draws: no need to blend
    int program = 0;      // the back end's handle; a changed source needs a new Shader
};

class Canvas {
public:
    virtual ~Canvas() = default;

    bool software = false;  // no GPU helps: the processor fills every pixel

    virtual void fill_rect(const Rect &rect, Color color) = 0;
    virtual void outline_rect(const Rect &rect, Color color, float thickness = 1) = 0;  // inside the rectangle
    virtual void line(Point from, Point to, Color color, float thickness = 1) = 0;      // level ones fill whole pixels
    virtual void fill_circle(Point center, float radius, Color color) = 0;
    virtual void picture(const Texture &texture, const Rect &to, const Rect &from, Color tint = WHITE,
                         Shader *shader = nullptr) = 0;
    virtual void tiled(const Texture &texture, const Rect &to, float scale, Color tint = WHITE) = 0;
    virtual void nine_patch(const NinePatch &frame, const Rect &to, Color tint = WHITE) = 0;
    // A one-channel texture of colour indices through a palette texture of 16 x 1 colours.
    virtual void indexed(const Texture &indices, const Texture &palette, const Rect &to, const Rect &from) = 0;

    // Clips nest: each keeps to the one around it.
    virtual void push_clip(const Rect &rect) = 0;
    virtual void pop_clip() = 0;

    // Between begin_offscreen and end_offscreen everything lands in a picture of that size instead of the window;
    // the result can be drawn like any texture (its pixels stay on the GPU).
    virtual void begin_offscreen(int w, int h, bool smooth = false) = 0;
    virtual void begin_again(const TexturePtr &offscreen) = 0;  // wipes such a picture and draws it anew
    virtual TexturePtr end_offscreen() = 0;
    virtual Picture read_back(const Texture &texture);  // the pixels of such a picture, or of any texture

    void picture(const Texture &texture, const Rect &to, Color tint = WHITE) {
        picture(texture, to, {0, 0, float(texture.w), float(texture.h)}, tint, nullptr);
    }
};
