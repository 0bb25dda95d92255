#pragma once
#include "core/records/gacha.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class TQResourceLoadHelper;
class UICommonObject_CharacterThumbnail;
class UIObjectGacha_GachaInfoBoard;

/// The currency in which a draw is paid; none when the list lacks it.
Ref<API_gacha_getList::ticketInfo> getGachaTicketInfo(const API_gacha_getList::gachaInfo&,
                                                      const List<API_gacha_getList::ticketInfo>&);

/// A unit that a box brings more often than others. A tap reaches the page as "objThumbnail".
class UIObjectGacha_PickupServant : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_PickupServant>);

    const Ref<API_common::charaInfo>& CharaInfo() const { return _charaInfo; }
    void CharaInfo(Ref<API_common::charaInfo>);
    void PlayEntryAnime();
    void PlayFadeOutAnime();

private:
    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Ref<API_common::charaInfo> _charaInfo;
};

/// A button that draws, with what it costs.
class UIObjectGacha_PlayButton : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_PlayButton>);
    void Show(const API_gacha_getList::gachaInfo&, const API_gacha_getList::ticketInfo*);

private:
    Handle<UILabel> _labelButton, _labelTicket;
    Handle<UISprite> _ticketSprite;
};

/// One box of the merchant: its board, its pickups, and the buttons that open it.
class UIObjectGacha_GachaInfo : public TQCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECTGACHA_GACHAINFO";
    static void describe(Describe<UIObjectGacha_GachaInfo>);

    /// Asks for the pictures that its page will show first.
    static void Request(TQResourceLoadHelper&, const API_gacha_getList::gachaPage&);
    /// A page with at least one way to draw.
    void SetUp(Ref<API_gacha_getList::gachaPage>);
    void ShowTickets(const List<API_gacha_getList::ticketInfo>&);
    /// The box is the smaller and higher the farther it is from the middle, in pages.
    void StandBack(float distance);
    /// The board and its pickups come down, and go.
    void Entry();
    void Exit();

    const Ref<API_gacha_getList::gachaPage>& PageInfo() const { return _pageInfo; }
    Object* BtnShare() const { return _btnShare.get(); }

private:
    void fitPickups();

    Handle<UILabel> _labelGachaTitle, _labelGachaInfo, _labelGachaPeriod, _requireItemNumLabel;
    Handle<UIObjectGacha_GachaInfoBoard> _infoBoard;
    Handle<UIObjectGacha_PickupServant> _pickup; ///< hidden: each pickup is a copy of it
    Handle<UIGrid> _pickupCreatureRoot;
    Handle<UITexture> _texGachaTop, _texGachaBottom;
    Handle<UISprite> _requireItemSprite;
    Handle<UIObjectGacha_PlayButton> _play1, _play6, _play1_Once;
    Handle<Object> _pickupeRoot, _objGachaBox, _btSetRoot, _btSetOnceRoot, _requireItemViewRoot, _btnShare;

    Ref<API_gacha_getList::gachaPage> _pageInfo;
    std::vector<Handle<UIObjectGacha_PickupServant>> _pickupList;
};
