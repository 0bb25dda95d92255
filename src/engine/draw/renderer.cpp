#include "engine/draw/renderer.hpp"
#include "engine/draw/gl.hpp"
#include "engine/draw/texture.hpp"
#include <algorithm>
#include <cmath>
#include <string>

namespace engine {

namespace {

constexpr int quadsAtOnce = 16384; ///< 65,536 corners: as far as 16-bit indices reach

const char* quadCorner = R"(#version 300 es
layout(location=0) in vec3 place;
layout(location=1) in vec2 spot;
layout(location=2) in vec4 colour;
layout(location=3) in uint quadKind;
uniform mat4 matrix;
out vec2 uv;
out vec4 tint;
flat out uint kind;
void main() {
    gl_Position = matrix * vec4(place, 1.0);
    uv = spot, tint = colour, kind = quadKind;
}
)";

/// `CLIP` and `TEXT` make four programs of it: without a graphics card, what isn't needed costs too. Pictures are drawn
/// larger than they are mostly shown: the bias keeps them crisp.
const std::string quadPixel = R"(
precision highp float;
precision highp sampler2D;
uniform sampler2D picture, glyphs, mask;
uniform vec4 edges, softness, maskPlace;
in vec2 uv;
in vec4 tint;
flat in uint kind;
out vec4 colour;
void main() {
    colour = tint;
    if (kind == 0u) colour *= texture(picture, uv, -0.5);
#ifdef TEXT
    if (kind == 1u) colour *= texture(glyphs, uv).r;
#endif
#ifdef CLIP
    vec2 at = gl_FragCoord.xy;
    vec4 inside = clamp(vec4(at - edges.xy, edges.zw - at) * softness, 0.0, 1.0);
    colour *= inside.x * inside.y * inside.z * inside.w * texture(mask, (at - maskPlace.xy) * maskPlace.zw).a;
#endif
}
)";

void beginBlend(Blend blend) {
    if (blend == Blend::Multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
    if (blend == Blend::Subtract) {
        glBlendEquationSeparate(GL_FUNC_REVERSE_SUBTRACT, GL_FUNC_ADD);
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    }
}

void endBlend(Blend blend) {
    if (blend == Blend::Subtract) glBlendEquation(GL_FUNC_ADD);
    if (blend != Blend::Over) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

/// What the bound texture shows beyond its edges.
void setWrap(int wrap) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap), glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

/// How the bound texture is shown in fewer pixels than it has.
void setShrinking(int filter) { glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter); }

} // namespace

void Renderer::prepare() {
    if (_white) return;
    for (bool clips : {false, true})
        for (bool text : {false, true}) {
            auto& p = _programs[clips][text];
            const std::string wants = std::string(clips ? "#define CLIP\n" : "") + (text ? "#define TEXT\n" : "");
            p = makeProgram(quadCorner, ("#version 300 es\n" + wants + quadPixel).c_str(),
                            {"picture", "glyphs", "mask"});
            p.matrix = glGetUniformLocation(p.id, "matrix"), p.edges = glGetUniformLocation(p.id, "edges");
            p.softness = glGetUniformLocation(p.id, "softness"), p.maskPlace = glGetUniformLocation(p.id, "maskPlace");
        }
    _white = makeTexture(1, 1, GL_RGBA, "\xff\xff\xff\xff");

    std::vector<std::uint16_t> corners;
    for (int i = 0; i < quadsAtOnce; ++i)
        for (int k : {0, 1, 2, 2, 1, 3}) corners.push_back(i * 4 + k);
    unsigned indices;
    glBindVertexArray(0), glGenBuffers(1, &indices), glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * 2, corners.data(), GL_STATIC_DRAW);
    _indices = indices;
}

void Renderer::begin(const Frame& frame, const Clip::Sides& area) {
    prepare();
    _frame = frame, _area = area;
    glEnable(GL_SCISSOR_TEST), limit(area);
    glBindFramebuffer(GL_FRAMEBUFFER, frame.id), glViewport(0, 0, frame.width, frame.height);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA), glEnable(GL_BLEND);
    glActiveTexture(GL_TEXTURE1), glBindTexture(GL_TEXTURE_2D, _glyphs ? _glyphs : _white.id);
    glActiveTexture(GL_TEXTURE0);
}

void Renderer::show(const Frame& from) {
    const int width = from.width, height = from.height;
    begin({0, width, height});
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.id);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

/// Leaves all other pixels alone.
void Renderer::limit(const Clip::Sides& sides) const {
    const Clip::Sides p = sides.within(_area);
    int x = std::max(0.f, std::floor(p.left)), y = std::max(0.f, std::floor(p.foot));
    glScissor(x, y, std::max(0, int(std::ceil(p.right)) - x), std::max(0, int(std::ceil(p.top)) - y));
}

void Renderer::beginFade(const Clip::Sides& pixels) {
    _fadingPixels = pixels;
    glBindFramebuffer(GL_FRAMEBUFFER, sized(_fading, _frame.width, _frame.height).frame().id);
    limit(pixels), clear({0, 0, 0, 0}), limit(_area);
}

void Renderer::endFade(float alpha) {
    glBindFramebuffer(GL_FRAMEBUFFER, _frame.id);
    limit(_fadingPixels), _fade.run(*_fading, {alpha}), limit(_area);
    ++draws;
}

void Renderer::clear(Color c) { glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a), glClear(GL_COLOR_BUFFER_BIT); }

void Renderer::use(const Program& program, const Clip& clip) {
    auto share = [](float pixels) { return pixels > 0 ? 1 / pixels : 1e6f; }; // the shader multiplies
    auto& [edge, soft, mask, place] = clip;
    glUniform4f(program.edges, edge.left, edge.foot, edge.right, edge.top);
    glUniform4f(program.softness, share(soft.left), share(soft.foot), share(soft.right), share(soft.top));
    if (mask)
        glUniform4f(program.maskPlace, place.left, place.top, 1 / (place.right - place.left),
                    1 / (place.foot - place.top));
    glActiveTexture(GL_TEXTURE2), glBindTexture(GL_TEXTURE_2D, mask ? mask->id() : _white.id);
    glActiveTexture(GL_TEXTURE0);
    limit(edge);
}

/// Is the scissors' work enough: are its edges hard?
static bool cuts(const Clip& clip) { return !clip.mask && clip.soft == Clip::Sides{}; }

/// The pixels whose middle lies in a box.
static Clip::Sides middles(const Clip::Sides& s) {
    return {std::floor(s.left - 0.5f) + 1, std::floor(s.foot - 0.5f) + 1, std::ceil(s.right - 0.5f),
            std::ceil(s.top - 0.5f)};
}

void Renderer::draw(const Mesh& mesh, int firstQuad, int quads, const Matrix& matrix, const Look& look) {
    const bool fades = look.clip && !cuts(*look.clip), solid = look.solid && !fades;
    const Program& program = _programs[fades][look.signs];
    glUseProgram(program.id);
    glUniformMatrix4fv(program.matrix, 1, false, matrix.m);
    if (fades)
        use(program, *look.clip);
    else if (look.clip)
        limit(middles(look.clip->edge));
    beginBlend(look.blend);
    if (solid) glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, look.texture ? look.texture->id() : _white.id);
    const bool large = look.texture && !look.small; // without a graphics card, to choose a size costs a third of all
    if (large) setShrinking(GL_LINEAR);
    if (look.faces) glEnable(GL_CULL_FACE), setWrap(GL_REPEAT);
    for (int at = firstQuad, end = firstQuad + quads; at < end;) {
        int base = at / quadsAtOnce * quadsAtOnce, count = std::min(end, base + quadsAtOnce) - at;
        mesh.bind(base, _indices.id);
        glDrawElements(GL_TRIANGLES, count * 6, GL_UNSIGNED_SHORT,
                       reinterpret_cast<void*>(std::size_t(at - base) * 12));
        ++draws, at += count;
    }
    if (look.faces) glDisable(GL_CULL_FACE), setWrap(GL_CLAMP_TO_EDGE);
    if (large) setShrinking(GL_LINEAR_MIPMAP_LINEAR);
    if (solid) glEnable(GL_BLEND);
    endBlend(look.blend);
    if (look.clip) limit(_area);
}

} // namespace engine
