#pragma once
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "features/maker/maker_page.hpp"
#include "features/maker/wizard/create_stage_info.hpp"

/// A step of the wizard. It has the three buttons that all steps share, and keeps the rows of option buttons that lie
/// on it in step with the stage: a step adds only what is its own.
class UIPageStageMaker_CreateBase : public UIPageStageMaker_Base, public IQuitLoss {
public:
    using CreateStageInfo = ::CreateStageInfo;
    /// `STEP0` is the top page.
    enum STEP { STEP0, STEP1, STEP2, STEP3, STEP4, STEP5, STEP6 };
    enum class TRANSITION { NONE, START, NEXT, BACK, BACK_START };

    struct Sender : SenderBase {
        /// The way into the wizard: its first step fetches this stage, or for 0 a new one.
        static Ref<Sender> forStage(int code);

        int StageId = 0;
        TRANSITION Transition = TRANSITION::NONE;
        Ref<CreateStageInfo> StageInfo;
    };

    LOSS QuitLoss() const override { return LOSS::STAGE; }

protected:
    explicit UIPageStageMaker_CreateBase(STEP step) : _step(step) {}

    /// Shows the stage as it is.
    virtual Routine InitStep() { co_return; }
    /// Writes what is only on the page so far into the stage, before the step is left either way.
    virtual void store() {}
    /// Why he can't go on yet; empty when he can.
    virtual std::string objection() const { return {}; }
    virtual Routine goNext() { return goTo(STEP(_step + 1)); }
    virtual Routine goBack() { return goTo(STEP(_step - 1)); }
    /// Any other of its buttons.
    virtual void StepButtonClicked(UIButton&) {}

    Ref<CreateStageInfo> _stageInfo;

private:
    bool leadsOn() const override { return _step != STEP6 && !_hasResumed; } // there "next" saves
    Routine UIInit() final;
    Routine ShowUI() final;
    Routine CloseUI() final;
    void UIButtonClicked(UIButton&) final;
    void GNaviSetting() final;
    Routine tryNext();
    Routine goTo(STEP);
    void showOptions();

    STEP _step;
    TRANSITION _endTransition = TRANSITION::NONE;
};
