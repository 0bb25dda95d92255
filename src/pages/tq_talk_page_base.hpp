#pragma once
#include "pages/tq_ui_page_base.hpp"
#include "resources/talk/tq_talk_data.hpp"
#include <map>
#include <stdexcept>

class TQTalkBackgroundBase;
class TQTalkCharacterBase;
class TQTalkSystemObjectBase;
class TQTalkTextFieldBase;

/// Plays a talk's script step by step. The first tap on "btTapArea" shows a step at once, the next one goes on. A step
/// without text and commands goes on by itself. A subclass says what commands mean, and what follows the talk.
///
/// A picture or a sound that can't be loaded is left out. With a script that can't be read the page doesn't open.
class TQTalkPageBase : public TQUIPageBase {
public:
    struct SenderLibBase : SenderBase {
        std::string JsonBody; ///< the script
        bool IsShowSkipButton = false;
        bool IsTips = false; ///< the script is the table of steps itself, not an object that has it as "talkData"
    };

    struct TalkException : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    static constexpr int FIRST_STEP = 10;

    static void describe(Describe<TQTalkPageBase>);

    /// A script's steps. Throws when it can't be played: it can't be read, or lacks its first step.
    static std::vector<TQTalkData> ReadScript(const std::string& json, bool isTips = false, int firstStep = FIRST_STEP);

    /// The current step's text.
    std::string CurrentText() const { return _currentStep ? _currentStep->Text : ""; }
    /// Does a tap count now?
    bool IsTouchStepEnable() const { return _isInputEnable; }

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(engine::UIButton&) override;

    virtual int FirstSceneID() const { return FIRST_STEP; }
    /// Runs one command of the current step. One that takes its time switches taps off, and completes the step.
    virtual Observable<engine::Unit> ExecuteStepCommandObservable(const std::string& command) = 0;
    /// The talk is over. Called once; the page stays until it is closed.
    virtual void Finish() = 0;
    /// Templates to load with the page.
    virtual std::vector<std::string> LoadResourceID() const = 0;
    /// Of one character: it has a `TQTalkCharacterBase`. Without it nobody is seen.
    virtual std::shared_ptr<engine::Template> TalkCharacterTemplate() = 0;
    /// A step has been set up, and its commands have begun.
    virtual void StepStart() = 0;
    /// It has ended.
    virtual void StepComplete() = 0;
    /// Makes the characters.
    virtual void InitBehavior();

    void setTouchStepEnable(bool enable) { _isInputEnable = enable; }
    /// The current step may end.
    void CompleteStep() { _stepComplete = true; }
    /// Finishes, and leaves out the steps that remain.
    void EndTalk();
    /// The text box glides there.
    void SetTalkTextFieldOffset(Vec3 position) { _textFieldTargetPosition = position; }
    Ref<SenderLibBase> SendData() const { return NeedSenderObject<SenderLibBase>(); }

private:
    void readEmotionInfo();
    Routine loadPictures();
    void UpdateCurrentStepData();
    Routine play();
    Routine StepProgress();
    Routine showBackground();
    bool isAllShown() const;

    Handle<Object> talkCharacterRoot, skipButton;
    Handle<TQTalkTextFieldBase> _talkTextField;
    Handle<TQTalkBackgroundBase> _talkBackground;
    std::vector<Handle<TQTalkSystemObjectBase>> _talkSystemObjectList; ///< a step waits for these
    std::vector<Handle<TQTalkCharacterBase>> _talkCharacterList;

    std::vector<TQTalkData> _talkDataList;
    std::map<std::string, TQTalkData::TQTalkEmotionInfo> _emotionInfoDic; ///< by image name
    std::map<std::string, Resource> _pictures;                            ///< by resource id; none: it failed

    Scope _playing{this};
    const TQTalkData* _currentStep = nullptr;
    bool _isInputEnable = true, _stepComplete = false, _finished = false;
    Vec3 _textFieldTargetPosition;
};
