#pragma once
#include "core/records/common.hpp"
#include "core/tq_manager_base.hpp"
#include "pages/tq_ui_content_base.hpp"
#include <map>

/// How things stand with the player, as the bars above and below each page show it: his purse, his action points, what
/// waits for him; and where the back button leads. Pages write here; the bars and other pages read.
class AppGNaviStaticParam : public TQManagerBase<AppGNaviStaticParam> {
public:
    using GlobalInfoRecord = API_common_getGlobalInfo::globalInfo;
    using Sender = Ref<TQUIContentBase::SenderBase>;
    enum class DRAW_MODE { NONE, MYPAGE, HERO, GENERAL, HEADER, MENU, HIDE, LOWER_ONLY };
    enum class BACK_MODE { NONE, TO_MYPAGE, TO_SCREEN, TO_PAGE, BACKPAGE };

    static void describe(Describe<AppGNaviStaticParam>) {}

    // What he has. Stars are "Vim"; `GemCount` counts all his gems, `CompensationGem` the paid among them.

    int VimCount = 0, GemCount = 0, CompensationGem = 0;
    int NowApCount = 0, MaxApCount = 0;
    int LibraryCount = 0, LockCount = 0, LockLimitCount = 0;
    int PurchaseLimit = 0;
    bool EnablePurchase = false;
    std::string PremiumDate; ///< his pass's end
    int GymID = 0;
    std::string _emblemID;
    bool ReloadMiniChara = false; ///< home shows his disciple anew

    // The server's time.

    /// The server's date when it said so. Its clock and zone aren't the device's, so its dates are compared with it.
    void HearDate(const std::string& current);
    /// Seconds from then to now and on to another of its dates; below 0 for one that has passed, 0 for none.
    double SecondsUntil(const std::string& date);

    // What waits for him: new comments, requests, users, goods.

    ReactiveProperty<int> ToMeBBSCommentCountProperty, GymBBSCommentCountProperty, GymNewRequestCountProperty,
        MirvekNewCountProperty, ShopRecommendItemCountProperty;

    // The whole of what the server said last.

    /// The last global information, or none; a new one is told before the values here change.
    const Ref<GlobalInfoRecord>& GlobalInfo() const { return _globalInfo.get(); }
    const ReactiveProperty<Ref<GlobalInfoRecord>>& OnChangeGlobalInfo() const { return _globalInfo; }
    /// The mini character at home, to read and to write: in the last global information. They throw without one.
    Text& Mascot_File_Path() { return needGlobalInfo().MASCOT_FILE_PATH; }
    Text& Mascot_Motion_File_Path() { return needGlobalInfo().MASCOT_MOTION_FILE_PATH; }
    /// What came with the last answer that had any.
    ReactiveProperty<std::map<std::string, std::string>> BaseParam;

    // How the bars look.

    void SetDrawMode(DRAW_MODE mode) { _drawModeProperty = mode; }
    DRAW_MODE NowDrawMode() const { return _drawModeProperty; }
    const ReactiveProperty<DRAW_MODE>& DrawModeProperty() const { return _drawModeProperty; }

    // Where the back button leads.

    void SetBackButton_ScreenMoveTarget(std::string screen) { setBack(std::move(screen), BACK_MODE::TO_SCREEN); }
    void SetBackButton_PageMoveTarget(std::string page, Sender sender, bool isStack) {
        setBack(std::move(page), BACK_MODE::TO_PAGE, std::move(sender), isStack);
    }
    void SetBackButton_BackPage() { setBack({}, BACK_MODE::BACKPAGE); }
    void SetBackButton_Disable() { setBack({}, BACK_MODE::NONE); }
    const ReactiveProperty<BACK_MODE>& BackModeProperty() const { return _backModeProperty; }
    const std::string& BackTargetResourceID() const { return _backTargetResourceID; }
    const Sender& SenderObject() const { return _senderObject; }
    bool IsStack() const { return _isStack; }

    /// Leaving asks first, with these texts, until the next page shows.
    void SetConfirmDlgShow(std::string title, std::string message) {
        _isConfirmDialog = true, _confirmDlgTitle = std::move(title), _confirmDlgMsg = std::move(message);
    }
    void SetConfirmDlgHide() { _isConfirmDialog = false; }
    bool IsConfirmDialog() const { return _isConfirmDialog; }
    const std::string& ConfirmDlgTitle() const { return _confirmDlgTitle; }
    const std::string& ConfirmDlgMsg() const { return _confirmDlgMsg; }

    // Asking the server.

    /// Off during a battle: no refresh begins by itself.
    bool _isAutoUpdateEnable = true;
    /// Asks the server how things stand, every 5 seconds until it answers: nobody should wait long for this. However
    /// many wait, only the last one asks again, and no earlier answer takes the place of a later one.
    Routine ResetGlobalInfo();
    /// The first refresh after the login; from then on one every ten minutes.
    Routine StartGetGlobalInfoSequence();
    /// Starts one of these two and waits for it, with the indicator on, `atMost` seconds. It goes on after that.
    Routine waitAWhileFor(Routine refresh, double atMost);
    /// For a page that has asked the server itself.
    void take(const API_common_getGlobalInfo::result&);

protected:
    void onUpdate() override;

private:
    void setBack(std::string target, BACK_MODE mode, Sender sender = {}, bool isStack = false);
    GlobalInfoRecord& needGlobalInfo();

    ReactiveProperty<DRAW_MODE> _drawModeProperty = DRAW_MODE::NONE;
    ReactiveProperty<BACK_MODE> _backModeProperty = BACK_MODE::NONE;
    std::string _backTargetResourceID;
    Sender _senderObject;
    bool _isStack = false, _isConfirmDialog = false, _refreshes = false;
    std::string _confirmDlgTitle, _confirmDlgMsg;
    ReactiveProperty<Ref<GlobalInfoRecord>> _globalInfo;
    // By `realTime(frames())`.
    double _nextPoint = 0; ///< when the next action point comes
    int _recoveryTime = 0;
    double _beforeUpdateTime = -3600;
    std::optional<double> _serversStart; ///< its date when that was 0
    int _asked = 0, _answered = 0;       ///< the last refresh, and the last one whose answer counts
};
