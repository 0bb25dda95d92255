#pragma once
#include "engine/play/ease.hpp"
#include "engine/play/property.hpp"
#include "engine/play/words.hpp"
#include <string>
#include <vector>

namespace engine {

/// Values of objects over time, and operations that are called at given times. Built by code, or read from text:
///
///     state Open 0.22
///       Window scale 0:0.92 0.22:1:outBack       an object below, a property, keys of time:value:ease
///       . alpha 0:0 0.22:1                       "." is the object that plays it
///       Badge active 0:false 0.1:true            what isn't a number changes at its key
///       0.22 OnOpened 1                          a time, an operation of the object's components, its argument
struct Timeline {
    struct Key {
        float time = 0;
        Numbers numbers;
        std::string text;
        Ease ease = Ease::Linear; ///< of the way here from the key before
    };
    struct Track {
        std::string object, property;
        std::vector<Key> keys; ///< in the order of their times

        /// Its numbers at a time.
        Numbers at(float time) const;
    };
    struct Event {
        float time = 0;
        std::string operation, argument;
    };

    std::string name;
    float length = 0; ///< seconds
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Event> events; ///< in the order of their times. All are raised, also in one without length.

    /// Takes one line of a timeline's text, split into words. False when it can't be read.
    bool read(const Words& words);
};

} // namespace engine
