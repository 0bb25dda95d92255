#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/chara.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "features/formation/deck/deck_editor.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include "features/formation/deck/omakase.hpp"
#include "features/formation/deck/ui_object_deck_bar.hpp"
#include "features/formation/doors/ui_page_formation_main.hpp"
#include "features/formation/formation_load.hpp"
#include "features/formation/ui_object_hero_affinity_view.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "ui/picture.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include "views/units/unit_texts.hpp"
#include <nlohmann/json.hpp>

/// The deck editor: one hero and the eight places of the deck that he uses. Only this page sends a deck to the server.
class UIPageFormation_PartyConstraction : public WithStateTweens<UIPageAppBase> {
public:
    using Sender = UIPageFormation_PartyConstraction_Sender;
    static void describe(Describe<UIPageFormation_PartyConstraction>);

private:
    using Servant = Ref<ParsedData_ServantUniq>;
    using INFO_TYPE = UIObjectCommon_ServantIcon::INFO_TYPE;
    enum SettingType { ByHand, Automatic };

    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void GNaviSetting() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

    void showFormation();
    bool isOld() const { return _formation->Goods != ContentRoot->Stack().get<GoodsChanged>(); }
    Routine renew();
    Routine sendChosen();
    const Servant& hero() const { return _partyData->heroParam(); }
    void showHero();
    void AlignServantCellInfo();
    void switchDisplayInfo(INFO_TYPE);
    void openServantDetail(Servant);
    Routine openList(const char* page, Servant = {});
    Routine askForOmakase();
    Routine PushOmakaseBehaviour();
    Routine letHimLook();
    Routine SendDeckPosition(SettingType);

    Handle<UITexture> _mainTexture;
    Handle<UILabel> _labelName, _labelAttack, _labelSpeed, _labelHp, _labelCost, _labelMember, _labelInfoDisplay;
    Handle<UISprite> _spriteMasteryLevel, _spriteAttribute;
    Handle<UIObject_HeroAffinityView> _affinityView;
    Handle<UIObject_DeckBar> _deckBar;
    Handle<Object> _gridRoot;

    Ref<FormationInfo> _formation;
    Ref<ParsedData_PartyData> _partyData;
    INFO_TYPE _displayInfoType = INFO_TYPE::COST;
    bool _isTutorialTalkEnd = false, _isTutorialDeckMade = false;
};

using Editor = UIPageFormation_PartyConstraction;

COMPONENT(UIPageFormation_PartyConstraction)

Routine openDeckEditor(Handle<TQUIContentBase> from, int heroID, bool isPageChange) {
    co_await whenFree(from);
    from->ContentRoot->PageOpen(Editor::Sender::RES_ID,
                                {.sender = std::make_shared<Editor::Sender>(heroID, isPageChange)});
}

void Editor::describe(Describe<Editor> d) {
    using T = Editor;
    d.field("_mainTexture", &T::_mainTexture)
        .field("_labelName", &T::_labelName)
        .field("_labelHp", &T::_labelHp)
        .field("_labelAttack", &T::_labelAttack)
        .field("_labelSpeed", &T::_labelSpeed)
        .field("_labelCost", &T::_labelCost)
        .field("_labelMember", &T::_labelMember)
        .field("_labelInfoDisplay", &T::_labelInfoDisplay)
        .field("_spriteMasteryLevel", &T::_spriteMasteryLevel)
        .field("_spriteAttribute", &T::_spriteAttribute)
        .field("_affinityView", &T::_affinityView)
        .field("_deckBar", &T::_deckBar)
        .field("_gridRoot", &T::_gridRoot);
}

// ---- what it shows

Routine Editor::UIInit() {
    showFormation();
    _deckBar->switched.subscribe(this, [this] { AlignServantCellInfo(); });
    co_return;
}

void Editor::showFormation() {
    _formation = FormationInfo::Of(*ContentRoot);
    _partyData = _formation->GetParty(NeedSenderObject<Sender>()->HeroID);
    if (!_partyData) throw std::runtime_error("the deck editor was opened for nobody's deck");
    for (auto& servant : _formation->ServantDataList) servant->SetHeroID(*hero());

    showHero();
    _deckBar->Show(_partyData);
    AlignServantCellInfo();
    switchDisplayInfo(_displayInfoType);
}

/// A look that he has bought in the exchange is there to be worn. As long as the formation stays old, it is fetched
/// when the next dialog closes or the next editor opens.
Routine Editor::renew() {
    co_await refreshFormation(this);
    if (IsTouchEnable() && co_await loadFormation(ContentRoot)) showFormation();
}

/// What he has chosen in a list. Asked for anew before the server has it, the deck would be the old one.
Routine Editor::sendChosen() {
    co_await SendDeckPosition(ByHand);
    if (isOld()) co_await renew();
}

void Editor::showHero() {
    showPicture(*_mainTexture, formatText("RES_ID_I{0}_DETAIL", hero()->FILE_PATH()));
    showPicture(*_spriteMasteryLevel, masteryResID(hero()->LEVEL()));
    showPicture(*_spriteAttribute, formatText("RES_ID_CommonUI_ico_attribute_{0:00}", hero()->ATTRIBUTE()));
    _labelName->setText(hero()->Name());
    _labelAttack->setText(std::to_string(hero()->ATK()));
    _labelSpeed->setText(tenthsText(hero()->SPD()));
    _labelHp->setText(std::to_string(hero()->HP()));
    _affinityView->Show(*hero());
}

/// Servants first, free places last, whatever their slots.
void Editor::AlignServantCellInfo() {
    const auto servants = _partyData->Servants();
    std::size_t next = 0;
    for (auto icon : _gridRoot->all<UIObjectCommon_ServantIcon>())
        icon->SetUpServant(next < servants.size() ? servants[next++] : nullptr);
    _labelCost->setText(getCostInfoText(*_partyData, true));
    _labelMember->setText(getMembertInfoText(*_partyData));
}

void Editor::switchDisplayInfo(INFO_TYPE type) {
    _displayInfoType = type;
    _labelInfoDisplay->setText(type == INFO_TYPE::COST ? WORD_LIST::COST : WORD_LIST::SPEED);
    for (auto icon : _gridRoot->all<UIObjectCommon_ServantIcon>()) icon->ChangeInfo(type);
}

void Editor::GNaviSetting() {
    auto state = AppGNaviStaticParam::Instance();
    const auto back = std::make_shared<UIPageFormation_Main_Sender>(hero()->Code());
    state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::GENERAL);
    if (inTutorial())
        state->SetBackButton_PageMoveTarget(back->RES_ID, back, false);
    else
        state->SetBackButton_PageMoveTarget("RES_ID_UIPAGEFORMATION_TRANSITIONDIALOG", back, true);
}

bool Editor::OnStateIdle_OtherPageOpenCheck() {
    if (inTutorial()) {
        if (!std::exchange(_isTutorialTalkEnd, true))
            AppTipsManager::Instance()->PlayTips("240002", *ContentRoot);
        else if (!std::exchange(_isTutorialDeckMade, true))
            run(PushOmakaseBehaviour());
        return true;
    }
    if (std::exchange(NeedSenderObject<Sender>()->isPageChange, false)) {
        run(sendChosen());
        return true;
    }
    if (isOld()) run(renew());
    return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

// ---- its buttons

void Editor::PlaySE_ButtonPressed(const UIButton& button) {
    if (button.name() == "btInfoSelector")
        AppSound::PlaySE(AppSound::SEID::SELECT);
    else if (button.name() != "objThumbnail" && !button.object()->above<UIObject_DeckBar>())
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
}

void Editor::UIButtonClicked(UIButton& button) {
    if (inTutorial()) return;
    _deckBar->TakeClick(*this, button);
    const std::string& name = button.name();
    if (name == "IconDetail")
        UIPageCommon_ServantDetail::openServantDetail(*ContentRoot, hero(), {.eventLevelup = [this] { showHero(); }});
    if (name == "objThumbnail") openServantDetail(button.object()->above<UIObjectCommon_ServantIcon>()->ServantUniq());
    if (name == "NullFrame") run(openList(UIPageFormation_UnitList_Sender::RES_ID_EXCHANGE));
    if (name == "btHenkou") run(openList(UIPageFormation_UnitList_Sender::RES_ID_SETUNIT));
    if (name == "btOmakase") run(askForOmakase());
    if (name == "btInfoSelector")
        switchDisplayInfo(_displayInfoType == INFO_TYPE::COST ? INFO_TYPE::SPD : INFO_TYPE::COST);
    if (name == "btInfo")
        run(notice(this, WORD_LIST::FORMATION_UI_DECK_TIPS_TITLE, WORD_LIST::FORMATION_UI_DECK_TIPS_MSG));
    if (name == "btnShare")
        UIPageCommon_ShareDialog::openDialog(*ContentRoot, button.object(),
                                             getShareWord(*_partyData, AccountManager::Instance().UserName));
}

void Editor::openServantDetail(Servant servant) {
    TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
    UIPageCommon_ServantDetail::openServantDetail(
        *ContentRoot, servant,
        {.textPageJump = WORD_LIST::FORMATION_UI_EXCHANGE_UNIT,
         .eventPageJump = [=, this] { run(openList(UIPageFormation_UnitList_Sender::RES_ID_EXCHANGE, servant)); },
         .eventLevelup = [this] { AlignServantCellInfo(); }});
}

Routine Editor::openList(const char* page, Servant servant) {
    co_await whenFree(this);
    ContentRoot->PageOpen(page, {.sender = std::make_shared<UIPageFormation_UnitList_Sender>(hero()->Code(), servant)});
}

Routine Editor::askForOmakase() {
    if (!co_await question(this, WORD_LIST::FORMATION_UI_CONFIRM_OMAKASE_MSG)) co_return;
    Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_DECK);
    co_await PushOmakaseBehaviour();
}

Routine Editor::PushOmakaseBehaviour() {
    TQAudioManager::Play("RES_ID_SE_UI_Attach");
    _partyData->SetCurrentServants(SetOmakaseFormation(_formation->ServantDataList, *hero()));
    AlignServantCellInfo();
    if (inTutorial()) co_await letHimLook();
    co_await SendDeckPosition(Automatic);
}

/// In the tutorial the page goes once the deck is stored. Until he taps on, he sees who is in it.
Routine Editor::letHimLook() {
    const Json line{{"chara_name", hero()->Name()},
                    {"text", WORD_LIST::TUTORIAL_DECK_MADE},
                    {"command_all", "text_field_offset,0,628"}};
    const auto talk = std::make_shared<UIPageTalk_AppTalk::Sender>(Json{{"10", line}}.dump(), "BACK_PAGE");
    talk->IsTips = true; // it is the table of steps itself
    co_await whenFree(this);
    if (!ContentRoot->PageOpenOverFrame("RES_ID_UIPAGETUTORIAL_ELECTIONTALK", {.sender = talk})) co_return;
    co_await until([=] { return talk->IsEnded(); });
}

Routine Editor::SendDeckPosition(SettingType settingType) {
    APIParameters fields{{"item_code", hero()->Code()},
                         {"deck_code", _partyData->SelectPartyIndex() + 1},
                         {"position_code_1", hero()->uniqID()}};
    auto servants = _partyData->Servants();
    servants.resize(MAX_FORMATION_COUNT);
    for (int position = 2; auto& servant : servants)
        fields["position_code_" + std::to_string(position++)] = std::to_string(servant ? servant->uniqID() : 0);
    fields["setting_type"] = std::to_string(settingType);
    _partyData->CancelUpdate();

    const auto answer = co_await loadResult<API_chara_setDeckPosition::result>(fields);
    if (!answer) co_return;
    if (auto tutorial = AppTutorialManager::Instance(); tutorial->NowStep() == AppTutorialManager::S0240_FORMATION)
        tutorial->CallNextStep(*ContentRoot);
    else if (answer->isSuccess != 1)
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FORMATION_UI_SAVE_DECK_FAILURE);
}
