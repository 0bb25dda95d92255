#include "features/social/gym/ui_page_gym_auto_matching_dialog.hpp"
#include "core/records/gym.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/gym/gym.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/picture.hpp"

using Dialog = UIPageGym_AutoMatchingDialog;

static constexpr const char* CHARACTER_ID = "RES_ID_I90400003_TIPS";
static constexpr int policyCount = 4;

/// For a master, and for anybody else.
static const struct {
    const char *title, *explanation, *info;
    struct {
        const char *name, *rules;
    } policies[policyCount];
} wordList[] = {
    {WORD_LIST::GYM_UI_MATCHING_MASTER_TITLE,
     WORD_LIST::GYM_UI_MATCHING_MASTER_MESSAGE,
     WORD_LIST::GYM_UI_MATCHING_MASTER_INFO_MESSAGE,
     {{WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_TEXT1, WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_DETAIL1},
      {WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_TEXT2, WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_DETAIL2},
      {WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_TEXT3, WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_DETAIL3},
      {WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_TEXT4, WORD_LIST::GYM_UI_MATCHING_MASTER_BUTTON_DETAIL4}}},
    {WORD_LIST::GYM_UI_MATCHING_DISCIPLE_INFO_TITLE,
     WORD_LIST::GYM_UI_MATCHING_DISCIPLE_MESSAGE,
     WORD_LIST::GYM_UI_MATCHING_DISCIPLE_INFO_MESSAGE,
     {{WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_TEXT1, WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_DETAIL1},
      {WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_TEXT2, WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_DETAIL2},
      {WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_TEXT3, WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_DETAIL3},
      {WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_TEXT4, WORD_LIST::GYM_UI_MATCHING_DISCIPLE_BUTTON_DETAIL4}}},
};

COMPONENT(UIPageGym_AutoMatchingDialog)

void Dialog::describe(Describe<Dialog> d) {
    using T = Dialog;
    d.field("_titleLabel", &T::_titleLabel)
        .field("_explanationLabel", &T::_explanationLabel)
        .field("_rulesLabel", &T::_rulesLabel)
        .field("_characterSprite", &T::_characterSprite)
        .field("_policyButtons", &T::_policyButtons);
}

Routine Dialog::UIInit() {
    _sender = NeedSenderObject<Sender>();
    const auto& words = wordList[_sender->Type];
    showPicture(*_characterSprite, CHARACTER_ID);
    _titleLabel->setText(words.title);
    _explanationLabel->setText(words.explanation);
    for (int div = 0; div < policyCount; ++div)
        _policyButtons[div]->object()->below<UILabel>()->setText(words.policies[div].name);
    select(std::clamp(_sender->Div, 0, policyCount - 1));
    co_return;
}

void Dialog::select(int chosen) {
    _selectDiv = chosen;
    for (int div = 0; div < policyCount; ++div)
        _policyButtons[div]->setNormalSprite(div == chosen ? "CommonUI_btn_03" : "CommonUI_btn_04");
    _rulesLabel->setText(wordList[_sender->Type].policies[chosen].rules);
}

void Dialog::UIButtonClicked(UIButton& button) {
    for (int div = 0; div < policyCount; ++div)
        if (_policyButtons[div].get() == &button) select(div);
    if (button.name() == "btInfo") run(notice(this, wordList[_sender->Type].title, wordList[_sender->Type].info));
    if (button.name() == "CloseButton") run(send());
}

Routine Dialog::send() {
    if (_sender->Type == MASTER) {
        const auto answer =
            co_await loadResult<API_gym_edit::result>({{"gym_id", _sender->GymID}, {"policy", _selectDiv}});
        if (!answer || co_await sentHome(this, answer->ErrorInfo)) co_return;
    } else {
        const auto answer = co_await loadResult<API_gym_setAgent::result>({{"policy", _selectDiv}});
        if (!answer || co_await sentHome(this, answer->ErrorInfo)) co_return;
    }
    ContentRoot->Stack().set<int>(_sender->Type == MASTER ? GYM_POLICY : AGENT_POLICY, _selectDiv);
    Close();
}
