#pragma once
#include "core/widgets.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "features/versus/events/dalvora_info.hpp"
#include "ui/ui_page_app_base.hpp"

class UICommonObject_CharacterThumbnail;

/// One ranked event: its terms, its web pages, and the way into a battle. When the player can't enter, it tells why,
/// and sends him to the shop for tickets that he lacks.
class UIPageDalvoraDetail : public UIPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEDALVORADETAIL";
    struct Sender : SenderBase {
        Ref<::DalvoraInfo> DalvoraInfo;
        List<::DalvoraInfo> DalvoraInfoList; ///< as the list beneath shows them
    };
    static void describe(Describe<UIPageDalvoraDetail>);

private:
    Routine UIInit() override;
    Routine ShowUI() override;
    Routine ResumeUI() override;
    Routine CloseUI() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override;

    void showEvent();
    void showTerms(const DalvoraInfo&);
    Routine checkPremium(bool isRefresh);
    void takeList(Ref<API_pvp_getDalvoraList::result>);
    Routine challenge();
    Routine offerTickets();
    void goBack();
    void openWebPage(int which);

    Handle<Object> _viewObject, _periodRoot, _rewardViewRoot;
    Handle<Object> _ruleViewObject, _availableHeroListRootObject, _allHeroAvailableMarkObject, _ticketViewObject;
    Handle<Object> _challengeButtonLabel_hasTicket, _challengeButtonLabel_hasNotTicket;
    Handle<UITexture> _backgroundTexture;
    Handle<UISprite> _ticketSprite;
    Handle<UIWidget> _fadePanel, _premiumMarkRoot;
    Handle<UILabel> _titleLabel, _ratingLabel, _dateLabel, _freeTextLabel, _dalvoraRuhruLabel;
    Handle<UILabel> _ticketNameLabel, _ticketNumLabel, _expLabel, _bonusFreeTextLabel, _premiumButtonLabel;
    Handle<UIButton> _challengeButton, _premiumButton;
    std::vector<Handle<UICommonObject_CharacterThumbnail>> _availableHeroList;

    Ref<Sender> _sender;
    engine::Running _acting;
    SeenMark<GoodsChanged> _goods;
    bool _isUpdateInfo = false; ///< the list beneath no longer tells the truth
};
