// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include <optional>

/// Reads a struct that describes itself from an XML file. A field is an element or an attribute of its name; a list's
/// element holds one element for each item.
struct TQXMLParser {
    /// None, and a line in the log, when the file can't be read or a value doesn't fit.
    template <class T> static std::optional<T> parseXML(const std::string& path) {
        T value{};
        return read(path, &value, engine::typeOf<T>()) ? std::optional(std::move(value)) : std::nullopt;
    }

private:
    static bool read(const std::string& path, void* to, const engine::Type&);
};
