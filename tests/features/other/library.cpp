#include "support/evening.hpp"

struct Library : Evening {
    static constexpr const char* list = "UIPageOther_Library";
    void SetUp() override {
        ASSERT_TRUE(player.goesHome("own kagura, fumi, daruma, ram") && player.tap("btUpperMenu"));
        player.plays(0.5);
        ASSERT_TRUE(goes("btMenuBook", list));
        player.plays(0.5);
    }
    /// The values in sight, as one reads.
    std::vector<std::string> after(const char* button) {
        EXPECT_TRUE(player.tap(button)) << button;
        player.plays(0.3);
        return values();
    }
    std::vector<std::string> values() {
        auto labels = player.screen.world.root().all<UILabel>();
        std::erase_if(labels,
                      [](auto* label) { return label->name() != "_valueLabel" || !label->object()->activeInTree(); });
        std::ranges::sort(labels, {}, [](auto* label) {
            const auto at = label->object()->worldPosition();
            return std::pair(-std::lround(at.y), at.x);
        });
        std::vector<std::string> said;
        for (auto* label : labels) said.push_back(label->text());
        return said;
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
    EXPECT_LT(after("btAttribute1").size(), owned.size());
    after("btAttribute1");
    for (auto& limited : after("Tab2")) EXPECT_EQ(std::ranges::count(all, limited), 0) << limited;
    after("Tab1");
    after("btFilterAcquistion");

    player.screen.drag({150, 0}, {-150, 0});
    player.screen.pointer.release();
    player.plays(0.3);
    EXPECT_EQ(texts("_captionLabel").at(0), "HP");
    const auto strongest = after("btSort");
    EXPECT_GE(std::stoi(strongest.at(0)), std::stoi(strongest.at(1)));
    look("other-library-hp");
    EXPECT_EQ(after("btSort").front(), "--") << "the gaps are the lowest";
}

TEST_F(Library, TheSearchAndTheDetailLeadBack) {
    ASSERT_TRUE(goes("btSearch", "UIPageFormation_SetUnitSort") && player.tap("btFilterGu"));
    ASSERT_TRUE(goes("btSortConfirm", list));
    player.plays(0.3);
    EXPECT_NE(values().size(), 0u);
    const auto some = after("btFilterAcquistion");
    EXPECT_GT(after("btAttribute1").size(), some.size()) << "the dialog had turned it off";
    EXPECT_TRUE(goes("_thumbnail", detail) && goes("btCancelFront", list));
}
