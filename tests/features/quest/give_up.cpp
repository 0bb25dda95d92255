#include "app/app_gnavi_static_param.hpp"
#include "engine/ui/sprite.hpp"
#include "features/quest/give_up/ui_page_give_up_dialog.hpp"
#include "support/reader.hpp"
#include "views/units/character_thumbnail_info.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

namespace {

struct GiveUpDialog : Reader {
    bool opensWith(int count) {
        StageProgressInfo::CaptureInfo captures;
        auto& deck = AppGNaviStaticParam::Instance()->GlobalInfo()->mainDeckInfo;
        for (int i = 0; i < count; ++i)
            captures.CapturedCharacterInfoList.push_back(
                CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*deck[std::size_t(i) % deck.size()]));
        return UIPageGiveUpDialog::openDialog(currentPages(), captures) && player.waitsFor("UIPageGiveUpDialog");
    }
    /// The arrows that work, the dots, and how many units are in view.
    std::string pager() {
        player.plays(1);
        std::string seen = canPress("_toLeftButton") ? "<" : "";
        for (auto* dot : page().find("dots")->all<UISprite>())
            if (dot->object()->activeInTree()) seen += dot->sprite() == "CommonUI_deco_03" ? "*" : ".";
        seen += canPress("_toRightButton") ? ">" : "";
        const auto isInView = [](auto* card) {
            return card->CharacterInfo() && std::abs(card->object()->worldPosition().x) < 212;
        };
        return seen + std::to_string(std::ranges::count_if(page().all<UICommonObject_CharacterThumbnail>(), isInView));
    }
};

} // namespace

TEST_F(GiveUpDialog, ShowsTheCatchSixToAPage) {
    ASSERT_TRUE(player.goesHome());
    for (auto [count, seen] : {std::pair{0, "0"}, {6, "*6"}}) {
        ASSERT_TRUE(opensWith(count));
        EXPECT_EQ(pager(), seen);
        EXPECT_EQ(player.finds("_emptyLabelObject"), count == 0);
        ASSERT_TRUE(goes("CancelButton", "UIPageMypage_Main"));
    }
    ASSERT_TRUE(opensWith(13));
    EXPECT_EQ(pager(), "*..>6");
    ASSERT_TRUE(press("_toRightButton"));
    EXPECT_EQ(pager(), "<.*.>6");
    player.look("give-up-pages");
    player.screen.drag({150, 30}, {-150, 30});
    player.screen.pointer.release();
    EXPECT_EQ(pager(), "<..*1");
    ASSERT_TRUE(press("_toLeftButton"));
    EXPECT_EQ(pager(), "<.*.>6");
}
