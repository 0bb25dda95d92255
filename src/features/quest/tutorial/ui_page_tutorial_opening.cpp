#include "pages/tq_ui_page_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

/// The tale with which the game begins. A tap goes on to the next of its labels "skip_1", "skip_2" …; where it has
/// stopped with the event "TouchWait", to its next frame.
class MovieObject_Tutorial : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_Tutorial> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_TUTORIAL"; }
    bool isPlayEnd() const { return _isPlayComplete; }

private:
    void onCreate() override {
        OnTouchEndAsObservable().subscribe(this, [this] { std::exchange(_isInputWait, false) ? goOn() : skip(); });
        event("TouchWait").subscribe(this, [this] { _isInputWait = true; });
        event("EndWait").subscribe(this, [this] { _isPlayComplete = true; });
        _isInitEnd = true;
    }

    void playFrom(int frame) {
        TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
        clip(ROOT_INSTANCE_NAME).playFrom(frame);
    }

    void goOn() { playFrom(clip(ROOT_INSTANCE_NAME).currentFrame() + 2); } // it counts from 0, and is told from 1

    void skip() {
        auto& root = clip(ROOT_INSTANCE_NAME);
        for (int count = 1;; ++count) {
            const int frame = root.frameOf("skip_" + std::to_string(count));
            if (frame < 0) return;
            if (frame > root.currentFrame() + 1) return playFrom(frame);
        }
    }

    bool _isInputWait = false, _isPlayComplete = false;
};
COMPONENT(MovieObject_Tutorial)

/// Shows that tale while the rest of the game is downloaded, and closes at its end.
class UIPageTutorial_Opening : public TQUIPageBase {
public:
    static void describe(Describe<UIPageTutorial_Opening> d) {
        d.field("_movieObject", &UIPageTutorial_Opening::_movieObject);
    }

private:
    Routine UIInit() override {
        TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM);
        co_await until([this] { return _movieObject->IsInitialEnd(); });
    }
    void OnShowEnd() override {
        TQAudioManager::Play("RES_ID_BGM_MYSTERY");
        run(closeAtEnd());
    }
    void UIButtonClicked(engine::UIButton&) override {}

    Routine closeAtEnd() {
        co_await until([this] { return _movieObject->isPlayEnd(); });
        Close();
    }

    Handle<MovieObject_Tutorial> _movieObject;
};
COMPONENT(UIPageTutorial_Opening)
