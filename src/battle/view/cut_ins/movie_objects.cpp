#include "battle/view/cut_ins/movie_objects.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"

COMPONENT(MovieObject_GuardianCutin)
COMPONENT(MovieObject_Turn)

/// A result, which the player needn't sit through: a tap ends it.
class MovieObject_Result : public MovieObject_CutIn {
    void onCreate() override {
        MovieObject_CutIn::onCreate();
        OnTouchEndAsObservable().subscribe(this, [this] {
            TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
            _onEndEvent.next();
        });
    }
};

#define MOVIE(Name, Base, movie)                                                                                       \
    struct Name : Base {                                                                                               \
        std::string MovieName() const override { return movie; }                                                       \
    };                                                                                                                 \
    COMPONENT(Name)

MOVIE(MovieObject_AssaultTime, MovieObject_CutIn, "MOVIE_ASSAULTTIME")
MOVIE(MovieObject_BattleStart, MovieObject_CutIn, "MOVIE_BATTLESTART")
MOVIE(MovieObject_CaptureSuccess, MovieObject_CutIn, "MOVIE_CAPTURESUCCESS")
MOVIE(MovieObject_CrossFire, MovieObject_CutIn, "MOVIE_CROSSFIRE")
MOVIE(MovieObject_CrossFire_Fail, MovieObject_CutIn, "MOVIE_CROSSFIRE_FAIL")
MOVIE(MovieObject_CrossFire_Suc, MovieObject_CutIn, "MOVIE_CROSSFIRE_SUC")
MOVIE(MovieObject_Wanted, MovieObject_CutIn, "MOVIE_WANTED")
MOVIE(MovieObject_WinResult, MovieObject_CutIn, "MOVIE_WINRESULT")
MOVIE(MovieObject_LoseResult, MovieObject_CutIn, "MOVIE_LOSERESULT")
MOVIE(MovieObject_Win, MovieObject_Result, "MOVIE_WIN")
MOVIE(MovieObject_Lose, MovieObject_Result, "MOVIE_LOSE")
MOVIE(MovieObject_Draw, MovieObject_Result, "MOVIE_DRAW")
MOVIE(MovieObject_OverCome, MovieObject_Result, "MOVIE_OVERCOME")

#undef MOVIE

std::string MovieObject_GuardianCutin::MovieName() const {
    const std::string plain = "MOVIE_GUARDIANCUTIN", own = plain + "_I" + _guardianID;
    return TQResourceManager::HasResourceID("RES_ID_" + own) ? own : plain;
}

void MovieObject_Turn::onCreate() {
    MovieObject_CutIn::onCreate();
    event("SetTurnNum").subscribe(this, [this] { showTurn(); });
}

void MovieObject_Turn::showTurn() {
    const std::string set = "_root.movie_Turn_Set";
    if (_lastTurn) return clip(set).stopAt("Last");
    clip(set).stopAt(_turnNum < 10 ? "SingleDigit" : _turnNum < 100 ? "DoubleDigit" : "ThreeDigit");
    for (int place = 1, rest = _turnNum; rest > 0; ++place, rest /= 10)
        clip(set + ".movie_Turn_Number_set_" + std::to_string(place)).stopAt("num" + std::to_string(rest % 10));
}
