#pragma once
#include "engine/draw/on_card.hpp"
#include <initializer_list>

namespace engine {

class RenderTarget;

/// A shader that runs over all of the current target. Its text has `uv`, from 0,0 at the lower left, the textures
/// `picture` and `other`, and up to 16 numbers in `vec4 values[4]`; it writes `colour`.
class ScreenPass {
public:
    explicit ScreenPass(const char* main) : _main(main) {}

    void run(const RenderTarget& picture, std::initializer_list<float> values = {},
             const RenderTarget* other = nullptr);

private:
    const char* _main;
    OnCard _program;
    int _values = 0;
};

} // namespace engine
