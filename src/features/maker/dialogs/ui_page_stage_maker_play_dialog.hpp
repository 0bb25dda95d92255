#pragma once
#include "core/records/maker.hpp"
#include "core/word_list.hpp"
#include "features/maker/maker_page.hpp"

using StageListType = API_maker_getStageList::ListType;

/// What is at stake on a dojo, for its card and its details.
template <class Dojo> std::string warPointText(const Dojo& dojo, bool isOwn) {
    if (!isOwn) return formatText(WORD_LIST::STAGE_MAKER_GET_WIN_POINT_FORMAT, dojo.robWarPoint, dojo.warPoint);
    return formatText(WORD_LIST::STAGE_MAKER_LOST_LOSE_POINT_FORMAT, dojo.lossWarPoint, dojo.warPoint,
                      dojo.defenseLevel, dojo.lossWarPointRate);
}

/// One stage or dojo, above its list: who waits there under which rules, and all that can be done with it.
class UIPageStageMaker_PlayDialog : public UIPageStageMaker_DialogBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGESTAGEMAKER_PLAYDIALOG";
    /// True in the pages' `Stack()` once a stage has changed or gone: its list is to be fetched anew.
    static constexpr const char* IS_UPDATE = "isUpdate";
    using STATUS = API_maker_getStageList::STATUS;
    using EFFECT_DIV = API_maker_getEditInfo::EFFECT_DIV;
    using enum API_maker_getStageList::STATUS;
    using enum API_maker_getEditInfo::EFFECT_DIV;

    struct Sender : SenderBase {
        int StageId = 0; ///< in the war: the dojo's id
        StageListType CurrentListType = StageListType::NONE;
        bool IsMakersWar = false, IsMyGymStage = false;
    };

    static void describe(Describe<UIPageStageMaker_PlayDialog>);

protected:
    Routine UIInit() override;
    void OnShowEnd() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

private:
    void showUnits();
    void showRules();
    void showMode();
    void switchView(UIButton&);
    void openUnit(const UIButton&);
    Routine tellGone();
    Routine edit();
    Routine remove();
    Routine publish();
    Routine setAsDojo();
    void markUpdate();

    Handle<UILabel> _titleLabel, _stageIdLabel, _statusLabel, _startButtonLabel, _warPointLabel, _trunLimitLabel;
    Handle<UIButton> _releaseButton, _startButton, _shareButton;
    Handle<UIWidget> _turnLimitSprite, _crossFireSprite, _attributeSprite;
    Handle<Object> _screen1, _screen2; ///< the units in a row, and on their field
    Handle<Object> _setWarButtonObject, _goal, _content;
    Handle<Object> _playView, _releaseView, _stockView, _warView;

    Ref<Sender> _sender;
    Ref<API_maker_getStageInfo::stageInfo> _stageInfo; ///< none: it is gone
    int _currentMakerswarStageCode = 0;
};
