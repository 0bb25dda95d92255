#include "features/formation/heroes/ui_object_formation_hero_set_cell.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/util/ratio.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/ui/texture.hpp"
#include "features/formation/deck/deck_editor.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include "features/formation/deck/ui_object_deck_bar.hpp"
#include "features/formation/mastery/mastery_items.hpp"
#include "features/formation/mastery/promotion.hpp"
#include "features/formation/ui_object_hero_affinity_view.hpp"
#include "ui/picture.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

using Cell = UIObjectFormation_HeroSetCell;

static constexpr engine::Color COL_HERO_ENABLE{1, 1, 1, 1}, COL_HERO_DISABLE{0.5f, 0.5f, 0.5f, 1};

COMPONENT(UIObjectFormation_HeroSetCell)

void Cell::describe(Describe<Cell> d) {
    d.field("_mainTexture", &Cell::_mainTexture)
        .field("_labelHeroName", &Cell::_labelHeroName)
        .field("_sprMasteryLevel", &Cell::_sprMasteryLevel)
        .field("_affinityView", &Cell::_affinityView)
        .field("_objInfoView", &Cell::_objInfoView)
        .field("_objHintView", &Cell::_objHintView)
        .field("_labelHintText", &Cell::_labelHintText)
        .field("_objMasteryView", &Cell::_objMasteryView)
        .field("_objMasteryLevelMaxView", &Cell::_objMasteryLevelMaxView)
        .field("_objMasteryDisabledView", &Cell::_objMasteryDisabledView)
        .field("_labelLevelupTask", &Cell::_labelLevelupTask)
        .field("_labelGaugeRate", &Cell::_labelGaugeRate)
        .field("_masteryTaskGaugeSlider", &Cell::_masteryTaskGaugeSlider)
        .field("_btLevelUp", &Cell::_btLevelUp)
        .field("_levelupCosts", &Cell::_levelupCosts)
        .field("_levelupRewards", &Cell::_levelupRewards)
        .field("_labelNoCost", &Cell::_labelNoCost)
        .field("_btDeshi", &Cell::_btDeshi)
        .field("_deckBar", &Cell::_deckBar)
        .field("_labelHeroCost", &Cell::_labelHeroCost)
        .field("_labelHeroMember", &Cell::_labelHeroMember)
        .field("_members", &Cell::_members);
}

void Cell::SetUp(Handle<TQUIContentBase> page, const FormationInfo& formation, Ref<ParsedData_PartyData> party) {
    _page = page;
    _party = std::move(party);
    _levelUp = formation.GetLevelUp(HeroID());

    const auto& hero = *TargetHeroData();
    _mainTexture->setColor(hero.IsOwned() ? COL_HERO_ENABLE : COL_HERO_DISABLE);
    _objInfoView->setActive(hero.IsOwned());
    _objHintView->setActive(!hero.IsOwned());
    if (hero.IsOwned()) {
        showPicture(*_sprMasteryLevel, masteryResID(hero.LEVEL()));
        _affinityView->Show(hero);
        setupMasteryView(formation.HeroList->actionDisabledFlg == 0);
        _deckBar->switched.subscribe(this, [this] { setupDeckInfo(); });
    } else {
        _labelHintText->setText(hero.ChrInfo()->ITEM_EFFECT_DETAIL);
    }
    Refresh();
}

void Cell::Refresh() {
    const auto& hero = *TargetHeroData();
    if (std::exchange(_shownPath, hero.FILE_PATH()) != hero.FILE_PATH())
        showPicture(*_mainTexture, formatText("RES_ID_I{0}_FULL", hero.FILE_PATH()));
    if (!hero.IsOwned()) return;
    _labelHeroName->setText(hero.Name());
    setupDeckInfo();
}

void Cell::setMainDeshiInfo(bool playsHisDeck) { _btDeshi->SetBool(playsHisDeck); }

void Cell::setupMasteryView(bool isEnabled) {
    const auto& hero = *TargetHeroData();
    const bool isMax = hero.LEVEL() >= hero.MAX_LEVEL(), hasTask = isEnabled && !isMax && _levelUp;
    _objMasteryView->setActive(hasTask);
    _objMasteryLevelMaxView->setActive(isEnabled && isMax);
    _objMasteryDisabledView->setActive(!hasTask && !(isEnabled && isMax));
    _btLevelUp->setEnabled(hasTask && hero.INTERVAL_GET_EXP() >= _levelUp->REQUIRE_EXP);
    if (!hasTask) return;
    _labelLevelupTask->setText(_levelUp->DETAIL_TEXT);
    _labelGaugeRate->setText(formatText("{0}/{1}", hero.INTERVAL_GET_EXP(), _levelUp->REQUIRE_EXP));
    _masteryTaskGaugeSlider->setValue(ratio(hero.INTERVAL_GET_EXP(), _levelUp->REQUIRE_EXP));
    _labelNoCost->setActive(_levelUp->REQUIRE_ITEM_LIST.empty());
    _levelupCosts->ShowCosts(_levelUp->REQUIRE_ITEM_LIST, false);
    _levelupRewards->ShowRewards(_levelUp->REWARD_LIST);
}

void Cell::setupDeckInfo() {
    _deckBar->Show(_party);
    _labelHeroCost->setText(getCostInfoText(*_party, false));
    _labelHeroMember->setText(getMembertInfoText(*_party));
    auto servants = _party->Servants();
    servants.resize(MAX_FORMATION_COUNT);
    for (std::size_t place = 0; auto thumbnail : _members->all<UICommonObject_CharacterThumbnail>()) {
        const auto servant = servants.at(place++);
        thumbnail->CharacterInfo(servant ? servant->ThumbnailInfo : nullptr);
        thumbnail->OnClick([=, this](auto&) {
            if (!_page->IsTouchEnable() || inTutorial()) return;
            AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
            if (!servant) return (void)run(openDeckEditor(_page, HeroID())); // a free place shows a plus
            UIPageCommon_ServantDetail::openServantDetail(*_page->ContentRoot, servant, {.isOptionUIEnabled = false});
        });
    }
}

void Cell::TakeClick(const UIButton& button) {
    _deckBar->TakeClick(*_page, button);
    const std::string& name = button.name();
    if (name == "IconDetail") UIPageCommon_ServantDetail::openServantDetail(*_page->ContentRoot, TargetHeroData(), {});
    if (name == "btToFormation") run(openDeckEditor(_page, HeroID()));
    if (name == "btRewardList") run(showMasteryRewards(_page, HeroID()));
    if (name == "btLevelUp") OnClickLevelup();
}

void Cell::OnClickLevelup() {
    if (TargetHeroData()->IsOwned() && _levelUp) run(promoteHero(_page, TargetHeroData(), _levelUp));
}
