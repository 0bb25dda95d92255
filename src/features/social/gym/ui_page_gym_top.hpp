#pragma once
#include "core/records/gym.hpp"
#include "core/widgets.hpp"
#include "ui/ui_page_app_base.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/users/mirvek_user_info.hpp"

class UICommonObject_TabList4;
class UICountBadge;
class UIListView;
class UIObjectMirvekCell;

/// The gym as its master and his disciples see it: who they are, what the war has brought, and its diary.
class UIPageGym_Top : public WithStateTweens<UIPageAppBase> {
public:
    static void describe(Describe<UIPageGym_Top>);

private:
    Routine UIInit() override;
    void OnResumeStart() override;
    void GNaviSetting() override;
    void UIButtonClicked(UIButton&) override;

    API_common::gymInfo& gym() const { return *_result->gymInfo; }
    /// After the player's own deed, `deed` shows it when the server can't be asked anew.
    Routine refresh(std::function<void()> deed = {});
    void seat(int userID, bool belongs);
    void setUp();
    void showTexts();
    void showMembers();
    void showWarAndLog();
    void showTab();
    int policy() const;
    MirvekUserInfo::GymButton buttonFor(int userID, bool waits) const;

    Routine edit(const char* dialogID, Text API_common::gymInfo::* text);
    void choosePolicy();
    void share();

    Routine actOn(Ref<MirvekUserInfo>);
    Routine judge(int userID);
    Routine release(int userID);
    Routine leave();
    Routine disband();
    Task<bool> tellOutcome(Ref<API_common::errorInfo>, std::string done);

    Handle<UILabel> _nameLabel, _idLabel, _infoLabel, _memberCountLabel, _warPointLabel;
    Handle<UICountBadge> _newRequestCount;
    Handle<UICommonObject_TabList4> _tabList;
    std::vector<Handle<Object>> _screenList; ///< of the tabs
    std::vector<Handle<Object>> _masterOnly;
    Handle<UIGrid> _ways; ///< to the board, the deck and new members
    Handle<UIButton> _policyButton, _makersWarButton;
    Handle<UIObjectMirvekCell> _masterCell;
    Handle<UIListView> _memberList, _warList, _logList;

    Ref<API_gym_getDetail::result> _result;
    bool _isMaster = false;
};
