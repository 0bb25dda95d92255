#include "engine/play/ease.hpp"
#include <algorithm>
#include <cmath>
#include <iterator>

namespace engine {

namespace {

constexpr float pi = 3.14159265f;

float back(float t, float beyond) { return t * t * ((beyond + 1) * t - beyond); }

float bounceOut(float t) {
    constexpr float k = 7.5625f;
    struct {
        float until, middle, low;
    } constexpr arcs[] = {{0.36363637f, 0, 0},
                          {0.72727275f, 0.54545456f, 0.75f},
                          {0.90909091f, 0.8181818f, 0.9375f},
                          {INFINITY, 0.95454544f, 0.984375f}};
    auto a = std::find_if(std::begin(arcs), std::end(arcs) - 1, [t](auto& arc) { return t < arc.until; });
    return k * (t - a->middle) * (t - a->middle) + a->low;
}

float spring(float t) {
    return (std::sin(t * pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}

/// Each family by its slow start; its slow end is the same turned round.
struct {
    const char* name;
    float (*in)(float t);
} constexpr families[] = {
    {"Quad", [](float t) { return t * t; }},
    {"Cubic", [](float t) { return t * t * t; }},
    {"Quart", [](float t) { return t * t * t * t; }},
    {"Quint", [](float t) { return t * t * t * t * t; }},
    {"Sine", [](float t) { return 1 - std::cos(t * pi / 2); }},
    {"Expo", [](float t) { return std::exp2(10 * (t - 1)); }},
    {"Circ", [](float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); }},
    {"Bounce", [](float t) { return 1 - bounceOut(1 - t); }},
    {"Back", [](float t) { return back(t, 1.70158f); }},
    {"Elastic",
     [](float t) { return t == 0 || t == 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f); }},
};
constexpr const char* forms[] = {"in", "out", "inOut"};

} // namespace

float ease(Ease kind, float t) {
    if (kind == Ease::Linear) return std::clamp(t, 0.f, 1.f);
    if (kind == Ease::Spring) return spring(std::clamp(t, 0.f, 1.f));
    int n = int(kind) - int(Ease::InQuad);
    auto in = families[n / 3].in;
    if (kind == Ease::InOutBack) in = [](float u) { return back(u, 1.70158f * 1.525f); };
    switch (n % 3) {
    case 0: return in(t);
    case 1: return 1 - in(1 - t);
    default: return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

bool readText(std::string_view text, Ease& kind) {
    if (text == "linear") return kind = Ease::Linear, true;
    if (text == "spring") return kind = Ease::Spring, true;
    for (int n = 0; n < int(std::size(families)) * 3; ++n) {
        std::string_view form = forms[n % 3];
        if (text.starts_with(form) && text.substr(form.size()) == families[n / 3].name)
            return kind = Ease(int(Ease::InQuad) + n), true;
    }
    return false;
}

} // namespace engine
