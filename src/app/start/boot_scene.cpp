#include "app/start/boot_scene.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/built_in.hpp"
#include "app/start/app_manager.hpp"
#include "engine/scenes.hpp"
#include "engine/ui/panel.hpp"
#include "engine/window/application.hpp"
#include "net/causes.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "pages/ui_mask_dialog_queue.hpp"
#include <fmt/format.h>

/// The fader lies above all pages, and takes the touches unless it is clear. Only what asks for the player's attention
/// lies above it.
constexpr auto boot = R"(
boot
  GUIRootMain
  Mask
    + UIPanel depth=900000 opaque=true
    + Tween property=alpha from=0 to=1 seconds={fade}
    + TQUIFaderPanel
    dark
      + UISprite atlas=CommonUIAtlas sprite=white size=1400,1400 color=#120e22
      + UITouchArea
  MaskDialogs
    + AppMaskContentManager
    + UIMaskDialogQueue
  AppManager
    + AppResolutionChanger
    + AppWWWManager
    + AppManager GUIRootMain=@GUIRootMain MaskObject=@Mask _updateViewSeconds={stay}
  LocalPush
    + LocalPush
)";

namespace {

/// What the calls to the server need of the game around them.
struct Game : APIApplication {
    std::string DBVer() override { return AppManager::DBVer; }
    void setBaseParam(std::map<std::string, std::string> values) override {
        if (auto state = AppGNaviStaticParam::Instance()) state->BaseParam = std::move(values);
    }
    void Restert() override { AppManager::Restert(); }
    bool openDialog(std::shared_ptr<UIMaskDialogSender> sender) override {
        auto* world = AppWWWManager::Instance() ? AppWWWManager::Instance()->object()->world() : nullptr;
        auto* dialogs = world ? world->root().below<UIMaskDialogQueue>() : nullptr;
        if (dialogs) dialogs->openDialog(std::move(sender));
        return dialogs;
    }
};

void offerBoot(engine::Scenes& scenes, double fade, double stay) {
    const auto text = fmt::format(boot, fmt::arg("fade", fade), fmt::arg("stay", stay));
    scenes.offer("boot", [text](Object& root) { engine::Template(text, "boot").make(root); });
}

/// Has the first screen come, and the fader gone?
bool showsFirstScreen(engine::World& world) {
    return TQSystemManager::IsInit() && TQUISystemManager::Instance()->CacheStackManager().CurrentPage() &&
           world.find("Mask")->get<engine::UIPanel>()->alpha() == 0;
}

} // namespace

void offerAppScenes(engine::Scenes& scenes) {
    static Game game;
    AppWWWManager::application = &game;
    AppWWWManager::_userInfo = &AccountManager::Instance();
    engine::report = [](const std::exception_ptr& error) {
        engine::logError(withCauses(error));
        unusable_answer::tellOf(error);
    };
    offerBoot(scenes, 0.3, 3);
    scenes.offer("maintenance", [](Object& root) {
        for (auto part : {"templates/UIScreenMaintenance", "templates/UIMaskBoards"})
            if (auto made = builtInTemplate(part)) made->make(root);
    });
}

void hurryToTitle(engine::Scenes& scenes, engine::Application& application) {
    offerBoot(scenes, 0, 0);
    application.world.drawing.subscribe(application.world.frames, [&application] {
        if (showsFirstScreen(application.world)) application.quit();
    });
}
