#include "engine/draw/color_filter.hpp"
#include "engine/draw/renderer.hpp"
#include <algorithm>

namespace engine {

static const char* correct = R"(
void main() {
    vec4 saturation = values[0], scale = values[1]; // saturation, brightness, contrast; red, green, blue
    vec3 c = texture(picture, uv).rgb;
    c = mix(vec3(dot(c, vec3(0.299, 0.587, 0.114))), c, saturation.x) * scale.rgb * saturation.y;
    colour = vec4((c - 0.5) * saturation.z + 0.5, 1.0);
})";

static const char* bright = R"(
void main() {
    vec3 c = texture(picture, uv).rgb;
    float most = max(c.r, max(c.g, c.b)), threshold = values[0].x;
    colour = vec4(c * max(most - threshold, 0.0) / max(most * (1.0 - threshold), 0.001), 1.0);
})";

/// Along one line; `values[0].xy` is the way to the last sample.
static const char* blur = R"(
void main() {
    vec3 sum = vec3(0.0);
    float all = 0.0;
    for (int i = -6; i <= 6; ++i) {
        float at = float(i) / 6.0, weight = exp(-3.0 * at * at);
        sum += texture(picture, uv + values[0].xy * at).rgb * weight, all += weight;
    }
    colour = vec4(sum / all, 1.0);
})";

static const char* join = R"(
void main() { colour = vec4(texture(picture, uv).rgb + texture(other, uv).rgb * values[0].x, 1.0); })";

bool ColorFilter::corrects() const {
    return saturation != 1 || brightness != 1 || contrast != 1 || red != 1 || green != 1 || blue != 1;
}

ColorFilterPasses::ColorFilterPasses() : _correct(correct), _bright(bright), _blur(blur), _join(join) {}
ColorFilterPasses::~ColorFilterPasses() = default;

void ColorFilterPasses::run(Renderer& renderer, const RenderTarget& picture, const ColorFilter& f) {
    Frame to = renderer.frame();
    const RenderTarget* from = &picture;
    if (f.corrects()) {
        if (f.shines()) renderer.begin((from = &sized(_corrected, to.width, to.height))->frame());
        _correct.run(picture, {f.saturation, f.brightness, f.contrast, 0, f.red, f.green, f.blue});
        if (!f.shines()) return;
    }
    float division = std::max(1.f, f.division);
    int width = std::max(1, int(to.width / division)), height = std::max(1, int(to.height / division));
    auto &one = sized(_one, width, height), &two = sized(_two, width, height);
    renderer.begin(one.frame()), _bright.run(*from, {f.threshold});
    renderer.begin(two.frame()), _blur.run(one, {f.radius / width, 0});
    renderer.begin(one.frame()), _blur.run(two, {0, f.radius / height});
    renderer.begin(to), _join.run(*from, {f.bloom}, &one);
    renderer.begin(to); // its own textures again
}

} // namespace engine
