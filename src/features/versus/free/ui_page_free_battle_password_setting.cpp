/*
 * Asks for a watchword, checks it and leaves it in the sender, where the opener finds it after the
 * page has closed. `decide` tests the characters first and the forbidden words second, and stores
 * only a word that passes both. The cancel button closes without storing, so the answer stays
 * unset.
 */
#include "features/versus/free/ui_page_free_battle_password_setting.hpp"
#include "app/string_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "features/versus/free/character_class.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/sharing.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <limits>

COMPONENT(UIPageFreeBattle_PasswordSetting)

using Page = UIPageFreeBattle_PasswordSetting;

void Page::describe(Describe<Page> d) { d.field("_passwordInputLabel", &Page::_passwordInputLabel); }

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    co_return;
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"DecisionButton", "ShareButton_LINE", "ShareButton_Twitter"},
                             .selecting = {"InfoButton"},
                             .back = {"CancelButton"}});
}

void Page::UIButtonClicked(UIButton& button) {
    // Sends the text that is in the field at the tap. The page stays open and the answer isn't
    // touched.
    const auto invite = [this](InviteBy way) {
        run(sendText(this, way, formatText(_sender->InviteTextTemplate, _passwordInputLabel->value())));
    };
    if (button.name() == "DecisionButton") run(decide());
    if (button.name() == "CancelButton") Close();
    if (button.name() == "ShareButton_LINE") invite(InviteBy::LINE);
    if (button.name() == "ShareButton_Twitter") invite(InviteBy::Twitter);
    if (button.name() == "InfoButton")
        run(notice(this, WORD_LIST::FREE_BATTLE_WATCH_WORD_SETTING,
                   WORD_LIST::FREE_BATTLE_WATCH_WORD_ERROR_MESSAGE1 + _sender->PasswordRegexText));
}

Routine Page::decide() {
    const std::string word = _passwordInputLabel->value();
    // An empty word passes when it gets here, as it has no character outside the class.
    if (!consistsOf(word, _sender->PasswordRegex))
        co_return co_await notice(this, WORD_LIST::FREE_BATTLE_WATCH_WORD_SETTING,
                                  WORD_LIST::FREE_BATTLE_WATCH_WORD_ERROR_MESSAGE2 + _sender->PasswordRegexText);

    // Any difference means that the word is refused. The changed text goes into the field, and the
    // player has to confirm it anew.
    if (const auto clean = StringManager::CheckNGWord(word, std::numeric_limits<int>::max()); clean != word) {
        _passwordInputLabel->setValue(clean);
        co_return co_await notice(this, WORD_LIST::ERROR_TITLE, WORD_LIST::FREE_BATTLE_WATCH_WORD_ERROR_MESSAGE3);
    }
    _sender->Password = word;
    Close();
}
