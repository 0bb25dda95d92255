#include "battle/view/dialogs/debug_pages.hpp"
#include "battle/skills/status_error.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/util/whole_number.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/picture.hpp"
#include "ui/shown_copy.hpp"
#include "ui/ui_animator_page_app_base.hpp"

using namespace MGDef;

bool BattleDebug::isAllowed() {
    auto settings = TQGameSettings::Instance();
    return settings && settings->enableBattleDebug && settings->currentEnvironment != ENVIRONMENT_KIND::PRODUCTION;
}

static void refuseUnlessAllowed() {
    if (!BattleDebug::isAllowed()) throw std::runtime_error("the battle's debug pages are switched off");
}

// ---- one unit

/// Sets a unit's values, gives it ailments, or kills it.
class UIPageMainGame_UnitDebug : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMAINGAME_UNITDEBUG";
    struct Sender : SenderBase {
        explicit Sender(MGChrParam& unit) : Param(unit) {}
        MGChrParam& Param;
    };

    static void describe(Describe<UIPageMainGame_UnitDebug> d) {
        using Self = UIPageMainGame_UnitDebug;
        d.field("_nameLabel", &Self::_nameLabel)
            .field("_charaSpr", &Self::_charaSpr)
            .field("_frameSpr", &Self::_frameSpr)
            .field("_hpInput", &Self::_hpInput)
            .field("_atkInput", &Self::_atkInput)
            .field("_spdInput", &Self::_spdInput);
    }

protected:
    Routine UIInit() override {
        refuseUnlessAllowed();
        _nameLabel->setText(unit().UnitData().ITEM_NAME);
        showUnit(unit(), *_charaSpr, *_frameSpr);
        edit(_hpInput, unit().HpNow(), [this](int hp) { SetHp(hp); });
        edit(_atkInput, unit().TOTAL_ATTACK, [this](int attack) { unit().TOTAL_ATTACK = attack; });
        edit(_spdInput, unit().TOTAL_SPEED, [this](int tenths) { unit().TOTAL_SPEED = tenths; });
        co_return;
    }

    void UIButtonClicked(engine::UIButton& button) override {
        using enum SKILL::STATUSERROR_CODE;
        static constexpr std::pair<std::string_view, SKILL::STATUSERROR_CODE> AILMENTS[] = {
            {"btError_Poison", POISON},   {"btError_Burn", BURN},      {"btError_Sleep", SLEEP}, {"btError_Slow", SLOW},
            {"btError_NoMove", NUMBNESS}, {"btError_NoAttack", PALSY}, {"btError_Stone", STONE}};
        const std::string& name = button.name();
        for (auto [giver, code] : AILMENTS)
            if (name == giver) StatusError::give(unit(), code, 0);
        if (name == "btError_Clear") unit().deleteStatusError(NONE);
        if (name == "btKill") unit().DamageHp(unit().HpNow(), ATTRIBUTE_IMPACT::NORMAL);
        unit().updateChrParam();
        if (name == "btKill" || name == "btBack") Close();
    }

private:
    MGChrParam& unit() const { return NeedSenderObject<Sender>()->Param; }

    /// What is no whole number, as an input that was just emptied, changes nothing.
    void edit(Handle<UIInput> input, int now, std::function<void(int)> set) {
        input->setValue(std::to_string(now));
        input->changed.subscribe(this, [this, input, set] {
            const auto value = wholeNumber(input->value());
            if (!value) return;
            set(*value);
            unit().updateChrParam();
        });
    }

    void SetHp(int hp) {
        const int more = hp - unit().HpNow();
        unit().TOTAL_HP = hp;
        if (more < 0) unit().DamageHp(-more, ATTRIBUTE_IMPACT::NORMAL);
        if (more > 0) unit().RecoveryHp(more);
    }

    Handle<UILabel> _nameLabel;
    Handle<UISprite> _charaSpr, _frameSpr;
    Handle<UIInput> _hpInput, _atkInput, _spdInput;
};

COMPONENT(UIPageMainGame_UnitDebug)

// ---- the whole battle

/// A unit of a field, to be chosen.
class MGDebug_UnitCell : public Component {
public:
    static void describe(Describe<MGDebug_UnitCell> d) {
        d.field("_label", &MGDebug_UnitCell::_label)
            .field("_charaSpr", &MGDebug_UnitCell::_charaSpr)
            .field("_frameSpr", &MGDebug_UnitCell::_frameSpr);
    }

    MGChrParam* Param = nullptr;

    void SetLabelText(MGChrParam& unit) {
        Param = &unit;
        _label->setText(unit.UnitData().ITEM_NAME);
        showUnit(unit, *_charaSpr, *_frameSpr);
    }

private:
    Handle<UILabel> _label;
    Handle<UISprite> _charaSpr, _frameSpr;
};

COMPONENT(MGDebug_UnitCell)

/// Forces results, fills gauges and charges, paints fields, drops items, and leads to each unit.
class UIPageMainGame_Menu_Debug : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMainGame_Menu_Debug> d) {
        using Self = UIPageMainGame_Menu_Debug;
        d.field("_isNoDamageLabel", &Self::_isNoDamageLabel)
            .field("_backLabel", &Self::_backLabel)
            .field("_gameModeObject", &Self::_gameModeObject)
            .field("_unitModeObject", &Self::_unitModeObject)
            .field("_itemModeObject", &Self::_itemModeObject)
            .field("_unitCell", &Self::_unitCell)
            .field("_playerUnitRoot", &Self::_playerUnitRoot)
            .field("_enemyUnitRoot", &Self::_enemyUnitRoot)
            .field("_itemRoot", &Self::_itemRoot)
            .field("_eneymItemRoot", &Self::_eneymItemRoot)
            .field("_itemCell", &Self::_itemCell);
    }

protected:
    Routine UIInit() override {
        refuseUnlessAllowed();
        const auto items = MGManager::Battle().Record().fieldInfo->FIELD_ITEM_LIST;
        for (auto& item : items)
            if (item) Loader().Request<SpritePair>(iconOf(item));
        co_await Loader().LoadWait();
        for (auto& item : items)
            for (bool isEnemy : {false, true})
                if (item) addItemCell(item, isEnemy);
        showNoDamage();
        UpdataUnitData();
    }

    void OnResumeStart() override {
        UpdataUnitData();
        UIAnimatorPageAppBase::OnResumeStart();
    }

    void UIButtonClicked(engine::UIButton& button) override {
        auto& info = MGManager::BattleInfo();
        const std::string& name = button.name();
        const bool isEnemy = name.ends_with("Enemy");
        if (name.starts_with("btGuardian"))
            MGManager::StageInfo().updateFieldRideEvenOnceFlg(isEnemy ? Panels() : Panels::all(),
                                                              isEnemy ? Panels::all() : Panels(), false);
        if (name.starts_with("btCrossFire")) info.SetCrossFirePoint(MGCrossFirePoint::AVAILABLE_POINT, isEnemy);
        if (name.starts_with("btCharge")) info.SetMaxChage(isEnemy);
        if (name == "btWin") force(RESULT_TYPE::ENEMY_LEAVING);
        if (name == "btLose") force(RESULT_TYPE::PLAYER_LEAVING);
        if (name == "btDraw") force(RESULT_TYPE::FORCE_DROW);
        if (name == "btAuto") MGManager::Page<UIPageMainGame>()->SwitchAuto();
        if (name == "btChange") showGroup(_unitModeObject);
        if (name == "btItem") showGroup(_itemModeObject);
        if (name == "btBack") _gameModeObject->active() ? Close() : showGroup(_gameModeObject);
        if (name == "btNoDamage") {
            info.IsNoDamage = !info.IsNoDamage;
            showNoDamage();
        }
        if (auto* cell = button.get<MGDebug_UnitCell>())
            ContentRoot->PageOpen(
                UIPageMainGame_UnitDebug::RES_ID,
                {.stack = true, .sender = std::make_shared<UIPageMainGame_UnitDebug::Sender>(*cell->Param)});
    }

private:
    static std::string iconOf(const MGStageInfo::Item& item) { return itemIconResID(item->FILE_PATH); }

    void addItemCell(const MGStageInfo::Item& item, bool isEnemy) {
        Object* cell = &shownCopy(*_itemCell, *(isEnemy ? _eneymItemRoot : _itemRoot)->object());
        if (auto icon = Loader().Get<SpritePair>(iconOf(item))) icon->SetSprite(*cell->get<UISprite>());
        cell->get<UIButton>()->clicked.set(this, [=] { MGManager::StageInfo().DropFieldItem(item, isEnemy); });
    }

    void UpdataUnitData() {
        for (bool isEnemy : {false, true}) {
            UIGrid& cells = *(isEnemy ? _enemyUnitRoot : _playerUnitRoot);
            for (Object* old : cells.items()) old->destroy();
            for (MGChrParam* unit : MGManager::BattleInfo().Field(isEnemy)) {
                if (unit->IsDead()) continue;
                shownCopy(*_unitCell, *cells.object()).get<MGDebug_UnitCell>()->SetLabelText(*unit);
            }
            cells.reposition();
        }
        updateButtonDelegate();
    }

    void showNoDamage() {
        _isNoDamageLabel->setText(MGManager::BattleInfo().IsNoDamage ? WORD_LIST::DEBUG_UI_DAMAGE_DISABLED
                                                                     : WORD_LIST::DEBUG_UI_DAMAGE_ACTIVE);
    }

    void showGroup(Handle<Object> shown) {
        for (auto& group : {_gameModeObject, _unitModeObject, _itemModeObject})
            group->setActive(group.get() == shown.get());
        _backLabel->setText(_gameModeObject->active() ? WORD_LIST::DEBUG_UI_BACK_MODE : WORD_LIST::DEBUG_UI_GAME_MODE);
    }

    void force(RESULT_TYPE result) {
        MGManager::BattleInfo().SetForceResult(result);
        Close();
    }

    Handle<UILabel> _isNoDamageLabel, _backLabel;
    Handle<Object> _gameModeObject, _unitModeObject, _itemModeObject;
    Handle<Object> _unitCell, _itemCell; ///< copied for each
    Handle<UIGrid> _playerUnitRoot, _enemyUnitRoot, _itemRoot, _eneymItemRoot;
};

COMPONENT(UIPageMainGame_Menu_Debug)
