#pragma once
#include "core/records/battle.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

namespace engine {
class UICamera;
}

// What stands on the stage with a unit or a panel, until its owner takes it away.

/// The chance to capture a unit, in a bubble at its card's upper right corner. It is measured in the card's units.
class MGObject_HuntRaitoText : public Component {
public:
    static void describe(Describe<MGObject_HuntRaitoText>);
    /// In percent; a sure capture is red. `isNotHave`: a tag says that the player has no such unit yet.
    void setParam(int value, bool isNotHave);

private:
    Handle<UISprite> _num01, _num02, _num03, _textText;
    Handle<Animator> _anim;
};

/// A mark that faces the camera: the aim on a panel, or that a unit can't be captured.
class MGObject_Target : public Component {
public:
    /// That of the stage on which it stands, unless it is set.
    Handle<engine::UICamera> targetCamera;

    void onStart() override;
    void onUpdate() override;
};

/// How many blows a unit's shields will still take. One goes without saying.
class MGObject_Shield : public Component {
public:
    static void describe(Describe<MGObject_Shield>);
    void setShieldNumber(int shieldNum);

    void onStart() override;
    void onUpdate() override;

private:
    Handle<Object> numberRoot;
    Handle<UISprite> sprShield1, sprShield2; ///< ones and tens: they stand as far apart as they are wide, nearly
    Handle<engine::UICamera> targetCamera;
};

/// The bottle that was thrown at a unit: empty, and lit once it holds.
class MGObject_Crystal : public TQCustomBehaviour {
public:
    using Item = API_battle_getBattleInfo::captureItemInfo;
    static void describe(Describe<MGObject_Crystal>);
    void setSuccess(const Item&);
    void setFail(const Item&);

    /// For its motion: the effect of this very bottle.
    void animation_CreateGetEffect() { createEffect("RES_ID_GETCRYSTAL_MAIN_I" + _filePath); }
    void animation_CreateFailEffect() { createEffect("RES_ID_FAILCRYSTAL_MAIN_I" + _filePath); }

private:
    void show(Handle<UISprite> sprite, const char* ending);
    void createEffect(const std::string& resID);

    Handle<UISprite> _sprBefore, _sprAfter;
    std::string _filePath;
};
