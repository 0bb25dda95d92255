#include "app/app_gnavi_static_param.hpp"
#include "features/social/follow/other_user_deck.hpp"
#include "in_town.hpp"
#include "support/home.hpp"
#include "ui/dialogs/sharing.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/emblem/ui_object_emblem.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using Following = InTown;

TEST_F(Following, HeFollowsAResidentBackLooksAtHerDeckAndGetsHerAnswer) {
    ASSERT_TRUE(comesBackIn("60") && visitsMirveks());
    EXPECT_TRUE(reads("ミルベク数 0/10"));
    EXPECT_TRUE(labelWith("2", *page().find("_labelNewFollowerCnt")));
    ASSERT_TRUE(press("Tab3"));
    EXPECT_TRUE(reads("フォロワー数 2/30") && reads("フォロー新順"));
    ASSERT_TRUE(pressAt("火の番アカリ", "btFollow") && isTold("フォローしました"));
    Object* hers = cellWith("火の番アカリ");
    EXPECT_TRUE(hers->find("_mirvekPanel")->active());
    EXPECT_FALSE(hers->below<UIObject_Emblem>()->EmblemPartsList.get().empty());
    EXPECT_TRUE(reads("150.3") && reads("148勝 126敗") && reads("第002期"));
    player.look("social-mirvek");

    ASSERT_TRUE(press("Tab1") && pressAt("火の番アカリ", "btDeck") && player.sees(deck));
    EXPECT_TRUE(reads("火の番アカリのデッキ") && reads("離陸日和"));
    player.look("social-deck");
    EXPECT_FALSE(player.finds("_notPossessionMark"));
    const auto cards = page().all<ListCell<OtherUserDeckCharacterInfo>>();
    int cost = 0;
    for (auto* card : cards) cost += card->Item()->Cost();
    EXPECT_TRUE(reads(fmt::format("コスト {}/", cost))) << "what its cards cost here, with their kins";
    cards.at(0)->Item()->IsPossess = false;
    cards.at(0)->SetValue(cards.at(0)->GetValue());
    EXPECT_TRUE(player.finds("_notPossessionMark"));
    player.look("social-deck-lacking");
    for (std::string unit : {"btHero", "_thumbnail"}) {
        ASSERT_TRUE(goes(unit, "UIPageCommon_ServantDetail"));
        EXPECT_EQ(reads("紙兜のオリベ"), unit == "btHero");
        ASSERT_TRUE(closesFrontPage(player) && player.waitsFor(deck));
    }
    ASSERT_TRUE(goes("btBack", mirveks) && pressAt("火の番アカリ", "btBoard") && posts("こんばんは"));
    const auto heightOf = [](const char* text) { return labelWith(text)->object()->worldPosition().y; };
    EXPECT_GT(heightOf("こんばんは"), heightOf("わたしのIDは1009"));
    ASSERT_TRUE(press("FovoriteButton"));
    EXPECT_LT(heightOf("こんばんは"), heightOf("わたしのIDは1009")) << "it has no blossoms yet";

    ASSERT_TRUE(comesBackIn("60") && goes("btBBS", board));
    EXPECT_TRUE(labelWith("3", *page().find("_toMeBBSCommentCount"))) << "two hellos, and her answer";
    EXPECT_FALSE(player.finds("_gymCommentCount")) << "he has no gym";
    ASSERT_TRUE(press("ToMeButton"));
    EXPECT_TRUE(reads("読んだよ！") && reads("ユイさん、町へようこそ")) << "she greets him by his name";
    EXPECT_FALSE(player.finds("_toMeBBSCommentCount"));
    ASSERT_TRUE(pressAt("読んだよ！", "CellButton") && press("MenuButton"));
    player.plays(0.6);
    ASSERT_TRUE(goes("DeleteButton", board) && settles());
    EXPECT_FALSE(reads("読んだよ！")) << "his board is his";
    ASSERT_TRUE(comesBackIn("1") && player.until([] { return bool(AppGNaviStaticParam::Instance()->GlobalInfo()); }));
    EXPECT_EQ(AppGNaviStaticParam::Instance()->ToMeBBSCommentCountProperty.get(), 0) << "the town has marked them read";
}

TEST_F(Following, FadedAndFullBelongToTheUserNotToHisCell) {
    player.server.arrange("follow shino kurou ganzo otora sanji kinu ben mitsu gonta sumi; wait 60");
    ASSERT_TRUE(visitsMirveks() && press("Tab3"));
    EXPECT_FALSE(canPress("btFollow", *cellWith("見習いコタ"))) << "he follows ten";

    ASSERT_TRUE(press("Tab2") && press("bt_sort") && press("bt_sort"));
    EXPECT_TRUE(reads("レート降順"));
    ASSERT_TRUE(pressAt("研ぎ師シノ", "btFollow") && isTold("フォロー解除しました"));
    EXPECT_TRUE(reads("フォロー数 9/10"));
    player.look("social-mirvek-faded");
    for (auto name : {"湯屋のスミ", "餅つきゴンタ", "だんご屋ミツ", "そろばんベン", "染物屋キヌ"})
        EXPECT_TRUE(canPress("btFollow", *cellWith(name))) << name;
    EXPECT_FALSE(canPress("btBoard", *cellWith("研ぎ師シノ")));
}

TEST_F(Following, HeSortsThoseHeFollowsByTheirRatingAndByTheDay) {
    player.server.arrange("follow sumi; wait 60; follow shino; wait 60; follow kota");
    ASSERT_TRUE(visitsMirveks() && press("Tab2"));
    const char *strong = "研ぎ師シノ", *middling = "湯屋のスミ", *weak = "見習いコタ";
    for (auto [order, first, second, third] : {std::tuple{"レート昇順", weak, middling, strong},
                                               {"フォロー新順", weak, strong, middling},
                                               {"フォロー旧順", middling, strong, weak},
                                               {"レート降順", strong, middling, weak}}) {
        ASSERT_TRUE(press("bt_sort") && reads(order));
        const auto heightOf = [this](const char* name) { return cellWith(name)->worldPosition().y; };
        EXPECT_TRUE(heightOf(first) > heightOf(second) && heightOf(second) > heightOf(third)) << order;
    }
}

TEST_F(Following, WhomHeFollowsOrBlocksOnABoardIsKnownInTheList) {
    player.server.arrange("wait 60");
    ASSERT_TRUE(visitsMirveks() && press("Tab3"));
    const auto chooses = [this](const char* action) {
        const bool opens = pressAt("火の番アカリ", "btBoard") && pressAt("わたしのIDは1009", "CellButton");
        if (!opens || !press("MenuButton")) return false;
        player.plays(0.6); // it grows
        return press(action);
    };
    const auto comesBack = [this] { return goes("CloseButton", othersBoard) && goes("CloseButton", mirveks); };
    ASSERT_TRUE(chooses("FollowButton") && isTold("フォローしました") && comesBack() && settles());
    EXPECT_TRUE(labelWith("フォロー解除", *cellWith("火の番アカリ")));
    ASSERT_TRUE(chooses("BlockButton") && press("btOk") && isTold("ブロックしました") && comesBack() && settles());
    EXPECT_FALSE(cellWith("火の番アカリ"));
}

TEST_F(Following, AFollowerWhomHeUnfollowsFadesAndStillCounts) {
    player.server.arrange("follow akari; wait 60");
    ASSERT_TRUE(visitsMirveks() && press("Tab3") && pressAt("火の番アカリ", "btFollow") &&
                isTold("フォロー解除しました"));
    EXPECT_TRUE(cellWith("火の番アカリ")->find("_fadePanel")->active());
    EXPECT_TRUE(reads("フォロワー数 2/30"));
}

TEST_F(Following, HeSearchesIsRecommendedSomebodyAndInvites) {
    const std::string id = AccountManager::Instance().UserID;
    ASSERT_TRUE(visitsMirveks() && press("Tab4"));
    player.look("social-mirvek-search");
    EXPECT_TRUE(reads(id)) << "what his friends ask him for";
    ASSERT_TRUE(enters("SearchInput", id) && press("btSearch") && isTold("自分自身のユーザID"));
    ASSERT_TRUE(enters("SearchInput", "9999999999") && press("btSearch") && isTold("該当IDのユーザーは存在しません"));
    ASSERT_TRUE(enters("SearchInput", "1003") && press("btSearch"));
    ASSERT_TRUE(pressAt("千代紙のチヨ", "btFollow") && isTold("フォロワー上限数に達しています"));

    ASSERT_TRUE(press("Tab4") && press("btRecommend") && pressAt("見習いコタ", "btFollow") &&
                isTold("フォローしました"));
    EXPECT_FALSE(cellWith("見習いコタ"));
    EXPECT_TRUE(reads("あと9人フォローできます"));

    ASSERT_TRUE(press("Tab4"));
    for (auto* way : {"ShareButton_LINE", "ShareButton_Twitter"})
        EXPECT_THAT(shares(way), testing::HasSubstr("わたしのIDは " + id + " です"));
    EXPECT_EQ(invitationLink(InviteBy::Twitter, "a&b #c"), "twitter://post?message=a%26b%20%23c");
}

TEST(OtherUserDeck, AServantsLabelShowsAllThatHisKinsTakeOff) {
    const struct {
        int types[2], goodSaves;
        const char* text;
    } cases[] = {{{11, 0}, 1, "[ffb400]3 ◎[-]"},
                 {{13, 0}, 1, "[ff8c8c]4 ◯[-]"},
                 {{12, 11}, 1, "[ffb400]2 ◎[-]"},
                 {{14, 0}, 0, "5"}};
    for (auto& c : cases) {
        API_common::charaInfo hero{.FINE_AFFINITY_1 = 11,
                                   .FINE_AFFINITY_COST_1 = 2,
                                   .AFFINITY_1 = 12,
                                   .AFFINITY_COST_1 = c.goodSaves,
                                   .AFFINITY_2 = 13};
        auto servant = std::make_shared<API_common::charaInfo>(
            API_common::charaInfo{.COST = 5, .UNIT_TYPE_1 = c.types[0], .UNIT_TYPE_2 = c.types[1]});
        EXPECT_EQ(OtherUserDeckCharacterInfo(servant, hero).CostText(), c.text);
    }
}
