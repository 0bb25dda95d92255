#include "ui/mask/ui_mask_board_manager.hpp"
#include "engine/window/application.hpp"

COMPONENT(UIMaskBoardManager)

void UIMaskBoardManager::describe(Describe<UIMaskBoardManager> d) {
    d.field("_verticalBoard", &UIMaskBoardManager::_verticalBoard)
        .field("_sideMaskBoard", &UIMaskBoardManager::_sideMaskBoard);
}

void UIMaskBoardManager::onUpdate() {
    using engine::Screen;
    const Screen& screen = engine::Application::of(*this).canvas.screen();
    const bool high = float(screen.width()) / float(screen.height()) < Screen::page.x / Screen::page.y;
    for (auto& board : _verticalBoard) board->setActive(high);
    for (auto& board : _sideMaskBoard) board->setActive(!high);
}
