#pragma once
#include "pages/tq_ui_content_manager.hpp"

class TQUIOverFrameBase;

/// A content manager with a frame page above its pages: the navigation. The frame is made once, keeps one depth band
/// above the pages beneath it, and takes no touch while a page lies over it.
///
///     dialog   3000   opened with PageOpenOverFrame
///     frame    2000
///     page     1000
class TQUIOverFrameManager : public TQUIContentManager {
public:
    static void describe(Describe<TQUIOverFrameManager> d);

    /// Not before the frame is there.
    bool IsStateIdle() const override { return _isInit && TQUIContentManager::IsStateIdle(); }
    bool IsOverflameInitComplete() const { return _isInit; }
    /// The frame can't be made, so its screen can't either.
    bool IsOverflameInitFailed() const { return _isFailed; }
    bool isOverFrame() const override;

protected:
    void onStart() override;
    bool PageOpenMain(const std::string& ResIDName, PageOpening how) override;
    void OnCompletePageChange() override;
    int GetPanelOffset(bool overFrame) const override;

private:
    Routine makeFrame();
    int frameLayer() const;
    void updateFrame();

    std::string _overFramePageResourceID;
    Handle<TQUIOverFrameBase> _overFrameObject;
    bool _isInit = false, _isFailed = false;
};
