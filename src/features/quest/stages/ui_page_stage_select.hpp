#pragma once
#include "core/records/quest.hpp"
#include "core/widgets.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "ui/ui_page_app_base.hpp"

class FlyingList;
class SelectStageInfo;
class UIObject_QuestCell;
struct SelectQuestInfo;

/// A map's stages. The map's card flies from the strip below to the head of this page, and back when it closes.
class UIPageStageSelect : public UIPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGESTAGESELECT";

    struct Sender : SenderBase {
        Handle<UIObject_QuestCell> SelectQuestCell;
        MapGroup Group = MapGroup::Expeditions;
        List<API_common::talkInfo> Talks; ///< still to be told, before this map's own
    };

    static void describe(Describe<UIPageStageSelect>);

private:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    Routine ShowUI() override;
    Routine CloseUI() override;
    void UIOnDelete() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

    Task<Ref<API_quest_getStageList::result>> fetchStages();
    void flyCard(Vec3 position, Vec3 scale, float time);
    Routine QuestStart(Ref<SelectStageInfo>);
    Routine startLesson(Ref<SelectStageInfo>);

    Handle<Object> _webviewButtonObject, _emptyLabel;
    Handle<FlyingList> _stageListView;
    Handle<UIObject_QuestCell> _questCell, _tappedCell;
    Handle<UITexture> _backgroundTexture;
    Handle<UILabel> _mapLabel;

    Ref<SelectQuestInfo> _map;
    MapGroup _group{};
    List<SelectStageInfo> _stages;
    List<API_common::talkInfo> _tipsTalkList;
    SeenMark<GoodsChanged> _goods;
    bool _isCostOver = false;
    engine::Running _starting;
};
