#pragma once
#include "features/quest/doors/ui_page_character_select.hpp"

// What several of the stage maker's pages do with a stage. Each tells the player when the server refuses.

void logErrorCode(int errorCode);
/// Logs an error code that isn't 0, and says that it didn't work.
Task<bool> hasNoError(Handle<TQUIContentBase> page, int errorCode);
/// The same for a reply. None, as during maintenance, is not accepted either.
template <class R> Task<bool> isAccepted(Handle<TQUIContentBase> page, Ref<R> reply) {
    if (!reply) co_return false;
    co_return co_await hasNoError(page, reply->errorCode);
}

/// Makes a stage, or a dojo by its id, the next battle, and returns what the choice of the hero needs for it.
Ref<UIPageCharacterSelect_Sender> enterStage(int code, bool isMakersWar, std::string backPage);

// True: it is done.

Task<bool> publishStage(Handle<TQUIContentBase> page, int code);
Task<bool> deleteStage(Handle<TQUIContentBase> page, int code);
/// With a dojo's id, that is pinned instead.
Task<bool> setFavorite(Handle<TQUIContentBase> page, int code, bool isFavorite, int warStageId = 0);
