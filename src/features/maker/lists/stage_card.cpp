#include "features/maker/lists/stage_card.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_play_dialog.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObject_StageMakerCellUnitIcon)

void UIObject_StageMakerCellUnitIcon::describe(Describe<UIObject_StageMakerCellUnitIcon> d) {
    d.field("_unitSprite", &UIObject_StageMakerCellUnitIcon::_unitSprite)
        .field("_frameSprite", &UIObject_StageMakerCellUnitIcon::_frameSprite);
}

void UIObject_StageMakerCellUnitIcon::SetSprite(const std::string& filePath, int rank) {
    showPicture(*_unitSprite, itemIconResID(filePath));
    _frameSprite->setSprite("CommonUI_thumb_frame_0" + std::to_string(rank / 10));
    object()->setActive(true);
}

/// A stage's card: it counts goods, and has a star.
class UIObject_StageMakerPlayCell : public StageCard<API_maker_getStageList::stageInfo> {
public:
    static void describe(Describe<UIObject_StageMakerPlayCell> d) {
        d.base<StageCard>()
            .field("_goodLabel", &UIObject_StageMakerPlayCell::_goodLabel)
            .field("_goodSprite", &UIObject_StageMakerPlayCell::_goodSprite);
    }

private:
    void Show(DataObject& entry) override {
        StageCard::Show(entry);
        auto& stage = *entry.StageInfo;
        _goodLabel->setText(std::to_string(stage.GOOD_COUNT));
        light(*_goodSprite, stage.GOOD_FLG > 0);
        _favoriteButton->setNormalSprite(stage.FAVORITE_FLG > 0 ? "StageMakerScreen_ico_02"
                                                                : "StageMakerScreen_ico_03");
    }

    Handle<UILabel> _goodLabel;
    Handle<UISprite> _goodSprite;
};

COMPONENT(UIObject_StageMakerPlayCell)

/// A dojo's card: it counts defences, has a pin, and says what is at stake.
class UIObject_MakersWarCell : public StageCard<API_maker_getWarStageList::stageInfo> {
public:
    static void describe(Describe<UIObject_MakersWarCell> d) {
        d.base<StageCard>()
            .field("_defenseLabel", &UIObject_MakersWarCell::_defenseLabel)
            .field("_defenseSprite", &UIObject_MakersWarCell::_defenseSprite)
            .field("_warPointLabel", &UIObject_MakersWarCell::_warPointLabel);
    }

private:
    void Show(DataObject& entry) override {
        StageCard::Show(entry);
        auto& dojo = *entry.StageInfo;
        _defenseLabel->setText(std::to_string(dojo.DEFENSE_COUNT));
        light(*_defenseSprite, dojo.DEFENSE_FLG > 0);
        _favoriteButton->setNormalSprite(dojo.FAVORITE_FLG > 0 ? "StageMakerScreen_ico_09" : "StageMakerScreen_ico_10");
        _warPointLabel->setText(warPointText(dojo, entry.IsMine));

        const bool isShut = dojo.makerswarChallengeable < 1;
        _challengeSprite->setSprite(isShut ? "StageMakerScreen_ico_12" : "maker-mark-tried");
        if (isShut) light(*_challengeSprite, true);
    }

    Handle<UILabel> _defenseLabel, _warPointLabel;
    Handle<UISprite> _defenseSprite;
};

COMPONENT(UIObject_MakersWarCell)
