#pragma once
#include "battle/view/stage/field_place.hpp"
#include "battle/view/stage/mg_object_3d_item.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"

/// One panel of a field: its slab with a piece of the side's great circle, which lights up when it is painted; the
/// frame that says that a lifted card may go there; the item that lies on it.
class MGObject_3dFieldPanel : public TQCustomBehaviour {
public:
    using Item = MGObject_3dItem::Item;
    static void describe(Describe<MGObject_3dFieldPanel>);

    /// Before anything else. `light` falls on the slab.
    void setUp(FieldPlace, engine::Color light);
    /// What is drawn on the slab, whole or broken, in place of the last.
    void setFloorMdl(const engine::Template& model);

    bool IsRide() const { return _isRide; }
    void setRide(bool isRide, bool atOnce);
    void setMovable(bool isMovable) { _isMovable = isMovable; }
    bool isMovable() const { return _isMovable; }

    Item getItem() const { return _itemScr ? _itemScr->item() : Item(); }
    /// In place of the one that lay there; none takes that away.
    void SetCurrentItem(Item, bool atOnce);
    void deleteItem();

    /// A motion of its slab, after a while. `isEntry`: until then the slab isn't there.
    void play(std::string state, float delay, bool isEntry);

    /// How bright all painted panels are in this frame.
    struct Flicker {
        float glow, magic;
    };
    /// Once a frame.
    void shine(float seconds, Flicker);

private:
    Routine playAfter(std::string state, float delay, bool isEntry);

    Handle<Object> _slab;
    Handle<UISprite> _slabSprite;
    Handle<Animator> _animator;

    FieldPlace _place;
    Handle<Object> _model;
    Handle<UISprite> _magic, _magicGlow, _glow, _movable;
    Handle<MGObject_3dItem> _itemScr;
    bool _isRide = false, _isMovable = false;
    float _glowFade = 0, _movableFade = 0, _movableTime = 0;
    Scope _waits{this};
};
