/*
 * Builds a table with one row for each grade and scrolls it to the player's own. The page takes
 * the grades from its Sender, loads the row template, and lets each cell fill itself from one
 * grade record. Scrolling comes last, because it needs the placed rows and a view that has
 * started. The two buttons of the page close it or lead to the premium offer.
 */
#include "core/records/readings.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "features/home/doors/home_grade.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "ui/picture.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/goods/ui_object_mypage_grade_view.hpp"

/// A grade: the stars that it needs, and as many of its supplies as there are places for.
class UIObject_SuppliedProductCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_SuppliedProductCell> d) {
        using Cell = UIObject_SuppliedProductCell;
        d.field("_labelGlade", &Cell::_labelGlade)
            .field("_labelNeedStar", &Cell::_labelNeedStar)
            .field("_labelItemList", &Cell::_labelItemList)
            .field("_sprItemList", &Cell::_sprItemList)
            .field("_sprCurrent", &Cell::_sprCurrent);
    }

    void SetSuppliedProductCell(const API_common::deliveryRankInfo& rank) {
        _labelGlade->setText(rank.RANK_NAME);
        _labelNeedStar->setText(std::to_string(rank.REQUIRE_POINT));
        _sprCurrent->setActive(rank.CURRENT_FLG > 0);
        // Stops at the shorter of the two lists: 5 supplies and 3 places show the first 3. With 2
        // supplies the third place isn't written and keeps what the template has there.
        for (std::size_t i = 0; i < std::min(rank.deliveryItemList.size(), _labelItemList.size()); ++i) {
            const auto& item = *rank.deliveryItemList[i];
            _labelItemList[i]->setText(item.ITEM_NAME + " ×" + std::to_string(item.AMOUNT));
            showPicture(*_sprItemList[i], itemIconResID(item.FILE_PATH));
        }
    }

private:
    Handle<UILabel> _labelGlade, _labelNeedStar;
    // The two lists run in step: label i and sprite i belong to one supply. The loop checks the
    // length of this one alone, so there must be at least as many sprites as labels.
    std::vector<Handle<UILabel>> _labelItemList;
    std::vector<Handle<UISprite>> _sprItemList;
    Handle<Object> _sprCurrent;
};
COMPONENT(UIObject_SuppliedProductCell)

/// The table of all grades, scrolled to his own.
class UIPageMypageDialog_SuppliedProductInfo : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypageDialog_SuppliedProductInfo_Sender;

    static void describe(Describe<UIPageMypageDialog_SuppliedProductInfo> d) {
        using Dialog = UIPageMypageDialog_SuppliedProductInfo;
        d.field("_labelCurrentGrade", &Dialog::_labelCurrentGrade)
            .field("_labelCharaText", &Dialog::_labelCharaText)
            .field("_scrollPanel", &Dialog::_scrollPanel)
            .field("_cellRoot", &Dialog::_cellRoot)
            .field("_banner", &Dialog::_banner);
    }

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "CloseButton") Close();
        if (button.name() == "Sprite_banner") openPremium(*ContentRoot, 0, true);
    }

private:
    Handle<UILabel> _labelCurrentGrade, _labelCharaText;
    Handle<UIScrollView> _scrollPanel;
    Handle<UIGrid> _cellRoot;
    Handle<UISprite> _banner;
};
COMPONENT(UIPageMypageDialog_SuppliedProductInfo)

Routine UIPageMypageDialog_SuppliedProductInfo::UIInit() {
    constexpr const char* row = "RES_ID_UIOBJECT_SUPPLIEDPRODUCTCELL";
    const auto info = NeedSenderObject<Sender>()->DeliveryInfo;
    // Without grade data the page opens with the texts of its template and an empty table.
    if (!info) co_return;
    // An empty text or banner path from the server leaves in place what the template shows.
    if (!info->informationText.empty()) _labelCharaText->setText(withLineBreaks(info->informationText));
    if (!info->deliveryBannerFilePath.empty()) showPicture(*_banner, "RES_ID_" + info->deliveryBannerFilePath);

    Loader().Request(row);
    co_await Loader().LoadWait();
    // The rows are made in the list's order, so a grade's index is also the number of its row. The
    // scrolling below counts on that.
    for (auto& rank : info->deliveryRankList)
        CreateWork(*Loader().Get(row), *_cellRoot->object())
            ->get<UIObject_SuppliedProductCell>()
            ->SetSuppliedProductCell(*rank);
    _cellRoot->reposition();
    co_await nextFrame(); // the view has started, and knows its length

    const int current = currentRankIndex(info);
    // Done before the check, so the table starts from its top even when no grade is the current
    // one.
    _scrollPanel->resetPosition();
    // With no current grade the label for it isn't written either.
    if (current < 0) co_return;
    _labelCurrentGrade->setText(info->deliveryRankList[current]->RANK_NAME);
    // With rows 120 high, index 4 moves the table by 360, which puts row 3 at the top and his own
    // beneath it. Index 1 moves nothing.
    _scrollPanel->moveBy({0, (current - 1) * _cellRoot->cell().y}); // the one before it stays in sight
    // Index 0 asks for -120, which is beyond the top, and the last grades may ask for more than
    // the table's length. This call has to follow the move to bring the table back within its
    // bounds.
    _scrollPanel->restrict();
}
