#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/template.hpp"
#include "engine/ui/button.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include "resources/looks.hpp"

using namespace engine;

constexpr auto greeting = R"(
Greeting
  + UIPanel
  back
    + UITexture texture=back-title size=640,1136
  title pos=0,260,0
    + UILabel text=ミルベクダルボラ face=title fontSize=58 outlineWidth=12
  btQuit pos=0,-430,0
    + UISprite atlas=CommonUIAtlas sprite=CommonUI_btn_05 size=416,108
    + UIButton
    label pos=0,6,0
      + UILabel text=おわる fontSize=27 outlineWidth=5
)";

int main() {
    try {
        folders() = Folders::usual("mirvek");
        prepareLooks();
        Window window("ミルベクダルボラ", 480, 852);
        Application app;
        Object* page = Template(greeting, "greeting").make(app.world.root());
        page->below<UIButton>()->clicked.subscribe(page, [&] { app.quit(); });
        window.run(app);
    } catch (const std::exception& e) {
        logError(e.what());
        return 1;
    }
}
