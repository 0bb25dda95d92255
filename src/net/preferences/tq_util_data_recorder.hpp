#pragma once
#include "core/game.hpp"
#include "net/preferences/irecordable.hpp"
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Preferences that nobody can read without the key. What is saved is on disk when the call returns, and a kill in the
/// middle leaves the value before it.
///
/// Reading never fails: a value that is missing or broken comes as none from `find`, and as the empty text, 0 or false
/// from the others.
class TQUtil_DataRecorder {
public:
    using Bytes = std::vector<std::uint8_t>;

    /// Is everything here that there is to read? From the end of the start-up on, when the records that older versions
    /// kept in a database have moved over, once an installation. Asking moves them.
    static bool IsInit();
    /// Runs the action as soon as all is here: within this call when it is. Dropping the result ends the wait.
    static std::shared_ptr<void> WhenInit(std::function<void()> action);
    /// Whoever keeps a value takes it anew when this is told: the application's folder is another one now.
    static Subject<>& Replaced();

    static void saveStringData(const std::string& key, const std::string& text);
    static void saveBooleanData(const std::string& key, const bool& value);
    static void saveIntegerData(const std::string& key, const std::int32_t& value);
    static void saveFloatData(const std::string& key, const float& value);
    static void saveDoubleData(const std::string& key, const double& value);
    static void saveByteArrayData(const std::string& key, const Bytes& bytes);
    template <class T> static void saveClassData(const std::string& key, const T& record) {
        saveStringData(key, record.convert());
    }

    /// For each of the types above: none when the key is missing or its value can't be read.
    template <class T> static std::optional<T> find(const std::string& key);

    static std::string loadStringData(const std::string& key) { return find<std::string>(key).value_or(""); }
    static bool loadBooleanData(const std::string& key) { return find<bool>(key).value_or(false); }
    static std::int32_t loadIntegerData(const std::string& key) { return find<std::int32_t>(key).value_or(0); }
    static float loadFloatData(const std::string& key) { return find<float>(key).value_or(0); }
    static double loadDoubleData(const std::string& key) { return find<double>(key).value_or(0); }
    static Bytes loadByteArrayData(const std::string& key) { return find<Bytes>(key).value_or(Bytes()); }
    template <class T> static std::optional<T> loadClassData(const std::string& key) {
        auto text = find<std::string>(key);
        if (!text) return {};
        try {
            return T().revert(*text);
        } catch (const std::exception&) {
            return unreadable(key);
        }
    }

    static bool containsKey(const std::string& key);
    /// Have the records of older versions moved? While they can't be read, a missing key may be one of theirs.
    static bool oldRecordsMoved();
    static void apply();

private:
    static std::nullopt_t unreadable(const std::string& key);
};
