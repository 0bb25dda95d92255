#pragma once
#include "ui/ui_page_app_base.hpp"
#include "views/units/detail/servant_detail_sender.hpp"

/// All about one unit, on a card with two sides. What the player changes there is written into the unit that was handed
/// in. Each opener puts it above the current page and the navigation; false when that can't be now.
class UIPageCommon_ServantDetail : public UIPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_SERVANTDETAIL";
    using Sender = UIPageCommon_ServantDetail_Sender;
    using SellModeInfo = ::SellModeInfo;

    /// `Sender` tells what each means.
    struct OwnedOptions {
        std::string textPageJump = {};
        std::function<void()> eventPageJump = {}, eventLevelup = {};
        Ref<SellModeInfo> sellModeInfo = {};
        bool isShowSkinListFirst = false, isSwitchingSkinEnabled = true, isOptionUIEnabled = true;
    };
    /// A unit that the player can grow and dress. It is paid with the `dustPoint` of the
    /// `API_unit_getListSetting::result` in the manager's `Stack()`.
    static bool openServantDetail(TQUIContentManager&, Ref<ParsedData_ServantUniq>, OwnedOptions);

    struct RecordOptions {
        bool isDetailButton = true, isLevelup = false;
        std::string textPageJump = {};
        bool isSkinListEnable = false, isShowSkinListFirst = false, isSwitchingSkinEnabled = false;
    };
    /// Any unit, to be looked at.
    static bool openServantDetail_charaInfo(TQUIContentManager&, Ref<API_common::charaInfo>, RecordOptions);

    struct ResultOptions {
        bool isPlayLvUpAnimation = false, isSwapPage = false, isShowSkinListFirst = false;
    };
    /// One that the player has just got.
    static bool openServantDetail_getResult(TQUIContentManager&, Ref<API_common::getUnitResult>, ResultOptions);

    static bool openPage(TQUIContentManager&, Ref<Sender>, bool isSwap = false);
};
