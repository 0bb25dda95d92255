#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Too few gems to fight again: it leads to the shop, and then asks once more.
class UIPageMainGame_ContinueGem : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPageMainGame_ContinueGem";

    struct Sender : SenderBase {
        int cost = 0;
        bool isPaid = false; ///< its answer
    };

    static void describe(Describe<UIPageMainGame_ContinueGem>);

protected:
    Routine UIInit() override;
    void OnResumeStart() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    void showTexts();
    Routine visitShop();
    Routine pay();

    Ref<Sender> _sender;
    Handle<UILabel> _title, _text, _subText;
    bool _isGemChanged = false; ///< he has been to the shop; only the server knows whether he bought any
    engine::Running _answer;
};
