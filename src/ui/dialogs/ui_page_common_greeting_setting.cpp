/*
 * Lets the player edit his greeting: the field starts with the present one, and confirming checks
 * the text before it is stored in AccountManager. Leaving by the back button stores nothing.
 */
#include "app/account_manager.hpp"
#include "app/greeting.hpp"
#include "app/string_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// What the player says to an opponent after a battle. It is kept on the device.
class UIPageCommon_GreetingSetting : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_GreetingSetting> d) {
        d.field("_inputLabel", &UIPageCommon_GreetingSetting::_inputLabel);
    }

protected:
    Routine UIInit() override {
        _inputLabel->setValue(playersGreeting());
        co_await nextFrame();
    }
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btBack") Close();
        if (button.name() == "btConfirm") run(confirm(_inputLabel->value()));
    }

private:
    // Only a text in which the check finds nothing is stored. A refused one leaves the old
    // greeting as it was, and once its notice is done the dialog closes too, so the player has to
    // open it again for another try.
    Routine confirm(std::string greeting) {
        if (StringManager::check(greeting) == StringManager::CHECK_RESULT::NONE)
            AccountManager::Instance().GreetingText = greeting;
        else
            co_await notice(this, WORD_LIST::NG_WORD_UI_TITLE, WORD_LIST::NG_WORD_UI_MESSAGE);
        Close();
    }

    Handle<UIInput> _inputLabel;
};
COMPONENT(UIPageCommon_GreetingSetting)
