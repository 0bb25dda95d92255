#include "core/util/jumpable_stack_debug.hpp"
#include "engine/template.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>

/// A thin strip along x, tilted up and then turned round the upright.
static constexpr auto line = R"(
DebugLine rot=0,{turn},0
  strip rot=0,0,{tilt}
    + UISprite atlas=CommonUIAtlas sprite=white size={length},2 pivot=0,0.5 color=#{rgba:08x} depth={depth}
)";

void JumpableStackDebug::DrawLine(engine::Object& space, engine::Vec3 start, engine::Vec3 end, engine::Color color,
                                  double duration, bool depthTest) {
    using fmt::arg;
    constexpr float degrees = 180 / std::numbers::pi_v<float>;
    constexpr int aboveAll = 1'000'000;
    const engine::Vec3 way = end - start;
    if (way.length() == 0) return;
    unsigned rgba = 0;
    for (float part : {color.r, color.g, color.b, color.a})
        rgba = rgba << 8 | unsigned(std::clamp(part, 0.f, 1.f) * 255);
    const auto text =
        fmt::format(line, arg("turn", std::atan2(-way.z, way.x) * degrees),
                    arg("tilt", std::atan2(way.y, std::hypot(way.x, way.z)) * degrees), arg("length", way.length()),
                    arg("rgba", rgba), arg("depth", depthTest ? 0 : aboveAll));
    engine::Object* made = engine::Template(text, "DebugLine").make(space);
    made->setPosition(start);
    made->destroyAfter(std::max(duration, 1e-3));
}
