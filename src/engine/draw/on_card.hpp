#pragma once

namespace engine {

/// What the graphics card calls something, and which context knows it by that name: with a lost context, all it held is
/// gone, and whoever has a name from it makes the thing anew.
struct OnCard {
    unsigned id = 0, context = 0;

    explicit operator bool() const { return id && context == now; }
    void operator=(unsigned made) { id = made, context = now; }

    static unsigned now; ///< counts the contexts that there were
};

} // namespace engine
