#include "ui/ui_screen_maintenance.hpp"
#include "app/account_manager.hpp"
#include "core/system_error_manager.hpp"
#include "core/util/tq_utility.hpp"
#include "core/util/trimmed.hpp"
#include "core/word_list.hpp"
#include "engine/io/browser.hpp"
#include "engine/sound/audio_clip.hpp"
#include "engine/sound/audio_source.hpp"
#include "engine/window/application.hpp"
#include "resources/loading/resource_files.hpp"
#include "services/url_list.hpp"
#include "ui/dialogs/dialog_message.hpp"

COMPONENT(UIScreenMaintenance)

void UIScreenMaintenance::describe(Describe<UIScreenMaintenance> d) {
    d.field("_labelTitle", &UIScreenMaintenance::_labelTitle)
        .field("_labelMessage", &UIScreenMaintenance::_labelMessage)
        .field("_labelButtonText", &UIScreenMaintenance::_labelButtonText)
        .field("_labelUserID", &UIScreenMaintenance::_labelUserID)
        .field("_labelUserName", &UIScreenMaintenance::_labelUserName);
}

/// The error's own page; empty when it has none.
static std::string pageOfError() {
    const std::string url(trimmed(SystemErrorManager::Url));
    return engine::isWebPage(url) ? url : "";
}

/// The sheet grows with the message, upwards: below it lie the buttons.
void UIScreenMaintenance::showMessage() {
    constexpr float highestSheet = 920;
    const float more = setDialogTexts(*_labelTitle, *_labelMessage, SystemErrorManager::Title,
                                      SystemErrorManager::Message, highestSheet);
    Object& board = *_labelMessage->object()->parent();
    board.setPosition(board.position() + Vec3{0, more / 2, 0});
}

void UIScreenMaintenance::onStart() {
    auto& account = AccountManager::Instance();
    showMessage();
    _labelUserID->setText("User ID " + account.UserID.get());
    _labelUserName->setPlain(true); // a player typed it
    _labelUserName->setText(formatText(WORD_LIST::TITLE_UI_USER_NAME_FORMAT, account.UserName.get()));
    _labelButtonText->setText(pageOfError().empty() ? WORD_LIST::MAINTENANCE_UI_END_APPLICATION
                                                    : WORD_LIST::MAINTENANCE_UI_CHANGE_BROWSER);
    engine::Pointer::of(*this).back.subscribe(this, [this] { engine::Application::of(*this).quit(); });
    TQUtility::childRecursiveProcess(*object(), [this](Object& below) {
        if (auto* button = below.get<engine::UIButton>())
            button->clicked.subscribe(this, [this](Handle<engine::UIButton> pressed) { UIButtonClicked(*pressed); });
    });
}

/// What lets buttons sound elsewhere has gone with the game.
static void playTouch(Object& page) {
    auto* source = page.getOrAdd<engine::AudioSource>();
    source->clip = ResourceKind::load(ResourceFiles::builtIn().find("SE_UI_BUTTON_MAIN.ogg")).as<engine::AudioClip>();
    source->setVolume(float(AccountManager::Instance().SEVolume.value()) / 100);
    source->play();
}

void UIScreenMaintenance::UIButtonClicked(const engine::UIButton& button) {
    playTouch(*object());
    if (button.name() == "btOk") {
        if (const auto page = pageOfError(); !page.empty())
            engine::openInBrowser(page);
        else
            engine::Application::of(*this).quit();
    } else if (button.name() == "btOfficialSite")
        engine::openInBrowser(URL_LIST::GetURL(URL_DEF::OFFICIAL_SITE));
    else if (button.name() == "btContact")
        engine::openInBrowser(URL_LIST::WithUserInfo(URL_LIST::GetURL(URL_DEF::INQUIRY)));
}
