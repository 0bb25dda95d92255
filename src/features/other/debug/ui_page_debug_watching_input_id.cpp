#include "app/watch_battle.hpp"
#include "core/tq_debug.hpp"
#include "core/util/whole_number.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "ui/debug_page.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// Watches a battle by its id.
class UIPageDebug_WatchingInputId : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_WatchingInputId> d) {
        d.field("_battleIdInputLabel", &UIPageDebug_WatchingInputId::_battleIdInputLabel);
    }

protected:
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "CancelButton") Close();
        if (button.name() == "DecisionButton") run(watch(wholeNumber(_battleIdInputLabel->value())));
    }

private:
    Routine watch(std::optional<int> id) {
        if (!id) co_return co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, "IDを入力して下さい。");
        Ref<API_battle_getBattleInfo::result> battle;
        try {
            const AppWWWManager::Loading loading;
            const auto call = AppWWWManager::Instance()->callWebAPIAsObservable<API_battle_getBattleInfo::result>(
                {{"battle_div", API_battle_getBattleInfo::WatchedBattle}, {"battle_id", *id}});
            battle = (co_await call.retry(2, 1)).value_or(nullptr); // three tries, a second apart
        } catch (const CallAPIException& e) {
            co_return TQDebug::LogError(e.what());
        }
        if (!battle || !battle->myInfo)
            co_return co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, "試合が存在しません。");
        enterAsSpectator(*id, battle);
    }

    Handle<UIInput> _battleIdInputLabel;
};
COMPONENT(UIPageDebug_WatchingInputId)
