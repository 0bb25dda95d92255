#include "engine/play/motion.hpp"
#include "engine/play/words.hpp"
#include <map>

namespace engine {

namespace {

Motion::Condition condition(std::string_view word) {
    if (word.starts_with('!')) return {std::string(word.substr(1)), 0};
    auto equals = word.find('=');
    if (equals == word.npos) return {std::string(word), 0, false};
    Motion::Condition c{std::string(word.substr(0, equals))};
    return readText(word.substr(equals + 1), c.value) ? c : Motion::Condition{};
}

bool readLayer(const Words& line, Motion::Layer& layer) {
    if (line.size() < 2) return false;
    bool weighs = line.size() > 2 && readText(line.back(), layer.weight);
    auto& last = line[line.size() - 1 - weighs];
    layer.name = {line[1].data(), last.data() + last.size()}; // "Base Layer" is one name
    return true;
}

bool readState(const Words& line, Motion::State& state) {
    if (line.size() < 2) return false;
    state.timeline.name = line[1];
    std::size_t i = 2;
    if (i < line.size() && readText(line[i], state.timeline.length)) ++i;
    for (std::string_view part; i < line.size(); ++i) {
        auto word = line[i];
        if (word == "loop")
            state.timeline.loops = true;
        else if (word == "end")
            state.last = true;
        else if (word == "when" || word == "from" || word == "after")
            part = word, state.after |= word == "after";
        else if (part == "when") {
            if (state.when.emplace_back(condition(word)).parameter.empty()) return false;
        } else if (!part.empty())
            state.from.emplace_back(word);
        else
            return false;
    }
    return true;
}

auto& known() {
    static std::map<std::string, std::shared_ptr<const Motion>, std::less<>> all;
    return all;
}

} // namespace

Motion Motion::read(std::string_view text, const std::string& file) {
    Motion motion;
    readLines(text, file, [&](const Words& line) {
        auto& layers = motion.layers;
        if (line[0] == "layer") return readLayer(line, layers.emplace_back());
        if (line[0] == "state") {
            if (layers.empty()) layers.emplace_back().name = "Base Layer";
            return readState(line, layers.back().states.emplace_back());
        }
        return !layers.empty() && !layers.back().states.empty() && layers.back().states.back().timeline.read(line);
    });
    return motion;
}

void Motion::offer(const std::string& name, Motion motion) {
    known().insert_or_assign(name, std::make_shared<const Motion>(std::move(motion)));
}

std::shared_ptr<const Motion> Motion::find(std::string_view name) {
    auto found = known().find(name);
    return found == known().end() ? nullptr : found->second;
}

} // namespace engine
