#pragma once
#include "pages/tq_ui_content_base.hpp"

/// Forgets the device's Twitter tokens, if the player says yes to `warning`; the account's link on the server stays.
/// False when he didn't, or has none: then he is told so.
Task<bool> unlinkTwitter(Handle<TQUIContentBase> page, std::string warning);
