#include "features/versus/matching/matching_movies.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/screens.hpp"

COMPONENT(MovieObject_Matching_Load_Beta)
COMPONENT(MovieObject_Matching_Vs)

void MovieObject_Matching_Load_Beta::onCreate() {
    AddFrameSound(94, "RES_ID_SE_MOVIE_MATCHING_STONEDOOR");
    _isInitEnd = true;
}

void MovieObject_Matching_Load_Beta::onDestroy() {
    TQMovieObjectBase::onDestroy();
    TQAudioManager::StopAllAtType(AUDIO_TYPE::SE);
}

void MovieObject_Matching_Vs::describe(Describe<MovieObject_Matching_Vs> d) {
    d.base<TQMovieObjectBase>()
        .field("_tweener", &MovieObject_Matching_Vs::_tweener)
        .field("_playerInfoView", &MovieObject_Matching_Vs::_playerInfoView)
        .field("_enemyInfoView", &MovieObject_Matching_Vs::_enemyInfoView);
}

void MovieObject_Matching_Vs::onCreate() {
    event("EndWait").subscribe(this, [] { TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION); });
    OnPlayMovieAsObservable().subscribe(this, [this] { run(introduce()), run(greet()); });
    AddFrameSound(5, "RES_ID_SE_MOVIE_MATCHING_SEARCHING_ICON");
    AddFrameSound(40, "RES_ID_SE_MOVIE_MATCHING_CUTTING");
}

void MovieObject_Matching_Vs::SetMatch(Match match) {
    _match = std::move(match);
    _playerInfoView->UserInfo(_match.own.player);
    _enemyInfoView->UserInfo(_match.enemy.player);
    switchTexture("movie_Matching_Vs_ver2/movie_Mv_rep_a", "RES_ID_I" + _match.own.heroFilePath + "_DETAIL");
    switchTexture("movie_Matching_Vs_ver2/movie_Mv_rep_b", "RES_ID_I" + _match.enemy.heroFilePath + "_DETAIL");
    _isInitEnd = true;
}

Routine MovieObject_Matching_Vs::introduce() {
    co_await _tweener->PlayAndEndWait("Start");
    if (_match.IsOnTheCase) co_await _tweener->PlayAndEndWait("OpenOnTheCase");
    if (_match.IsMirvek) co_await _tweener->PlayAndEndWait("OpenMirvek");
    if (_match.IsSuccession) co_await _tweener->PlayAndEndWait("OpenSuccession");
}

Routine MovieObject_Matching_Vs::greet() {
    const std::string own = _match.own.heroFilePath, enemy = _match.enemy.heroFilePath;
    TQAudioManager::Play("RES_ID_SE_VOICE_I" + own + "_01");
    co_await seconds(1);
    TQAudioManager::Play("RES_ID_SE_VOICE_I" + enemy + (own == enemy ? "_07" : "_01"));
}

Routine MovieObject_Matching_Vs::TweenerAnimation(std::string name) { return _tweener->PlayEndWait(std::move(name)); }
