#pragma once
#include "pages/tq_ui_page_base.hpp"
#include "pages/ui_mask_dialog_queue.hpp"
#include "support/test_manager.hpp"

/// A system dialog that answers itself, as `script` says: "y" or "n" for each. Without a word left it stays.
struct ScriptedDialog : TQUIPageBase {
    inline static std::string script;
    inline static std::string shown; ///< the messages, each with "|" behind it

    Routine UIInit() override { co_await nextFrame(); }
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(engine::UIButton&) override {}

    /// The queue for system dialogs that all show this one, on an object of its own.
    static UIMaskDialogQueue* queue(Object& parent, TestTemplates& templates);
};
