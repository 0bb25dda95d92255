#pragma once
#include "pages/tq_talk_page_base.hpp"
#include "core/widgets.hpp"

class MovieObject_StoryBack;
class Tweener;

/// The game's talks: a story on a screen of its own, or a tip over another page. The commands of a step:
///
///     SUB_TEXT, SUB_TEXT_FRAME    its text stands in the middle of the page, bare or on a sheet, until it is tapped
///     MOVIE_PLAY,PICTURE          the sender's movie opens behind the talk, with this picture
///     MOVIE_ENDWAIT               it plays on to its end
///     text_field_offset,X,Y       the text box moves there
///
/// Any other is passed over, and holds no step up.
class UIPageTalk_AppTalk : public TQTalkPageBase {
public:
    static constexpr const char* RES_ID_TIPS = "RES_ID_UIPAGETALK_TIPSTALK";

    struct Sender : SenderLibBase {
        Sender(std::string script, std::string nextScene);
        Sender(std::string movieName, std::string script, std::string nextScene);

        std::string PlayMovieName = "movie_StoryBack";
        /// What follows: "BACK_PAGE" closes the page, "TUTORIAL_STEP_NEXT" moves the tutorial on, "NO_ACTON" leaves
        /// the page as it is. Anything else is the id of a screen.
        std::string NextSceneResID;
    };

    static void describe(Describe<UIPageTalk_AppTalk>);

    /// Fetches a script and hands it to `callback`, which opens a page with it. `failed` is told when the server has
    /// sent none that can be played; if it said why, a dialog on `pages` comes first. When the call fails the player
    /// may try again. If he'd rather not, or maintenance begins, `pages` goes: then nobody is told.
    static void PlayAppTalk(const std::string& scenarioID, TQUIContentManager& pages,
                            std::function<void(const std::string& script)> callback, std::function<void()> failed = {});
    /// The same, and plays it on a talk page above the current page and the navigation, as soon as that can be.
    static void PlayOver(const std::string& scenarioID, TQUIContentManager& pages, std::string pageResID = RES_ID_TIPS,
                         std::string nextScene = "BACK_PAGE");

protected:
    Routine ShowUI() override { return fade("Show"); }
    Routine CloseUI() override { return fade("Hide"); }
    void UIButtonClicked(engine::UIButton&) override;
    Observable<engine::Unit> ExecuteStepCommandObservable(const std::string& command) override;
    void Finish() override;
    std::vector<std::string> LoadResourceID() const override;
    std::shared_ptr<engine::Template> TalkCharacterTemplate() override;
    void StepStart() override;
    void StepComplete() override;

    /// For a command that takes its time: taps don't count, and the step ends with `work`.
    void holdStep(Routine work);

private:
    Routine fade(std::string motion);
    Routine showSubText(bool framed);
    Routine playMovie(std::string picture);
    Routine endMovie();

    Handle<Object> _movieRootObject;
    Handle<MovieObject_StoryBack> _movieObject;
    Handle<Tweener> _subTextTweener;
    Handle<UILabel> _subTextLabel;
    Handle<UISprite> _subTextFrame;
    bool _isSubTextTouch = false, _isStepHeld = false;
};
