#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/event_listener.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/parsed_data_servant.hpp"
#include "views/units/sort/ui_page_formation_set_unit_sort.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"

using Unit = ParsedData_ServantUniq;

/// A unit, and how many more of it can be picked. A long press shows all about it.
class UIObject_StageMakerUnitCell : public ListCell<Unit> {
    void Show(Unit& unit) override {
        icon().SetUpServantCount(Item());
        icon().setButtonActive(unit.LAYOUT_COUNT() > 0);
    }

    void onStart() override;

    UIObjectCommon_ServantIcon& icon() const { return *object()->below<UIObjectCommon_ServantIcon>(); }
};

COMPONENT(UIObject_StageMakerUnitCell)

/// Step 3: who fights on the stage. While it is open, each pick lowers its unit's count.
class UIPageStageMaker_CreateUnitSelect : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateUnitSelect() : UIPageStageMaker_CreateBase(STEP3) {}
    static void describe(Describe<UIPageStageMaker_CreateUnitSelect> d) {
        d.field("_list", &UIPageStageMaker_CreateUnitSelect::_list)
            .field("_tray", &UIPageStageMaker_CreateUnitSelect::_tray);
    }

    void openDetail(Ref<Unit> unit) {
        if (!unit || !IsTouchEnable()) return;
        TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
        UIPageCommon_ServantDetail::openServantDetail(
            *ContentRoot, unit, {.eventLevelup = [=, this] { showLook(*unit); }, .isOptionUIEnabled = false});
    }

private:
    Routine InitStep() override {
        // Of records of its own, so that the stage's keep their counts whichever way the page is left.
        std::vector<Ref<API_common::charaInfo>> newest(_stageInfo->UnitInfo->begin(), _stageInfo->UnitInfo->end());
        std::ranges::stable_sort(newest, std::greater(), [](auto& record) { return record->GET_TIME; });
        for (auto& record : newest)
            _servantData.add(std::make_shared<Unit>(std::make_shared<API_common::charaInfo>(*record)));

        // Copies that he no longer has are dropped: the stage couldn't be saved with them.
        for (int code : _stageInfo->UnitIdList)
            for (auto& unit : _servantData)
                if (unit->Code() == code) pick(unit);
        _list->Show(_servantData);
        showPicks();
        co_await _list->Shown();
    }

    void StepButtonClicked(UIButton& button) override {
        if (button.name() == "SortButton") return (void)run(sort());
        if (auto unit = itemOf<Unit>(button)) pick(unit);
        const auto slots = _tray->all<UICommonObject_CharacterThumbnail>();
        const std::size_t slot =
            std::ranges::find(slots, button.get<UICommonObject_CharacterThumbnail>()) - slots.begin();
        if (slot < _selectCharaData.size()) {
            const auto unit = _selectCharaData[slot];
            unit->IncrementLimitCount();
            _selectCharaData.erase(std::ranges::find(_selectCharaData, unit));
        }
        showPicks();
    }

    void pick(const Ref<Unit>& unit) {
        if (_selectCharaData.size() == CreateStageInfo::MAX_SELECT_CHARA || unit->LAYOUT_COUNT() < 1) return;
        unit->DerementLimitCount();
        _selectCharaData.push_back(unit);
    }

    void showPicks() {
        std::size_t next = 0;
        for (auto* slot : _tray->all<UICommonObject_CharacterThumbnail>()) {
            slot->object()->setActive(next < _selectCharaData.size());
            if (next < _selectCharaData.size()) slot->CharacterInfo(_selectCharaData[next++]->ThumbnailInfo);
        }
        _list->Refresh();
    }

    /// It wears another skin now: here, and in the steps that follow.
    void showLook(const Unit& unit) {
        for (auto& record : *_stageInfo->UnitInfo) {
            if (record->ITEM_CODE != unit.Code()) continue;
            const int copies = record->LAYOUT_COUNT;
            *record = *unit.ChrInfo();
            record->LAYOUT_COUNT = copies;
        }
        showPicks();
    }

    Routine sort() {
        if (co_await chooseSort(this, _sortInfo)) _list->Show(GetSortCreatureList(_sortInfo, _servantData));
    }

    /// Other picks must be placed anew.
    void store() override {
        std::vector<int> codes;
        for (auto& unit : _selectCharaData) codes.push_back(unit->Code());
        if (std::exchange(_stageInfo->UnitIdList, codes) != codes) _stageInfo->Election.clear();
    }

    std::string objection() const override {
        return _selectCharaData.empty() ? WORD_LIST::STAGE_MAKER_UNIT_SELECT_CAUTION : "";
    }

    Handle<UIListView> _list;
    Handle<Object> _tray;
    List<Unit> _servantData;
    SortInfo _sortInfo;
    std::vector<Ref<Unit>> _selectCharaData; ///< one for each copy
};

COMPONENT(UIPageStageMaker_CreateUnitSelect)

void UIObject_StageMakerUnitCell::onStart() {
    icon().ObjThumbnail()->getOrAdd<UIEventListener>()->longPress.subscribe(
        this, [this] { object()->above<UIPageStageMaker_CreateUnitSelect>()->openDetail(Item()); });
}
