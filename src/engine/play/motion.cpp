#include "engine/play/motion.hpp"
#include <map>
#include <stdexcept>

namespace engine {

namespace {

std::vector<std::string_view> words(std::string_view line) {
    std::vector<std::string_view> all;
    for (std::size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
        auto end = std::min(line.find_first_of(" \t\r", at), line.size());
        all.push_back(line.substr(at, end - at));
        at = end;
    }
    return all;
}

Motion::Condition condition(std::string_view word) {
    if (word.starts_with('!')) return {std::string(word.substr(1)), 0};
    auto equals = word.find('=');
    if (equals == word.npos) return {std::string(word), 0, false};
    Motion::Condition c{std::string(word.substr(0, equals))};
    return readText(word.substr(equals + 1), c.value) ? c : Motion::Condition{};
}

bool readState(const std::vector<std::string_view>& line, Motion::State& state) {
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
    for (int number = 1; !text.empty(); ++number) {
        auto end = std::min(text.find('\n'), text.size());
        auto line = words(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.empty() || line[0].starts_with('#')) continue;
        bool good;
        if (line[0] == "layer") {
            auto& layer = motion.layers.emplace_back();
            good = line.size() > 1;
            if (good) {
                bool weighs = line.size() > 2 && readText(line.back(), layer.weight);
                auto& last = line[line.size() - 1 - weighs];
                layer.name = {line[1].data(), last.data() + last.size()}; // "Base Layer" is one name
            }
        } else if (line[0] == "state") {
            if (motion.layers.empty()) motion.layers.emplace_back().name = "Base Layer";
            good = readState(line, motion.layers.back().states.emplace_back());
        } else
            good = !motion.layers.empty() && !motion.layers.back().states.empty() &&
                   motion.layers.back().states.back().timeline.read(line);
        if (!good)
            throw std::runtime_error(file + ":" + std::to_string(number) + ": can't read '" +
                                     std::string(line[0].data(), line.back().data() + line.back().size()) + "'");
    }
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
