#include "engine/stream/link.hpp"

namespace engine::detail {

Link::Link(Link* d) : frames(d->frames), down(d), _nextUp(d->_ups) { d->_ups = this; }

Link::~Link() { leave(); }

void Link::leave() {
    if (!down) return;
    Link** at = &down->_ups;
    while (*at && *at != this) at = &(*at)->_nextUp;
    if (*at) *at = _nextUp;
}

void Link::send(const void* value) {
    if (closed) return;
    Rc<Link> self(this);
    try {
        onNext(value);
    } catch (...) {
        fail(std::current_exception());
    }
}

void Link::onFail(const Error& error) {
    Rc<Link> to = down;
    close();
    if (to) to->fail(error);
}

void Link::onDone() {
    Rc<Link> to = down;
    close();
    if (to) to->done();
}

void Link::close() {
    if (closed) return;
    closed = true;
    Rc<Link> self(this); // those above hold it, and let go here
    leave();
    closeAbove();
    onClose();
    down = {};
}

void Link::closeAbove(const Link* except) {
    auto next = [&] {
        Link* up = _ups;
        while (up && up == except) up = up->_nextUp;
        return up;
    };
    while (Link* up = next()) up->close();
}

} // namespace engine::detail
