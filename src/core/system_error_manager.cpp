#include "core/system_error_manager.hpp"
#include "engine/scenes.hpp"

bool SystemErrorManager::IsMaintenance() {
    return engine::Scenes::now && engine::Scenes::now->active() == "maintenance";
}

void SystemErrorManager::OpenMaintenance(std::string title, std::string message, std::string url) {
    if (!engine::Scenes::now || IsMaintenance()) return;
    Title = std::move(title), Message = std::move(message), Url = std::move(url);
    engine::Scenes::now->load("maintenance");
}
