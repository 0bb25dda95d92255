#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// One look of a unit, to wear or to buy. Its buttons go to the page: "btEquip", "btSkinCard" and "btBuy".
class UIObjectCommon_SkinCell : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECTCOMMON_SKINCELL";
    static void describe(Describe<UIObjectCommon_SkinCell>);

    /// `isSwitchingEnabled`: the player owns the unit, and may dress it here.
    void SetUp(Ref<API_common::skinInfo>, bool isSwitchingEnabled);
    /// Draws it as its record is now, for a unit that wears this.
    void Show(int equipItemCode);
    const Ref<API_common::skinInfo>& SkinInfo() const { return _skin; }

private:
    Handle<UITexture> _texture;
    Handle<UISprite> _frameSprite, _kindSprite;
    Handle<UILabel> _nameLabel, _limitLabel, _priceLabel, _priceNameLabel;
    Handle<Object> _baseMark, _limitedMark, _equippedMark, _priceView, _loadingView, btEquip, btSkinCard;

    Ref<API_common::skinInfo> _skin;
    bool _isSwitchingEnabled = false;
};
