#include "engine/draw/mesh.hpp"
#include "engine/draw/gl.hpp"
#include <cstddef>

namespace engine {

Mesh::~Mesh() {
    if (_array) glDeleteVertexArrays(1, &_array.id), glDeleteBuffers(1, &_buffer.id);
}

void Mesh::write(const std::vector<Vertex>& corners) {
    if (!_array) {
        unsigned array, buffer;
        glGenVertexArrays(1, &array), glGenBuffers(1, &buffer);
        _array = array, _buffer = buffer, _firstQuad = -1;
    }
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.id);
    glBufferData(GL_ARRAY_BUFFER, corners.size() * sizeof(Vertex), corners.data(), GL_DYNAMIC_DRAW);
}

/// Makes it the one that is drawn, its quads counted from `firstQuad` on: indices have 16 bits.
void Mesh::bind(int firstQuad, unsigned indices) const {
    glBindVertexArray(_array.id);
    if (_firstQuad == firstQuad) return;
    _firstQuad = firstQuad;
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.id), glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    auto at = [&](std::size_t offset) {
        return reinterpret_cast<void*>(std::size_t(firstQuad) * 4 * sizeof(Vertex) + offset);
    };
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, r)));
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, kind)));
    for (int i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
}

} // namespace engine
