#include "app/app_gnavi_static_param.hpp"
#include "app/account_manager.hpp"
#include "app/banner_info.hpp"
#include "core/util/sent_date.hpp"
#include "engine/io/clock.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>
#include <stdexcept>

COMPONENT(AppGNaviStaticParam)

void AppGNaviStaticParam::setBack(std::string target, BACK_MODE mode, Sender sender, bool isStack) {
    _backTargetResourceID = std::move(target);
    _backModeProperty = mode;
    _isStack = isStack;
    _senderObject = std::move(sender);
}

AppGNaviStaticParam::GlobalInfoRecord& AppGNaviStaticParam::needGlobalInfo() {
    if (!GlobalInfo()) throw std::logic_error("the global information hasn't come yet");
    return *GlobalInfo();
}

Routine AppGNaviStaticParam::ResetGlobalInfo() {
    const int mine = ++_asked;
    while (_answered < mine) {
        _beforeUpdateTime = engine::realTime(frames());
        try {
            auto answer =
                co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_common_getGlobalInfo::result>();
            if (_answered > mine) co_return;
            _answered = mine;
            if (answer && *answer) take(**answer);
            co_return;
        } catch (const CallAPIException&) {
        }
        co_await seconds(5);
        co_await until([=, this] { return _asked == mine || _answered >= mine; });
    }
}

void AppGNaviStaticParam::take(const API_common_getGlobalInfo::result& result) {
    _globalInfo = result.globalInfo;
    if (auto& info = result.globalInfo) {
        // The device may not have heard that it was changed.
        if (!info->USER_NAME.empty()) AccountManager::Instance().UserName = info->USER_NAME;
        VimCount = info->VM;
        GemCount = info->GEM;
        _emblemID = info->ICON_FILE_PATH;
        NowApCount = info->CURRENT_EXPEDITION_AP;
        MaxApCount = info->MAX_EXPEDITION_AP;
        _nextPoint = engine::realTime(frames()) + info->EXPEDITION_AP_REMAINING_TIME;
        _recoveryTime = info->RECOVERY_SECOND_AP;
        GymNewRequestCountProperty = info->gymNewRequestCount;
        GymBBSCommentCountProperty = info->gymBBSCommentCount;
        ToMeBBSCommentCountProperty = info->toMeBBSCommentCount;
        MirvekNewCountProperty = info->newMirvekCount;
        ShopRecommendItemCountProperty = info->shopRecommendItemCount;
        GymID = info->gymInfo ? info->gymInfo->id : 0;
    }
    BannerInfo::Stack(result.bannerList);
}

Routine AppGNaviStaticParam::StartGetGlobalInfoSequence() {
    co_await until([] { return TQSystemManager::IsInit(); });
    co_await nextFrame();
    if (AccountManager::Instance().hasAccount()) co_await ResetGlobalInfo();
    _refreshes = true;
}

Routine AppGNaviStaticParam::waitAWhileFor(Routine refresh, double atMost) {
    AppWWWManager::Loading loading;
    const auto running = run(std::move(refresh));
    const double end = frames().time + atMost;
    co_await until([&] { return !running || frames().time >= end; });
}

void AppGNaviStaticParam::onUpdate() {
    constexpr double period = 10 * 60;
    const double time = engine::realTime(frames());
    if (_refreshes && _isAutoUpdateEnable && time - _beforeUpdateTime > period &&
        AccountManager::Instance().hasAccount())
        run(ResetGlobalInfo());

    const int span = std::max(_recoveryTime, 1);
    if (NowApCount >= MaxApCount) _nextPoint = time + span; // it begins with the first one spent
    for (; GlobalInfo() && time > _nextPoint; _nextPoint += span)
        if (NowApCount < MaxApCount) ++NowApCount;
}

void AppGNaviStaticParam::HearDate(const std::string& current) {
    if (const auto date = sentDate(current)) _serversStart = date->utcTime() - engine::realTime(frames());
}

double AppGNaviStaticParam::SecondsUntil(const std::string& date) {
    const auto then = engine::Date::read(date);
    if (!then) return 0;
    const double now = _serversStart ? *_serversStart + engine::realTime(frames()) : engine::localDate().utcTime();
    return then->utcTime() - now;
}
