#include "views/units/experience/ui_object_common_get_exp_cell.hpp"
#include "core/util/tenths.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/unit_texts.hpp"

COMPONENT(UIObjectCommon_GetExpCell)

using Cell = UIObjectCommon_GetExpCell;

static constexpr float SHOW_BONUS_UI_TIME = 0.3f;

void Cell::describe(Describe<Cell> d) {
    d.field("_thumbnail", &Cell::_thumbnail)
        .field("_gauge", &Cell::_gauge)
        .field("_levelInfoView", &Cell::_levelInfoView)
        .field("_maxLevelView", &Cell::_maxLevelView)
        .field("_levelUpEffect", &Cell::_levelUpEffect)
        .field("_levelLabel", &Cell::_levelLabel)
        .field("_nextLabel", &Cell::_nextLabel)
        .field("_totalBonusLabel", &Cell::_totalBonusLabel)
        .field("_statusLabel", &Cell::_statusLabel)
        .field("_statusSprite", &Cell::_statusSprite);
}

void Cell::Show(UnitExpGain& gain) {
    _playing.end();
    const auto& result = *gain.result;
    const API_common::charaInfo& unit = *result.charaInfo;
    _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(unit));
    _levelInfoView->setActive(unit.LEVEL < unit.MAX_LEVEL);
    _maxLevelView->setActive(unit.LEVEL >= unit.MAX_LEVEL);
    _levelUpEffect->setActive(false);
    _totalBonusLabel->setText("");
    _gauge->SetUp(gain.isPlayed ? Gauge::After(result) : Gauge::Before(result), unit.MAX_LEVEL,
                  [this](auto& reading, bool levelUp) { showReading(reading, levelUp); });
    if (!gain.isPlayed) return;
    showBonus(result.GET_EXP);
    if (result.CURRENT_LEVEL > result.BEFORE_LEVEL) showStatus();
}

Routine Cell::play() {
    if (!_levelInfoView->active()) co_return;
    const auto result = Item()->result;
    co_await ObservableTweener::FloatTweener(0, result->GET_EXP, SHOW_BONUS_UI_TIME).tap([this](float exp) {
        showBonus(int(exp));
    });
    _gauge->Play(Gauge::After(*result));
}

void Cell::showReading(const Gauge::Reading& now, bool levelUp) {
    _levelLabel->setText(
        formatText(WORD_LIST::GET_EXP_UI_RELEASE_VALUE, now.level - 1, Item()->result->charaInfo->MAX_LEVEL - 1));
    const int missing = now.requireExp - now.exp;
    _nextLabel->setText(missing > 0 ? formatText("{0}{1} Exp", WORD_LIST::GET_EXP_UI_NEXT, missing)
                                    : WORD_LIST::GET_EXP_UI_RELEASE_VALUE_MAX);
    if (levelUp) showStatus();
}

void Cell::showBonus(int exp) { _totalBonusLabel->setText(formatText("+{0}Exp", exp)); }

void Cell::showStatus() {
    const auto& result = *Item()->result;
    auto show = [this](const char* icon, const std::string& value) {
        _statusSprite->setSprite(icon);
        _statusLabel->setText("+" + value);
    };
    if (result.ATTACK_PLUS > 0)
        show(ATK_ICON_SPRITE_NAME, std::to_string(result.ATTACK_PLUS));
    else if (result.HP_PLUS > 0)
        show(HP_ICON_SPRITE_NAME, std::to_string(result.HP_PLUS));
    else
        show(SPD_ICON_SPRITE_NAME, shortTenthsText(result.SPEED_PLUS));
    _levelUpEffect->setActive(true);
}
