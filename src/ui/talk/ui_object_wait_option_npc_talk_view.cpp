/*
 * Plays a talk until the wait is over: begin() shows the view and runs talk(), which types line
 * after line and hands questions to ask(). The talk lives in the scope _talking, so leave() can
 * end it at any point, say goodbye, fade out and call OnClose.
 */
#include "ui/talk/ui_object_wait_option_npc_talk_view.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/talk/typed_text.hpp"
#include <algorithm>

COMPONENT(UIObject_WaitOption_NPCTalkView)

using View = UIObject_WaitOption_NPCTalkView;

void View::describe(Describe<View> d) {
    d.field("_rootWidget", &View::_rootWidget)
        .field("_characterTexture", &View::_characterTexture)
        .field("_selectrRootWidget", &View::_selectrRootWidget)
        .field("_yesButton", &View::_yesButton)
        .field("_noButton", &View::_noButton)
        .field("_yesButtonLabel", &View::_yesButtonLabel)
        .field("_noButtonLabel", &View::_noButtonLabel)
        .field("_characterNameLabel", &View::_characterNameLabel)
        .field("_talkTextLabel", &View::_talkTextLabel);
}

void View::onStart() {
    _rootWidget->setAlpha(0);
    _selectrRootWidget->object()->setActive(false);
    // A new text drops the typing of the one before, so two texts never mix in the label.
    _talkTextProperty.switchMap(&typedText).subscribe(this, [this](const TypedText& text) {
        _talkTextLabel->setText(text.typed, text.rest);
    });
    auto answers = [this](UIButton& button, bool yes) {
        button.clicked.subscribe(this, [this, yes] {
            AppSound::PlaySE(AppSound::SEID::SELECT);
            _onAnswerQuestionSubject.next(yes);
        });
    };
    answers(*_yesButton, true), answers(*_noButton, false);
    // This subscription is in _talking too: data that comes after leave() has begun starts no
    // talk.
    Data.notNone().first().subscribe(&_talking, [this](const Ref<const WaitOptionNPCTalkData>& data) { begin(data); });
    IsMatching.notNone().first().subscribe(this, [this] { run(leave()); });
}

Observable<float> View::fade(float from, float to) {
    return ObservableTweener::FloatTweener(from, to, 0.5f, ObservableTweener::EaseType::easeInCirc)
        .tap([this](float alpha) { _rootWidget->setAlpha(alpha); });
}

Routine View::leave() {
    _talking.end();
    // The talk may have been ended in the middle of ask(), with the buttons still up.
    _selectrRootWidget->object()->setActive(false);
    _talkTextProperty = Data.get() ? Data.get()->MatchingSuccessText : "";
    // The second outlasts the half-second fade-in that begin() may just have started, so the two
    // fades don't both write the alpha.
    co_await seconds(1);
    co_await fade(_rootWidget->alpha(), 0);
    if (OnClose) OnClose();
}

void View::begin(Ref<const WaitOptionNPCTalkData> data) {
    fade(0, 1).subscribe(this);
    _characterNameLabel->setText(data->CharacterName);
    data->GetCharacterSpritePairObservable().subscribe(
        this, [this](const Ref<SpritePair>& picture) { picture->SetSprite(*_characterTexture); });
    _talking.run(talk(data));
}

Routine View::talk(Ref<const WaitOptionNPCTalkData> data) {
    // An empty list has to end here: the loop would turn forever without once waiting.
    while (!data->TalkDataList.empty())
        for (auto& line : data->TalkDataList) {
            _talkTextProperty = line.TalkText;
            if (line.IsQuestion()) co_await ask(line);
            // A line without a wait is the last one, and its text stays. After a question the wait
            // counts from the answer, so the reply can be read.
            if (line.WaitTime <= 0) co_return;
            co_await seconds(line.WaitTime);
        }
}

Routine View::ask(WaitOptionNPCTalkData::TalkData question) {
    _yesButtonLabel->setText(question.YesButtonText);
    _noButtonLabel->setText(question.NoButtonText);
    co_await nextFrame();
    _selectrRootWidget->object()->setActive(true);
    const bool yes = *co_await _onAnswerQuestionSubject.first();
    _talkTextProperty = yes ? question.AnswerYesText : question.AnswerNoText;
    // The talk goes round, so a question can come again. Code 7 answered first yes and then no
    // stays at YES.
    if (std::ranges::count(_answerDic, question.TipsCode, &Answers::value_type::first) == 0)
        _answerDic.emplace_back(question.TipsCode, yes ? YES : NO);
    _selectrRootWidget->object()->setActive(false);
}
