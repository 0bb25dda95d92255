#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class SelectStageInfo;
class UICommonObject_CharacterThumbnail;
class UIListView;

/// All about a stage, before the player sets out. Nothing is paid here: the server takes it when he has chosen his
/// hero.
class UIPageStageConfirmation : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPageStageConfirmation";

    struct Sender : SenderBase {
        Sender(Ref<SelectStageInfo> stage, int mapCode) : StageInfo(std::move(stage)), MapCode(mapCode) {}
        Ref<SelectStageInfo> StageInfo;
        int MapCode;
    };

    static void describe(Describe<UIPageStageConfirmation>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    void showEnemies();
    void showCost();
    Routine UpdateIsPremium(bool isRefresh);
    Routine offerPass();
    Routine QuestStart();
    Routine recount();
    Routine tellOfShortage();
    Routine LoadStage();

    Handle<UILabel> _labelTitle, _labelDifficulty, _apLabel, _labelIsContinue;
    Handle<UILabel> _labelTotal, _labelRock, _labelScissors, _labelPaper, _labelDescription;
    Handle<UIProgressBar> _sliderRock, _sliderScissors; ///< they lie on a full bar, which stands for paper
    std::vector<Handle<UISprite>> _sprEvaluationList, _sprClearList, _sprTicketList;
    Handle<UICommonObject_CharacterThumbnail> _pickUp;
    Handle<Object> _labelHavePickUp, _rewardViewRoot, _freeTextViewRoot, _ticketRoot;
    Handle<UIListView> _scrollRoot;
    Handle<UILabel> _expLabel, _premiumButtonLabel, _freeTextLabel, _bonusFreeTextLabel, _labelNeedCost, _labelHaveCost;
    Handle<UIButton> _premiumButton;
    Handle<UIWidget> _premiumMarkRoot;

    Ref<SelectStageInfo> _stage;
    int _mapCode = 0;
    engine::Running _starting;
};
