#include "engine/draw/atlas.hpp"
#include "engine/draw/shelves.hpp"
#include "engine/draw/texture.hpp"
#include <algorithm>
#include <filesystem>

namespace engine {

namespace {
constexpr int side = 2048;
constexpr int gap = 4; ///< at the second half-size, a clear pixel is left between neighbours

struct Loose {
    std::string name;
    Image image;
    int x = 0, y = 0;
};

bool isSolid(const Image& image) {
    for (std::size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] < 255) return false;
    return true;
}

int upToFour(int n) { return (n + 3) / 4 * 4; }
} // namespace

std::shared_ptr<Atlas> Atlas::pack(const std::string& folder, float scale) {
    std::vector<Loose> all;
    for (auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().extension() == ".png")
            if (Image image = Image::read(file.path())) all.push_back({file.path().stem(), std::move(image)});
    std::sort(all.begin(), all.end(), [](auto& a, auto& b) {
        return a.image.height != b.image.height ? a.image.height > b.image.height : a.name < b.name;
    });

    auto atlas = std::make_shared<Atlas>();
    atlas->_name = std::filesystem::path(folder).stem();
    auto add = [&](const Loose& loose, const Texture& texture) -> Picture& {
        Picture p{&texture, float(loose.x), float(loose.y), float(loose.image.width), float(loose.image.height), scale};
        return atlas->_pictures[loose.name] = p;
    };
    std::vector<Loose*> sheet;
    Shelves shelves(side - gap, side - gap);
    auto finish = [&] {
        if (sheet.empty()) return;
        int height = 0;
        for (auto loose : sheet) height = std::max(height, upToFour(loose->y + loose->image.height + gap));
        Image all(side, height);
        for (auto loose : sheet) all.paste(loose->x, loose->y, loose->image);
        auto texture = std::make_shared<Texture>(std::move(all));
        for (auto loose : sheet) add(*loose, *texture).rim = true;
        atlas->_textures.push_back(std::move(texture));
        sheet.clear(), shelves = Shelves(side - gap, side - gap);
    };
    for (auto& loose : all) {
        int width = loose.image.width, height = loose.image.height;
        if (std::max(width, height) > side / 2) { // places stand alone: shown by themselves, and mostly solid
            auto texture = std::make_shared<Texture>(loose.image, loose.name);
            add(loose, *texture).solid = isSolid(loose.image);
            atlas->_textures.push_back(std::move(texture));
            continue;
        }
        auto place = [&] { return shelves.place(upToFour(width + gap), upToFour(height + gap), loose.x, loose.y); };
        if (!place()) finish(), place();
        loose.x += gap, loose.y += gap;
        sheet.push_back(&loose);
    }
    finish();
    return atlas;
}

} // namespace engine
