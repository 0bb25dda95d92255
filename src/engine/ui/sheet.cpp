#include "engine/ui/sheet.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

void Sheet::take(const Painter& painter) {
    _batches = painter.batches();
    _mesh.write(painter.corners());
    _stirred = true;
}

/// The box round a batch as it is seen. What a camera sees can be anywhere.
Clip::Sides Sheet::pixels(const Painter::Batch& b, int width, int height) const {
    auto& m = _matrix.m;
    Clip::Sides all{0, 0, float(width), float(height)};
    if (m[3] != 0 || m[7] != 0 || m[11] != 0) return all;
    Clip::Sides box = Clip::Sides::nothing;
    for (float x : {b.left, b.right})
        for (float y : {b.foot, b.top}) {
            float px = (m[0] * x + m[4] * y + m[12] + 1) / 2 * width,
                  py = (m[1] * x + m[5] * y + m[13] + 1) / 2 * height;
            box = {std::min(box.left, px), std::min(box.foot, py), std::max(box.right, px), std::max(box.top, py)};
        }
    return box;
}

void Sheet::place(const Matrix& matrix, const Clip* clip, int width, int height) {
    _stirred |= matrix != _matrix || (clip ? !_clips || *clip != _clip : _clips);
    _matrix = matrix, _clips = clip;
    if (clip) _clip = *clip;
    auto& m = matrix.m;
    _shrinks = std::min(std::hypot(m[0] * width, m[1] * height), std::hypot(m[4] * width, m[5] * height)) < 1.99f;
    Clip::Sides limit = clip ? clip->edge : Clip::Sides{0, 0, float(width), float(height)};
    _lastReach = std::exchange(_reach, Clip::Sides::nothing), _places.clear();
    for (auto& batch : _batches) _reach.widen(_places.emplace_back(pixels(batch, width, height).within(limit)));
}

void Sheet::draw(Renderer& renderer) const {
    // Neighbours with the same look go out in one call; what can't be seen isn't sent.
    Painter::Batch open{};
    auto send = [&] {
        Renderer::Look look{open.texture, _clips ? &_clip : nullptr, open.blend, open.solid, open.faces,
                            open.signs,   open.small || _shrinks};
        if (open.count) renderer.draw(_mesh, open.first, open.count, _matrix, look);
        open.count = 0;
    };
    for (std::size_t i = 0; i < _batches.size(); ++i) {
        auto& next = _batches[i];
        bool seen = !_places[i].within(renderer.area()).empty();
        if (seen && open.count && open.goesWith(next)) {
            open.count += next.count, open.texture = open.texture ? open.texture : next.texture;
            open.signs |= next.signs, open.small |= next.small;
        } else {
            send();
            if (seen) open = next;
        }
    }
    send();
}

} // namespace engine
