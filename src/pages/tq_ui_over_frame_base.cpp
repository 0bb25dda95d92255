/*
 * Ties a frame page to its manager: it refuses clicks while it is busy, while a page lies over it
 * or while the system manager is leaving.
 */
#include "pages/tq_ui_over_frame_base.hpp"
#include "pages/tq_ui_system_manager.hpp"

TQUIOverFrameManager* TQUIOverFrameBase::OwnerScreenManager() const {
    return dynamic_cast<TQUIOverFrameManager*>(ContentRoot.get());
}

bool TQUIOverFrameBase::IsTouchEnable() const { return !isTouchProtected() && !TQUISystemManager::isLeaving(); }

bool TQUIOverFrameBase::isTouchProtected() const {
    auto* manager = OwnerScreenManager();
    return IsBusy() || (manager && manager->isOverFrame());
}

void TQUIOverFrameBase::setPanelDepth(int depth) {
    _panelDepthOffset = depth;
    UpdatePanelDepth();
}
