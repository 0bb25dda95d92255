#pragma once
#include "engine/draw/shape.hpp"
#include <cstdint>

namespace engine {

/// Pixels on the GPU. Rows from the top, alpha premultiplied.
class Texture {
public:
    enum Kind { Colour, Coverage };
    Texture(int width, int height, Kind, const void* pixels, bool mipmaps);
    ~Texture();
    Texture(const Texture&) = delete;
    void write(int x, int y, int w, int h, const void* pixels);
    int width, height;
    unsigned id = 0;
    unsigned bytes = 0;
};

struct Vertex {
    float x, y, z;
    std::uint16_t u, v;
    std::uint8_t r, g, b, a; ///< premultiplied; a 0 with colour adds light
    std::uint8_t glyph, pad[3];
};

/// Quads that lie ready on the GPU.
class Mesh {
public:
    ~Mesh();
    void write(const std::vector<Vertex>&);
    unsigned _array = 0, _buffer = 0;
    std::size_t _room = 0;
};

/// Where a draw may show: window pixels from the lower left, how soft each edge is, and a picture's alpha.
struct Clip {
    float left = 0, low = 0, right = 0, top = 0;
    float soft[4] = {}; ///< of the same four edges
    /// Only what both show. Each edge keeps its own softness.
    void narrow(const Clip&);
    const Texture* mask = nullptr;
    float maskAt[4] = {0, 0, 1, 1}; ///< window pixels
};

/// All drawing goes through here: quads of one texture (and glyphs), one blend state, at most one clip.
class Renderer {
public:
    Renderer(int width, int height);
    ~Renderer();
    void begin(Color clear);
    /// `first` and `count` in quads. Opaque: no blending, for what fills the ground.
    void draw(const Mesh&, int first, int count, const Texture*, const Matrix&, float alpha, const Clip* = nullptr,
              bool opaque = false);
    void end();
    /// What is drawn in between fades as one sheet: nothing shines through what lies on it.
    void beginGroup();
    void endGroup(float alpha);
    /// The finished frame, RGBA, rows from the top.
    std::vector<std::uint8_t> read() const;

    int width, height;
    const Texture* glyphs = nullptr;
    int draws = 0;

private:
    void* _window = nullptr;
    void* _context = nullptr;
    unsigned _frame = 0, _target = 0, _indices = 0;
    struct Program {
        unsigned id;
        int matrix, alpha, edges, soft, maskAt;
    } _plain{}, _clipped{};
    const Program* _now = nullptr;
    std::unique_ptr<Texture> _white, _group;
    std::unique_ptr<Mesh> _sheet;
    unsigned _groupFrame = 0;
};

bool readPng(const std::string& path, int& w, int& h, std::vector<std::uint8_t>& premultiplied);
void writePng(const std::string& path, int w, int h, const std::vector<std::uint8_t>& rgba);

} // namespace engine
