#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/drag_drop_item.hpp"
#include "engine/ui/sprite.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "views/units/character_thumbnail_info.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

/// Beside a thumbnail: a panel or a place on the bench, from which its unit can be dragged to another.
class UIObject_StageMakerPlace : public engine::UIDragDropItem {
public:
    static void describe(Describe<UIObject_StageMakerPlace> d) {
        d.field("_position", &UIObject_StageMakerPlace::Position)
            .field("_blocked", &UIObject_StageMakerPlace::_blocked);
    }

    int Position = 0;
    /// Its unit was let go over this position.
    Subject<int> dropped;

    /// One that isn't usable takes no drop.
    void Show(Ref<CharacterThumbnailInfo> unit, bool isUsable) {
        auto& thumbnail = *get<UICommonObject_CharacterThumbnail>();
        setEnabled(bool(unit));
        thumbnail.CharacterInfo(std::move(unit));
        thumbnail.ColliderEnabled(isUsable);
        if (_blocked) _blocked->setActive(!isUsable);
    }

private:
    void onPress(bool down) override {
        if (down) TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
    }
    void onDragDropStart() override { AppSound::PlaySE(AppSound::SEID::DIALOG_OPEN); }
    void onDragDropRelease(Object* surface) override {
        if (auto* place = surface ? surface->get<UIObject_StageMakerPlace>() : nullptr) _target = place->Position;
    }
    void onDragDropEnd() override {
        if (const auto target = std::exchange(_target, {})) dropped.next(*target);
    }

    Handle<Object> _blocked; ///< only the bench has such a mark
    std::optional<int> _target;
};

COMPONENT(UIObject_StageMakerPlace)

/// Step 4: who stands where, as the challenger will see it, and who waits.
class UIPageStageMaker_CreateElection : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateElection() : UIPageStageMaker_CreateBase(STEP4) {}

private:
    static constexpr int PANELS = 9, MIDDLE_PANEL = 4;

    std::map<int, int>& election() const { return _stageInfo->Election; }
    int GetFieldElectionCount() const { return int(std::distance(election().lower_bound(0), election().end())); }

    Routine InitStep() override {
        if (!isPlaced()) placeAnew();
        RefreshSubstituteUnitCellList();
        for (auto* place : object()->all<UIObject_StageMakerPlace>())
            place->dropped.subscribe(this, [this, from = place->Position](int to) { move(from, to); });
        show();
        co_return;
    }

    /// Has each unit a place that this page has too?
    bool isPlaced() const {
        return election().size() == _stageInfo->UnitIdList.size() && GetFieldElectionCount() > 0 &&
               election().rbegin()->first < PANELS;
    }

    /// The first in the middle, the others on the bench.
    void placeAnew() {
        election().clear();
        for (int count = 0; int code : _stageInfo->UnitIdList) election()[count++ ? 1 - count : MIDDLE_PANEL] = code;
    }

    /// Somebody must stay on the field.
    bool CheckFieldElectonMove(int from, int to) const {
        return from < 0 || to >= 0 || election().contains(to) || GetFieldElectionCount() > 1;
    }

    void move(int from, int to) {
        if (!CheckFieldElectonMove(from, to)) return;
        auto moved = election().extract(from), other = election().extract(to);
        if (other) election()[from] = other.mapped();
        election()[to] = moved.mapped();
        RefreshSubstituteUnitCellList();
        AppSound::PlaySE(AppSound::SEID::SELECT);
        show();
    }

    /// Closes the gaps of the bench.
    void RefreshSubstituteUnitCellList() {
        std::map<int, int> packed(election().lower_bound(0), election().end());
        int place = 0;
        for (auto unit = election().rbegin(); unit != election().rend(); ++unit)
            if (unit->first < 0) packed[--place] = unit->second;
        election() = std::move(packed);
    }

    Ref<CharacterThumbnailInfo> unitAt(int position) const {
        if (const auto placed = election().find(position); placed != election().end())
            for (auto& unit : *_stageInfo->UnitInfo)
                if (unit->ITEM_CODE == placed->second)
                    return CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*unit);
        return nullptr;
    }

    /// The bench has room for all but one.
    void show() {
        for (auto* place : object()->all<UIObject_StageMakerPlace>())
            place->Show(unitAt(place->Position), -place->Position < int(election().size()));
    }

    std::string objection() const override {
        return GetFieldElectionCount() == 0 ? WORD_LIST::STAGE_MAKER_SETTING_FAILURE_MESSAGE : "";
    }
};

COMPONENT(UIPageStageMaker_CreateElection)
