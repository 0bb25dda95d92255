#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include <optional>

/// The tutorial's mark on a panel, with a hand that points at it. With an end, an arrow runs there again and again.
class UIObjectTutorial_focusBoard : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECTTUTORIAL_FOCUSBOARD";
    static void describe(Describe<UIObjectTutorial_focusBoard>);

    /// `start` is a place on the page, and `end` counts from there. Call it again when they move: the arrow runs on.
    void Setup(bool isEnemy, Vec2 start, std::optional<Vec2> end = {});

private:
    void onUpdate() override;

    Handle<Object> _fingerObject, _arrowRoot;
    Handle<UISprite> _sprtTargetPanel, _sprtBasePanel; ///< at the start, and at the end
    Handle<UISprite> _sprtArrowLarge, _sprtArrowSmall; ///< its head, and its shaft
    Vec2 _end;
    double _age = 0;
};
