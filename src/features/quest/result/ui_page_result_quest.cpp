#include "app/app_gnavi_static_param.hpp"
#include "app/start/app_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "features/quest/result/movie_object_exp_result.hpp"
#include "features/quest/stages/ui_object_stage_reward_cell.hpp"
#include "pages/tq_ui_page_common_movie_viewer.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include "ui/ui_page_app_base.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/arrival/ui_page_common_chara_mix.hpp"
#include "views/units/experience/ui_page_common_get_exp.hpp"

/// What a quest has brought, one thing after another: its missions, who was freed, who was caught. Then the experience.
class UIPageResult_Quest : public UIPageAppBase {
public:
    static void describe(Describe<UIPageResult_Quest> d) {
        using Page = UIPageResult_Quest;
        d.field("_scrollRoot", &Page::_scrollRoot)
            .field("_challengeView", &Page::_challengeView)
            .field("_heroView", &Page::_heroView)
            .field("_buttonView", &Page::_buttonView)
            .field("_heroTexture", &Page::_heroTexture)
            .field("_heroTitle", &Page::_heroTitle)
            .field("_heroName", &Page::_heroName)
            .field("_fireParticle", &Page::_fireParticle)
            .field("_afterglow", &Page::_afterglow);
    }

private:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    Routine ShowUI() override { return get<Tweener>()->PlayAndEndWait("Show"); }
    void OnShowEnd() override { run(play()); }
    bool OnStateIdle_OtherPageOpenCheck() override { return false; }
    void UIOnDelete() override { TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 1); }
    void UIButtonClicked(UIButton&) override { _isNextAsked = true; }

    Routine play();
    Routine showUntilNext(Handle<Tweener> view);
    Routine showCatches();
    Routine leave();

    Handle<UIListView> _scrollRoot;
    Handle<Tweener> _challengeView, _heroView; ///< each comes with "Show", and goes with "Hide"
    Handle<Object> _buttonView, _fireParticle;
    Handle<Object> _afterglow; ///< of the white-out with which the bundle goes, until the first unit comes
    Handle<UITexture> _heroTexture;
    Handle<UILabel> _heroTitle, _heroName;

    Ref<UIScreenResult::Sender> _sender;
    Ref<API_quest_getReward::result> _rewardData;
    bool _isNextAsked = false;
};
COMPONENT(UIPageResult_Quest)

using Page = UIPageResult_Quest;

Routine Page::UIInit() {
    _sender = NeedSenderObject<UIScreenResult::Sender>();
    _rewardData = _sender->_result;
    if (!_rewardData)
        _rewardData = std::make_shared<API_quest_getReward::result>();
    else if (auto navi = AppGNaviStaticParam::Instance(); _rewardData->errorCd == 0)
        navi->VimCount = _rewardData->CurrentVm, navi->GemCount = _rewardData->CurrentGem;

    List<SelectStageInfo::RewardInfo> missions;
    for (auto& mission : _rewardData->achievementInfo) missions.add(SelectStageInfoMapper::ToRewardInfo(*mission));
    _scrollRoot->Show(missions);
    if (auto& freed = _rewardData->releaseInfo) {
        _heroTitle->setText(freed->ITEM_DIV_CODE == AppDefine::HERO ? WORD_LIST::BATTLE_RESULT_HERO_RELEASE
                                                                    : WORD_LIST::BATTLE_RESULT_DISCIPLE_RELEASE);
        _heroName->setText(formatText(WORD_LIST::BATTLE_RESULT_AVAILABLE, freed->ITEM_NAME));
        showPicture(*_heroTexture, AppManager::GetFilePathToResourceID(AppDefine::UNIT_DETAIL, freed->FILE_PATH));
    }
    co_await _scrollRoot->Shown();

    const bool won = _sender->resignFlg == 0;
    _fireParticle->setActive(won);
    if (won) TQAudioManager::Play("RES_ID_BGM_Result_Win_Loop");
}

Routine Page::play() {
    if (!_rewardData->achievementInfo.empty()) {
        double delay = 0.15;
        for (auto* cell : _scrollRoot->object()->all<UIObject_StageRewardCell>())
            if (cell->Item()->IsClear == SelectStageInfo::RewardInfo::CLEAR_TIMING::JUST)
                cell->Celebrate(delay += 0.35);
        co_await showUntilNext(_challengeView);
    }
    if (_rewardData->releaseInfo) co_await showUntilNext(_heroView);
    if (_rewardData->enableCaptureFlg == 1) co_await showCatches();
    co_await leave();
}

Routine Page::showUntilNext(Handle<Tweener> view) {
    TQAudioManager::Play("RES_ID_SE_UI_Transition");
    co_await view->PlayAndEndWait("Show");
    _isNextAsked = false;
    _buttonView->setActive(true);
    co_await until([this] { return _isNextAsked; });
    _buttonView->setActive(false);
    co_await view->PlayAndEndWait("Hide");
}

Routine Page::showCatches() {
    const auto caught = _rewardData->captureList;
    TQAudioManager::Play("RES_ID_SE_UI_Transition");
    auto bundle = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
    bundle->_onMovieViewerInitEnd = [this, caught](TQUIPageCommon_MovieViewer& viewer) {
        auto* movie = viewer.GetLFWObject<MovieObject_ExpResult>();
        movie->SetUp(caught);
        movie->event("EndExpResult").subscribe(&viewer, [this, &viewer, hasCatch = !caught.empty()] {
            _afterglow->setActive(hasCatch);
            viewer.Close();
        });
    };
    co_await dialog(this, "RES_ID_UIPAGECOMMON_EXPRESULT", bundle);

    ContentRoot->Stack().set(std::make_shared<GetCreatureInfo>(caught));
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 0.3f);
    for (std::size_t i = 0; i < caught.size(); ++i) {
        UIPageCommon_CharaMix::OpenMovie(*ContentRoot, CharaMixScreenPattern::QUEST, true);
        co_await whenFree(this);
    }
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 1);
}

Routine Page::leave() {
    co_await whenFree(this);
    if (_sender->_battleType == BattleType::Tutorial)
        co_return AppTutorialManager::Instance()->CallNextStep(*ContentRoot);
    auto experience = std::make_shared<UIPageCommon_GetExp::Sender>();
    experience->DispMode = UIPageCommon_GetExp::DISP_MODE::QUEST;
    experience->ShowTargetQuestID = _rewardData->openQuestMapCode;
    experience->OpenQuestMapDivGroup = _rewardData->openQuestMapDivGroup;
    ContentRoot->PageOpen(UIPageCommon_GetExp::RES_ID, {.stack = true, .sender = experience});
    co_await whenFree(this); // only when that page couldn't be made
    showQuestMaps(_rewardData->openQuestMapDivGroup, _rewardData->openQuestMapCode);
}
