#include "app/app_gnavi_static_param.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/unit_pages.hpp"
#include "views/emblem/editor/emblem_draft.hpp"
#include "views/emblem/editor/ui_object_parts_setting_view.hpp"
#include <gtest/gtest.h>
#include <random>

namespace {

const std::string editor = "UIPageEmblemEditor", message = "UIPageCommon_OkDialog";

struct EmblemEditor : testing::Test {
    bool goes(const std::string& button, const std::string& page = editor) { return goesBy(player, button, page); }
    Vec2 placeOf(const Object& object) { return {object.worldPosition().x, object.worldPosition().y}; }
    Vec2 placeOf(const std::string& name) { return placeOf(*player.screen.world.root().find(name)); }
    void picks(const std::string& name) {
        for (auto* cell : player.screen.world.root().all<UIObject_PartsCell>())
            if (cell->Item()->PartsName == name) return player.screen.tap(placeOf(*cell->object()));
        FAIL() << "no cell shows " << name;
    }
    std::string stored() { return asks<API_emblem_getEmblem::result>(player)->emblemData; }

    Player player;
};

} // namespace

TEST_F(EmblemEditor, OneIsComposedColouredReorderedSavedAndSeenInTheHeader) {
    ASSERT_TRUE(player.goesHome() && goes("icEmblem"));
    auto state = AppGNaviStaticParam::Instance();
    const std::string first = state->_emblemID;
    EXPECT_FALSE(state->IsConfirmDialog());

    picks("一番星");
    EXPECT_TRUE(state->IsConfirmDialog());
    EXPECT_TRUE(player.finds("lock4") && !player.finds("lock1"));
    ASSERT_TRUE(goes("btRed") && goes("DecisionButton", message) && goes("btOk")) << "a colour that he lacks";
    player.look("emblem-locked");
    picks("留守番の猫");
    ASSERT_TRUE(goes("btFooter"));
    picks("晴れの帯");
    ASSERT_TRUE(goes("btRed") && goes("btCentre"));
    player.look("emblem-parts");
    const Handle<Object> part = player.screen.world.root().below<UIObject_PartsCell>()->object();
    swipes(player, placeOf(*part), placeOf(*part) + Vec2{0, 150}, 2);
    const Vec2 scrolled = placeOf(*part);
    ASSERT_TRUE(goes("btCentre"));
    EXPECT_EQ(placeOf(*part), scrolled) << "the tab is open already";

    ASSERT_TRUE(goes("SwitchButton"));
    player.screen.drag(placeOf("layer3"), placeOf("layer1"));
    player.look("emblem-layers");
    player.screen.pointer.release();
    player.plays(0.1);
    EXPECT_EQ(player.text("layer1Name"), "留守番の猫");

    player.server.always("result={\"errorCode\":1}");
    ASSERT_TRUE(goes("DecisionButton", message));
    player.server.always("");
    ASSERT_TRUE(goes("btOk"));
    EXPECT_EQ(state->_emblemID, first);
    EXPECT_TRUE(state->IsConfirmDialog());

    ASSERT_TRUE(goes("DecisionButton", message) && player.tap("btOk") && settlesAtHome(player));
    EXPECT_EQ(stored(), "e201090204003203990202990205000300020");
    EXPECT_EQ(player.screen.world.root().find("_emblemObject")->below<UISprite>()->sprite(), "I60201090");
}

TEST_F(EmblemEditor, AnIdThatLeavesOutEmptyLayersIsUnchangedUntilHePicks) {
    ASSERT_TRUE(player.goesHome());
    const std::string two = stored().substr(0, 1 + 2 * 6);
    auto owned = Json::parse(player.server.last())["result"];
    owned["emblemData"] = two;
    player.server.at("/appli/emblem/getEmblem.json 1 result=" + withoutBlanks(owned) +
                     "\n/appli/common/getGlobalInfo.json 1 result={\"globalInfo\":{\"ICON_FILE_PATH\":\"" + two +
                     "\"}}");
    auto state = AppGNaviStaticParam::Instance();
    state->run(state->ResetGlobalInfo());
    ASSERT_TRUE(player.until([&] { return state->_emblemID == two; }, 5) && goes("icEmblem"));
    EXPECT_FALSE(state->IsConfirmDialog());
    picks("一番星");
    EXPECT_TRUE(state->IsConfirmDialog());
    ASSERT_TRUE(goes("btMain", "UIPageCommon_YesNoDialog") && goes("btOk", "UIPageMypage_Main"));
    EXPECT_FALSE(state->IsConfirmDialog()) << "nor is he asked again at home";
}

TEST_F(EmblemEditor, WhateverItMakesReadsBackEqualAlsoFromAMalformedId) {
    ASSERT_TRUE(player.goesHome());
    auto owned = *asks<API_emblem_getEmblem::result>(player);
    Logged log;
    owned.emblemData = "e2010";
    EmblemDraft draft(owned);
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(draft.EmblemID(), "e" + std::string(36, '0'));

    std::mt19937 chance(1);
    for (int step = 0; step < 300; ++step) {
        const auto type = EmblemParts::TYPES[chance() % 6];
        const auto parts = draft.PartsList(type);
        draft.Pick(*parts[chance() % parts.size()]);
        draft.Color(type, chance() % 5);
        draft.Swap(chance() % 6, chance() % 6);
        owned.emblemData = draft.EmblemID();
        ASSERT_EQ(EmblemDraft(owned).EmblemID(), owned.emblemData);
        if (step > 100 && draft.HasOnlyOwnedColors() && step % 10 == 0)
            EXPECT_TRUE(asks<API_emblem_setEmblem::result>(player, {{"emblem_data", owned.emblemData}})->successFlg);
    }
}
