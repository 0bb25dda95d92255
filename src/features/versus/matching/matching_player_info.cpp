#include "features/versus/matching/matching_player_info.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "ui/as_written.hpp"
#include "views/emblem/ui_object_emblem.hpp"

COMPONENT(UIObject_MatchingPlayerInfoView)

std::string MatchingPlayerInfo::PeriodText() const { return formatText(WORD_LIST::DALVORA_UI_PERIOD, Period); }
std::string MatchingPlayerInfo::RatingText() const { return tenthsText(Rating); }

MatchingPlayerInfo MatchingPlayerInfoMapper::ToMatchingPlayerInfo(const Ref<API_common::userInfo>& user,
                                                                  std::string deckName) {
    if (!user) return {};
    return {user->ICON_FILE_PATH, user->PERIOD, inOneLine(user->USER_NAME), user->PVP_RATIO,
            inOneLine(std::move(deckName))};
}

using View = UIObject_MatchingPlayerInfoView;

void View::describe(Describe<View> d) {
    d.field("_periodLabel", &View::_periodLabel)
        .field("_userNameLabel", &View::_userNameLabel)
        .field("_ratingLabel", &View::_ratingLabel)
        .field("_labelDeckName", &View::_labelDeckName)
        .field("_emblem", &View::_emblem);
}

void View::UserInfo(const MatchingPlayerInfo& player) {
    _periodLabel->setText(player.PeriodText());
    _userNameLabel->setText(player.UserName);
    _ratingLabel->setText(player.RatingText());
    _emblem->SetEmblemID(player.EmblemID);
    _labelDeckName->setText(player.DeckName);
}
