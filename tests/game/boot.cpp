#include "app/account_manager.hpp"
#include "app/app_manager.hpp"
#include "app/boot_scene.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "engine/scenes.hpp"
#include "engine/ui/label.hpp"
#include "engine/window/application.hpp"
#include "library/shipped.hpp"
#include "net/prefs_wrapper.hpp"
#include "resources/looks.hpp"
#include <gtest/gtest.h>

TEST(Boot, BringsTheDataUpToDateThenAsksForTheTitle) {
    Shipped client;
    engine::folders().content = std::filesystem::absolute(BUILD_DIR "/content");
    prepareLooks();
    engine::Application app;
    engine::Scenes scenes(app.world);
    offerAppScenes(scenes);
    scenes.load("boot");

    std::string said;
    auto stepUntil = [&](auto test) {
        for (int i = 0; i < 600 && !test(); ++i) {
            app.step(1.0 / 30);
            if (auto* view = app.world.root().find("_stateLabel"))
                if (auto& text = view->get<engine::UILabel>()->text(); !said.ends_with(text + "|")) said += text + "|";
            usleep(500);
        }
        return test();
    };
    ASSERT_TRUE(stepUntil([] { return TQSystemManager::IsInit(); })) << said;
    EXPECT_EQ(said, "|バージョン情報取得中...|データ取得中...|");
    EXPECT_FALSE(AppManager::DBVer.empty());
    EXPECT_EQ(PrefsWrapper::GetInt(AppManager::DOWNLOAD_COMPLETE, -1), 0);
    EXPECT_TRUE(stepUntil([] { return AccountManager::Instance().IsVolumeReseted.value(); }));

    AppManager::Restert();
    app.step(1.0 / 30);
    EXPECT_FALSE(TQSystemManager::IsInit());
    EXPECT_TRUE(stepUntil([] { return TQSystemManager::IsInit(); })) << "once more, from the start";
}

TEST(AppManager, NamesTheResourceOfAServersPath) {
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::UNIT_ICON, "abc"), "RES_ID_IABC_ICON");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_SYMBOL, "abc"), "RES_ID_ABC_MYROOM_PVP");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::GUARDIAN_CUTIN, "abc", 3), "RES_ID_IABC_03_CUTIN");
    EXPECT_EQ(AppManager::GetFilePathToResourceID(AppDefine::UNIT_ICON, ""), "");
}
