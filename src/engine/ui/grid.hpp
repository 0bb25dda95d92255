#pragma once
#include "engine/describe.hpp"

namespace engine {

class UIGrid : public Component {
public:
    static void describe(Describe<UIGrid> d);
    void onStart() override { layOut(); }
    void layOut();
    Vec2 cell;
    int perLine = 1;
};

} // namespace engine
