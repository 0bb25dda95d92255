/*
 * Registers both bands, and lets a touch on the closing one play the button sound and then fire
 * `_onEndEvent`.
 */
#include "views/stages/movie_object_exp_sortie.hpp"
#include "resources/audio/tq_audio_manager.hpp"

COMPONENT(MovieObject_ExpSortie)
COMPONENT(MovieObject_ExpSortieFin)

void MovieObject_ExpSortieFin::onCreate() {
    OnTouchEndAsObservable().subscribe(this, [this] {
        TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
        _onEndEvent.next();
    });
    _isInitEnd = true;
}
