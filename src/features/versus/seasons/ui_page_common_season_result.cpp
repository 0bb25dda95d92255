#include "features/versus/doors/ui_page_common_season_result.hpp"
#include "engine/ui/button.hpp"
#include "features/versus/seasons/movie_object_season_result.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "views/goods/ui_object_mypage_present_cell.hpp"

/// Plays the turn of the season over the home page, and goes when that has ended.
class UIPageCommon_SeasonResult : public TQUIPageBase {
public:
    using Sender = UIPageCommon_SeasonResult_Sender;
    static void describe(Describe<UIPageCommon_SeasonResult> d) {
        d.field("_movieObject", &UIPageCommon_SeasonResult::_movieObject);
    }

private:
    bool leadsOn() const override { return true; }
    Routine UIInit() override {
        const auto sender = NeedSenderObject<Sender>();
        if (!sender->currentSeasonInfo) throw std::runtime_error("no season begins");
        Loader().Request(UIObject_MypagePresentCell::RES_ID);
        co_await Loader().LoadWait();
        _movieObject->ContentManager = ContentRoot;
        _movieObject->SetUp(sender->lastSeasonInfo, sender->currentSeasonInfo,
                            Loader().Get(UIObject_MypagePresentCell::RES_ID).get());
        run(WaitMovieComplete());
    }

    Routine WaitMovieComplete() {
        co_await until([this] { return _movieObject->IsComplete(); });
        Close();
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "NextButton") _movieObject->OntouchNextButton();
        if (button.name() == "OKButton") _movieObject->OntouchOKButton();
        if (button.name() == "LastSeasonRewardList") _movieObject->OntouchLastSeasonRewardList();
        if (button.name() == "CurrentSeasonRewardList") _movieObject->OntouchCurrentSeasonRewardList();
    }

    Handle<MovieObject_SeasonResult> _movieObject;
};
COMPONENT(UIPageCommon_SeasonResult)
