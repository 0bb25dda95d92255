#pragma once
#include "app/banner_info.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include <optional>

class TQUIContentManager;

/// Shows a banner, and goes where it leads when it is tapped. In a page: `NAME 16,136,608,132 banner`.
class UIObject_BannerCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_BannerCell>);

    /// Where a tap opens pages.
    Handle<TQUIContentManager> ContentRoot;

    /// None shows nothing. One whose picture doesn't come stays blank, and still leads on.
    void SetBannerInfo(std::optional<BannerInfo>);

protected:
    void onCreate() override;

private:
    void follow(const BannerInfo&);
    void changeScreen(const BannerInfo&);
    void openPage(const std::string& resID, const std::string& option);

    Handle<UISprite> sprite;
    Handle<UIButton> cellButton;
    std::optional<BannerInfo> _banner;
    Scope _picture{this};
};
