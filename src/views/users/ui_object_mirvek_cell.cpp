#include "views/users/ui_object_mirvek_cell.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "features/social/doors/ui_page_mirvek_other_user_deck_viewer.hpp"
#include "views/emblem/ui_object_emblem.hpp"

COMPONENT(UIObjectMirvekCell)

void UIObjectMirvekCell::describe(Describe<UIObjectMirvekCell> d) {
    using T = UIObjectMirvekCell;
    d.field("_nameLabel", &T::_nameLabel)
        .field("_periodLabel", &T::_periodLabel)
        .field("_emblem", &T::_emblem)
        .field("_pvpRatioLabel", &T::_pvpRatioLabel)
        .field("_pvpResultLabel", &T::_pvpResultLabel)
        .field("_cellButton", &T::_cellButton)
        .field("_buttonLabel", &T::_buttonLabel)
        .field("_gymButton", &T::_gymButton)
        .field("_gymButtonLabel", &T::_gymButtonLabel)
        .field("_releaseBlockButton", &T::_releaseBlockButton)
        .field("_bbsButton", &T::_bbsButton)
        .field("_deckButton", &T::_deckButton)
        .field("_agentPolicyObj", &T::_agentPolicyObj)
        .field("_mirvekPanel", &T::_mirvekPanel)
        .field("_nomalPanel", &T::_nomalPanel)
        .field("_fadePanel", &T::_fadePanel);
}

void UIObjectMirvekCell::Show(MirvekUserInfo& user) {
    _nameLabel->setText(user.UserName);
    _emblem->EmblemPartsList = user.EmblemPartsList;
    _periodLabel->setText(formatText(WORD_LIST::GNAVI_PERIOD, user.Period));
    _pvpRatioLabel->setText(tenthsText(user.Rating));
    _pvpResultLabel->setText(formatText(WORD_LIST::MIRVEK_UI_WIN_LOSE, user.WinNum, user.LoseNum));

    const bool isMirvek = user.FollowDiv == MirvekUserInfo::FollowStatus::Mirvek;
    _mirvekPanel->setActive(isMirvek);
    _nomalPanel->setActive(!isMirvek);
    _agentPolicyObj->setActive(user.IsFromGymList && user.AgentPolicy > 0);
    _fadePanel->setActive(user.IsDisable);

    _bbsButton->setEnabled(!user.IsDisable);
    _deckButton->setEnabled(!user.IsDisable);
    _deckButton->object()->setActive(!user.IsFromBlackList);
    _releaseBlockButton->object()->setActive(user.IsFromBlackList);
    showFollowButton(user);
    showGymButton(user.gymButton);
}

void UIObjectMirvekCell::showFollowButton(const MirvekUserInfo& user) {
    _cellButton->object()->setActive(!user.IsFromBlackList && !user.IsFromGymList && !user.IsDisable);
    _cellButton->setEnabled(user.IsFollowed() || !_isMaxFollow);
    _buttonLabel->setText(user.IsFollowed() ? WORD_LIST::MIRVEK_UI_CANCELLATION : WORD_LIST::MIRVEK_UI_FOLLOW);
}

void UIObjectMirvekCell::showGymButton(const MirvekUserInfo::GymButton& button) {
    _gymButton->object()->setActive(!button.text.empty());
    _gymButton->setNormalSprite(button.isJudge ? "CommonUI_btn_05" : "CommonUI_btn_04");
    _gymButton->setEnabled(button.isEnable);
    _gymButtonLabel->setText(button.text);
}

void UIObjectMirvekCell::IsMaxFollow(bool isMax) {
    _isMaxFollow = isMax;
    if (Item()) showFollowButton(*Item());
}

void UIObjectMirvekCell::SetDeshiBattleUI() { _pvpResultLabel->object()->setActive(false); }

bool UIObjectMirvekCell::OpenBoardOrDeck(TQUIContentManager& pages, const UIButton& button) {
    const auto user = itemOf<MirvekUserInfo>(button);
    if (!user) return false;
    if (button.name() == "btDeck")
        openDeckViewer(pages, user->UserID, user->UserName);
    else if (button.name() != "btBoard")
        return false;
    else if (user->IsMascot())
        openBoard(pages, {MessageTargetCodeDiv::Disciple, user->MascotID, user->UserName});
    else
        openBoard(pages, {MessageTargetCodeDiv::User, user->UserID, user->UserName});
    return true;
}
