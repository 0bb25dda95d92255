#include "game/at_home.hpp"
#include "logged.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"
#include "ui/ui_page_common_yes_no_dialog.hpp"

using CommonDialogs = AtHome;

TEST_F(CommonDialogs, TellTheAnswerAtTheClickAndTheirEndAfterIt) {
    std::string told;
    auto answer = [&](bool yes) { told += yes ? "yes " : "no "; };
    auto gone = [&] { told += "gone"; };
    const std::function<bool()> yesNo =
                                    [&] {
                                        return UIPageCommon_YesNoDialog::openDialog(currentPages(), "題", "文", answer,
                                                                                    "", "やめる", gone);
                                    },
                                withSub =
                                    [&] {
                                        return UIPageCommon_YesNoDialogAddSub::openDialog(currentPages(), "題", "文",
                                                                                          "注", answer, "", "", gone);
                                    },
                                three =
                                    [&] {
                                        return UIPageCommon_3OptionsDialog::openDialog(currentPages(), "題", "文",
                                                                                       answer, "右", "左", "", gone);
                                    },
                                ok = [&] {
                                    return UIPageCommon_OkDialog::openDialog(currentPages(), "題", "文", gone);
                                };
    const struct {
        const std::function<bool()>& open;
        const char *label, *text, *button, *answer, *sound;
    } cases[] = {
        {yesNo, "_yesLabel", "はい", "btOk", "yes ", "BUTTON_MAIN"},
        {yesNo, "_noLabel", "やめる", "btNo", "no ", "BACK_OR_CLOSE"},
        {withSub, "_subLabel", "注", "btOk", "yes ", "BUTTON_MAIN"},
        {three, "_rightLabel", "右", "btRight", "yes ", "BUTTON_MAIN"},
        {three, "_leftLabel", "左", "btLeft", "no ", "BACK_OR_CLOSE"},
        {three, "_cancelLabel", "やめておく", "btCancel", "", "BACK_OR_CLOSE"},
        {ok, "_messageLabel", "文", "btOk", "", "BUTTON_MAIN"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.label);
        told.clear();
        Logged log;
        ASSERT_TRUE(c.open());
        EXPECT_FALSE(c.open()) << "one at a time";
        EXPECT_EQ(log.count("ダイアログのオープンに失敗 title=題, msg=文"), 1);
        ASSERT_TRUE(player.until([&] { return !player.page().empty() && !sounds(c.sound); }));
        EXPECT_EQ(player.text(c.label), c.text);
        ASSERT_TRUE(player.tap(c.button));
        player.tap(c.button); // it closes, and hears no more
        EXPECT_EQ(told, c.answer);
        EXPECT_TRUE(player.until([&] { return sounds(c.sound); }, 0.2));
        ASSERT_TRUE(player.waitsFor("UIPageMypage_Main"));
        EXPECT_EQ(told, c.answer + std::string("gone"));
    }
}

TEST_F(CommonDialogs, OkLeadsBackToTheLowestPageOrOnToAnother) {
    auto over = [&](bool allClose, const char* next) {
        return currentPages().PageOpen("RES_ID_UIPAGEOTHER_TOP", {.stack = true}) &&
               player.waitsFor("UIPageOther_Top") &&
               UIPageCommon_OkDialog::openDialog(currentPages(), "題", "文", {}, allClose, next) &&
               player.waitsFor("UIPageCommon_OkDialog") && player.tap("btOk");
    };
    const Handle home = currentPages().CurrentPage();
    ASSERT_TRUE(over(true, "") && player.waitsFor("UIPageMypage_Main"));
    EXPECT_EQ(state->NowDrawMode(), AppGNaviStaticParam::DRAW_MODE::MYPAGE) << "it sets the navigation again";
    ASSERT_TRUE(over(true, "RES_ID_UIPAGEOTHER_LIBRARY") && player.waitsFor("UIPageOther_Library"));
    EXPECT_FALSE(home);
}
