#include "engine/draw/clip.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

constexpr Clip::Sides Clip::Sides::nothing{1e9, 1e9, -1e9, -1e9}, Clip::Sides::everything{0, 0, 1e5, 1e5};

Clip::Sides Clip::Sides::within(const Sides& o) const {
    return {std::max(left, o.left), std::max(foot, o.foot), std::min(right, o.right), std::min(top, o.top)};
}

void Clip::Sides::widen(const Sides& o) {
    if (!o.empty())
        *this = {std::min(left, o.left), std::min(foot, o.foot), std::max(right, o.right), std::max(top, o.top)};
}

void Clip::join(std::vector<Sides>& boxes, Sides box) {
    constexpr float calls = 4096; // to draw one more box costs about as much as so many pixels
    auto pixels = [](const Sides& s) { return (s.right - s.left) * (s.top - s.foot); };
    if (box.empty()) return;
    box = {std::floor(box.left), std::floor(box.foot), std::ceil(box.right), std::ceil(box.top)};
    for (auto i = boxes.begin(); i != boxes.end();) {
        Sides both = box;
        both.widen(*i);
        if (pixels(both) > pixels(box) + pixels(*i) + calls)
            ++i;
        else // it may reach those now that were passed
            box = both, boxes.erase(i), i = boxes.begin();
    }
    boxes.push_back(box);
}

void Clip::narrow(const Clip& other) {
    auto take = [&](float Sides::* side, bool tighter) {
        if (edge.*side == other.edge.*side)
            soft.*side = std::max(soft.*side, other.soft.*side);
        else if (tighter)
            edge.*side = other.edge.*side, soft.*side = other.soft.*side;
    };
    take(&Sides::left, other.edge.left > edge.left), take(&Sides::foot, other.edge.foot > edge.foot);
    take(&Sides::right, other.edge.right < edge.right), take(&Sides::top, other.edge.top < edge.top);
    if (!mask) mask = other.mask, maskPlace = other.maskPlace;
}

} // namespace engine
