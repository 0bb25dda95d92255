#pragma once
#include "core/widgets.hpp"
#include "ui/talk/wait_option_npc_talk_data.hpp"

/// The navigator keeps a waiting player company: she says her lines, round and round, and asks her questions. She isn't
/// seen before she has something to say. Only the first talk is played. When an opponent was found she says so, and
/// goes.
class UIObject_WaitOption_NPCTalkView : public UIObject_WaitOption_Base<WaitOptionNPCTalkData> {
public:
    using ANSWER = API_system_endSubResourceDownload::ANSWER;
    using enum API_system_endSubResourceDownload::ANSWER;
    using Answers = std::vector<std::pair<int, ANSWER>>;

    static void describe(Describe<UIObject_WaitOption_NPCTalkView>);

    /// The first answer to each question by its tips code, in the order given.
    const Answers& AnswerDic() const { return _answerDic; }

private:
    void onStart() override;
    void begin(Ref<const WaitOptionNPCTalkData>);
    Observable<float> fade(float from, float to);
    Routine leave();
    Routine talk(Ref<const WaitOptionNPCTalkData>);
    Routine ask(WaitOptionNPCTalkData::TalkData);

    Handle<UIWidget> _rootWidget, _selectrRootWidget;
    Handle<UISprite> _characterTexture;
    Handle<UIButton> _yesButton, _noButton;
    Handle<UILabel> _yesButtonLabel, _noButtonLabel, _characterNameLabel, _talkTextLabel;
    ReactiveProperty<std::string> _talkTextProperty;
    Subject<bool> _onAnswerQuestionSubject; ///< true: yes
    Answers _answerDic;
    Scope _talking{this};
};
