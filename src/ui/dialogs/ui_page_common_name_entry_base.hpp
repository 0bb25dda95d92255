#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Where the player types a name. It checks it and asks whether it is right; what then happens is the derived page's.
class UIPageCommon_NameEntryBase : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_NameEntryBase>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

    /// The server has the name.
    virtual void OnComplete() = 0;
    /// What was typed or ticked has changed: can it be confirmed?
    virtual void IsStartReady() = 0;
    /// The player stands by his name.
    virtual void OnConfirmNameEntry() = 0;

    /// Makes a new player of this name. Up to seven tries, then the page says that it failed.
    void SetRegistAPI() { run(regist(_inputNameText)); }
    void SetNameChangeAPI() { run(changeName(_inputNameText)); }

    std::string _inputNameText;

private:
    Routine confirm();
    Routine regist(std::string name);
    Routine changeName(std::string name);

    Handle<UIInput> _inputLabel;
};
