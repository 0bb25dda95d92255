#include "support/home.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "support/current_pages.hpp"
#include "support/touches.hpp"
#include <nlohmann/json.hpp>

bool entersTown(Player& player, const std::string& setUps) {
    player.until(&TQUtil_DataRecorder::IsInit);
    if (!AccountManager::Instance().hasAccount()) player.registers();
    if (!setUps.empty()) player.server.arrange(setUps);
    return player.waitsFor("UIPageTitle_Main") && player.until([&] { return player.tap("btNext"); });
}

bool skipsTutorial(Player& player) {
    if (!player.waitsFor("UIPageTalk_StoryMovieBack")) return false;
    AccountManager::Instance().TutorialStep = std::to_string(AppTutorialManager::FINAL_STEP);
    AppTutorialManager::Instance()->UpdateTutorialStep();
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMYPAGE");
    return player.until([&] { return !player.sees("UIPageTalk_StoryMovieBack"); });
}

void knowsTheTown(Player& player) {
    const auto tips = nlohmann::json::parse(engine::files::read(SOURCE_DIR "/content/texts/talk_tips_first_info.json"));
    for (auto& tip : tips.items()) AppTipsManager::Instance()->GetTipsTalkResourceID(tip.key());
    player.server.arrange("note shop.age 3; note versus.welcomed 1");
    AccountManager::Instance().UserAgeDiv = 3;
}

bool closesFrontPage(Player& player) {
    if (!player.until([&] { return !player.page().empty(); })) return false;
    const auto page = currentPages().CurrentPage();
    page->Close();
    return player.until([&] { return !page; });
}

bool settlesAtHome(Player& player) {
    int quiet = 0; // frames
    return player.until([&] {
        const std::string page = player.page();
        quiet = page == "UIPageMypage_Main" ? quiet + 1 : 0;
        if (quiet || page.empty() || !player.finds("UIPageMypage_Main") || player.tap("btOK")) return quiet == 3;
        closesFrontPage(player);
        return false;
    });
}

bool opensCell(Player& player, const std::string& name) {
    if (!player.waitsFor("UIPageMypage_Main")) return false;
    const Handle<Object> cell = player.screen.world.root().find(name);
    for (int tries = 0; cell && tries < 7 && std::abs(cell->worldPosition().x) > 100; ++tries) {
        const Vec2 at{0, cell->worldPosition().y};
        swipes(player, at, at + Vec2{cell->worldPosition().x > 0 ? -120.f : 120.f, 0});
    }
    return player.tap(name);
}

bool meetsUnit(Player& player, const std::string& button) {
    const std::string presented = "UIPageCommon_CharaMix";
    if (!player.waitsFor(presented) || !player.until([&] { return player.tap(button); }, 10)) return false;
    const Handle<Object> page = player.screen.world.root().find(presented);
    return player.until(
        [&] {
            if (player.sees("UIPageCommon_YesNoDialog")) player.tap("btOk");
            if (!page || page->get<TQUIContentBase>()->State().get() == TQUIObjectBase::STATE::CLOSE) return true;
            if (player.sees(presented)) player.screen.tap({0, 100});
            return false;
        },
        20);
}
