#pragma once
#include <string>

/// A record that writes itself as a text, for `TQUtil_DataRecorder`.
template <class T> class IRecordable {
public:
    virtual ~IRecordable() = default;
    virtual std::string convert() const = 0;
    /// The record that a text stands for. Throws for one that can't be read.
    virtual T revert(const std::string& text) const = 0;
};
