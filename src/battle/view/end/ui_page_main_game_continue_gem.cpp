#include "battle/view/end/ui_page_main_game_continue_gem.hpp"
#include "battle/view/end/quest_continue.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/tq_ui_content_manager.hpp"

COMPONENT(UIPageMainGame_ContinueGem)

void UIPageMainGame_ContinueGem::describe(Describe<UIPageMainGame_ContinueGem> d) {
    d.field("_title", &UIPageMainGame_ContinueGem::_title)
        .field("_text", &UIPageMainGame_ContinueGem::_text)
        .field("_subText", &UIPageMainGame_ContinueGem::_subText);
}

Routine UIPageMainGame_ContinueGem::UIInit() {
    _sender = NeedSenderObject<Sender>();
    showTexts();
    co_return;
}

void UIPageMainGame_ContinueGem::OnResumeStart() {
    showTexts();
    UIAnimatorPageAppBase::OnResumeStart();
}

void UIPageMainGame_ContinueGem::showTexts() {
    _title->setText(_isGemChanged ? WORD_LIST::MAINGAME_QUEST_CONTINUE_TITLE
                                  : WORD_LIST::MAINGAME_QUEST_CONTINUE_NOT_GEM);
    _text->setText(_isGemChanged ? QuestContinue::question(_sender->cost) : WORD_LIST::MAINGAME_QUEST_CONTINUE_BUY_GEM);
    _subText->setText(_isGemChanged ? WORD_LIST::MAINGAME_QUEST_CONTINUE_MESSAGE_SUB : "");
}

void UIPageMainGame_ContinueGem::UIButtonClicked(engine::UIButton& button) {
    if (_answer) return;
    if (button.name() == "btRight") _answer = run(_isGemChanged ? pay() : visitShop());
    if (button.name() == "btLeft") Close();
}

Routine UIPageMainGame_ContinueGem::visitShop() {
    co_await whenFree(this);
    _isGemChanged = true;
    ContentRoot->PageOpen(UIPageGem_Sender::RES_ID, {.stack = true, .sender = std::make_shared<UIPageGem_Sender>()});
}

Routine UIPageMainGame_ContinueGem::pay() {
    _sender->isPaid = co_await QuestContinue::pay();
    if (_sender->isPaid) co_return Close();
    _isGemChanged = false;
    showTexts();
}
