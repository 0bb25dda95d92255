// The steps that are mostly rows of buttons: the field, its items, and how the opponent thinks.
#include "core/records/unit.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/wrap_content.hpp"
#include "features/maker/wizard/choices.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/question.hpp"
#include "ui/picture.hpp"
#include <algorithm>

/// A place in which the battle can be fought.
class UIObject_StageMakerFieldCell : public Component {
public:
    static void describe(Describe<UIObject_StageMakerFieldCell> d) {
        using Self = UIObject_StageMakerFieldCell;
        d.field("_fieldSprite", &Self::FieldSprite)
            .field("_limitedSprite", &Self::_limitedSprite)
            .field("_frame", &Self::_frame);
    }

    int BackGroundCode = 0;
    Handle<UISprite> FieldSprite;

    void SetButtonEnable(bool isChosen) { _frame->setActive(isChosen); }
    void SetLimitedFlg(bool isLimited) { _limitedSprite->setActive(isLimited); }

private:
    Handle<Object> _limitedSprite, _frame;
};

COMPONENT(UIObject_StageMakerFieldCell)

/// Step 1: the place, its effect and the turn limit. It fetches the player's units for the later steps.
class UIPageStageMaker_CreateField : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateField() : UIPageStageMaker_CreateBase(STEP1) {}
    static void describe(Describe<UIPageStageMaker_CreateField> d) {
        d.field("_backGroundRoot", &UIPageStageMaker_CreateField::_backGroundRoot);
    }

private:
    static constexpr const char* RES_ID_UIOBJECT_STAGEMAKERFIELDCELL = "RES_ID_UIOBJECT_STAGEMAKERFIELDCELL";
    static std::string thumbOf(const API_maker_getEditInfo::backgroundInfo& back) {
        return "RES_ID_I" + back.FILE_PATH + "_THUMB";
    }

    Routine InitStep() override {
        auto& backs = _stageInfo->EditInfo->backgroundList;
        Loader().Request(RES_ID_UIOBJECT_STAGEMAKERFIELDCELL);
        for (auto& back : backs) Loader().Request<SpritePair>(thumbOf(*back));
        if (!_stageInfo->UnitInfo) _stageInfo->UnitInfo = co_await fetchUnits();
        co_await Loader().LoadWait();

        for (auto& back : backs) {
            Object* made = CreateWork(*Loader().Get(RES_ID_UIOBJECT_STAGEMAKERFIELDCELL), *_backGroundRoot->object());
            auto& cell = *made->get<UIObject_StageMakerFieldCell>();
            cell.BackGroundCode = back->BACKGROUND_CODE;
            cell.SetLimitedFlg(back->LIMITED_FLG > 0);
            if (auto thumb = Loader().Get<SpritePair>(thumbOf(*back))) thumb->SetSprite(*cell.FieldSprite);
        }
        _backGroundRoot->reposition();
        co_await nextFrame();
        const auto cells = object()->all<UIObject_StageMakerFieldCell>();
        const auto chosen =
            std::ranges::find(cells, _stageInfo->BackGroudId, &UIObject_StageMakerFieldCell::BackGroundCode);
        center().centered.subscribe(this, [this] { chooseCentred(); });
        center().centerOn((chosen == cells.end() ? cells.front() : *chosen)->object(), true);
    }

    static Task<List<API_common::charaInfo>> fetchUnits() {
        const auto setting = co_await readSetting<API_unit_getListSetting::result>(
            {{"param_div", API_unit_getListSetting::MakersUnits}});
        co_return co_await readPages(
            setting, &API_unit_getList::result::aryCharaInfo,
            {{"item_gp", API_unit_getList::Units}, {"param_div", API_unit_getListSetting::MakersUnits}});
    }

    UICenterOnChild& center() const { return *_backGroundRoot->get<UICenterOnChild>(); }

    void chooseCentred() {
        const auto* chosen = center().centeredObject()->get<UIObject_StageMakerFieldCell>();
        _stageInfo->BackGroudId = chosen->BackGroundCode;
        for (auto* cell : object()->all<UIObject_StageMakerFieldCell>()) cell->SetButtonEnable(cell == chosen);
    }

    void StepButtonClicked(UIButton& button) override {
        if (auto* cell = button.get<UIObject_StageMakerFieldCell>()) center().centerOn(cell->object());
    }

    Routine goBack() override {
        if (co_await question(this, WORD_LIST::STAGE_MAKER_CREATE_CAUTION)) co_await leaveFor(this, MAKER::TOP);
    }

    Handle<UIWrapContent> _backGroundRoot;
};

COMPONENT(UIPageStageMaker_CreateField)

/// Step 2: how often items fall, and which.
class UIPageStageMaker_CreateItemSelect : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateItemSelect() : UIPageStageMaker_CreateBase(STEP2) {}
    static void describe(Describe<UIPageStageMaker_CreateItemSelect> d) {
        using Self = UIPageStageMaker_CreateItemSelect;
        d.field("_itemRoot", &Self::_itemRoot).field("_panelList", &Self::_panelList);
    }

private:
    static constexpr const char* RES_ID_UIOBJECT_STAGEMAKERITEM = "RES_ID_UIOBJECT_STAGEMAKERITEM";
    static std::string iconOf(const API_maker_getEditInfo::fieldDropItemInfo& item) {
        return itemIconResID(item.FILE_PATH);
    }

    /// The page's slots have the items' words. Those that are left over go.
    Routine InitStep() override {
        auto& offered = _stageInfo->EditInfo->fieldDropItemList;
        Loader().Request(RES_ID_UIOBJECT_STAGEMAKERITEM);
        for (auto& item : offered) Loader().Request<SpritePair>(iconOf(*item));
        co_await Loader().LoadWait();

        for (auto& item : offered) {
            Object* made = CreateWork(*Loader().Get(RES_ID_UIOBJECT_STAGEMAKERITEM), *_itemRoot->object());
            auto& icon = *made->get<UIObject_StageMakerItem>();
            icon.ItemCode = item->ITEM_CODE;
            if (auto picture = Loader().Get<SpritePair>(iconOf(*item))) picture->SetSprite(icon.ItemSprite());
        }
        _itemRoot->reposition();
        for (auto slot = offered.size(); slot < _panelList.size(); ++slot) _panelList[slot]->object()->setActive(false);
        UIObject_StageMakerItem::CheckCodes(*object(), _stageInfo->ItemIdList);
    }

    void StepButtonClicked(UIButton& button) override {
        if (auto* item = button.get<UIObject_StageMakerItem>()) item->setCheck(!item->IsCheck());
    }

    void store() override { _stageInfo->ItemIdList = UIObject_StageMakerItem::CheckedCodes(*object()); }

    std::string objection() const override {
        const bool lacksItems = _stageInfo->ItemPercent > 0 && _stageInfo->ItemIdList.empty();
        return lacksItems ? WORD_LIST::STAGE_MAKER_ITEM_SELECT_CAUTION : "";
    }

    Handle<UIGrid> _itemRoot;
    std::vector<Handle<UISprite>> _panelList;
};

COMPONENT(UIPageStageMaker_CreateItemSelect)

/// Step 5: what the opponent cares for, how far it looks ahead, and its guardian.
class UIPageStageMaker_CreateAISelect : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateAISelect() : UIPageStageMaker_CreateBase(STEP5) {}
};

COMPONENT(UIPageStageMaker_CreateAISelect)
