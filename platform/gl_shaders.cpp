/*
 * Puts GLSL sources together and links them into programs. build_program() picks the pieces by
 * `source`: the shared declarations, one or two ways to read a texel, and a main function; the
 * vertex half stays the same. compile() sets the first lines for the kind of OpenGL in use before
 * each half. A half that fails still goes on to linking, which then fails as well and gives the 0.
 */
#include "platform/gl_shaders.h"

#include <epoxy/gl.h>

const char PLAIN_SHARP[] = "sharp", PLAIN_SMOOTH[] = "smooth";

// The index comes as red between 0 and 1: 3 is read as 3/255, and times 255 plus 0.5 that is 3.5,
// cut to 3. The mask keeps it within 16 colours, so 19 gives 3 too.
const char THROUGH_PALETTE[] = R"(
vec4 texel(vec4 color, vec2 at) {
    return vec4(texelFetch(palette, ivec2(int(color.r * 255.0 + 0.5) & 15, 0), 0).rgb, 1.0);
})";

static const char VERTEX[] = R"(
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 texel_place;
layout(location = 2) in vec4 quad_color;
layout(location = 3) in vec4 quad_part;
layout(location = 4) in uint quad_kind;
uniform vec4 to_target;
out vec2 place_in_part;
flat out vec4 tint;
flat out vec4 part;
flat out int kind;
void main() {
    gl_Position = vec4(place * to_target.xy + to_target.zw, 0.0, 1.0);
    place_in_part = texel_place;
    tint = quad_color;
    part = quad_part;
    kind = int(quad_kind);
})";

static const char FRAGMENT[] = R"(
uniform sampler2D image;
uniform sampler2D palette;
uniform vec4 colors[6];
uniform float number;
in vec2 place_in_part;
flat in vec4 tint;
flat in vec4 part;
flat in int kind;
out vec4 result;
)";

// `at` counts texels from the part's corner. The clamp keeps a quad's far edge inside: in a part
// 16 wide, 16.0 gives column 15, not the first column of a neighbour on a shared page.
static const char TEXEL_SHARP[] = R"(
vec4 texel_at(vec2 at) { return texelFetch(image, ivec2(part.xy + clamp(floor(at), vec2(0.0), part.zw - 1.0)), 0); }
)";

static const char TEXEL_MIXED[] = R"(
vec4 texel_mix(vec2 at) { return texture(image, (part.xy + at) / vec2(textureSize(image, 0))); }
)";

// Stays half a texel off each edge, since the linear filter would mix in what lies beyond: in a
// part 16 wide, 15.9 is read at 15.5.
static const char TEXEL_SMOOTH[] = R"(
vec4 texel_at(vec2 at) {
    return texture(image, (part.xy + clamp(at, vec2(0.5), part.zw - 0.5)) / vec2(textureSize(image, 0)));
}
)";

// The numbers are those of QuadKind. Everything leaves with its colour multiplied by its alpha, so that off-screen
// pictures add up rightly.
static const char PLAIN_MAIN[] = R"(
void main() {
    int what = kind & 15;
    vec4 ours = vec4(tint.rgb * tint.a, tint.a);
    if (what == 0) {
        result = ours;
    } else if (what == 5) {
        result = ours * clamp(part.x / 8.0 + 0.5 - length(place_in_part), 0.0, 1.0);
    } else if (what == 6) {
        vec2 inside = clamp(part.xy / 8.0 + 0.5 - abs(place_in_part), 0.0, 1.0);
        result = ours * inside.x * inside.y;
    } else {
        vec2 at = place_in_part;
        if (kind >= 16) at = mod(at, part.zw);
        vec4 color = texel_at(at);
        if (what == 3) color = vec4(color.rrr, 1.0);
        if (what == 4) color = color.rrrg;
        if (what != 2) color.rgb *= color.a;
        result = color * vec4(tint.rgb, 1.0) * tint.a;
    }
})";

// Calls the texel() that the given source has to define. That may use texel_at() and texel_mix(),
// which stand before it.
static const char SHADER_MAIN[] = R"(
void main() {
    vec4 color = texel(texel_at(place_in_part), place_in_part);
    result = vec4(color.rgb * color.a, color.a);
})";

// Desktop OpenGL does without precisions, and AMD's older drivers for Windows refuse that of a sampler.
static const char DESKTOP[] = "#version 330 core\n", EMBEDDED[] = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
)";

static unsigned compile(unsigned type, const std::string &source, std::string &error) {
    // GLSL wants #version ahead of all other code, so these lines go first.
    const std::string whole = (epoxy_is_desktop_gl() ? DESKTOP : EMBEDDED) + source;
    const char *text = whole.c_str();
    const unsigned shader = glCreateShader(type);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (!fine) {
        char words[1024] = "";
        glGetShaderInfoLog(shader, sizeof words, nullptr, words);
        error = words;
    }
    return shader;
}

unsigned build_program(const std::string &source, std::string &error) {
    std::string fragment = FRAGMENT;
    if (source == PLAIN_SHARP)
        fragment += std::string(TEXEL_SHARP) + PLAIN_MAIN;
    else if (source == PLAIN_SMOOTH)
        fragment += std::string(TEXEL_SMOOTH) + PLAIN_MAIN;
    else
        fragment += TEXEL_SHARP + (TEXEL_MIXED + source) + SHADER_MAIN;
    // A braced list is worked out from left to right, so when both halves fail, the fragment's
    // words replace the vertex's.
    const unsigned parts[] = {compile(GL_VERTEX_SHADER, VERTEX, error), compile(GL_FRAGMENT_SHADER, fragment, error)};
    unsigned program = glCreateProgram();
    for (const unsigned part : parts) glAttachShader(program, part);
    glLinkProgram(program);
    for (const unsigned part : parts) glDeleteShader(part);
    int fine = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &fine);
    if (fine) return program;
    // `error` should come in empty, or older words would stand for a failed link.
    if (error.empty()) error = "it can't be linked";
    glDeleteProgram(program);
    return 0;
}
