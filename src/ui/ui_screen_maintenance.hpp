#pragma once
#include "core/game.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

/// All that the scene "maintenance" shows: what happened, who the player is, and the ways out. There is no way back
/// into the game but a restart.
class UIScreenMaintenance : public Component {
public:
    static void describe(Describe<UIScreenMaintenance>);

protected:
    void onStart() override;

private:
    void showMessage();
    void UIButtonClicked(const engine::UIButton&);
    Handle<engine::UILabel> _labelTitle, _labelMessage, _labelButtonText, _labelUserID, _labelUserName;
};
