#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "app/account_manager.hpp"
#include "app/greeting.hpp"
#include "app/string_manager.hpp"
#include "core/records/bbs.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "engine/ui/toggle.hpp"
#include "features/social/board/tweet_text.hpp"
#include "features/social/board/ui_page_message_dialog_select_target.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/observable_handler.hpp"
#include "services/twitter.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// The one place where a player writes a message. With a linked account it can go to Twitter too.
class UIPageMessageDialog_Write : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMessageDialog_Write_Sender;
    static void describe(Describe<UIPageMessageDialog_Write>);

private:
    static constexpr float APPLI_BASE_WIDTH = 640, APPLI_BASE_HEIGHT = 1136;

    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    void setUpTweeting();
    void showPreview(const std::shared_ptr<Texture>&);
    void setTarget(MessageTargetInfo);
    Routine chooseTarget();
    Routine changeGreeting();
    Routine post(std::string text);
    Routine tweet(std::string text);

    Handle<UIInput> _messageInput;
    Handle<UILabel> _targetLabel, _twitterToggleLabel;
    Handle<UIButton> _writeButton;
    Handle<Object> _openSelectDialogButton, _setting;
    Handle<UISprite> _settingSheet;
    Handle<UIToggle> _twitterToggle, _twitterPostTextureToggle;
    Handle<UITexture> _previewTexture;

    Ref<Sender> _sender;
    MessageTargetInfo _target;
};

using Write = UIPageMessageDialog_Write;
using TwitterConnector::Twitter;

COMPONENT(UIPageMessageDialog_Write)

void Write::describe(Describe<Write> d) {
    using T = Write;
    d.field("_messageInput", &T::_messageInput)
        .field("_targetLabel", &T::_targetLabel)
        .field("_writeButton", &T::_writeButton)
        .field("_openSelectDialogButton", &T::_openSelectDialogButton)
        .field("_setting", &T::_setting)
        .field("_settingSheet", &T::_settingSheet)
        .field("_twitterToggle", &T::_twitterToggle)
        .field("_twitterToggleLabel", &T::_twitterToggleLabel)
        .field("_twitterPostTextureToggle", &T::_twitterPostTextureToggle)
        .field("_previewTexture", &T::_previewTexture);
}

Routine Write::UIInit() {
    _sender = NeedSenderObject<Sender>();
    setTarget(_sender->MessageTargetInfo);
    _openSelectDialogButton->setActive(_sender->IsPermissionTargetChange);

    auto typed = [this] { _writeButton->setEnabled(!_messageInput->typed().empty()); };
    _messageInput->changed.subscribe(this, typed);
    _messageInput->composed.subscribe(this, typed);
    _messageInput->setValue(_sender->DefaultMessage);
    typed();

    setUpTweeting();
    if (_sender->TwitterPostTexture) showPreview(_sender->TwitterPostTexture);
    if (_sender->BettleID <= 0) { // only an opponent is greeted
        constexpr float row = 96;
        _setting->setActive(false);
        _settingSheet->setSize(_settingSheet->size() - Vec2{0, row});
        _settingSheet->object()->setPosition(_settingSheet->object()->position() + Vec3{0, row / 2, 0});
    }
    co_return;
}

static void offer(UIToggle& toggle, bool possible, bool on) {
    toggle.setValue(possible && on);
    toggle.setEnabled(possible);
    toggle.get<UIWidget>()->setAlpha(possible ? 1 : 0.5f);
}

void Write::setUpTweeting() {
    const bool linked = Twitter::TokenHolder::AccessToken().IsEnable();
    offer(*_twitterToggle, linked, AccountManager::Instance().IsTwitterPostSetting);
    offer(*_twitterPostTextureToggle, linked && _sender->TwitterPostTexture, true);
    _twitterToggleLabel->setText(linked ? WORD_LIST::MESSAGE_UI_TWITTER_POST
                                        : WORD_LIST::MESSAGE_UI_TWITTER_POST_DESCRIPTION);
    _twitterToggle->changed.subscribe(
        this, [this] { AccountManager::Instance().IsTwitterPostSetting = _twitterToggle->value(); });
}

/// It covers the page.
void Write::showPreview(const std::shared_ptr<Texture>& picture) {
    const float width = float(picture->width()), height = float(picture->height());
    const float scale = std::max(APPLI_BASE_WIDTH / width, APPLI_BASE_HEIGHT / height);
    _previewTexture->setTexture(picture);
    _previewTexture->setSize({width * scale, height * scale});
}

void Write::setTarget(MessageTargetInfo target) {
    _target = std::move(target);
    _targetLabel->setText(_target.BBSName());
}

void Write::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "CloseButton") Close();
    if (name == "PostButton") run(post(_messageInput->value()));
    if (name == "OpenSelectDialogButton") run(chooseTarget());
    if (name == "SettingButton") run(changeGreeting());
}

Routine Write::chooseTarget() {
    auto choice = std::make_shared<UIPageMessageDialog_SelectTarget::Sender>();
    choice->BaseTargetInfo = _sender->MessageTargetInfo;
    choice->Current = _target;
    co_await dialog(this, UIPageMessageDialog_SelectTarget::RES_ID_DIALOG, choice);
    if (choice->Chosen) setTarget(*choice->Chosen);
}

/// It also changes where his message begins with it.
Routine Write::changeGreeting() {
    const std::string before = playersGreeting();
    co_await dialog(this, "RES_ID_UIPAGECOMMON_GREETINGSETTING");
    const std::string text = _messageInput->value();
    if (text.starts_with(before)) _messageInput->setValue(playersGreeting() + text.substr(before.size()));
}

Routine Write::post(std::string text) {
    if (StringManager::check(text) != StringManager::CHECK_RESULT::NONE)
        co_return co_await notice(this, WORD_LIST::MESSAGE_UI_POST_FAILURE_TITLE, WORD_LIST::NG_WORD_UI_MESSAGE);

    APIParameters fields{{"bbs_type", int(_target.TargetCodeDiv)}, {"target_cd", _target.TargetCode}, {"body", text}};
    if (_sender->BettleID != 0) fields["battle_id"] = std::to_string(_sender->BettleID);
    const auto answer = co_await loadResult<API_bbs_sendMessage::result>(fields);
    if (!answer) co_return;
    if (answer->SuccessFlg != 1) { // what he has typed stays
        const auto error = answer->ErrorInfo;
        co_return co_await notice(this, error ? error->errorTitle : WORD_LIST::MESSAGE_UI_POST_FAILURE_TITLE,
                                  error ? error->errorMessage : WORD_LIST::MESSAGE_UI_POST_FAILURE_MESSAGE);
    }
    auto& account = AccountManager::Instance();
    const API_common::BbsInfo posted{.MESSAGE_ID = answer->MESSAGE_ID,
                                     .TARGET_CODE = _target.TargetCode,
                                     .TARGET_NAME = _target.TargetName,
                                     .BBS_TYPE = int(_target.TargetCodeDiv),
                                     .USER_NAME = account.UserName,
                                     .USER_ID = account.getUserId(),
                                     .BODY = text,
                                     .RECENT_FLG = 1,
                                     .ENABLE_DELETE_FLG = 1};
    _sender->Posted = std::make_shared<API_common::BbsInfo>(posted);
    if (_twitterToggle->value()) co_await tweet(text);
    co_await notice(this, WORD_LIST::MESSAGE_UI_POST_COMPLETE_TITLE, WORD_LIST::MESSAGE_UI_POST_COMPLETE_MESSAGE);
    Close();
}

Routine Write::tweet(std::string text) {
    const std::string png = _twitterPostTextureToggle->value() ? _sender->TwitterPostTexture->read().png() : "";
    const auto posting =
        Twitter::APIWapper::PostTweet::PostTweetAsObservable(tweetText(text, _sender->MessageTargetInfo), png);
    co_await LoadSequenceHandler(
        {std::make_shared<ObservableHandler<engine::Unit>>(posting, WORD_LIST::MESSAGE_UI_POST_ERROR)})
        .AsObservable();
}
