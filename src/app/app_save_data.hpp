#pragma once
#include "core/records/bind.hpp"
#include <optional>
#include <string>

class IBattleSave;

/// Texts by key in one encrypted file, for the battle that is to be resumed. Changes stay in memory until `Save`.
class AppSaveData {
public:
    static std::string Path();
    static constexpr const char* FileName = "appSaveData.json";

    static void SetString(const std::string& key, const std::string& text);
    static std::optional<std::string> GetString(const std::string& key);
    static void SetInt(const std::string& key, int value);
    static int GetInt(const std::string& key); ///< 0 when missing or no number
    static void SetFloat(const std::string& key, float value);
    static float GetFloat(const std::string& key);

    /// A record as JSON. None when the key is missing; throws when its text is no JSON.
    template <class R> static void SetData(const std::string& key, const R& record) {
        setRecord(key, &record, R::fields());
    }
    template <class R> static std::shared_ptr<R> GetData(const std::string& key) {
        auto record = std::make_shared<R>();
        return getRecord(key, record.get(), R::fields()) ? record : nullptr;
    }

    static void Remove(const std::string& key);
    static void Clear();

    /// Writes all, or leaves the old file as it was. Throws `engine::FileError`.
    static void Save();
    /// The same without waiting for the disk. Whatever else reaches for the file lets this write end first.
    static void SaveInBackground();
    /// Waits for that write. Its failure goes to the log.
    static void FinishWriting();
    /// Takes the file's content, if there is a file. Throws, with nothing changed, when it is damaged.
    static void Load();

    /// The same store, as the battle takes it: its turns are saved in the background, its deletion at once.
    static IBattleSave& BattleSave();

private:
    static void setRecord(const std::string& key, const void* record, const records::Record&);
    static bool getRecord(const std::string& key, void* record, const records::Record&);
};
