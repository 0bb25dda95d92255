#pragma once
#include "engine/describe.hpp"
#include "engine/stream.hpp"

namespace engine {

class UIButton : public Component {
public:
    static void describe(Describe<UIButton> d);
    Vec2 size;
    std::string operation;
    Subject<Handle<UIButton>> clicked;
    void press(bool down);
    bool down = false;
};

} // namespace engine
