#include "engine/draw/model.hpp"
#include "engine/io/read_file.hpp"
#include "engine/play/words.hpp"
#include "engine/type.hpp"
#include <algorithm>

namespace engine {

/// The item with this number: from 1, or from -1 backwards.
template <class T> static bool pick(const std::vector<T>& all, std::string_view number, T& item) {
    int n, count = int(all.size());
    if (!readText(number, n) || n == 0 || n > count || n < -count) return false;
    item = all[n > 0 ? n - 1 : count + n];
    return true;
}

Model Model::read(std::string_view text, const std::string& file) {
    Model model{{}, file};
    std::vector<Vec3> places;
    std::vector<Vec2> uvs;
    std::string part;

    // "7", "7/3", "7/3/1" or "7//1"
    auto readCorner = [&](std::string_view word, Corner& corner) {
        const auto slash = word.find('/');
        auto uv = slash == word.npos ? std::string_view() : word.substr(slash + 1);
        uv = uv.substr(0, uv.find('/'));
        return pick(places, word.substr(0, slash), corner.place) && (uv.empty() || pick(uvs, uv, corner.uv));
    };
    auto readFace = [&](const Words& words) {
        std::vector<Corner> corners(words.size() - 1);
        for (std::size_t i = 0; i < corners.size(); ++i)
            if (!readCorner(words[i + 1], corners[i])) return false;
        auto& triangles = model.parts[part];
        for (std::size_t i = 2; i < corners.size(); ++i)
            triangles.insert(triangles.end(), {corners[0], corners[i - 1], corners[i]});
        return true;
    };
    readLines(text, file, [&](const Words& w) {
        if (w[0] == "v" && w.size() >= 4) {
            Vec3& p = places.emplace_back();
            return readText(w[1], p.x) && readText(w[2], p.y) && readText(w[3], p.z);
        }
        if (w[0] == "vt" && w.size() >= 3) {
            Vec2& uv = uvs.emplace_back();
            return readText(w[1], uv.x) && readText(w[2], uv.y);
        }
        if (w[0] == "o" && w.size() == 2) return part = w[1], true;
        if (w[0] == "f" && w.size() >= 4) return readFace(w);
        constexpr std::string_view passedOver[] = {"vn", "g", "s", "mtllib", "usemtl"};
        return std::ranges::count(passedOver, w[0]) > 0;
    });
    return model;
}

std::shared_ptr<Model> Model::load(const std::string& path) { return readFile<Model>(path); }

} // namespace engine
