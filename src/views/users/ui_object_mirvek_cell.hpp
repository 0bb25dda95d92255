#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/users/mirvek_user_info.hpp"

class TQUIContentManager;
class UIObject_Emblem;

/// Another player's card, in a list (`cells of=UIObject_MirvekCell`) or by itself:
///
///     _opponent 24,336,592,176
///       & user-card 24,336
///
/// Its buttons reach the page as "btFollow", "btReleaseBlock", "btGymAction", "btBoard" and "btDeck".
class UIObjectMirvekCell : public ListCell<MirvekUserInfo> {
public:
    static void describe(Describe<UIObjectMirvekCell>);

    const Ref<MirvekUserInfo>& UserInfo() const { return Item(); }
    void UserInfo(Ref<MirvekUserInfo> user) { SetValue(std::move(user)); }
    /// The player follows as many as he may: he can only unfollow. It holds for whomever the cell shows next too.
    void IsMaxFollow(bool isMax);
    /// For a disciple and a stage's author, whose wins and losses say nothing.
    void SetDeshiBattleUI();

    /// For `UIButtonClicked`: opens the board or the deck, when the button is that of a card. False for any other.
    static bool OpenBoardOrDeck(TQUIContentManager&, const UIButton&);

private:
    void Show(MirvekUserInfo&) override;
    void showFollowButton(const MirvekUserInfo&);
    void showGymButton(const MirvekUserInfo::GymButton&);

    Handle<UILabel> _nameLabel, _buttonLabel, _periodLabel, _pvpRatioLabel, _pvpResultLabel, _gymButtonLabel;
    Handle<UIButton> _cellButton, _releaseBlockButton, _gymButton, _bbsButton, _deckButton;
    Handle<UIObject_Emblem> _emblem;
    Handle<Object> _mirvekPanel, _nomalPanel, _fadePanel, _agentPolicyObj;
    bool _isMaxFollow = false;
};
