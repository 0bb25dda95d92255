#include "features/versus/watching/ui_object_watching_cell.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "ui/as_written.hpp"
#include "views/emblem/ui_object_emblem.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

COMPONENT(UIObject_WatchingUserInfoView)
COMPONENT(UIObject_WatchingCell)

using Plate = UIObject_WatchingUserInfoView;
using Cell = UIObject_WatchingCell;

void Plate::describe(Describe<Plate> d) {
    d.field("_normalView", &Plate::_normalView)
        .field("_mirvekView", &Plate::_mirvekView)
        .field("_nameLabel", &Plate::_nameLabel)
        .field("_ratingLabel", &Plate::_ratingLabel)
        .field("_rankLabel", &Plate::_rankLabel)
        .field("_deckNameLabel", &Plate::_deckNameLabel)
        .field("_emblem", &Plate::_emblem)
        .field("_thumbnails", &Plate::_thumbnails);
}

void Plate::PlayerInfo(const Ref<BattlePlayerInfo>& given) {
    const BattlePlayerInfo side = given ? *given : BattlePlayerInfo{};
    const API_common::userInfo user = side.userInfo ? *side.userInfo : API_common::userInfo{};
    _normalView->setActive(user.FOLLOW_DIV != API_common::Mirvek);
    _mirvekView->setActive(user.FOLLOW_DIV == API_common::Mirvek);
    _nameLabel->setText(inOneLine(user.USER_NAME));
    _emblem->SetEmblemID(user.ICON_FILE_PATH);
    _ratingLabel->setText(tenthsText(user.PVP_RATIO));
    _rankLabel->setText(WORD_LIST::NAME_RANK + side.userRank);
    _deckNameLabel->setText(inOneLine(side.deckName));
    showDeck(side.deckInfo);
}

void Plate::showDeck(const List<API_common::charaInfo>& deck) {
    _units.assign(_thumbnails.size(), nullptr);
    for (auto& thumbnail : _thumbnails) thumbnail->CharacterInfo(nullptr);
    for (std::size_t nextServant = 1; auto& unit : deck) {
        const auto info = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*unit);
        const std::size_t place = info->IsLeader ? 0 : nextServant++;
        if (place >= _units.size() || _units[place]) continue;
        _units[place] = unit;
        _thumbnails[place]->CharacterInfo(info);
    }
}

Ref<API_common::charaInfo> Plate::UnitOf(const UIButton& button) {
    if (const auto* plate = button.object()->above<Plate>())
        for (std::size_t i = 0; i < plate->_units.size(); ++i)
            if (plate->_thumbnails[i]->object() == button.object()) return plate->_units[i];
    return nullptr;
}

void Cell::describe(Describe<Cell> d) {
    d.field("_ownerView", &Cell::_ownerView)
        .field("_challengerView", &Cell::_challengerView)
        .field("_dalvoraNameLabel", &Cell::_dalvoraNameLabel)
        .field("_battleIDLabel", &Cell::_battleIDLabel)
        .field("_applauseLabel", &Cell::_applauseLabel)
        .field("_cellButton", &Cell::_cellButton);
}

std::string Cell::ApplauseText(int count) {
    if (count <= 1000) return std::to_string(count);
    const int hundreds = std::min(count, MAX_APPLAUSE_COUNT) / 100;
    return shortTenthsText(hundreds) + "k";
}

std::pair<std::string, std::string> Cell::Names() const {
    return {asWritten(_ownerView->UserName()), asWritten(_challengerView->UserName())};
}

void Cell::Show(WatchingInfo& battle) {
    _ownerView->PlayerInfo(battle.ownerInfo);
    _challengerView->PlayerInfo(battle.challengerInfo);
    _dalvoraNameLabel->setText(battle.BattleDalvoraName);
    _battleIDLabel->setText(std::to_string(battle.BATTLE_ID));
    _applauseLabel->setText(ApplauseText(battle.HANDCLAP_COUNT));
    _cellButton->setEnabled(battle.ENABLE_VIEW == 1);
}
