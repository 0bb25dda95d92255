/*
 * Gets the sky and the reward ready while the page is set up, and once it is shown decides where
 * the player goes next. Both halves work on the sender of the result screen, whose `_result` and
 * `isPlayedStory` keep the progress. The story screen is handed a copy of that sender with both
 * already set, so a result screen opened with the copy neither fetches nor tells the ending again.
 */
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_movie_viewer.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/result/movie_object_result_back.hpp"

/// The first page after any battle: the sky. It fetches a quest's reward and has its ending told, each once, and then
/// opens the result page of the battle's type above itself, with the screen's sender.
class UIPageResult_BackgroundMovie : public UIPageCommon_MovieViewer {
public:
    static void describe(Describe<UIPageResult_BackgroundMovie> d) { d.base<TQUIPageCommon_MovieViewer>(); }

private:
    using Reward = API_quest_getReward::result;

    Routine UIInit() override {
        _ended = NeedSenderObject<UIScreenResult::Sender>();
        const bool hasVerdict = _ended->_battleType == BattleType::PvP || _ended->_battleType == BattleType::StageMaker;
        const auto& stage = _ended->_stageMakerResultData;
        // Only PvP and StageMaker battles are judged by `isWin`. Any other type shows the winning
        // sky unless `resignFlg` is set. The page counts as full when there is StageMaker data
        // without a `warStageId`.
        GetLFWObject<MovieObject_ResultBack>()->SetUp(hasVerdict ? _ended->isWin : _ended->resignFlg == 0,
                                                      stage && !stage->warStageId);
        if (!_ended->isPlayedStory) _ended->_result = co_await fetchReward();
        co_await UIPageCommon_MovieViewer::UIInit();
    }

    // Only a quest asks the server here; novice, capture and tutorial battles take the answer that
    // their manager holds. The null of the other types makes `goOn` skip the ending.
    Task<Ref<Reward>> fetchReward() {
        switch (_ended->_battleType) {
        case BattleType::Quest:
            co_return co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<Reward>(
                {{"stage_id", _ended->stageID}, {"resign_flg", _ended->resignFlg}});
        case BattleType::Novice:
        case BattleType::Capture: co_return AppNoviceMissionManager::Instance()->getAPIRewardResult();
        case BattleType::Tutorial: co_return AppTutorialManager::Instance()->getAPIReqwardResult();
        default: co_return nullptr;
        }
    }

    void OnShowEnd() override { run(goOn()); }

    Routine goOn() {
        using Talk = UIPageTalk_AppTalk;
        const auto reward = _ended->_result;
        // The exchange stands first, so the flag is set even when there is no reward or no ending
        // to tell, and before the sender is copied for the story.
        if (!std::exchange(_ended->isPlayedStory, true) && reward && !reward->ED_SCENARIO_ID.empty())
            if (const auto script = co_await Talk::FetchScript(reward->ED_SCENARIO_ID, ContentRoot)) {
                auto story = std::make_shared<Talk::Sender>(*script, UIScreenResult::RES_ID);
                story->ResultSender = std::make_shared<UIScreenResult::Sender>(*_ended);
                co_return TQUISystemManager::setScreenChange(Talk::RES_ID_SCREEN, {.sender = story});
            }

        co_await whenFree(this);
        // Types without a result page give null and go straight on to `MYPAGE`.
        if (const char* page = resultPage()) {
            ContentRoot->PageOpen(page, {.stack = true, .sender = _ended});
            co_await whenFree(this); // only when that page couldn't be made, or has closed without leading on
        }
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    const char* resultPage() const {
        switch (_ended->_battleType) {
        case BattleType::PvP: return "RES_ID_UIPAGERESULT_PVP";
        case BattleType::StageMaker: return "RES_ID_UIPAGERESULT_STAGEMAKER";
        case BattleType::None:
        case BattleType::Watching: return nullptr;
        default: return "RES_ID_UIPAGERESULT_QUEST";
        }
    }

    Ref<UIScreenResult::Sender> _ended;
};
COMPONENT(UIPageResult_BackgroundMovie)
