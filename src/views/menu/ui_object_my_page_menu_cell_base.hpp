#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"
#include <string>

/// A large card of the home menu: a place seen through a window, and a face with the frame and the words over it.
class UIObject_MyPageMenuCellBase : public TQCustomBehaviour {
public:
    static constexpr engine::Color COL_DISNABLE{0.5f, 0.5f, 0.5f, 1};
    static void describe(Describe<UIObject_MyPageMenuCellBase>);

    /// What the menu moves when it opens a cell.
    struct Pose {
        Vec3 worldPosition, scale, backgroundPosition, backgroundScale, faceScale;
        Vec2 window;
        engine::Color backgroundColor;
    };
    Pose pose() const;
    /// Some share of the way from one to another.
    void setPose(const Pose& from, const Pose& to, float share);
    void setFaceAlpha(float);
    /// How far it stands from the strip's middle: the place behind it lags, and it shrinks.
    void setDistance(float distance, float pitch);
    void setLit(bool);

    /// A disabled one is chained and grey.
    void SetDisabledButton(bool disabled);
    void PlayMaskEffect();
    void StopMaskEffect();

protected:
    /// What all cells' records have. It ends the loads of the record before.
    void show(const std::string& backgroundPath, const std::string& effectPath, bool disabled);
    void setSubText(const std::string&);
    /// Gives a widget its picture when that has come, unless another record comes first.
    void loadTexture(const std::string& resID, UITexture&);

    Handle<Object> dailyContentObj;
    Scope _loads{this};

private:
    void grey(UIWidget&);

    Handle<Animator> animator;
    Handle<UITexture> backgroundSprite;
    Handle<UIPanel> maskPanel, facePanel;
    Handle<UILabel> subTextLabel;
    Handle<Object> loadingViewObject, loadingCircle, lockSprite, maskEffectRoot, _effect;
    std::vector<std::pair<Handle<UIWidget>, engine::Color>> _greyed; ///< with the colours that they had
    std::string _effectPath;
    std::shared_ptr<engine::Template> MaskEffectTemplate;
    bool _wantsEffect = false;
};
