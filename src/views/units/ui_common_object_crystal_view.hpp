// Nothing uses it yet.
#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/units/crystal_info.hpp"

/// A crystal, and how many the player has. In a page: `NAME 24,200 crystal`.
class UICommonObject_CrystalCell : public AppCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_CrystalCell>);

    ReactiveProperty<Ref<::CrystalInfo>> CrystalInfo;

protected:
    void onStart() override;

private:
    Handle<UISprite> _crystalSprite;
    Handle<UILabel> _countLabel;
    Scope _picture{this};
};

/// A row of crystals: as many of the list as it has cells.
class UICommonObject_CrystalView : public AppCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_CrystalView>);

    ReactiveProperty<std::vector<Ref<CrystalInfo>>> CrystalInfoList;

protected:
    void onStart() override;

private:
    std::vector<Handle<UICommonObject_CrystalCell>> _cells;
};
