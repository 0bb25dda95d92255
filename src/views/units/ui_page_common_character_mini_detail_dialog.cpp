/*
 * Fills a dialog with one unit's values, skills and race. `OpenDialog` wraps the unit in a
 * `Sender` and passes it to the page manager; `UIInit` takes it out again and writes each widget
 * once. Nothing is updated after that, so a later change of the unit doesn't show in an open
 * dialog.
 */
#include "views/units/ui_page_common_character_mini_detail_dialog.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIPageCommon_CharacterMiniDetailDialog)

using Dialog = UIPageCommon_CharacterMiniDetailDialog;

void Dialog::describe(Describe<Dialog> d) {
    d.field("_thumbnail", &Dialog::_thumbnail)
        .field("_nameLabel", &Dialog::_nameLabel)
        .field("_chargeSkillLabel", &Dialog::_chargeSkillLabel)
        .field("_ability1Label", &Dialog::_ability1Label)
        .field("_ability2Label", &Dialog::_ability2Label)
        .field("_skillHeadings", &Dialog::_skillHeadings)
        .field("_statusLabel", &Dialog::_statusLabel)
        .field("_atkLabel", &Dialog::_atkLabel)
        .field("_spdLabel", &Dialog::_spdLabel)
        .field("_hpLabel", &Dialog::_hpLabel)
        .field("_costLabel", &Dialog::_costLabel)
        .field("_costTypeLabel", &Dialog::_costTypeLabel)
        .field("_raceLabel", &Dialog::_raceLabel)
        .field("_attributeSprite", &Dialog::_attributeSprite)
        .field("_skinMark", &Dialog::_skinMark);
}

bool Dialog::OpenDialog(TQUIContentManager& pages, Ref<CharacterMiniDetailInfo> unit) {
    // Stopped here because `UIInit` reads the unit without a check.
    if (!unit) return false;
    auto sender = std::make_shared<Sender>();
    sender->CharacterMiniDetailInfo = std::move(unit);
    return pages.PageOpenOverFrame(RES_ID_DIALOG, {.sender = sender});
}

Routine Dialog::UIInit() {
    // Holds its own reference to the unit, so `card`, which refers into it, stays valid to the end
    // of the routine.
    const auto unit = NeedSenderObject<Sender>()->CharacterMiniDetailInfo;
    const auto& card = unit->CharacterThumbnailInfo;
    _thumbnail->CharacterInfo(card);
    _nameLabel->setText(card->CharaName);
    _chargeSkillLabel->setText(unit->ChargeSkillText);
    _ability1Label->setText(unit->Ability1Text);
    _ability2Label->setText(unit->Ability2Text);
    const std::string* details[] = {&unit->ChargeSkillText, &unit->Ability1Text, &unit->Ability2Text};
    // Hides the heading of a skill that has no text. `_skillHeadings` needs at least three
    // entries, in the order of `details`.
    for (std::size_t i = 0; i < std::size(details); ++i) _skillHeadings[i]->setActive(!details[i]->empty());
    _statusLabel->setText(unit->StatusErrorText);
    _atkLabel->setText(std::to_string(card->Atk));
    _spdLabel->setText(tenthsText(unit->Spd));
    _hpLabel->setText(std::to_string(card->HP));
    _costLabel->setText(std::to_string(unit->Cost));
    _costTypeLabel->setText(unit->CostTypeText);
    _raceLabel->setText(unit->CharacterRaceText);
    // The number is padded to two digits: attribute 3 gives "CommonUI_ico_attribute_03".
    _attributeSprite->setSprite(formatText("CommonUI_ico_attribute_{0:D2}", unit->Attribute));

    _skinMark->setActive(unit->IsSkin);
    if (unit->IsSkin) { // the mark takes the name's place
        constexpr Vec3 markWidth{42, 0, 0};
        // Added to the present position, so it must run only once for a page: a second run would
        // put the name 84 to the right instead of 42.
        _nameLabel->object()->setPosition(_nameLabel->object()->position() + markWidth);
    }
    // The only suspension in this function, and what makes it a coroutine at all: without it or a
    // `co_return`, a `Routine` would have to be returned.
    co_await nextFrame();
}

void Dialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "CloseButton") Close();
}
