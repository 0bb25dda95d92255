#include "pages/calls/unusable_answer.hpp"
#include "core/word_list.hpp"
#include "engine/io/files.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"

static bool untold = false;

void unusable_answer::mayHaveCome() { untold = true; }

/// Not what was destroyed meanwhile, nor a failed call: those have their own ways. Nor a file that this device can't
/// read or write.
static bool comesOfData(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const engine::FileError&) {
        return false;
    } catch (const std::logic_error&) {
        return true;
    } catch (const std::runtime_error&) {
        return true;
    } catch (...) {
        return false;
    }
}

void unusable_answer::tellOf(const std::exception_ptr& error) {
    if (comesOfData(error)) tell();
}

void unusable_answer::tell() {
    if (!std::exchange(untold, false)) return;
    AppWWWManager::OpenDialog(
        std::make_shared<UIMaskDialogOKSender>(WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::NETWORK_UNUSABLE_MESSAGE));
}
