/*
 * Lists users in three relation tabs and, on a fourth, lets the player search by id, ask for
 * recommendations or send invitations. The path runs from a button through `load`, which requests
 * and sorts, to `show`, which maps the records into `_userList` and fills the list, and ends in
 * `showCounts`. The current tab picks the request, the empty text and the way of counting.
 * Following or unfollowing changes the listed item in place, without a new load.
 */
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "core/records/follow.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "features/social/follow/mirvek_sort.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/seen_mark.hpp"
#include "ui/dialogs/sharing.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "ui/widgets/ui_count_badge.hpp"
#include "views/users/follow.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"
#include <algorithm>

/// Whom the player follows and who follows him; and how he finds and invites others.
class UIPageMirvek_Top : public UIPageAppBase {
public:
    static void describe(Describe<UIPageMirvek_Top>);

private:
    // These values index `tabs` and are the positions in the tab widget, so all three must keep
    // one order.
    enum MIRVEK_TAB_LIST { TAB_MIRVEK, TAB_FOLLOW, TAB_FOLLOWER, TAB_SEARCH };
    inline static const struct {
        const char* label;
        API_follow_search::Status status;
        const char* whenEmpty;
    } tabs[] = {
        {WORD_LIST::NAME_MIRVEK, API_follow_search::Mirveks, WORD_LIST::MIRVEK_UI_NO_MIRVEK},
        {WORD_LIST::FOLLOW, API_follow_search::Followed, WORD_LIST::MIRVEK_UI_NO_FOLLOW},
        {WORD_LIST::FOLLOWER, API_follow_search::Followers, WORD_LIST::MIRVEK_UI_NO_FOLLOWER},
        {WORD_LIST::MIRVEK_UI_SEARCH_INVITATION, API_follow_search::Recommended, WORD_LIST::MIRVEK_UI_NO_USER},
    };

    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void GNaviSetting() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

    // Read from the widget each time, so there is no second copy to keep in step.
    MIRVEK_TAB_LIST tab() const { return MIRVEK_TAB_LIST(_tabListObject->Current()); }
    void changeTab();
    void setSort(MIRVEK_SORT_TYPE);
    void showListView(bool);
    Routine search(std::string typed);
    /// The tab's list, or else the one user with that id.
    Routine load(std::string searchedID = {}, bool staysPut = false);
    Routine show(Ref<API_follow_search::result>, bool staysPut);
    void showCounts();
    Routine switchFollow(Ref<MirvekUserInfo>);

    Handle<UICommonObject_TabList4> _tabListObject;
    Handle<Object> _listView, _searchView, _sortButton;
    Handle<UIListView> _list;
    Handle<UIInput> SearchInput;
    Handle<UILabel> UserIdLabel, _mirvekCountLabel, _sortButtonLabel;
    Handle<UICountBadge> _labelNewMirvekCnt, _labelNewFollowerCnt;

    std::string _searchedID; ///< of the one who is listed; empty: the tab's list is
    List<MirvekUserInfo> _userList;
    int _currentMaxCount = 0, remainFollowCount = 0;
    std::string inviteTextTemplate;
    SeenMark<RelationChanged> _relations;
    MIRVEK_SORT_TYPE _currentType = MIRVEK_SORT_TYPE::RATE_HIGH;
};

COMPONENT(UIPageMirvek_Top)

void UIPageMirvek_Top::describe(Describe<UIPageMirvek_Top> d) {
    using T = UIPageMirvek_Top;
    d.field("_tabListObject", &T::_tabListObject)
        .field("_listView", &T::_listView)
        .field("_list", &T::_list)
        .field("_searchView", &T::_searchView)
        .field("SearchInput", &T::SearchInput)
        .field("UserIdLabel", &T::UserIdLabel)
        .field("_mirvekCountLabel", &T::_mirvekCountLabel)
        .field("_sortButton", &T::_sortButton)
        .field("_sortButtonLabel", &T::_sortButtonLabel)
        .field("_labelNewMirvekCnt", &T::_labelNewMirvekCnt)
        .field("_labelNewFollowerCnt", &T::_labelNewFollowerCnt);
}

Routine UIPageMirvek_Top::UIInit() {
    std::vector<std::string> titles;
    for (auto& tab : tabs) titles.push_back(tab.label);
    _tabListObject->SetUp(titles, TAB_MIRVEK);
    UserIdLabel->setText(AccountManager::Instance().UserID);
    // Before the load, which sorts by `_currentType`.
    setSort(_currentType);
    co_await load();
    AppGNaviStaticParam::Instance()->MirvekNewCountProperty = 0; // he has them before his eyes
}

bool UIPageMirvek_Top::OnStateIdle_OtherPageOpenCheck() {
    // Asking comes first, so a change is noted even while the search field is in view; the next
    // load fetches afresh anyway. A list in view is reloaded as it stands, with the searched user
    // if there is one.
    if (_relations.HasNew(*ContentRoot) && _listView->active()) run(load(_searchedID, true));
    return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

void UIPageMirvek_Top::GNaviSetting() { showBarsBackHome(Bars::HERO); }

void UIPageMirvek_Top::PlaySE_ButtonPressed(const UIButton& button) {
    const std::string& name = button.name();
    // A press on someone already followed drops him, hence the other sound; this test must precede
    // the general one for "btFollow".
    if (name == "btFollow" && itemOf<MirvekUserInfo>(button)->IsFollowed())
        AppSound::PlaySE(AppSound::SEID::BUTTON_NO);
    else if (name == "btFollow" || name == "btDeck" || name == "btSearch" || name == "btRecommend")
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    else if (button.get<UICommonObject_Tab4>())
        AppSound::PlaySE(AppSound::SEID::SELECT);
}

void UIPageMirvek_Top::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (button.get<UICommonObject_Tab4>()) { // the current one too: it loads anew
        _tabListObject->Choose(button);
        changeTab();
    }
    if (name == "bt_sort") {
        setSort(nextSort(_currentType));
        // `sortUsers` needs the answer's records, which aren't kept, so a new order means a new
        // request.
        run(load());
    }
    if (name == "btFollow") run(switchFollow(itemOf<MirvekUserInfo>(button)));
    if (name == "btSearch") run(search(SearchInput->value()));
    // With no id, the search tab's own status is sent, which asks for the recommended users.
    if (name == "btRecommend") run(load());
    if (name == "ShareButton_LINE") run(sendInvitation(this, InviteBy::LINE, inviteTextTemplate));
    if (name == "ShareButton_Twitter") run(sendInvitation(this, InviteBy::Twitter, inviteTextTemplate));
    if (name == "ShareButton_Twitter_QRN") run(sendInvitation(this, InviteBy::TwitterWeb, inviteTextTemplate));
    UIObjectMirvekCell::OpenBoardOrDeck(*ContentRoot, button);
}

void UIPageMirvek_Top::changeTab() {
    // Followers start with the newest at every visit. The order then stays for the other tabs
    // until the sort button changes it.
    if (tab() == TAB_FOLLOWER) setSort(MIRVEK_SORT_TYPE::FOLLOW_NEW);
    // Nothing is requested here until the player searches or asks for recommendations.
    if (tab() == TAB_SEARCH)
        showListView(false);
    else
        run(load());
}

// Changes only the field and the button's text; the caller has to load for the list to follow.
void UIPageMirvek_Top::setSort(MIRVEK_SORT_TYPE sort) {
    _currentType = sort;
    _sortButtonLabel->setText(sortText(sort));
}

// The list and the search field take turns: one is active whenever the other isn't.
void UIPageMirvek_Top::showListView(bool shown) {
    _listView->setActive(shown);
    _searchView->setActive(!shown);
}

Routine UIPageMirvek_Top::search(std::string typed) {
    // An empty id must stop here, because `load` would take it for "the tab's list". The player's
    // own id is refused too.
    if (typed.empty() || typed == AccountManager::Instance().UserID.get())
        return notice(this, WORD_LIST::ERROR_TITLE, WORD_LIST::ERROR_INVALID_INPUT_SEARCH_USER_ID);
    return load(typed);
}

// The id is taken by value, as the coroutine still needs it after waiting for the answer.
Routine UIPageMirvek_Top::load(std::string searchedID, bool staysPut) {
    APIParameters fields{{"status", tabs[tab()].status}};
    // A search replaces the fields altogether, so no status goes with it.
    if (!searchedID.empty()) fields = {{"search_uid", searchedID}};
    // Called for its effect, the result being dropped: changes up to now needn't cause another
    // reload. Done before the request, so one that comes during the wait still counts as new.
    _relations.HasNew(*ContentRoot);
    const auto answer = staysPut ? co_await refreshed<API_follow_search::result>(fields)
                                 : co_await loadResult<API_follow_search::result>(fields);
    if (!answer) co_return;
    // The badges and the sorting belong to a tab's list; a search for one user leaves both alone.
    if (searchedID.empty()) {
        _labelNewMirvekCnt->SetCount(answer->newMirvekCount);
        _labelNewFollowerCnt->SetCount(answer->newFollowerCount);
        sortUsers(answer->userList, _currentType);
    } else if (answer->userList.empty()) { // the field stays in view, to mend what he has typed
        co_return co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MIRVEK_UI_SEARCH_ERROR);
    }
    // Set only once there is something to show, so after a failed search a reload still asks for
    // what is listed.
    _searchedID = searchedID;
    co_await show(answer, staysPut);
}

Routine UIPageMirvek_Top::show(Ref<API_follow_search::result> answer, bool staysPut) {
    remainFollowCount = answer->remainFollowCount;
    inviteTextTemplate = answer->inviteMessage;
    _currentMaxCount = answer->maxCount;
    _userList = {};
    for (auto& user : answer->userList) _userList.add(MirvekInfoMapper::ToMirvekInfo(*user));

    showListView(true);
    // Neither a searched user nor the recommended ones can be reordered by the player.
    _sortButton->setActive(tab() != TAB_SEARCH);
    _list->SetEmptyText(tabs[tab()].whenEmpty);
    // A reload in place updates the list; a fresh load shows it anew.
    staysPut ? _list->Update(_userList) : _list->Show(_userList);
    co_await _list->Shown();
    // After the wait, since it also goes through the cells that the list has made.
    showCounts();
}

void UIPageMirvek_Top::showCounts() {
    // Someone dropped in this view stays listed but no longer counts: of 10 followed with one
    // dropped, 9 are shown. On the followers' tab it would still be 10.
    const auto count = std::ranges::count_if(_userList, [this](auto& user) {
        return !user->IsDisable || tab() == TAB_FOLLOWER; // a follower stays one
    });
    // The relation tabs show the count against the maximum; the search tab shows how many more can
    // be followed, or that the limit is reached.
    _mirvekCountLabel->setText(
        tab() != TAB_SEARCH ? formatText(WORD_LIST::MIRVEK_UI_COUNT_FORMAT, tabs[tab()].label, count, _currentMaxCount)
        : remainFollowCount > 0 ? formatText(WORD_LIST::MIRVEK_UI_REMAIN_FOLLOW, remainFollowCount)
                                : WORD_LIST::MIRVEK_UI_MAX_FOLLOW);
    // Every cell is told, because one follow can use up the last place for all of them.
    for (auto cell : _list->object()->all<UIObjectMirvekCell>()) cell->IsMaxFollow(remainFollowCount < 1);
}

Routine UIPageMirvek_Top::switchFollow(Ref<MirvekUserInfo> user) {
    // The state wanted, the opposite of the present one; taken before the call, as the callback
    // changes `user`.
    const bool follows = !user->IsFollowed();
    // The callback holds its own reference to the user, so he outlasts a list that is rebuilt
    // meanwhile.
    co_await changeFollow(this, {user->UserID, follows, user->MascotID}, [=, this](const API_common::userInfo& now) {
        // A follow uses up a place and dropping one gives it back: from 5 to 4, or to 6.
        remainFollowCount += follows ? -1 : 1;
        user->FollowDiv = MirvekUserInfo::FollowStatus(now.FOLLOW_DIV);
        // A dropped user stays in the list, marked, so the same button can take him back.
        user->IsDisable = !follows;
        // Once followed, he is no longer one to be found or recommended, so he leaves the list.
        if (follows && tab() == TAB_SEARCH) std::erase(_userList.items(), user);
        _list->Update(_userList);
        showCounts();
    });
}
