#pragma once
#include "engine/vector.hpp"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Shapes in space that never change, each by its name. Read from a Wavefront file, as modelling programs write it:
///
///     v -50 0 50          a place
///     vt 0 0              a place in the texture, in shares from its lower left
///     o top               the faces below belong to this part
///     f 1/1 2/2 3/3 4/4   a face: numbers of its places, counterclockwise for who sees it
///
/// Normals, groups and materials are passed over.
struct Model {
    struct Corner {
        Vec3 place;
        Vec2 uv;
    };
    /// Three corners for each triangle.
    using Part = std::vector<Corner>;
    std::map<std::string, Part, std::less<>> parts;
    std::string file;

    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    static Model read(std::string_view text, const std::string& file);
    /// None, and a line in the log, when it is broken.
    static std::shared_ptr<Model> load(const std::string& path);
};

/// For fields of templates, which name it: `assets` finds it.
bool readText(std::string_view name, std::shared_ptr<Model>&);

} // namespace engine
