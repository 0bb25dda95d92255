#include "core/system_error_manager.hpp"
#include "core/word_list.hpp"
#include "engine/io/files.hpp"
#include "engine/scenes.hpp"

/// What the player is told when a file can't be written.
static const char* reason(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const engine::FileError& e) {
        switch (e.kind) {
        case engine::FileError::Missing: return WORD_LIST::FILE_ERROR_MISSING;
        case engine::FileError::TooLong:
        case engine::FileError::Invalid: return WORD_LIST::FILE_ERROR_INVALID;
        case engine::FileError::Malformed: return WORD_LIST::FILE_ERROR_MALFORMED;
        case engine::FileError::Denied: return WORD_LIST::FILE_ERROR_DENIED;
        case engine::FileError::Full:
        case engine::FileError::Failed: return WORD_LIST::FILE_ERROR_WRITE;
        }
    } catch (...) {
    }
    return WORD_LIST::FILE_ERROR_READ;
}

bool SystemErrorManager::IsMaintenance() {
    return engine::Scenes::now && engine::Scenes::now->active() == "maintenance";
}

void SystemErrorManager::OpenMaintenance(std::string title, std::string message, std::string url) {
    if (!engine::Scenes::now || IsMaintenance()) return;
    Title = std::move(title), Message = std::move(message), Url = std::move(url);
    engine::Scenes::now->load("maintenance");
}

void SystemErrorManager::OpenForFile(const std::exception_ptr& error) {
    OpenMaintenance(WORD_LIST::NETWORK_ERROR_TITLE, reason(error) + std::string("\n\n") + WORD_LIST::FILE_ERROR_INQUIRY,
                    Url);
}
