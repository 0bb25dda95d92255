#pragma once
#include "core/records/user.hpp"
#include "core/widgets.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "ui/ui_page_app_base.hpp"

class BannerCarousel;
class Mypage_MiniChar;
class UICountBadge;
class UIObject_MypageGradeView;
class UIObject_MyPageMenuView;
class UIObject_MypageMirvekBattleNotification;
class UIObject_MyPageRecentStateInfo;

/// The town's square: the menu that leads everywhere, the disciple with the presents, banners and badges. Each time it
/// becomes idle it opens the next thing that waits to be told.
///
/// It fetches its data when it is made, and anew after whatever has changed them in a dialog or on a page above it.
class UIPageMypage_Main : public UIPageAppBase {
public:
    static void describe(Describe<UIPageMypage_Main>);

    /// Asks for the page's data while the screen before it still closes.
    static void CallPreAPI();

    const Ref<API_user_mainPage::result>& MainPageInfo() const { return mainPageInfo; }
    /// So many missions' rewards wait now.
    void SetupMissionButton(int count);
    /// The first present has been taken.
    void ReceivePresent();
    void updateGladeView(const Ref<API_common::deliveryInfo>&);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIInitEnd() override;
    void OnStateIdle() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(engine::UIButton&) override;
    void UIUpdate() override;
    void GNaviSetting() override;

private:
    Task<Ref<API_user_mainPage::result>> fetch();
    void SetResult(Ref<API_user_mainPage::result>);
    Routine renew();
    Routine loadMiniChara();
    void updateMiniChar();
    Routine lockOtherCells();

    // What waits to be told: true when it has opened something.
    bool openMigration();
    bool openLoginBonus();
    bool openNews();
    bool openSeasonResult();
    bool openTalk();
    bool PopupCheck();
    bool openPendingUnits();
    bool openPendingExp();
    bool openDailyAdvice();

    // Buttons
    template <class Sender> void enterCell(const char* resID);
    void onDisciple();
    void onMissions();
    void onTomorrow();
    bool readNews();
    void OpenStarategistNote();

    Handle<UILabel> userId, userName;
    Handle<UICountBadge> labelMissionClearCnt, labelUnreadInfoCnt;
    Handle<Mypage_MiniChar> miniChrMng;
    Handle<UIObject_MyPageMenuView> menuView;
    Handle<BannerCarousel> banners;
    Handle<UIObject_MypageGradeView> gradeView;
    Handle<UIObject_MyPageRecentStateInfo> recentStateInfo;
    Handle<UIObject_MypageMirvekBattleNotification> notification;
    Handle<Object> disciple, btnNextPresent, presentEffect;

    Ref<API_user_mainPage::result> mainPageInfo;
    SeenMark<GoodsChanged> _goods;
    bool _migrationOffered = false, _isSpokenOver = false;
};
