#include "app/app_save_data.hpp"
#include "app/serializable_dictionary.hpp"
#include "battle/model/battle_save.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/type.hpp"
#include <fmt/format.h>
#include <future>
#include <nlohmann/json.hpp>

using Dictionary = SerializableDictionary<std::string, std::string>;

static Dictionary::Dictionary saveDictionary;
/// One at a time, so that none overtakes another. The process waits for it when it ends.
static std::future<void> backgroundWrite;

static auto find(const std::string& key) {
    return std::find_if(saveDictionary.begin(), saveDictionary.end(), [&](auto& entry) { return entry.first == key; });
}

template <class Number> static Number numberAt(const std::string& key) {
    Number number{};
    const auto text = AppSaveData::GetString(key);
    return text && engine::readText(*text, number) ? number : Number();
}

std::string AppSaveData::Path() { return engine::folders().data + "/userdataCopyDBRoot/"; }

void AppSaveData::SetString(const std::string& key, const std::string& text) {
    if (auto entry = find(key); entry != saveDictionary.end())
        entry->second = text;
    else
        saveDictionary.emplace_back(key, text);
}

std::optional<std::string> AppSaveData::GetString(const std::string& key) {
    auto entry = find(key);
    return entry == saveDictionary.end() ? std::nullopt : std::optional(entry->second);
}

void AppSaveData::SetInt(const std::string& key, int value) { SetString(key, std::to_string(value)); }
int AppSaveData::GetInt(const std::string& key) { return numberAt<int>(key); }
void AppSaveData::SetFloat(const std::string& key, float value) { SetString(key, fmt::format("{}", value)); }
float AppSaveData::GetFloat(const std::string& key) { return numberAt<float>(key); }

void AppSaveData::setRecord(const std::string& key, const void* record, const records::Record& type) {
    SetString(key, records::write(record, type).dump());
}

bool AppSaveData::getRecord(const std::string& key, void* record, const records::Record& type) {
    auto text = GetString(key);
    if (text) records::fill(record, type, Json::parse(*text));
    return text.has_value();
}

void AppSaveData::Remove(const std::string& key) {
    if (auto entry = find(key); entry != saveDictionary.end()) saveDictionary.erase(entry);
}

void AppSaveData::Clear() {
    FinishWriting();
    saveDictionary.clear();
}

/// What puts the texts on the disk as they are now, on whichever thread.
static auto writing() {
    Dictionary all{.target = saveDictionary};
    all.BeforeSerialize();
    return [folder = AppSaveData::Path(),
            text = TQUtility::EncryptRJ256(Json{{"keys", all.keys}, {"values", all.values}}.dump()) + "\n"] {
        engine::files::makeFolder(folder);
        engine::files::write(folder + AppSaveData::FileName, text);
    };
}

void AppSaveData::Save() {
    FinishWriting();
    writing()();
}

void AppSaveData::SaveInBackground() {
    FinishWriting();
    backgroundWrite = std::async(std::launch::async, writing());
}

void AppSaveData::FinishWriting() {
    if (backgroundWrite.valid()) engine::guarded([] { backgroundWrite.get(); });
}

void AppSaveData::Load() {
    FinishWriting();
    if (!engine::files::exists(Path() + FileName)) return;
    std::string text = engine::files::read(Path() + FileName);
    text.erase(text.find_last_not_of("\r\n") + 1);
    auto json = Json::parse(TQUtility::DecryptRJ256(text));
    Dictionary all{.keys = json.at("keys"), .values = json.at("values")};
    all.Deserialize();
    saveDictionary = std::move(all.target);
}

IBattleSave& AppSaveData::BattleSave() {
    static struct : IBattleSave {
        std::string GetString(std::string_view key) const override {
            return AppSaveData::GetString(std::string(key)).value_or("");
        }
        void SetString(std::string_view key, std::string text) override {
            AppSaveData::SetString(std::string(key), text);
        }
        void Clear() override { AppSaveData::Clear(); }
        void Save() override { saveDictionary.empty() ? AppSaveData::Save() : SaveInBackground(); }
        void Load() override { AppSaveData::Load(); }
    } store;
    return store;
}
