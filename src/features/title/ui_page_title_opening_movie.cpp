/*
 * Runs a film as a page of its own and then hands the player on. UIInit stops the background music
 * and waits for playback; when the page's showing has ended, OnShowEnd starts moveOn, which waits
 * until nothing else is opening and then picks the next place.
 */
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/under_way.hpp"
#include "engine/io/video.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/screens.hpp"

/// Plays the opening film, and goes on: with the tutorial, or home. So it does when the film can't be played.
class UIPageTitle_OpeningMovie : public TQUIPageBase {
public:
    static constexpr float DISPLAY_TIME = 0;
    static void describe(Describe<UIPageTitle_OpeningMovie> d) {
        d.field("_displayTime", &UIPageTitle_OpeningMovie::_displayTime);
    }

private:
    Routine UIInit() override {
        TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM);
        co_await nextFrame();
        // Lives until UIInit ends, so it spans the whole film and the frame after it.
        UnderWay watching;
        const engine::Video film{"opening_movie.mp4", !inTutorial()};
        if (co_await engine::playVideo(film) != true) TQDebug::LogError("the film can't be played here", film.file);
        co_await nextFrame();
    }
    void OnShowEnd() override { run(moveOn()); }
    void UIButtonClicked(engine::UIButton&) override {}

    Routine moveOn() {
        co_await seconds(_displayTime);
        // Leaving waits for an open request that is still being carried out, so the two don't
        // overlap.
        co_await until([] { return !TQUISystemManager::IsExecOpenReqest(); });
        co_await whenFree(this);
        if (auto tutorial = AppTutorialManager::Instance(); tutorial->IsTutorialMode())
            tutorial->CallNextStep(*ContentRoot);
        else
            TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    float _displayTime = DISPLAY_TIME; ///< seconds that the page stays after the film
};
COMPONENT(UIPageTitle_OpeningMovie)
