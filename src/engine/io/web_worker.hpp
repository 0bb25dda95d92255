#pragma once
#include "engine/io/web.hpp"
#include <stop_token>

namespace engine {

/// `sendAndWait` for a worker that may be told to stop: the request then ends with a fault, within a moment.
WebReply sendUnlessStopped(const WebRequest&, std::stop_token);

} // namespace engine
