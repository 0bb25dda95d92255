// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"
#include "engine/ui/touchable.hpp"

// Parts for a page on which icons are dragged onto places. The placement page carries its thumbnails by itself.

/// A unit's icon. A copy of it follows the finger.
class UICommonObjSwipeUnit : public Component, public engine::UITouchable {
public:
    static void describe(Describe<UICommonObjSwipeUnit>);

    bool IsCanSwipe() const { return _isCanSwipe; }
    void IsHero(bool isHero) { _heroIcon->setActive(isHero); }
    /// The server's name for the unit's pictures.
    void SpriteName(const std::string& name);
    /// Back to where it began.
    void resumePos() { object()->setWorldPosition(startPos); }

    /// True when it is pressed, false when it is let go.
    const Observable<bool>& OnPressAsObservable() const { return _pressed; }
    const Observable<Vec2>& OnDragAsObservable() const { return _dragged; }

private:
    void onStart() override { startPos = object()->worldPosition(); }
    void onPress(bool down) override;
    void onDrag(Vec2 step) override;

    bool _isCanSwipe = true;
    Handle<Object> _heroIcon;
    Handle<UISprite> _mainViewSprite, _swipeViewSprite;
    Vec3 startPos;
    Subject<bool> _pressed;
    Subject<Vec2> _dragged;
};

/// A place on which icons of one kind come to lie.
template <class SwipeObject> class UICommonObjDropTargetBase : public Component, public engine::UITouchable {
public:
    const Observable<Handle<SwipeObject>>& OnDropAsObservable() const { return _dropped; }

protected:
    bool _isCanDrop = true;

private:
    void onDrop(Object& dragged) override {
        auto* icon = dragged.get<SwipeObject>();
        if (!_isCanDrop || !icon || !icon->IsCanSwipe()) return;
        dragged.setWorldPosition(object()->worldPosition());
        _dropped.next(icon);
    }
    Subject<Handle<SwipeObject>> _dropped;
};

class UIObjElectionUnitFrame;

class UIObjElectionSwipeUnit : public UICommonObjSwipeUnit {
public:
    static void describe(Describe<UIObjElectionSwipeUnit>);
    Handle<UIObjElectionUnitFrame> frame; ///< in which it sits
};

/// A panel of the field.
class UIObjElectionFloor : public UICommonObjDropTargetBase<UIObjElectionSwipeUnit> {
public:
    static void describe(Describe<UIObjElectionFloor>);
    int floorId = 0;
    Handle<UIObjElectionSwipeUnit> mountSwipeUnit;
};

/// A frame for one unit.
class UIObjElectionUnitFrame : public UICommonObjDropTargetBase<UIObjElectionSwipeUnit> {
public:
    static void describe(Describe<UIObjElectionUnitFrame>);
    int unitId = 0;
    Handle<UICommonObjSwipeUnit> swipeObj;
};
