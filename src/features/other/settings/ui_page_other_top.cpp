#include "app/app_sound.hpp"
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
        {"音量設定", "VOLUME", dialog("RES_ID_UIPAGEOTHER_VOLUMESETTING")},
        {"クオリティ設定", "QUALITY", dialog("RES_ID_UIPAGEOTHER_FPSSETTING")},
        {"挨拶設定", "GREETING", dialog("RES_ID_UIPAGECOMMON_GREETINGSETTING")},
        {"ブロック管理", "BLOCK", [] { TQUISystemManager::setScreenChange("RES_ID_UISCREENBLACKLIST"); }},
        {"ユーザー名変更", "NAME", dialog("RES_ID_UIPAGEOTHER_NAMECHANGE")},
        {"データ引き継ぎと連携", "TAKEOVER", dialog("RES_ID_UIPAGECOMMON_REQUESTNEWMIGRATIONCODE")},
        {"プレゼント履歴", "PRESENTS", web(URL_DEF::PRESENT_HISTORY)},
        {"課金アイテム履歴", "GEMS", web(URL_DEF::PURCHASE_HISTORY)},
        {"公式サイト", "SITE", web(URL_DEF::OFFICIAL_SITE)},
        {"利用規約", "TERMS", web(URL_DEF::AGREEMENT)},
        {"特定商取引法に基づく表示", "LAW", web(URL_DEF::EXCHANGE_ACT)},
        {"資金決済法に基づく表示", "LAW", web(URL_DEF::SETTLEMENT_ACT)},
        {"お問い合わせ", "INQUIRY", web(URL_DEF::INQUIRY)},
        {"Twitter連携", "LINK", [this] { UIPageCommon_TwitterOAuthDialog::openDialog(*ContentRoot, [] {}, [] {}); }},
        {"Twitter連携解除", "UNLINK", [this] { run(unlink()); }},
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
    if (co_await unlinkTwitter(this,
                               "Twitter連携機能を解除します。\nコンテンツを利用するには再度連携してください。\n\n"
                               "※ゲームデータとの連携は解除されません。\n※Twitterを利用した引き継ぎも利用できます。"))
        co_await notice(this, "連携解除", "Twitter連携を解除しました。");
}
