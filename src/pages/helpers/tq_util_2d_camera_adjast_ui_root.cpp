#include "core/game.hpp"
#include "engine/world.hpp"

/// Keeps its object in the scale of another: the one named "UIRoot", unless the template names one.
class TQUtil_2DCameraAdjastUIRoot : public Component {
public:
    static void describe(Describe<TQUtil_2DCameraAdjastUIRoot> d) {
        d.field("_uiRootTrs", &TQUtil_2DCameraAdjastUIRoot::_uiRootTrs);
    }

    void onStart() override {
        if (!_uiRootTrs) _uiRootTrs = object()->world()->find("UIRoot");
    }
    void onUpdate() override {
        if (_uiRootTrs) object()->setScale(_uiRootTrs->scale());
    }

private:
    Handle<Object> _uiRootTrs;
};
COMPONENT(TQUtil_2DCameraAdjastUIRoot)
