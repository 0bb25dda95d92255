#include "features/versus/doors/ui_page_common_profile.hpp"
#include "core/records/user.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/widgets/ui_common_object_profile_hero_icon.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/emblem/ui_common_object_profile_emblem.hpp"
#include "views/emblem/ui_object_emblem.hpp"

/// A player's record: his ratings, his heroes' wins, the ranks that he has reached, his emblems and titles.
class UIPageCommon_Profile : public WithStateTweens<UIPageAppBase> {
public:
    using Sender = UIPageCommon_Profile_Sender;
    using RANK_DIV = API_user_getProfile::RANK_DIV;
    static void describe(Describe<UIPageCommon_Profile>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

    void showUser(const API_common::userInfo&);
    void showBattles(const API_user_getProfile::battleInfo&);
    void showRank(const API_user_getProfile::reachedRankInfo&);
    void showDecorations(const List<API_user_getProfile::decorationInfo>&);

    Handle<UILabel> _labelName, _labelID, _labelPeriod, _labelSeasonRate, _labelAllRate;
    Handle<UILabel> _masterCount, _aRankCount, _bRankCount;
    Handle<UIObject_Emblem> _emblem;
    Handle<engine::UIGrid> _conventionEmblemRoot, _titleEmblemRoot;
    std::vector<Handle<UICommonObject_ProfileHeroIcon>> _heroList;
    Handle<Tweener> _footerTween;
};
COMPONENT(UIPageCommon_Profile)

using Page = UIPageCommon_Profile;

static constexpr const char* emblemTemplate = "RES_ID_UICOMMONOBJECT_PROFILEEMBLEM";

void Page::describe(Describe<Page> d) {
    d.field("_labelName", &Page::_labelName)
        .field("_labelID", &Page::_labelID)
        .field("_labelPeriod", &Page::_labelPeriod)
        .field("_labelSeasonRate", &Page::_labelSeasonRate)
        .field("_labelAllRate", &Page::_labelAllRate)
        .field("_masterCount", &Page::_masterCount)
        .field("_aRankCount", &Page::_aRankCount)
        .field("_bRankCount", &Page::_bRankCount)
        .field("_emblem", &Page::_emblem)
        .field("_conventionEmblemRoot", &Page::_conventionEmblemRoot)
        .field("_titleEmblemRoot", &Page::_titleEmblemRoot)
        .field("_heroList", &Page::_heroList)
        .field("_footerTween", &Page::_footerTween);
}

Routine Page::UIInit() {
    Loader().Request(emblemTemplate);
    const auto profile =
        co_await loadResult<API_user_getProfile::result>({{"user_id", NeedSenderObject<Sender>()->UserID}});
    co_await Loader().LoadWait();
    if (!profile) co_return;
    profile->userInfo ? showUser(*profile->userInfo) : unusable_answer::tell();
    if (profile->battleInfo) showBattles(*profile->battleInfo);
    for (auto& rank : profile->reachedRankInfo) showRank(*rank);
    showDecorations(profile->decorationInfo);
}

void Page::showUser(const API_common::userInfo& user) {
    _labelName->setText(inOneLine(user.USER_NAME));
    _labelID->setText(std::to_string(user.USER_ID));
    _labelPeriod->setText(formatText(WORD_LIST::BATTLE_PERIOD, user.PERIOD));
    _emblem->SetEmblemID(user.ICON_FILE_PATH);
}

void Page::showBattles(const API_user_getProfile::battleInfo& his) {
    _labelSeasonRate->setText(formatText(WORD_LIST::PROFILE_UI_THIS_SEASON_RATE_FORMAT, tenthsText(his.currentRatio),
                                         tenthsText(his.bestRatio), his.winCount, his.continuousWinCount));
    _labelAllRate->setText(formatText(WORD_LIST::PROFILE_UI_AII_RATE_FORMAT, tenthsText(his.totalBestRatio),
                                      his.totalWinCount, his.totalContinuousWinCount));

    for (std::size_t i = 0; i < _heroList.size(); ++i) {
        const bool isListed = i < std::size_t(his.heroBattleInfo.size());
        _heroList[i]->object()->setActive(isListed);
        if (!isListed) continue;
        const auto& hero = *his.heroBattleInfo[i];
        const bool isOwned = hero.charaInfo && hero.charaInfo->CHARA_ID != 0;
        _heroList[i]->SetUp(std::to_string(hero.heroItemCode), isOwned ? hero.charaInfo->LEVEL : 0, hero.totalWinCount,
                            !isOwned);
    }
}

void Page::showRank(const API_user_getProfile::reachedRankInfo& reached) {
    const std::string count = std::to_string(reached.reachedCount);
    switch (RANK_DIV(reached.rank)) {
    case RANK_DIV::MASTER: return _masterCount->setText(count);
    case RANK_DIV::A: return _aRankCount->setText(count);
    case RANK_DIV::B: return _bRankCount->setText(count);
    }
}

void Page::showDecorations(const List<API_user_getProfile::decorationInfo>& decorations) {
    const auto cell = Loader().Get(emblemTemplate);
    if (!cell) return;
    for (auto& one : decorations)
        CreateWork(*cell, *(one->decorationDiv == 0 ? _conventionEmblemRoot : _titleEmblemRoot)->object())
            ->get<UICommonObject_ProfileEmblem>()
            ->SetUp(one->iconFilePath, one->decorationName, one->getFlg > 0);
    _conventionEmblemRoot->reposition();
    _titleEmblemRoot->reposition();
}

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() == "btnShare") UIPageCommon_ShareDialog::openDialog(*ContentRoot, button.object(), "");
    if (button.name() == "btTitle") _footerTween->Play("next");
    if (button.name() == "btKOs") _footerTween->Play("back");
}

void Page::GNaviSetting() { showBarsBackToPage(Bars::LOWER_ONLY, "RES_ID_UIPAGEMYPAGE_MAIN"); }
