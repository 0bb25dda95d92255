#pragma once
#include "core/game.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/readable.hpp"

/// Implemented by a component whose player would lose something if the game ended now: the question says so.
struct IQuitLoss {
    enum class LOSS { NONE, BATTLE, DEFEAT, STAGE };
    virtual LOSS QuitLoss() const = 0;

protected:
    ~IQuitLoss() = default;
};

/// Asks whether the game shall end. It is no page: it comes at any moment, above whatever is shown.
class ApplicationQuit_YesNoDialog : public Component, public engine::UIReadable {
public:
    static void describe(Describe<ApplicationQuit_YesNoDialog>);

    /// Asks, and ends the game if he wants that. While the question is there, it does nothing.
    static void Ask();
    /// He closes the window: true where the game may end at once. Where he would lose something he is asked, until he
    /// closes it once more.
    static bool MayClose();
    /// Tells the answer, once. Where nothing can be shown, that is yes.
    static Observable<bool> OpenDialog();

    void OnClickYes() { answer(true); }
    void OnClickNo() { answer(false); }
    double readFrom() const override { return _since + seenAfter; }

protected:
    void onStart() override;
    void onUpdate() override;

private:
    void tell(IQuitLoss::LOSS);
    void answer(bool yes);

    Handle<engine::UIPanel> _panel;
    Handle<Object> _losesNothing, _losesBattle, _isDefeat, _losesStage; ///< its words: one of them is shown
    IQuitLoss::LOSS _loss = IQuitLoss::LOSS::NONE;
    double _since = 0; ///< when it came, or said something else
    Subject<bool> _onClickSubject;
};
