#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/user.hpp"
#include "core/widgets.hpp"

class PresentStrip;

/// How a present looks. The daily supplies have a sheet of their own, with the guide and a word on the pass; all others
/// differ by their ribbons.
class UIObject_MypagePresentDialog : public AppCustomBehaviour {
public:
    using PRESENT_TYPE = API_user_mainPage::PRESENT_TYPE;
    using enum API_user_mainPage::PRESENT_TYPE;
    static void describe(Describe<UIObject_MypagePresentDialog>);

    /// `cell`: the template of a good's cell.
    void DialogInfo(const API_user_mainPage::presentInfo&, const engine::Template& cell);
    void GradeLabelText(const std::string&);
    /// Until when he has the pass, or else the offer of one.
    void ShowPremium();
    PresentStrip& Strip() const { return *_strip; }

private:
    Handle<Object> _otherPresentRoot, _loginPresentRoot, _premiumOffer;
    Handle<UISprite> _spTitle, _spTitleSupplied;
    Handle<UILabel> _labelTitle, _labelPresentDetail, _labelGetTitle, _labelPresentCount;
    Handle<UILabel> _labelTitleSupplied, _labelNPC, _labelPresentCount_login, _labelPremiumDate, _gradeLabel;
    Handle<UIButton> _btnPremium;
    Handle<PresentStrip> _strip;
};
