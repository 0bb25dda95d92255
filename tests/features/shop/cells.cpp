#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/draw/obtained_cells.hpp"
#include "features/shop/exchange/plain_cells.hpp"
#include "shopper.hpp"
#include "support/current_pages.hpp"

// The views to which no button leads.

struct Cells : Shopper {
    template <class Cell> Cell& put(const std::string& name, float y) {
        const auto text = engine::files::read(BUILD_DIR "/content/resources/templates/" + name + ".tpl");
        Object* cell = engine::Template(text, name).make(*sheet);
        cell->setPosition({0, y, 0});
        return *cell->get<Cell>();
    }
    Handle<Object> sheet;
};

TEST_F(Cells, EachShowsItsRecord) {
    ASSERT_TRUE(player.goesHome());
    auto sender = std::make_shared<UIPageGem_Sender>();
    auto& bought = *(sender->executeResult.buyItemInfo = std::make_shared<API_shop_execute::buyItemInfo>());
    bought.FILE_PATH = "ticket-draw", bought.BEFORE_AMOUNT = 3, bought.AMOUNT = 8;
    ASSERT_TRUE(currentPages().PageOpenOverFrame("RES_ID_UIPAGEGEM_RESULT", {.sender = sender}));
    ASSERT_TRUE(player.waitsFor("UIPageGem_Result"));
    EXPECT_EQ(player.text("_label"), "所持数 3 ▶ 8");

    sheet = currentPages().CurrentPage()->object();
    auto got = std::make_shared<API_common::getUnitResult>();
    got->charaInfo = std::make_shared<API_common::charaInfo>();
    got->charaInfo->ITEM_NAME = "【十五夜】ツキウサギ", got->charaInfo->TOTAL_HP = 9;
    got->HP_PLUS = 2, got->GET_DIV = API_common::OWNED, got->BEFORE_POINT = 99'000, got->GET_POINT = 40;
    put<UIObjectGacha_UnitInfoCell>("UIObjectGacha_UnitInfoCell", 370).SetUp(got);
    put<UIObj_GachaGetView>("UIObj_GachaGetView", 70).setInfo("ticket-draw", "つづら券");
    auto ware = std::make_shared<API_shop_getList::shopItemInfo>();
    ware->ITEM_NAME = "ジェムの小袋", ware->PRICE = 120;
    put<UIObjectShop_ShopCell>("UIObjectShop_ShopCell", -300).SetValue(ware);
    put<UIObjectGem_PremiumCell>("UIObjectGem_PremiumCell", -390)
        .SetValue(std::make_shared<PremiumCellInfo>("経験値 1倍", "経験値 2倍"));
    look("shop-cells");
    for (auto [label, text] : {std::pair{"_labelHp", "9→11"},
                               {"_labelPt", "99000→99040"},
                               {"_labelGetDiv", "重複獲得"},
                               {"_nameLabel", "つづら券"},
                               {"_labelPrice", "120"},
                               {"_labelItemAfter", "経験値 2倍"}})
        EXPECT_EQ(player.text(label), text);
    EXPECT_TRUE(goes("btOK", home));
}
