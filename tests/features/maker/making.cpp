#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "maker.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/current_pages.hpp"
#include "support/random_stage.hpp"
#include "support/reader.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"

namespace {

struct Making : Maker {
    const int firstCode = 100001 + int(townRows("maker-stages").size()); ///< after the residents'

    void drags(const std::string& from, const std::string& to) {
        player.screen.drag(placesOf(from).at(0), placesOf(to).at(0));
        player.screen.pointer.release();
        player.plays(0.5);
    }

    testing::AssertionResult goesOnFrom(int step, int last = 5) {
        while (++step <= last)
            if (auto done = goes("NextButton", steps[step]); !done) return done;
        return testing::AssertionSuccess();
    }

    /// As the town has it.
    CreateStageInfo stored(int code) {
        return CreateStageInfo(asks<API_maker_getEditInfo::result>(player, {{"stage_code", code}}));
    }

    /// Whom he can pick, in reading order.
    Texts offered() {
        Texts arts;
        for (auto* icon : player.screen.world.root().all<UIObjectCommon_ServantIcon>())
            if (icon->object()->activeInTree()) arts.push_back(icon->CharaThumbnail()->CharacterInfo()->FILE_PATH());
        return arts;
    }

    /// The options that are lit.
    Texts chosen() {
        Texts options;
        for (auto* button : player.screen.world.root().all<UIButton>())
            if (button->normalSprite() == "StageMakerScreen_btn_03") options.push_back(button->name());
        return options;
    }

    /// The opponent's units by their panels.
    static std::map<int, std::string> foes() {
        std::map<int, std::string> placed;
        for (auto& unit : MGManager::BattleInfo().Field(true)) placed[unit->FieldNumber()] = unit->UnitData().FILE_PATH;
        return placed;
    }
};

} // namespace

TEST_F(Making, AStageIsMadeLostWonPublishedAndMetByAnotherAsItWasPlaced) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own snail, lantern"));
    look("maker-top");
    ASSERT_TRUE(goes("MakeButton", steps[0]));
    ASSERT_TRUE(taps({"FieldEffectButton2", "TurnButton4"}));
    EXPECT_EQ(chosen(), (Texts{"FieldEffectButton2", "TurnButton4"}));
    tapsNth("UIObject_StageMakerFieldCell", 3); // beside the one in the middle
    player.plays(0.5);
    const auto places = placesOf("UIObject_StageMakerFieldCell");
    player.screen.drag(places.at(3), places.at(2)); // what he draws into the middle is chosen, too
    player.plays(0.3);
    player.screen.pointer.release();
    player.plays(0.5);
    ASSERT_TRUE(goes("InfoButton", told));
    const Vec2 twice = Reader::page().find("btOk")->worldPosition().xy();
    const Texts before = chosen();
    for (int taps = 0; taps < 3; ++taps) player.plays(0.4), player.screen.tap(twice);
    ASSERT_TRUE(player.sees(steps[0]));
    EXPECT_EQ(chosen(), before) << "an option lies where he has closed the help";
    look("maker-step1");
    ASSERT_TRUE(goesOnFrom(0, 1));
    ASSERT_TRUE(taps({"PercentButton1"}));
    tapsNth("UIObject_StageMakerItem", 0);
    ASSERT_TRUE(goes("NextButton", told)) << "items are to fall, and none is ticked";
    ASSERT_TRUE(goes("btOk", steps[1]));
    for (int item : {0, 3, 3}) player.screen.tap(placesOf("UIObject_StageMakerItem").at(item)); // a double click
    look("maker-step2");
    ASSERT_TRUE(goesOnFrom(1, 2));
    ASSERT_TRUE(goes("NextButton", told)) << "nobody is picked";
    ASSERT_TRUE(goes("btOk", steps[2]));

    const Texts newest = offered();
    ASSERT_TRUE(goes("SortButton", "UIPageFormation_SetUnitSort"));
    ASSERT_TRUE(taps({"btSortCost", "btSortAscend"}));
    ASSERT_TRUE(goes("btSortConfirm", steps[2]));
    player.plays(0.3);
    const Texts cheapest = offered();
    EXPECT_NE(cheapest, newest);
    player.screen.pointer.press(placesOf("objThumbnail").at(5));
    player.plays(0.7);
    player.screen.pointer.release();
    ASSERT_TRUE(player.waitsFor(detail, 5) && closesFrontPage(player) && player.waitsFor(steps[2], 5));
    EXPECT_FALSE(player.finds("pick0")) << "a long press picks nobody";
    const Vec2 grown = placesOf("objThumbnail").at(std::ranges::find(cheapest, "komainu") - cheapest.begin());
    player.screen.tap(grown), player.screen.tap(grown), player.plays(0.3);
    ASSERT_TRUE(taps({"pick1", "pick0"})) << "it may stand there more than once";
    for (int unit : {0, 0, 1, 3, 4}) tapsNth("objThumbnail", unit); // he has each but once
    ASSERT_TRUE(player.tapTwice("pick2"));
    EXPECT_TRUE(player.finds("pick2") && !player.finds("pick3")) << "the next one has moved up, and stays";
    look("maker-step3");
    ASSERT_TRUE(goesOnFrom(2, 3));
    drags("panel4", "bench3"); // three units have no third place there
    drags("panel4", "bench2"); // they change places
    drags("panel4", "panel0");
    drags("bench1", "panel5");
    look("maker-step4");
    ASSERT_TRUE(goesOnFrom(3, 4));
    ASSERT_TRUE(taps({"ThoughtButton2", "DepthButton2", "GuardianButton3"}));
    look("maker-step5");
    ASSERT_TRUE(goesOnFrom(4));
    for (auto* title : {"", "ひとらー"}) {
        types("_input", title);
        ASSERT_TRUE(goes("NextButton", told) && goes("btOk", steps[5])) << "it can't be called so: " << title;
    }
    types("_input", "三びきの{0}門");
    ASSERT_TRUE(taps({"TagButton0", "TagButton2"}) && player.tapTwice("TagButton7"));
    EXPECT_TRUE(player.finds("TagButton7Tick"));
    player.tap("TagButton4");
    look("maker-step6");

    for (int step = 4; step >= 0; --step) ASSERT_TRUE(goes("BackButton", steps[step]));
    ASSERT_TRUE(goes("BackButton", asked));
    ASSERT_TRUE(goes("btNo", steps[0]));
    EXPECT_FALSE(player.screen.mayClose());
    player.plays(0.5);
    EXPECT_TRUE(player.finds("_losesStage")) << "closing the window would lose it, too";
    ASSERT_TRUE(player.tap("btNo"));
    ASSERT_TRUE(goesOnFrom(0));
    ASSERT_TRUE(goes("NextButton", picture));
    EXPECT_TRUE(player.screen.mayClose()) << "it is saved";
    look("maker-done");
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    look("maker-battle");
    const auto placed = foes();
    const auto& battle = *MGManager::Battle().BattleData.BattleInfo;
    const auto& opponent = *battle.enemyPlayerInfo;
    EXPECT_EQ(battle.areaInfo->QUEST_AREA_FILE_PATH, "paper");
    EXPECT_EQ(battle.areaInfo->TURN, 20);
    EXPECT_EQ(battle.fieldInfo->FIELD_TYPE, 2);
    EXPECT_EQ(battle.fieldInfo->FIELD_DETAIL, "突撃ゲージが2倍たまります。");
    EXPECT_EQ(battle.fieldInfo->FIELD_DROP_INFO.size(), 2u);
    EXPECT_GT(battle.fieldInfo->FIELD_DROP_INFO[0]->DROP_RATE, 0);
    EXPECT_TRUE(opponent.THINK_RANK == 3 && opponent.LOGIC_DATA[0]->FILL_PANEL < 0);
    const auto& guarded = *battle.enemyDeckInfo[0]->charaInfo;
    const auto isGuardians = [](auto& skill) { return skill->SKILL_DIV == int(MGDef::SKILL::SKILL_DIV::GUARDIAN); };
    EXPECT_TRUE(guarded.GUARDIAN_INFO && std::ranges::any_of(guarded.SKILL_INFO, isGuardians));
    EXPECT_EQ(battle.autoDiv, int(MGDef::AUTO_DIV::CAN_ATUO)) << "he may leave it to the computer";
    EXPECT_EQ(placed, (std::map<int, std::string>{{3, cheapest[1]}, {8, cheapest[4]}}));
    ASSERT_TRUE(givesUp());
    look("maker-test-lost", 1);
    ASSERT_TRUE(player.tap("ToNextButton"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fighter.playsToTheEnd() && player.waitsFor("UIPageCommon_Win"));
    for (int taps = 0; taps < 5; ++taps) player.screen.tap({0, -516}), player.plays(0.5);
    ASSERT_TRUE(player.waitsFor(result)) << "who taps the cut-in away publishes nothing unread";
    look("maker-test-won", 1);
    EXPECT_EQ(player.text("_myStageNextButtonLabel"), "公開");
    ASSERT_TRUE(goes("ToEditButton", asked) && goes("btNo", result)) << "he would have to win it again";
    ASSERT_TRUE(goes("ToNextButton", picture));
    look("maker-published");
    ASSERT_TRUE(goes("btShare", share));
    look("maker-share");
    const std::string id = player.text("_stageIdLabel"), code = id.substr(id.size() - 6);
    for (auto* way : {"btLine", "btTwitter"}) {
        const std::string text = shares(way);
        EXPECT_TRUE(text.starts_with("【挑戦状】") && text.ends_with("\n#ミルベクダルボラ")) << text;
        EXPECT_NE(text.find("『三びきの{0}門』(ステージID：" + code + ")"), text.npos) << text;
    }
    ASSERT_TRUE(goes("btWorldBBS", "UIPageMessageDialog_Write"));
    ASSERT_TRUE(goes("PostButton", told));
    ASSERT_TRUE(goes("btOk", share));
    ASSERT_TRUE(goes("btBack", picture));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_EQ(titles(), Texts{"三びきの{0}門"});
    EXPECT_EQ(placesOf("tag3").size(), 1u);
    EXPECT_EQ(player.text("_challengerLabel"), "0") << "his own tries don't count";
    EXPECT_EQ(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_HOME") << "the result's music ends with it";
    look("maker-mine");
    const std::string author = AccountManager::Instance().UserID;

    player.takes("second");
    ASSERT_TRUE(arrives(strong));
    ASSERT_TRUE(goes("PlayButton", others));
    ASSERT_TRUE(taps({"ToSearchButton"}));
    ASSERT_TRUE(goes("UserSearchButton", told)) << "nothing is sought";
    ASSERT_TRUE(goes("btOk", others));
    types("_userIdInput", author);
    ASSERT_TRUE(taps({"UserSearchButton"}));
    EXPECT_EQ(titles(), Texts{"三びきの{0}門"});
    ASSERT_TRUE(taps({"ToSearchButton"}));
    types("_stageIdInput", code);
    look("maker-search");
    ASSERT_TRUE(taps({"StageIdSearchButton"}));
    ASSERT_TRUE(opensCard(0));
    EXPECT_EQ(player.text("_trunLimitLabel").substr(0, 2), "20");
    const auto holds = [](const char* rule) { return Reader::page().find(rule)->get<UIWidget>()->alpha() == 1; };
    EXPECT_TRUE(holds("_crossFireSprite") && !holds("_attributeSprite"));
    ASSERT_TRUE(player.tap("btStart"));
    ASSERT_TRUE(setsOut());
    EXPECT_EQ(foes(), placed);
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(taps({"ToGoodButton"}));
    ASSERT_TRUE(goes("ToNextButton", others));
    ASSERT_EQ(titles().at(0), "三びきの{0}門");
    for (auto* count : {"_challengerLabel", "_winnerLabel", "_goodLabel"}) EXPECT_EQ(texts(count).at(0), "1") << count;
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Making, ASkinThatAUnitPutsOnShowsInEachStep) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own skin-ram-snow") && goes("MakeButton", steps[0]));
    ASSERT_TRUE(goesOnFrom(0, 2));
    const auto cardOf = [&](const std::string& look) {
        const auto cards = currentPages().CurrentPage()->object()->all<UICommonObject_CharacterThumbnail>();
        const auto isIt = [&](auto* card) {
            return card->CharacterInfo() && card->CharacterInfo()->FILE_PATH() == look;
        };
        const auto found = std::ranges::find_if(cards, isIt);
        return found == cards.end() ? nullptr : *found;
    };
    ASSERT_TRUE(cardOf("ram")) << "it is further down, or looks different";
    const auto ram = cardOf("ram")->object()->worldPosition().xy();
    player.screen.pointer.press(ram);
    player.plays(0.7);
    player.screen.pointer.release();
    ASSERT_TRUE(player.waitsFor(detail, 5) && player.until([&] {
        return player.tap("btEquip") || (player.tap("btShowSkinList") || player.tap("btBackToFront"), false);
    }));
    player.plays(1);
    ASSERT_TRUE(closesFrontPage(player) && player.waitsFor(steps[2], 5));
    EXPECT_TRUE(cardOf("skin-ram-snow"));
    const auto left = texts("unitValue");
    player.screen.tap(ram);
    ASSERT_TRUE(goesOnFrom(2, 3));
    EXPECT_TRUE(cardOf("skin-ram-snow"));

    ASSERT_TRUE(goes("BackButton", steps[2]) && taps({"pick0"}));
    EXPECT_EQ(texts("unitValue"), left);
    tapsNth("objThumbnail", 0);
    ASSERT_TRUE(goesOnFrom(2, 3));
    EXPECT_FALSE(cardOf("skin-ram-snow")) << "he has picked another in its place";
}

TEST_F(Making, ASavedStageIsEditedClearedAndPublishedFromTheStock) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own snail"));
    ASSERT_TRUE(goes("MakeButton", steps[0]));
    ASSERT_TRUE(taps({"TurnButton4"}));
    ASSERT_TRUE(goesOnFrom(0, 2));
    tapsNth("objThumbnail", 0);
    ASSERT_TRUE(goesOnFrom(2));
    types("_input", "ひとり");
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(goes("btNo", top));

    ASSERT_TRUE(goes("MyStageButton", mine));
    EXPECT_EQ(titles(), Texts());
    ASSERT_TRUE(taps({"ToStockButton"}));
    EXPECT_EQ(titles(), Texts{"ひとり"});
    ASSERT_TRUE(opensCard(0));
    look("maker-stock");
    player.tap("btRelease");
    ASSERT_TRUE(goes("btEdit", steps[0])) << "what isn't cleared can't be published";
    const Vec2 next = Reader::page().find("NextButton")->worldPosition().xy();
    for (int taps = 0; taps < 12; ++taps) player.screen.tap(next), player.plays(0.5);
    ASSERT_TRUE(player.sees(steps[5])) << "who taps on through the steps completes nothing unread";
    types("_input", "ふたたび");
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(givesUp());
    ASSERT_TRUE(goes("ToEditButton", steps[0]));
    ASSERT_TRUE(goesOnFrom(0));
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(goes("ToSaveButton", mine));
    ASSERT_TRUE(taps({"ToStockButton"}));
    EXPECT_EQ(titles(), Texts{"ふたたび"});
    ASSERT_TRUE(opensCard(0));
    EXPECT_EQ(player.text("_trunLimitLabel").substr(0, 2), "20");
    ASSERT_TRUE(goes("btRelease", asked));
    ASSERT_TRUE(goes("btOk", picture));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_EQ(titles(), Texts());
    ASSERT_TRUE(taps({"ToOpenButton"}));
    EXPECT_EQ(titles(), Texts{"ふたたび"});
}

TEST_F(Making, AnyStageThatIsOpenedAndSavedUntouchedIsTheSame) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own snail, lantern"));
    const auto copies = copiesOf(*asks<API_unit_getList::result>(player, makersUnits));
    std::mt19937 dice(11);
    for (int round = 0, code = 0; round < 6; ++round) {
        CreateStageInfo made = stored(code);
        randomise(made, copies, dice);
        made.StageId = code = asks<API_maker_setEditInfo::result>(player, made.SaveForm())->STAGE_CODE;

        ASSERT_TRUE(goes("MyStageButton", mine) && taps({"ToStockButton"}) && opensCard(0));
        ASSERT_TRUE(goes("btEdit", steps[0]));
        ASSERT_TRUE(goesOnFrom(0));
        ASSERT_TRUE(goes("NextButton", picture));
        ASSERT_TRUE(goes("btNo", top));
        EXPECT_EQ(sent(stored(code)), sent(made));
    }
}

TEST_F(Making, ASaveThatFailsInAnyWayLosesNothingAndMakesNoTwin) {
    ASSERT_TRUE(arrives(strong));
    ASSERT_TRUE(goes("MakeButton", steps[0]) && taps({"TurnButton2"}) && goesOnFrom(0, 2));
    for (int unit : {0, 1}) tapsNth("objThumbnail", unit);
    ASSERT_TRUE(goesOnFrom(2) && taps({"TagButton3"}));
    types("_input", "ねばり");

    player.server.arrange("made 10"); // on his other device: there is no room now
    ASSERT_TRUE(goes("NextButton", told));
    EXPECT_EQ(player.text("_messageLabel"), "ステージを保存できませんでした。");
    ASSERT_TRUE(goes("btOk", steps[5]) && goes("BackButton", steps[4]) && goesOnFrom(4));
    for (int code = firstCode; code < firstCode + 10; ++code)
        asks<API_maker_setStageStatus::result>(
            player, {{"stage_code", code}, {"action_div", API_maker_setStageStatus::Delete}});

    const Texts failures{"silent", "stall", "status=500", "cut", "garbage", "blank", "code=1004", "message"};
    std::string orders;
    for (int nth = 0; auto& failure : failures)
        orders += fmt::format("/appli/maker/setEditInfo.json {} {}\n", ++nth, failure);
    player.server.at(orders);
    AppWWWManager::Instance()->_timeoutSec = 1;
    ASSERT_TRUE(player.tap("NextButton"));
    for (auto& failure : failures) {
        ASSERT_TRUE(player.until([&] { return player.isAsked() && player.tap("btOk"); })) << failure;
        ASSERT_TRUE(player.until([&] { return !player.isAsked(); })) << failure;
        if (failure == "stall") AppWWWManager::Instance()->_timeoutSec = 10;
    }
    ASSERT_TRUE(player.waitsFor(picture) && goes("btNo", top));

    ASSERT_TRUE(goes("MyStageButton", mine) && taps({"ToStockButton"}));
    EXPECT_EQ(titles(), Texts{"ねばり"});
    const auto kept = stored(firstCode + 10);
    EXPECT_TRUE(kept.FieldTurn == 2 && kept.Election.size() == 2 && kept.TagIconList == std::vector{3});
}

TEST_F(Making, ThePictureDialogLeadsOnAndTellsOnlyItsFormsListener) {
    ASSERT_TRUE(arrives());
    std::string heard;
    for (auto [isOk, button, next] : {std::tuple{false, "btNo", top}, {true, "btOk", others}}) {
        auto sender = std::make_shared<UIPageStageMaker_ImageDialog::Sender>();
        sender->_isOkDialog = isOk, sender->_resIDName = "RES_ID_UIPAGESTAGEMAKER_PLAYTOP";
        sender->_yesText = "挑戦", sender->_noText = "保存";
        sender->_callback = [&] { heard += "told"; }, sender->_deleteCallBack = [&] { heard += "asked "; };
        ASSERT_TRUE(UIPageStageMaker_ImageDialog::openDialog(currentPages(), std::move(sender)));
        ASSERT_TRUE(player.waitsFor(picture) && goes(button, next));
        player.plays(0.5);
    }
    EXPECT_EQ(heard, "asked told");
}

TEST_F(Making, TheSixthPublicationStopsTheOldest) {
    ASSERT_TRUE(arrives("made 6"));
    ASSERT_TRUE(goes("MyStageButton", mine) && taps({"ToStockButton"}));
    Texts published;
    while (published.size() < 6) {
        ASSERT_TRUE(opensCard(0));
        EXPECT_EQ(player.text("_statusLabel"), "公開待ち");
        published.push_back(player.text("_stageIdLabel"));
        ASSERT_TRUE(goes("btRelease", asked) && goes("btOk", picture) && goes("btOk", mine));
    }
    ASSERT_EQ(titles().size(), 1u);
    ASSERT_TRUE(taps({"ToOpenButton"}) && opensCard(0));
    EXPECT_EQ(player.text("_stageIdLabel"), published.back());
    EXPECT_FALSE(player.finds("btEdit"));
    look("maker-open");

    ASSERT_TRUE(goes("btback", mine) && taps({"ToStockButton"}) && opensCard(0));
    EXPECT_EQ(player.text("_stageIdLabel"), published.front());
    EXPECT_EQ(player.text("_statusLabel"), "公開停止");
    EXPECT_TRUE(goes("btEdit", asked) && goes("btOk", steps[0]) && goes("BackButton", asked) && goes("btOk", top));
}

TEST_F(Making, TenStagesLeaveNoRoomUntilOneIsDeleted) {
    ASSERT_TRUE(arrives("made 10"));
    player.tap("MakeButton");
    look("maker-full");
    EXPECT_EQ(player.text("_createButtonLabel"), "ステージがいっぱいです。どれかを削除してください。");
    ASSERT_TRUE(goes("MyStageButton", mine));
    ASSERT_TRUE(taps({"ToStockButton"}));
    ASSERT_TRUE(opensCard(0));
    for (auto* button : {"btDelete", "btRelease", "btEdit"})
        ASSERT_TRUE(goes(button, asked) && goes("btNo", stage)) << button;
    ASSERT_TRUE(goes("btDelete", asked));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_TRUE(player.until([&] { return player.text("_countLabel").ends_with("9/10"); }, 5));
    ASSERT_TRUE(goes("btBack", top));
    EXPECT_TRUE(goes("MakeButton", steps[0]));
}
