#pragma once
#include "pages/ui_mask_dialog_sender.hpp"
#include <deque>

/// Shows the system dialogs one after the other, on the content manager beside it. That one lies above all else, the
/// loading indicator too: calls go on loading while they ask.
class UIMaskDialogQueue : public TQCustomBehaviour {
public:
    void openDialog(Ref<UIMaskDialogSender> sender) { _waiting.push_back(std::move(sender)); }
    /// Is there none to show, and none shown?
    bool empty() const { return _waiting.empty(); }

protected:
    void onStart() override;

private:
    Routine show();
    std::deque<Ref<UIMaskDialogSender>> _waiting; ///< the first is shown, if it can be
};
