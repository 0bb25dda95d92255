#pragma once
#include "engine/io/share.hpp"
#include "pages/tq_ui_content_base.hpp"

enum class InviteBy { LINE, Twitter, TwitterWeb };

/// The link that hands a text to that application.
std::string invitationLink(InviteBy, const std::string& text);

/// Passes an invitation on, with the player's id in place of its "{0}". A desktop has neither application: there it is
/// shared like any other text.
Routine sendInvitation(Handle<TQUIContentBase> page, InviteBy, std::string text);
/// The same for a text that is complete.
Routine sendText(Handle<TQUIContentBase> page, InviteBy, std::string text);

/// Hands it to the device's share sheet. On a desktop that is the clipboard, and the player is told so.
Routine shareWithFriends(Handle<TQUIContentBase> page, engine::Shared);
