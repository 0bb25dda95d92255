#include "features/other/debug/ui_object_debug_tool_swap_cell.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "engine/world.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <algorithm>
#include <filesystem>
#include <regex>
#include <set>

using Cell = UIObject_DebugTool_SwapCell;
COMPONENT(UIObject_DebugTool_SwapCell)

std::vector<std::string> ResourceSwapInfo::Candidates() const {
    std::set<std::string> kept;
    for (auto& candidate : SwapTargetList)
        if (candidate == Selected || candidate.find(Filter) != candidate.npos) kept.insert(candidate);
    return {kept.begin(), kept.end()};
}

void Cell::describe(Describe<Cell> d) {
    d.field("_overviewLabel", &Cell::_overviewLabel)
        .field("_regexLabel", &Cell::_regexLabel)
        .field("_swapTargetPopupList", &Cell::_swapTargetPopupList)
        .field("_filterInput", &Cell::_filterInput)
        .field("_excuteButton", &Cell::_excuteButton)
        .field("_selectUpButton", &Cell::_selectUpButton)
        .field("_selectDownButton", &Cell::_selectDownButton);
}

void Cell::onCreate() {
    _filterInput->changed.subscribe(this, [this] {
        Item()->Filter = _filterInput->value();
        SetSwapTargetPopup();
    });
    _swapTargetPopupList->changed.subscribe(this, [this] { Item()->Selected = _swapTargetPopupList->value(); });
    _selectUpButton->clicked.subscribe(this, [this] { step(-1); });
    _selectDownButton->clicked.subscribe(this, [this] { step(1); });
    _excuteButton->clicked.subscribe(this, [this] { ExcuteSwap(); });
}

void Cell::Show(ResourceSwapInfo& slot) {
    _overviewLabel->setText(slot.OverviewText);
    _regexLabel->setText(slot.RegexText);
    if (slot.Selected.empty() && !slot.SwapTargetList.empty()) slot.Selected = std::ranges::min(slot.SwapTargetList);
    _filterInput->setValue(std::string(slot.Filter));
    SetSwapTargetPopup();
}

void Cell::SetSwapTargetPopup() {
    const std::string selected = Item()->Selected;
    _swapTargetPopupList->setItems(Item()->Candidates());
    _swapTargetPopupList->setValue(selected);
}

void Cell::step(int by) {
    const auto& items = _swapTargetPopupList->items();
    if (items.empty()) return;
    const int at = int(std::ranges::find(items, Item()->Selected) - items.begin());
    _swapTargetPopupList->setValue(items[std::clamp(at + by, 0, int(items.size()) - 1)]);
}

void Cell::ExcuteSwap() {
    constexpr std::string_view group = "([^&]+)";
    std::string name = Item()->RegexText;
    const std::string id = "RES_ID_" + name.replace(name.find(group), group.size(), Item()->Selected);
    const auto& row = TQResourceManager::makeLoadInfo(id);
    if (!row) return;

    const std::regex family(Item()->RegexText, std::regex::icase);
    const Object& scene = object()->world()->root();
    if (row->_packType == TQParsedInfo_ResIDInfo::WidgetAtlas) {
        for (auto* sprite : scene.all<UISprite>())
            if (std::regex_search(sprite->sprite(), family)) TQResourceManager::SetSprite(id, sprite);
    } else {
        std::set<std::string> files; // a texture is named after its file
        for (auto& other : TQDataParser_ResIDInfo::Instance().ParseList())
            if (std::regex_search(other->_resourceName, family))
                files.insert(std::filesystem::path(other->_resourcePath).stem());
        for (auto* widget : scene.all<UITexture>())
            if (widget->texture() && files.contains(widget->texture()->name()))
                TQResourceManager::SetTexture(id, widget);
    }
}
