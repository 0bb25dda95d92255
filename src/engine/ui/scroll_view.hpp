#pragma once
#include "engine/describe.hpp"

namespace engine {

class UIScrollView : public Component {
public:
    static void describe(Describe<UIScrollView> d);
    void drag(float dy);
    float length = 0; ///< of its content
};

} // namespace engine
