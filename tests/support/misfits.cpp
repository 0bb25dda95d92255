/*
 * Gathers the visible texts below an object with their rectangles in page coordinates, then puts
 * each through a chain of tests that ends at its first fault. The list is complete before testing
 * starts, because one test compares a text with those after it. Boxes from different objects
 * become comparable through onPage.
 */
#include "support/misfits.hpp"
#include "engine/draw/screen.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"

using namespace engine;

namespace {

constexpr float smallestRead = 12, slack = 3;
constexpr Rect wholePage{-Screen::page.x / 2, -Screen::page.y / 2, Screen::page.x, Screen::page.y};

/// A text that can be seen, and where it lies on the page.
struct Printed {
    UILabel* label;
    Rect place;
};

Rect onPage(const Object& object, Rect box) {
    const Affine tree = Affine::ofTree(object);
    const Vec3 from = tree(box.x, box.y), to = tree(box.right(), box.top());
    // A mirrored tree swaps the two corners, so the minimum and the absolute difference keep width
    // and height positive.
    return {std::min(from.x, to.x), std::min(from.y, to.y), std::abs(to.x - from.x), std::abs(to.y - from.y)};
}

Rect placeOf(const UILabel& label) {
    const Rect box = label.box();
    const Vec2 size = label.printedSize();
    // With a box 100 wide and a text 40 wide, an align of 0, 1 or 2 moves the text by 0, 30 or 60.
    return onPage(*label.object(), {box.x + (box.width - size.x) * int(label.align()) / 2,
                                    box.y + (box.height - size.y) * label.pivot().y, size.x, size.y});
}

void collect(Object& object, std::vector<Printed>& found) {
    auto* widget = object.get<UIWidget>();
    auto* panel = object.get<UIPanel>();
    if (!object.active() || (widget && widget->alpha() < 0.5f) || (panel && panel->alpha() < 0.5f)) return;
    if (auto* label = object.get<UILabel>(); label && !label->text().empty()) {
        const Rect place = placeOf(*label);
        const Vec2 middle{place.x + place.width / 2, place.y + place.height / 2};
        auto* holder = object.above<UIPanel>();
        // Only the middle must be visible: a text that juts out at an edge still has to get into
        // the list to be reported.
        if (wholePage.contains(middle) && (!holder || holder->shows(middle))) found.push_back({label, place});
    }
    for (auto& child : object.children()) collect(*child, found);
}

/// The size of its signs: a text that has shrunk is both narrower and lower than its font makes it.
float signSize(const UILabel& label) {
    TextBlock whole;
    layOut(label.text(), {.size = label.fontSize(), .plain = label.plain()}, whole);
    const Vec2 size = label.printedSize();
    // The larger ratio counts. At font size 24, half the width at full height still gives 24; half
    // of both gives 12.
    return label.fontSize() * std::min(1.f, std::max(size.x / whole.width, size.y / whole.height));
}

bool juts(const Rect& text, const Rect& room) { return text.x < room.x - slack || text.right() > room.right() + slack; }

/// Does it lie on something that is only partly on the page, like the neighbours in a carousel?
bool peeksIn(const Object& object) {
    for (auto* holder = object.parent(); holder; holder = holder->parent())
        if (std::abs(holder->worldPosition().x) > wholePage.right() - 40) return true;
    return false;
}

bool overlap(const Rect& a, const Rect& b) {
    const float across = std::min(a.right(), b.right()) - std::max(a.x, b.x);
    const float down = std::min(a.top(), b.top()) - std::max(a.y, b.y);
    // Rectangles that are apart give negative numbers here. Heights of 20 and 30 must share more
    // than 10 to count.
    return across > slack && down > std::min(a.height, b.height) / 2;
}

std::string faultOf(const Printed& text, const std::vector<Printed>& all) {
    const UILabel& label = *text.label;
    const Object& object = *label.object();
    if (label.printedSize().y > label.size().y + label.fontSize() / 2) return "leaves its box";
    if (juts(text.place, wholePage) && !peeksIn(object)) return "leaves the page";
    if (auto* button = object.parent()->get<UIButton>() ? object.parent()->get<UIWidget>() : nullptr)
        if (juts(text.place, onPage(*object.parent(), button->box()))) return "leaves its button";
    // A font of 30 must stay at 12 or more, but one of 10 only at 9, so small fonts aren't
    // reported for their design.
    if (signSize(label) < std::min(smallestRead, label.fontSize() - 1)) return "is too small";
    // Comparing addresses works because text is itself an element of this vector. Each pair is
    // seen once, from its earlier member.
    for (auto& other : all)
        if (&other > &text && other.label->text() != label.text() && overlap(text.place, other.place) &&
            other.label->object()->above<UIPanel>() == object.above<UIPanel>())
            return "lies on " + other.label->name();
    return {};
}

} // namespace

std::vector<Misfit> misfits(Object& page) {
    std::vector<Printed> all;
    collect(page, all);
    std::vector<Misfit> found;
    for (auto& text : all) {
        const std::string fault = faultOf(text, all);
        if (fault.empty()) continue;
        std::string line = text.label->text();
        std::ranges::replace(line, '\n', ' ');
        found.push_back({text.label->object()->parent()->name + "/" + text.label->name(), fault, line});
    }
    return found;
}
