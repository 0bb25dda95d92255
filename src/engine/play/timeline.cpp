#include "engine/play/timeline.hpp"
#include <algorithm>

namespace engine {

Numbers Timeline::Track::at(float time) const {
    auto next = std::find_if(keys.begin(), keys.end(), [time](auto& k) { return k.time > time; });
    if (next == keys.end()) return keys.back().numbers;
    if (next == keys.begin()) return next->numbers;
    auto& last = next[-1];
    return between(last.numbers, next->numbers, ease(next->ease, (time - last.time) / (next->time - last.time)));
}

bool Timeline::read(const Words& words) {
    if (float time; readText(words[0], time)) {
        if (words.size() < 2 || (!events.empty() && events.back().time > time)) return false;
        auto& e = events.emplace_back(Event{time, std::string(words[1]), {}});
        if (words.size() > 2) e.argument = {words[2].data(), words.back().data() + words.back().size()};
        return true;
    }
    if (words.size() < 3) return false;
    auto& track = tracks.emplace_back(Track{std::string(words[0]), std::string(words[1]), {}});
    for (std::size_t i = 2; i < words.size(); ++i) {
        auto first = words[i].find(':'), second = words[i].find(':', first + 1);
        Key key;
        if (first == words[i].npos || !readText(words[i].substr(0, first), key.time)) return false;
        if (second != words[i].npos && !readText(words[i].substr(second + 1), key.ease)) return false;
        key.text = words[i].substr(first + 1, second - first - 1);
        readNumbers(key.text, key.numbers);
        if (!track.keys.empty() && track.keys.back().time >= key.time) return false;
        track.keys.push_back(std::move(key));
    }
    return true;
}

} // namespace engine
