/*
 * Asks the server for the day's advice and turns a CallAPIException into null.
 */
#include "features/home/guide/todays_advice.hpp"
#include "pages/calls/app_www_manager.hpp"

Task<Ref<API_user_getTodayRecommend::result>> fetchTodaysAdvice() {
    try {
        AppWWWManager::Loading loading;
        const auto advice =
            co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_user_getTodayRecommend::result>();
        // An answer without a value becomes null too, so callers need only one check.
        co_return advice.value_or(nullptr);
    } catch (const CallAPIException&) {
        co_return nullptr;
    }
}
