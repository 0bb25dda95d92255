// Nothing uses it yet.
#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/user.hpp"
#include "core/widgets.hpp"
#include <functional>

/// A slot in which a crystal grows, with the time that it still needs.
class UIObject_MypageBottleCell : public AppCustomBehaviour {
public:
    enum class CRYSTAL_CREATE_STATUS { GENERATION_IN = 1, UNGENERATED, GENERATED, LOCKED };
    using Info = Ref<API_user_mainPage::createInfo>;

    static void describe(Describe<UIObject_MypageBottleCell>);

    const Info& CellInfo() const { return cellInfo; }
    /// None is a locked one.
    void CellInfo(Info);
    void OnClick(std::function<void(const Info&)>);
    /// What lies in it; empty: nothing.
    void SpriteResID(const std::string&);
    /// How it stands by the clock. The time that it shows follows.
    CRYSTAL_CREATE_STATUS GetCurrentStatus();
    /// Empties the slot.
    void ResetBottle();
    /// Sparkles: its crystal has been taken.
    void creageGetEffect();

private:
    Handle<UISprite> SpriteCapture;
    Handle<UILabel> labelTime;
    Handle<UIButton> btnPopup;
    Handle<Object> bgLock, getParticle;
    Info cellInfo;
};
