#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include "features/formation/unit_lists/ui_page_formation_unit_list_base.hpp"
#include "pages/helpers/tq_util_widget_event_listener.hpp"
#include "pages/question.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"

/// Fills a whole deck: each tap puts a servant in or takes him out, until the player confirms or gives it all up.
class UIPageFormation_SetUnit : public UIPageFormation_UnitListBase {
public:
    static void describe(Describe<UIPageFormation_SetUnit> d) {
        using T = UIPageFormation_SetUnit;
        d.base<UIPageFormation_UnitListBase>()
            .field("_labelCost", &T::_labelCost)
            .field("_labelMemberNum", &T::_labelMemberNum)
            .field("_attributeLabels", &T::_attributeLabels)
            .field("_attributeBars", &T::_attributeBars)
            .field("_btConfirm", &T::_btConfirm);
    }

private:
    inline static const char* const leaveMessage = WORD_LIST::FORMATION_UI_CONFIRM_SETUNIT_MSG;

    bool leadsOn() const override { return false; } // a tap changes the deck
    Routine UIInit() override {
        co_await UIPageFormation_UnitListBase::UIInit();
        showDeck();
    }

    void GNaviSetting() override {
        hideBars();
        setConfirmState();
    }

    void setConfirmState() {
        auto state = AppGNaviStaticParam::Instance();
        isUpdated() ? state->SetConfirmDlgShow(WORD_LIST::CONFIRMATION_TITLE, leaveMessage)
                    : state->SetConfirmDlgHide();
    }

    void Arrange(std::vector<Servant>&) const override {}
    bool Fits(const ParsedData_ServantUniq& servant) const override { return servant.AffinityCost() <= freeCost(); }

    void SetUpIcon(Icon& icon) override {
        WidgetEventListener(icon.ObjThumbnail())->longPress.subscribe(this, [this, icon = Handle(&icon)] {
            if (IsTouchEnable()) openServantDetail(icon->ServantUniq());
        });
    }

    void openServantDetail(Servant servant) {
        OpenDetail(servant,
                   _heroData.Holds(*servant) ? WORD_LIST::FORMATION_UI_REMOVE_UNIT
                   : Fits(*servant)          ? WORD_LIST::FORMATION_UI_SET_UNIT
                                             : "",
                   [=, this] { toggle(servant); });
    }

    void showDeck() {
        const auto servants = _heroData.Servants();
        _labelCost->setText(getCostInfoText(_heroData, true));
        _labelMemberNum->setText(formatText("{0}/{1}", servants.size(), MAX_FORMATION_COUNT));
        _labelMemberNum->setColor(servants.size() < MAX_FORMATION_COUNT ? engine::Color{1, 1, 1, 1}
                                                                        : engine::Color{1, 0, 0, 1});
        _btConfirm->setEnabled(freeCost() >= 0);

        // The bars lie on one another: each reaches as far as its attribute and those before it.
        float counted = 0;
        for (std::size_t i = 0; i < _attributeBars.size(); ++i) {
            const auto count = std::ranges::count(servants, int(i + 1), &ParsedData_ServantUniq::ATTRIBUTE);
            counted += float(count);
            _attributeLabels[i]->setText(std::to_string(count));
            _attributeBars[i]->setValue(count ? counted / float(servants.size()) : 0);
        }
    }

    void deckChanged() {
        showDeck();
        RefreshServantIcon();
        setConfirmState();
    }

    void toggle(const Servant& servant) {
        if (_heroData.Holds(*servant)) {
            AppSound::PlaySE(AppSound::SEID::BUTTON_NO);
            _heroData.RemoveServantData(servant);
        } else if (Fits(*servant)) {
            AppSound::PlaySE(AppSound::SEID::SELECT);
            _heroData.SetServantData(servant);
        }
        deckChanged();
    }

    void PlaySE_ButtonPressed(const UIButton& button) override {
        if (button.name() == "btCancel") AppSound::PlaySE(AppSound::SEID::BUTTON_NO); // it looks like any tile
    }

    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        if (name == "objThumbnail") toggle(servantOf(button));
        if (name == "btCancel") run(cancel());
        if (name == "btInfo")
            run(notice(this, WORD_LIST::FORMATION_UI_SETUNIT_TIPS_TITLE, WORD_LIST::FORMATION_UI_SETUNIT_TIPS_MSG));
        if (name == "btClear") {
            _heroData.ClearServantData();
            deckChanged();
        }
        if (name == "btConfirm") {
            Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_DECK);
            run(HandBack());
        }
        UIPageFormation_UnitListBase::UIButtonClicked(button);
    }

    Routine cancel() {
        if (!isUpdated() || co_await question(this, leaveMessage)) co_await toBackPage();
    }

    Handle<UILabel> _labelCost, _labelMemberNum;
    std::vector<Handle<UILabel>> _attributeLabels; ///< stone, scissors, paper
    std::vector<Handle<UIProgressBar>> _attributeBars;
    Handle<UIButton> _btConfirm;
};

COMPONENT(UIPageFormation_SetUnit)
