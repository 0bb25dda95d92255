#pragma once
#include "engine/draw/picture.hpp"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pictures that are shown together and share textures, each by its name.
class Atlas {
public:
    /// Reads an atlas file and the PNG files beside it; `docs/drawing.md` tells how it is written. None, and a line in
    /// the log that names the place, when something in it is broken.
    static std::shared_ptr<Atlas> load(const std::string& path);

    /// None when it has no such picture.
    const Picture* find(std::string_view name) const;
    /// All of them, by their names.
    const std::map<std::string, Picture, std::less<>>& pictures() const { return _pictures; }

    /// Of its file or folder, without the ending.
    const std::string& name() const { return _name; }
    const std::vector<std::shared_ptr<Texture>>& textures() const { return _textures; }

private:
    std::string _name;
    std::map<std::string, Picture, std::less<>> _pictures;
    std::vector<std::shared_ptr<Texture>> _textures;
};

/// For fields of templates, which name it: `assets` finds it.
bool readText(std::string_view name, std::shared_ptr<Atlas>&);

} // namespace engine
