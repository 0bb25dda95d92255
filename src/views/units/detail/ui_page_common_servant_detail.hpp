#pragma once
#include "core/widgets.hpp"
#include "ui/ui_page_app_base.hpp"
#include "views/units/detail/servant_detail_sender.hpp"

class Tweener;
class UICommonObject_ServantDetailBackHero;
class UICommonObject_ServantDetailBackServant;
class UICommonObject_ServantDetailFrontParam;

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

    static void describe(Describe<UIPageCommon_ServantDetail>);

protected:
    Routine UIInit() override;
    Routine ShowUI() override;
    void OnShowEnd() override;
    Routine CloseUI() override;
    void UIOnDelete() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    ParsedData_ServantUniq& unit() const { return *_sender->_servantInfo; }
    bool playsGain() const;
    void updateSetup();
    Routine initTexture();
    void showSide(bool front);
    void tellOpener() const;

    // What the buttons do, one at a time

    Routine turnTo(bool front);
    Routine levelUp();
    Routine spoil();
    Routine switchSkin(Ref<API_common::skinInfo>);
    Routine buySkin(Ref<API_common::skinInfo>);
    Routine lockOn();
    Routine search();
    Routine share(Handle<Object> button);
    Routine showFullImage();
    Task<std::string> getShareInfo();

    Handle<UICommonObject_ServantDetailFrontParam> _front;
    Handle<UICommonObject_ServantDetailBackServant> _backServant;
    Handle<UICommonObject_ServantDetailBackHero> _backHero;
    Handle<Tweener> _tweener;

    Ref<Sender> _sender;
    int _haveCrystal = 0;
    Ref<API_unit_getShareInfo::result> _shareInfo;
    engine::Running _acting;
    bool _jumps = false;
};
