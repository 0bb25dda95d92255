#include "engine/ui/sprite.hpp"
#include "support/logged.hpp"
#include "support/player.hpp"
#include "views/emblem/ui_object_emblem.hpp"
#include <gmock/gmock.h>

TEST(Emblem, IdsAreReadInBothLengthsAndOthersRefused) {
    auto codes = [](const std::string& id) {
        std::vector<int> all;
        for (auto& layer : EmblemInfo::GetEmblemInfoListFromEmblemID(id)) all.push_back(layer.ItemCode());
        return all;
    };
    EXPECT_THAT(codes("e"), testing::IsEmpty());
    EXPECT_THAT(codes("x201000300000"), testing::ElementsAre(60201000, 60300000));
    EXPECT_THAT(codes("e201000abc202001999203002999204003999205004999300005999"),
                testing::ElementsAre(60201000, 60202001, 60203002, 60204003, 60205004, 60300005));
    for (auto id : {"", "e20100", "e2010001", "e20100x", "e2-1000"})
        EXPECT_THROW(codes(id), std::invalid_argument) << id;
}

TEST(Emblem, ShowsTheLayersOfItsLastIdWithTheFirstInFront) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    Object* place = player.screen.make("Emblem\n + UIWidget size=92,92 depth=10\n + UIObject_Emblem\n");
    auto* emblem = place->get<UIObject_Emblem>();
    auto shown = [&] {
        std::string all;
        for (auto* layer : place->all<UISprite>()) all += layer->sprite() + ":" + std::to_string(layer->depth()) + " ";
        return all;
    };
    emblem->SetEmblemID("e201000300000");
    player.screen.frames(1);
    Logged log;
    emblem->SetEmblemID("e201010000000209999300020");
    EXPECT_TRUE(player.until([&] { return shown() == "I60201010:13 :12 I60300020:11 "; })) << shown();
    EXPECT_TRUE(player.until([&] { return !log.lines.empty(); })) << "the picture that there is not";
    log.lines.clear();
    emblem->SetEmblemID("e2");
    EXPECT_EQ(shown(), "") << "a list's cell must not keep another player's";
    EXPECT_EQ(log.lines.size(), 1u);
}
