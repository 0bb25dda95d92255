#include "engine/stream/link.hpp"
#include <algorithm>

namespace engine::detail {

void Hub::open(Link& to) {
    Rc<Link> link(&to);
    if (greet) greet(to);
    if (_ended) return _error ? to.fail(_error) : to.done();
    if (to.closed) return;
    dropClosed();
    _links.push_back(link);
}

/// Not while some are told: those who tell go by index.
void Hub::dropClosed() {
    if (!_depth) std::erase_if(_links, [](auto& link) { return link->closed; });
}

/// Whoever subscribes meanwhile hears only the next value.
void Hub::send(const void* value) {
    Rc<Hub> self(this);
    unsigned mine = ++_told;
    ++_depth;
    for (std::size_t i = 0, n = _links.size(); i < n && i < _links.size() && !(newestOnly && _told != mine); ++i)
        Rc<Link>(_links[i])->send(value);
    --_depth;
    dropClosed();
}

bool Hub::heard() const {
    return std::any_of(_links.begin(), _links.end(), [](auto& link) { return !link->closed; });
}

void Hub::silence() {
    for (auto& link : std::vector(_links)) link->close();
}

void Hub::end(const Error* error) {
    if (_ended) return;
    _ended = true;
    if (error) _error = *error;
    Rc<Hub> self(this);
    for (auto& link : std::exchange(_links, {})) error ? link->fail(*error) : link->done();
}

} // namespace engine::detail
