#include "engine/play/movie.hpp"
#include "engine/io/read_file.hpp"
#include "engine/play/words.hpp"
#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

/// A track's name, and where the layer keeps it.
constexpr struct {
    std::string_view name;
    Timeline::Track Movie::Layer::* track;
} tracks[] = {{"position", &Movie::Layer::position},
              {"scale", &Movie::Layer::scale},
              {"rotation", &Movie::Layer::rotation},
              {"alpha", &Movie::Layer::alpha},
              {"color", &Movie::Layer::color}};

bool readClip(const Words& line, Movie& movie) {
    // A name that was a picture's above can't become a clip's: so none shows itself.
    if (line.size() < 2 || line.size() > 3 || movie.clip(line[1]) || movie.pictures.contains(line[1])) return false;
    auto& clip = movie.clips.emplace_back();
    clip.name = line[1];
    return line.size() < 3 || (readText(line[2], clip.frames) && clip.frames > 0);
}

bool readLayer(const Words& line, Movie& movie) {
    auto& clip = movie.clips.back();
    if (line.size() < 3 || line.size() > 5 || line[2] == clip.name) return false;
    auto& layer = clip.layers.emplace_back();
    layer.name = line[1], layer.shows = line[2];
    if (!movie.clip(layer.shows)) movie.pictures.try_emplace(layer.shows, layer.shows);
    return (line.size() < 4 || readText(line[3], layer.place)) && (line.size() < 5 || readText(line[4], layer.blend));
}

/// What changes or happens in the clip.
bool readChange(const Words& line, Movie::Clip& clip) {
    Timeline read;
    if (!read.read(line)) return false;
    if (!read.events.empty()) {
        auto& action = read.events[0];
        bool fits = action.time >= 1 && action.time <= clip.frames && action.time == int(action.time);
        if (!fits || (!clip.actions.empty() && clip.actions.back().time > action.time)) return false;
        clip.actions.push_back(std::move(action));
        return true;
    }
    auto layer = std::ranges::find(clip.layers, line[0], &Movie::Layer::name);
    auto kind = std::ranges::find(tracks, line[1], &std::decay_t<decltype(*tracks)>::name);
    if (layer == clip.layers.end() || kind == std::end(tracks)) return false;
    (*layer).*(kind->track) = std::move(read.tracks[0]);
    return true;
}

bool readLine(const Words& line, Movie& movie) {
    if (line[0] == "rate") return line.size() == 2 && readText(line[1], movie.rate) && movie.rate > 0;
    if (line[0] == "picture")
        return line.size() == 3 && movie.pictures.try_emplace(std::string(line[1]), line[2]).second;
    if (line[0] == "clip") return readClip(line, movie);
    if (movie.clips.empty()) return false;
    return line[0] == "show" ? readLayer(line, movie) : readChange(line, movie.clips.back());
}

} // namespace

int Movie::Clip::frameOf(std::string_view label) const {
    for (auto& a : actions)
        if (a.operation == "label" && a.argument == label) return int(a.time);
    return -1;
}

const Movie::Clip* Movie::clip(std::string_view name) const {
    auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

Movie Movie::read(std::string_view text, const std::string& file) {
    Movie movie;
    readLines(text, file, [&](const Words& line) { return readLine(line, movie); });
    if (!movie.clip("_root")) throw std::runtime_error(file + ": has no clip _root");
    return movie;
}

std::shared_ptr<Movie> Movie::load(const std::string& path) { return readFile<Movie>(path); }

} // namespace engine
