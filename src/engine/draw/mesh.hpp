#pragma once
#include "engine/draw/on_card.hpp"
#include <cstdint>
#include <vector>

namespace engine {

/// A corner of a quad.
struct Vertex {
    enum Kind : std::uint8_t { picture, glyph, plain };

    float x, y, z;
    float u, v;              ///< shares of the texture, from its upper left
    std::uint8_t r, g, b, a; ///< premultiplied; colour with alpha 0 adds its light
    Kind kind;
    std::uint8_t pad[3];
};

/// Quads that lie ready on the graphics card: upper left, upper right, lower left, lower right.
class Mesh {
public:
    Mesh() = default;
    ~Mesh();
    Mesh(const Mesh&) = delete;

    void write(const std::vector<Vertex>& corners);

private:
    friend class Renderer;
    void bind(int firstQuad, unsigned indices) const;
    OnCard _array, _buffer;
    mutable int _firstQuad = -1;
};

} // namespace engine
