// show FILE.tpl: puts a template into a window, to look at it and touch it. It is read anew whenever it is saved.
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/template.hpp"
#include "engine/waits.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include "resources/loading/looks.hpp"
#include <filesystem>
#include <fstream>
#include <sstream>

using namespace engine;

static Routine show(World& world, std::string file) {
    Handle<Object> page;
    for (std::filesystem::file_time_type last{};; co_await seconds(0.3)) {
        std::error_code gone;
        auto now = std::filesystem::last_write_time(file, gone);
        if (gone || now == last) continue;
        last = now;
        if (page) page->destroy();
        guarded([&] {
            std::stringstream text;
            text << std::ifstream(file).rdbuf();
            page = Template(text.str(), file).make(world.root());
        });
    }
}

int main(int count, char** words) {
    if (count != 2 || !std::filesystem::exists(words[1])) return logError("show FILE.tpl"), 2;
    folders() = Folders::usual("mirvek");
    prepareLooks();
    Window window(words[1], 480, 852);
    Application app;
    app.pointer.run(show(app.world, words[1]));
    window.run(app);
}
