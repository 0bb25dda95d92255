#include "battle/view/placement/swipe_widgets.hpp"
#include "battle/view/placement/ui_object_election_character_info_cell.hpp"
#include "engine/ui/sprite.hpp"
#include "support/player.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

TEST(SwipeWidgets, AnIconComesToLieOnlyWhereBothAllowIt) {
    for (auto [canSwipe, canDrop] : {std::pair{true, true}, {false, true}, {true, false}}) {
        TestScreen screen;
        Object& page = *screen.make(fmt::format(R"(Page
  + UIPanel
  floor pos=200,0,0
    + UIWidget size=140,140
    + UITouchArea
    + UIObjElectionFloor _isCanDrop={}
  icon pos=-200,0,0
    + UISprite size=100,100
    + UITouchArea
    + UIObjElectionSwipeUnit _isCanSwipe={} _mainViewSprite=@icon _swipeViewSprite=@copy
    copy active=false
      + UISprite size=100,100
)",
                                                canDrop, canSwipe));
        Object &icon = *page.find("icon"), &copy = *page.find("copy");
        auto* floor = page.below<UIObjElectionFloor>();
        int drops = 0;
        floor->OnDropAsObservable().subscribe(floor, [&] { ++drops; });
        screen.frames(2);

        screen.drag({-200, 0}, {180, 20});
        EXPECT_EQ(copy.activeInTree(), canSwipe);
        EXPECT_EQ(copy.worldPosition().x, canSwipe ? 180 : -200);
        screen.pointer.release();
        screen.frames(2);
        EXPECT_FALSE(copy.activeInTree());
        EXPECT_EQ(drops, canSwipe && canDrop);
        EXPECT_EQ(icon.worldPosition().x, drops ? 200 : -200);
        icon.get<UIObjElectionSwipeUnit>()->resumePos();
        EXPECT_EQ(icon.worldPosition().x, -200);
    }
}

TEST(SwipeWidgets, AnInfoCellShowsAFaceAndHidesItsValues) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    auto& cell = *player.screen.make(R"(Cell
  + UIPanel
  + UIObject_ElectionCharacterInfoCell _emptyObject=@empty _characterThumbnailSprite=@face _hpLabel=@hp _atkLabel=@atk _skillPointSpriteList=@lamp
  empty
  face
    + UISprite
  hp
    + UILabel
  atk
    + UILabel
  lamp
    + UISprite
)");
    const auto shown = [&] {
        player.plays(0.2);
        return fmt::format("{}{}{}{}{}", player.finds("empty") ? "empty" : "",
                           cell.find("face")->get<UISprite>()->sprite(), player.text("hp"), player.text("atk"),
                           player.finds("lamp") ? "*" : "");
    };
    auto& info = *cell.get<UIObject_ElectionCharacterInfoCell>();
    EXPECT_EQ(shown(), "empty");
    info.CharacterInfo(std::make_shared<ElectionCharacterInfo>(1, "RES_ID_I504_EMPTY_ICON"));
    EXPECT_STRCASEEQ(shown().c_str(), "I504_EMPTY_ICON??*");
    info.CharacterInfo(nullptr);
    EXPECT_EQ(shown(), "empty");
}
