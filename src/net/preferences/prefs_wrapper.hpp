#pragma once
#include <functional>
#include <string>

/// The application's preferences. Texts lie in them as they are given: what nobody may read goes through
/// `TQUtil_DataRecorder`.
struct PrefsWrapper {
    static void SetString(const std::string& key, const std::string& text);
    static std::string GetString(const std::string& key, const std::string& otherwise = {});
    static void SetInt(const std::string& key, int number);
    static int GetInt(const std::string& key, int otherwise = 0);

    /// Is there an entry of either kind?
    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll();

    /// Writes all to disk, or leaves the old file as it was.
    static void Save();
    /// What the action saves goes to the disk with the first `Save` after it: a kill until then leaves none of it.
    static void withNextSave(const std::function<void()>& action);
};
