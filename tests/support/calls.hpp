#pragma once
#include "pages/calls/app_www_manager.hpp"
#include <vector>

/// The calls to one endpoint that the server has answered, from now until the game starts anew.
class Calls {
public:
    explicit Calls(std::string endpoint) {
        auto& listener = AppWWWManager::Instance()->onCallApiCompleted;
        listener = [calls = _calls, endpoint, before = listener](auto& path, auto& fields, auto& header) {
            if (before) before(path, fields, header);
            if (path == "appli/" + endpoint + ".json") calls->push_back(fields);
        };
    }

    /// What each of them sent in this field.
    std::vector<std::string> sent(const std::string& field) const {
        std::vector<std::string> texts;
        for (auto& fields : *_calls) texts.push_back(fields.find(field) ? *fields.find(field) : "");
        return texts;
    }
    void clear() { _calls->clear(); }

private:
    Ref<std::vector<APIParameters>> _calls = std::make_shared<std::vector<APIParameters>>();
};
