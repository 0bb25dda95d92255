/*
 * Shows one deck: the hero large on top, the servants in a list below, and their summed cost
 * against the hero's. The sender decides which of two requests is made; both answers go through
 * `show` to `showDeck`, which splits the hero from the servants. Each servant is wrapped with his
 * cost under that hero, and the list's cells draw the wrapper. `_hero` is kept so that a press
 * outside the servants' cells can open his details.
 */
#include "features/social/doors/ui_page_mirvek_other_user_deck_viewer.hpp"
#include "app/app_define.hpp"
#include "app/app_sound.hpp"
#include "core/records/unit.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "features/social/follow/other_user_deck.hpp"
#include "pages/calls/load_result.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/unit_texts.hpp"
#include <algorithm>

using Unit = API_common::charaInfo;

/// A servant's card, and what he costs in this deck.
class UIObject_OtherUserDeckCharacterInfoThumbnail : public ListCell<OtherUserDeckCharacterInfo> {
public:
    static void describe(Describe<UIObject_OtherUserDeckCharacterInfoThumbnail> d) {
        using T = UIObject_OtherUserDeckCharacterInfoThumbnail;
        d.field("_thumbnail", &T::_thumbnail).field("_costLabel", &T::_costLabel);
        d.field("_notPossessionMark", &T::_notPossessionMark);
    }

private:
    // The cost was worked out when the item was made; the cell only displays it, so a different
    // hero needs new items.
    void Show(OtherUserDeckCharacterInfo& servant) override {
        _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*servant.record));
        _costLabel->setText(servant.CostText());
        _notPossessionMark->setActive(!servant.IsPossess);
    }

    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UILabel> _costLabel;
    Handle<Object> _notPossessionMark;
};

/// The deck's hero, large, with his values and the kins that he likes.
class UIObject_OtherUserHeroView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_OtherUserHeroView> d) {
        using T = UIObject_OtherUserHeroView;
        d.field("_nameLabel", &T::_nameLabel)
            .field("_heroTexture", &T::_heroTexture)
            .field("_atkLabel", &T::_atkLabel)
            .field("_hpLabel", &T::_hpLabel)
            .field("_spdLabel", &T::_spdLabel)
            .field("_attributeSprite", &T::_attributeSprite)
            .field("_sprMasteryLevel", &T::_sprMasteryLevel)
            .field("_fineAffinityBonusLabel", &T::_fineAffinityBonusLabel)
            .field("_fineAffinityLabel", &T::_fineAffinityLabel)
            .field("_affinityBonusLabel", &T::_affinityBonusLabel)
            .field("_affinityLabel", &T::_affinityLabel);
    }

    // Expects the deck's hero record: his kin fields here are the names of what he likes, and the
    // two bonus labels say how much each takes off a servant's cost.
    void Show(const Unit& hero) {
        _nameLabel->setText(withTitleAbove(hero.ITEM_NAME));
        _atkLabel->setText(std::to_string(hero.TOTAL_ATTACK));
        _hpLabel->setText(std::to_string(hero.TOTAL_HP));
        _spdLabel->setText(tenthsText(hero.TOTAL_SPEED));
        showPicture(*_heroTexture, formatText("RES_ID_I{0}_DETAIL", hero.FILE_PATH));
        // The code is padded to two digits: 3 gives "RES_ID_COMMONUI_ICO_ATTRIBUTE_03".
        showPicture(*_attributeSprite, formatText("RES_ID_COMMONUI_ICO_ATTRIBUTE_{0:00}", hero.ATTRIBUTE_CODE));
        showPicture(*_sprMasteryLevel, masteryResID(hero.LEVEL));
        _fineAffinityBonusLabel->setText(formatText(WORD_LIST::FORMATION_UI_GREAT_AFFINITY, hero.FINE_AFFINITY_COST_1));
        // The first kin goes with the great bonus, the second and third share the good one, just
        // as the costs are reckoned.
        _fineAffinityLabel->setText(kins(hero.UNIT_TYPE_NAME_1));
        _affinityBonusLabel->setText(formatText(WORD_LIST::FORMATION_UI_GOOD_AFFINITY, hero.AFFINITY_COST_1));
        _affinityLabel->setText(kins(hero.UNIT_TYPE_NAME_2, hero.UNIT_TYPE_NAME_3));
    }

private:
    // The comma comes only between two names: "A" and "B" give "A,B", an empty one leaves the
    // other alone, and two empty ones give the word for nothing.
    static std::string kins(const std::string& first, const std::string& second = {}) {
        if (first.empty() && second.empty()) return WORD_LIST::NOTHING;
        return first + (first.empty() || second.empty() ? "" : ",") + second;
    }

    Handle<UILabel> _nameLabel, _atkLabel, _hpLabel, _spdLabel;
    Handle<UILabel> _fineAffinityBonusLabel, _fineAffinityLabel, _affinityBonusLabel, _affinityLabel;
    Handle<UISprite> _attributeSprite, _sprMasteryLevel;
    Handle<UITexture> _heroTexture;
};

/// A deck to be looked at: another player's, or one's own as a battle's place will have it.
class UIPageMirvek_OtherUserDeckViewer : public WithStateTweens<UIPageAppBase> {
public:
    using Sender = UIPageMirvek_OtherUserDeckViewer_Sender;

    static void describe(Describe<UIPageMirvek_OtherUserDeckViewer> d) {
        using T = UIPageMirvek_OtherUserDeckViewer;
        d.field("_titleLabel", &T::_titleLabel)
            .field("_titleView", &T::_titleView)
            .field("_heroView", &T::_heroView)
            .field("_labelDeckName", &T::_labelDeckName)
            .field("_costLabel", &T::_costLabel)
            .field("_list", &T::_list);
    }

private:
    // The sender must be taken first, since the title and the choice of request rest on it. The
    // list is awaited at the end whether or not a deck came.
    Routine UIInit() override {
        _sender = NeedSenderObject<Sender>();
        _titleView->setActive(!_sender->IsCharacterSelect); // his own deck goes by its hero
        // For a deck picked by its codes this text stays hidden, and `showDeck` replaces it with
        // the hero's name.
        _titleLabel->setText(formatText(WORD_LIST::MIRVEK_UI_USER_NAME_DECK, _sender->UserName));
        // A deck before a battle is found by user, deck, group and place; a main deck by the user
        // and whether his disciple's is meant.
        if (_sender->IsCharacterSelect)
            show(co_await loadResult<API_unit_getDeckInfo::result>({{"user_id", _sender->TargetUserID},
                                                                    {"deck_code", _sender->DeckCode},
                                                                    {"deck_group_code", _sender->DeckGroupCode},
                                                                    {"place_code", _sender->PlaceCode}}));
        else
            show(co_await loadResult<API_unit_getMainDeckInfo::result>(
                {{"target_user_id", _sender->TargetUserID}, {"mascot_flg", int(_sender->IsMascot)}}));
        co_await _list->Shown();
    }

    // Generic because the two requests have different result types, which both have `deckInfo` and
    // `deckName`. Nothing is awaited in here, so a temporary answer lasts long enough. A failed
    // load changes nothing on the page.
    void show(const auto& answer) {
        if (answer) showDeck(answer->deckInfo, answer->deckName);
    }

    void showDeck(const List<Unit>& deck, const std::string& name) {
        // The hero is recognised by his division code, not by his place in the deck.
        const auto hero = std::ranges::find(deck, int(AppDefine::HERO), &Unit::ITEM_DIV_CODE);
        List<OtherUserDeckCharacterInfo> servants;
        // Without a hero no servant's cost can be worked out, so the deck counts as absent: the
        // hero's view goes and the empty list shows its text.
        if (hero == deck.end()) {
            _heroView->object()->setActive(false);
            _list->SetEmptyText(WORD_LIST::MIRVEK_UI_NO_DECK);
            return _list->Show(servants);
        }
        // Shares the record, so it is still there for the detail page when the answer has gone.
        _hero = *hero;
        int cost = 0;
        // The hero is left out by identity. `add` hands back the new item, so its corrected cost
        // goes straight into the sum: servants at 6 and 8 make 14, shown as " 14/20" under a hero
        // with 20.
        for (auto& unit : deck)
            if (unit != _hero) cost += servants.add(std::make_shared<OtherUserDeckCharacterInfo>(unit, *_hero)).Cost();
        _heroView->Show(*_hero);
        _labelDeckName->setText(name);
        // Still hidden means that `UIInit` hid it for a deck picked by its codes; only now is the
        // hero's name known. Another player's title is already in view and keeps his name.
        if (!_titleView->active()) {
            _titleLabel->setText(formatText(WORD_LIST::MIRVEK_UI_USER_NAME_DECK, _hero->ITEM_NAME));
            _titleView->setActive(true);
        }
        _costLabel->setText(WORD_LIST::COST + formatText(" {0}/{1}", cost, _hero->COST));
        _list->Show(servants);
    }

    void GNaviSetting() override { showBarsBackBelow(_sender->IsCharacterSelect ? Bars::LOWER_ONLY : Bars::GENERAL); }

    // Only the back button gets sounds here, two of them together; the others return before either
    // is played.
    void PlaySE_ButtonPressed(const UIButton& button) override {
        if (button.name() != "btBack") return;
        AppSound::PlaySE(AppSound::SEID::BUTTON_NO);
        TQAudioManager::Play("RES_ID_SE_UI_Transition_Enter");
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btBack") return Close();
        // Whatever isn't the back button opens a detail page. A button in a cell yields its
        // servant; one without an item stands for the hero.
        const auto servant = itemOf<OtherUserDeckCharacterInfo>(button);
        UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, servant ? servant->record : _hero,
                                                                {.isSkinListEnable = true});
    }

    Handle<UILabel> _titleLabel, _labelDeckName, _costLabel;
    Handle<Object> _titleView;
    Handle<UIObject_OtherUserHeroView> _heroView;
    Handle<UIListView> _list;

    Ref<Sender> _sender;
    // Null until a deck with a hero has been shown.
    Ref<Unit> _hero;
};

COMPONENT(UIObject_OtherUserDeckCharacterInfoThumbnail)
COMPONENT(UIObject_OtherUserHeroView)
COMPONENT(UIPageMirvek_OtherUserDeckViewer)
