#include "core/records/bbs.hpp"
#include "core/records/gym.hpp"
#include "engine/ui/bounds.hpp"
#include "engine/utf8.hpp"
#include "in_town.hpp"
#include "support/town_tables.hpp"
#include <nlohmann/json.hpp>

namespace {

std::string times(int count, const std::string& sign) {
    std::string text;
    while (count--) text += sign;
    return text;
}

const std::string hostile[] = {
    "[ff0000]赤[-][url=https://example.com][u]押せ[/u][/url][[]",
    "[url=7]x[/url][Replay ID : 99999999999][Replay ID : ][Replay ID : 1x]",
    "'); drop table post; -- \"{0}{1:D3}%s",
    times(49, "ゑ\n") + "ゑ",
    times(100, "Ｗ"),
    "\xF4\x8F\xBF\xBD\xE2\x80\xAE😀",
};

} // namespace

/// Whatever the town lets through or a real server might send, as a name and as a text, on every page that shows one.
struct HostileTexts : InTown {
    /// The next call of this endpoint is answered so.
    void answers(const std::string& endpoint, const nlohmann::json& result) {
        std::string text;
        for (char sign : result.dump(-1, ' ', true)) text += sign == ' ' ? "\\u0020" : std::string(1, sign);
        player.server.at("/appli/" + endpoint + ".json 1 result=" + text);
    }
    void expectShownAsWritten(const std::string& text, int places) {
        const std::string start = engine::toText(engine::toCharacters(text.substr(0, text.find('\n'))).substr(0, 40));
        int found = 0;
        for (auto* label : page().all<UILabel>()) {
            if (!label->object()->activeInTree() || shownBy(*label).find(start) == std::string::npos) continue;
            ++found;
            const Vec2 box = label->size(), printed = label->printedSize(), at = label->object()->worldPosition().xy();
            EXPECT_LE(printed.x, std::min(box.x, 600.f) + 1) << page().name << " " << label->name();
            EXPECT_LE(printed.y, std::min(box.y, 900.f) + 1) << page().name << " " << label->name();
            for (float y = -230; y < 230; y += 10)
                for (float x = -230; x < 230; x += 20) ASSERT_EQ(label->linkAt(at + Vec2{x, y}), "") << label->name();
        }
        EXPECT_EQ(found, places) << page().name;
    }
};

TEST_F(HostileTexts, OnBoardsAndInTheirDialogs) {
    ASSERT_TRUE(goes("btBBS", board));
    for (auto& text : hostile) {
        SCOPED_TRACE(&text - hostile);
        answers("bbs/getMessageList", {{"BbsList",
                                        {{{"USER_ID", 1020},
                                          {"USER_NAME", text},
                                          {"TARGET_NAME", text},
                                          {"BODY", text},
                                          {"ENABLE_REPORT_FLG", 1},
                                          {"ENABLE_BLOCK_FLG", 1}}}}});
        ASSERT_TRUE(press("ReloadButton"));
        expectShownAsWritten(text, 2);
        ASSERT_TRUE(goes("CellButton", detail));
        expectShownAsWritten(text, 3);
        ASSERT_TRUE(goes("ReplyButton", writing));
        expectShownAsWritten(text, 1);
        answers("bbs/getAddressList", {{"RecommendAddressList", {{{"TARGET_NAME", text}}}}});
        ASSERT_TRUE(goes("OpenSelectDialogButton", "UIPageMessageDialog_SelectTarget"));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("TargetButton", writing) && settles());
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("CloseButton", detail) && press("MenuButton"));
        player.plays(0.6);
        answers("bbs/reportMessage", {{"SuccessFlg", 1}});
        ASSERT_TRUE(press("ReportButton") && goes("btOk", "UIPageCommon_OkDialog"));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("btOk", detail));
        ASSERT_TRUE(press("BlockButton") && goes("btOk", "UIPageCommon_OkDialog"));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("btOk", detail) && goes("CloseButton", board) && settles());
    }
}

TEST_F(HostileTexts, OnCardsDecksAndGyms) {
    ASSERT_TRUE(goes("btGym", noGym));
    for (auto& text : hostile) {
        SCOPED_TRACE(&text - hostile);
        const nlohmann::json master{{"USER_ID", 1020}, {"USER_NAME", text}, {"ICON_FILE_PATH", "e[-]"}};
        answers("gym/search", {{"gymInfo", {{"id", 101}, {"name", text}, {"detail", text}, {"masterInfo", master}}}});
        ASSERT_TRUE(press("btSearch"));
        expectShownAsWritten(text, 3);
        ASSERT_TRUE(goes("btDeck", deck));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("btBack", noGym) && goes("btBoard", othersBoard));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("CloseButton", noGym));
    }
}

TEST_F(HostileTexts, InHisGymAndInTheBlockList) {
    player.server.arrange("join ishidan");
    for (auto& text : hostile) {
        SCOPED_TRACE(&text - hostile);
        const nlohmann::json user{{"USER_ID", 1020}, {"USER_NAME", text}};
        answers("gym/getDetail",
                {{"gymInfo",
                  {{"id", 101}, {"name", text}, {"detail", text}, {"masterInfo", user}, {"discipleInfo", {user}}}},
                 {"memberLogList", {{{"body", "12/26 10:00\n" + text}}}}});
        ASSERT_TRUE(goes("btGym", gym));
        expectShownAsWritten(text, 3);
        if (&text - hostile == 4) player.look("social-gym-long");
        for (auto* tab : {"Tab2", "Tab4"}) {
            ASSERT_TRUE(press(tab));
            expectShownAsWritten(text, 2);
        }

        answers("blacklist/getList", {{"UserList", {user}}});
        ASSERT_TRUE(visitsBlockList());
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(goes("btReleaseBlock", "UIPageCommon_OkDialog"));
        expectShownAsWritten(text, 1);
        ASSERT_TRUE(press("btOk") && isTold("メインページに戻ります") && player.waitsFor(home));
    }
}

TEST_F(HostileTexts, AGymIsNamedAsWrittenOrNotAtAll) {
    ASSERT_TRUE(goes("btGym", noGym));
    for (auto& text : {hostile[0], hostile[5], std::string("\xFF\xFE")})
        ASSERT_TRUE(enters("_nameInput", text) && press("btEstablishment") && isTold("使用できません")) << text;
    ASSERT_TRUE(enters("_nameInput", hostile[2]) && press("btEstablishment") && isTold("立ち上げました"));
    ASSERT_TRUE(player.waitsFor(gym) && press("btWrite") && enters("_input", hostile[3]) && press("btConfirm") &&
                isTold("変更しました"));
    const auto found = TownClient(player.server).call<API_gym_search::result>({{"gym_id", firstFounded()}})->gymInfo;
    EXPECT_EQ(found->name, hostile[2].substr(0, 12));
    EXPECT_EQ(found->detail, times(40, "ゑ\n"));
}

TEST_F(HostileTexts, WhatHeTypesIsPostedAsWrittenOrRefused) {
    TownClient reader(player.server);
    ASSERT_TRUE(goes("btBBS", board) && goes("WriteButton", writing));
    for (auto& text : {hostile[0], hostile[5], std::string("\xFF\xFE"), std::string("　 ")})
        ASSERT_TRUE(enters("_messageInput", text) && press("PostButton") && isTold("不適切な言葉")) << text;
    ASSERT_TRUE(goes("CloseButton", board));
    for (auto [typed, posted] : {std::pair(hostile[2], hostile[2]), {times(150, "Ｗ"), hostile[4]}}) {
        player.server.arrange("wait 5");
        ASSERT_TRUE(posts(typed));
        EXPECT_EQ(reader.call<API_bbs_getMessageList::result>({{"bbs_type", API_bbs_getMessageList::World}})
                      ->BbsList[0]
                      ->BODY,
                  posted);
    }
}
