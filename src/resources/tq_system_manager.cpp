#include "resources/tq_system_manager.hpp"

COMPONENT(TQSystemManager)

bool TQSystemManager::IsInit() {
    auto manager = Instance();
    return manager && manager->_isInit;
}
const TQSystemManager::VersionInfo* TQSystemManager::getVersionInfo() {
    auto manager = Instance();
    return manager && manager->_verInfo ? &*manager->_verInfo : nullptr;
}
