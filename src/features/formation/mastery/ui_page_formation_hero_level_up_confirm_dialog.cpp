#include "core/records/unit.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/doors/ui_page_formation_main.hpp"
#include "features/formation/mastery/mastery_items.hpp"
#include "features/formation/mastery/promotion.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"
#include "views/units/parsed_data_servant.hpp"
#include "views/units/ui_page_common_mastery_level_up.hpp"
#include <algorithm>

/// What a hero's next mastery takes and gives, and whether the player wants it.
class UIPageFormation_HeroLevelUpConfirmDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEFORMATION_HEROLEVELUPCONFIRMDIALOG";

    struct Sender : SenderBase {
        std::string _unitName;
        Ref<API_common::heroLevelUpInfo> _levelupInfo;
        bool _selected = false; ///< the dialog's answer
    };

    static void describe(Describe<UIPageFormation_HeroLevelUpConfirmDialog> d) {
        using T = UIPageFormation_HeroLevelUpConfirmDialog;
        d.field("_labelBaseInfo", &T::_labelBaseInfo)
            .field("_labelLevelInfo", &T::_labelLevelInfo)
            .field("_requireItems", &T::_requireItems)
            .field("_rewardItems", &T::_rewardItems)
            .field("_labelNothing", &T::_labelNothing)
            .field("_btOk", &T::_btOk)
            .field("_okLabel", &T::_okLabel);
    }

private:
    Routine UIInit() override {
        const auto sender = NeedSenderObject<Sender>();
        const auto& next = *sender->_levelupInfo;
        _labelBaseInfo->setText(formatText(WORD_LIST::FORMATION_UI_LEVELUP_CONFIRM_BASE_INFO, sender->_unitName));
        _labelLevelInfo->setText(
            formatText(WORD_LIST::FORMATION_UI_LEVELUP_COMFIRM_LEVEL_INFO, next.LEVEL - 1, next.LEVEL));
        _labelNothing->setActive(next.REQUIRE_ITEM_LIST.empty());
        _requireItems->ShowCosts(next.REQUIRE_ITEM_LIST, true);
        _rewardItems->ShowRewards(next.REWARD_LIST);
        if (std::ranges::any_of(next.REQUIRE_ITEM_LIST, [](auto& item) { return item->OWNER_AMOUNT < item->AMOUNT; })) {
            _btOk->setEnabled(false);
            _okLabel->setText(WORD_LIST::FORMATION_UI_LEVELUP_SHORT);
        }
        co_return;
    }

    void UIButtonClicked(UIButton& button) override {
        NeedSenderObject<Sender>()->_selected = button.name() == "btOk";
        Close();
    }

    Handle<UILabel> _labelBaseInfo, _labelLevelInfo, _okLabel;
    Handle<UIObjectFormation_HeroMasteryItems> _requireItems, _rewardItems;
    Handle<Object> _labelNothing;
    Handle<UIButton> _btOk;
};

COMPONENT(UIPageFormation_HeroLevelUpConfirmDialog)

Routine promoteHero(Handle<TQUIContentBase> page, Ref<ParsedData_ServantUniq> hero,
                    Ref<API_common::heroLevelUpInfo> next) {
    auto asked = std::make_shared<UIPageFormation_HeroLevelUpConfirmDialog::Sender>();
    asked->_unitName = hero->Name();
    asked->_levelupInfo = next;
    co_await dialog(page, UIPageFormation_HeroLevelUpConfirmDialog::RES_ID_DIALOG, asked);
    if (!asked->_selected) co_return;

    orvanta_analytics::OVClient::GetInstance().LevelUpEvent();
    const auto answer = co_await loadResult<API_unit_heroLevelUp::result>({{"hero_item_code", hero->Code()}});
    if (!answer) co_return;
    if (answer->errorCode != 0) {
        page->ContentRoot->Stack().set(GoodsChanged{}); // some were spent elsewhere
        co_return co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FORMATION_UI_LEVELUP_FAILURE);
    }

    auto feast = std::make_shared<UIPageCommon_MasteryLevelUp::Sender>();
    feast->UnitFilePath = hero->FILE_PATH();
    feast->BeforeLevel = hero->LEVEL();
    feast->NextLevel = hero->LEVEL() + 1;
    co_await dialog(page, UIPageCommon_MasteryLevelUp::RES_ID, feast);
    TQUISystemManager::setScreenChange(
        SCREEN_LIST::FORMATION,
        {.sender = std::make_shared<UIPageFormation_Main_Sender>(hero->Code()), .isForceSamePage = true});
}
