#include "resources/minis/key_frame.hpp"
#include <charconv>

namespace KeyFrame {

/// Each as the shortest text that tells it from all others, and a colon. Adding 0 makes -0 the same as 0.
template <class... N> static std::string text(N... numbers) {
    std::string all;
    char digits[32]; // more than any of them needs
    ((all.append(digits, std::to_chars(std::begin(digits), std::end(digits), numbers + 0).ptr) += ':'), ...);
    return all;
}

std::string keyOf(const ValueBools& value) { return std::to_string(value.Flag); }

std::string ValueCell::keyOf(const Data& cell) {
    auto& [x, y, width, height] = cell.Rectangle;
    return text(cell.TextureNo, x, y, width, height, cell.Pivot.x, cell.Pivot.y, cell.SizeOriginal.x,
                cell.SizeOriginal.y) +
           cell.name;
}

std::string keyOf(const ValueQuadrilateral& value) {
    std::string key;
    for (auto [x, y] : value.Coordinate) key += text(x, y);
    return key;
}

std::string keyOf(const MeshAlies& mesh) {
    // The lengths say where one list ends and the next begins.
    std::string key = text(mesh.Coordinate.size(), mesh.ColorOverlay.size(), mesh.UV.size());
    for (auto [x, y, z] : mesh.Coordinate) key += text(x, y, z);
    for (auto [r, g, b, a] : mesh.ColorOverlay) key += text(r, g, b, a);
    for (auto uv : {&mesh.UV, &mesh.UV2})
        for (auto [u, v] : *uv) key += text(u, v);
    return key;
}

} // namespace KeyFrame
