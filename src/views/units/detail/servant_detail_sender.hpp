#pragma once
#include "core/records/chara.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "views/units/parsed_data_servant.hpp"

/// The shop's offer to turn what a servant has gained back into soul crystals.
struct SellModeInfo {
    std::string LimitDate; ///< as the player reads it
    int RemainNum = 0;     ///< how often he still may
    int LimitNum = 0;      ///< 0 or less: as often as he likes
    int ExchangeCrystal = 0;
    /// Hears the server's answer, whatever it is, and `RemainNum` after it.
    std::function<void(const Ref<API_chara_sellChara::result>&, int remainNum)> AfterSellAction;
    int DustPoint = 0; ///< the player's soul crystals

    bool IsEnable() const { return ExchangeCrystal >= 0; }
    bool IsWithinLimit() const { return LimitNum < 1 || RemainNum > 0; }
    bool CanSell() const { return IsWithinLimit() && ExchangeCrystal > 0; }
};

/// The unit that the detail page shows, and what the player may do with it there.
struct UIPageCommon_ServantDetail_Sender : TQUIContentBase::SenderBase {
    Ref<API_common::getUnitResult> _unitResult; ///< how it has just grown
    Ref<ParsedData_ServantUniq> _servantInfo;
    bool _isDetailButton = true;    ///< a servant's card can be turned over
    bool _isOptionUIEnabled = true; ///< its back tells of soul crystals
    bool _isLevelup = false;
    std::string _textPageJump;            ///< on the button that leads on; empty: there is none
    std::function<void()> _eventPageJump; ///< that button has closed the page
    std::function<void()> _eventLevelup;  ///< the unit's level or skin has changed
    bool _isPlayLvUpAnimation = false;
    bool _isSkinListEnable = false, _isShowSkinListFirst = false, _isSwitchingSkinEnabled = false;
    Ref<SellModeInfo> _sellModeInfo;
};
