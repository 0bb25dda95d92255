#include "ui/ui_screen_maintenance.hpp"
#include "app/account_manager.hpp"
#include "core/system_error_manager.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/browser.hpp"
#include "engine/window/application.hpp"
#include "services/url_list.hpp"

COMPONENT(UIScreenMaintenance)

void UIScreenMaintenance::describe(Describe<UIScreenMaintenance> d) {
    d.field("_labelTitle", &UIScreenMaintenance::_labelTitle)
        .field("_labelMessage", &UIScreenMaintenance::_labelMessage)
        .field("_labelButtonText", &UIScreenMaintenance::_labelButtonText)
        .field("_labelUserID", &UIScreenMaintenance::_labelUserID)
        .field("_labelUserName", &UIScreenMaintenance::_labelUserName);
}

/// Does the error have a page of its own?
static bool hasPage() { return engine::isWebPage(SystemErrorManager::Url); }

void UIScreenMaintenance::onStart() {
    auto& account = AccountManager::Instance();
    _labelTitle->setText(SystemErrorManager::Title);
    _labelMessage->setText(SystemErrorManager::Message);
    _labelUserID->setText("User ID " + account.UserID.get());
    _labelUserName->setPlain(true); // a player typed it
    _labelUserName->setText("User Name " + account.UserName.get());
    _labelButtonText->setText(hasPage() ? "ブラウザへ移動" : "アプリ終了");
    TQUtility::childRecursiveProcess(*object(), [this](Object& below) {
        if (auto* button = below.get<engine::UIButton>())
            button->clicked.subscribe(this, [this](Handle<engine::UIButton> pressed) { UIButtonClicked(*pressed); });
    });
}

void UIScreenMaintenance::UIButtonClicked(const engine::UIButton& button) {
    if (button.name() == "btOk") {
        if (hasPage())
            engine::openInBrowser(SystemErrorManager::Url);
        else
            engine::Application::of(*this).quit();
    } else if (button.name() == "btOfficialSite")
        engine::openInBrowser(URL_LIST::GetURL(URL_DEF::OFFICIAL_SITE));
    else if (button.name() == "btContact")
        engine::openInBrowser(URL_LIST::WithUserInfo(URL_LIST::GetURL(URL_DEF::INQUIRY)));
}
