#include "engine/ui/canvas.hpp"
#include "engine/ui/panel.hpp"
#include <algorithm>

namespace engine {

Canvas::Canvas(World& world, Screen screen) : _world(world), _screen(screen) {}

Canvas::~Canvas() {
    for (auto panel : _panels) panel->_canvas = nullptr;
}

void Canvas::setScreen(const Screen& screen) { _screen = screen, _context = 0; }

/// Finds out which panels must be painted anew: those in which something changed, or moved.
void Canvas::settle(Object& object, UIPanel* panel) {
    if (!object._stale) return;
    object._stale = false;
    UIPanel* own = nullptr;
    for (auto& component : object._components)
        if (auto found = component->panel()) own = found;
    if (own && !own->_canvas) own->_canvas = this, _panels.push_back(own), _unsorted = true;
    UIPanel* painter = own ? own : panel;
    if (painter && (object._changed || (object._moved && !own))) painter->_stale = true;
    object._changed = object._moved = false;
    for (auto& child : object._children)
        if (child->active()) settle(*child, painter);
}

bool Canvas::update() {
    bool anew = _context != OnCard::now; // another context, or another screen
    if (!_world.root()._stale && !anew) return false;
    if (anew) {
        _context = OnCard::now;
        for (auto panel : _panels) panel->_stale = true;
    }
    settle(_world.root(), nullptr);
    if (_unsorted)
        std::stable_sort(_panels.begin(), _panels.end(), [](auto a, auto b) { return a->depth() < b->depth(); });
    _unsorted = false;
    paint();
    for (auto panel : _panels) panel->place(_screen);
    return true;
}

void Canvas::paint() {
    for (int round = -1; round != glyphs.round();) { // when the glyph sheet was full, all begins again
        if (round >= 0)
            for (auto panel : _panels) panel->_stale = true;
        round = glyphs.round();
        for (auto panel : _panels) {
            if (panel->object()->activeInTree() && panel->isStale(_screen))
                panel->paint(_painter, glyphs, _screen), ++painted;
            if (round != glyphs.round()) break;
        }
    }
}

void Canvas::draw() { draw({0, _screen.width(), _screen.height()}); }

void Canvas::draw(const Frame& frame) {
    renderer.setGlyphs(glyphs.upload());
    // What lies below a filter is drawn to a scene of its own, which the filter draws on.
    auto filters = std::count_if(_panels.begin(), _panels.end(), [](auto panel) { return panel->filter(); });
    int scene = 0;
    auto begin = [&] { renderer.begin(filters ? sized(_scenes[scene], frame.width, frame.height).frame() : frame); };
    begin(), renderer.clear({0, 0, 0, 1});
    for (std::size_t i = 0; i < _panels.size();) {
        if (auto filter = _panels[i]->filter()) {
            auto& below = *_scenes[scene];
            --filters, scene = 1 - scene;
            begin(), _filters.run(renderer, below, *filter);
        }
        i = drawFrom(i);
    }
}

/// Draws a panel, with those that follow and fade together with it. Returns the one after them.
std::size_t Canvas::drawFrom(std::size_t first) {
    auto seen = [](const UIPanel& panel) {
        auto& sheet = panel._sheet;
        return panel.object()->activeInTree() && !sheet.empty() && !sheet.reach().empty() && sheet.alpha > 0;
    };
    auto fader = _panels[first]->_sheet.fader;
    std::size_t end = first + 1;
    while (fader && end < _panels.size() && _panels[end]->_sheet.fader == fader && !_panels[end]->filter()) ++end;
    if (fader) {
        auto reach = Clip::Sides::nothing;
        for (auto i = first; i < end; ++i)
            if (seen(*_panels[i])) reach.widen(_panels[i]->_sheet.reach());
        if (reach.empty()) return end;
        renderer.beginFade(reach);
    }
    for (auto i = first; i < end; ++i)
        if (seen(*_panels[i])) _panels[i]->_sheet.draw(renderer);
    if (fader) renderer.endFade(_panels[first]->_sheet.alpha);
    return end;
}

} // namespace engine
