#include "engine/owner.hpp"
#include <vector>

namespace engine {

// An owner that lives as long as the process ends after these would: they stay.
[[clang::no_destroy]] static std::vector<unsigned> generations(1);
[[clang::no_destroy]] static std::vector<unsigned> freeSlots;
unsigned* detail::generations = engine::generations.data();

void Bound::bind(Owner& owner) {
    unbind();
    Bound& ring = owner._bound;
    if (!ring._next) ring._next = ring._previous = &ring;
    _previous = ring._previous, _next = &ring;
    _previous->_next = ring._previous = this;
}

Owner::~Owner() { endLife(); }

unsigned Owner::slot() {
    if (_slot) return _slot;
    if (freeSlots.empty()) {
        _slot = unsigned(generations.size());
        generations.push_back(0);
        detail::generations = generations.data();
    } else {
        _slot = freeSlots.back();
        freeSlots.pop_back();
    }
    return _slot;
}

void Owner::endBound() {
    while (_bound._next && _bound._next != &_bound) {
        Bound* first = _bound._next;
        first->unbind();
        first->ownerEnds();
    }
    _bound._next = _bound._previous = nullptr;
}

void Owner::endLife() {
    _ended = true;
    if (_slot) {
        ++generations[_slot];
        freeSlots.push_back(std::exchange(_slot, 0));
    }
    endBound();
}

} // namespace engine
