#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "views/arrival/chara_mix_screen_pattern.hpp"

class MovieObject_CharaMix;

/// Presents the current unit of the `GetCreatureInfo` in its manager's `Stack()`, and goes on to what follows it:
///
///               kept or mixed                             crystals (the queue moves on)
///     GACHA     the draw's result page                    the box again; after the last, the shop
///     QUEST     its detail in place of this page,         back
///               and the queue moves on
///     PRESENT   back                                      the next unit in place of this page; after the last, back
class UIPageCommon_CharaMix : public TQUIPageBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_CHARAMIX";
    static void describe(Describe<UIPageCommon_CharaMix>);

    struct Sender : SenderBase {
        CharaMixScreenPattern Pattern{};
    };

    /// Above the current page, or in place of all. False when that can't be now.
    static bool OpenMovie(TQUIContentManager&, CharaMixScreenPattern, bool isStack);
    /// In place of the current page.
    static bool SwapMovie(TQUIContentManager&, CharaMixScreenPattern);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void OnShowStart() override;
    Routine ShowUI() override;
    Routine CloseUI() override;
    void UIButtonClicked(engine::UIButton&) override {}

private:
    Routine WaitMovieComplete();
    void CompleteMovie();

    Handle<MovieObject_CharaMix> _movieObject;
    Handle<Object> _btBBS;
};

/// Presents units that were given to the player, each with its detail, over this page. It goes on when the page is in
/// front again for good. Should a presentation fail, the rest stays in the server's stock.
Routine presentUnits(Handle<TQUIContentBase> page, List<API_common::getUnitResult> units);
