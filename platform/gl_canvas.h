// Drawing with the GPU (OpenGL ES 3.0 or desktop OpenGL 3.3). What is drawn gathers in one buffer of quads and goes
// out in as few draw calls as its textures, shaders and clips allow.
#pragma once

#include <map>
#include <vector>

#include "platform/gl_textures.h"

class GlCanvas : public Canvas {
public:
    // The window's context is current, here and in every call. `unseen`: the window's own picture can't follow its
    // size (SDL's offscreen driver), so another one takes its place.
    explicit GlCanvas(bool unseen = false);
    ~GlCanvas() override;
    bool works() const { return programs.size() > 1; }  // false: the driver refuses even the plain shaders
    void lose_pictures() { textures.lose_pixels(); }    // the GPU has: what is drawn goes there again

    void begin_frame(int w, int h);  // the window's size in pixels
    void submit();                   // what was drawn so far reaches the GPU
    Picture screenshot();            // the window's picture, before it is shown
    int draw_calls = 0;              // of the frame so far

    void fill_rect(const Rect &rect, Color color) override;
    void outline_rect(const Rect &rect, Color color, float thickness) override;
    void line(Point from, Point to, Color color, float thickness) override;
    void fill_circle(Point center, float radius, Color color) override;
    using Canvas::picture;
    void picture(const Texture &texture, const Rect &to, const Rect &from, Color tint, Shader *shader) override;
    void tiled(const Texture &texture, const Rect &to, float scale, Color tint) override;
    void nine_patch(const NinePatch &frame, const Rect &to, Color tint) override;
    void indexed(const Texture &indices, const Texture &palette, const Rect &to, const Rect &from) override;
    void push_clip(const Rect &rect) override;
    void pop_clip() override;
    void begin_offscreen(int w, int h, bool smooth) override;
    void begin_again(const TexturePtr &offscreen) override;
    TexturePtr end_offscreen() override;
    Picture read_back(const Texture &texture) override;

private:
    struct Vertex {
        float x, y;  // on the target
        float u, v;  // in texels inside the part; for circles and lines in pixels from the middle
        Color color;
        uint16_t part[4];  // of the texture: x, y, w, h; for circles and lines eighths of pixels
        uint32_t kind;
    };
    struct Box {
        int left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Box &) const = default;
        bool holds(const Box &other) const;
    };
    // All that a draw call needs besides its quads.
    struct Look {
        int program = 0;
        bool opaque = false;  // nothing shows through: no need to blend
        unsigned texture = 0, palette = 0;
        float number = 0;
        std::array<Color, 6> colors{};
        bool operator==(const Look &) const = default;
    };
    struct Batch {
        Look look;
        Box clip;
        size_t first, count;  // quads
    };
    struct Target {
        TexturePtr texture;  // none: the window
        unsigned frame_buffer = 0;
        int w = 0, h = 0;
        bool fresh = true;  // still to be cleared
        std::vector<Box> clips;
    };
    struct Program {
        unsigned name = 0;
        int to_target, colors, number;
    };

    void quad(const Vertex (&corners)[4], const Look &look);
    void quad(const Rect &to, const Rect &at, Color color, const Rect &part, uint32_t kind, const Look &look);
    void draw_texture(const Texture &texture, const Rect &to, const Rect &from, Color tint, Look look,
                      const Texture *palette = nullptr);
    bool fill_at_once(const Rect &rect, Color color);
    GlPlace &ready(const Texture &texture, bool alone = false);
    int program_for(const std::string &source);
    void draw(const Batch &batch);
    void set_uniforms(const Look &look);
    void grow_indices(size_t quads);

    GlTextures textures;
    std::vector<Target> targets;  // the last one is drawn to
    std::vector<Vertex> vertices;
    std::vector<Batch> batches;
    std::vector<Program> programs;
    std::map<std::string, int> programs_by_source;
    Shader through_palette;
    unsigned vertex_array = 0, buffer = 0, indices = 0;
    unsigned unseen_window = 0, unseen_pixels = 0;
    size_t indexed_quads = 0;
    uint64_t submission = 1;
};
