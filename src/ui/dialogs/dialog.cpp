#include "ui/dialogs/dialog.hpp"
#include "core/tq_debug.hpp"
#include "pages/tq_ui_content_manager.hpp"

Task<bool> dialog(Handle<TQUIContentBase> page, std::string resID, Ref<TQUIContentBase::SenderBase> sender) {
    if (!sender) sender = std::make_shared<TQUIContentBase::SenderBase>();
    co_await whenFree(page);
    if (!page->ContentRoot->PageOpenOverFrame(resID, {.sender = sender})) co_return false;
    co_await until([sender] { return sender->IsEnded(); });
    co_await whenFree(page);
    co_return sender->End() != TQUIContentBase::SenderBase::END::NEVER_CAME;
}

bool openDialogOrLog(TQUIContentManager& pages, std::string resID, Ref<TQUIContentBase::SenderBase> sender,
                     const std::string& line) {
    const bool opened = pages.PageOpenOverFrame(resID, {.sender = std::move(sender)});
    if (!opened) TQDebug::LogError(line);
    return opened;
}
