#pragma once
#include "core/records/pvp.hpp"
#include "core/widgets.hpp"
#include "engine/ui/label.hpp"
#include "ui/lists/list_cell.hpp"

class UICommonObject_CharacterThumbnail;
class UIObject_Emblem;

/// A battle that others fight, or have fought.
using WatchingInfo = API_pvp_getBattleList::battleInfo;

/// One of its two players, with his deck.
class UIObject_WatchingUserInfoView : public TQCustomBehaviour {
public:
    using BattlePlayerInfo = API_pvp_getBattleList::battleUserInfo;
    static void describe(Describe<UIObject_WatchingUserInfoView>);

    /// None leaves the plate empty.
    void PlayerInfo(const Ref<BattlePlayerInfo>&);
    const std::string& UserName() const { return _nameLabel->text(); }
    /// The unit on whose thumbnail this button lies; none for any other button.
    static Ref<API_common::charaInfo> UnitOf(const UIButton&);

private:
    void showDeck(const List<API_common::charaInfo>&);

    Handle<Object> _normalView, _mirvekView;
    Handle<UILabel> _nameLabel, _ratingLabel, _rankLabel, _deckNameLabel;
    Handle<UIObject_Emblem> _emblem;
    std::vector<Handle<UICommonObject_CharacterThumbnail>> _thumbnails; ///< the hero's first
    std::vector<Ref<API_common::charaInfo>> _units;                     ///< one for each of them, or none
};

/// Both players under the battle's name, id and applause. Its button is "WatchButton".
class UIObject_WatchingCell : public ListCell<WatchingInfo> {
public:
    static constexpr int MAX_APPLAUSE_COUNT = 999999;
    static void describe(Describe<UIObject_WatchingCell>);

    /// Above a thousand in thousands, rounded down: "15.3k".
    static std::string ApplauseText(int count);
    /// Both names, for a text with mark-up.
    std::pair<std::string, std::string> Names() const;

private:
    void Show(WatchingInfo&) override;

    Handle<UIObject_WatchingUserInfoView> _ownerView, _challengerView;
    Handle<UILabel> _dalvoraNameLabel, _battleIDLabel, _applauseLabel;
    Handle<UIButton> _cellButton;
};
