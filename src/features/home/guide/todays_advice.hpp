#pragma once
#include "core/game.hpp"
#include "core/records/user.hpp"

/// Asks for the day's advice. None when that fails: it isn't worth a question to the player.
Task<Ref<API_user_getTodayRecommend::result>> fetchTodaysAdvice();
