#pragma once
#include "core/records/gacha.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class TQResourceLoadHelper;
class TQUIContentManager;
class UIObjectGacha_GachaInfo;
class UIObjectGacha_Mascot;

/// The merchant's boxes in a strip without end, one of them in the middle, with a dot for each.
class UIObjectGacha_GachaMenu : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_GachaMenu>);

    /// Makes a page for each box, and ends when their pictures are there. The first is in the middle.
    Routine SetUp(TQResourceLoadHelper&, Ref<API_gacha_getList::result>);
    /// How many of their currencies the player has now.
    void ShowTickets(const List<API_gacha_getList::ticketInfo>&);
    /// The boards come down, and go.
    void Entry();
    void Exit();

    /// None when there are no boxes.
    UIObjectGacha_GachaInfo* Current() const;
    void changeLeftInfo() { slideBy(-1); }
    void changeRightInfo() { slideBy(1); }
    /// Nothing happens for a division that no page has.
    void selectWithPageDiv(int pageDiv);

    // For the page in the middle.
    void OpenGachaDetailWebView(TQUIContentManager&);
    void SharePickup(TQUIContentManager&);

    /// A riddle for the player's friends about these units.
    static std::string getShareWord(const List<API_common::charaInfo>& pickups);

protected:
    void onUpdate() override;

private:
    void slideBy(int pages);
    void changeCenterInfo(int index);

    Handle<UIWrapContent> _parentWrapContent;
    Handle<UICenterOnChild> _centerOnChild;
    Handle<Object> _emptyView;
    Handle<UIButton> _slideLeft, _slideRight;
    Handle<UIPanel> _parentPanel;
    Handle<UIObjectGacha_Mascot> _objMascot;
    Handle<UIGrid> _pageMarkGrid;
    Handle<Object> _pageMark; ///< hidden: each dot is a copy of it

    std::vector<Handle<UIObjectGacha_GachaInfo>> _cellList;
    std::vector<Handle<UISprite>> dotSpriteList;
    int _currentCellID = 0;
};
