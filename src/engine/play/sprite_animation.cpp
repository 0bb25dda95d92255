#include "engine/play/sprite_animation.hpp"
#include "engine/angle.hpp"
#include "engine/play/sprite_part.hpp"
#include "engine/ui/painter.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(SpriteAnimation)

void SpriteAnimation::describe(Describe<SpriteAnimation> d) { d.base<UIWidget>(); }

int SpriteAnimation::indexOf(std::string_view motion) const {
    auto found = std::ranges::find(_motions, motion, &Motion::name);
    return found == _motions.end() ? -1 : int(found - _motions.begin());
}

std::shared_ptr<Texture> SpriteAnimation::sheet(int number) const {
    return number >= 0 && number < std::ssize(_sheets) ? _sheets[number] : nullptr;
}

void SpriteAnimation::setSheet(int number, std::shared_ptr<Texture> sheet) {
    if (number >= std::ssize(_sheets)) _sheets.resize(number + 1);
    set(_sheets[number], std::move(sheet));
}

// ---- playing

void SpriteAnimation::onEnable() {
    _ticks = object()->world()->motion.subscribe(this, [this](double seconds) { step(seconds); });
}

bool SpriteAnimation::play(int motion, int times, int from, float speed) {
    _playing = motion >= 0 && motion < std::ssize(_motions) ? motion : -1;
    _times = times, _speed = std::max(0.f, speed), _runs = true, ++_plays;
    if (_playing < 0) return false;
    auto& played = _motions[motion];
    _time = _told = from = std::clamp(from, 0, played.last - played.first);
    set(_frame, played.first + from);
    return true;
}

void SpriteAnimation::step(double seconds) {
    if (!_runs) return;
    if (_playing < 0) {
        if (_times > 0) end();
        return;
    }
    const auto& motion = _motions[_playing];
    const int first = motion.first, frames = motion.last - first + 1;
    _time += seconds * motion.rate * _speed;
    const long come = long(_time + 1e-6); // thirty times a thirtieth is one
    const bool over = _times > 0 && come >= long(_times) * frames;
    const long shown = over ? long(_times) * frames - 1 : come;
    set(_frame, first + int(shown % frames));

    const unsigned plays = _plays;
    if (!userData.heard()) _told = shown + 1;
    while (_told <= shown) {
        tellUserData(first + int(_told++ % frames));
        if (plays != _plays || ended()) return;
    }
    if (over) end();
}

void SpriteAnimation::tellUserData(int frame) {
    std::vector<std::string> due; // first all of them: a listener may destroy parts
    for (auto part : object()->all<SpritePart>())
        if (auto data = part->userData(frame); !data.empty()) due.emplace_back(data);
    for (auto& data : due) userData.next(data);
}

void SpriteAnimation::end() {
    _runs = false;
    auto told = std::exchange(_ended, {}); // it may set another one
    if (!told) return;
    if (!told(*this) && !ended()) object()->destroy();
    if (!_ended) _ended = std::move(told);
}

// ---- drawing

namespace {

/// A part that shows a picture, with what the parts above it have done to it.
struct Placed {
    SpritePart::Pose pose;
    Affine at;
};

void place(const Object& parent, int frame, const Affine& at, Color color, std::vector<Placed>& placed) {
    for (auto& child : parent.children()) {
        auto part = child->active() ? child->get<SpritePart>() : nullptr;
        if (!part) continue;
        auto pose = part->pose(frame);
        pose.color = pose.color * color;
        if (pose.color.a <= 0) continue;
        const float turn = radiansOf(-pose.rotation), c = std::cos(turn), s = std::sin(turn);
        const Affine here = at * Affine{.x = {c * pose.scale.x, s * pose.scale.x, 0},
                                        .y = {-s * pose.scale.y, c * pose.scale.y, 0},
                                        .at = {pose.position.x, -pose.position.y, 0}};
        if (!part->hidden() && pose.pixels.width > 0) placed.push_back({pose, here});
        place(*child, frame, here, pose.color, placed);
    }
}

} // namespace

void SpriteAnimation::draw(Painter& painter) {
    if (_hidden) return;
    std::vector<Placed> placed;
    place(*object(), _frame, {}, color(), placed);
    std::ranges::stable_sort(placed, {}, [](const Placed& part) { return part.pose.priority; });
    for (auto& [pose, at] : placed) {
        auto texture = sheet(pose.sheet);
        if (!texture) continue;
        Painter::Corner corners[4];
        for (int i = 0; i < 4; ++i) {
            const float x = i % 2 * pose.pixels.width, y = i / 2 * pose.pixels.height;
            corners[i] = {at((x - pose.pivot.x + pose.bend[i].x) * pose.mirror.x,
                             (pose.pivot.y - y - pose.bend[i].y) * pose.mirror.y),
                          (pose.pixels.x + x) * texture->width() / pose.sheetSize.x,
                          (pose.pixels.y + y) * texture->height() / pose.sheetSize.y, pose.color};
        }
        painter.quad(texture.get(), corners, pose.blend);
    }
}

} // namespace engine
