/*
 * Declares the dialog for a disciple's new name, with the Sender that brings in the present name
 * and ID and carries the accepted name back by callback.
 */
#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Gives a disciple another name.
class UIPageMypage_DeshiNameChange : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGE_DESHINAMECHANGE";
    struct Sender : SenderBase {
        std::string _miniCharaName;
        int _miniCharaID = 0;
        std::function<void(const std::string&)> _changeCallback; ///< the server has the new name
    };
    static void describe(Describe<UIPageMypage_DeshiNameChange>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    // Takes the name by value, as the coroutine goes on after the click that started it.
    Routine rename(std::string name);

    Handle<UIInput> _inputDisciple;
};
