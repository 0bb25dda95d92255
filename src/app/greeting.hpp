#pragma once
#include "app/account_manager.hpp"
#include "core/word_list.hpp"

/// What the player says to an opponent after a battle: his own words, once he has chosen some.
inline std::string playersGreeting() {
    const std::string& own = AccountManager::Instance().GreetingText.get();
    return own.empty() ? WORD_LIST::DEFAULT_GREETING_TEXT : own;
}
