/*
 * Runs the page of the dojo war, where each list comes through OpenListPage. A good reply sets the
 * points, the panels and the time of the next renewal before showList fills the list, while an
 * error code leads back to the top page. Between replies UIUpdate turns the remembered time into a
 * countdown on the change button, for which UIInit has to keep the label's own text first.
 */
#include "core/util/whole_of.hpp"
#include "engine/frames.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/input.hpp"
#include "features/maker/lists/stage_card.hpp"
#include "features/maker/lists/ui_page_stage_maker_list_base.hpp"
#include "features/maker/stage_actions.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"
#include <cmath>

/// The makers' war: the gym's points, the dojos to attack, one that is sought by its id, and the gym's own.
class UIPageStageMaker_WarTop : public UIPageStageMaker_ListBase {
public:
    using ListType = API_maker_getWarStageList::ListType;
    using enum API_maker_getWarStageList::ListType;

    static void describe(Describe<UIPageStageMaker_WarTop> d) {
        using Self = UIPageStageMaker_WarTop;
        d.base<UIPageStageMaker_ListBase>()
            .field("_textInput", &Self::_textInput)
            .field("_currentPointLabel", &Self::_currentPointLabel)
            .field("_maxPointLabel", &Self::_maxPointLabel)
            .field("_changeButton", &Self::_changeButton)
            .field("_changeLabel", &Self::_changeLabel)
            .field("_questionButton", &Self::_questionButton)
            .field("_searchObject", &Self::_searchObject)
            .field("_defenseObject", &Self::_defenseObject);
    }

private:
    using Dojo = API_maker_getWarStageList::stageInfo;
    // Opens loads and shows a list from its start. Reloads fetches it anew and updates it in
    // place. Renews loads like Opens, but sends is_force to get other dojos.
    enum class Why { Opens, Reloads, Renews };

    Routine UIInit() override {
        // Has to be read before UIUpdate first writes to the label.
        _changeText = _changeLabel->text();
        markFirstTab();
        return OpenListPage(ATTACK);
    }

    Routine OpenListPage(ListType type, Why why = Why::Opens) {
        APIParameters fields{{"list_type", int(type)}};
        // The id is read from the input at each request, and left out when the input is empty.
        if (type == SEARCH && !_textInput->value().empty()) fields["war_stage_id"] = _textInput->value();
        if (why == Why::Renews) fields["is_force"] = "1";
        const auto reply = co_await fetch<API_maker_getWarStageList::result>(fields, why == Why::Reloads);
        if (!reply) co_return;
        // Run apart from this routine, which may be part of UIInit, because leaveFor waits until
        // the page is free.
        if (reply->errorCode) co_return void(run(leaveWar(reply->errorCode)));
        showType(type);
        // Must follow showType, which hides this object for each type. It comes back only for a
        // search that has found a dojo.
        _searchObject->setActive(type == SEARCH && !reply->stageList.empty());
        _currentPointLabel->setText(formatText(WORD_LIST::STAGE_MAKER_WAR_NOW_POINT_FORMAT, reply->warPoint));
        _maxPointLabel->setText(formatText(WORD_LIST::STAGE_MAKER_WAR_HIGH_POINT_FORMAT, reply->bestWarPoint));
        // Turns the seconds left into a moment on the engine's clock: at 100 with 30 seconds
        // remaining it is 130. UIUpdate has to compare it with the same clock.
        _renewsAt = engine::realTime(frames()) + reply->remainingSeconds;
        co_await showList(listed(reply->stageList, type == DEFENSE), type == SEARCH, why == Why::Reloads);
    }

    Routine reload() override { return OpenListPage(_currentListType, Why::Reloads); }

    /// His gym has no dojo any more, or he has no gym.
    Routine leaveWar(int errorCode) {
        co_await hasNoError(this, errorCode);
        co_await leaveFor(this, MAKER::TOP);
    }

    // ATTACK has the change button, DEFENSE the question button and its own panel, and SEARCH none
    // of these.
    void showType(ListType type) {
        _currentListType = type;
        _changeButton->object()->setActive(type == ATTACK);
        _questionButton->setActive(type == DEFENSE);
        _defenseObject->setActive(type == DEFENSE);
        _searchObject->setActive(false);
    }

    /// Other dojos can be had only so often: meanwhile the button counts.
    void UIUpdate() override {
        // Empty until UIInit has run. Writing a countdown before that would make UIInit keep it as
        // the button's text.
        if (_changeText.empty()) return;
        // Rounded up, so the button stays locked through the last fraction: 12.3 seconds show as
        // 13 and 0.2 as 1. Only at 0 or below is it free and has its own text again.
        const int left = wholeOf(std::ceil(_renewsAt - engine::realTime(frames())));
        _changeButton->setEnabled(left < 1);
        _changeLabel->setText(left < 1 ? _changeText : formatText(WORD_LIST::STAGE_MAKER_WAR_LIST_UPDATE_WAIT, left));
    }

    // Unlike the stage lists, a tab here loads again even when its list is already shown.
    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        markTab(button);
        if (name == "ToAttackButton") load(OpenListPage(ATTACK));
        if (name == "ToDefenseButton") load(OpenListPage(DEFENSE));
        if (name == "TextSearchButton") load(OpenListPage(SEARCH));
        if (name == "bt_change") load(OpenListPage(ATTACK, Why::Renews));
        if (name == "bt_formation") TQUISystemManager::setScreenChange(SCREEN_LIST::FORMATION);
        if (name == "bt_gym") TQUISystemManager::setScreenChange(SCREEN_LIST::GYM);
        if (name == "bt_question")
            run(notice(this, WORD_LIST::STAGE_MAKER_QUESTION_TITLE, WORD_LIST::STAGE_MAKER_QUESTION_MESSAGE));
        if (name == "ToSearchButton") {
            showSearchForm();
            // Comes without a request: it makes SEARCH the type that reload repeats and hides what
            // belongs to the other tabs.
            showType(SEARCH);
        }

        const auto entry = itemOf<ListedStage<Dojo>>(button);
        if (!entry) return;
        if (name == "FavoriteButton") return (void)run(togglePin(entry->StageInfo));
        const auto dojo = std::make_shared<UIPageStageMaker_PlayDialog::Sender>();
        // In the war the dialog gets the dojo's id in StageId, not STAGE_CODE, and IsMakersWar
        // tells the two apart.
        dojo->StageId = entry->StageInfo->WAR_STAGE_ID;
        dojo->IsMakersWar = true;
        dojo->IsMyGymStage = entry->IsMine;
        openDetail(dojo);
    }

    /// Pinned dojos head the list of those to attack.
    Routine togglePin(Ref<Dojo> dojo) {
        // The nonzero WAR_STAGE_ID makes setFavorite send the dojo's id too. The entry itself
        // isn't changed, because the order of the list may differ now and it is fetched again.
        // That is the list of ATTACK whichever tab was open, so the first tab is marked with it.
        if (!co_await setFavorite(this, dojo->STAGE_CODE, dojo->FAVORITE_FLG < 1, dojo->WAR_STAGE_ID)) co_return;
        markFirstTab();
        load(OpenListPage(ATTACK));
    }

    Handle<UIInput> _textInput;
    Handle<UILabel> _currentPointLabel, _maxPointLabel, _changeLabel;
    Handle<UIButton> _changeButton;
    Handle<Object> _questionButton, _searchObject, _defenseObject;
    ListType _currentListType = ATTACK;
    std::string _changeText;
    // At 0 the change button isn't held back before the first reply.
    double _renewsAt = 0;
};

COMPONENT(UIPageStageMaker_WarTop)
