#pragma once
#include "engine/draw/blend.hpp"
#include "engine/play/timeline.hpp"
#include <map>
#include <memory>

namespace engine {

/// Pictures that lie on one another and move, in clips that lie in other clips. Built by code, or read from text:
///
///     rate 30                                    frames a second
///     picture sky night-sky                      a picture's name in this movie: a texture, or ATLAS/SPRITE
///     clip star 60                               a clip and its frames; it may show those above it
///       show light Lights/glow 0,0 add           a layer: its name, a picture or a clip, its place, how it blends
///       light alpha 1:0 30:1:outQuad 60:0        what changes: frame:value:ease
///     clip _root 300                             the one that plays
///       show sky sky 320,568
///       show star star 500,200
///       1 label open                             a frame, and what happens there
///       120 stop
///       240 End                                  any other word is an event
///       300 play open                            goes on from a label
///
/// A layer has position, scale, rotation, alpha and color. Places are page units from the upper left, y down; it turns
/// clockwise round its middle. Keys on neighbouring frames are a jump. Frames count from 1, and a clip begins anew
/// after its last one.
struct Movie {
    struct Layer {
        std::string name, shows;
        Vec2 place;
        Blend blend = Blend::Over;
        Timeline::Track position, scale, rotation, alpha, color; ///< those without keys change nothing
    };
    struct Clip {
        std::string name;
        int frames = 1;
        std::vector<Layer> layers;            ///< the lowest first
        std::vector<Timeline::Event> actions; ///< in the order of their frames

        /// Negative when there is no such label.
        int frameOf(std::string_view label) const;
    };

    float rate = 30;
    std::map<std::string, std::string, std::less<>> pictures; ///< where each comes from, by its name here
    std::vector<Clip> clips;

    const Clip* clip(std::string_view name) const;

    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    static Movie read(std::string_view text, const std::string& file);
    /// None, and a line in the log, when it is broken.
    static std::shared_ptr<Movie> load(const std::string& path);
};

/// For fields of templates, which name it: `assets` finds it.
bool readText(std::string_view name, std::shared_ptr<Movie>&);

} // namespace engine
