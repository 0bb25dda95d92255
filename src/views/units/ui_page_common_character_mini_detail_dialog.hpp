#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/units/character_mini_detail_info.hpp"

class UICommonObject_CharacterThumbnail;

/// A unit's values and skills, above the page where it stands.
class UIPageCommon_CharacterMiniDetailDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_CHARACTERMINIDETAILDIALOG";

    struct Sender : SenderBase {
        Ref<::CharacterMiniDetailInfo> CharacterMiniDetailInfo;
    };

    static void describe(Describe<UIPageCommon_CharacterMiniDetailDialog>);

    /// False when that can't be now, or there is no unit.
    static bool OpenDialog(TQUIContentManager&, Ref<CharacterMiniDetailInfo>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UILabel> _nameLabel, _chargeSkillLabel, _ability1Label, _ability2Label, _statusLabel;
    Handle<UILabel> _atkLabel, _spdLabel, _hpLabel, _costLabel, _costTypeLabel, _raceLabel;
    Handle<UISprite> _attributeSprite;
    Handle<Object> _skinMark;
    std::vector<Handle<Object>> _skillHeadings; ///< of the charge and of both abilities
};
