/*
 * Leads through the units of a draw, one opening of the page for each. Present puts the queue of
 * units, the result and the path of the pictures on the manager's stack, and every opening reads
 * them back in UIInit, so they have to stay there until the last unit. After the movie the page
 * hands over to the unit's arrival; presentDrawnUnit later opens the movie again for the queue's
 * current unit, or ends the presentation when there is none.
 */
#include "features/shop/draw/ui_page_common_gacha_box.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "features/shop/balances.hpp"
#include "features/shop/doors/present_drawn_unit.hpp"
#include "features/shop/draw/movie_object_gacha_box.hpp"
#include "features/shop/draw/ui_page_shop_main.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/navigation/bars.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/arrival/ui_page_common_chara_mix.hpp"

COMPONENT(UIPageCommon_GachaBox)

static constexpr const char* BOX_IMG_FILEPATH = "STACK_BOX_IMG_FILEPATH";

void UIPageCommon_GachaBox::describe(Describe<UIPageCommon_GachaBox> d) {
    d.field("_movieObject", &UIPageCommon_GachaBox::_movieObject);
}

bool UIPageCommon_GachaBox::Present(TQUIContentManager& pages, Ref<API_gacha_execute::result> result, std::string box) {
    auto queue = std::make_shared<GetCreatureInfo>();
    // Without a result the queue gets no units, and UIInit ends up in giveUp().
    if (result) queue->SetUnitData(result->gachaResult);
    pages.Stack().set(queue);
    pages.Stack().set(result);
    pages.Stack().set(BOX_IMG_FILEPATH, std::move(box));
    return OpenMovie(pages);
}

bool UIPageCommon_GachaBox::OpenMovie(TQUIContentManager& pages) { return pages.PageOpen(RES_ID); }

static bool endPresentation(TQUIContentManager& pages) {
    // Both ways out, after the last unit and through giveUp(), pass here, so the music is at full
    // volume again after either.
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 1);
    const bool isTutorial = AppTutorialManager::Instance()->NowStep() == AppTutorialManager::S0210_GACHA;
    return pages.PageOpen(isTutorial ? "RES_ID_UIPAGEGACHA_RESULTLIST" : UIPageShop_Main::RES_ID);
}

bool presentDrawnUnit(TQUIContentManager& pages) {
    const auto queue = pages.Stack().get<GetCreatureInfo>();
    return queue && queue->GetCurrentUnitData() ? UIPageCommon_GachaBox::OpenMovie(pages) : endPresentation(pages);
}

Routine UIPageCommon_GachaBox::UIInit() {
    hideBars();
    const auto& stack = ContentRoot->Stack();
    const auto queue = stack.get<GetCreatureInfo>();
    const auto result = stack.get<API_gacha_execute::result>();
    const auto box = stack.get<std::string>(BOX_IMG_FILEPATH);
    if (!queue || !queue->GetCurrentUnitData() || !result || !box) {
        // giveUp() has to wait, so it is started on its own and UIInit ends without it; handOver()
        // below is started the same way.
        run(giveUp());
        co_return;
    }
    takeBalances(*result);
    _movieObject->SetUp(queue->UnitDataList(), queue->UnitIndex(), *box);
    co_await until([this] { return _movieObject->IsInitialEnd(); });
    run(handOver());
}

Routine UIPageCommon_GachaBox::handOver() {
    co_await until([this] { return _movieObject->IsEnded(); });
    co_await whenFree(this);
    UIPageCommon_CharaMix::OpenMovie(*ContentRoot, CharaMixScreenPattern::GACHA, false);
}

/// There is nobody to show, and the page has no button.
Routine UIPageCommon_GachaBox::giveUp() {
    co_await whenFree(this);
    endPresentation(*ContentRoot);
}
