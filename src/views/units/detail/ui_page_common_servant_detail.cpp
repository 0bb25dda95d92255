#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "app/app_sound.hpp"
#include "app/start/app_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/panel.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/button_sounds.hpp"
#include "views/units/detail/ui_common_object_servant_detail_back.hpp"
#include "views/units/detail/ui_common_object_servant_detail_front_param.hpp"
#include "views/units/skins/ui_object_common_skin_cell.hpp"

COMPONENT(UIPageCommon_ServantDetail)

using Page = UIPageCommon_ServantDetail;

void Page::describe(Describe<Page> d) {
    d.field("_front", &Page::_front)
        .field("_backServant", &Page::_backServant)
        .field("_backHero", &Page::_backHero)
        .field("_tweener", &Page::_tweener);
}

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    if (_sender->_sellModeInfo)
        _haveCrystal = _sender->_sellModeInfo->DustPoint;
    else if (const auto setting = ContentRoot->Stack().get<API_unit_getListSetting::result>())
        _haveCrystal = setting->dustPoint;

    Loader().Request(UICommonObject_ServantDetailSpCell::RES_ID);
    Loader().Request(UIObjectCommon_SkinCell::RES_ID);
    co_await initTexture();
    if (const auto cell = Loader().Get(UICommonObject_ServantDetailSpCell::RES_ID))
        _backServant->MakeStepCells(unit(), *cell);
    if (const auto cell = Loader().Get(UIObjectCommon_SkinCell::RES_ID)) _front->SetUpSkins(*_sender, *cell);
    updateSetup();
    _front->switchSkinUIEnabled(_sender->_isShowSkinListFirst);
    if (playsGain()) _front->ShowBefore(_sender->_unitResult);
    showSide(!_sender->_sellModeInfo);
}

bool Page::playsGain() const {
    return _sender->_isPlayLvUpAnimation && _sender->_unitResult && !unit().IsHero() &&
           (unit().LEVEL() > 1 || unit().INTERVAL_GET_EXP() > 0);
}

Routine Page::initTexture() {
    auto idOf = [](AppDefine::RESOURCE_TYPE type, const std::string& path) {
        return AppManager::GetFilePathToResourceID(type, path);
    };
    std::vector<std::pair<Handle<UITexture>, std::string>> pictures = {
        {_front->MainTexture, idOf(AppDefine::UNIT_DETAIL, unit().FILE_PATH())},
        {_front->BackTexture,
         unit().IsHero() ? "RES_ID_HERO_DETAILBG" : "RES_ID_CREATURE_DETAILBG_0" + std::to_string(unit().RARE() / 10)}};
    if (const auto& guardian = unit().GUARDIAN_INFO(); guardian && unit().IsHero()) {
        pictures.push_back({_backHero->GuardianTexture, idOf(AppDefine::GUARDIAN_DETAIL, guardian->FILE_PATH)});
        pictures.push_back({_backHero->BGTexture, "RES_ID_GUARDIAN_DETAILBG"});
    }
    const char* mask =
        unit().IsHero() ? "RES_ID_CHARAFORMATIONSCREEN_MASK_HERO_01" : "RES_ID_CHARAFORMATIONSCREEN_MASK_CREATURE_01";
    Loader().Request<Texture>(mask);
    for (auto& [widget, id] : pictures) Loader().Request<Texture>(id);
    co_await Loader().LoadWait();
    _front->MainTextureMask->setMask(Loader().Get<Texture>(mask));
    for (auto& [widget, id] : pictures) widget->setTexture(Loader().Get<Texture>(id));
}

void Page::updateSetup() {
    _front->SetUp(*_sender);
    if (!unit().IsHero())
        _backServant->SetUp(*_sender, _haveCrystal);
    else if (unit().GUARDIAN_INFO())
        _backHero->SetUp(*unit().GUARDIAN_INFO());
}

void Page::showSide(bool front) {
    AppSound::PlaySE(AppSound::SEID::WINDOW_OPEN);
    _front->object()->setActive(front);
    _backServant->object()->setActive(!front && !unit().IsHero());
    _backHero->object()->setActive(!front && unit().IsHero());
}

Routine Page::turnTo(bool front) {
    co_await _tweener->PlayAndEndWait("TurnAway");
    showSide(front);
    co_await _tweener->PlayAndEndWait("TurnUp");
}

Routine Page::ShowUI() { co_await _tweener->PlayAndEndWait("Entry"); }
Routine Page::CloseUI() { co_await _tweener->PlayAndEndWait("Exit"); }

void Page::OnShowEnd() {
    if (playsGain()) _acting = _front->PlayGain(*_sender->_unitResult);
}

void Page::UIOnDelete() {
    if (_jumps && _sender->_eventPageJump && TQUISystemManager::requested().empty()) _sender->_eventPageJump();
}

void Page::tellOpener() const {
    if (_sender->_eventLevelup) _sender->_eventLevelup();
}

void Page::UIButtonClicked(UIButton& button) {
    if (_acting) return;
    const std::string& name = button.name();
    const auto* skinCell = button.object()->above<UIObjectCommon_SkinCell>();
    const auto& skins = unit().ChrInfo()->SKIN_LIST;

    if (name == "btCancelFront" || name == "btCancelBack") Close();
    if (name == "btPageJumpFront" || name == "btPageJumpBack") {
        _jumps = true;
        Close();
    }
    if (name == "btFrontToBack" || name == "btBackToFront") _acting = run(turnTo(name == "btBackToFront"));
    if (name == "btShowSkinList" || name == "btShowStatus") _front->switchSkinUIEnabled(name == "btShowSkinList");
    if (name == "btUseCrystal") _acting = run(levelUp());
    if (name == "btExchangeCrystal") _acting = run(spoil());
    if (name == "btEquip" || name == "btSkinCard") _acting = run(switchSkin(skinCell->SkinInfo()));
    if (name == "btDefaultSkin" && !skins.empty()) _acting = run(switchSkin(skins[0]));
    if (name == "btBuy") _acting = run(buySkin(skinCell->SkinInfo()));
    if (name == "btLockon") _acting = run(lockOn());
    if (name == "btSearch") _acting = run(search());
    if (name == "btnShare") _acting = run(share(button.object()));
    if (name == "btFullImage") _acting = run(showFullImage());
    if (name == "btnBBS") openBoard(*ContentRoot, {MessageTargetCodeDiv::Item, unit().Code(), unit().Name()});
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"btFrontToBack", "btBackToFront", "btPageJumpFront", "btPageJumpBack",
                                      "btUseCrystal", "btnBBS", "btSearch", "btBuy"},
                             .selecting = {"btShowSkinList", "btShowStatus", "btLockon", "btEquip", "btSkinCard"},
                             .back = {"btCancelFront", "btCancelBack"}});
}
