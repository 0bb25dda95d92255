#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/common.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// One step on the way to a unit: what to get, and where. It is as high as its lines, from its object's place down.
class UICommonObject_UnitSearchCell : public AppCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UICOMMONOBJECT_UNITSEARCHCELL";
    static void describe(Describe<UICommonObject_UnitSearchCell>);

    /// Step 1 is the first to take.
    void SetValue(const API_common::obtainMeansInfo&, int number);

private:
    Handle<UISprite> _background, _stepSprite;
    Handle<UILabel> _titleLabel, _infoTitleLabel, _infoLabel;
    Handle<Object> _arrow;
};

/// The ways to get a unit, the goal on top, and a button to lock on to it.
class UIPageCommon_UnitSearch : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_UNITSEARCH";

    struct Sender : SenderBase {
        Ref<API_common::charaInfo> TargetCharaInfo;
        std::function<void(int lockFlg)> UpdateCallback;
    };

    static void describe(Describe<UIPageCommon_UnitSearch>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    Routine toggle();
    void drawLockonButton();

    Handle<UIScrollView> _scrollView;
    Handle<UITable> _table;
    Handle<Object> _emptyView;
    Handle<UISprite> _lockSprite;
    Handle<UILabel> _lockLabel;

    Ref<Sender> _sender;
    engine::Running _toggling;
};
