#include "http/spoilt_values.hpp"
#include <algorithm>
#include <climits>
#include <nlohmann/json.hpp>
#include <random>
#include <regex>

namespace {

constexpr int numbers[] = {0, 1, 2, 7, 99, -1, -50, 1'000'000, INT_MAX, INT_MIN};
constexpr const char* texts[] = {
    "",        "RES_ID_NOWHERE",      "-1",    "99999999999999999999", "9999-99-99 99:99:99",
    "1,-2,,x", "[ff00[url=][-]{0}%s", "\n\n\n"};
/// One value in so many is spoilt. With few, a page gets further before it meets one.
constexpr unsigned rarities[] = {3, 10, 40};

class Spoiler {
public:
    explicit Spoiler(unsigned seed) : _dice(seed), _rarity(oneOf(rarities)) {}

    void spoil(Json& record, const records::Record& type) {
        if (!record.is_object()) return;
        for (auto& field : type.fields) {
            Json& value = record[std::string(field.name)];
            if (field.kind->form == records::Kind::One) spoil(value, field.kind->record());
            if (field.kind->form == records::Kind::Many)
                for (auto& element : value) spoil(element, field.kind->record());
            if (_dice() % _rarity == 0) value = inPlaceOf(value, field.kind->form);
        }
    }

private:
    template <class T, std::size_t n> T oneOf(const T (&all)[n]) { return all[_dice() % n]; }

    Json inPlaceOf(const Json& value, records::Kind::Form form) {
        switch (form) {
        case records::Kind::Whole: return oneOf(numbers);
        case records::Kind::Words: return _dice() % 9 ? oneOf(texts) : std::string(2000, 'W');
        case records::Kind::Flag: return value != "True";
        case records::Kind::One: return _dice() % 2 ? Json() : Json::object();
        case records::Kind::Many: break;
        }
        const Json element = value.empty() || _dice() % 2 ? Json::object() : value.front();
        const bool isSmall = element.dump().size() < 5000;
        return Json(oneOf<std::size_t>({0, 0, 1, isSmall ? 30u : 2u}), element);
    }

    std::mt19937 _dice;
    unsigned _rarity;
};

enum class Meaning { Other, Error, Flag, Code, Amount, Picture, Date };

/// What a field holds, as far as its name tells.
Meaning meaningOf(const records::Field& field) {
    using enum records::Kind::Form;
    static const struct {
        records::Kind::Form form;
        std::regex name;
        Meaning meaning;
    } signs[] = {
        {Whole, std::regex("^(error|result)(Cd|Code|Div)$|ERR(OR)?_CODE", std::regex::icase), Meaning::Error},
        {Whole, std::regex("fla?g$|^is|^has[^_]|enable(?!.*cnt)|disable|success$", std::regex::icase), Meaning::Flag},
        {Whole, std::regex("(code|div|type|status|state|attribute)(_\\w+)?$|(id|cd|rare_rank)$", std::regex::icase),
         Meaning::Code},
        {Whole, std::regex("."), Meaning::Amount},
        {Words, std::regex("path$|icon$|image|img$|_id$|^change_|emblem_?data", std::regex::icase), Meaning::Picture},
        {Words, std::regex("date$|time$", std::regex::icase), Meaning::Date},
    };
    for (auto& sign : signs)
        if (sign.form == field.kind->form && std::regex_search(std::string(field.name), sign.name)) return sign.meaning;
    return Meaning::Other;
}

const struct {
    std::string_view way;
    Meaning meaning;
    Json value;
} replacements[] = {
    {"negative", Meaning::Amount, -50},
    {"huge", Meaning::Amount, INT_MAX},
    {"unknown", Meaning::Code, 9876},
    {"unknown", Meaning::Picture, "RES_ID_NOWHERE"},
    {"unknown", Meaning::Date, "9999-99-99 99:99:99"},
    {"refused", Meaning::Error, 9876},
};

void spoilThroughout(Json& record, const records::Record& type, const std::string& way, bool isWithin) {
    if (!record.is_object()) return;
    for (auto& field : type.fields) {
        Json& value = record[std::string(field.name)];
        const auto form = field.kind->form;
        if (form != records::Kind::One && form != records::Kind::Many) {
            const Meaning meaning = meaningOf(field);
            for (auto& replacement : replacements)
                if (replacement.way == way && replacement.meaning == meaning) value = replacement.value;
        } else if (way == "lacking" && isWithin)
            value = form == records::Kind::One ? Json() : Json::array();
        else if (form == records::Kind::One)
            spoilThroughout(value, field.kind->record(), way, true);
        else
            for (auto& element : value) spoilThroughout(element, field.kind->record(), way, true);
    }
}

} // namespace

void spoil(Json& result, const records::Record& type, const std::string& how) {
    if (std::ranges::count(waysToSpoil, how))
        spoilThroughout(result, type, how, false);
    else
        Spoiler(std::hash<std::string>()(how)).spoil(result, type);
}
