#include "features/quest/hero_choice/chosen_hero_views.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/picture.hpp"
#include <algorithm>

COMPONENT(UIPageObject_CharacterSelectHeader)
COMPONENT(UIPageObject_CharacterSelectTexture)

namespace {

using Header = UIPageObject_CharacterSelectHeader;
using Figure = UIPageObject_CharacterSelectTexture;

Routine changeUnseen(Handle<Tweener> motions, std::function<void()> change) {
    motions->Stop();
    co_await motions->PlayAndEndWait("out");
    change();
    motions->Play("in");
}

} // namespace

void Header::describe(Describe<Header> d) {
    d.field("_labelDeckName", &Header::_labelDeckName)
        .field("_jpNameLabel", &Header::_jpNameLabel)
        .field("_usNameLabel", &Header::_usNameLabel)
        .field("_conditionsLabel", &Header::_conditionsLabel)
        .field("_labelAttributes", &Header::_labelAttributes)
        .field("_heroObject", &Header::_heroObject)
        .field("_ownDeck", &Header::_ownDeck)
        .field("_lentDeck", &Header::_lentDeck)
        .field("_randomObject", &Header::_randomObject)
        .field("_conditionsObject", &Header::_conditionsObject)
        .field("_levelSprite", &Header::_levelSprite);
}

void Header::ChangeHero(Ref<API_common::charaInfo> hero, Ref<API_unit_getHeroList::result> all) {
    _changing.anew()->run(changeUnseen(get<Tweener>(), [=, this] { ChangeName(hero.get(), *all); }));
}

void Header::ChangeName(const API_common::charaInfo* hero, const API_unit_getHeroList::result& all) {
    TQAudioManager::Play("RES_ID_SE_Battle_Piece_Move");
    _heroObject->setActive(hero);
    _randomObject->setActive(!hero);
    for (auto& label : _labelAttributes) label->setText("？");
    if (!hero) return;

    _jpNameLabel->setText(hero->ITEM_NAME);
    _usNameLabel->setText(hero->ITEM_DETAIL);
    _levelSprite->setSprite(formatText("CommonUI_ico_mastery_{0:D2}", hero->LEVEL));

    _conditionsObject->setActive(false);
    for (auto& task : all.heroLevelUpList)
        if (task->HERO_ITEM_CODE == hero->ITEM_CODE) {
            _conditionsLabel->setText(
                formatText(WORD_LIST::HERO_MASTERY_OBJECTIVE_A, task->DETAIL_TEXT, task->REQUIRE_EXP, task->UNIT_NAME));
            _conditionsObject->setActive(true);
        }

    _ownDeck->setActive(!all.aryDeckInfo.empty());
    _lentDeck->setActive(all.aryDeckInfo.empty());
    _labelDeckName->setText("");
    for (auto& deck : all.aryDeckInfo) {
        if (deck->DECK_GROUP_CODE != hero->ITEM_CODE || deck->DECK_CODE != hero->MAIN_DECK_CODE) continue;
        _labelDeckName->setText(deck->DECK_NAME);
        for (int attribute = 1; auto& label : _labelAttributes)
            label->setText(std::to_string(std::ranges::count(deck->CHARA_INFO_LIST, attribute++,
                                                             &API_unit_getHeroList::positionInfo::ATTRIBUTE_CODE)));
    }
}

void Figure::describe(Describe<Figure> d) {
    d.field("_charaTexture", &Figure::_charaTexture).field("_randamSprite", &Figure::_randamSprite);
}

void Figure::ChangeHero(Ref<API_common::charaInfo> hero) {
    _changing.anew()->run(changeUnseen(get<Tweener>(), [=, this] { ChangeTexture(hero.get()); }));
}

void Figure::ChangeTexture(const API_common::charaInfo* hero) {
    TQAudioManager::StopAllAtType(AUDIO_TYPE::VOICE);
    _randamSprite->setActive(!hero);
    showPicture(*_charaTexture, hero ? ResIDOf(*hero) : "");
    if (!hero) return;
    const std::string voice = "RES_ID_SE_VOICE_I" + hero->FILE_PATH + "_01";
    if (TQResourceManager::HasResourceID(voice)) TQAudioManager::Play(voice);
}
