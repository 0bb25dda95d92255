// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

struct SpritePair;

/// Tabs of which one is active, each a button and the content that it shows.
class UICommonObject_TabView : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_TabView>);

    class TabPair {
    public:
        static void describe(Describe<TabPair>);

        Handle<UIButton> tabButton;
        Handle<UISprite> tabButtonSprite;
        Handle<Object> objSelected; ///< the mark of the active one
        Handle<Object> tabObject;   ///< its content

        bool IsActiveTab() const { return isActiveTab->get(); }
        void IsActiveTab(bool active) { *isActiveTab = active; }
        const Observable<bool>& OnChangeActiveTab() const { return *isActiveTab; }

    private:
        std::unique_ptr<ReactiveProperty<bool>> isActiveTab = std::make_unique<ReactiveProperty<bool>>(true);
    };
    std::vector<TabPair> tabPairList;

    /// From now on the buttons choose. For one frame all tabs are active, so that their contents start; then the first.
    /// The active one lies at `enableDepth`, each other one a step below its left neighbour. Without a picture for a
    /// state, buttons keep theirs.
    void StartTabManagement(const SpritePair* enableSprite, const SpritePair* disableSprite, int enableDepth,
                            int disableStartDepth);

private:
    void activate(TabPair&);

    Scope _managing{this};
};
