#pragma once
#include "core/records/chara.hpp"
#include "core/widgets.hpp"
#include "pages/tq_ui_content_base.hpp"

// A player locks on to the few units that he wants most. The server keeps them, the navigation's state their number.

using API_chara_setLock::LockAction;

/// Asks the server, and tells the player over this page when it refuses. True: it is done.
Task<bool> setLock(Handle<TQUIContentBase> page, std::vector<int> itemCodes, LockAction);
/// The same for one unit, to what it isn't now. Its record follows.
Task<bool> toggleLock(Handle<TQUIContentBase> page, Ref<API_common::charaInfo>);

/// "3/5"
std::string lockCountText();
void showLock(UISprite&, int lockFlg);
