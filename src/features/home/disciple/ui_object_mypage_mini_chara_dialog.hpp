#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/user.hpp"
#include "core/widgets.hpp"

class MiniCharaManagerBase;

/// The card of one disciple: its figure, its name and its record.
class UIObject_MypageMiniCharaDialog : public AppCustomBehaviour {
public:
    using Info = Ref<API_user_mainPage::miniCharaInfo>;
    static void describe(Describe<UIObject_MypageMiniCharaDialog>);

    void SetData(Info);
    const Info& Data() const { return _miniCharaInfo; }
    // These write into the record too, which is the home page's.
    void ChangeName(const std::string&);
    void ChangeUseFlg(bool used);
    /// The figure is loaded when it is first shown.
    void ShowFigure(bool);

private:
    Handle<UILabel> _labelCurrentRating, _labelBestRating, _labelBattleResult, _labelDecipleName, _labelGetVm;
    Handle<UIButton> _btnSetDiciple;
    Handle<Object> _goDeciple;
    Handle<MiniCharaManagerBase> miniChrMng;
    Info _miniCharaInfo;
};
