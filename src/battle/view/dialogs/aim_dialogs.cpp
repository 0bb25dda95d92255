// What lies at the page's edges while the player aims. The field between stays his to touch: the tap there is the
// stage's, and the battle's page closes these when the choice is over.
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/picture.hpp"
#include "ui/ui_animator_page_app_base.hpp"

using CaptureItem = API_battle_getBattleInfo::captureItemInfo;

/// Only a way back.
class UIPageMainGame_CrossfireDialog : public UIAnimatorPageAppBase {
protected:
    Routine UIInit() override { co_return; }
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btCancel") MGManager::Page<UIPageMainGame>()->CrossfireCancel();
    }
};

COMPONENT(UIPageMainGame_CrossfireDialog)

/// A kind of bottle, and how many are left.
class MGObject_HuntItem : public Component {
public:
    static void describe(Describe<MGObject_HuntItem> d) {
        d.field("_nameLabel", &MGObject_HuntItem::_nameLabel)
            .field("_countLabel", &MGObject_HuntItem::_countLabel)
            .field("_itemSprite", &MGObject_HuntItem::_itemSprite);
    }

    Ref<CaptureItem> ItemData;

    void SetItemData(Ref<CaptureItem> item) {
        ItemData = std::move(item);
        _nameLabel->setText(ItemData->ITEM_NAME);
        setCount(ItemData->COUNT);
        showPreloaded(*_itemSprite, itemIconResID(ItemData->FILE_PATH));
    }

    /// The cell's own count: the battle's stays as it is.
    int ItemCount() const { return _itemCount; }
    void DecrementItemCount() { setCount(_itemCount - 1); }

    /// From 1 in the middle to 0 a cell away from it: there the bottle is smaller and dull, and has no texts.
    void SetNearness(float nearness) {
        const float size = 0.8f + 0.2f * nearness, light = 0.65f + 0.35f * nearness;
        _itemSprite->object()->setScale({size, size, 1});
        _itemSprite->setColor({light, light, light, 1});
        for (auto& label : {_nameLabel, _countLabel}) label->setAlpha(nearness);
    }

private:
    void setCount(int count) {
        _itemCount = count;
        _countLabel->setText(WORD_LIST::MAIN_GAME_ITEM_COUNT + std::to_string(count));
    }

    Handle<UILabel> _nameLabel, _countLabel;
    Handle<UISprite> _itemSprite;
    int _itemCount = 0;
};

COMPONENT(MGObject_HuntItem)

/// The player's bottles in a strip. The one in the middle is thrown, and its chances stand over the opponent's units.
class UIPageMainGame_HuntDialog : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMainGame_HuntDialog> d) {
        using Self = UIPageMainGame_HuntDialog;
        d.field("_frame", &Self::_frame)
            .field("_noneText", &Self::_noneText)
            .field("_grid", &Self::_grid)
            .field("_scrollview", &Self::_scrollview)
            .field("_center", &Self::_center)
            .field("_btLeft", &Self::_btLeft)
            .field("_btRight", &Self::_btRight);
    }

    /// Only the bottles of which some are left keep their cells, and only several can be browsed.
    void UpdateItemList() {
        for (auto& cell : itemObjList)
            if (cell->ItemCount() < 1) cell->object()->destroy();
        std::erase_if(itemObjList, [](auto& cell) { return !cell; });
        _scrollview->setEnabled(count() > 1);
        for (auto& arrow : {_btLeft, _btRight}) arrow->object()->setActive(count() > 1);
        _frame->setActive(count() > 0);
        _noneText->setActive(count() == 0);
        _grid->reposition();
    }

protected:
    Routine UIInit() override {
        for (auto& item : MGManager::Battle().Record().captureItemInfo) {
            if (!item) continue;
            const Handle<Object> cell = MGManager::TemplateManager().make("RES_ID_MGOBJECT_HUNTITEM", *_grid->object());
            itemObjList.emplace_back(cell->get<MGObject_HuntItem>())->SetItemData(item);
        }
        UpdateItemList();
        co_await nextFrame();
        if (count() == 0) co_return;

        const auto last = ContentRoot->Stack().get<int>(LAST_KEY);
        const auto same =
            std::ranges::find_if(itemObjList, [&](auto& cell) { return last && cell->ItemData->ITEM_CODE == *last; });
        choose(same == itemObjList.end() ? 0 : int(same - itemObjList.begin()));
        _center->centerOn(itemObjList[_itemIndex]->object(), true);
        _center->centered.subscribe(this, [this] { DragItemObject(_center->centeredObject()); });
    }

    void UIUpdate() override {
        for (auto& cell : itemObjList) {
            const float away = std::abs(cell->object()->worldPosition().x - object()->worldPosition().x);
            cell->SetNearness(std::max(0.f, 1 - away / _grid->cell().x));
        }
    }

    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btCancel") MGManager::Page<UIPageMainGame>()->HuntCancel();
        if (button.name() == "btAllowRight") step(1);
        if (button.name() == "btAllowLeft") step(-1);
    }

private:
    /// The kind of bottle is remembered from turn to turn. When it is used up he begins with the plainest: where it
    /// was, a dearer one lies now.
    static constexpr const char* LAST_KEY = "huntItemCode";

    int count() const { return int(itemObjList.size()); }

    void step(int by) { _center->centerOn(itemObjList[(_itemIndex + by + count()) % count()]->object()); }

    void DragItemObject(Object* cell) {
        const auto found = std::ranges::find(itemObjList, cell, [](auto& item) { return item->object(); });
        const int index = int(found - itemObjList.begin());
        if (index == count() || index == _itemIndex) return;
        MGManager::PlaySound("RES_ID_SE_UI_WINDOW");
        choose(index);
    }

    void choose(int index) {
        _itemIndex = index;
        if (!MGManager::BattleInfo().HuntInputFlag()) return; // the time ran out, and it is about to close
        auto& item = *itemObjList[index]->ItemData;
        ContentRoot->Stack().set(LAST_KEY, item.ITEM_CODE);
        MGManager::TurnInputData()._huntItemID = item.ITEM_CODE;
        MGManager::Battle().View().CreateHuntRaitoText(item.ITEM_EASE_CAUGHT);
    }

    Handle<Object> _frame, _noneText;
    Handle<UIScrollView> _scrollview;
    Handle<UIGrid> _grid;
    Handle<UICenterOnChild> _center;
    Handle<UIButton> _btLeft, _btRight;
    std::vector<Handle<MGObject_HuntItem>> itemObjList;
    int _itemIndex = 0;
};

COMPONENT(UIPageMainGame_HuntDialog)
