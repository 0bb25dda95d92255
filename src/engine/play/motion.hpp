#pragma once
#include "engine/play/timeline.hpp"
#include <memory>

namespace engine {

/// What an animator plays: layers of states, a timeline each, and when one follows another.
///
///     layer Base                              the lowest comes first; "layer Glow 0" begins without weight
///     state Closed                             a layer begins with its first state
///     state Open 0.22 when bShow               from any state, once the parameter is true
///       . alpha 0:0 0.22:1                    (`Timeline` tells what stands below it)
///     state Close 0.14 when !bShow from Open
///     state Wait 2 loop after Open             when that has ended
///     state Bye 0.2 when Close end             after it the layer is left
///
/// Several conditions must all hold; "number=3" compares.
struct Motion {
    struct Condition {
        std::string parameter;
        int value = 1;
        bool equal = true;
    };
    struct State {
        Timeline timeline;
        std::vector<Condition> when;
        std::vector<std::string> from; ///< none: any
        bool after = false;            ///< only when that one has ended
        bool last = false;
    };
    struct Layer {
        std::string name;
        float weight = 1;
        std::vector<State> states;
    };
    std::vector<Layer> layers;

    /// Throws `std::runtime_error` "file:line: what" for what it can't read.
    static Motion read(std::string_view text, const std::string& file);

    /// Makes one known by name, so that templates can say it: "motion=dialog".
    static void offer(const std::string& name, Motion motion);
    static std::shared_ptr<const Motion> find(std::string_view name);
};

} // namespace engine
