#include "engine/ui/canvas.hpp"
#include "engine/draw/gl.hpp"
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
    if (own && !own->_canvas) {
        own->_canvas = this, _panels.push_back(own);
        if (panel) panel->_stale = true; // it may have painted what lies here until now
    }
    UIPanel* painter = own ? own : panel;
    if (painter && (object._changed || (object._moved && !own))) painter->_stale = true;
    object._changed = object._moved = false;
    for (auto& child : object._children)
        if (child->active()) settle(*child, painter);
}

bool Canvas::hides(const UIPanel& panel) const {
    auto& reach = panel._sheet.reach();
    return panel._opaque && panel._sheet.alpha >= 1 && reach.left <= 0 && reach.foot <= 0 &&
           reach.right >= _screen.width() && reach.top >= _screen.height();
}

bool Canvas::update() {
    bool anew = _context != OnCard::now; // another context, or another screen
    if (!_world.root()._stale && !anew) return false;
    if (anew) {
        _context = OnCard::now;
        for (auto panel : _panels) panel->_stale = true;
    }
    settle(_world.root(), nullptr);
    auto below = [](const UIPanel* a, const UIPanel* b) { return a->liesBelow(*b); };
    if (!std::ranges::is_sorted(_panels, below)) std::ranges::sort(_panels, below);
    paint();
    _shown.clear();
    for (auto panel : _panels)
        if (panel->object()->activeInTree()) {
            panel->place(_screen);
            bool seen = !panel->_sheet.reach().empty() && panel->_sheet.alpha > 0;
            if (hides(*panel)) _shown.clear();
            if (seen || panel->filter()) _shown.push_back(panel);
        }
    if (anew) _areas = {Clip::Sides::everything};
    return looksOtherwise() || anew;
}

bool Canvas::looksOtherwise() {
    bool differs = _layers.size() != _shown.size(), stirs = false;
    _layers.resize(_shown.size());
    for (std::size_t i = 0; i < _shown.size(); ++i) {
        Sheet& sheet = _shown[i]->_sheet;
        const Layer now{_shown[i], sheet.fader, sheet.alpha, _shown[i]->filter() != nullptr};
        differs |= std::exchange(_layers[i], now) != now || now.filters; // a filter's values aren't watched
        if (!sheet.hasStirred()) continue;
        stirs = true;
        Clip::join(_areas, sheet.lastReach()), Clip::join(_areas, sheet.reach());
    }
    if (differs) _areas = {Clip::Sides::everything};
    return differs || stirs;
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

/// A driver can be told to smooth the edges in every window: to such a one nothing can be copied.
static bool isSmoothed() {
    int samples = 0;
    glBindFramebuffer(GL_FRAMEBUFFER, 0), glGetIntegerv(GL_SAMPLES, &samples);
    return samples > 0;
}

/// Mostly a few things move on a page that stands still: only they are drawn anew, over a picture of the rest.
void Canvas::draw() {
    const int width = _screen.width(), height = _screen.height();
    auto areas = std::exchange(_areas, {});
    auto isWhole = [&](auto& a) { return a.left <= 0 && a.foot <= 0 && a.right >= width && a.top >= height; };
    if (areas.empty() || std::ranges::any_of(areas, isWhole) || (!_keeps && isSmoothed()))
        return _keeps = false, draw({0, width, height});
    const Frame kept = sized(_kept, width, height).frame();
    if (!std::exchange(_keeps, true)) areas = {Clip::Sides::everything};
    for (auto& area : areas) draw(kept, area);
    renderer.show(kept);
}

void Canvas::draw(const Frame& frame, const Clip::Sides& area) {
    renderer.setGlyphs(glyphs.upload());
    // What lies below a filter is drawn to a scene of its own, which the filter draws on.
    auto filters = std::count_if(_shown.begin(), _shown.end(), [](auto panel) { return panel->filter(); });
    int scene = 0;
    auto begin = [&] {
        renderer.begin(filters ? sized(_scenes[scene], frame.width, frame.height).frame() : frame, area);
    };
    begin(), renderer.clear({0, 0, 0, 1});
    for (auto next = _shown.begin(); next != _shown.end();) {
        if (auto filter = (*next)->filter()) {
            auto& below = *_scenes[scene];
            --filters, scene = 1 - scene;
            begin(), _filters.run(renderer, below, *filter);
            ++next;
            continue;
        }
        auto& sheet = (*next)->_sheet;
        auto end = std::find_if(next, _shown.end(),
                                [&](auto panel) { return panel->_sheet.fader != sheet.fader || panel->filter(); });
        if (sheet.fader) {
            auto reach = Clip::Sides::nothing;
            for (auto i = next; i != end; ++i) reach.widen((*i)->_sheet.reach());
            renderer.beginFade(reach);
        }
        for (; next != end; ++next) (*next)->_sheet.draw(renderer);
        if (sheet.fader) renderer.endFade(sheet.alpha);
    }
}

} // namespace engine
