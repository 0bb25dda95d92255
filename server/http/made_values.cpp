#include "http/made_values.hpp"
#include <nlohmann/json.hpp>

static Json make(const records::Record& type, int& last) {
    Json map = Json::object();
    for (auto& field : type.fields) {
        Json& value = map[std::string(field.name)];
        switch (field.kind->form) {
        case records::Kind::Whole: value = ++last; break;
        case records::Kind::Words: value = "「" + std::to_string(++last) + "」"; break;
        case records::Kind::Flag: value = "True"; break;
        case records::Kind::One: value = make(field.kind->record(), last); break;
        case records::Kind::Many:
            value = Json::array();
            for (int i = 0; i < 2; ++i) value.push_back(make(field.kind->record(), last));
        }
    }
    return map;
}

Json madeValues(const records::Record& type) {
    int last = 0;
    return make(type, last);
}
