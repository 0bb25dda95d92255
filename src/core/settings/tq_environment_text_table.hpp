#pragma once
#include <array>
#include <string>

/// A server environment: which of each setting's texts counts.
enum class ENVIRONMENT_KIND { PRODUCTION, STAGING, SANDBOX, LOCAL };

/// One text for each environment.
class TQEnvironmentTextTable {
public:
    std::string& operator[](std::size_t i) { return _texts.at(i); }
    const std::string& operator[](std::size_t i) const { return _texts.at(i); }
    std::string& operator[](ENVIRONMENT_KIND kind) { return _texts.at(std::size_t(kind)); }
    const std::string& operator[](ENVIRONMENT_KIND kind) const { return _texts.at(std::size_t(kind)); }

private:
    std::array<std::string, 4> _texts;
};
