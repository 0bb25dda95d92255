#include "features/versus/seasons/movie_object_season_result.hpp"
#include "core/util/tenths.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/load_result.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/lists/ui_template_scroll_grid_base.hpp"
#include "ui/picture.hpp"
#include "views/goods/ui_object_mypage_present_cell.hpp"

COMPONENT(MovieObject_SeasonResult)

using Show = MovieObject_SeasonResult;

static constexpr std::pair<int, const char*> frameSounds[] = {{40, "RES_ID_SE_UI_GET_ITEM"},
                                                              {70, "RES_ID_SE_BATTLE_TIMEPLATE"},
                                                              {80, "RES_ID_SE_UI_TRANSITION_ENTER"},
                                                              {95, "RES_ID_SE_EF6003"},
                                                              {200, "RES_ID_SE_BATTLE_TIMEPLATE"},
                                                              {240, "RES_ID_SE_UI_GET_ITEM"},
                                                              {265, "RES_ID_SE_EF6003"},
                                                              {270, "RES_ID_SE_BATTLE_TIMEPLATE"},
                                                              {280, "RES_ID_SE_UI_TRANSITION_ENTER"},
                                                              {410, "RES_ID_SE_BATTLE_TIMEPLATE"},
                                                              {440, "RES_ID_SE_UI_TRANSITION"},
                                                              {455, "RES_ID_SE_MOVIE_CHARAMIX_SHINE"}};

void Show::describe(Describe<Show> d) {
    d.base<TQMovieObjectBase>()
        .field("_tweener", &Show::_tweener)
        .field("_objLastSeasonInfo", &Show::_objLastSeasonInfo)
        .field("_objCurrentSeasonInfo", &Show::_objCurrentSeasonInfo)
        .field("_objItemInfo", &Show::_objItemInfo)
        .field("_objNothing", &Show::_objNothing)
        .field("_labelEndSeasonTitle", &Show::_labelEndSeasonTitle)
        .field("_labelEndSeasonLimitDate", &Show::_labelEndSeasonLimitDate)
        .field("_labelEndSeasonRate", &Show::_labelEndSeasonRate)
        .field("_labelEndSeasonRewardLimitDate", &Show::_labelEndSeasonRewardLimitDate)
        .field("_labelCurrentSeasonTitle", &Show::_labelCurrentSeasonTitle)
        .field("_labelCurrentSeasonLimitDate", &Show::_labelCurrentSeasonLimitDate)
        .field("_labelCurrentSeasonRankName", &Show::_labelCurrentSeasonRankName)
        .field("_labelCurrentSeasonRate", &Show::_labelCurrentSeasonRate)
        .field("_labelSTartMessage", &Show::_labelSTartMessage)
        .field("_sprLastRank", &Show::_sprLastRank)
        .field("_sprCharaTexture", &Show::_sprCharaTexture)
        .field("_scrollRoot", &Show::_scrollRoot);
}

void Show::SetUp(Ref<Season> last, Ref<Season> current, const engine::Template* rewardCell) {
    _lastSeasonInfo = std::move(last);
    _currentSeasonInfo = std::move(current);
    if (_lastSeasonInfo) showLastSeason(*_lastSeasonInfo, rewardCell);
    showCurrentSeason(*_currentSeasonInfo);
    listen();
    _isInitEnd = true;
}

void Show::showLastSeason(const Season& season, const engine::Template* rewardCell) {
    _labelEndSeasonTitle->setText(formatText(WORD_LIST::SEASON_RESULT_UI_TITLE_END, season.SEASON_YEAR));
    _labelEndSeasonLimitDate->setText(formatText(WORD_LIST::SEASON_RESULT_UI_SEASON_END_DATE, season.END_DATE));
    _labelEndSeasonRate->setText(tenthsText(season.USER_RATING));
    _labelEndSeasonRewardLimitDate->setText(
        formatText(WORD_LIST::SEASON_RESULT_UI_REWARD_END_DATE, season.REWARD_END_DATE));
    if (!season.RANK_FILE_PATH.empty()) showPicture(*_sprLastRank, "RES_ID_" + season.RANK_FILE_PATH);
    _objItemInfo->setActive(!season.seasonRewardInfo.empty());
    _objNothing->setActive(season.seasonRewardInfo.empty());
    if (!rewardCell) return;
    const auto cells = _scrollRoot->Setup(*rewardCell, int(season.seasonRewardInfo.size()));
    for (auto cell = cells.begin(); auto& reward : season.seasonRewardInfo)
        (*cell++)->get<UIObject_MypagePresentCell>()->SetCellInfo({.ITEM_CODE = reward->ITEM_CODE,
                                                                   .ITEM_NAME = reward->ITEM_NAME,
                                                                   .FILE_PATH = reward->FILE_PATH,
                                                                   .COUNT = reward->AMOUNT});
}

void Show::showCurrentSeason(const Season& season) {
    _labelCurrentSeasonTitle->setText(formatText(WORD_LIST::SEASON_RESULT_UI_TITLE_START, season.SEASON_YEAR));
    _labelCurrentSeasonLimitDate->setText(formatText(WORD_LIST::SEASON_RESULT_UI_SEASON_END_DATE, season.END_DATE));
    _labelCurrentSeasonRankName->setText(formatText(WORD_LIST::SEASON_RESULT_UI_START_RANK, season.RANK_NAME));
    _labelCurrentSeasonRate->setText(tenthsText(season.USER_RATING));
    _labelSTartMessage->setText(season.SEASON_MESSAGE);
    if (!season.CHARA_FILE_PATH.empty()) showPicture(*_sprCharaTexture, "RES_ID_" + season.CHARA_FILE_PATH);
}

void Show::listen() {
    for (auto [frame, sound] : frameSounds) AddFrameSound(frame, sound);
    event("CheckState").subscribe(this, [this] {
        if (!_lastSeasonInfo) clip(ROOT_INSTANCE_NAME).playFrom("season_start");
    });
    event("ShowLastSeasonInfo").subscribe(this, [this] {
        if (!_lastSeasonInfo) return;
        _objLastSeasonInfo->setActive(true);
        _scrollRoot->ResetPosition();
        _tweener->Play("ShowLastSeasonInfo");
        run(countRating());
    });
    event("FixLastSeasonInfo").subscribe(this, [this] { _touchSequence = TOUCH_SEQUENCE::TOUCH_WAIT_LAST_SEASON; });
    event("ShowCurrentSeasonInfo").subscribe(this, [this] {
        _objLastSeasonInfo->setActive(false);
        _objCurrentSeasonInfo->setActive(true);
        _tweener->Play("ShowCurrentSeasonInfo");
    });
    event("FixCurrentSeasonInfo").subscribe(this, [this] {
        _touchSequence = TOUCH_SEQUENCE::TOUCH_WAIT_CURRENT_SEASON;
    });
    OnEndEventAsObservable().subscribe(this, [this] { _isComplete = true; });
}

Routine Show::countRating() {
    constexpr const char* sound = "RES_ID_SE_UI_VALUEADD_LOOP";
    const int rating = _lastSeasonInfo->USER_RATING;
    if (rating <= 0) co_return;
    TQAudioManager::Play(sound);
    co_await ObservableTweener::FloatTweener(0, float(rating), 0.7f, TQTweenCalculator::EaseType::linear)
        .tap([this](float value) { _labelEndSeasonRate->setText(tenthsText(wholeOf(value))); });
    _labelEndSeasonRate->setText(tenthsText(rating));
    TQAudioManager::Stop(sound);
}

void Show::OntouchNextButton() {
    if (_touchSequence != TOUCH_SEQUENCE::TOUCH_WAIT_LAST_SEASON) return;
    _touchSequence = TOUCH_SEQUENCE::TOUCH_NONE;
    TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    run(startSeason());
}

Routine Show::startSeason() {
    co_await loadResult<API_user_startSeason::result>();
    _tweener->Play("HideLastSeasonInfo");
    clip(ROOT_INSTANCE_NAME).play();
}

void Show::OntouchOKButton() {
    if (_touchSequence != TOUCH_SEQUENCE::TOUCH_WAIT_CURRENT_SEASON) return;
    _touchSequence = TOUCH_SEQUENCE::TOUCH_NONE;
    TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    _tweener->Play("HideCurrentSeasonInfo");
    clip(ROOT_INSTANCE_NAME).play();
}

void Show::openRewardList(const Ref<Season>& season) {
    if (_touchSequence == TOUCH_SEQUENCE::TOUCH_NONE) return;
    TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    if (!season->REWARD_URL.empty()) UIPageCommon_WebViewDialog::openDialog(*ContentManager, season->REWARD_URL);
}
