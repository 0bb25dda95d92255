#pragma once
#include "app/app_custom_behaviour.hpp"
#include "battle/model/mg_def.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"
#include "engine/ui/drag_drop_item.hpp"

class MGChrParam;

/// Shows a picture that the battle has loaded. One that it hasn't leaves the sprite as it is.
void showPreloaded(UISprite&, const std::string& resID);
/// Of a value that effects have changed: orange above its base, blue below.
engine::Color colorOf(int value, int base);
/// The frame of a unit's rank. `byLevel`: a hero's grows richer with his mastery.
std::string frameNameOf(const MGChrParam&, bool byLevel);
/// A unit's face in its frame, and its attribute where there is a sprite for that.
void showUnit(const MGChrParam&, UISprite& picture, UISprite& frame, UISprite* attribute = nullptr);

/// A unit of the battle as a small picture on the page. A finger that rests on it shows the unit's detail.
class MGObject_UIUnitIconBase : public AppCustomBehaviour {
public:
    static void describe(Describe<MGObject_UIUnitIconBase>);
    void SetData(const MGChrParam&);
    int DeckID() const { return _deckId; }
    bool IsEnemy() const { return _isEnemy; }
    /// None before it was given one.
    MGChrParam* Unit() const;

    /// For an icon whose template gives it a motion.
    void SetAnimation(MGDef::SPEED_ICON_ANIMATION);
    void ResetAnimation() { SetAnimation(MGDef::SPEED_ICON_ANIMATION::IDLE); }

protected:
    /// Shows the unit.
    virtual void Init(const MGChrParam&) {}

private:
    Handle<Animator> _anim;
    int _deckId = 0;
    bool _isEnemy = false;
};

/// One of the opponent's bench, of which the player is shown nothing.
class MGObject_UIEnemyReserveIcon : public MGObject_UIUnitIconBase {};

/// A unit in the order of speed, on a plate in its side's colour.
class MGObject_UISpeedIcon : public MGObject_UIUnitIconBase {
public:
    static void describe(Describe<MGObject_UISpeedIcon>);
    /// It slides from its own place to that of another, and takes its size.
    void MoveUp(const MGObject_UISpeedIcon& to);
    /// It drops from the cord; or it comes down on it.
    void Leave();
    void Enter();
    /// At its own place, in its own size.
    void resetTransform();

    void onCreate() override;

private:
    void Init(const MGChrParam&) override;
    void slide(Vec3 from, Vec3 to, Vec3 scale, float time);

    Handle<UISprite> _iconSprite, _backSprite;
    Vec3 resetPosition, resetScale; ///< its own place
};

/// A unit of the player's bench.
class MGObject_UIReserveIcon : public MGObject_UIUnitIconBase {
public:
    static void describe(Describe<MGObject_UIReserveIcon>);
    /// Can it be dragged? Else it is grey, and one that is held goes back.
    void DragDropActive(bool isActive);
    void resetSize();

private:
    void Init(const MGChrParam&) override;

    Handle<UISprite> _iconSprite, _iconFrame, _iconAttribute;
};

/// Beside a reserve icon: dropped on another, the two units change places on the bench.
class UIObject_DragDropItem : public engine::UIDragDropItem {
private:
    void onDragDropRelease(Object* surface) override;
};

/// A place of a bench, beside its field. Players see whether somebody waits there, spectators who.
class MGObject_UISideReserveIcon : public Component {
public:
    static void describe(Describe<MGObject_UISideReserveIcon>);
    void setIconSprite(const MGChrParam&);
    void setWaiting(bool isEnemy) { showMark(isEnemy, "01"); }
    void clearIcon(bool isEnemy) { showMark(isEnemy, "02"); }

private:
    void showMark(bool isEnemy, const char* number);

    Handle<UISprite> _mark, _charaIcon, _frame;
};
