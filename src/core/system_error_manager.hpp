#pragma once
#include <exception>
#include <string>

/// Failures that the client can't go on after. It leaves for the maintenance screen, which tells these texts.
struct SystemErrorManager {
    inline static std::string Title, Message, Url;

    /// Does that screen stand already?
    static bool IsMaintenance();
    /// Leaves all else for it, unless it stands: then its texts stay.
    static void OpenMaintenance(std::string title, std::string message, std::string url);
    /// The same, telling why a file couldn't be written.
    static void OpenForFile(const std::exception_ptr& error);
};
