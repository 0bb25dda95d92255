#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// What a novice mission asks for, before its battle begins. A tap anywhere closes it.
class UIPageMainGame_BattleInformation : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPageMainGame_BattleInfomation";

    struct Sender : SenderBase {
        Sender(std::string title, std::string message, int turn)
            : _title(std::move(title)), _message(std::move(message)), _turnCount(turn) {}
        std::string _title, _message;
        int _turnCount; ///< below 1: no limit
    };

    static void describe(Describe<UIPageMainGame_BattleInformation>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Handle<UILabel> _labelTitle, _labelMessage, _labelTurnCount;
};
