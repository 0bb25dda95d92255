#include "resources/loading/tq_resource_load_helper.hpp"
#include "resources/loading/text_asset.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>

TEST(TQResourceLoadHelper, GivesWhatAPageAskedFor) {
    Started client;
    client.ship("UI/UIPageTest.tpl", "UIPageTest pos=1,2,3");
    client.ship("Texts/Terms.txt", "何でもよい");
    TQResourceLoadHelper loader(client.system);
    EXPECT_TRUE(loader.IsLoadEnd()) << "nothing was asked for";
    loader.Request("res_id_uiPageTest");
    loader.Request<TextAsset>("RES_ID_TERMS");
    EXPECT_FALSE(loader.IsLoadEnd()) << "the start-up hasn't ended";
    client.open();
    client.world.step(0.1);
    ASSERT_TRUE(loader.IsLoadEnd());
    EXPECT_EQ(loader.Get("RES_ID_UIPAGETEST")->make(client.world.root())->position(), (Vec3{1, 2, 3}));
    EXPECT_EQ(loader.Get<TextAsset>("res_id_terms")->text, "何でもよい");
}

TEST(TQResourceLoadHelper, EveryLoadEnds) {
    Started client;
    client.ship("Broken.tpl", "Broken\n  + NoSuchComponent");
    client.ship("Terms.txt", "text");
    client.row({"RES_ID_LOST", "Lost", "no/such/file", "", "0", "", "0"});
    client.row({"RES_ID_OUTSIDE", "Outside", "../../data/preferences", "", "0", "", "0"});
    client.open();
    Logged log;
    TQResourceLoadHelper loader(client.system);
    for (auto id : {"RES_ID_BROKEN", "RES_ID_TERMS", "RES_ID_LOST", "RES_ID_OUTSIDE", "RES_ID_WITHOUT_A_ROW"}) {
        loader.Request<engine::Template>(id);
        EXPECT_TRUE(loader.IsLoadEnd()) << id;
        EXPECT_FALSE(loader.IsLoaded(id));
        EXPECT_EQ(loader.Get(id), nullptr);
        EXPECT_GE(log.count(id), 1);
    }
    loader.Request("");
    EXPECT_TRUE(loader.IsLoadEnd()) << "the server names no picture";
    loader.RequestAny("RES_ID_TERMS");
    EXPECT_THROW(loader.Get<engine::Template>("RES_ID_TERMS"), std::bad_cast);
    EXPECT_EQ(log.count("データ型が不一致です ID=RES_ID_TERMS"), 1);
}
