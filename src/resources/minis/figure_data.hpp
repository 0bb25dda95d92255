#pragma once
#include "engine/play/sprite_animation.hpp"
#include "resources/minis/animation_data.hpp"

/// A jointed figure with all its motions, shared by all who show it. It is read from text:
///
///     rate 30                                frames a second
///     sheet doll 512,256                     a texture and its size,
///     cell arm 4,4,60,140                    and a picture on it, whose middle lies on its joint
///     joint hip - 0,-70                      takes others along: its name, what it hangs on, its place there
///     part arm hip 40,-90 arm add            the same with a picture, and how that blends. The later lies above
///       arm rotation 0:12                    before the first motion: how it stands when no motion says otherwise
///     motion wave 40                         a motion and its frames
///       arm rotation 0:90 5:130 10:90 again  what changes: frame:value:ease, once or over and over
///       arm say 20:hello                     for whoever listens to the figure's `userData`
///     motion greet like wave                 begins as a copy
///
/// A part has position (from its place), rotation, scale, alpha and color, which those on it share; cell, flags (hide,
/// flipX, flipY, none), origin (the joint's place from the picture's middle), lean (how far the picture's upper and
/// lower edge move aside) and priority. Places are pixels, y down; it turns clockwise. Frames count from 0. A way
/// without an ease starts and ends softly.
struct FigureData {
    struct Sheet {
        std::string texture;
        std::vector<KeyFrame::ValueCell::Data> cells;
    };
    struct Part {
        std::string name;
        int parent = -1; ///< comes before it; negative: the figure itself
        bool isSprite = false;
        engine::Blend blend = engine::Blend::Over;
        AnimationData data;
    };

    std::vector<Sheet> sheets;
    std::vector<Part> parts;
    std::vector<engine::SpriteAnimation::Motion> motions;

    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    static FigureData read(std::string_view text, const std::string& file);

    /// Reads a built-in one in the background, for whoever asks for it next.
    static void readAhead(const std::string& name);
};

/// For fields of templates: "puppet" is the built-in "puppet.figure". None, and a line in the log, when that is missing
/// or broken.
bool readText(std::string_view name, std::shared_ptr<FigureData>&);
