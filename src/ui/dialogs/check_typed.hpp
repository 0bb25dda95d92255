#pragma once
#include "pages/tq_ui_content_base.hpp"

/// Will a name or a text that the player has typed do? When it won't, he has read why when this goes on.
Task<bool> checkTyped(Handle<TQUIContentBase> page, std::string text, std::string errorTitle = "入力エラー");
