/*
 * Scrolls a list of forty items whose cells are reused, and checks which items have cells and
 * which pictures those show. The test supplies its own cell template through the resource cache,
 * and the list builds its cells from that.
 */
#include "engine/ui/scroll_view.hpp"
#include "support/at_home.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"

namespace {

struct Letter {
    int number = 0;
    std::string icon;
};

class LetterCell : public ListCell<Letter> {
    void Show(Letter& letter) override { showPicture(*get<UISprite>(), letter.icon); }
};

} // namespace
COMPONENT(LetterCell)

using ListView = AtHome;

TEST_F(ListView, StaysWhereItWasAndNoCellKeepsAFormerPicture) {
    const auto cell = std::make_shared<engine::Template>("Cell\n  + LetterCell\n  + UISprite size=90,90\n", "cell");
    TQResourceManager::Instance()->SetCache("UICommonObject_Tab4", cell);
    auto list = player.screen
                    .make("Page\n + UIPanel\n list\n  + UIWidget size=400,400\n"
                          "  + UIListView _cellResID=RES_ID_UICOMMONOBJECT_TAB4")
                    ->below<UIListView>();
    List<Letter> letters;
    for (int i = 0; i < 40; ++i) letters.add() = {i, i < 20 ? "RES_ID_COMMONUI_BTN_05" : ""};
    // Goes by the item that a cell holds now, as a cell serves several items in turn.
    auto shown = [&] {
        player.plays(0.2);
        std::map<int, std::string> pictures;
        for (auto* cell : list->object()->all<LetterCell>())
            pictures[itemOf<Letter>(*cell)->number] = cell->get<UISprite>()->sprite();
        return pictures;
    };
    list->Show(letters);
    EXPECT_EQ(shown().at(0), "CommonUI_btn_05");
    // Row 31 has no picture, so a cell that came from the first twenty rows must drop theirs.
    list->ScrollViewObject()->get<UIScrollView>()->moveBy({0, 3000});
    EXPECT_EQ(shown().at(31), "");
    list->Update(letters);
    EXPECT_TRUE(shown().contains(31));
    letters.resize(10);
    list->Update(letters);
    EXPECT_TRUE(shown().contains(9)) << "as far as it still reaches";
    // Update keeps the place, Show goes back to the top.
    list->Show(letters);
    EXPECT_TRUE(shown().contains(0));
}
