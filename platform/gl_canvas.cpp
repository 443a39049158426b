/*
 * Turns shapes, pictures and clips into quads and sends them to OpenGL in batches. Drawing calls
 * end in quad(), which adds four corners to a shared list and extends the last batch where clip
 * and look allow, or in fill_at_once(), which queues a clear. What is gathered waits for submit(),
 * which draws to the last of `targets`; so that has to run before a target is pushed or popped,
 * before a texture already used gets new rows, and before pixels are read. begin_frame() opens a
 * frame: it sets the window's size and drops what was still waiting.
 */
#include "platform/gl_canvas.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "platform/gl_shaders.h"

// The first two programs draw everything that has no shader of its own; WIPE is none: it clears the clip.
enum { WIPE = -1, SHARP = 0, SMOOTH = 1 };

// Looks for a known name anywhere in the driver's, as drivers add versions and hardware to it. A
// driver that gives no name counts as a GPU.
static bool software_driver() {
    const char *const name = reinterpret_cast<const char *>(glGetString(GL_RENDERER));
    const std::string_view driver = name ? name : "";
    constexpr std::string_view KNOWN[] = {"llvmpipe",    "softpipe",     "swrast",     "Software",
                                          "SwiftShader", "Basic Render", "GDI Generic"};
    return std::ranges::any_of(KNOWN, [&](auto known) { return driver.find(known) != driver.npos; });
}

GlCanvas::GlCanvas(bool unseen) {
    software = software_driver();
    glDisable(GL_FRAMEBUFFER_SRGB);  // on in OpenGL ES, where some systems would brighten every colour
    if (unseen) {
        glGenFramebuffers(1, &unseen_window);
        glGenRenderbuffers(1, &unseen_pixels);
    }
    glGenVertexArrays(1, &vertex_array);
    glBindVertexArray(vertex_array);
    glGenBuffers(1, &buffer);
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    // With a buffer bound, OpenGL takes the pointer arguments below as byte offsets into a Vertex.
    const auto field = [](int at) { return reinterpret_cast<const void *>(intptr_t(at)); };
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), field(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), field(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), field(offsetof(Vertex, color)));
    // Not normalized, unlike the colour above: texel numbers arrive as they are, 300 as 300.0.
    glVertexAttribPointer(3, 4, GL_UNSIGNED_SHORT, GL_FALSE, sizeof(Vertex), field(offsetof(Vertex, part)));
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Vertex), field(offsetof(Vertex, kind)));
    for (int i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
    // These two must be built first and in this order, as their places in `programs` are SHARP and
    // SMOOTH.
    program_for(PLAIN_SHARP);
    program_for(PLAIN_SMOOTH);
    through_palette.source = THROUGH_PALETTE;
    // The window is the first target and stays at the bottom. It has no size until begin_frame.
    targets.push_back({});
}

GlCanvas::~GlCanvas() {
    for (const Program &program : programs) glDeleteProgram(program.name);
    // Only pictures still being drawn own a frame buffer here; the window's is 0 or
    // `unseen_window`, which is deleted below.
    for (const Target &target : targets)
        if (target.texture) glDeleteFramebuffers(1, &target.frame_buffer);
    glDeleteFramebuffers(1, &unseen_window);
    glDeleteRenderbuffers(1, &unseen_pixels);
    glDeleteVertexArrays(1, &vertex_array);
    glDeleteBuffers(1, &buffer);
    glDeleteBuffers(1, &indices);
}

// Pictures left open are finished first, so the window is the only target again. What was gathered
// for it since the last submit is dropped, not drawn.
void GlCanvas::begin_frame(int w, int h) {
    while (targets.size() > 1) end_offscreen();
    vertices.clear();
    batches.clear();
    // The first target starts as 0 x 0, so the first frame makes the storage, and later ones only
    // when the size changes.
    if (unseen_window && (w != targets[0].w || h != targets[0].h)) {
        glBindRenderbuffer(GL_RENDERBUFFER, unseen_pixels);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, w, h);
        glBindFramebuffer(GL_FRAMEBUFFER, unseen_window);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, unseen_pixels);
    }
    targets[0] = {nullptr, unseen_window, w, h, true, {}};
    draw_calls = 0;
}

// --- What can be drawn

static Rect whole(const Texture &texture) { return {0, 0, float(texture.w), float(texture.h)}; }

// Large opaque rectangles become a clear, the rest a quad without a texture, which can join a
// neighbouring batch.
void GlCanvas::fill_rect(const Rect &rect, Color color) {
    if (!fill_at_once(rect, color)) quad(rect, {}, color, {}, FLAT, {});
}

// Backgrounds are wiped, not drawn: where no GPU helps that takes a tenth of the time.
bool GlCanvas::fill_at_once(const Rect &rect, Color color) {
    const Target &target = targets.back();
    // Only opaque colours will do, since a clear doesn't blend, and only at least a quarter of the
    // target: on 800 x 600 a 400 x 300 rectangle is wiped, a 400 x 299 one becomes a quad.
    if (color.a != 255 || rect.w * rect.h * 4 < float(target.w) * float(target.h)) return false;
    // Pushed and popped only to have the rectangle rounded to pixels and cut to the surrounding
    // clip by the same rule as every clip.
    push_clip(rect);
    const Box clip = target.clips.back();
    pop_clip();
    Look look;
    look.program = WIPE;
    look.colors[0] = color;
    // The batch holds no quads, but keeps its place among the others so that it covers just what
    // came before it. If nothing is left inside the clip, the fill is done all the same.
    if (clip.right > clip.left && clip.bottom > clip.top) batches.push_back({look, clip, vertices.size() / 4, 0});
    return true;
}

void GlCanvas::outline_rect(const Rect &rect, Color color, float thickness) {
    // At most half of either side, so opposite edges never overlap: a 10 x 6 rectangle with
    // thickness 4 gets 3, and its side strips have no height left. The sides fit between top and
    // bottom, as a translucent colour would show corners painted twice.
    const float t = std::min({thickness, rect.w / 2, rect.h / 2});
    fill_rect({rect.x, rect.y, rect.w, t}, color);
    fill_rect({rect.x, rect.bottom() - t, rect.w, t}, color);
    fill_rect({rect.x, rect.y + t, t, rect.h - 2 * t}, color);
    fill_rect({rect.right() - t, rect.y + t, t, rect.h - 2 * t}, color);
}

void GlCanvas::line(Point from, Point to, Color color, float thickness) {
    const float dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy), half = thickness / 2;
    // Level and upright lines snap to whole pixels: thickness 1 at y = 10 starts at round(9.5) =
    // 10. A line without length also ends here, before the divisions by `length`.
    if (dx == 0 || dy == 0) {
        const float x = std::min(from.x, to.x), y = std::min(from.y, to.y);
        const Rect rect = dy == 0 ? Rect{x, std::round(y - half), length, thickness}
                                  : Rect{std::round(x - half), y, thickness, length};
        return fill_rect(rect, color);
    }
    // A slanted quad half a pixel larger on every side, where the edge fades.
    const float ax = dx / length, ay = dy / length, along = length / 2 + 0.5f, across = half + 0.5f;
    const Point middle{(from.x + to.x) / 2, (from.y + to.y) / 2};
    Vertex corners[4];
    for (int i = 0; i < 4; ++i) {
        // Bit 0 of i picks the end of the line, bit 1 the side. u and v are pixels from the middle
        // along and across it, and the next line turns them to the line's direction.
        const float u = i & 1 ? along : -along, v = i & 2 ? across : -across;
        corners[i] = {middle.x + u * ax - v * ay, middle.y + u * ay + v * ax, u, v, color, {}, LINE};
        // Half the length in eighths of a pixel, that is length * 4: 10 pixels give 40. The cap
        // keeps the value within 16 bits.
        corners[i].part[0] = uint16_t(std::min(length * 4, 65535.0f));
        corners[i].part[1] = uint16_t(std::min(thickness * 4, 65535.0f));
    }
    quad(corners, {});
}

void GlCanvas::fill_circle(Point center, float radius, Color color) {
    // Half a pixel more on every side leaves room for the soft edge. Radius 10 makes a 21 x 21
    // quad whose coordinates run from -10.5 to 10.5, with 80 eighths as the radius.
    const float r = radius + 0.5f;
    quad({center.x - r, center.y - r, 2 * r, 2 * r}, {-r, -r, 2 * r, 2 * r}, color,
         {std::min(radius * 8, 65535.0f), 0, 0, 0}, CIRCLE, {});
}

void GlCanvas::picture(const Texture &texture, const Rect &to, const Rect &from, Color tint, Shader *shader) {
    Look look;
    if (shader) {
        // The number is kept in the shader, so its source is looked up once. A source that failed
        // gives 0 again and is drawn as plain; program_for remembers it and doesn't build it anew.
        if (shader->program == 0) shader->program = program_for(shader->source);
        look.program = shader->program;
        look.colors = shader->colors;
        look.number = shader->number;
        look.opaque = shader->opaque;
    }
    draw_texture(texture, to, from, tint, look, shader ? shader->palette.get() : nullptr);
}

void GlCanvas::tiled(const Texture &texture, const Rect &to, float scale, Color tint) {
    // `scale` is divided by below.
    if (scale <= 0) return;
    const GlPlace &place = ready(texture);
    Look look;
    look.program = texture.smooth ? SMOOTH : SHARP;
    look.texture = place.texture;
    const Rect part{float(place.x), float(place.y), float(texture.w), float(texture.h)};
    // The coordinates run on past the texture's size: 100 pixels at scale 2 cover 50 texels,
    // whatever the texture's width. That is why this doesn't go through draw_texture, which would
    // cut them off.
    quad(to, {0, 0, to.w / scale, to.h / scale}, tint, part, kind_of(texture.format, place.premultiplied) | TILED,
         look);
}

void GlCanvas::nine_patch(const NinePatch &frame, const Rect &to, Color tint) {
    if (!frame.texture) return;
    const Texture &texture = *frame.texture;
    // In a small rectangle the borders shrink to meet in the middle: margin 4 at scale 2 in a
    // width of 12 gives 6 instead of 8, and the middle column gets no width.
    const float m = frame.margin, border = std::min({m * frame.scale, to.w / 2, to.h / 2});
    const float from_x[] = {0, m, texture.w - m, float(texture.w)}, from_y[] = {0, m, texture.h - m, float(texture.h)};
    const float to_x[] = {to.x, to.x + border, to.right() - border, to.right()};
    const float to_y[] = {to.y, to.y + border, to.bottom() - border, to.bottom()};
    // Nine cells row by row. Neighbours share their edge values, so no gap opens between them.
    for (int i = 0; i < 9; ++i) {
        const int x = i % 3, y = i / 3;
        draw_texture(texture, {to_x[x], to_y[y], to_x[x + 1] - to_x[x], to_y[y + 1] - to_y[y]},
                     {from_x[x], from_y[y], from_x[x + 1] - from_x[x], from_y[y + 1] - from_y[y]}, tint, {});
    }
}

void GlCanvas::indexed(const Texture &indices_of, const Texture &palette, const Rect &to, const Rect &from) {
    Look look;
    // Built at first use, so a canvas that never draws indices doesn't pay for it.
    if (through_palette.program == 0) through_palette.program = program_for(through_palette.source);
    look.program = through_palette.program;
    look.opaque = true;
    draw_texture(indices_of, to, from, WHITE, look, &palette);
}

void GlCanvas::draw_texture(const Texture &texture, const Rect &to, const Rect &from, Color tint, Look look,
                            const Texture *palette) {
    // The part never reaches out of the texture, whose neighbours in a page are strangers.
    const Rect part = from.meet(whole(texture));
    // An empty `from` ends here too, before it is divided by.
    if (part.w <= 0 || part.h <= 0) return;
    const float sx = to.w / from.w, sy = to.h / from.h;
    // What is cut from the part is cut from the place on screen in proportion. `from` {-2, 0, 10,
    // 10} drawn to {0, 0, 20, 20} loses two texels on the left and lands on {4, 0, 16, 20}.
    const Rect shown =
        part == from ? to
                     : Rect{to.x + (part.x - from.x) * sx, to.y + (part.y - from.y) * sy, part.w * sx, part.h * sy};
    // The palette needs a GPU texture to itself: a look carries only its name, with no place
    // inside a shared page.
    if (palette) look.palette = ready(*palette, true).texture;
    const GlPlace &place = ready(texture);
    if (palette) ready(*palette, true);  // counts as drawn now, should the texture have sent out what was waiting
    look.texture = place.texture;
    if (look.program == SHARP && texture.smooth) look.program = SMOOTH;
    // Cut to whole texels: neighbours of a letter or a sprite on its sheet never show at its edges.
    const float left = std::floor(part.x), top = std::floor(part.y);
    // A part from 2.25 to 5.5 becomes the four texels 2 to 5, and the coordinates start at 0.25
    // inside them.
    const Rect texels{place.x + left, place.y + top, std::ceil(part.right()) - left, std::ceil(part.bottom()) - top};
    quad(shown, {part.x - left, part.y - top, part.w, part.h}, tint, texels,
         kind_of(texture.format, place.premultiplied), look);
}

// The texture with its newest rows on the GPU. What is already drawn with the old ones goes out first.
GlPlace &GlCanvas::ready(const Texture &texture, bool alone) {
    // `last_drawn` equal to `submission` means that waiting quads use this texture. They must go
    // out before the upload, or they would show the new rows. submit() raises `submission`, so it
    // is read again below.
    GlPlace &place = textures.place(texture, alone);
    if (texture.dirty_from < texture.dirty_to) {
        if (place.last_drawn == submission) submit();
        textures.upload(texture, place);
    }
    place.last_drawn = submission;
    return place;
}

// --- Gathering quads

bool GlCanvas::Box::holds(const Box &other) const {
    return other.left >= left && other.top >= top && other.right <= right && other.bottom <= bottom;
}

void GlCanvas::quad(const Rect &to, const Rect &at, Color color, const Rect &part, uint32_t kind, const Look &look) {
    Vertex corners[4];
    // Bit 0 of i means right, bit 1 bottom: top left, top right, bottom left, bottom right. The
    // triangles in grow_indices count on this order.
    for (int i = 0; i < 4; ++i)
        corners[i] = {i & 1 ? to.right() : to.x,
                      i & 2 ? to.bottom() : to.y,
                      i & 1 ? at.right() : at.x,
                      i & 2 ? at.bottom() : at.y,
                      color,
                      {uint16_t(part.x), uint16_t(part.y), uint16_t(part.w), uint16_t(part.h)},
                      kind};
    quad(corners, look);
}

void GlCanvas::quad(const Vertex (&corners)[4], const Look &look) {
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    const Target &target = targets.back();
    const Box clip = target.clips.empty() ? Box{0, 0, target.w, target.h} : target.clips.back();
    if (!(left < clip.right && right > clip.left && top < clip.bottom && bottom > clip.top)) return;  // also NaN
    // Clamped first, as turning a float too large for an int into one is undefined.
    const auto whole_pixel = [](float at) { return int(std::clamp(at, -1e6f, 1e6f)); };
    const Box bounds{whole_pixel(std::floor(left)), whole_pixel(std::floor(top)), whole_pixel(std::ceil(right)),
                     whole_pixel(std::ceil(bottom))};

    // Quads that their clip doesn't cut may go out under any other clip that doesn't cut them either, and plain
    // shapes with any texture.
    Batch *last = batches.empty() ? nullptr : &batches.back();
    // Only the last batch is considered: joining an earlier one would change what covers what.
    const bool same_clip = last && (last->clip == clip || (clip.holds(bounds) && last->clip.holds(bounds)));
    const bool plain = look.texture == 0, last_plain = last && last->look.texture == 0;
    // WIPE is below SMOOTH, so it is ruled out by name; a quad added to a wipe would never be
    // drawn.
    const bool same_look =
        last && last->look.program != WIPE &&
        (last->look == look || (plain && last->look.program <= SMOOTH) || (last_plain && look.program <= SMOOTH));
    if (!same_clip || !same_look) {
        batches.push_back({look, clip, vertices.size() / 4, 0});
        last = &batches.back();
    } else if (!plain) {
        // Plain shapes gathered so far take on the texture of the quad that joins them. A plain
        // quad leaves the batch's look alone.
        last->look = look;
    }
    ++last->count;
    vertices.insert(vertices.end(), corners, corners + 4);
}

void GlCanvas::push_clip(const Rect &rect) {
    Target &target = targets.back();
    const Box around = target.clips.empty() ? Box{0, 0, target.w, target.h} : target.clips.back();
    // A pixel is inside when its middle is.
    const auto edge = [](float at, int low, int high) {
        return int(std::clamp(std::ceil(at - 0.5f), float(low), float(std::max(low, high))));
    };
    // Left 2.5 gives 2, as pixel 2 has its middle there; 2.6 gives 3. Right 5.5 gives 5, which
    // leaves pixel 5 out, so clips side by side share no pixel. Clamping to the clip around keeps
    // the nesting, and a rectangle wholly outside becomes empty.
    target.clips.push_back({edge(rect.x, around.left, around.right), edge(rect.y, around.top, around.bottom),
                            edge(rect.right(), around.left, around.right),
                            edge(rect.bottom(), around.top, around.bottom)});
}

void GlCanvas::pop_clip() {
    // One pop too many does nothing. Each target has its own clips, so a picture can't pop those
    // of the window.
    if (!targets.back().clips.empty()) targets.back().clips.pop_back();
}

// --- Off-screen pictures

void GlCanvas::begin_offscreen(int w, int h, bool smooth) { begin_again(textures.make_target(w, h, smooth)); }

void GlCanvas::begin_again(const TexturePtr &offscreen) {
    // What is gathered belongs to the target below and has to reach it while that is still the
    // last one.
    submit();
    // Blending in submit() leaves colours multiplied by their alpha, and drawing this picture
    // later has to know that.
    textures.place(*offscreen, true).premultiplied = true;
    // Being fresh, it is wiped by its next submit, even if nothing is drawn to it. The target
    // shares ownership of the texture until end_offscreen.
    Target target{offscreen, 0, offscreen->w, offscreen->h, true, {}};
    glGenFramebuffers(1, &target.frame_buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, target.frame_buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textures.place(*target.texture).texture,
                           0);
    targets.push_back(std::move(target));
}

TexturePtr GlCanvas::end_offscreen() {
    // The window's own target is never popped.
    if (targets.size() < 2) return nullptr;
    // Has to come before the pop, as submit() draws to the last target.
    submit();
    const Target done = std::move(targets.back());
    targets.pop_back();
    glDeleteFramebuffers(1, &done.frame_buffer);
    // The smaller copies are made from the finished picture, so this waits until everything is
    // drawn.
    if (done.texture->smooth) {
        glBindTexture(GL_TEXTURE_2D, textures.place(*done.texture).texture);
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    return done.texture;
}

// Reads the frame buffer that the caller has bound. The first row is OpenGL's lowest: the top of
// an off-screen picture, but the bottom of the window.
static Picture read_pixels(int w, int h) {
    Picture picture(w, h);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, w, h, GL_RGBA, GL_UNSIGNED_BYTE, picture.rgba.data());
    return picture;
}

Picture GlCanvas::read_back(const Texture &texture) {
    // Pixels still in memory need no trip to the GPU; off-screen pictures have none there.
    if (!texture.pixels.empty()) return Canvas::read_back(texture);
    submit();
    unsigned frame_buffer = 0;
    glGenFramebuffers(1, &frame_buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textures.place(texture).texture, 0);
    Picture picture = read_pixels(texture.w, texture.h);
    glDeleteFramebuffers(1, &frame_buffer);
    // Rounded to the nearest: 64 at alpha 128 gives (64 * 255 + 64) / 128 = 128. Alpha 0 has no
    // colour to recover and can't be divided by, and 255 changes nothing.
    for (size_t at = 0; at < picture.rgba.size(); at += 4)  // back to colours that aren't multiplied by their alpha
        if (const int alpha = picture.rgba[at + 3]; alpha > 0 && alpha < 255)
            for (size_t i = at; i < at + 3; ++i)
                picture.rgba[i] = uint8_t(std::min(255, (picture.rgba[i] * 255 + alpha / 2) / alpha));
    return picture;
}

Picture GlCanvas::screenshot() {
    // With a picture still open this draws to that one; the window's share went out when the
    // picture was begun.
    submit();
    const Target &window = targets[0];
    glBindFramebuffer(GL_FRAMEBUFFER, window.frame_buffer);
    const Picture upside_down = read_pixels(window.w, window.h);
    Picture picture(window.w, window.h);
    const size_t row = size_t(window.w) * 4;
    // Turns the rows over: of three, the last one read becomes the first.
    for (int y = 0; y < window.h; ++y)
        std::copy_n(&upside_down.rgba[row * (window.h - 1 - y)], row, &picture.rgba[row * y]);
    for (size_t at = 3; at < picture.rgba.size(); at += 4) picture.rgba[at] = 255;
    return picture;
}

// --- Out to the GPU

int GlCanvas::program_for(const std::string &source) {
    // Each source is built once. A failed one is stored as SHARP, so its error is logged a single
    // time and its pictures still appear, without the effect.
    if (const auto known = programs_by_source.find(source); known != programs_by_source.end()) return known->second;
    Program made;
    std::string error;
    made.name = build_program(source, error);
    if (!made.name) {
        log_error("A shader can't be used: " + error);
        return programs_by_source[source] = SHARP;
    }
    made.to_target = glGetUniformLocation(made.name, "to_target");
    made.colors = glGetUniformLocation(made.name, "colors");
    made.number = glGetUniformLocation(made.name, "number");
    // Sampler units belong to the program in use, so they are set once here: the image on 0, the
    // palette on 1.
    glUseProgram(made.name);
    glUniform1i(glGetUniformLocation(made.name, "image"), 0);
    glUniform1i(glGetUniformLocation(made.name, "palette"), 1);
    programs.push_back(made);
    return programs_by_source[source] = int(programs.size()) - 1;
}

void GlCanvas::grow_indices(size_t quads) {
    if (quads <= indexed_quads) return;
    // Twice the need, at least 1024, so that growing stays rare: 2000 quads make room for 4000.
    // The pattern is the same for every frame; quad 1 is 4, 5, 6, 6, 5, 7.
    indexed_quads = std::max<size_t>(quads * 2, 1024);
    std::vector<uint32_t> corners;
    corners.reserve(indexed_quads * 6);
    for (uint32_t i = 0; i < indexed_quads; ++i)
        for (const uint32_t corner : {0, 1, 2, 2, 1, 3}) corners.push_back(i * 4 + corner);
    // This binding is stored in the vertex array, which submit() binds before it calls here.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * 4), corners.data(), GL_STATIC_DRAW);
}

void GlCanvas::submit() {
    Target &target = targets.back();
    glBindFramebuffer(GL_FRAMEBUFFER, target.frame_buffer);
    if (target.fresh) {
        // The scissor left by an earlier batch would limit the clear as well. A window starts
        // black, a picture transparent.
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, target.texture ? 0 : 1);
        glClear(GL_COLOR_BUFFER_BIT);
        target.fresh = false;
    }
    if (!batches.empty()) {
        glViewport(0, 0, target.w, target.h);
        glEnable(GL_SCISSOR_TEST);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glBindVertexArray(vertex_array);
        grow_indices(vertices.size() / 4);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
        for (const Batch &batch : batches) draw(batch);
        vertices.clear();
        batches.clear();
    }
    // Counts even when nothing was waiting. From here on no texture's `last_drawn` matches until
    // it is drawn again.
    ++submission;
    textures.collect();
}

void GlCanvas::draw(const Batch &batch) {
    const Target &target = targets.back();
    const Box &clip = batch.clip;
    // The window's rows count from the bottom, those of a texture from the top.
    glScissor(clip.left, target.texture ? clip.top : target.h - clip.bottom, clip.right - clip.left,
              clip.bottom - clip.top);
    ++draw_calls;
    // The scissor set above confines the clear to the batch's clip.
    if (batch.look.program == WIPE) {
        const Color color = batch.look.colors[0];
        glClearColor(float(color.r) / 255, float(color.g) / 255, float(color.b) / 255, 1);
        return glClear(GL_COLOR_BUFFER_BIT);
    }
    const Program &program = programs[size_t(batch.look.program)];
    glUseProgram(program.name);
    // Maps pixels to OpenGL's -1 to 1. In a window 600 high y = 0 becomes 1, the top, and 600
    // becomes -1; in a picture it is the other way round, so its first row is stored first.
    const float down = target.texture ? 1 : -1;
    glUniform4f(program.to_target, 2 / float(target.w), down * 2 / float(target.h), -1, -down);
    // The two plain programs take neither colours nor number nor palette from the look.
    if (batch.look.program > SMOOTH) set_uniforms(batch.look);
    glBindTexture(GL_TEXTURE_2D, batch.look.texture);
    if (batch.look.opaque)
        glDisable(GL_BLEND);
    else
        glEnable(GL_BLEND);
    // The offset is in bytes, six indices of four bytes for each quad before: a batch that starts
    // at quad 10 begins at 240.
    glDrawElements(GL_TRIANGLES, GLsizei(batch.count * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void *>(batch.first * 6 * 4));
}

void GlCanvas::set_uniforms(const Look &look) {
    const Program &program = programs[size_t(look.program)];
    std::array<float, 24> colors;
    for (size_t i = 0; i < 6; ++i) {
        const Color &color = look.colors[i];
        colors[i * 4] = float(color.r) / 255;
        colors[i * 4 + 1] = float(color.g) / 255;
        colors[i * 4 + 2] = float(color.b) / 255;
        colors[i * 4 + 3] = float(color.a) / 255;
    }
    glUniform4fv(program.colors, 6, colors.data());
    glUniform1f(program.number, look.number);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, look.palette);
    // Unit 0 has to be current again, as draw() binds the image without choosing a unit.
    glActiveTexture(GL_TEXTURE0);
}
