// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/widget.hpp"

/// Gives the widget beside it the colour of another one, each frame, or only its alpha.
class TQUtil_WidgetColorSync : public Component {
public:
    static void describe(Describe<TQUtil_WidgetColorSync> d) {
        d.field("_targetWidget", &TQUtil_WidgetColorSync::_targetWidget)
            .field("_alphaOnly", &TQUtil_WidgetColorSync::_alphaOnly);
    }
    void onUpdate() override;

protected:
    Handle<engine::UIWidget> _targetWidget;
    bool _alphaOnly = false;
};

/// The same on a stage, whose sprites are widgets too.
class TQUtil_SpriteColorSync : public TQUtil_WidgetColorSync {
public:
    static void describe(Describe<TQUtil_SpriteColorSync> d) {
        d.base<TQUtil_WidgetColorSync>().field("_targetRenderer", &TQUtil_SpriteColorSync::_targetWidget);
    }
};
