#include "engine/draw/renderer.hpp"
#include <SDL2/SDL.h>
#include <cstring>
#include <epoxy/gl.h>
#include <png.h>
#include <stdexcept>

namespace engine {

namespace {
constexpr int quads = 16384; // 65,536 corners: what 16-bit indices reach

const char* corner = R"(#version 300 es
precision highp sampler2D;
layout(location=0) in vec3 place;
layout(location=1) in vec2 spot;
layout(location=2) in vec4 colour;
layout(location=3) in float glyph;
uniform mat4 matrix;
uniform float alpha;
uniform sampler2D picture, glyphs;
out vec2 uv;
out vec4 tint;
flat out float kind;
void main() {
    gl_Position = matrix * vec4(place, 1.0);
    // Places in whole texels: a share of the texture's width in 16 bits would blur text by a hair.
    uv = spot / vec2(glyph > 0.5 ? textureSize(glyphs, 0) : textureSize(picture, 0));
    tint = colour * alpha, kind = glyph;
}
)";
const char* pixel = R"(precision highp float;
precision highp sampler2D;
uniform sampler2D picture, glyphs, mask;
uniform vec4 edges, soft, maskAt;
in vec2 uv;
in vec4 tint;
flat in float kind;
out vec4 colour;
void main() {
    colour = (kind > 0.5 ? vec4(texture(glyphs, uv).r) : texture(picture, uv, -0.5)) * tint;
#ifdef CLIP
    vec2 p = gl_FragCoord.xy;
    vec4 in4 = clamp(vec4(p - edges.xy, edges.zw - p) * soft, 0.0, 1.0);
    colour *= in4.x * in4.y * in4.z * in4.w * texture(mask, (p - maskAt.xy) * maskAt.zw).a;
#endif
}
)";
unsigned shader(unsigned kind, const char* a, const char* b, const char* c) {
    unsigned s = glCreateShader(kind);
    const char* text[] = {a, b, c};
    glShaderSource(s, 3, text, nullptr), glCompileShader(s);
    int good;
    glGetShaderiv(s, GL_COMPILE_STATUS, &good);
    if (!good) {
        char log[2000];
        glGetShaderInfoLog(s, sizeof log, nullptr, log);
        throw std::runtime_error(log);
    }
    return s;
}
} // namespace

Matrix Matrix::operator*(const Matrix& b) const {
    Matrix r;
    for (int c = 0; c < 4; ++c)
        for (int i = 0; i < 4; ++i) {
            float s = 0;
            for (int k = 0; k < 4; ++k) s += m[k * 4 + i] * b.m[c * 4 + k];
            r.m[c * 4 + i] = s;
        }
    return r;
}

Renderer::Renderer(int w, int h) : width(w), height(h) {
    if (SDL_Init(SDL_INIT_VIDEO)) throw std::runtime_error(SDL_GetError());
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    auto window = SDL_CreateWindow("", 0, 0, w, h, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    if (!window) throw std::runtime_error(SDL_GetError());
    _window = window, _context = SDL_GL_CreateContext(window);
    if (!_context) throw std::runtime_error(SDL_GetError());

    auto program = [](const char* define) {
        Program p;
        p.id = glCreateProgram();
        glAttachShader(p.id, shader(GL_VERTEX_SHADER, "", "", corner));
        glAttachShader(p.id, shader(GL_FRAGMENT_SHADER, "#version 300 es\n", define, pixel));
        glLinkProgram(p.id), glUseProgram(p.id);
        const char* names[] = {"picture", "glyphs", "mask"};
        for (int i = 0; i < 3; ++i) glUniform1i(glGetUniformLocation(p.id, names[i]), i);
        p.matrix = glGetUniformLocation(p.id, "matrix"), p.alpha = glGetUniformLocation(p.id, "alpha");
        p.edges = glGetUniformLocation(p.id, "edges"), p.soft = glGetUniformLocation(p.id, "soft");
        p.maskAt = glGetUniformLocation(p.id, "maskAt");
        return p;
    };
    _plain = program(""), _clipped = program("#define CLIP\n");

    std::vector<std::uint16_t> index;
    for (int i = 0; i < quads; ++i)
        for (int k : {0, 1, 2, 2, 1, 3}) index.push_back(i * 4 + k);
    glGenBuffers(1, &_indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, index.size() * 2, index.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);

    _white.reset(new Texture(1, 1, Texture::Colour, "\xff\xff\xff\xff", false));
    glGenFramebuffers(1, &_frame), glGenRenderbuffers(1, &_target);
    glBindRenderbuffer(GL_RENDERBUFFER, _target);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, w, h);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _target);
}

Renderer::~Renderer() {
    _white.reset(), _group.reset(), _sheet.reset();
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(static_cast<SDL_Window*>(_window));
}

void Clip::narrow(const Clip& o) {
    auto edge = [&](float& mine, float other, int i, bool tighter) {
        if (tighter)
            mine = other, soft[i] = o.soft[i];
        else if (mine == other)
            soft[i] = std::max(soft[i], o.soft[i]);
    };
    edge(left, o.left, 0, o.left > left), edge(low, o.low, 1, o.low > low);
    edge(right, o.right, 2, o.right < right), edge(top, o.top, 3, o.top < top);
    if (!mask && o.mask) mask = o.mask, std::copy(o.maskAt, o.maskAt + 4, maskAt);
}

void Renderer::begin(Color c) {
    glViewport(0, 0, width, height);
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a), glClear(GL_COLOR_BUFFER_BIT);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA), glEnable(GL_BLEND);
    glActiveTexture(GL_TEXTURE1), glBindTexture(GL_TEXTURE_2D, glyphs ? glyphs->id : 0);
    glActiveTexture(GL_TEXTURE0);
    _now = nullptr, draws = 0;
}

void Renderer::draw(const Mesh& mesh, int first, int count, const Texture* t, const Matrix& matrix, float alpha,
                    const Clip* clip, bool opaque) {
    const Program& p = clip ? _clipped : _plain;
    if (_now != &p) glUseProgram(p.id), _now = &p;
    glUniformMatrix4fv(p.matrix, 1, false, matrix.m);
    glUniform1f(p.alpha, alpha);
    if (clip) {
        auto soft = [](float s) { return s > 0 ? 1 / s : 1e6f; };
        glUniform4f(p.edges, clip->left, clip->low, clip->right, clip->top);
        glUniform4f(p.soft, soft(clip->soft[0]), soft(clip->soft[1]), soft(clip->soft[2]), soft(clip->soft[3]));
        auto m = clip->maskAt;
        glUniform4f(p.maskAt, m[0], m[1] + m[3], 1 / m[2], -1 / m[3]);
        glActiveTexture(GL_TEXTURE2), glBindTexture(GL_TEXTURE_2D, (clip->mask ? clip->mask : _white.get())->id),
            glActiveTexture(GL_TEXTURE0);
        glEnable(GL_SCISSOR_TEST);
        int l = std::floor(std::max(0.f, clip->left)), b = std::floor(std::max(0.f, clip->low));
        glScissor(l, b, std::max(0, int(std::ceil(clip->right)) - l), std::max(0, int(std::ceil(clip->top)) - b));
    }
    if (opaque) glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, t ? t->id : 0);
    glBindVertexArray(mesh._array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    for (int at = first; at < first + count;) { // 16-bit indices: move the arrays for what lies beyond them
        int base = at / quads * quads, n = std::min(first + count, base + quads) - at;
        if (base || first + count > quads) {
            glBindBuffer(GL_ARRAY_BUFFER, mesh._buffer);
            auto from = reinterpret_cast<char*>(std::size_t(base) * 4 * sizeof(Vertex));
            glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), from);
            glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, false, sizeof(Vertex), from + 12);
            glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), from + 16);
            glVertexAttribPointer(3, 1, GL_UNSIGNED_BYTE, true, sizeof(Vertex), from + 20);
        }
        glDrawElements(GL_TRIANGLES, n * 6, GL_UNSIGNED_SHORT, reinterpret_cast<void*>(std::size_t(at - base) * 12));
        ++draws, at += n;
    }
    if (opaque) glEnable(GL_BLEND);
    if (clip) glDisable(GL_SCISSOR_TEST);
}

void Renderer::beginGroup() {
    if (!_group) {
        _group.reset(new Texture(width, height, Texture::Colour, nullptr, false));
        glGenFramebuffers(1, &_groupFrame), glBindFramebuffer(GL_FRAMEBUFFER, _groupFrame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _group->id, 0);
        _sheet.reset(new Mesh);
        std::vector<Vertex> v;
        for (int i = 0; i < 4; ++i)
            v.push_back({i & 1 ? 1.f : -1.f,
                         i & 2 ? 1.f : -1.f,
                         0,
                         std::uint16_t(i & 1 ? width : 0),
                         std::uint16_t(i & 2 ? height : 0),
                         255,
                         255,
                         255,
                         255,
                         0,
                         {}});
        _sheet->write(v);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, _groupFrame);
    glClearColor(0, 0, 0, 0), glClear(GL_COLOR_BUFFER_BIT);
}
void Renderer::endGroup(float alpha) {
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    draw(*_sheet, 0, 1, _group.get(), Matrix(), alpha);
}

void Renderer::end() { glBindVertexArray(0), glFlush(); }

std::vector<std::uint8_t> Renderer::read() const {
    std::vector<std::uint8_t> all(std::size_t(width) * height * 4), out(all.size());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, all.data());
    for (int y = 0; y < height; ++y)
        std::memcpy(&out[std::size_t(y) * width * 4], &all[std::size_t(height - 1 - y) * width * 4], width * 4);
    return out;
}

Texture::Texture(int w, int h, Kind kind, const void* pixels, bool mipmaps) : width(w), height(h) {
    glGenTextures(1, &id), glBindTexture(GL_TEXTURE_2D, id);
    bool c = kind == Colour;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, c ? GL_RGBA8 : GL_R8, w, h, 0, c ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, pixels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE),
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (mipmaps) { // halved here: the driver's own way is slow in software, and differs from phone to phone
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 2);
        std::vector<std::uint8_t> half;
        auto from = static_cast<const std::uint8_t*>(pixels);
        for (int level = 1, fw = w, fh = h; level <= 2; ++level) {
            int hw = std::max(1, fw / 2), hh = std::max(1, fh / 2);
            std::vector<std::uint8_t> next(std::size_t(hw) * hh * 4);
            for (int y = 0; y < hh; ++y) {
                const std::uint8_t *a = from + std::size_t(2 * y) * fw * 4, *b = a + (2 * y + 1 < fh ? fw * 4 : 0);
                std::uint8_t* to = &next[std::size_t(y) * hw * 4];
                for (int x = 0; x < hw; ++x, a += 8, b += 8, to += 4)
                    for (int k = 0; k < 4; ++k) to[k] = (a[k] + a[k + 4] + b[k] + b[k + 4] + 2) / 4;
            }
            glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, hw, hh, 0, GL_RGBA, GL_UNSIGNED_BYTE, next.data());
            half.swap(next), from = half.data(), fw = hw, fh = hh;
        }
    }
    bytes = w * h * (c ? 4 : 1) * (mipmaps ? 1.3125 : 1);
}
Texture::~Texture() { glDeleteTextures(1, &id); }
void Texture::write(int x, int y, int w, int h, const void* pixels) {
    glBindTexture(GL_TEXTURE_2D, id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, w, h, GL_RED, GL_UNSIGNED_BYTE, pixels);
}

Mesh::~Mesh() {
    if (_array) glDeleteVertexArrays(1, &_array), glDeleteBuffers(1, &_buffer);
}
void Mesh::write(const std::vector<Vertex>& all) {
    if (!_array) glGenVertexArrays(1, &_array), glGenBuffers(1, &_buffer);
    glBindVertexArray(_array), glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, all.size() * sizeof(Vertex), all.data(), GL_DYNAMIC_DRAW);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), nullptr);
    glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, false, sizeof(Vertex), reinterpret_cast<void*>(12));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), reinterpret_cast<void*>(16));
    glVertexAttribPointer(3, 1, GL_UNSIGNED_BYTE, true, sizeof(Vertex), reinterpret_cast<void*>(20));
    for (int i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
}

bool readPng(const std::string& path, int& w, int& h, std::vector<std::uint8_t>& out) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, path.c_str())) return false;
    image.format = PNG_FORMAT_RGBA;
    out.resize(PNG_IMAGE_SIZE(image));
    w = image.width, h = image.height;
    if (!png_image_finish_read(&image, nullptr, out.data(), 0, nullptr)) return false;
    for (std::size_t i = 0; i < out.size(); i += 4)
        if (unsigned a = out[i + 3]; a < 255)
            for (int k = 0; k < 3; ++k) out[i + k] = (out[i + k] * a + 127) / 255;
    return true;
}
void writePng(const std::string& path, int w, int h, const std::vector<std::uint8_t>& rgba) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION, image.width = w, image.height = h, image.format = PNG_FORMAT_RGBA;
    png_image_write_to_file(&image, path.c_str(), 0, rgba.data(), 0, nullptr);
}

} // namespace engine
