#pragma once
#include "pages/tq_ui_over_frame_manager.hpp"
#include "pages/tq_ui_page_base.hpp"

/// A frame page: it lies above the pages of its screen, and below the dialogs that are opened over it.
class TQUIOverFrameBase : public TQUIPageBase {
public:
    /// None when it lies in another kind of manager.
    TQUIOverFrameManager* OwnerScreenManager() const;
    /// It isn't its manager's current page: it takes clicks as long as nothing lies over it.
    bool IsTouchEnable() const override;
    /// Moves all its panels into the band that begins at `depth`.
    void setPanelDepth(int depth);

protected:
    bool leadsOn() const override { return true; }
    bool isTouchProtected() const override;
};
