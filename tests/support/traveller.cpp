#include "support/traveller.hpp"
#include "engine/ui/toggle.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/home.hpp"
#include "ui/mask/ui_mask_dialog.hpp"

namespace {

constexpr double looksEvery = 1, darkAtMost = 2.5; // seconds: a change of screens is shorter

constexpr const char* firstStory = "UIPageTalk_StoryMovieBack";

/// What leads on from a page that asks nothing of him but a touch.
constexpr const char* waysOn[] = {"NextButton", "btOk", "btOK", "OKButton", "btn_back", "btSkip"};

} // namespace

bool Traveller::goesHome() {
    return travels([this] { return _player.sees("UIPageMypage_Main"); });
}

bool Traveller::beginsTutorial() {
    return travels([this] { return _player.sees(firstStory); });
}

bool Traveller::fetchesCode() {
    return travels([this] {
        if (_player.sees("UIPageMypage_Main")) _player.open("RES_ID_UIPAGECOMMON_REQUESTNEWMIGRATIONCODE");
        if (!_player.sees("UIPageCommon_ConfirmMigrationCode")) return false;
        userID = _player.text("_userIDLabel"), code = _player.text("_takeOverLabel");
        return true;
    });
}

bool Traveller::travels(const std::function<bool()>& arrived) {
    _looked = _light = _player.screen.world.frames.time;
    int stayed = 0; // frames: what a page asks for as it comes belongs to the way
    const bool ended = _player.until(
        [&] {
            watch();
            if (_player.isAsked())
                answer();
            else if (arrived())
                ++stayed;
            else
                act();
            return stayed == 30 || !fault.empty();
        },
        180);
    _player.screen.canvas.setScreen({});
    if (!ended) fault = "no way on from '" + _player.page() + "' in the scene " + _player.scenes.active();
    return fault.empty();
}

void Traveller::answer() {
    const bool asks = _player.finds("btNo");
    told = _player.text("_messageLabel"), wasAsked |= asks;
    _light = _player.screen.world.frames.time;
    if (isDark() || told.empty()) fault = "a dialog that can't be read";
    if (!_player.tap(asks && std::exchange(declines, false) ? "btNo" : "btOk"))
        fault = "a dialog that can't be touched";
}

void Traveller::act() {
    if (_player.screen.world.find<UIMaskDialog_Base>()) return; // it comes or goes
    const std::string page = _player.page();
    if (page.empty()) {
        _player.tap("area"); // of the data update
    } else if (page == "UIPageTitle_Main") {
        _player.tap(!code.empty() && _account.empty() ? "btMigration" : "btNext");
    } else if (page == firstStory) {
        skipsTutorial(_player);
    } else if (page == "UIPageCommon_SendMigrationCode") {
        fillIn("_userIdInput", userID), fillIn("_migrationCodeInput", code);
        _player.tap("bt_next");
    } else if (page == "UIPageTitle_Regist") {
        if (!std::exchange(_readTerms, true)) return void(_player.tap("btAgreement"));
        if (!_player.screen.world.find("agreement")->get<engine::UIToggle>()->value()) _player.tap("agreement");
        fillIn("_inputLabel", "ユイ");
        _player.tap("btConfirm");
    } else {
        const std::string title = _player.text("_titleLabel");
        if (title.ends_with("エラー") || title.ends_with("失敗")) told = _player.text("_messageLabel");
        if (title.find("Twitter") != title.npos && _player.tap("btNo")) return;
        for (auto* button : waysOn)
            if (_player.tap(button)) return;
    }
}

void Traveller::fillIn(const std::string& input, const std::string& text) {
    if (_player.tap(input)) _player.type(text);
}

void Traveller::watch() {
    if (auto state = _player.text("_stateLabel"); state.find("失敗") != state.npos) told = state;
    if (_player.finds("retry")) told = "the sign that it connects again";

    if (TQUtil_DataRecorder::IsInit()) {
        const std::string& account = AccountManager::Instance().UserID.get();
        if (_account.empty()) _account = account;
        if (account != _account) fault = "the account " + _account + " is lost";
    }

    const double now = _player.screen.world.frames.time;
    if (now - std::exchange(_watched, now) > looksEvery) _light = now; // he has answered a failing call meanwhile
    if (auto calls = AppWWWManager::Instance(); calls && calls->LoadingCount() > 0) _light = now; // a sign says so
    if (now - _looked < looksEvery) return;
    _looked = now;
    if (!isDark()) _light = now;
    if (now - _light > darkAtMost) fault = "the screen stays dark";
}

bool Traveller::isDark() {
    auto& canvas = _player.screen.canvas;
    if (canvas.screen().width() != 40) canvas.setScreen({40, 71}); // enough for this, and quick
    const auto picture = _player.screen.screenshot();
    std::size_t bright = 0;
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) bright += picture.pixels[i] > 0x60;
    return bright * 100 < picture.pixels.size() / 4;
}
