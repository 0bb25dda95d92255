#pragma once
#include "core/records/common.hpp"
#include "core/widgets.hpp"
#include "pages/tq_talk_page_base.hpp"

class MovieObject_StoryBack;
class SelectStageInfo;
class TalkCommand;
class Tweener;
class UIObjectTutorial_focusBoard;

/// The game's talks: a story on a screen of its own, or a tip over another page. The commands of a step:
///
///     SUB_TEXT, SUB_TEXT_FRAME    its text stands in the middle of the page, bare or on a sheet, until it is tapped
///     MOVIE_PLAY,PICTURE          the sender's movie opens behind the talk, with this picture
///     MOVIE_ENDWAIT               it plays on to its end
///     text_field_offset,X,Y       the text box moves there
///     focus_button,NAME           a frame lies round this widget, until a step begins that asks for none
///     focus_button_input,NAME     the same, and the step ends when the frame is tapped; the widget hears nothing of it
///     focus_area,X,Y,W,H          a frame round this box, whose middle counts from the page's
///     focus_allow,SIDE,X,Y,DX,DY  an arrow from there, so far, for this step; in the opponent's colours with E
///     election_wait               the page below takes the touches, until the player has done his part there
///
/// Any other is passed over, as is one that can't be read. Neither holds a step up.
class UIPageTalk_AppTalk : public TQTalkPageBase {
public:
    static constexpr const char* RES_ID_TIPS = "RES_ID_UIPAGETALK_TIPSTALK";
    static constexpr const char* RES_ID_SCREEN = "RES_ID_UIScreenTalkStory";

    struct Sender : SenderLibBase {
        Sender(std::string script, std::string nextScene);
        Sender(std::string movieName, std::string script, std::string nextScene);
        /// One that came with another answer.
        Sender(const API_common::talkInfo&, std::string nextScene);

        std::string PlayMovieName = "movie_StoryBack";
        /// What follows: "BACK_PAGE" closes the page, "TUTORIAL_STEP_NEXT" moves the tutorial on, "NO_ACTON" leaves
        /// the page as it is. Anything else is the id of a screen.
        std::string NextSceneResID;
        Ref<SenderBase> ResultSender; ///< for the result's screen, when that follows
        /// With a stage, the choice of the hero for it comes in place of the stage's progress.
        Ref<SelectStageInfo> StageInfo;
        int MapCode = 0;
    };

    static void describe(Describe<UIPageTalk_AppTalk>);

    /// Fetches a script and hands it to `callback`, which opens a page with it. `failed` is told when the server has
    /// sent none that can be played; if it said why, a dialog on `pages` comes first. When the call fails the player
    /// may try again. If he'd rather not, or maintenance begins, `pages` goes: then nobody is told.
    static void PlayAppTalk(const std::string& scenarioID, TQUIContentManager& pages,
                            std::function<void(const std::string& script)> callback, std::function<void()> failed = {});
    /// The same for a routine: none in place of `failed`, and when `pages` has gone.
    static Task<std::optional<std::string>> FetchScript(std::string scenarioID, Handle<TQUIContentManager> pages);
    /// The same, and changes to the story's screen, on which `nextScreen` follows. That comes at once without a script.
    static Routine PlayBefore(std::string scenarioID, Handle<TQUIContentManager> pages, std::string nextScreen,
                              std::string pageResID = {});
    /// Fetches one, and plays it on a talk page above the current page and the navigation, as soon as that can be.
    static void PlayOver(const std::string& scenarioID, TQUIContentManager& pages, std::string pageResID = RES_ID_TIPS,
                         std::string nextScene = "BACK_PAGE", std::function<void()> failed = {});
    /// Plays a talk that came with another answer above the current page, now.
    static void PlayAppTalk(const API_common::talkInfo&, TQUIContentManager& pages);
    /// For a page's idle check: takes the first of these talks away, and plays it so. False when there is none.
    static bool PlayFirst(List<API_common::talkInfo>& talks, TQUIContentManager& pages);

protected:
    Routine ShowUI() override { return fade("Show"); }
    Routine CloseUI() override { return fade("Hide"); }
    void UIUpdate() override;
    void UIButtonClicked(engine::UIButton&) override;
    Observable<engine::Unit> ExecuteStepCommandObservable(const std::string& command) final;
    void Finish() override;
    std::vector<std::string> LoadResourceID() const override;
    std::shared_ptr<engine::Template> TalkCharacterTemplate() override;
    void StepStart() override;
    void StepComplete() override;

    /// Does what one command says. What it throws goes to the log.
    virtual void execute(const TalkCommand&);
    /// For a command that takes its time: taps don't count, and the step ends with `work`.
    void holdStep(Routine work);
    /// A mark that is still to be set up.
    Handle<UIObjectTutorial_focusBoard> makeBoard();

private:
    Routine fade(std::string motion);
    Routine showSubText(bool framed);
    Routine playMovie(std::string picture);
    Routine endMovie();
    void moveTextField(Vec2 to);
    void focus(const TalkCommand&);
    void showArrow(const TalkCommand&);
    Routine letPlayerAct();
    void showDimmer(bool show);

    Handle<Object> _movieRootObject;
    Handle<MovieObject_StoryBack> _movieObject;
    Handle<Tweener> _subTextTweener;
    Handle<UILabel> _subTextLabel;
    Handle<UISprite> _subTextFrame;
    Handle<Object> _boardRoot;
    // Not every template has these.
    Handle<Object> _foot;    ///< hides the figures' feet, while the text box is at its own place
    Handle<Object> _head;    ///< hides the header of the page below, which the name plate would half cover
    Handle<Object> _tapSign; ///< not while the line asks for something else than a tap
    Handle<Object> _tapArea; ///< over another page: it is there only while a tap counts
    Handle<Tweener> _bgTweener;
    std::vector<Handle<UITouchArea>> _protectionCollider;

    std::vector<Handle<UIObjectTutorial_focusBoard>> _focusList;
    bool _isSubTextTouch = false, _isStepHeld = false, _bgShow = true, _focusUse = false;
};
