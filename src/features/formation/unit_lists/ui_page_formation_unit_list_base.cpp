#include "features/formation/unit_lists/ui_page_formation_unit_list_base.hpp"
#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/ui_object_hero_affinity_view.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "views/units/sort/ui_page_formation_set_unit_sort.hpp"

using Page = UIPageFormation_UnitListBase;
using INFO_TYPE = UIObjectCommon_ServantIcon::INFO_TYPE;

/// What a flick goes through.
static const struct {
    const char* name;
    INFO_TYPE shown;
    SortInfo::BTN_SORT key;
} DISPLAY_INFO_TOGGLE_LIST[] = {{WORD_LIST::COST, INFO_TYPE::COST, SortInfo::COST},
                                {WORD_LIST::MAIN_GAME_SPD, INFO_TYPE::SPD, SortInfo::SPD},
                                {WORD_LIST::MAIN_GAME_ATK, INFO_TYPE::ATK, SortInfo::ATK},
                                {WORD_LIST::MAIN_GAME_MAX_HP, INFO_TYPE::HP, SortInfo::HP}};

void Page::describe(Describe<Page> d) {
    d.field("_list", &Page::_list)
        .field("_nobody", &Page::_nobody)
        .field("_labelDeckName", &Page::_labelDeckName)
        .field("_labelInfoDisplay", &Page::_labelInfoDisplay)
        .field("_affinityView", &Page::_affinityView)
        .field("_arrayAttribute", &Page::_arrayAttribute)
        .field("_btFilterAffinityToggle", &Page::_btFilterAffinityToggle);
}

Routine Page::UIInit() {
    _formation = FormationInfo::Of(*ContentRoot);
    _editorsParty = _formation->GetParty(NeedSenderObject<Sender>()->HeroID);
    _heroData.setPartyData(*_editorsParty);
    _heroData.SetCurrentServants(_editorsParty->Places());

    _labelDeckName->setText(_heroData.DeckName());
    _affinityView->Show(hero());
    _btFilterAffinityToggle->SetOff();
    auto flicked = [this](int steps) {
        _sortInfo.isAscend = true;
        switchDisplayInfo(steps);
    };
    FlickScreen([=] { flicked(-1); }, [=] { flicked(1); });
    co_await SetUnitList();
}

Routine Page::SetUnitList() {
    const auto servants = GetSortCreatureList(_sortInfo, _formation->ServantDataList, &hero());
    if (_btFilterAffinityToggle->isOn())
        std::erase_if(servants.items(), [](auto& servant) { return servant->AffinityCost() == servant->COST(); });
    if (_sortInfo.key == SortInfo::NONE)
        std::ranges::stable_partition(servants.items(), [this](auto& servant) { return _heroData.Holds(*servant); });
    Arrange(servants.items());
    _nobody->setActive(std::ranges::count(servants, nullptr) == std::ssize(servants)); // the cell that removes is none

    _list->Show(servants);
    co_await _list->Shown();
    for (auto icon : _list->object()->all<Icon>()) {
        icon->inScreenEvent.subscribe(this, [this](Handle<Icon> shown) { RefreshServantIconMain(*shown); });
        SetUpIcon(*icon);
    }
    switchDisplayInfo(0);
    RefreshServantIcon();
}

void Page::RefreshServantIcon() {
    _list->Refresh();
    for (auto icon : _list->object()->all<Icon>()) RefreshServantIconMain(*icon);
}

void Page::RefreshServantIconMain(Icon& icon) {
    const Servant& servant = icon.ServantUniq();
    const bool selected = servant && _heroData.Holds(*servant), costOver = servant && !selected && !Fits(*servant);
    icon.ShowRemoveLabel(!servant);
    icon.SetSelectedIcon(selected);
    icon.SetCostOverIcon(costOver);
    icon.setButtonActive(!costOver);
}

void Page::switchDisplayInfo(int steps) {
    constexpr std::size_t count = std::size(DISPLAY_INFO_TOGGLE_LIST);
    _footer = (_footer + count + steps) % count;
    _labelInfoDisplay->setText(DISPLAY_INFO_TOGGLE_LIST[_footer].name);
    for (auto icon : _list->object()->all<Icon>()) icon->ChangeInfo(DISPLAY_INFO_TOGGLE_LIST[_footer].shown);
}

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() == "btSearch") run(search());
    if (button.name() == "btSort") {
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
        _sortInfo.key = DISPLAY_INFO_TOGGLE_LIST[_footer].key;
        _sortInfo.isAscend = !_sortInfo.isAscend;
        run(SetUnitList());
    }
    if (auto filter = button.get<UIObjectFormation_ButtonOnOff>()) {
        filter->Press();
        for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _sortInfo.filterAttr[i] = _arrayAttribute[i]->isOn();
        run(SetUnitList());
    }
}

Routine Page::search() {
    if (!co_await chooseSort(this, _sortInfo)) co_return;
    for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _arrayAttribute[i]->SetBool(_sortInfo.filterAttr[i]);
    co_await SetUnitList();
}

Page::Servant Page::servantOf(const UIButton& button) { return button.object()->above<Icon>()->ServantUniq(); }

void Page::OpenDetail(Servant servant, std::string caption, std::function<void()> action) {
    TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
    UIPageCommon_ServantDetail::openServantDetail(
        *ContentRoot, servant,
        {.textPageJump = caption, .eventPageJump = action, .eventLevelup = [this] { RefreshServantIcon(); }});
}

Routine Page::HandBack() {
    _editorsParty->SetCurrentServants(_heroData.Places());
    return openDeckEditor(this, hero().Code(), true);
}
