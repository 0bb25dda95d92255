#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/other/settings/twitter_unlink.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/twitter_dialogs.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"

/// A row of the menu.
struct OptionCell {
    std::string TitleLabel, Sign;
    std::function<void()> action;
};

class UIObjectOptionCell : public ListCell<OptionCell> {
public:
    static void describe(Describe<UIObjectOptionCell> d) {
        d.field("_titleLabel", &UIObjectOptionCell::_titleLabel).field("_sign", &UIObjectOptionCell::_sign);
    }

private:
    void Show(OptionCell& row) override {
        _titleLabel->setText(row.TitleLabel);
        showPicture(*_sign, "RES_ID_OPTION_" + row.Sign);
    }

    Handle<UILabel> _titleLabel;
    Handle<UISprite> _sign;
};
COMPONENT(UIObjectOptionCell)

/// The settings, the account and the small print: a list of ways.
class UIPageOther_Top : public UIPageAppBase {
public:
    static void describe(Describe<UIPageOther_Top> d) { d.field("_scrollRoot", &UIPageOther_Top::_scrollRoot); }

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override { AppSound::PlaySE(AppSound::SEID::BUTTON_OK); }
    void GNaviSetting() override;

private:
    Routine unlink();

    Handle<UIListView> _scrollRoot;
};
COMPONENT(UIPageOther_Top)

Routine UIPageOther_Top::UIInit() {
    const auto dialog = [this](const char* resID) { return [=, this] { ContentRoot->PageOpenOverFrame(resID); }; };
    const auto web = [this](URL_DEF page) {
        return [=, this] { UIPageCommon_WebViewDialog::openDialog(*ContentRoot, page); };
    };
    const OptionCell rows[] = {
        {WORD_LIST::OPTION_UI_VOLUME_SETTING, "VOLUME", dialog("RES_ID_UIPAGEOTHER_VOLUMESETTING")},
        {WORD_LIST::OPTION_UI_QUALITY_SETTING, "QUALITY", dialog("RES_ID_UIPAGEOTHER_FPSSETTING")},
        {WORD_LIST::OPTION_UI_GREETING_SETTING, "GREETING", dialog("RES_ID_UIPAGECOMMON_GREETINGSETTING")},
        {WORD_LIST::OPTION_UI_BLOCK_SETTING, "BLOCK",
         [] { TQUISystemManager::setScreenChange("RES_ID_UISCREENBLACKLIST"); }},
        {WORD_LIST::OPTION_UI_NAME_CHANGE, "NAME", dialog("RES_ID_UIPAGEOTHER_NAMECHANGE")},
        {WORD_LIST::OPTION_UI_INHERITANCE, "TAKEOVER", dialog("RES_ID_UIPAGECOMMON_REQUESTNEWMIGRATIONCODE")},
        {WORD_LIST::OPTION_UI_PRESENT_HISTORY, "PRESENTS", web(URL_DEF::PRESENT_HISTORY)},
        {WORD_LIST::OPTION_UI_ACCOUNTING_ITEM_HISTORY, "GEMS", web(URL_DEF::PURCHASE_HISTORY)},
        {WORD_LIST::OPTION_UI_OFFICIAL_SITE, "SITE", web(URL_DEF::OFFICIAL_SITE)},
        {WORD_LIST::OPTION_UI_TERMS_OF_SERVICE, "TERMS", web(URL_DEF::AGREEMENT)},
        {WORD_LIST::OPTION_UI_SPECIFIED_COMMERCIAL_TRANSACTION_LAW, "LAW", web(URL_DEF::EXCHANGE_ACT)},
        {WORD_LIST::OPTION_UI_FUND_SETTLEMENT_LAW, "LAW", web(URL_DEF::SETTLEMENT_ACT)},
        {WORD_LIST::OPTION_UI_CONTACT_US, "INQUIRY", web(URL_DEF::INQUIRY)},
        {WORD_LIST::OPTION_UI_TWITTER_COLLABORATION, "LINK",
         [this] { UIPageCommon_TwitterOAuthDialog::openDialog(*ContentRoot, [] {}, [] {}); }},
        {WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_TITLE, "UNLINK", [this] { run(unlink()); }},
    };
    List<OptionCell> list;
    for (auto& row : rows) list.add() = row;
    _scrollRoot->Show(list);
    co_await _scrollRoot->Shown();
}

void UIPageOther_Top::GNaviSetting() { showBarsBackHome(Bars::HERO); }

void UIPageOther_Top::UIButtonClicked(UIButton& button) {
    if (button.name() == "btNotification") ContentRoot->PageOpenOverFrame("RES_ID_UIPAGEOTHER_NOTIFICATIONSETTINGS");
    if (auto row = itemOf<OptionCell>(button)) row->action();
}

Routine UIPageOther_Top::unlink() {
    if (co_await unlinkTwitter(this, WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_MESSAGE))
        co_await notice(this, WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_RESULT_TITLE,
                        WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_RESULT_MESSAGE);
}
