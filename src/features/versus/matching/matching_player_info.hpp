#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class UIObject_Emblem;

/// One of the two who have been matched.
struct MatchingPlayerInfo {
    std::string EmblemID;
    int Period = 0;
    std::string UserName;
    int Rating = 0; ///< in tenths
    std::string DeckName;

    std::string PeriodText() const;
    std::string RatingText() const;
};

struct MatchingPlayerInfoMapper {
    /// A blank one for no user.
    static MatchingPlayerInfo ToMatchingPlayerInfo(const Ref<API_common::userInfo>&, std::string deckName);
};

/// His plate.
class UIObject_MatchingPlayerInfoView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_MatchingPlayerInfoView>);

    void UserInfo(const MatchingPlayerInfo&);

private:
    Handle<UILabel> _periodLabel, _userNameLabel, _ratingLabel, _labelDeckName;
    Handle<UIObject_Emblem> _emblem;
};
