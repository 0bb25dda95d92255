/*
 * Shows the presents still to come, one row each, and after them the supplies of the player's
 * present grade. The page gets its data from the Sender and loads two templates, one for a row and
 * one for a good's cell. Each row then builds its own goods in SetUp. To pass through the same
 * code, suppliesOf turns a grade's supplies into a present record.
 */
#include "core/records/readings.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/home/home_senders.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "views/goods/ui_object_mypage_grade_view.hpp"
#include "views/goods/ui_object_mypage_present_cell.hpp"

using Present = API_user_mainPage::presentInfo;

/// A present that is still to come, with its goods in a row.
class UIObject_TomorrowPresentCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_TomorrowPresentCell> d) {
        using Cell = UIObject_TomorrowPresentCell;
        d.field("_grid", &Cell::_grid).field("_title", &Cell::_title).field("_countLabel", &Cell::_countLabel);
    }

    // Meant for a freshly made row: it adds cells to the grid and takes none away, so a second
    // call would append to the first one's goods.
    void SetUp(const Present& present, const engine::Template& goodsCell) {
        _title->setText(present.PRESENT_TITLE);
        // A count of 0 or less leaves the label empty, so that no "0" is shown.
        _countLabel->setText(
            present.PRESENT_REMAIN_COUNT > 0 ? formatText(WORD_LIST::PRESENT_COUNT, present.PRESENT_REMAIN_COUNT) : "");
        for (auto& item : present.PRESENT_ITEM_LIST) {
            Object* cell = CreateWork(goodsCell, *_grid->object());
            cell->setScale({0.75f, 0.75f, 0.75f});
            cell->get<UIObject_MypagePresentCell>()->SetCellInfo(*item);
        }
        // Comes after the loop, when the grid holds the cells it has to place.
        _grid->reposition();
    }

private:
    // Holds the goods within this row; the page has a grid of its own that holds the rows.
    Handle<UIGrid> _grid;
    Handle<UILabel> _title, _countLabel;
};
COMPONENT(UIObject_TomorrowPresentCell)

/// What he can fetch from the next 10:00 on.
class UIPageMyPage_TomorrowPresent : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMyPage_TomorrowPresent_Sender;

    static void describe(Describe<UIPageMyPage_TomorrowPresent> d) {
        d.field("_grid", &UIPageMyPage_TomorrowPresent::_grid)
            .field("_charaText", &UIPageMyPage_TomorrowPresent::_charaText);
    }

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Handle<UIGrid> _grid;
    Handle<UILabel> _charaText;
};
COMPONENT(UIPageMyPage_TomorrowPresent)

/// The supplies of a grade, as if they were a present.
static Ref<Present> suppliesOf(const API_common::deliveryRankInfo& rank) {
    // A new record, so the grade's own data isn't touched. It gets a title and goods but no
    // REG_ID, since it is made just to be shown.
    auto present = std::make_shared<Present>();
    present->PRESENT_TITLE = WORD_LIST::DELIVERY_NAME;
    for (auto& supply : rank.deliveryItemList) {
        auto& item = present->PRESENT_ITEM_LIST.add();
        item.ITEM_NAME = supply->ITEM_NAME;
        item.FILE_PATH = supply->FILE_PATH;
        // The amount of a supply is called COUNT in a present, which is where the goods cell's
        // data has it.
        item.COUNT = supply->AMOUNT;
    }
    return present;
}

Routine UIPageMyPage_TomorrowPresent::UIInit() {
    constexpr const char* row = "RES_ID_UIOBJECT_TOMORROWPRESENTCELL";
    const auto sender = NeedSenderObject<Sender>();
    // Both templates are requested before the one wait, as the rows need the goods' template as
    // soon as they are set up.
    Loader().Request(row);
    Loader().Request(UIObject_MypagePresentCell::RES_ID);
    co_await Loader().LoadWait();

    // A copy of the list: the row for the supplies is added to it, and the Sender's own list stays
    // as it was.
    auto presents = sender->presentList.items();
    // An index below 0 means that no grade is the current one, and there is no row for supplies.
    // Two presents and a grade make three rows, the supplies last.
    if (const int grade = currentRankIndex(sender->deliveryInfo); grade >= 0)
        presents.push_back(suppliesOf(*sender->deliveryInfo->deliveryRankList[grade]));
    for (auto& present : presents)
        CreateWork(*Loader().Get(row), *_grid->object())
            ->get<UIObject_TomorrowPresentCell>()
            ->SetUp(*present, *Loader().Get(UIObject_MypagePresentCell::RES_ID));
    _grid->reposition();
    _charaText->setText(withLineBreaks(sender->presentText));
}

void UIPageMyPage_TomorrowPresent::UIButtonClicked(UIButton& button) {
    if (button.name() == "btBack") Close();
    // The page stays open beneath the notice.
    if (button.name() == "btInfo")
        run(notice(this, WORD_LIST::NEXT_PRESENT_UI_MAIN_TIPS_TITLE, WORD_LIST::NEXT_PRESENT_UI_MAIN_TIPS_MSG));
}
