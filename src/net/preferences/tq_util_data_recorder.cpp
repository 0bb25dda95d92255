#include "net/preferences/tq_util_data_recorder.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/tq_debug.hpp"
#include "core/util/trimmed.hpp"
#include "engine/io/folders.hpp"
#include "engine/utf8.hpp"
#include "net/database/tq_data_parsers.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace {

constexpr auto IS_SWAPED_KEY = "TQUTIL_DATA_RECORDER_IS_SWAPED_DB_TO_PREFS";

bool isInit = false;
std::vector<std::weak_ptr<std::function<void()>>> waiting;

/// Moves what older versions kept in a table. It lies there in the form that the preferences have, and never replaces
/// what was written since.
void moveOldRecords() {
    if (TQUtil_DataRecorder::oldRecordsMoved()) return;
    TQDebug::LogWarning("the records move from the database to the preferences");
    auto& old = TQDataParser_RecordInfo::Instance();
    if (!TQDBManager::Instance().IsOpen(old.DBName())) return; // at the next start it may be
    const auto hasTable = old.TryHasTable();
    if (!hasTable) return;
    if (*hasTable) {
        auto records = old.TryParseList();
        if (!records) return;
        for (auto& record : *records)
            if (!PrefsWrapper::HasKey(record->_key)) PrefsWrapper::SetString(record->_key, record->_value);
    }
    PrefsWrapper::SetInt(IS_SWAPED_KEY, 1);
    PrefsWrapper::Save();
}

template <class Number> std::optional<Number> number(std::string_view text) {
    Number value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

std::optional<bool> flag(std::string_view text) {
    auto is = [&](std::string_view word) {
        return std::ranges::equal(text, word, {}, [](char c) { return c | 0x20; });
    };
    return is("true") ? std::optional(true) : is("false") ? std::optional(false) : std::nullopt;
}

} // namespace

bool TQUtil_DataRecorder::IsInit() {
    if (isInit || !TQSystemManager::IsInit()) return isInit;
    isInit = true;
    engine::guarded(moveOldRecords); // a full disk must not keep the client from starting
    PrefsWrapper::withNextSave([] {  // a new installation has many first values
        for (auto& action : std::exchange(waiting, {}))
            if (auto kept = action.lock()) engine::guarded(*kept);
    });
    engine::guarded(apply);
    return true;
}

std::shared_ptr<void> TQUtil_DataRecorder::WhenInit(std::function<void()> action) {
    auto kept = std::make_shared<std::function<void()>>(std::move(action));
    if (IsInit())
        (*kept)();
    else
        waiting.push_back(kept);
    return kept;
}

Subject<>& TQUtil_DataRecorder::Replaced() {
    static Subject<> replaced;
    return replaced;
}

/// What lies under this name, deciphered. None also when that can't be done.
static std::optional<std::string> decrypted(const std::string& name) {
    if (!PrefsWrapper::HasKey(name)) return {};
    try {
        return TQEncrypt::DecryptRJ256(PrefsWrapper::GetString(name));
    } catch (const std::invalid_argument&) {
        return {};
    }
}

static std::optional<std::string> readable(const std::string& name) {
    auto text = decrypted(name);
    return text && engine::validUtf8(*text) == *text ? text : std::nullopt; // under another key it deciphers to noise
}

/// A text that was written under another SHARED_KEY moves here when a new one takes its place. Under its own key it is
/// found again, so a client that once came with a wrong key costs no account.
static std::string aside(const std::string& key) { return key + " OF_ANOTHER_KEY"; }

static void store(const std::string& key, const std::string& text) {
    PrefsWrapper::SetString(key, TQEncrypt::EncryptRJ256(text));
    PrefsWrapper::Save();
}

void TQUtil_DataRecorder::saveStringData(const std::string& key, const std::string& text) {
    if (readable(aside(key))) PrefsWrapper::DeleteKey(aside(key));
    if (PrefsWrapper::HasKey(key) && !readable(key)) PrefsWrapper::SetString(aside(key), PrefsWrapper::GetString(key));
    store(key, text);
}
void TQUtil_DataRecorder::saveBooleanData(const std::string& key, const bool& value) {
    saveStringData(key, value ? "True" : "False");
}
void TQUtil_DataRecorder::saveIntegerData(const std::string& key, const std::int32_t& value) {
    saveStringData(key, fmt::format("{}", value));
}
void TQUtil_DataRecorder::saveFloatData(const std::string& key, const float& value) {
    saveStringData(key, fmt::format("{}", value));
}
void TQUtil_DataRecorder::saveDoubleData(const std::string& key, const double& value) {
    saveStringData(key, fmt::format("{}", value));
}
void TQUtil_DataRecorder::saveByteArrayData(const std::string& key, const Bytes& bytes) {
    store(key, std::string(bytes.begin(), bytes.end()));
}

/// Once for each store: under another key none of its texts can be read, and the player seems to be a new one.
static void tellUnreadable(const std::string& key) {
    static std::string told;
    if (std::exchange(told, engine::folders().data) == engine::folders().data) return;
    TQDebug::LogError("what was stored can't be read, '" + key +
                      "' first. Was it written with another SHARED_KEY or SHARED_IV?");
}

std::nullopt_t TQUtil_DataRecorder::unreadable(const std::string& key) {
    TQDebug::Log("変換失敗 : " + key);
    tellUnreadable(key);
    return std::nullopt;
}

template <class T> std::optional<T> TQUtil_DataRecorder::find(const std::string& key) {
    if (!PrefsWrapper::HasKey(key)) return {};
    std::optional<T> value;
    if constexpr (std::is_same_v<T, Bytes>) {
        if (const auto bytes = decrypted(key)) value.emplace(bytes->begin(), bytes->end());
    } else if (auto text = readable(aside(key)); text || (text = readable(key))) {
        if constexpr (std::is_same_v<T, std::string>)
            value = text;
        else if constexpr (std::is_same_v<T, bool>)
            value = flag(trimmed(*text));
        else
            value = number<T>(trimmed(*text));
    }
    return value ? value : unreadable(key);
}
template std::optional<std::string> TQUtil_DataRecorder::find(const std::string&);
template std::optional<bool> TQUtil_DataRecorder::find(const std::string&);
template std::optional<std::int32_t> TQUtil_DataRecorder::find(const std::string&);
template std::optional<float> TQUtil_DataRecorder::find(const std::string&);
template std::optional<double> TQUtil_DataRecorder::find(const std::string&);
template std::optional<TQUtil_DataRecorder::Bytes> TQUtil_DataRecorder::find(const std::string&);

bool TQUtil_DataRecorder::containsKey(const std::string& key) { return PrefsWrapper::HasKey(key); }
bool TQUtil_DataRecorder::oldRecordsMoved() { return PrefsWrapper::GetInt(IS_SWAPED_KEY) != 0; }
void TQUtil_DataRecorder::apply() { PrefsWrapper::Save(); }
