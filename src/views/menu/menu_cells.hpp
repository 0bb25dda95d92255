#pragma once
#include "core/records/user.hpp"
#include "views/menu/ui_object_my_page_menu_cell_base.hpp"

class UICommonObject_CharacterThumbnail;

// The seven cells of the home menu. Each shows its record of the home data; none changes nothing.

/// The free battles, and how many of today's rewards for nearby ones he has.
class UIObject_IntrasquadGameCell : public UIObject_MyPageMenuCellBase {
public:
    static void describe(Describe<UIObject_IntrasquadGameCell>);
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Intrasquad>&);

private:
    Handle<UISprite> dailyContentItem;
    Handle<UILabel> dailyContentLabel;
};

class UIObject_WatchingGameCell : public UIObject_MyPageMenuCellBase {
public:
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Watching>&);
};

/// The merchant, with the unit or the box that he praises.
class UIObject_ShopCell : public UIObject_MyPageMenuCellBase {
public:
    static void describe(Describe<UIObject_ShopCell>);
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Shop>&);

private:
    Handle<Object> _picupMark;
    Handle<UICommonObject_CharacterThumbnail> _bannerThumbnail;
    Handle<UITexture> _bannerSprite;
};

/// The ranked battles, with his rank and rating.
class UIObject_MyPagePvPMenuCell : public UIObject_MyPageMenuCellBase {
public:
    static void describe(Describe<UIObject_MyPagePvPMenuCell>);
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_PvP>&);

private:
    Handle<UITexture> centerSprite;
    Handle<UILabel> ratingLabel, rankLabel;
};

/// A list of quests, with the figure of the map that comes next.
class UIObject_MyPageQuestCellBase : public UIObject_MyPageMenuCellBase {
public:
    static void describe(Describe<UIObject_MyPageQuestCellBase>);

protected:
    template <class Record> void showMap(const Record&);

private:
    Handle<UITexture> centerSprite;
    Handle<Object> limitedMark;
};

class UIObject_ExpeditionCell : public UIObject_MyPageQuestCellBase {
public:
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Expedition>&);
};

class UIObject_HeroesCell : public UIObject_MyPageQuestCellBase {
public:
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Heros>&);
};

class UIObject_StageMakerCell : public UIObject_MyPageMenuCellBase {
public:
    void SetCellInfo(const Ref<API_user_mainPage::cellInfo_Maker>&);
};

/// Never seen: it stands as a cell does that has opened.
class UIObject_AnimationTargetSampleCell : public UIObject_MyPageMenuCellBase {};
