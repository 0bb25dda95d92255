#pragma once
#include "engine/io/share.hpp"
#include "support/hooked.hpp"
#include "support/reader.hpp"
#include "support/touches.hpp"
#include "support/town_client.hpp"

/// A player among his neighbours. The town's clock moves only when he waits.
struct InTown : Reader {
    static constexpr const char *home = "UIPageMypage_Main", *board = "UIPageMessageDialog_MessageView_MyPage",
                                *othersBoard = "UIPageMessageDialog_MessageView_BBS",
                                *detail = "UIPageMessageDialog_ShowDetail", *writing = "UIPageMessageDialog_Write",
                                *targets = "UIPageMessageDialog_SelectTarget", *mirveks = "UIPageMirvek_Top",
                                *deck = "UIPageMirvek_OtherUserDeckViewer", *gym = "UIPageGym_Top",
                                *noGym = "UIPageGym_Unassigned";

    void SetUp() override { ASSERT_TRUE(player.goesHome("stop")); }

    /// He puts the game down, and takes it up again so much later.
    bool comesBackIn(const std::string& span) {
        player.server.arrange("wait " + span, AccountManager::Instance().getUserId());
        player.start();
        return player.goesHome();
    }

    bool visits(const std::string& menuButton, const std::string& page) {
        return settles() && picksFromMenu(player, menuButton) && settles() && player.waitsFor(page, 10);
    }
    bool visitsMirveks() { return visits("btMenuMirvek", mirveks); }

    bool visitsBlockList() {
        return visits("btMenuOption", "UIPageOther_Top") && picksSetting(player, "ブロック管理") &&
               player.waitsFor("UIPageBlackList", 10);
    }
    /// What this button hands to the device.
    std::string shares(const std::string& button) {
        static std::string text;
        text.clear();
        Hooked sheet(engine::share, [](auto& what) { return text = what.text + what.link, true; });
        EXPECT_TRUE(press(button) && isTold("コピーしました"));
        return text;
    }

    /// From a board: writes, and is back there.
    bool posts(const std::string& text) {
        return goes("WriteButton", writing) && enters("_messageInput", text) && press("PostButton") &&
               isTold("コメント投稿完了しました");
    }
};
