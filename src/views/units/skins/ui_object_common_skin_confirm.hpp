#pragma once
#include "core/records/common.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UICommonObject_CharacterThumbnail;

/// Asks whether a skin shall be bought, and buys it. Its record is then marked as owned.
class UIObjectCommon_SkinConfirm : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIOBJECTCOMMON_SKINCONFIRM";

    struct Sender : SenderBase {
        Ref<API_common::skinInfo> SkinInfo;
        bool HasOriginal = false; ///< the player owns the unit that wears it
    };

    static void describe(Describe<UIObjectCommon_SkinConfirm>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    void ask();
    Routine buy();
    void UpdateGemCount(int gem, int compensationGem);

    Handle<UITexture> _backTexture, _mainTexture;
    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UILabel> _nameLabel, _priceLabel, _priceNameLabel, _limitLabel, _gemLabel, _compensationLabel, _confirmLabel;
    Handle<Object> _notice;
    Handle<UIButton> btOk;

    Ref<Sender> _sender;
    engine::Running _buying;
};
