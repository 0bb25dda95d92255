#pragma once
#include "core/widgets.hpp"
#include "ui/ui_page_app_base.hpp"

/// The old rank's symbol gives way to the new one's. It plays its template's motion, and closes itself.
class UIPageResult_PvP_RankEffect : public UIPageAppBase {
public:
    static constexpr const char *RES_ID_UP = "RES_ID_UIPAGERESULT_PVP_RANKUPEFFECT",
                                *RES_ID_DOWN = "RES_ID_UIPAGERESULT_PVP_RANKDOWNEFFECT";
    struct Sender : SenderBase {
        std::string _beforeRankResID, _afterRankResID;
    };
    static void describe(Describe<UIPageResult_PvP_RankEffect>);

private:
    Routine UIInit() override;
    Routine ShowUI() override;
    void UIButtonClicked(UIButton&) override {}

    Routine play();

    Handle<UISprite> _beforeRankSprite, _afterRankSprite;
    std::string _sound;
};
