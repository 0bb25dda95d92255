#include "http/spoilt_values.hpp"
#include <climits>
#include <nlohmann/json.hpp>
#include <random>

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

} // namespace

void spoil(Json& result, const records::Record& type, unsigned seed) { Spoiler(seed).spoil(result, type); }
