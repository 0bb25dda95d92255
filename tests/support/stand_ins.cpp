#include "support/stand_ins.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "pages/tq_ui_screen_base.hpp"
#include "engine/io/database.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <filesystem>
#include <vector>

namespace fs = std::filesystem;

struct StandInPage : TQUIPageBase {
    Routine UIInit() override { co_return; }
    void UIButtonClicked(engine::UIButton&) override {}
};
COMPONENT(StandInPage)

struct StandInScreen : TQUIScreenBase {
    static void describe(Describe<StandInScreen> d) { d.base<TQUIScreenBase>(); }
};
COMPONENT(StandInScreen)

void standIn(Player& player, std::initializer_list<std::string> names, std::map<std::string, std::string> files) {
    // Content of his own: links to the built one, and copies of its databases.
    auto& folders = engine::folders();
    const fs::path built = folders.content, own = folders.cache + "/stand-ins";
    for (const std::string part : {"resources", "streaming"})
        for (auto& entry : fs::recursive_directory_iterator(built / part)) {
            if (entry.is_directory()) continue;
            const auto to = own / entry.path().lexically_relative(built);
            fs::create_directories(to.parent_path());
            part == "streaming" ? fs::copy(entry, to) : fs::create_symlink(entry, to);
        }

    std::vector all(names);
    all.push_back("UIPageStandIn");
    for (auto& name : all) {
        const std::string& file = files[name] = "stand-in-" + name + ".tpl";
        engine::files::write(own / "resources" / file,
                             name + (name.starts_with("UIScreen")
                                         ? "\n  + StandInScreen _defaultPageResourceID=RES_ID_UIPAGESTANDIN"
                                           "\n  + AppUIContentManager\n"
                                         : "\n  + UIPanel\n  + StandInPage\n"));
    }
    engine::Database ids(own / "streaming/main_resource_info");
    ids.run("PRAGMA synchronous = OFF");
    for (auto& [name, file] : files) {
        const std::string id = TQResourceManager::GetResIDAtResName(name);
        ids.run("DELETE FROM RES_ID_INFO_MST WHERE RES_ID = ?", {id});
        ids.run("INSERT INTO RES_ID_INFO_MST VALUES (?, ?, ?, '', '0', '', '0')", {id, name, file});
    }
    folders.content = own;
    player.takes("with stand-ins");
}
