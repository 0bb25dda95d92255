#pragma once
#include "town/frame/call.hpp"
#include <optional>

namespace town {

/// A client that didn't hear its answer sends the same call again, and mustn't buy twice. So the answer is kept, in
/// the transaction that did the work. Some answers hold a password: only the same call can read one again.
class FirstAnswer {
public:
    FirstAnswer(const std::string& path, const Call&);

    std::optional<std::string> find() const;
    void keep(const std::string& text) const;

private:
    std::string _name, _key; ///< both empty for a call without a request id
};

} // namespace town
