#include "features/quest/stages/ui_page_stage_confirmation.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "features/quest/doors/start_chara_select.hpp"
#include "features/quest/maps/tickets.hpp"
#include "features/quest/stages/stage_dialogs.hpp"
#include "features/quest/stages/ui_object_stage_reward_cell.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_chage_ap_dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

COMPONENT(UIPageStageConfirmation)

using Page = UIPageStageConfirmation;

void Page::describe(Describe<Page> d) {
    d.field("_labelTitle", &Page::_labelTitle)
        .field("_labelDifficulty", &Page::_labelDifficulty)
        .field("_apLabel", &Page::_apLabel)
        .field("_labelIsContinue", &Page::_labelIsContinue)
        .field("_labelTotal", &Page::_labelTotal)
        .field("_labelRock", &Page::_labelRock)
        .field("_labelScissors", &Page::_labelScissors)
        .field("_labelPaper", &Page::_labelPaper)
        .field("_labelDescription", &Page::_labelDescription)
        .field("_sliderRock", &Page::_sliderRock)
        .field("_sliderScissors", &Page::_sliderScissors)
        .field("_sprEvaluationList", &Page::_sprEvaluationList)
        .field("_sprClearList", &Page::_sprClearList)
        .field("_sprTicketList", &Page::_sprTicketList)
        .field("_pickUp", &Page::_pickUp)
        .field("_labelHavePickUp", &Page::_labelHavePickUp)
        .field("_rewardViewRoot", &Page::_rewardViewRoot)
        .field("_freeTextViewRoot", &Page::_freeTextViewRoot)
        .field("_ticketRoot", &Page::_ticketRoot)
        .field("_scrollRoot", &Page::_scrollRoot)
        .field("_expLabel", &Page::_expLabel)
        .field("_premiumButtonLabel", &Page::_premiumButtonLabel)
        .field("_freeTextLabel", &Page::_freeTextLabel)
        .field("_bonusFreeTextLabel", &Page::_bonusFreeTextLabel)
        .field("_labelNeedCost", &Page::_labelNeedCost)
        .field("_labelHaveCost", &Page::_labelHaveCost)
        .field("_premiumButton", &Page::_premiumButton)
        .field("_premiumMarkRoot", &Page::_premiumMarkRoot);
}

Routine Page::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    _stage = sender->StageInfo;
    _mapCode = sender->MapCode;
    const SelectStageInfo& stage = *_stage;

    _labelTitle->setText(stage.Title);
    _labelDifficulty->setText(WORD_LIST::QUEST_UI_DIFFICULTY + std::to_string(stage.Difficulty));
    _apLabel->setText(WORD_LIST::NAME_AP + std::to_string(stage.CostAp));
    _labelIsContinue->setText(std::string(WORD_LIST::CONTINUE) +
                              (stage.IsContinue ? WORD_LIST::QUEST_UI_CONTINUE_OK : WORD_LIST::QUEST_UI_CONTINUE_NO));
    showEnemies();
    _pickUp->object()->setActive(bool(stage.CaptureTargetThumbnailInfo));
    _pickUp->CharacterInfo(stage.CaptureTargetThumbnailInfo);
    _labelHavePickUp->setActive(!stage.IsCaptured);

    showClearMarks(_sprClearList, stage);
    _scrollRoot->Show(stage.RewardInfoList);
    _rewardViewRoot->setActive(stage.IsRewardExpEnable);
    _freeTextViewRoot->setActive(!stage.IsRewardExpEnable);
    _freeTextLabel->setText(stage.FreeText);
    _bonusFreeTextLabel->setText(stage.BonusFreeText);
    showCost();

    co_await UpdateIsPremium(false);
    co_await _scrollRoot->Shown();
}

void Page::showEnemies() {
    const auto enemies = _stage->EnemyInfo ? *_stage->EnemyInfo : SelectStageInfo::StageEnemyInfo{-1, -1, -1};
    auto count = [](int number) { return number < 0 ? "?" : std::to_string(number); };
    _labelRock->setText(count(enemies.TotalRock));
    _labelScissors->setText(count(enemies.TotalScissors));
    _labelPaper->setText(count(enemies.TotalPaper));
    const bool known = std::min({enemies.TotalRock, enemies.TotalScissors, enemies.TotalPaper}) >= 0;

    const int rock = std::max(enemies.TotalRock, 0), scissors = std::max(enemies.TotalScissors, 0);
    const int total = rock + scissors + std::max(enemies.TotalPaper, 0);
    _labelTotal->setText(count(known ? total : -1));
    _sliderRock->setValue(float(rock) / float(std::max(total, 1)));
    _sliderScissors->setValue(float(rock + scissors) / float(std::max(total, 1)));
    _sliderRock->object()->parent()->setActive(total > 0); // else it would all be paper

    _labelDescription->setText(enemies.EvaluationText);
    for (std::size_t i = 0; i < _sprEvaluationList.size(); ++i)
        if (float(i) < enemies.Score) _sprEvaluationList[i]->setColor({});
}

void Page::showCost() {
    _ticketRoot->setActive(_stage->Cost > 0);
    _labelNeedCost->setText("×" + std::to_string(_stage->Cost));
    _labelHaveCost->setText("×" + std::to_string(_stage->OwnerCost));
    for (auto& icon : _sprTicketList) showPicture(*icon, _stage->CostResID);
}

Routine Page::UpdateIsPremium(bool isRefresh) {
    const bool has = co_await checkPass(_premiumButton, _premiumButtonLabel, isRefresh);
    _premiumMarkRoot->setAlpha(has ? 1 : 0.5f);
    _expLabel->setText(formatText(WORD_LIST::DALVORA_UI_WIN_EXP, _stage->BaseExp * (has ? 2 : 1)));
}

void Page::UIButtonClicked(UIButton& button) {
    if (_starting) return;
    if (button.name() == "btStart") _starting = run(QuestStart());
    if (button.name() == "btBack") Close();
    if (button.name() == "btChallenge") openStageChallenge(*ContentRoot, _stage);
    if (button.name() == "btBBS") openStageBoard(*ContentRoot, *_stage);
    if (button.name() == "_pickUp") openCaptureTarget(*ContentRoot, *_stage);
    if (button.name() == "PremiumButton") run(offerPass());
}

Routine Page::offerPass() {
    co_await dialog(this, UIPageGem_Premium_Sender::RES_ID, std::make_shared<UIPageGem_Premium_Sender>());
    co_await UpdateIsPremium(true);
}

Routine Page::QuestStart() {
    const auto state = AppGNaviStaticParam::Instance();
    const auto lacksAp = [&] { return state->NowApCount < _stage->CostAp; };
    if (lacksAp()) co_await state->waitAWhileFor(state->ResetGlobalInfo(), 8); // the last answer may have been lost
    if (lacksAp()) {
        auto recovery = std::make_shared<UIPageCommon_ChageApDialog::Sender>();
        recovery->isApNotEnough = true;
        co_await dialog(this, "RES_ID_UIPAGECOMMON_CHAGEAPDIALOG", recovery);
        co_return;
    }
    if (_stage->OwnerCost < _stage->Cost) co_await recount(); // the last count may have failed
    if (_stage->OwnerCost < _stage->Cost)
        co_await tellOfShortage();
    else if (_stage->Cost < 1 || co_await askToSpend(this, _stage))
        co_await LoadStage();
}

Routine Page::recount() {
    List<SelectStageInfo> own;
    own.add(_stage);
    co_await countTickets(_mapCode, own);
    showCost();
}

Routine Page::tellOfShortage() {
    const std::string title = WORD_LIST::QUEST_UI_NOT_ENOUGH_NOTICE_TITLE;
    const std::string message = formatText(WORD_LIST::QUEST_UI_NOT_ENOUGH_NOTICE_MSG, _stage->CostName);
    if (!_stage->IsShopEnable) co_return co_await notice(this, title, message);
    if (co_await question(this, message, title, WORD_LIST::ANSWER_OK, WORD_LIST::DALVORA_UI_PURCHASE_TICKET)) co_return;

    co_await dialog(this, UIPageGem_Sender::RES_ID,
                    std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::GOLD));
    co_await recount();
    co_await UpdateIsPremium(true); // the pass is sold there too
}

Routine Page::LoadStage() {
    using Talk = UIPageTalk_AppTalk;
    std::optional<std::string> script;
    if (!_stage->ScenarioID.empty()) script = co_await Talk::FetchScript(_stage->ScenarioID, ContentRoot);
    if (!script) co_return StartCharaSelect(_mapCode, _stage, *ContentRoot);

    auto story = std::make_shared<Talk::Sender>(*script, SCREEN_LIST::STAGE_PROGRESS);
    story->StageInfo = _stage;
    story->MapCode = _mapCode;
    TQUISystemManager::setScreenChange(Talk::RES_ID_SCREEN, {.sender = story});
}
