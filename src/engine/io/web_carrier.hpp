#pragma once
#include "engine/io/web.hpp"

namespace engine {

/// What `WebRequest::send` does, if a test or a replay hands in a network of its own.
extern Observable<WebReply> (*webCarrier)(const WebRequest&);

/// If a test hands it in, no request leaves this machine: this is told the address instead.
extern void (*webBarrier)(const std::string& url);

} // namespace engine
