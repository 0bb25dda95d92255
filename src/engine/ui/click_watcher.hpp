#pragma once
#include "engine/component.hpp"
#include "engine/subject.hpp"

namespace engine {

/// Beside the world's `Pointer`, it hears of every click, whatever is clicked.
class UIClickWatcher : public Component {
public:
    /// Told before the object itself is.
    Subject<Handle<Object>> clicking;
    /// Told when the object and all its handlers have been.
    Subject<> handled;
};

} // namespace engine
