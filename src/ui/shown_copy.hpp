#pragma once
#include "core/game.hpp"

/// Templates keep what a page needs several of as one hidden object. This is a copy of it that is seen.
inline Object& shownCopy(const Object& hidden, Object& parent) {
    Object& copy = *hidden.copy(parent);
    copy.setActive(true);
    return copy;
}
