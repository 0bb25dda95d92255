#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_content_base.hpp"

/// Tells the player that the server hasn't done what he asked, where there is no more to say about it.
Routine refusalNotice(Handle<TQUIContentBase> page);

/// Has the server refused? Then the player has read why when this goes on.
Task<bool> toldRefusal(Handle<TQUIContentBase> page, Ref<API_common::errorInfo>);

/// The same for a refusal after which the page has nothing true to show: the home screen comes.
Task<bool> sentHome(Handle<TQUIContentBase> page, Ref<API_common::errorInfo>);
