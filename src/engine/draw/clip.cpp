#include "engine/draw/clip.hpp"
#include <algorithm>

namespace engine {

constexpr Clip::Sides Clip::Sides::nothing{1e9, 1e9, -1e9, -1e9};

Clip::Sides Clip::Sides::within(const Sides& o) const {
    return {std::max(left, o.left), std::max(foot, o.foot), std::min(right, o.right), std::min(top, o.top)};
}

void Clip::Sides::widen(const Sides& o) {
    if (!o.empty())
        *this = {std::min(left, o.left), std::min(foot, o.foot), std::max(right, o.right), std::max(top, o.top)};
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
