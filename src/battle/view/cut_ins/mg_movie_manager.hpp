#pragma once
#include "battle/model/battle_view.hpp"
#include "core/tq_custom_behaviour.hpp"
#include <functional>

class TQMovieObjectBase;

/// Plays a battle's cut-ins, most of them as a page of their own above the battle's. Each routine ends with its movie;
/// one that can't be shown ends at once, as all do while a battle that was left is played again.
class MGMovieManager : public TQCustomBehaviour, public IBattleCutIns {
public:
    using MOVIE_DIV = ::MOVIE_DIV;

    Routine PlayMovie(MOVIE_DIV) override;
    /// What the quest asks for, by its division.
    Routine PlayMovieExpSortie(int questDiv) override;
    /// Between two players, the turns that change the cross-fire are announced after it.
    Routine PlayMovieTrun(int turn, bool isLast) override;
    /// Shows three of those who fire at most.
    Routine PlayMovieCrossFire(bool isEnemy, ChrList units) override;
    Routine PlayMovieCaptureSuccess(MGChrParam&) override;
    Routine PlayMovieGuardian(MGChrParam& owner, std::string_view skillName) override;
    /// Doesn't wait: the unit awakens meanwhile.
    Routine PlayMovieAwake(MGChrParam&) override;
    Routine CreateBattleEvaluation(std::string_view rank) override;

    void onCreate() override;

private:
    using Hook = std::function<void(TQMovieObjectBase&)>;
    struct CutIn {
        std::string page;  ///< without "RES_ID_UIPAGECOMMON_"
        std::string label; ///< where its root plays from; none: the beginning
        std::string sound;
        Hook prepare; ///< before the movie loads
        Hook started;
    };

    Routine play(CutIn);
    void direct(TQMovieObjectBase&, const CutIn&);
};
