#pragma once
#include "core/records/gacha.hpp"
#include "core/widgets.hpp"
#include "pages/tq_ui_page_base.hpp"

class MovieObject_GachaBox;

/// Plays the box's movie for the current unit of the `GetCreatureInfo` in its manager's `Stack()`, and hands over to
/// that unit's arrival. It is opened anew for each unit.
class UIPageCommon_GachaBox : public TQUIPageBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_GACHABOX";
    static void describe(Describe<UIPageCommon_GachaBox>);

    /// Begins with the first unit of a draw, in place of all pages. `box`: the path of its pictures.
    static bool Present(TQUIContentManager&, Ref<API_gacha_execute::result>, std::string box);
    /// Goes on with the current one.
    static bool OpenMovie(TQUIContentManager&);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override {}

private:
    Routine handOver();
    Routine giveUp();

    Handle<MovieObject_GachaBox> _movieObject;
};
