#pragma once
#include "pages/tq_ui_content_manager.hpp"

/// A screen: the home, the shop, a battle. One is there at a time. Its object carries a content manager for the pages
/// inside, and it is shown once its first page is.
class TQUIScreenBase : public TQUIContentBase {
public:
    static void describe(Describe<TQUIScreenBase> d);

    /// The manager of this screen's pages.
    TQUIContentManager& CacheStackManager() const;
    /// The music that it starts, or empty.
    std::string getBGMID() const { return _bgmPlay && !_bgmStop ? _bgmResID : ""; }
    /// Opens this page first, in place of its own default.
    void setPageTarget(const std::string& target) override;

protected:
    /// Waits for the frame page. What a screen must load first, it loads before it calls this.
    Routine UIInit() override;
    void UIInitEnd() override;
    Routine ShowUI() override;
    void UIInit_LibSealed() override;

private:
    std::string _defaultPageResourceID, _bgmResID;
    int _startFaderID = 0;
    bool _bgmPlay = false, _bgmStop = false, _isUseGNavi = true;
};
