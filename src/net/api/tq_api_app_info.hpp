// Nothing uses it yet.
#pragma once
#include <array>
#include <map>
#include <string>

namespace TQLib {
enum class COMMON_API_KIND { REGIST_USER, GET_GAME_INFO, GET_APP_INFO, SAVE_USER_DATA };
}

/// A text for each of the calls that all games of the house know.
class TQCommonAPITextTable {
public:
    std::string& operator[](TQLib::COMMON_API_KIND kind) { return _texts.at(std::size_t(kind)); }

private:
    std::array<std::string, 4> _texts;
};

/// What such a call tells of the application. Throws when a value is missing or isn't a whole number.
class TQApiAppInfo {
public:
    explicit TQApiAppInfo(const std::string& json);
    explicit TQApiAppInfo(const std::map<std::string, std::string>& values);

    int _id, _appver, _dbVersion;
    std::string _baseURL;
    int _appDBIndex, _langDBIndex, _verDBIndex, _resourceDBIndex;
};
