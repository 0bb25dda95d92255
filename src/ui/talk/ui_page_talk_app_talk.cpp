/*
 * Plays a talk over a page or in a screen of its own. A script is fetched and checked, packed into
 * a Sender with the name of what comes next, and Finish() goes there at the end. In between, a
 * step's commands come in through ExecuteStepCommandObservable(). Work that takes time goes
 * through holdStep(), which completes the step itself, while StepStart() completes one that has
 * neither such work nor a touch to wait for. _isStepHeld and _focusUse carry word from the
 * commands to StepStart(), so the commands have to run first.
 */
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/common.hpp"
#include "core/tq_debug.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/touch_area.hpp"
#include "features/quest/doors/start_chara_select.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/talk/movie_object_story_back.hpp"
#include "ui/talk/talk_command.hpp"
#include "ui/talk/tutorial_input.hpp"
#include "ui/talk/ui_object_tutorial_focus_board.hpp"

COMPONENT(UIPageTalk_AppTalk)

static constexpr const char* characterTemplate = "RES_ID_UIOBJECTTALK_TALKCHARACTER";

UIPageTalk_AppTalk::Sender::Sender(std::string script, std::string nextScene) : NextSceneResID(std::move(nextScene)) {
    JsonBody = std::move(script);
}

UIPageTalk_AppTalk::Sender::Sender(std::string movieName, std::string script, std::string nextScene)
    : Sender(std::move(script), std::move(nextScene)) {
    PlayMovieName = std::move(movieName);
}

UIPageTalk_AppTalk::Sender::Sender(const API_common::talkInfo& talk, std::string nextScene)
    : Sender(talk.talk_data, std::move(nextScene)) {
    IsTips = true;
}

void UIPageTalk_AppTalk::describe(Describe<UIPageTalk_AppTalk> d) {
    d.base<TQTalkPageBase>()
        .field("_movieRootObject", &UIPageTalk_AppTalk::_movieRootObject)
        .field("_subTextTweener", &UIPageTalk_AppTalk::_subTextTweener)
        .field("_subTextLabel", &UIPageTalk_AppTalk::_subTextLabel)
        .field("_subTextFrame", &UIPageTalk_AppTalk::_subTextFrame)
        .field("_boardRoot", &UIPageTalk_AppTalk::_boardRoot)
        .field("_foot", &UIPageTalk_AppTalk::_foot)
        .field("_head", &UIPageTalk_AppTalk::_head)
        .field("_tapArea", &UIPageTalk_AppTalk::_tapArea)
        .field("_tapSign", &UIPageTalk_AppTalk::_tapSign)
        .field("_bgTweener", &UIPageTalk_AppTalk::_bgTweener)
        .field("_protectionCollider", &UIPageTalk_AppTalk::_protectionCollider);
}

// ---- fetching

/// The script of an answer. None, and a line in the log, when it has none that a page could open with.
static std::optional<std::string> scriptIn(const API_common_getTalkData::result& talks) {
    try {
        if (talks.talkList.empty() || !talks.talkList[0]) throw std::runtime_error("Error : TalkDataがありません");
        // Called only for what it throws: a script that can't be read is caught here, before a
        // page is opened with it.
        TQTalkPageBase::ReadScript(talks.talkList[0]->talk_data);
        return talks.talkList[0]->talk_data;
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what());
        return {};
    }
}

void UIPageTalk_AppTalk::PlayAppTalk(const std::string& scenarioID, TQUIContentManager& pages,
                                     std::function<void(const std::string&)> callback, std::function<void()> failed) {
    // An answer ends in one of three ways: an error opens a dialog, which is handed `failed`, a
    // good script goes to `callback`, and a bad one calls `failed` if there is one. When nothing
    // was loaded, neither is called.
    pages.run([=, &pages]() -> Routine {
        const auto talks = co_await loadResult<API_common_getTalkData::result>({{"talk_code1", scenarioID}});
        if (!talks) co_return; // the maintenance scene comes
        if (auto error = talks->ErrorInfo; error && error->errorCode > 0) {
            co_await whenIdle(&pages);
            UIPageCommon_OkDialog::openDialog(pages, error->errorTitle, error->errorMessage, false, failed);
        } else if (auto script = scriptIn(*talks))
            callback(*script);
        else if (failed)
            failed();
    });
}

Task<std::optional<std::string>> UIPageTalk_AppTalk::FetchScript(std::string scenarioID,
                                                                 Handle<TQUIContentManager> pages) {
    struct Answer {
        bool came = false;
        std::optional<std::string> script;
    };
    // Shared with both callbacks, which may outlive this coroutine. `came` tells an answer without
    // a script from no answer yet.
    auto answer = std::make_shared<Answer>();
    PlayAppTalk(
        scenarioID, *pages, [answer](const std::string& script) { *answer = {true, script}; },
        [answer] { answer->came = true; });
    // When the load itself fails, neither callback runs, so the wait also has to end when `pages`
    // is gone.
    co_await until([=] { return answer->came || !pages; });
    co_return answer->script;
}

Routine UIPageTalk_AppTalk::PlayBefore(std::string scenarioID, Handle<TQUIContentManager> pages, std::string nextScreen,
                                       std::string pageResID) {
    std::optional<std::string> script;
    if (!scenarioID.empty()) script = co_await FetchScript(scenarioID, pages);
    // The talk is only a detour: without a scenario, or without a script for it, the next screen
    // opens directly. Otherwise its name travels in the Sender, and Finish() opens it.
    if (!script) co_return TQUISystemManager::setScreenChange(nextScreen);
    TQUISystemManager::setScreenChange(RES_ID_SCREEN,
                                       {.subPage = pageResID, .sender = std::make_shared<Sender>(*script, nextScreen)});
}

void UIPageTalk_AppTalk::PlayOver(const std::string& scenarioID, TQUIContentManager& pages, std::string pageResID,
                                  std::string nextScene, std::function<void()> failed) {
    const auto play = [=, &pages](const std::string& script) {
        // The callback can come while `pages` is busy, so the opening waits in a routine of its
        // own. That routine needs its own copy of the script, as the reference is good only during
        // the callback.
        pages.run([=, &pages]() -> Routine {
            co_await whenIdle(&pages);
            pages.PageOpenOverFrame(pageResID, {.sender = std::make_shared<Sender>(script, nextScene)});
        });
    };
    PlayAppTalk(scenarioID, pages, play, std::move(failed));
}

void UIPageTalk_AppTalk::PlayAppTalk(const API_common::talkInfo& talk, TQUIContentManager& pages) {
    // With "BACK_PAGE", Finish() only closes this page, and the one below is there again.
    pages.PageOpenOverFrame(RES_ID_TIPS, {.sender = std::make_shared<Sender>(talk, "BACK_PAGE")});
}

bool UIPageTalk_AppTalk::PlayFirst(List<API_common::talkInfo>& talks, TQUIContentManager& pages) {
    if (talks.empty()) return false;
    // A copy, because the entry leaves the caller's list before the page opens. So the next call
    // plays the next talk, and true means that one is on its way, not that it is open.
    const auto first = talks[0];
    talks.items().erase(talks.items().begin());
    pages.run([first, &pages]() -> Routine {
        co_await whenIdle(&pages);
        PlayAppTalk(*first, pages);
    });
    return true;
}

// ---- the steps

/// A page that has no screen to itself comes and goes by its own motions.
Routine UIPageTalk_AppTalk::fade(std::string motion) {
    // Without a tweener there is no motion to wait for, and only the frame passes.
    if (auto* tweener = get<Tweener>()) co_await tweener->PlayAndEndWait(motion);
    co_await nextFrame();
}

std::vector<std::string> UIPageTalk_AppTalk::LoadResourceID() const {
    // The ids that makeBoard() and TalkCharacterTemplate() ask Loader() for. Keep them in step.
    return {UIObjectTutorial_focusBoard::RES_ID, characterTemplate};
}

std::shared_ptr<engine::Template> UIPageTalk_AppTalk::TalkCharacterTemplate() {
    return Loader().Get(characterTemplate);
}

static void removeFrame() {
    // A talk can also run without a tutorial, and then there is no frame to remove.
    if (auto tutorial = AppTutorialManager::Instance()) tutorial->Focus().Remove();
}

void UIPageTalk_AppTalk::StepStart() {
    _isSubTextTouch = false;
    // Has to come before the next line, which clears the flag. A frame stays only if a command of
    // this step has set it.
    if (!_focusUse) removeFrame();
    // The page below is darkened only in a step that points at nothing: neither a frame nor a
    // board.
    showDimmer(!std::exchange(_focusUse, false) && _focusList.empty());
    if (!std::exchange(_isStepHeld, false) && !IsTouchStepEnable()) CompleteStep(); // nothing else would
}

void UIPageTalk_AppTalk::StepComplete() {
    if (IsTouchStepEnable()) TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
    // A board lasts for one step. The list is emptied with it, or the next StepStart() would still
    // take the step for one that points at something.
    for (auto& board : std::exchange(_focusList, {})) board->object()->destroy();
}

void UIPageTalk_AppTalk::UIUpdate() {
    TQTalkPageBase::UIUpdate();
    _tapSign->setActive(IsTouchStepEnable());
    if (_tapArea) _tapArea->setActive(IsTouchStepEnable());
}

void UIPageTalk_AppTalk::UIButtonClicked(engine::UIButton& button) {
    TQTalkPageBase::UIButtonClicked(button);
    // Only noted here; showSubText() waits for it, and StepStart() clears it, so a tap from an
    // earlier step doesn't count.
    if (button.name() == "btSubText") _isSubTextTouch = true;
    if (button.name() == "SkipButton") EndTalk();
}

void UIPageTalk_AppTalk::Finish() {
    // The frame belongs to the tutorial's manager and not to this page, so it wouldn't go with the
    // page.
    removeFrame();
    const auto sender = NeedSenderObject<Sender>();
    const std::string& next = sender->NextSceneResID;
    // The name is either a word with a meaning of its own or the id of a screen. STAGE_PROGRESS
    // without a StageInfo is opened like any other screen, and "NO_ACTON" leaves everything as it
    // is.
    if (next == "BACK_PAGE")
        Close();
    else if (next == "TUTORIAL_STEP_NEXT")
        AppTutorialManager::Instance()->CallNextStep(*ContentRoot);
    else if (next == SCREEN_LIST::STAGE_PROGRESS && sender->StageInfo)
        StartCharaSelect(sender->MapCode, sender->StageInfo, *ContentRoot);
    else if (next == "RES_ID_UISCREENDEBUG")
        TQUISystemManager::setScreenChange(next, {.subPage = "RES_ID_UIPageDebug_CheckStory"});
    else if (next != "NO_ACTON")
        TQUISystemManager::setScreenChange(next, {.sender = sender->ResultSender});
}

// ---- commands

Observable<engine::Unit> UIPageTalk_AppTalk::ExecuteStepCommandObservable(const std::string& command) {
    // A command that can't be carried out is logged and the talk goes on. The observable given
    // back is already finished: a command that takes time holds its step through holdStep()
    // instead.
    try {
        execute(TalkCommand(command));
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what(), name());
    }
    return engine::just(engine::Unit());
}

void UIPageTalk_AppTalk::execute(const TalkCommand& command) {
    // Keywords are matched with their case, and an unknown one does nothing.
    const std::string& keyword = command.keyword();
    if (keyword == "SUB_TEXT" || keyword == "SUB_TEXT_FRAME")
        holdStep(showSubText(keyword == "SUB_TEXT_FRAME"));
    else if (keyword == "MOVIE_PLAY")
        holdStep(playMovie(command.has(1) ? command.text(1) : ""));
    else if (keyword == "MOVIE_ENDWAIT")
        holdStep(endMovie());
    else if (keyword == "text_field_offset")
        moveTextField({command.number(1), command.number(2)});
    else if (keyword == "focus_button" || keyword == "focus_button_input" || keyword == "focus_area")
        focus(command);
    else if (keyword == "focus_allow")
        showArrow(command);
    else if (keyword == "election_wait")
        holdStep(letPlayerAct());
}

void UIPageTalk_AppTalk::holdStep(Routine work) {
    // Tells StepStart() not to complete the step. Touch is turned off as well, so that the player
    // can't end the step before the work is done.
    _isStepHeld = true;
    setTouchStepEnable(false);
    // The lambda is gone once this statement ends, while its coroutine runs on. So it captures
    // nothing and takes what it needs as parameters, which are kept in the coroutine.
    run([](UIPageTalk_AppTalk* self, Routine work) -> Routine {
        try {
            co_await work;
        } catch (const std::exception& e) {
            TQDebug::LogError(e.what(), self->name());
        }
        // Reached after an error too, so a command that fails in the middle doesn't leave the talk
        // stuck.
        self->CompleteStep();
    }(this, std::move(work)));
}

Routine UIPageTalk_AppTalk::showSubText(bool framed) {
    _subTextLabel->setText(CurrentText());
    _subTextLabel->setColor(framed ? engine::Color{1, 1, 1, 1} : engine::Color{0.35f, 0.23f, 0.08f, 1});
    _subTextFrame->object()->setActive(framed);
    co_await _subTextTweener->PlayAndEndWait("ShowIn");
    // A tap during "ShowIn" counts as well: the text then leaves as soon as that motion is over.
    co_await until([this] { return _isSubTextTouch; });
    co_await _subTextTweener->PlayAndEndWait("HideOut");
}

Routine UIPageTalk_AppTalk::playMovie(std::string picture) {
    if (picture.empty()) throw TalkException("MOVIE_PLAY names no picture");
    if (!_movieObject) {
        const std::string movie = NeedSenderObject<Sender>()->PlayMovieName;
        // The movie is made by the first MOVIE_PLAY and has to get its name right away, before its
        // first frame.
        _movieObject = _movieRootObject->add<MovieObject_StoryBack>();
        _movieObject->SetMovieName(movie);
        // The picture can be put in only when the movie is set up. A picture "A" stands for the
        // resource "RES_ID_A".
        _movieObject->OnInitMovieAsObservable().subscribe(
            this, [=, this] { _movieObject->switchTexture(movie + "/movie_Story_Back_01_Rep", "RES_ID_" + picture); });
    }
    // "EndWait" sets this flag too, so a movie that never stops at "TouchWait" doesn't hold the
    // step forever.
    co_await until([this] { return _movieObject->IsInputWait(); });
}

Routine UIPageTalk_AppTalk::endMovie() {
    // Thrown inside the held work, so holdStep() logs it and completes the step.
    if (!_movieObject) throw TalkException("MOVIE_ENDWAIT comes before MOVIE_PLAY");
    _movieObject->PlayNextFrame();
    co_await until([this] { return _movieObject->isSwfPlayEnd(); });
}

void UIPageTalk_AppTalk::moveTextField(Vec2 to) {
    SetTalkTextFieldOffset({to.x, to.y, 0});
    // At y = 0 only the foot is shown, at 760 neither foot nor head, and at 761 only the head. A
    // template may lack either.
    if (_foot) _foot->setActive(to.y == 0);
    constexpr float reachesTheHeader = 760;
    if (_head) _head->setActive(to.y > reachesTheHeader);
}

// ---- pointing at the page below

void UIPageTalk_AppTalk::focus(const TalkCommand& command) {
    FocusWork& frame = AppTutorialManager::Instance()->Focus();
    const bool waits = command.keyword() == "focus_button_input";
    if (command.keyword() == "focus_area")
        frame.Set(object(), {command.number(1), command.number(2)}, {command.number(3), command.number(4)}, false);
    else {
        if (waits) frame.Remove(); // should the widget be missing, an earlier frame that takes no tap is not waited for
        frame.Set(object(), command.text(1), ContentRoot->TransParent(), waits, false);
    }
    // Tells StepStart() to keep this frame and to leave the page's own dimmer off.
    _focusUse = true;
    for (auto* made : object()->all<UIMaskObject_WidgetPickupFrame>()) // its shade is not to darken the text box
        made->get<UIPanel>()->setDepth(get<UIPanel>()->depth() + 1);
    // Only "focus_button_input" holds the step, until the frame reports the tap. The other two
    // only point.
    if (waits) holdStep([](FocusWork& frame) -> Routine { co_await until([&] { return frame.isInput(); }); }(frame));
}

Handle<UIObjectTutorial_focusBoard> UIPageTalk_AppTalk::makeBoard() {
    const auto board = Loader().Get(UIObjectTutorial_focusBoard::RES_ID);
    // Throwing keeps an empty handle out of _focusList, whose boards are used without a check.
    if (!board) throw TalkException("there is no mark to point with");
    return CreateWork(*board, *_boardRoot)->get<UIObjectTutorial_focusBoard>();
}

void UIPageTalk_AppTalk::showArrow(const TalkCommand& command) {
    // The numbers are read before the board is made, so one that can't be read leaves no board
    // behind.
    const Vec2 start{command.number(2), command.number(3)};
    // The end is optional, but field 4 needs field 5. "focus_allow,E,100,200,0,-50" marks the
    // opponent's panel at (100, 200), with an arrow that runs 50 down from there.
    const auto end = command.has(4) ? std::optional(Vec2{command.number(4), command.number(5)}) : std::nullopt;
    _focusList.push_back(makeBoard());
    _focusList.back()->Setup(command.text(1) == "E", start, end);
}

Routine UIPageTalk_AppTalk::letPlayerAct() {
    // The page to act on is a neighbour of this one, so the search starts at the parent.
    auto* page = object()->parent()->below<TutorialInput>();
    if (!page) throw TalkException("election_wait finds no page to act on");
    // The colliders are off while the page's sequence runs, so that touches get through to it, and
    // on again before the step completes.
    for (auto& cover : _protectionCollider) cover->setEnabled(false);
    co_await page->TutorialInputSequence();
    for (auto& cover : _protectionCollider) cover->setEnabled(true);
}

void UIPageTalk_AppTalk::showDimmer(bool show) {
    // The motion is played only on a change, so steps in a row that want the same don't start it
    // again.
    if (!_bgTweener || std::exchange(_bgShow, show) == show) return;
    _bgTweener->PlayAlone(show ? "Show" : "Hide");
}
