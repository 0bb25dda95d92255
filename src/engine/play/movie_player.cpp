#include "engine/play/movie_player.hpp"
#include "engine/affine.hpp"
#include "engine/angle.hpp"
#include "engine/draw/assets.hpp"
#include "engine/log.hpp"
#include "engine/ui/painter.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(MoviePlayer)

/// What stands in for a movie or a clip that isn't there.
static const std::shared_ptr<Movie>& nothing() {
    static auto empty = std::make_shared<Movie>(Movie::read("clip _root", ""));
    return empty;
}

void MoviePlayer::describe(Describe<MoviePlayer> d) { d.base<UIWidget>().field("movie", &MoviePlayer::_movie); }

// ---- loading

void MoviePlayer::show(std::shared_ptr<Movie> movie) {
    unload();
    _movie = movie ? std::move(movie) : nothing();
    _pictures.clear();
    for (auto& [name, source] : _movie->pictures) load(name, source);
    begin(_movie->clip("_root"));
}

void MoviePlayer::begin(const Movie::Clip* clip) {
    unload();
    _absent.clear();
    auto root = _root = std::make_shared<MovieClip>(*_movie, clip ? *clip : nothing()->clips[0], "_root");
    _time = 0, _begun = false;
    std::vector<MovieClip*> clips;
    root->each([&](MovieClip& clip) {
        clips.push_back(&clip);
        if (auto life = _lives.find(clip.path()); life != _lives.end()) clip._life = &life->second;
    });
    // A handler may show another movie.
    for (auto told : {&MovieClip::Life::loaded, &MovieClip::Life::postLoaded})
        for (auto clip : clips)
            if (clip->_life && _root == root) (clip->_life->*told).next(clip);
    object()->touch();
}

void MoviePlayer::unload() {
    if (auto root = std::exchange(_root, nullptr))
        root->each([](MovieClip& clip) {
            if (clip._life) clip._life->unloaded.next(&clip);
        });
}

std::shared_ptr<Texture> MoviePlayer::loadTexture(const std::string& name) { return assets::texture(name); }

static Picture whole(const Texture& texture) {
    float width = texture.width(), height = texture.height();
    return {.texture = &texture, .width = width, .height = height, .scale = width / texture.size().x};
}

void MoviePlayer::load(const std::string& name, const std::string& source) {
    auto slash = source.find('/');
    if (slash == source.npos) {
        if (auto texture = loadTexture(source)) _pictures[name] = {whole(*texture), texture->size(), texture};
        return;
    }
    auto atlas = assets::atlas(source.substr(0, slash));
    auto picture = atlas ? atlas->find(source.substr(slash + 1)) : nullptr;
    if (picture)
        _pictures[name] = {*picture, picture->size(), atlas};
    else if (atlas)
        logError(source + ": there is no such picture");
}

bool MoviePlayer::replace(std::string_view name, Shown by) {
    auto found = _pictures.find(name);
    if (found == _pictures.end()) return false;
    by.size = found->second.size;
    found->second = std::move(by);
    object()->touch();
    return true;
}
bool MoviePlayer::replace(std::string_view name, std::shared_ptr<Texture> by) {
    return by && replace(name, Shown{whole(*by), {}, by});
}
bool MoviePlayer::replace(std::string_view name, std::shared_ptr<Atlas> by, std::string_view sprite) {
    auto picture = by ? by->find(sprite) : nullptr;
    return picture && replace(name, Shown{*picture, {}, by});
}

std::vector<std::string> MoviePlayer::pictures() const {
    std::vector<std::string> names;
    for (auto& [name, shown] : _pictures) names.push_back(name);
    return names;
}

// ---- its life

void MoviePlayer::onEnable() {
    _ticks = object()->world()->motion.subscribe(this, [this](double seconds) { step(seconds); });
}
void MoviePlayer::onStart() {
    if (!_root) show(_movie);
}
void MoviePlayer::onDestroy() { unload(); }

Subject<>& MoviePlayer::event(std::string_view name) {
    auto found = std::ranges::find_if(_events, [&](auto& e) { return e->name == name; });
    if (found != _events.end()) return (*found)->told;
    auto& made = _events.emplace_back(std::make_unique<Event>());
    made->name = name;
    return made->told;
}

MovieClip::Life& MoviePlayer::life(const std::string& path) {
    auto& life = _lives[path];
    if (auto& there = clip(path); _root) there._life = &life;
    return life;
}

MovieClip& MoviePlayer::clip(std::string_view path) {
    MovieClip* found = nullptr;
    if (_root) _root->each([&](MovieClip& clip) { found = !found && clip.path() == path ? &clip : found; });
    return found ? *found
                 : _absent.try_emplace(std::string(path), *nothing(), nothing()->clips[0], std::string(path))
                       .first->second;
}

void MoviePlayer::step(double seconds) {
    if (!_root || _paused) return;
    _time = std::exchange(_begun, true) ? _time + seconds * _movie->rate : 1;
    // An event may do anything to this player, other than free its memory.
    auto root = _root;
    bool moves = false;
    while (_time >= 1 && _root == root && !_paused) {
        --_time;
        std::vector<MovieClip::Notice> due;
        root->advance(due);
        moves |= !due.empty();
        tell(due);
        if (_root != root) return; // the old movie may have gone
        bool rests = !root->_plays || root->_next || root->_frame == root->frames();
        if (rests && !root->_fresh && std::exchange(root->_told, false)) tellMissing(std::exchange(root->_lost, false));
    }
    if (_root != root) return;
    root->each([&](MovieClip& clip) {
        if (_root != root) return;
        moves |= clip._plays && clip.frames() > 1;
        if (clip._life) clip._life->updated.next(&clip), clip._life->rendered.next(&clip);
    });
    if (moves) object()->touch();
}

void MoviePlayer::tell(const std::vector<MovieClip::Notice>& due) {
    auto root = _root;
    for (auto& notice : due) {
        if (_root != root) return;
        if (notice.event)
            event(*notice.event).next();
        else if (notice.clip->_life)
            notice.clip->_life->entered.next(notice.clip);
    }
}

bool MoviePlayer::raises(const std::string& name) const {
    return std::ranges::any_of(_movie->clips, [&](auto& clip) {
        return std::ranges::find(clip.actions, name, &Timeline::Event::operation) != clip.actions.end();
    });
}

void MoviePlayer::tellMissing(bool all) {
    auto root = _root;
    for (std::size_t i = 0; i < _events.size() && _root == root; ++i)
        if (auto& e = *_events[i]; e.told.heard() && (all || !raises(e.name))) e.told.next();
}

// ---- drawing

/// Keys on neighbouring frames are a jump: nothing lies between them.
static Numbers value(const Timeline::Track& track, float frame, Numbers otherwise) {
    if (track.keys.empty()) return otherwise;
    auto next = std::ranges::upper_bound(track.keys, frame, {}, &Timeline::Key::time);
    bool jumps = next != track.keys.begin() && next != track.keys.end() && next->time - next[-1].time <= 1;
    return jumps ? next[-1].numbers : track.at(frame);
}

/// With one clear pixel more on each side, which makes the edge soft at any turn.
static void drawPicture(Painter& painter, const Picture& p, Vec2 size, const Affine& at, Color shade, Blend blend) {
    const Vec2 own = p.size();
    const float rim = p.rim, edge = rim / p.scale, kx = size.x / own.x, ky = size.y / own.y;
    const float left = (p.cut[0] - edge - own.x / 2) * kx, right = (own.x / 2 - p.cut[1] + edge) * kx;
    const float top = (own.y / 2 - p.cut[2] + edge) * ky, foot = (p.cut[3] - edge - own.y / 2) * ky;
    const bool whole = p.width == p.texture->width() && p.height == p.texture->height();
    const bool upright = at.x.x > 0 && at.x.y == 0 && at.y.x == 0;
    if (whole && upright && p.texture->solid()) { // a place: it runs on where the screen is higher than the page
        const Vec3 low = at(left, foot), high = at(right, top);
        return painter.texture(*p.texture, {0, 0, 1, 1}, {low.x, low.y, high.x - low.x, high.y - low.y},
                               {shade, blend});
    }
    const float u = p.left - rim, v = p.top - rim, u2 = p.left + p.width + rim, v2 = p.top + p.height + rim;
    painter.quad(p.texture,
                 {{at(left, top), u, v, shade},
                  {at(right, top), u2, v, shade},
                  {at(left, foot), u, v2, shade},
                  {at(right, foot), u2, v2, shade}},
                 blend);
}

void MoviePlayer::draw(Painter& painter) {
    if (_root) draw(painter, *_root, {}, color());
}

void MoviePlayer::draw(Painter& painter, const MovieClip& clip, const Affine& at, Color color) const {
    if (!clip._visible) return;
    bool flows = clip._plays && !clip._fresh && !clip._next && clip._frame < clip.frames();
    const float frame = clip._frame + (flows ? float(_time) : 0);
    for (std::size_t i = 0; i < clip._children.size(); ++i) {
        auto& layer = clip._clip.layers[i];
        Numbers tint = value(layer.color, frame, Color());
        Color shade = color * Color{tint[0], tint[1], tint[2], tint[3] * value(layer.alpha, frame, 1)[0]};
        if (shade.a <= 0) continue;
        Numbers place = value(layer.position, frame, layer.place), scale = value(layer.scale, frame, 1);
        float turn = radiansOf(-value(layer.rotation, frame, 0)[0]), c = std::cos(turn), s = std::sin(turn);
        Affine here = at * Affine{.x = {c * scale[0], s * scale[0], 0},
                                  .y = {-s * scale[1], c * scale[1], 0},
                                  .at = {place[0], -place[1], 0}};
        if (auto& child = clip._children[i])
            draw(painter, *child, here, shade);
        else if (auto found = _pictures.find(layer.shows); found != _pictures.end() && found->second.picture.texture)
            drawPicture(painter, found->second.picture, found->second.size, here, shade, layer.blend);
    }
}

} // namespace engine
