#pragma once
#include "engine/io/web.hpp"

namespace engine {

/// What `WebRequest::send` does, if a test or a replay hands in a network of its own.
extern Observable<WebReply> (*webCarrier)(const WebRequest&);

} // namespace engine
