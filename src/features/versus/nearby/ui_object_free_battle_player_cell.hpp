#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/users/mirvek_user_info.hpp"

class UIObjectMirvekCell;

/// A player nearby.
struct FreeBattleUserInfo {
    Ref<MirvekUserInfo> User;
    bool FirstNearbyBattleFlg = false; ///< a battle with him still brings today's reward
    int ItemCode = 0;                  ///< of that reward
};

struct FreeBattleUserInfoMapper {
    static Ref<FreeBattleUserInfo> ToFreeBattleUserInfo(const API_common::userInfo&, int rewardItemCode);
};

/// His card. In the list it has the button "ChallengeButton".
class UIObject_FreeBattlePlayerCell : public ListCell<FreeBattleUserInfo> {
public:
    static void describe(Describe<UIObject_FreeBattlePlayerCell>);

private:
    void Show(FreeBattleUserInfo&) override;

    Handle<UIObjectMirvekCell> _card;
    Handle<Object> _rewardView;
    Handle<UISprite> _rewardSprite;
};
