#include "engine/draw/clip.hpp"
#include <algorithm>

namespace engine {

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
