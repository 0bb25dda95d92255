#include "app/app_sound.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "features/quest/give_up/ui_page_give_up_dialog.hpp"
#include "features/quest/progress/progress_views.hpp"
#include "features/quest/stages/stage_dialogs.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_rec_setting_info.hpp"
#include "ui/widgets/ui_object_leads_on.hpp"
#include "views/stages/select_stage_info.hpp"

/// Where the player stands before each of a stage's battles. The server says which comes next: the page keeps nothing.
class UIPageStageProgress : public UIPageAppBase {
public:
    static void describe(Describe<UIPageStageProgress> d) {
        using Page = UIPageStageProgress;
        d.field("_backgroundTexture", &Page::_backgroundTexture)
            .field("_titleLabel", &Page::_titleLabel)
            .field("_turnNumLabel", &Page::_turnNumLabel)
            .field("_stageProgressView", &Page::_stageProgressView)
            .field("_usingPartyView", &Page::_usingPartyView)
            .field("_crystalView", &Page::_crystalView)
            .field("_crystalList", &Page::_crystalList)
            .field("_showDetailButtonObject", &Page::_showDetailButtonObject)
            .field("_btnRec", &Page::_btnRec)
            .field("_recSettingInfo", &Page::_recSettingInfo)
            .field("_btnBBS", &Page::_btnBBS);
    }

private:
    /// He may want to go home with what he has caught: who loses the next battle loses that, too.
    bool comesByItself() const override { return _info.SuccessCaptureCount > 0; }
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override {
        return AppTutorialManager::Instance()->isOnStateIdle_PlayTutorial(*ContentRoot) ||
               UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
    }
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override { hideBars(); }

    int bottles() const { return _info.UnusedCaptureCount + _info.SuccessCaptureCount + _info.FailedCaptureCount; }
    void SetCrystalInfo();
    void startWave();
    Routine giveUp();

    Handle<UITexture> _backgroundTexture;
    Handle<UILabel> _titleLabel, _turnNumLabel;
    Handle<UIObject_StageProgressView> _stageProgressView;
    Handle<UIObject_UsingPartyInfoView> _usingPartyView;
    Handle<Object> _crystalView, _showDetailButtonObject, _btnBBS, _btnRec;
    Handle<UICommonObject_RecSettingInfo> _recSettingInfo;
    std::vector<Handle<UIObject_StageCrystal>> _crystalList;

    Ref<Competition_Data> _battleData;
    StageProgressInfo _info;
};
COMPONENT(UIPageStageProgress)

using Page = UIPageStageProgress;

Routine Page::UIInit() {
    using Areas = API_quest_getAreaList::result;
    _battleData = BattleEntry::GetData();
    const auto stage = _battleData ? _battleData->StageInfo : nullptr;
    const auto tutor = AppTutorialManager::Instance();
    const bool tutorial = tutor->IsTutorialMode();
    auto areas = tutor->getAPIAreaListResult();
    if (!tutorial) {
        if (!stage) throw std::runtime_error("no stage has been started");
        areas =
            co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<Areas>({{"stage_code", stage->StageID}});
        if (!areas) throw std::runtime_error("the stage's waves haven't come");
    }
    if (stage && areas) _info = StageProgressInfo::ToStageProgressInfo(*areas, stage);
    if (tutorial && !_info.CurrentWaveID) { // there is no battle to begin, nor a way out
        setButtonActive(false);
        co_return void(tutor->LeadOn(*ContentRoot));
    }

    const auto [limit, turn] = std::pair(_info.StageInfo.LimitTurn, _info.StageInfo.NowTurn);
    _titleLabel->setText(stage->Title);
    _turnNumLabel->setText(std::to_string(turn) + "/" + (limit ? std::to_string(limit) : "∞"));
    _stageProgressView->Show(_info);
    _usingPartyView->PartyInfo(_info.UsingPartyInfo);
    SetCrystalInfo();
    _showDetailButtonObject->setActive(!stage->RewardInfoList.empty());
    for (Object* extra : {_btnBBS.get(), _btnRec.get(), _recSettingInfo->object()}) extra->setActive(!tutorial);
    setButtonActive("EscapeButton", !tutorial);
    setButtonActive("StartGameButton", bool(_info.CurrentWaveID));
    if (!comesByItself()) object()->find("StartGameButton")->add<UIObject_LeadsOn>();
    if (areas->areaList.empty()) unusable_answer::tell();

    if (_info.BackgroundResID.empty()) co_return;
    Loader().Request<Texture>(_info.BackgroundResID);
    co_await Loader().LoadWait();
    _backgroundTexture->setTexture(Loader().Get<Texture>(_info.BackgroundResID));
}

void Page::SetCrystalInfo() {
    _crystalView->setActive(bottles() > 0);
    for (int i = 0; auto& crystal : _crystalList) {
        if (i >= _info.UnusedCaptureCount + _info.SuccessCaptureCount)
            crystal->SetFailedCrystal();
        else if (i >= _info.UnusedCaptureCount)
            crystal->SetSuccessCrystal();
        ++i;
    }
}

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() == "StageDetailButton") openStageChallenge(*ContentRoot, _battleData->StageInfo);
    if (button.name() == "btnBBS") openStageBoard(*ContentRoot, *_battleData->StageInfo);
    if (button.name() == "EscapeButton") run(giveUp());
    if (button.name() == "StartGameButton") startWave();
}

void Page::startWave() {
    if (AppTutorialManager::Instance()->IsSameStep({AppTutorialManager::S0090_PROGRESS})) return; // its talk leads on
    _battleData->IsFirstStage = _info.WaveInfoList.front().WaveID == _info.CurrentWaveID;
    AppSound::PlaySE(AppSound::SEID::GAME_START);
    TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION);
}

Routine Page::giveUp() {
    if (bottles() > 0) co_return void(UIPageGiveUpDialog::openDialog(*ContentRoot, _info.StageCaptureInfo));
    if (co_await question(this, WORD_LIST::QUEST_UI_RETURN_CONFIRMATION_MESSAGE,
                          WORD_LIST::QUEST_UI_RETURN_CONFIRMATION_TITLE))
        giveUpStage();
}
