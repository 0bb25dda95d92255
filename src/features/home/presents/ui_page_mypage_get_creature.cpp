/*
 * Lists the units that wait for the player and, at the press of one button, presents them all and
 * closes. The list and the presentation both read TmpStockCharaList from the Sender, so what he
 * sees listed is what he then meets. Each cell draws one unit from its record. The page makes no
 * call to the server of its own.
 */
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/home/home_senders.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/arrival/arrived_skin_view.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/arrival/ui_page_common_chara_mix.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/unit_texts.hpp"

/// A unit that has come and waits to be met.
class UIObject_ResultCreatureCell : public ListCell<API_common::getUnitResult> {
public:
    static void describe(Describe<UIObject_ResultCreatureCell> d) {
        using Cell = UIObject_ResultCreatureCell;
        d.field("_thumbnail", &Cell::_thumbnail)
            .field("_sprCreatureRarity", &Cell::_sprCreatureRarity)
            .field("_labelCreatureName", &Cell::_labelCreatureName)
            .field("_objNew", &Cell::_objNew)
            .field("_objSkinInfoView", &Cell::_objSkinInfoView);
    }

private:
    void Show(API_common::getUnitResult& arrived) override {
        // Each entry must carry its charaInfo: it is used here without a check.
        const auto& unit = *arrived.charaInfo;
        _labelCreatureName->setText(withTitleAbove(unit.ITEM_NAME));
        _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(unit));
        // The tens of the rank choose the picture, written with two digits: rank 50 gives 5 and
        // thus "CommonUI_ico_rare_02_05".
        _sprCreatureRarity->setSprite(formatText("CommonUI_ico_rare_02_{0:00}", unit.RARE_RANK / 10));
        _objNew->setActive(arrived.GET_DIV == GetCreatureInfo::NEW);
        // Gets the whole result and not just the unit, as what it shows hangs on how the unit
        // arrived.
        _objSkinInfoView->Show(arrived);
    }

    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<UISprite> _sprCreatureRarity;
    Handle<UILabel> _labelCreatureName;
    Handle<Object> _objNew;
    Handle<ArrivedSkinView> _objSkinInfoView;
};
COMPONENT(UIObject_ResultCreatureCell)

/// The units that the server still holds for the player: it lists them, presents them, and goes.
class UIPageMypage_GetCreature : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypage_GetCreature_Sender;

    static void describe(Describe<UIPageMypage_GetCreature> d) {
        d.field("_servantListScrollGen", &UIPageMypage_GetCreature::_servantListScrollGen);
    }

protected:
    Routine UIInit() override {
        _servantListScrollGen->Show(NeedSenderObject<Sender>()->TmpStockCharaList);
        // UIInit isn't done until the list reports its cells as shown.
        co_await _servantListScrollGen->Shown();
    }
    void UIButtonClicked(UIButton& button) override {
        if (button.name() != "btGet") return;
        // Switched off before the routine starts, so a second tap can't present the units twice.
        // It is never switched on again, since meet ends by closing the page.
        button.setEnabled(false);
        run(meet());
    }
    void GNaviSetting() override { hideBars(); }

private:
    // Runs on its own after the click has returned. The page must stay open until the presentation
    // is over, so Close comes after the wait.
    Routine meet() {
        co_await presentUnits(this, NeedSenderObject<Sender>()->TmpStockCharaList);
        Close();
    }

    Handle<UIListView> _servantListScrollGen;
};
COMPONENT(UIPageMypage_GetCreature)
