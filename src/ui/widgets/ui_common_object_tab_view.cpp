#include "ui/widgets/ui_common_object_tab_view.hpp"
#include "app/app_click_sounds.hpp"
#include "engine/ui/button.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/sprite_pair.hpp"
#include <optional>

COMPONENT(UICommonObject_TabView)

namespace {

/// How a tab looks in one of its two states.
struct Look {
    Look(const SpritePair* given, int depth) : depth(depth) {
        if (given) picture = *given;
    }
    std::optional<SpritePair> picture;
    int depth;
};

void show(const UICommonObject_TabView::TabPair& tab, bool active, const Look& look) {
    for (auto& part : {tab.tabObject, tab.objSelected})
        if (part) part->setActive(active);
    if (look.picture) {
        look.picture->SetSprite(*tab.tabButtonSprite);
        tab.tabButton->setNormalSprite(look.picture->SpriteName);
    }
    tab.tabButtonSprite->setDepth(look.depth);
}

} // namespace

void UICommonObject_TabView::describe(Describe<UICommonObject_TabView> d) {
    d.field("tabPairList", &UICommonObject_TabView::tabPairList);
}

void UICommonObject_TabView::TabPair::describe(Describe<TabPair> d) {
    d.field("tabButton", &TabPair::tabButton)
        .field("tabButtonSprite", &TabPair::tabButtonSprite)
        .field("objSelected", &TabPair::objSelected)
        .field("tabObject", &TabPair::tabObject);
}

void UICommonObject_TabView::StartTabManagement(const SpritePair* enableSprite, const SpritePair* disableSprite,
                                                int enableDepth, int disableStartDepth) {
    _managing.end();
    for (int k = 0; k < std::ssize(tabPairList); ++k) {
        tabPairList[k].tabButton->clicked.subscribe(&_managing, [this, k] {
            if (tabPairList[k].IsActiveTab())
                AppClickSounds::KeepSilent();
            else
                TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
            activate(tabPairList[k]);
        });
        const Look on(enableSprite, enableDepth), off(disableSprite, disableStartDepth - k);
        tabPairList[k].OnChangeActiveTab().subscribe(
            &_managing, [this, k, on, off](bool active) { show(tabPairList[k], active, active ? on : off); });
    }
    if (!tabPairList.empty()) engine::afterFrames(1).subscribe(&_managing, [this] { activate(tabPairList.front()); });
}

void UICommonObject_TabView::activate(TabPair& chosen) {
    for (auto& tab : tabPairList)
        if (&tab != &chosen) tab.IsActiveTab(false);
    chosen.IsActiveTab(true);
}
