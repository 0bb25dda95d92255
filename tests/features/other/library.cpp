#include "core/records/maker.hpp"
#include "core/widgets.hpp"
#include "engine/draw/image.hpp"
#include "engine/io/album.hpp"
#include "engine/ui/texture.hpp"
#include "support/evening.hpp"
#include "support/unit_pages.hpp"
#include <filesystem>

struct Library : Evening {
    static constexpr const char* list = "UIPageOther_Library";
    void SetUp() override {
        ASSERT_TRUE(player.goesHome("own kagura, fumi, daruma, ram, soul 1000"));
        asks<API_maker_startGame::result>(player, {{"stage_code", 100001}}); // there he meets others
        ASSERT_TRUE(picksFromMenu(player, "btMenuBook") && player.waitsFor(list));
        player.plays(0.5);
    }
    /// The values in sight, as one reads.
    std::vector<std::string> after(const char* button) {
        EXPECT_TRUE(player.tap(button)) << button;
        player.plays(0.3);
        return values();
    }
    std::vector<std::string> values() { return texts("_valueLabel"); }
    /// How many are there in the dark: whom he has only met.
    auto dark() {
        return std::ranges::count_if(player.screen.world.root().all<UISprite>(), [](auto* picture) {
            return picture->name() == "_thumbnailPicture" && picture->object()->activeInTree() &&
                   picture->color().r < 1;
        });
    }
};

TEST_F(Library, IsFilteredAndSortedWithItsGaps) {
    look("other-library");
    const auto all = values();
    ASSERT_GT(all.size(), 16u) << "more than the town's first page";
    EXPECT_EQ(all.front(), "0001");
    EXPECT_TRUE(std::ranges::is_sorted(all));
    EXPECT_GT(after("btSort").front(), all.back().substr(0, 3));
    EXPECT_EQ(after("btSort"), all);

    const auto owned = after("btFilterAcquistion");
    EXPECT_EQ(std::to_string(owned.size()), texts("_acquisitionLabel").at(0));
    EXPECT_EQ(dark(), 0);
    EXPECT_LT(after("btAttribute1").size(), owned.size());
    after("btAttribute1");
    for (auto& limited : after("Tab2")) EXPECT_EQ(std::ranges::count(all, limited), 0) << limited;
    after("Tab1");
    after("btFilterAcquistion");

    player.screen.drag({150, 0}, {-150, 0});
    player.screen.pointer.release();
    player.plays(0.3);
    EXPECT_EQ(texts("_captionLabel").at(0), "HP");
    auto strongest = after("btSort");
    EXPECT_GT(dark(), 0) << "they are in the list, too";
    std::erase(strongest, "--");
    EXPECT_TRUE(std::ranges::is_sorted(strongest, std::greater(), [](auto& hp) { return std::stoi(hp); }));
    look("other-library-hp");
    EXPECT_EQ(after("btSort").front(), "--") << "the gaps are the lowest";
}

TEST_F(Library, TheSearchAndTheDetailLeadBack) {
    ASSERT_TRUE(goes("btSearch", "UIPageFormation_SetUnitSort") && player.tap("btFilterGu") &&
                player.tap("btSortDescend"));
    ASSERT_TRUE(goes("btSortConfirm", list));
    player.plays(0.3);
    const auto found = values();
    EXPECT_TRUE(found.size() > 1 && std::ranges::is_sorted(found, std::greater()));
    const auto some = after("btFilterAcquistion");
    EXPECT_GT(after("btAttribute1").size(), some.size()) << "the dialog had turned it off";
    ASSERT_TRUE(goes("_thumbnail", detail) && goes("btFrontToBack", detail));
    player.plays(0.4); // the card turns
    ASSERT_TRUE(goes("btUseCrystal", "UIPageCommon_YesNoDialog") && goes("btNo", detail)) << "he can pay the next step";
    EXPECT_TRUE(goes("btCancelBack", list));
}

TEST_F(Library, APortraitGrowsAndIsSavedWithoutItsButton) {
    constexpr auto portrait = "UIPageOther_LibraryFullImage", sharing = "UIPageCommon_ShareDialog";
    after("btFilterAcquistion");
    ASSERT_TRUE(goes("_thumbnail", detail) && goes("btFullImage", portrait));
    look("other-portrait");
    const Handle<UITexture> picture = player.screen.world.root().find(portrait)->find("_mainTexture")->get<UITexture>();
    ASSERT_TRUE(player.tap("_zoom"));
    const Vec2 size = picture->size(), own = picture->texture()->size();
    EXPECT_NEAR(size.y, 1024, 1);
    EXPECT_NEAR(size.x / size.y, own.x / own.y, 0.01);

    player.plays(1);
    const auto seen = player.screen.screenshot();
    ASSERT_TRUE(goes("btnShare", sharing));
    look("other-share");
    ASSERT_TRUE(goes("btSave", "UIPageCommon_OkDialog"));
    const std::filesystem::directory_iterator album(engine::picturesFolder() + "/Screenshots");
    const auto saved = engine::Image::read(album->path());
    auto isAsSeen = [&](int x, int y) { return std::equal(seen.at(x, y), seen.at(x, y) + 3, saved.at(x, y)); };
    EXPECT_TRUE(isAsSeen(320, 568) && isAsSeen(40, 1060)) << "the unit, and the other button";
    EXPECT_FALSE(isAsSeen(536, 1060)) << "the button that shares";
    EXPECT_TRUE(goes("btOk", sharing) && goes("btBack", portrait) && goes("btClose", detail));
}
