#include "engine/play/movie_clip.hpp"
#include "engine/log.hpp"
#include <algorithm>

namespace engine {

MovieClip::MovieClip(const Movie& movie, const Movie::Clip& clip, std::string path)
    : _clip(clip), _path(std::move(path)) {
    for (auto& layer : clip.layers) {
        auto inner = movie.clip(layer.shows);
        _children.push_back(inner ? std::make_unique<MovieClip>(movie, *inner, _path + "." + layer.name) : nullptr);
    }
}

void MovieClip::go(int frame, bool plays) {
    _frame = std::clamp(frame, 1, _clip.frames);
    _next = 0, _plays = plays, _fresh = _told = true;
}

void MovieClip::go(std::string_view label, bool plays) {
    int frame = frameOf(label);
    if (frame > 0) return go(frame, plays);
    logError(_path + ": has no label " + std::string(label));
    _plays = plays, _told = _lost = true;
}

void MovieClip::advance(std::vector<Notice>& due) {
    for (auto& child : _children)
        if (child) child->advance(due);
    if (_fresh)
        enter(due);
    else if (_plays && _clip.frames > 1) {
        _frame = _next ? std::exchange(_next, 0) : _frame % _clip.frames + 1;
        enter(due);
    }
}

void MovieClip::enter(std::vector<Notice>& due) {
    _fresh = false;
    due.push_back({this, nullptr});
    const int frame = _frame;
    for (auto& a : _clip.actions) {
        if (int(a.time) != frame || a.operation == "label") continue;
        if (a.operation == "stop")
            stop();
        else if (a.operation == "play")
            _next = std::max(0, frameOf(a.argument));
        else
            due.push_back({this, &a.operation});
    }
}

} // namespace engine
