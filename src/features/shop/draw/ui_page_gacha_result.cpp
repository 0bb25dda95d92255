#include "features/shop/draw/ui_page_gacha_result.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "features/shop/draw/ui_page_common_gacha_box.hpp"
#include "features/shop/draw/ui_page_shop_main.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

COMPONENT(UIPageGacha_Result)

bool endPresentation(TQUIContentManager& pages) {
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 1);
    const bool isTutorial = AppTutorialManager::Instance()->NowStep() == AppTutorialManager::S0210_GACHA;
    return pages.PageOpen(isTutorial ? "RES_ID_UIPAGEGACHA_RESULTLIST" : UIPageShop_Main::RES_ID);
}

Routine UIPageGacha_Result::UIInit() {
    AppGNaviStaticParam::Instance()->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HIDE);
    co_return;
}

Routine UIPageGacha_Result::ShowUI() { return get<Tweener>()->PlayAndEndWait("WhiteIn"); }

bool UIPageGacha_Result::OnStateIdle_OtherPageOpenCheck() {
    const auto queue = ContentRoot->Stack().get<GetCreatureInfo>();
    if (!queue) return endPresentation(*ContentRoot);
    if (const auto got = queue->GetCurrentUnitData(); !std::exchange(_isPageChange, true) && got && got->charaInfo) {
        showFromBefore(*got);
        if (UIPageCommon_ServantDetail::openServantDetail_getResult(*ContentRoot, got, {.isPlayLvUpAnimation = true}))
            return true;
    }
    queue->SetNextUnit();
    return queue->GetCurrentUnitData() ? UIPageCommon_GachaBox::OpenMovie(*ContentRoot) : endPresentation(*ContentRoot);
}
