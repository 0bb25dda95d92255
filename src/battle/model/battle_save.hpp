#pragma once
#include <string>
#include <string_view>

/// Where a suspended battle is kept: texts by their keys, in a file of the application.
class IBattleSave {
public:
    virtual ~IBattleSave() = default;
    virtual std::string GetString(std::string_view key) const = 0; ///< empty for a key without a text
    virtual void SetString(std::string_view key, std::string text) = 0;
    virtual void Clear() = 0;
    /// Writes the file.
    virtual void Save() = 0;
    /// Reads it. Throws when it is damaged.
    virtual void Load() = 0;
};
