#pragma once
#include "core/game.hpp"

/// One step of a load: a call, a resource, or a sequence of them. Tells one `Unit` when it is done.
struct ILoadSequenceHandler {
    virtual ~ILoadSequenceHandler() = default;
    virtual Observable<engine::Unit> AsObservable() = 0;
};
