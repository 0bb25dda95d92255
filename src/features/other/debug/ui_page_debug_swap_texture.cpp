#include "features/other/debug/ui_page_debug_swap_texture.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/world.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "ui/debug_page.hpp"
#include "ui/lists/ui_list_view.hpp"
#include <nlohmann/json.hpp>
#include <regex>

using Tool = UIPageDebug_SwapTexture;
COMPONENT(UIPageDebug_SwapTexture)

void Tool::describe(Describe<Tool> d) {
    d.field("_categoryPopupList", &Tool::_categoryPopupList)
        .field("_scrollRoot", &Tool::_scrollRoot)
        .field("_handle", &Tool::_handle)
        .operation("CloseWindow", &Tool::CloseWindow);
}

void Tool::OpenDialog(engine::World& world) {
    DebugPage::Allow();
    Object* above = world.root().find("Mask")->parent();
    TQResourceManager::GetObject(above, "RES_ID_UIPAGEDEBUG_SWAPTEXTURE", [above](const std::string&, auto window) {
        if (window && !above->below<Tool>()) window->make(*above);
    });
}

Routine Tool::setUp() {
    constexpr const char* slotList = "RES_ID_TEMPLATELIST";
    _handle->drag.subscribe(
        this, [this](Vec2 step) { object()->setPosition(object()->position() + Vec3{step.x, step.y, 0}); });
    Loader.Request<TextAsset>(slotList);
    co_await Loader.LoadWait();
    const auto text = Loader.Get<TextAsset>(slotList);
    if (!text) co_return;

    const auto resources = TQDataParser_ResIDInfo::Instance().ParseList();
    std::vector<std::string> categories;
    for (auto& described : nlohmann::json::parse(text->text)) {
        auto& slot = _slots.add();
        slot.CategoryText = described.at("CategoryText");
        slot.OverviewText = described.at("OverviewText");
        slot.RegexText = described.at("RegexText");
        const std::regex pattern(slot.RegexText);
        for (auto& row : resources)
            if (std::smatch found; std::regex_search(row->_resourceName, found, pattern))
                slot.SwapTargetList.push_back(found[1]);
        if (std::ranges::find(categories, slot.CategoryText) == categories.end())
            categories.push_back(slot.CategoryText);
    }
    _categoryPopupList->setItems(categories);
    if (!categories.empty()) _categoryPopupList->setValue(categories.front());
    _categoryPopupList->changed.subscribe(this, [this] { showCategory(); });
    showCategory();
}

void Tool::showCategory() {
    List<ResourceSwapInfo> shown;
    for (auto& slot : _slots)
        if (slot->CategoryText == _categoryPopupList->value()) shown.add(slot);
    _scrollRoot->Show(shown);
}
