#include "engine/ui/trail.hpp"
#include "engine/affine.hpp"
#include "engine/frames.hpp"
#include "engine/ui/painter.hpp"
#include "engine/ui/stage.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UITrail)

void UITrail::describe(Describe<UITrail> d) {
    d.base<UIWidget>().field("time", &UITrail::_time);
    d.field("startWidth", &UITrail::_startWidth).field("endWidth", &UITrail::_endWidth);
}

void UITrail::onUpdate() {
    double now = frames().time;
    Vec3 place = Affine::ofTree(*object()).at;
    if (_way.empty() || !(_way.back().place == place)) _way.push_back({place, now});
    while (_way.size() > 1 && _way.front().when < now - _time) _way.pop_front();
    if (_way.size() > 1) object()->touch();
}

void UITrail::draw(Painter& painter) {
    auto stage = object()->above<UIStage>();
    Vec3 eye = stage && stage->camera() ? Affine::ofTree(*stage->camera()->object()).z : Vec3{0, 0, 1};
    Affine here = Affine::ofTree(*object()).inverse();
    double now = frames().time;
    Painter::Corner last[2];
    for (std::size_t i = 0; i < _way.size(); ++i) {
        // Its sides lie across the way and across the look of whoever sees it.
        Vec3 a = _way[i ? i - 1 : 0].place, b = _way[i + 1 < _way.size() ? i + 1 : i].place, p = _way[i].place;
        Vec3 side = (b - a).cross(eye);
        float age = std::min(1.f, float(now - _way[i].when) / _time),
              width = _startWidth + (_endWidth - _startWidth) * age;
        float length = side.length(), k = length > 0 ? width / 2 / length : 0;
        Color color = this->color().withAlpha(alpha() * (1 - age));
        Painter::Corner left{here(p + side * k), 0, 0, color};
        Painter::Corner right{here(p - side * k), 0, 0, color};
        if (i) painter.quad(nullptr, {last[0], left, last[1], right});
        last[0] = left, last[1] = right;
    }
}

} // namespace engine
