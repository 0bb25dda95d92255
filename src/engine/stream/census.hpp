#pragma once

namespace engine {

/// How many subscriptions there are now: for whoever looks for a leak.
int subscriptionCount();

} // namespace engine
