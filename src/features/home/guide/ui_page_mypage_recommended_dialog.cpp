/*
 * Shows what today's advice says and opens what it points to. UIInit follows the count of new
 * entries for the toggle and then runs UpdateData, which fetches the advice, fills the cells and
 * labels and keeps the first entry in _advice. The start button hands that entry to follow, which
 * opens a page or changes the screen. chooseNavigator runs UpdateData again, so it must be able to
 * write over an earlier advice.
 */
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "core/records/readings.hpp"
#include "core/util/whole_number.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/home/guide/todays_advice.hpp"
#include "features/home/home_senders.hpp"
#include "features/shop/doors/wanted_box.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include "views/banners/offered.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

using Advice = API_user_getTodayRecommend::todayRecommendInfo;

/// A unit that the navigator speaks of.
class UIObject_RecommendedCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_RecommendedCell> d) {
        d.field("_label", &UIObject_RecommendedCell::_label).field("_unitThumb", &UIObject_RecommendedCell::_unitThumb);
    }

    // Can be called again for the same cell: the unit, the text and the thumbnail's visibility are
    // all set anew.
    void SetUp(const Advice& advice) {
        _unit = advice.charaInfo;
        object()->setActive(true);
        _label->setText(withLineBreaks(advice.TEXT));
        // An advice without a unit hides the thumbnail and shows its text alone.
        _unitThumb->object()->setActive(bool(_unit));
        if (_unit) _unitThumb->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*_unit));
    }
    const Ref<API_common::charaInfo>& Unit() const { return _unit; }

private:
    Handle<UILabel> _label;
    Handle<UICommonObject_CharacterThumbnail> _unitThumb;
    Ref<API_common::charaInfo> _unit;
};
COMPONENT(UIObject_RecommendedCell)

/// What the navigator would do today, with the way there, two units, and some short cuts.
class UIPageMypage_RecommendedDialog : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMypage_RecommendedDialog>);

protected:
    /// Its とじる lies where the news and others have theirs before it. There the navigation has the button that opens
    /// it, too: who has pressed that one twice wants it to stay.
    bool leadsOn() const override { return bool(GetSenderObject<UIPageMypage_RecommendedDialog_Sender>()); }
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Routine UpdateData();
    Routine chooseNavigator();
    void follow(const Advice&);

    Handle<UILabel> _dateLabel, _navigatorNabel, _recommendedLabel;
    Handle<Object> _btStart;
    Handle<UICommonObject_OnOffButton> _btMirvekToggle;
    std::vector<Handle<UIObject_RecommendedCell>> _unitCellList;
    // The entry shown last, kept by UpdateData because the start button needs it later.
    Ref<Advice> _advice;
};
using Dialog = UIPageMypage_RecommendedDialog;
COMPONENT(UIPageMypage_RecommendedDialog)

void Dialog::describe(Describe<Dialog> d) {
    d.field("_dateLabel", &Dialog::_dateLabel)
        .field("_navigatorNabel", &Dialog::_navigatorNabel)
        .field("_recommendedLabel", &Dialog::_recommendedLabel)
        .field("_btStart", &Dialog::_btStart)
        .field("_btMirvekToggle", &Dialog::_btMirvekToggle)
        .field("_unitCellList", &Dialog::_unitCellList);
}

Routine Dialog::UIInit() {
    // Subscribed before the wait below, so that the toggle follows the count while the advice is
    // still on its way. A count of 3 switches it on, 0 switches it off.
    AppGNaviStaticParam::Instance()->MirvekNewCountProperty.subscribe(
        this, [this](int count) { _btMirvekToggle->SetBool(count > 0); });
    co_await UpdateData();
}

Routine Dialog::UpdateData() {
    const auto today = co_await fetchTodaysAdvice();
    // When the advice can't be had, all that is shown stays as it was, also after a change of
    // navigator.
    if (!today) co_return;
    _dateLabel->setText(today->seasonName);
    // Runs to the end of the shorter list. With two cells and three units the third unit is left
    // out; with two cells and one unit the second cell isn't touched.
    for (std::size_t i = 0; i < std::min(_unitCellList.size(), today->todayRecommendUnitList.size()); ++i)
        _unitCellList[i]->SetUp(*today->todayRecommendUnitList[i]);

    // The season and the units are already written by now. Without a recommendation, only the
    // navigator's name, his text and the start button keep their earlier state.
    if (today->todayRecommendList.empty()) co_return;
    _advice = today->todayRecommendList[0];
    _navigatorNabel->setText(today->naviCharaName);
    _recommendedLabel->setText(withLineBreaks(_advice->TEXT));
    // The start button shows only when the advice names a page or a screen to go to.
    _btStart->setActive(!_advice->CHANGE_PAGE.empty() || !_advice->CHANGE_SCREEN.empty());
}

void Dialog::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "bt_back") Close();
    if (name == "bt_start") follow(*_advice);
    if (name == "btNavigation") run(chooseNavigator());
    if (name == "bt_calendar") UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::CALENDAR);
    if (name == "bt_capturePlan") ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_UNITGETPLAN");
    if (name == "bt_unitList")
        TQUISystemManager::setScreenChange(SCREEN_LIST::OTHER, {.subPage = "RES_ID_UIPAGEOTHER_LIBRARY"});
    if (name == "bt_mirvek") {
        // Set to 0 on the way there, which the subscription from UIInit answers by switching the
        // toggle off.
        AppGNaviStaticParam::Instance()->MirvekNewCountProperty = 0;
        TQUISystemManager::setScreenChange(SCREEN_LIST::MIRVEK);
    }
    // This goes by where the button lies and not by its name: one inside a unit's cell opens the
    // detail of that unit.
    if (auto* cell = button.object()->above<UIObject_RecommendedCell>()) {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, cell->Unit(), {});
    }
}

void Dialog::follow(const Advice& advice) {
    // A page goes before a screen. When both are named and the page isn't on offer, nothing opens;
    // the screen isn't tried in its place.
    if (!advice.CHANGE_PAGE.empty()) {
        if (isOfferedPage(advice.CHANGE_PAGE)) ContentRoot->PageOpenOverFrame(advice.CHANGE_PAGE);
    } else if (isOfferedScreen(advice.CHANGE_SCREEN)) {
        // The box has to be put down before the screen changes, so that it is there for the new
        // one. An OPTION of "12" leaves 12 under WANTED_BOX; a text that isn't a whole number
        // leaves nothing.
        if (const auto box = wholeNumber(advice.OPTION)) TQStackManager::set(WANTED_BOX, *box);
        TQUISystemManager::setScreenChange(advice.CHANGE_SCREEN);
    }
}

Routine Dialog::chooseNavigator() {
    // Waits for the dialog to end, and fetches the advice anew only when its result counts as
    // true.
    if (co_await dialog(this, "RES_ID_UIPAGEMYPAGEDIALOG_NAVIGATORSELECT")) co_await UpdateData();
}
