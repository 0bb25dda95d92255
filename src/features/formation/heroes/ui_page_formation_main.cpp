#include "features/formation/doors/ui_page_formation_main.hpp"
#include "app/app_sound.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/deck/deck_editor.hpp"
#include "features/formation/deck/ui_object_deck_bar.hpp"
#include "features/formation/formation_load.hpp"
#include "features/formation/heroes/ui_object_formation_hero_set_cell.hpp"
#include "features/other/doors/ui_page_other_library.hpp"
#include "features/other/doors/ui_page_other_skin_list.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"
#include "ui/screens.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

/// All heroes, one at a time: their cells slide sideways between two columns of their faces.
class UIPageFormation_Main : public WithStateTweens<UIPageAppBase> {
public:
    using Sender = UIPageFormation_Main_Sender;
    static void describe(Describe<UIPageFormation_Main>);

private:
    using Cell = UIObjectFormation_HeroSetCell;
    using Face = UICommonObject_CharacterThumbnail;
    static constexpr const char* RES_ID_UIOBJECTFORMATION_HEROSETCELL = "RES_ID_UIOBJECTFORMATION_HEROSETCELL";
    static constexpr int tutorialHero = 50110001;

    Routine UIInit() override;
    Routine ShowUI() override;
    Routine showNeighbours();
    void OnResumeStart() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void GNaviSetting() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

    void addHero(const FormationInfo&, const FormationInfo::Party&);
    const ParsedData_ServantUniq& centredHero() const;
    void rememberCentredHero();
    void showScrolls();
    Routine renew();
    void showDiscipleHero(int heroID);
    Routine sendMainDeckInfo(int heroID);

    Handle<UIGrid> _gridRoot;
    Handle<UICenterOnChild> _centerOnChild;
    std::vector<Handle<UIGrid>> _gridHeroList; ///< the two columns
    Handle<Object> _levelUpItemView;
    Handle<UISprite> _sprLevelUpItem;
    Handle<UILabel> _labelLevelUpItemCount;

    struct Hero {
        Handle<Cell> cell;
        Handle<Face> face;
    };
    std::vector<Hero> _heroes;
    SeenMark<GoodsChanged> _goods;
    bool _requestLevelUp = false, _isTutorialTalkEnd = false;
};

using Main = UIPageFormation_Main;

COMPONENT(UIPageFormation_Main)

static const bool told = AppUIContentManager::Preload({SCREEN_LIST::FORMATION}, prefetchFormation);

void Main::describe(Describe<Main> d) {
    d.field("_gridRoot", &Main::_gridRoot)
        .field("_centerOnChild", &Main::_centerOnChild)
        .field("_gridHeroList", &Main::_gridHeroList)
        .field("_levelUpItemView", &Main::_levelUpItemView)
        .field("_sprLevelUpItem", &Main::_sprLevelUpItem)
        .field("_labelLevelUpItemCount", &Main::_labelLevelUpItemCount);
}

Routine Main::UIInit() {
    auto sender = GetSenderObject<Sender>();
    if (!sender) sender = std::make_shared<Sender>();
    Loader().Request(RES_ID_UIOBJECTFORMATION_HEROSETCELL);
    Loader().Request(Face::RES_ID);
    _goods.HasNew(*ContentRoot);
    const auto formation = co_await loadFormation(ContentRoot);
    if (!formation) co_return;
    co_await Loader().LoadWait();

    co_await nextFrame(); // the strips start while they are empty: later, they would only place him who is shown first
    for (auto& party : formation->PartyDataList) addHero(*formation, party);
    showDiscipleHero(formation->HeroList->SUB_CURRENT_DECK_GROUP_CODE);
    if (_heroes.empty()) co_return unusable_answer::tell();

    for (auto& grid : {_gridRoot, _gridHeroList[0], _gridHeroList[1]}) grid->reposition();
    const int wanted = sender->TargetHeroItemCode;
    const auto target = std::ranges::find(_heroes, wanted < 0 ? formation->HeroList->CURRENT_DECK_GROUP_CODE : wanted,
                                          [](auto& hero) { return hero.cell->HeroID(); });
    const Handle first = (target == _heroes.end() ? _heroes.front() : *target).cell;
    for (auto& hero : _heroes) hero.cell->object()->setActive(hero.cell == first);
    _centerOnChild->centered.subscribe(this, [this] { rememberCentredHero(), showScrolls(); });
    _centerOnChild->centerOn(first->object(), true);
    _requestLevelUp = sender->OpenMode == Sender::OPEN_MODE::REQUEST_LEVELUP;
}

/// The other heroes come while it fades in: so it is seen sooner, and no frame is long.
Routine Main::ShowUI() {
    auto neighbours = run(showNeighbours());
    co_await WithStateTweens::ShowUI();
    co_await neighbours;
}

Routine Main::showNeighbours() {
    for (auto& hero : _heroes) {
        if (hero.cell->object()->active()) continue;
        co_await nextFrame();
        hero.cell->object()->setActive(true);
    }
}

void Main::addHero(const FormationInfo& formation, const FormationInfo::Party& party) {
    const Handle cell =
        CreateWork(*Loader().Get(RES_ID_UIOBJECTFORMATION_HEROSETCELL), *_gridRoot->object())->get<Cell>();
    cell->SetUp(this, formation, party);

    const bool owned = party->heroParam()->uniqID() != 0;
    const Handle face =
        CreateWork(*Loader().Get(Face::RES_ID), *_gridHeroList[_heroes.size() % 2]->object())->get<Face>();
    face->object()->setScale({0.55f, 0.55f, 0.55f});
    face->ChangeCharacterColorFunction = face->ChangeFrameColorFunction = [owned](auto&) {
        return owned ? engine::Color{1, 1, 1, 1} : engine::Color{0.5f, 0.5f, 0.5f, 1};
    };
    face->IsShowData(false);
    face->IsShowHeroMastery(false);
    face->IsShowAttributeOnly(owned);
    face->CharacterInfo(party->heroParam()->ThumbnailInfo);
    face->ColliderEnabled(true);
    face->ButtonEnabled(true);
    face->OnClick([=, this](auto&) {
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
        _centerOnChild->centerOn(cell->object());
    });
    _heroes.push_back({cell, face});
}

const ParsedData_ServantUniq& Main::centredHero() const {
    return *_centerOnChild->centeredObject()->get<Cell>()->TargetHeroData();
}

/// When the screen closes, he becomes the current hero.
void Main::rememberCentredHero() {
    if (centredHero().uniqID() != 0) TQStackManager::set("STACK_LAST_SELECT_HERO", centredHero().Code());
}

/// Each attribute has scrolls of its own: those count that his next promotion takes.
void Main::showScrolls() {
    const auto next = FormationInfo::Of(*ContentRoot)->GetLevelUp(centredHero().Code());
    const bool takesItems = next && !next->REQUIRE_ITEM_LIST.empty();
    _levelUpItemView->setActive(takesItems);
    if (!takesItems) return;
    const auto& item = *next->REQUIRE_ITEM_LIST[0];
    showPicture(*_sprLevelUpItem, itemIconResID(item.FILE_PATH));
    _labelLevelUpItemCount->setText(std::to_string(item.OWNER_AMOUNT) + item.UNIT_NAME);
}

/// From the exchange he may bring a scroll for a promotion.
Routine Main::renew() {
    co_await whenFree(this);
    co_await refreshFormation(this);
    co_await whenFree(this);
    ContentRoot->PageOpen(Sender::RES_ID, {.sender = std::make_shared<Sender>(centredHero().Code())});
}

void Main::showDiscipleHero(int heroID) {
    for (auto& hero : _heroes) hero.cell->setMainDeshiInfo(hero.cell->HeroID() == heroID);
}

void Main::OnResumeStart() {
    for (auto& [cell, face] : _heroes) {
        cell->Refresh();
        face->CharacterInfo(cell->TargetHeroData()->ThumbnailInfo);
    }
    UIPageAppBase::OnResumeStart();
}

bool Main::OnStateIdle_OtherPageOpenCheck() {
    if (inTutorial()) {
        if (std::exchange(_isTutorialTalkEnd, true))
            run(openDeckEditor(this, tutorialHero));
        else
            AppTipsManager::Instance()->PlayTips("240001", *ContentRoot);
        return true;
    }
    if (_goods.HasNew(*ContentRoot)) {
        run(_goods.renews(renew()));
        return true;
    }
    if (!std::exchange(_requestLevelUp, false)) return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
    _centerOnChild->centeredObject()->get<Cell>()->OnClickLevelup();
    return true;
}

void Main::GNaviSetting() { showBarsBackHome(Bars::GENERAL); }

void Main::PlaySE_ButtonPressed(const UIButton& button) {
    if (!button.object()->above<UIObject_DeckBar>())
        AppSound::PlaySE(button.name() == "btDeshi" ? AppSound::SEID::SELECT : AppSound::SEID::BUTTON_OK);
}

/// Its back button leads here.
static void showLibrary() {
    auto sender = std::make_shared<UIPageOther_Library_Sender>();
    sender->BackPageResId = SCREEN_LIST::FORMATION;
    TQUISystemManager::setScreenChange(SCREEN_LIST::OTHER,
                                       {.subPage = sender->RES_ID, .sender = sender, .isForceSamePage = true});
}

void Main::UIButtonClicked(UIButton& button) {
    if (inTutorial() || _requestLevelUp) return;
    const std::string& name = button.name();
    if (name == "btMenuSkin") showSkinList(UIPageOther_SkinList_Sender::TAB_LIST::HAS_LIST, SCREEN_LIST::FORMATION);
    if (name == "btMenuLibrary") showLibrary();
    if (name == "btInfo") run(notice(this, WORD_LIST::FORMATION_UI_SET_UNIT, WORD_LIST::FORMATION_UI_HERO_TIPS_MSG));
    const auto cell = button.object()->above<Cell>();
    if (!cell) return;
    if (name == "btDeshi" && !button.get<UIObjectFormation_ButtonOnOff>()->isOn())
        run(sendMainDeckInfo(cell->HeroID()));
    cell->TakeClick(button);
}

Routine Main::sendMainDeckInfo(int heroID) {
    const auto answer = co_await loadResult<API_chara_setMainDeck::result>(
        {{"item_group_code", heroID}, {"change_type", API_chara_setMainDeck::DisciplesHero}});
    if (!answer) co_return;
    if (answer->errorCode != 0)
        co_return co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FORMATION_UI_DISCIPLE_FAILURE);
    showDiscipleHero(heroID);
}
