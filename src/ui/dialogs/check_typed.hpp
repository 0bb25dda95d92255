#pragma once
#include "core/word_list.hpp"
#include "pages/tq_ui_content_base.hpp"

/// Will a name or a text that the player has typed do? When it won't, he has read why when this goes on.
Task<bool> checkTyped(Handle<TQUIContentBase> page, std::string text,
                      std::string errorTitle = WORD_LIST::NAME_ENTRY_ERROR_TITLE_1);
