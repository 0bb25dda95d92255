#pragma once
#include "core/widgets.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/lists/list_cell.hpp"

/// A panel of a card's small field.
class UIObject_StageMakerCellUnitIcon : public Component {
public:
    static void describe(Describe<UIObject_StageMakerCellUnitIcon>);
    void SetSprite(const std::string& filePath, int rank);

private:
    Handle<UISprite> _unitSprite, _frameSprite;
};

/// An entry of a list of stages or dojos.
template <class Info> struct ListedStage {
    Ref<Info> StageInfo;
    bool IsMine; ///< the player's own, or his gym's: it can't be a favourite
};

template <class Info> List<ListedStage<Info>> listed(const List<Info>& stages, bool areMine) {
    List<ListedStage<Info>> entries;
    for (auto& stage : stages) entries.add(std::make_shared<ListedStage<Info>>(ListedStage<Info>{stage, areMine}));
    return entries;
}

/// What the cards of stages and of dojos have in common. A mark is dark until the player has earned it.
template <class Info> class StageCard : public ListCell<ListedStage<Info>> {
public:
    using DataObject = ListedStage<Info>;

    static void describe(Describe<StageCard> d) {
        d.field("_stageNameLabel", &StageCard::_stageNameLabel).field("_userNameLabel", &StageCard::_userNameLabel);
        d.field("_challengerLabel", &StageCard::_challengerLabel).field("_winnerLabel", &StageCard::_winnerLabel);
        d.field("_challengeSprite", &StageCard::_challengeSprite).field("_clearSprite", &StageCard::_clearSprite);
        d.field("_favoriteButton", &StageCard::_favoriteButton).field("_tagList", &StageCard::_tagList);
    }

protected:
    static void light(UISprite& mark, bool isOn) {
        constexpr engine::Color _onColor{1, 1, 1, 1}, _offColor{0.49f, 0, 0, 1};
        mark.setColor(isOn ? _onColor : _offColor);
    }

    void Show(DataObject& entry) override {
        const Info& stage = *entry.StageInfo;
        _stageNameLabel->setText(stage.TITLE);
        _userNameLabel->setText(stage.USER_NAME);
        _challengerLabel->setText(std::to_string(stage.CHALLENGER_COUNT));
        _winnerLabel->setText(std::to_string(stage.WINNER_COUNT));
        light(*_challengeSprite, stage.CHALLENGER_FLG > 0);
        light(*_clearSprite, stage.WINNER_FLG > 0);
        _favoriteButton->object()->setActive(!entry.IsMine);

        for (std::size_t i = 0; i < _tagList.size(); ++i) {
            _tagList[i]->object()->setActive(i < stage.tagList.size());
            if (i < stage.tagList.size())
                _tagList[i]->setSprite("StageMakerScreen_ico_tag_0" + std::to_string(stage.tagList[i]->TAG_CODE + 1));
        }
        const auto panels = this->object()->template all<UIObject_StageMakerCellUnitIcon>();
        for (auto* panel : panels) panel->object()->setActive(false);
        for (auto& unit : stage.enemyDeckList)
            if (unit->charaInfo && std::size_t(unit->POSITION_CODE) < panels.size())
                panels[unit->POSITION_CODE]->SetSprite(unit->charaInfo->FILE_PATH, unit->charaInfo->RARE_RANK);
    }

    Handle<UISprite> _challengeSprite;
    Handle<UIButton> _favoriteButton;

private:
    Handle<UILabel> _stageNameLabel, _userNameLabel, _challengerLabel, _winnerLabel;
    Handle<UISprite> _clearSprite;
    std::vector<Handle<UISprite>> _tagList;
};
