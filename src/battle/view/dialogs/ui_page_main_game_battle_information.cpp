#include "battle/view/dialogs/ui_page_main_game_battle_information.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "ui/fit_text.hpp"

COMPONENT(UIPageMainGame_BattleInformation)

void UIPageMainGame_BattleInformation::describe(Describe<UIPageMainGame_BattleInformation> d) {
    using Self = UIPageMainGame_BattleInformation;
    d.field("_labelTitle", &Self::_labelTitle)
        .field("_labelMessage", &Self::_labelMessage)
        .field("_labelTurnCount", &Self::_labelTurnCount);
}

Routine UIPageMainGame_BattleInformation::UIInit() {
    const auto hint = NeedSenderObject<Sender>();
    _labelTitle->setText(hint->_title);
    fitText(*_labelMessage, hint->_message, 24);
    _labelTurnCount->setText(hint->_turnCount < 1 ? WORD_LIST::QUEST_UI_NO_LIMIT
                                                  : std::to_string(hint->_turnCount) + WORD_LIST::MAIN_GAME_TURN);
    co_return;
}

void UIPageMainGame_BattleInformation::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btAllBoard") Close();
}
