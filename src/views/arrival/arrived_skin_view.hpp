#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// The skin that came with a unit, marked as new or as one that he has.
class ArrivedSkinView : public TQCustomBehaviour {
public:
    static void describe(Describe<ArrivedSkinView>);
    /// It hides for a unit that came without one.
    void Show(const API_common::getUnitResult&);

private:
    Handle<UISprite> _skinIcon;
    Handle<Object> _sprGetSkinNew, _sprGetSkin;
};
