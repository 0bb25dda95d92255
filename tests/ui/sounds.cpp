/*
 * Taps buttons, switches and links in a running game and checks which effects follow, then visits
 * the screens to check that each starts its music. The tests put their objects on a panel of very
 * high depth, so a tap in the middle reaches them and not the page below. Earlier effects are
 * stopped or waited out before a tap, because what still plays would otherwise be counted too.
 */
#include "core/util/upper_case.hpp"
#include "core/widgets.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include <gmock/gmock.h>
#include <set>

namespace {

/// The effects that play within the next moment.
std::set<std::string> listens(Player& player) {
    // The condition is never met, so the whole 0.3 seconds pass and late effects are caught as
    // well. Music is ignored, and an effect heard in several frames or from several players is
    // entered once.
    std::set<std::string> heard;
    auto hear = [&] {
        for (auto* sound : player.screen.world.root().all<TQAudioPlayer>())
            if (sound->Type() == AUDIO_TYPE::SE) heard.insert(sound->ResID());
        return false;
    };
    player.until(hear, 0.3);
    return heard;
}

} // namespace

TEST(Sounds, AButtonThatNobodyThoughtOfSoundsAndNoneSoundsTwice) {
    // An empty set means silence. An effect from the handler replaces the button's own, as for
    // btCoin, while music does not, as for btTune. An effect from elsewhere in the same frame, as
    // for btInTheDin, must not silence the button. A disabled button and one 1136 high stay
    // silent.
    const struct {
        const char* name;
        std::set<std::string> heard;
        const char* own = nullptr;    ///< what its handler plays
        const char* beside = nullptr; ///< what something else plays in the same frame
        bool enabled = true;
        float height = 80;
    } buttons[] = {
        {"btNew", {"RES_ID_SE_UI_BUTTON_MAIN"}},
        {"btCloseNew", {"RES_ID_SE_UI_BUTTON_BACK_OR_CLOSE"}},
        {"btCoin", {"RES_ID_SE_UI_GET_COIN"}, "RES_ID_SE_UI_GET_COIN"},
        {"btTune", {"RES_ID_SE_UI_BUTTON_MAIN"}, "RES_ID_BGM_SHOP"},
        {"btInTheDin", {"RES_ID_SE_UI_BUTTON_MAIN", "RES_ID_SE_UI_GET_COIN"}, nullptr, "RES_ID_SE_UI_GET_COIN"},
        {.name = "btGrey", .enabled = false},
        {.name = "btReadOn", .height = 1136},
    };
    Player player;
    ASSERT_TRUE(player.goesHome());
    for (auto& row : buttons) {
        Object* object = player.screen.world.root().create(row.name);
        object->add<engine::UIPanel>()->setDepth(2'000'000);
        object->add<UIWidget>()->setSize({200, row.height});
        auto* button = object->add<UIButton>();
        button->setEnabled(row.enabled);
        if (row.own) button->clicked.subscribe(button, [&] { TQAudioManager::Play(row.own); });
        // The effect of the row before may still be playing and would count for this one.
        TQAudioManager::StopAllAtType(AUDIO_TYPE::SE);
        player.plays(0.1);

        player.screen.tap({0, 0});
        if (row.beside) TQAudioManager::Play(row.beside);
        EXPECT_EQ(listens(player), row.heard) << row.name;
        // Left in place, it would share the middle of the screen with the next row's button.
        object->destroy();
    }
}

TEST(Sounds, ADoubleClickOnASwitchSoundsOnce) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    int heard = 0;
    auto& audio = *TQAudioManager::Instance();
    // Counts requests instead of collecting names, since a set could not tell one sound from two.
    audio.requested.subscribe(&audio, [&] { ++heard; });
    for (bool isButton : {true, false}) {
        Object* object = player.screen.world.root().create("switch");
        object->add<engine::UIPanel>()->setDepth(2'000'000);
        object->add<UIWidget>()->setSize({200, 80});
        // The cast gives both branches the type void, which the conditional needs.
        isButton ? object->add<UIButton>()->setSwitches(true) : void(object->add<engine::UIToggle>());
        for (int clicks = 0; clicks < 2; ++clicks) {
            // The count is cleared after the pause, so each pair of taps starts at zero. The
            // second round shows that a switch sounds again once time has passed.
            player.plays(0.5), heard = 0;
            player.screen.tap({0, 0}), player.screen.tap({0, 0});
            EXPECT_EQ(heard, 1) << (isButton ? "button" : "toggle");
        }
        object->destroy();
    }
}

TEST(Sounds, ALinkSoundsAndOtherTextDoesNot) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    Object* object = player.screen.world.root().create("post");
    object->add<engine::UIPanel>()->setDepth(2'000'000);
    auto* label = object->add<UILabel>();
    object->add<engine::UITouchArea>()->setSize({200, 80});
    // The same label is used twice: only the text with a url tag makes the tap sound.
    for (auto [text, sounds] : {std::pair{"リプレイ", 0u}, {"[url=1]リプレイ[/url]", 1u}}) {
        label->setText(text);
        TQAudioManager::StopAllAtType(AUDIO_TYPE::SE);
        player.plays(0.1);
        player.screen.tap({5, 0});
        EXPECT_EQ(listens(player).size(), sounds) << text;
    }
}

TEST(Sounds, EveryScreenBeginsItsMusic) {
    const std::set<std::string> without = {"UIScreenMainGame",        "UIScreenElection",
                                           "UIScreenResult",          "UIScreenTutorial", // their pages choose
                                           "UIScreenCharacterSelect",                     // what led there plays on
                                           "UIScreenDebug",           "UIScreenMaintenance"};
    Player player;
    ASSERT_TRUE(player.goesHome());
    knowsTheTown(player);
    int visited = 0;
    for (auto& file : engine::files::list(engine::folders().content + "/resources/templates")) {
        // Everything before the first dot is the screen's name, and in capitals behind RES_ID_ it
        // is also its resource name.
        const std::string name = file.substr(0, file.find('.'));
        if (!name.starts_with("UIScreen") || without.contains(name)) continue;
        // Without this, music left over from the previous screen could pass for this one's.
        TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM);
        // The handle goes empty when the old screen is destroyed, which tells a finished change
        // from one that is still under way.
        const Handle<TQUIContentBase> before = &currentScreen();
        TQUISystemManager::setScreenChange("RES_ID_" + upperCase(name));
        std::string music; // some screens miss their sender, and soon give way to another
        ASSERT_TRUE(player.until([&] {
            // Read only while the named screen is there, so the last value stays its own even if
            // another screen follows at once.
            if (player.finds(name)) music = TQAudioManager::GetCurrentBGMResID();
            return !before && (!player.page().empty() || player.isAsked());
        })) << name;
        EXPECT_THAT(music, testing::StartsWith("RES_ID_BGM_")) << name;
        // A dialog is in the way, so the game is started afresh before the next screen.
        if (player.isAsked()) player.start(), player.goesHome();
        ++visited;
    }
    // Guards against a loop that passes because it found hardly any templates.
    EXPECT_GT(visited, 15);
}
