#include "net/api/tq_api_app_info.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/type.hpp"
#include <stdexcept>

static int number(const std::map<std::string, std::string>& values, const char* key) {
    int n = 0;
    if (!engine::readText(values.at(key), n)) throw std::invalid_argument(std::string(key) + " is no whole number");
    return n;
}

static std::map<std::string, std::string> byName(const std::string& json) {
    const auto members = TQUtility::ParseJSONtoDictionary(json);
    return {members.begin(), members.end()};
}

TQApiAppInfo::TQApiAppInfo(const std::string& json) : TQApiAppInfo(byName(json)) {}
TQApiAppInfo::TQApiAppInfo(const std::map<std::string, std::string>& values)
    : _id(number(values, "id")), _appver(number(values, "appver")), _dbVersion(number(values, "db_version")),
      _baseURL(values.at("detail")), _appDBIndex(number(values, "appdb")), _langDBIndex(number(values, "langdb")),
      _verDBIndex(number(values, "verdb")), _resourceDBIndex(number(values, "resourcedb")) {}
