#pragma once
#include "core/records/record.hpp"
#include "net/api/api_parameters.hpp"
#include "support/local_server.hpp"
#include "support/shipped.hpp"
#include <map>

/// A town for a test without pages.
struct TestTown : Shipped, LocalServer {};

/// A player who calls the town directly, and waits for each answer. Several may share a town, also on threads.
///
///     TestTown town;
///     TownClient yui(town, "own gem 500, ram");
///     auto list = yui.call<API_shop_getList::result>({{"shop_div", 1}});
class TownClient {
public:
    /// Registers, and has the town arrange these set-ups for him.
    explicit TownClient(LocalServer& town, const std::string& setUps = {}, const std::string& name = "ユイ");

    /// Each call has a new request id, unless the fields name one. Throws unless a result comes.
    template <class R> Ref<R> call(const APIParameters& fields = {}) {
        auto result = tryCall<R>(fields);
        if (!result) throw std::runtime_error("a call failed with " + std::to_string(failed));
        return result;
    }
    /// None when it fails; `failed` has the number then, 100 when nothing came.
    template <class R> Ref<R> tryCall(const APIParameters& fields = {}) {
        return std::static_pointer_cast<R>(send(R::fields(), fields));
    }
    /// The same for a kind of record that is known only at run time.
    std::shared_ptr<void> send(const records::Record&, const APIParameters&);
    /// A web page as he gets it: "web/gacha?pdiv=1".
    std::string page(const std::string& path);

    std::string arrange(const std::string& setUps) { return _town.arrange(setUps, id); }
    int amount(const std::string& word) { return _town.amount(word, id); }

    int id = -1, failed = 0;
    std::string password, token;
    std::map<std::string, std::string> base; ///< the base parameters of his last answer

private:
    std::string proof() const;

    LocalServer& _town;
    std::string _url;
    int _calls = 0;
};
