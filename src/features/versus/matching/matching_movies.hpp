#pragma once
#include "features/versus/matching/matching_player_info.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

class Tweener;

/// The shut door before which a player waits. It opens from the label "Matching_set", and then ends.
class MovieObject_Matching_Load_Beta : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_Matching_Load_Beta> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_MATCHING_LOAD_BETA"; }

private:
    void onCreate() override;
    void onDestroy() override;
};

/// Two who have found each other.
struct Match {
    struct Side {
        MatchingPlayerInfo player;
        std::string heroFilePath;
    };
    Side own, enemy;
    /// What brings more stars: a stronger opponent, one who follows and is followed, a run of wins.
    bool IsOnTheCase = false, IsMirvek = false, IsSuccession = false;
};

/// Both heroes face to face, with their players' plates. It leads to the placement.
class MovieObject_Matching_Vs : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_Matching_Vs>);
    std::string MovieName() const override { return "MOVIE_MATCHING_VS_VER2"; }

    /// Before it starts.
    void SetMatch(Match);
    /// Waits while that motion of its plates plays. It starts none.
    Routine TweenerAnimation(std::string name);

private:
    void onCreate() override;
    Routine introduce();
    Routine greet();

    Handle<Tweener> _tweener;
    Handle<UIObject_MatchingPlayerInfoView> _playerInfoView, _enemyInfoView;
    Match _match;
};
