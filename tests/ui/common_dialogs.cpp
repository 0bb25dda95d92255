/*
 * Opens the shared dialogs over the home page, taps them as a player would, and checks what they
 * tell their callers, which page they lead to and whether long texts fit. Small lambdas open a
 * dialog, wait until it is the page in front, tap one button and compare. The rounds of the first
 * and last test end back on the home page, because a second dialog is refused while one is open.
 */
#include "engine/ui/sprite.hpp"
#include "support/at_home.hpp"
#include "support/logged.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"

using CommonDialogs = AtHome;

TEST_F(CommonDialogs, TellTheAnswerAtTheClickAndTheirEndAfterIt) {
    std::string told;
    auto answer = [&](bool yes) { told += yes ? "yes " : "no "; };
    // An answer adds a trailing space and the end adds none, so a full round reads "yes gone". A
    // swapped order or a second answer would show up in the comparison.
    auto gone = [&] { told += "gone"; };
    using Open = const std::function<bool()>;
    auto& pages = currentPages();
    Open yesNo = [&] {
        return UIPageCommon_YesNoDialog::openDialog(pages, "題", "文", "", answer, "", "やめる", gone);
    };
    Open withSub = [&] {
        return UIPageCommon_YesNoDialogAddSub::openDialog(pages, "題", "文", "注", "", answer, "", "", gone);
    };
    Open three = [&] {
        return UIPageCommon_3OptionsDialog::openDialog(pages, "題", "文", "", answer, "右", "左", "", gone);
    };
    Open ok = [&] { return UIPageCommon_OkDialog::openDialog(pages, "題", "文", false, gone); };
    const struct {
        Open& open;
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
        // Also waits for the sound of the round before to end. Neighbouring rounds can share a
        // sound, and the check after the tap would otherwise be met by the old one.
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
    // The dialog lies on a page stacked over home, so closing everything has more to do than
    // closing the dialog. The chain stops at the first step that fails.
    auto over = [&](bool allClose, const char* next) {
        return currentPages().PageOpen("RES_ID_UIPAGEOTHER_TOP", {.stack = true}) &&
               player.waitsFor("UIPageOther_Top") &&
               UIPageCommon_OkDialog::openDialog(currentPages(), "題", "文", allClose, {}, next) &&
               player.waitsFor("UIPageCommon_OkDialog") && player.tap("btOk");
    };
    const Handle home = currentPages().CurrentPage();
    ASSERT_TRUE(over(true, "") && player.waitsFor("UIPageMypage_Main"));
    EXPECT_EQ(state->NowDrawMode(), AppGNaviStaticParam::DRAW_MODE::MYPAGE) << "it sets the navigation again";
    ASSERT_TRUE(over(true, "RES_ID_UIPAGEOTHER_LIBRARY") && player.waitsFor("UIPageOther_Library"));
    EXPECT_FALSE(home);
}

TEST_F(CommonDialogs, LongTextsStayInTheirPlaces) {
    const std::string title = "対戦相手が見つかりませんでした", caption = "プロフィールを見にいく",
                      message =
                          "挑戦した対戦や遠征に応じたExpを獲得できます。\n\n種族相性が◎のクリーチャーを編成すると\n"
                          "獲得できるExpにボーナスを得られます。\n\nプレミアム契約を行うと、得られるExpが増加します。\n"
                          "※一部Expを獲得できないマップもあります。",
                      note =
                          "※この対戦は敗北として記録されます。レートとチケットは戻りません。\n※よくお確かめください。";
    auto& pages = currentPages();
    // A failed ASSERT in here leaves only the lambda, so the test goes on with the next dialog.
    auto fits = [&](const std::string& shot, const char* button) {
        ASSERT_TRUE(player.until([&] { return !player.page().empty(); }));
        player.look("dialog-long-" + shot);
        float above = 568; // where the text before it ends
        // Relies on the labels coming from top to bottom, as each one is held against the end of
        // the text before it. Heights grow upwards.
        for (auto* label : pages.CurrentPage()->object()->all<engine::UILabel>()) {
            const Vec2 size = label->printedSize();
            const float middle = label->object()->worldPosition().y;
            auto* on = label->object()->parent()->get<engine::UISprite>();
            // A text on a sprite must leave 20 units of its width free: a button 220 wide takes a
            // text of up to 200. Texts without a sprite have fixed limits, the title a narrower
            // one.
            EXPECT_LE(size.x, on ? on->size().x - 20 : label->name() == "_titleLabel" ? 405 : 545) << label->text();
            EXPECT_LE(on ? on->object()->worldPosition().y + on->size().y / 2 : middle + size.y / 2, above)
                << shot << ": " << label->text();
            // Texts on sprites do not move the limit, so two buttons side by side are both
            // measured against the same text above them.
            if (!on) above = middle - size.y / 2;
        }
        ASSERT_TRUE(player.tap(button) && player.waitsFor("UIPageMypage_Main"));
    };
    UIPageCommon_OkDialog::openDialog(pages, title, message), fits("ok", "btOk");
    UIPageCommon_YesNoDialogAddSub::openDialog(pages, title, message, note, "", {}, caption), fits("sub", "btOk");
    UIPageCommon_3OptionsDialog::openDialog(pages, title, message, "", {}, caption, caption), fits("three", "btLeft");

    std::string twelveLines = "1行目";
    // The tag is to be read as plain characters and not as a colour, so it must still be there
    // after the mark-up is stripped.
    for (int line = 2; line <= 12; ++line) twelveLines += "\n" + asWritten("[ff0000]") + std::to_string(line) + "行目";
    UIPageCommon_OkDialog::openDialog(pages, title, twelveLines);
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    auto* label = pages.CurrentPage()->object()->find("_messageLabel")->get<engine::UILabel>();
    EXPECT_EQ(label->fontSize(), 24) << "the sheet grows, the text stays";
    EXPECT_TRUE(engine::MarkUp::strip(label->text()).ends_with("[ff0000]12行目"));
    fits("twelve", "btOk");
}
