#pragma once
#include <string>

namespace records {

/// As long as it lives, the log says of each value that doesn't fit a record that it came from there.
class Source {
public:
    explicit Source(std::string place);
    Source(const Source&) = delete;
    ~Source();
};

} // namespace records
