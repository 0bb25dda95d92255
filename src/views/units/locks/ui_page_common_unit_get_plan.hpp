#pragma once
#include "core/records/chara.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class ParsedData_ServantUniq;
class UICommonObject_OnOffButton;
class UICommonObject_PlaneThumbnail;
class UIListView;

/// One day of the schedule. It is as high as its lines, from its object's place down.
class UICommonObject_UnitGetPlanCell : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UICOMMONOBJECT_UNITGETPLANCELL";
    static void describe(Describe<UICommonObject_UnitGetPlanCell>);

    void SetValue(int day, const std::string& text);

private:
    Handle<UISprite> _background;
    Handle<UILabel> _dateLabel, _infoLabel;
};

/// When and where the units can be got that the player has locked on to, and those units. It needs no sender.
class UIPageCommon_UnitGetPlan : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_UNITGETPLAN";
    static void describe(Describe<UIPageCommon_UnitGetPlan>);

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    using Unit = Ref<ParsedData_ServantUniq>;

    Routine reload();
    Routine releaseAll();
    bool openServantDetail(const Unit&, bool isOptionUIEnabled);
    void showLockList();
    void makeFilters();
    void focus(int itemCode);
    void buildPlan();
    void showView(bool plan);

    Handle<Object> _planView, _lockListView, _noDataView, _loadingView, _filterRule;
    Handle<UICommonObject_OnOffButton> _planTab, _lockListTab;
    Handle<UIScrollView> _scrollView;
    Handle<UITable> _table;
    Handle<UIGrid> _filterGrid;
    Handle<UIButton> btShowAll, btAllClear;
    Handle<UIListView> _lockList;
    Handle<UILabel> _lockCountLabel;

    Ref<API_chara_getObtainPlan::result> _plan;
    List<ParsedData_ServantUniq> _units;
    std::vector<Handle<UICommonObject_PlaneThumbnail>> _filters;
    int _focused = 0; ///< the code of the one unit whose schedule is shown; 0: all are
    engine::Running _busy;
};
