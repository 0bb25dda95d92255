#pragma once
#include "core/records/user.hpp"
#include "core/widgets.hpp"
#include "engine/template.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

class Tweener;
class TQUIContentManager;
class UITemplate_ScrollGridBase;

/// The turn of a season in two acts, each of which waits for its button: how the last one ended for the player, and
/// how the new one begins. Without a last season only the second is played.
class MovieObject_SeasonResult : public TQMovieObjectBase {
public:
    using Season = API_user_mainPage::seasonInfo;
    static void describe(Describe<MovieObject_SeasonResult>);
    std::string MovieName() const override { return "MOVIE_SEASON_RESULT"; }

    /// Then it starts. Without a `rewardCell` no rewards are shown.
    void SetUp(Ref<Season> last, Ref<Season> current, const engine::Template* rewardCell);
    bool IsComplete() const { return _isComplete; }

    Handle<TQUIContentManager> ContentManager; ///< where the list of rewards opens
    /// Ends the first act, once the server knows that the player has seen it.
    void OntouchNextButton();
    void OntouchOKButton();
    void OntouchLastSeasonRewardList() { openRewardList(_lastSeasonInfo); }
    void OntouchCurrentSeasonRewardList() { openRewardList(_currentSeasonInfo); }

private:
    enum class TOUCH_SEQUENCE { TOUCH_NONE, TOUCH_WAIT_LAST_SEASON, TOUCH_WAIT_CURRENT_SEASON };

    void showLastSeason(const Season&, const engine::Template* rewardCell);
    void showCurrentSeason(const Season&);
    void listen();
    Routine countRating();
    Routine startSeason();
    void openRewardList(const Ref<Season>&);

    Handle<Tweener> _tweener;
    Handle<Object> _objLastSeasonInfo, _objCurrentSeasonInfo, _objItemInfo, _objNothing;
    Handle<UILabel> _labelEndSeasonTitle, _labelEndSeasonLimitDate, _labelEndSeasonRate, _labelEndSeasonRewardLimitDate;
    Handle<UILabel> _labelCurrentSeasonTitle, _labelCurrentSeasonLimitDate, _labelCurrentSeasonRankName,
        _labelCurrentSeasonRate, _labelSTartMessage;
    Handle<UISprite> _sprLastRank, _sprCharaTexture;
    Handle<UITemplate_ScrollGridBase> _scrollRoot;

    Ref<Season> _lastSeasonInfo, _currentSeasonInfo;
    TOUCH_SEQUENCE _touchSequence{}; ///< for whose button the movie stands still
    bool _isComplete = false;
};
