#include "net/api/message_pack.hpp"
#include "engine/utf8.hpp"
#include <bit>
#include <nlohmann/json.hpp>
#include <stdexcept>

// nlohmann's own reader takes only texts as keys, and a few kilobytes of nested lists overflow its stack.

namespace {

class Reader {
public:
    explicit Reader(std::string_view bytes) : _rest(bytes) {}

    Json value(int depth = 0) {
        if (depth > 100) throw std::runtime_error("MessagePack: nested too deep");
        auto kind = std::uint8_t(take(1)[0]);
        if (kind < 0x80) return kind;
        if (kind >= 0xe0) return std::int8_t(kind);
        if (kind < 0x90) return map(kind & 15, depth);
        if (kind < 0xa0) return list(kind & 15, depth);
        if (kind < 0xc0) return text(kind & 31);
        switch (kind) {
        case 0xc0: return nullptr;
        case 0xc2: return false;
        case 0xc3: return true;
        case 0xc4:
        case 0xd9: return text(number<std::uint8_t>());
        case 0xc5:
        case 0xda: return text(number<std::uint16_t>());
        case 0xc6:
        case 0xdb: return text(number<std::uint32_t>());
        case 0xc7: return extension(number<std::uint8_t>());
        case 0xc8: return extension(number<std::uint16_t>());
        case 0xc9: return extension(number<std::uint32_t>());
        case 0xca: return std::bit_cast<float>(number<std::uint32_t>());
        case 0xcb: return std::bit_cast<double>(number<std::uint64_t>());
        case 0xcc: return number<std::uint8_t>();
        case 0xcd: return number<std::uint16_t>();
        case 0xce: return number<std::uint32_t>();
        case 0xcf: return number<std::uint64_t>();
        case 0xd0: return number<std::int8_t>();
        case 0xd1: return number<std::int16_t>();
        case 0xd2: return number<std::int32_t>();
        case 0xd3: return number<std::int64_t>();
        case 0xd4:
        case 0xd5:
        case 0xd6:
        case 0xd7:
        case 0xd8: return extension(std::size_t(1) << (kind - 0xd4));
        case 0xdc: return list(number<std::uint16_t>(), depth);
        case 0xdd: return list(number<std::uint32_t>(), depth);
        case 0xde: return map(number<std::uint16_t>(), depth);
        case 0xdf: return map(number<std::uint32_t>(), depth);
        }
        throw std::runtime_error("MessagePack: unknown kind of value");
    }

private:
    std::string_view take(std::size_t n) {
        if (n > _rest.size()) throw std::runtime_error("MessagePack: cut short");
        auto taken = _rest.substr(0, n);
        _rest.remove_prefix(n);
        return taken;
    }
    template <class N> N number() {
        std::uint64_t n = 0;
        for (unsigned char byte : take(sizeof(N))) n = n << 8 | byte;
        return N(n);
    }
    Json text(std::size_t size) { return engine::validUtf8(take(size)); }
    Json extension(std::size_t size) { return take(size + 1), nullptr; }
    Json list(std::size_t size, int depth) {
        Json list = Json::array();
        while (size--) list.push_back(value(depth + 1));
        return list;
    }
    Json map(std::size_t size, int depth) {
        Json map = Json::object();
        // Its keys can't be moved: each time that it grew, all below it would be copied.
        map.get_ref<Json::object_t&>().reserve(std::min<std::size_t>(size, 256));
        while (size--) {
            Json key = value(depth + 1);
            if (key.is_structured()) throw std::runtime_error("MessagePack: a map or list as key");
            auto* name = key.get_ptr<std::string*>();
            map[name ? std::move(*name) : key.dump()] = value(depth + 1);
        }
        return map;
    }

    std::string_view _rest;
};

} // namespace

Json readMessagePack(std::string_view bytes) { return Reader(bytes).value(); }
