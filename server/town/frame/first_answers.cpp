#include "town/frame/first_answers.hpp"
#include "core/cipher/digest.hpp"
#include "engine/io/clock.hpp"
#include "town/frame/area.hpp"
#include <openssl/evp.h>

namespace town {

namespace {

/// Less than a day: a request id begins with the time of day at which its client started.
constexpr Time keptFor = 23 * anHour;

/// Locks a text, or unlocks it. Each key locks one text only.
std::string turned(std::string text, const std::string& key) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    auto* bytes = reinterpret_cast<unsigned char*>(text.data());
    auto* secret = reinterpret_cast<const unsigned char*>(key.data()); // 64 digits: 32 for the key, 16 for the counter
    int size = int(text.size());
    if (!cipher || !EVP_EncryptInit(cipher.get(), EVP_aes_256_ctr(), secret, secret + 32) ||
        !EVP_EncryptUpdate(cipher.get(), bytes, &size, bytes, size))
        throw std::runtime_error("an answer can't be locked");
    return text;
}

Time oldestKept() { return Time(engine::now()) - keptFor; }

} // namespace

FirstAnswer::FirstAnswer(const std::string& path, const Call& call) {
    if (call["request_id"].empty()) return;
    std::string same = path;
    for (auto& [name, text] : call.fields)
        if (name != "token") same += fmt::format("\n{} {}={}", text.size(), name, text);
    _key = digest::sha256(same);
    _name = digest::sha256(_key);
}

std::optional<std::string> FirstAnswer::find() const {
    auto text = db().one<std::string>("select text from first_answer where call = ? and at between ? and ?", _name,
                                      oldestKept(), Time(engine::now()) + keptFor);
    return text ? std::optional(turned(*text, _key)) : std::nullopt;
}

void FirstAnswer::keep(const std::string& text) const {
    if (_name.empty()) return;
    db().run("delete from first_answer where at not between ? and ?", oldestKept(), Time(engine::now()) + keptFor);
    db().run("insert into first_answer values (?, ?, cast(? as blob))", _name, Time(engine::now()), turned(text, _key));
}

static const Area area([](Town& town) {
    town.table("first_answer", "call text primary key, at time, text blob");
    town.index("first_answer", "at");
});

} // namespace town
