#pragma once
#include "support/reader.hpp"
#include "support/town_client.hpp"

/// A player among his neighbours. The town's clock moves only when he waits.
struct InTown : Reader {
    static constexpr const char *home = "UIPageMypage_Main", *board = "UIPageMessageDialog_MessageView_MyPage",
                                *othersBoard = "UIPageMessageDialog_MessageView_BBS",
                                *detail = "UIPageMessageDialog_ShowDetail", *writing = "UIPageMessageDialog_Write",
                                *mirveks = "UIPageMirvek_Top", *deck = "UIPageMirvek_OtherUserDeckViewer",
                                *gym = "UIPageGym_Top", *noGym = "UIPageGym_Unassigned";

    void SetUp() override { ASSERT_TRUE(player.goesHome("stop")); }

    /// He puts the game down, and takes it up again so much later.
    bool comesBackIn(const std::string& span) {
        player.server.arrange("wait " + span, AccountManager::Instance().getUserId());
        player.start();
        return player.goesHome();
    }

    bool visitsMirveks() {
        if (!press("btUpperMenu")) return false;
        player.plays(0.4); // the menu comes down
        return goes("btMenuMirvek", mirveks);
    }

    /// From a board: writes, and is back there.
    bool posts(const std::string& text) {
        return goes("WriteButton", writing) && enters("_messageInput", text) && press("PostButton") &&
               isTold("コメント投稿完了しました");
    }
};
