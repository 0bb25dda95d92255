#include "engine/draw/pictures.hpp"
#include <algorithm>
#include <atomic>
#include <cstring>
#include <filesystem>
#include <thread>

namespace engine {

void Pictures::load(const std::string& folder, float scale) {
    struct Item {
        std::string path, name;
        int w, h, x, y;
        std::vector<std::uint8_t> pixels;
    };
    std::vector<Item> items;
    for (auto& f : std::filesystem::directory_iterator(folder))
        if (f.path().extension() == ".png") items.push_back({f.path(), f.path().stem(), 0, 0, 0, 0, {}});
    std::atomic<std::size_t> next = 0;
    std::vector<std::thread> crew;
    for (int i = 0; i < 8; ++i)
        crew.emplace_back([&] {
            for (std::size_t n; (n = next++) < items.size();)
                readPng(items[n].path, items[n].w, items[n].h, items[n].pixels);
        });
    for (auto& t : crew) t.join();
    items.push_back({"", "white", 8, 8, 0, 0, std::vector<std::uint8_t>(8 * 8 * 4, 255)});
    std::sort(items.begin(), items.end(), [](auto& a, auto& b) { return a.h != b.h ? a.h > b.h : a.name < b.name; });

    constexpr int side = 2048, gap = 4; // at the second half-size a clear pixel is left between neighbours
    std::vector<std::uint8_t> sheet(side * side * 4);
    Shelves shelves{side - gap, side - gap};
    std::vector<Item*> here;
    std::size_t used = 0;
    auto flush = [&] {
        if (here.empty()) return;
        int high = 4;
        for (auto i : here) high = std::max(high, i->y + i->h + gap);
        high = (high + 3) / 4 * 4;
        auto& t = _textures.emplace_back(new Texture(side, high, Texture::Colour, sheet.data(), true));
        for (auto i : here)
            _all[i->name] = {t.get(),      float(i->x),  float(i->y), float(i->w),        float(i->h),
                             i->w / scale, i->h / scale, scale,       i->name != "white", false};
        used += std::size_t(side) * high;
        std::fill(sheet.begin(), sheet.end(), 0);
        shelves = {side - gap, side - gap}, here.clear();
    };
    std::size_t filled = 0;
    for (auto& i : items) {
        if (i.pixels.empty()) continue;
        if (i.w > 1000 || i.h > 1000) { // places and whole pages stand alone
            bool solid = true;
            for (std::size_t p = 3; solid && p < i.pixels.size(); p += 4) solid = i.pixels[p] == 255;
            auto& t = _textures.emplace_back(new Texture(i.w, i.h, Texture::Colour, i.pixels.data(), true));
            _all[i.name] = {t.get(), 0, 0, float(i.w), float(i.h), i.w / scale, i.h / scale, scale, false, solid};
            continue;
        }
        int w = (i.w + gap + 3) / 4 * 4, h = (i.h + gap + 3) / 4 * 4;
        if (!shelves.place(w, h, i.x, i.y)) flush(), shelves.place(w, h, i.x, i.y);
        i.x += gap, i.y += gap;
        for (int y = 0; y < i.h; ++y)
            std::memcpy(&sheet[(std::size_t(i.y + y) * side + i.x) * 4], &i.pixels[std::size_t(y) * i.w * 4], i.w * 4);
        here.push_back(&i), filled += i.w * i.h;
    }
    flush();
    usage = double(filled) / used;
    auto& white = _all["white"]; // its middle, so that no clear pixel shines in
    white.u += 3, white.v += 3, white.du = white.dv = 2;
}

const Picture* Pictures::find(const std::string& name) const {
    auto it = _all.find(name);
    return it == _all.end() ? nullptr : &it->second;
}
unsigned Pictures::bytes() const {
    unsigned n = 0;
    for (auto& t : _textures) n += t->bytes;
    return n;
}

} // namespace engine
