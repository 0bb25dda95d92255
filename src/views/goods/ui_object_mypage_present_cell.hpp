#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/user.hpp"
#include "core/widgets.hpp"

/// A good on a tray, with its amount and its name: 144 x 176.
class UIObject_MypagePresentCell : public AppCustomBehaviour {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECTMYPAGE_PRESENTCELL";
    /// The `FILE_PATH` of a surprise: nobody knows how many it holds.
    static constexpr const char* RANDOM_ITEM = "80100007";

    static void describe(Describe<UIObject_MypagePresentCell>);
    void SetCellInfo(const API_user_mainPage::presentItemInfo&);
    /// Its name is written for a light sheet, unless this is called.
    void SetOnDark();

private:
    Handle<UISprite> _spThumbnail, _spRandom, _spriteFrame;
    Handle<UILabel> _labelAmount, _labelName;
};
