#include "pages/ui_mask_dialog_queue.hpp"
#include "core/util/under_way.hpp"
#include "pages/tq_ui_content_manager.hpp"

COMPONENT(UIMaskDialogQueue)

void UIMaskDialogQueue::onStart() { run(show()); }

Routine UIMaskDialogQueue::show() {
    auto* pages = get<TQUIContentManager>();
    while (true) {
        co_await until([=, this] { return !_waiting.empty() && pages->IsStateIdle(); });
        auto dialog = _waiting.front();
        if (!dialog->Withdrawn && pages->PageOpen(dialog->ResourceID, {.stack = true, .sender = dialog})) {
            UnderWay asking;
            co_await until([dialog] { return dialog->IsEnded(); });
        }
        _waiting.pop_front();
    }
}
