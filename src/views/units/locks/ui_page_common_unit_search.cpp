#include "views/units/locks/ui_page_common_unit_search.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/table.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/button_sounds.hpp"
#include "views/units/locks/lock_on.hpp"

COMPONENT(UICommonObject_UnitSearchCell)
COMPONENT(UIPageCommon_UnitSearch)

using Cell = UICommonObject_UnitSearchCell;
using Page = UIPageCommon_UnitSearch;

void Cell::describe(Describe<Cell> d) {
    d.field("_background", &Cell::_background)
        .field("_stepSprite", &Cell::_stepSprite)
        .field("_titleLabel", &Cell::_titleLabel)
        .field("_infoTitleLabel", &Cell::_infoTitleLabel)
        .field("_infoLabel", &Cell::_infoLabel)
        .field("_arrow", &Cell::_arrow);
}

void Cell::SetValue(const API_common::obtainMeansInfo& step, int number) {
    static constexpr const char* BG_SPRITE_NAME[] = {"CommonUI_bg_43", "CommonUI_bg_42", "CommonUI_bg_44",
                                                     "CommonUI_bg_41"};
    if (std::size_t(step.BG_COLOR_DIV) < std::size(BG_SPRITE_NAME))
        _background->setSprite(BG_SPRITE_NAME[step.BG_COLOR_DIV]);
    _stepSprite->setSprite(formatText("CharaFormationScreen_deco_step_{0:D2}", number));
    _titleLabel->setText(step.ITEM_NAME);
    _infoTitleLabel->setText(step.MEANS_TEXT);

    std::string lines;
    for (auto& detail : step.obtainMeansDetailList)
        if (!detail->TEXT.empty()) lines += (lines.empty() ? "" : "\n") + detail->TEXT;
    _infoLabel->setText(lines);

    // The template is that of a cell without lines.
    const float height = _infoLabel->printedSize().y;
    _background->setSize({_background->size().x, _background->size().y + height});
    _arrow->setPosition(_arrow->position() - Vec3{0, height, 0});
    _arrow->setActive(number > 1);
}

void Page::describe(Describe<Page> d) {
    d.field("_scrollView", &Page::_scrollView)
        .field("_table", &Page::_table)
        .field("_emptyView", &Page::_emptyView)
        .field("_lockSprite", &Page::_lockSprite)
        .field("_lockLabel", &Page::_lockLabel);
}

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    // Who comes from a battle that was broken off hasn't heard it at home.
    if (const auto state = AppGNaviStaticParam::Instance(); !state->LockLimitCount)
        if (const auto locks = co_await loadResult<API_chara_getLockList::result>()) {
            state->LockCount = int(locks->lockList.size());
            state->LockLimitCount = locks->lockLimitCount;
        }
    drawLockonButton();
    Loader().Request(Cell::RES_ID);
    const auto ways =
        co_await loadResult<API_chara_getObtainMeans::result>({{"item_code", _sender->TargetCharaInfo->ITEM_CODE}});
    co_await Loader().LoadWait();
    const auto cell = Loader().Get(Cell::RES_ID);
    _emptyView->setActive(!ways || !ways->obtainMeansInfo || ways->obtainMeansInfo->obtainMeansList.empty());
    if (!cell || _emptyView->active()) co_return;

    const auto& steps = ways->obtainMeansInfo->obtainMeansList;
    for (int number = int(steps.size()); auto& step : steps)
        CreateWork(*cell, *_table->object())->get<Cell>()->SetValue(*step, number--);
    _table->reposition();
    _scrollView->resetPosition();
}

void Page::UIButtonClicked(UIButton& button) {
    if (_toggling) return;
    if (button.name() == "btLockon") _toggling = run(toggle());
    if (button.name() == "btClose") Close();
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.selecting = {"btLockon"}, .back = {"btClose"}});
}

Routine Page::toggle() {
    if (!co_await toggleLock(this, _sender->TargetCharaInfo)) co_return;
    drawLockonButton();
    if (_sender->UpdateCallback) _sender->UpdateCallback(_sender->TargetCharaInfo->OWNER_LOCK_FLG);
}

void Page::drawLockonButton() {
    showLock(*_lockSprite, _sender->TargetCharaInfo->OWNER_LOCK_FLG);
    _lockLabel->setText(lockCountText());
}
