#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/common.hpp"
#include "core/tq_debug.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "engine/play/property.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/talk/movie_object_story_back.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

COMPONENT(UIPageTalk_AppTalk)

static constexpr const char* characterTemplate = "RES_ID_UIOBJECTTALK_TALKCHARACTER";

UIPageTalk_AppTalk::Sender::Sender(std::string script, std::string nextScene) : NextSceneResID(std::move(nextScene)) {
    JsonBody = std::move(script);
}

UIPageTalk_AppTalk::Sender::Sender(std::string movieName, std::string script, std::string nextScene)
    : Sender(std::move(script), std::move(nextScene)) {
    PlayMovieName = std::move(movieName);
}

void UIPageTalk_AppTalk::describe(Describe<UIPageTalk_AppTalk> d) {
    d.base<TQTalkPageBase>()
        .field("_movieRootObject", &UIPageTalk_AppTalk::_movieRootObject)
        .field("_subTextTweener", &UIPageTalk_AppTalk::_subTextTweener)
        .field("_subTextLabel", &UIPageTalk_AppTalk::_subTextLabel)
        .field("_subTextFrame", &UIPageTalk_AppTalk::_subTextFrame);
}

// ---- fetching

/// The script of an answer. None, and a line in the log, when it has none that a page could open with.
static std::optional<std::string> scriptIn(const API_common_getTalkData::result& talks) {
    try {
        if (talks.talkList.empty() || !talks.talkList[0]) throw std::runtime_error("Error : TalkDataがありません");
        TQTalkPageBase::ReadScript(talks.talkList[0]->talk_data);
        return talks.talkList[0]->talk_data;
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what());
        return {};
    }
}

void UIPageTalk_AppTalk::PlayAppTalk(const std::string& scenarioID, TQUIContentManager& pages,
                                     std::function<void(const std::string&)> callback, std::function<void()> failed) {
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

void UIPageTalk_AppTalk::PlayOver(const std::string& scenarioID, TQUIContentManager& pages, std::string pageResID,
                                  std::string nextScene) {
    PlayAppTalk(scenarioID, pages, [=, &pages](const std::string& script) {
        pages.run([=, &pages]() -> Routine {
            co_await whenIdle(&pages);
            pages.PageOpenOverFrame(pageResID, {.sender = std::make_shared<Sender>(script, nextScene)});
        });
    });
}

// ---- the steps

/// A page that has no screen to itself comes and goes by its own motions.
Routine UIPageTalk_AppTalk::fade(std::string motion) {
    if (auto* tweener = get<Tweener>()) co_await tweener->PlayAndEndWait(motion);
    co_await nextFrame();
}

std::vector<std::string> UIPageTalk_AppTalk::LoadResourceID() const { return {characterTemplate}; }

std::shared_ptr<engine::Template> UIPageTalk_AppTalk::TalkCharacterTemplate() {
    return Loader().Get(characterTemplate);
}

void UIPageTalk_AppTalk::StepStart() {
    _isSubTextTouch = false;
    if (!std::exchange(_isStepHeld, false) && !IsTouchStepEnable()) CompleteStep(); // nothing else would
}

void UIPageTalk_AppTalk::StepComplete() {
    if (IsTouchStepEnable()) TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
}

void UIPageTalk_AppTalk::UIButtonClicked(engine::UIButton& button) {
    TQTalkPageBase::UIButtonClicked(button);
    if (button.name() == "btSubText") _isSubTextTouch = true;
    if (button.name() == "SkipButton") EndTalk();
}

void UIPageTalk_AppTalk::Finish() {
    const std::string next = NeedSenderObject<Sender>()->NextSceneResID;
    if (next == "BACK_PAGE")
        Close();
    else if (next == "TUTORIAL_STEP_NEXT")
        AppTutorialManager::Instance()->CallNextStep(*ContentRoot);
    else if (next != "NO_ACTON")
        TQUISystemManager::setScreenChange(next);
}

// ---- commands

Observable<engine::Unit> UIPageTalk_AppTalk::ExecuteStepCommandObservable(const std::string& command) {
    const auto comma = command.find(',');
    const std::string keyword = command.substr(0, comma);
    const std::string fields = comma == command.npos ? "" : command.substr(comma + 1);
    if (keyword == "SUB_TEXT" || keyword == "SUB_TEXT_FRAME")
        holdStep(showSubText(keyword == "SUB_TEXT_FRAME"));
    else if (keyword == "MOVIE_PLAY")
        holdStep(playMovie(fields));
    else if (keyword == "MOVIE_ENDWAIT")
        holdStep(endMovie());
    else if (keyword == "text_field_offset") {
        if (engine::Numbers to; engine::readNumbers(fields, to) == 2)
            SetTalkTextFieldOffset({to[0], to[1], 0});
        else
            TQDebug::LogError("a talk's command can't be read: " + command);
    }
    return engine::just(engine::Unit());
}

void UIPageTalk_AppTalk::holdStep(Routine work) {
    _isStepHeld = true;
    setTouchStepEnable(false);
    run([](UIPageTalk_AppTalk* self, Routine work) -> Routine {
        try {
            co_await work;
        } catch (const std::exception& e) {
            TQDebug::LogError(e.what(), self->name());
        }
        self->CompleteStep();
    }(this, std::move(work)));
}

Routine UIPageTalk_AppTalk::showSubText(bool framed) {
    _subTextLabel->setText(CurrentText());
    _subTextLabel->setColor(framed ? engine::Color{1, 1, 1, 1} : engine::Color{0.35f, 0.23f, 0.08f, 1});
    _subTextFrame->object()->setActive(framed);
    co_await _subTextTweener->PlayAndEndWait("ShowIn");
    co_await until([this] { return _isSubTextTouch; });
    co_await _subTextTweener->PlayAndEndWait("HideOut");
}

Routine UIPageTalk_AppTalk::playMovie(std::string picture) {
    if (picture.empty()) throw TalkException("MOVIE_PLAY names no picture");
    if (!_movieObject) {
        const std::string movie = NeedSenderObject<Sender>()->PlayMovieName;
        _movieObject = _movieRootObject->add<MovieObject_StoryBack>();
        _movieObject->SetMovieName(movie);
        _movieObject->OnInitMovieAsObservable().subscribe(
            this, [=, this] { _movieObject->switchTexture(movie + "/movie_Story_Back_01_Rep", "RES_ID_" + picture); });
    }
    co_await until([this] { return _movieObject->IsInputWait(); });
}

Routine UIPageTalk_AppTalk::endMovie() {
    if (!_movieObject) throw TalkException("MOVIE_ENDWAIT comes before MOVIE_PLAY");
    _movieObject->PlayNextFrame();
    co_await until([this] { return _movieObject->isSwfPlayEnd(); });
}
