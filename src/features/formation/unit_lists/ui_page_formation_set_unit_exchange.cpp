#include "app/app_sound.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include "features/formation/unit_lists/ui_page_formation_unit_list_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/unit_texts.hpp"

/// Fills one place of a deck, or exchanges or removes who stands there. Each of these leads back to the editor at once.
class UIPageFormation_SetUnitExchange : public UIPageFormation_UnitListBase {
public:
    static void describe(Describe<UIPageFormation_SetUnitExchange> d) {
        using T = UIPageFormation_SetUnitExchange;
        d.base<UIPageFormation_UnitListBase>()
            .field("_labelCost", &T::_labelCost)
            .field("_labelMember", &T::_labelMember)
            .field("_labelName", &T::_labelName)
            .field("_labelCreatureCost", &T::_labelCreatureCost)
            .field("_labelCreatureSpeed", &T::_labelCreatureSpeed)
            .field("_targetThumb", &T::_targetThumb)
            .field("_btTargetThumb", &T::_btTargetThumb)
            .field("_btRemove", &T::_btRemove);
    }

private:
    Routine UIInit() override {
        _target = NeedSenderObject<Sender>()->_servant;
        setTargetThumbInfo();
        co_await UIPageFormation_UnitListBase::UIInit();
        _labelCost->setText(getCostInfoText(_heroData, false));
        _labelMember->setText(getMembertInfoText(_heroData));
    }

    void GNaviSetting() override {
        const auto back = std::make_shared<UIPageFormation_PartyConstraction_Sender>(hero().Code());
        showBarsBackToPage(Bars::LOWER_ONLY, back->RES_ID, back);
    }

    void setTargetThumbInfo() {
        _targetThumb->CharacterInfo(_target ? _target->ThumbnailInfo : nullptr);
        _labelName->setText(_target ? _target->Name() : WORD_LIST::FORMATION_UI_UNIT_NAME_EMPTY);
        _labelCreatureCost->setText(_target ? affinityCostText(*_target) : "-");
        _labelCreatureSpeed->setText(_target ? tenthsText(_target->SPD()) : "-");
        _btTargetThumb->setEnabled(bool(_target));
        _btRemove->setEnabled(bool(_target));
    }

    void Arrange(std::vector<Servant>& servants) const override {
        std::erase_if(servants, [this](auto& servant) { return _heroData.Holds(*servant); });
        if (_target) servants.insert(servants.begin(), nullptr); // the cell that removes him
    }

    bool Fits(const ParsedData_ServantUniq& servant) const override {
        return servant.AffinityCost() <= freeCost() + (_target ? _target->AffinityCost() : 0);
    }

    void PlaySE_ButtonPressed(const UIButton& button) override {
        const std::string& name = button.name();
        if (name == "btCancel") AppSound::PlaySE(AppSound::SEID::BUTTON_NO);
        if (name == "btRemove" || name == "NullFrame") AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    }

    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        if (name == "objThumbnail") {
            const Servant servant = servantOf(button);
            OpenDetail(servant, Fits(*servant) ? WORD_LIST::FORMATION_UI_SET_UNIT : "",
                       [=, this] { exchangeServant(servant); });
        }
        if (name == "btTargetThumb")
            UIPageCommon_ServantDetail::openServantDetail(*ContentRoot, _target,
                                                          {.eventLevelup = [this] { setTargetThumbInfo(); }});
        if (name == "btRemove" || name == "NullFrame") exchangeServant(nullptr);
        if (name == "btCancel") run(toBackPage());
        if (name == "btInfo")
            run(notice(this, WORD_LIST::FORMATION_UI_EXCHANGE_TIPS_TITLE, WORD_LIST::FORMATION_UI_EXCHANGE_TIPS_MSG));
        UIPageFormation_UnitListBase::UIButtonClicked(button);
    }

    /// None: the place stays free.
    void exchangeServant(const Servant& servant) {
        TQAudioManager::Play(servant ? "RES_ID_SE_UI_Attach" : "RES_ID_SE_UI_Remove");
        _heroData.RemoveServantData(_target);
        if (servant) _heroData.SetServantData(servant);
        run(HandBack());
    }

    Handle<UILabel> _labelCost, _labelMember, _labelName, _labelCreatureCost, _labelCreatureSpeed;
    Handle<UICommonObject_CharacterThumbnail> _targetThumb;
    Handle<UIButton> _btTargetThumb, _btRemove;
    Servant _target;
};

COMPONENT(UIPageFormation_SetUnitExchange)
