/*
 * Shows the stage lists a player can browse, with one path for both pages. A pressed button
 * reaches UIButtonClicked, which marks the tab and hands OpenListPage to load, where a later press
 * replaces an earlier load. OpenListPage fetches, then remembers type and search, and reload
 * repeats the call with these two. The derived pages choose the first list in UIInit and add
 * either a search form or a counter, which showCount fills.
 */
#include "core/word_list.hpp"
#include "engine/ui/input.hpp"
#include "features/maker/lists/stage_card.hpp"
#include "features/maker/lists/ui_page_stage_maker_list_base.hpp"
#include "features/maker/stage_actions.hpp"
#include <fmt/format.h>

/// A list of stages: the others', or the player's own.
class UIPageStageMaker_PlayBase : public UIPageStageMaker_ListBase {
public:
    using ListType = StageListType;

protected:
    using Entry = ListedStage<API_maker_getStageList::stageInfo>;

    /// The tabs of both pages.
    inline static const struct {
        std::string_view button;
        ListType type;
        const char* whenEmpty;
    } TABS[] = {{"ToNewArrivalsButton", ListType::NEW, WORD_LIST::STAGE_MAKER_NOTHING_NEW},
                {"ToRecommendedButton", ListType::RECOMMENDED, WORD_LIST::STAGE_MAKER_NOTHING_RECOMMENDED},
                {"ToMirvekButton", ListType::MIRVEK, WORD_LIST::STAGE_MAKER_NOTHING_MIRVEK},
                {"ToFavoriteButton", ListType::FAVORITE, WORD_LIST::STAGE_MAKER_NOTHING_FAVORITE},
                {"ToOpenButton", ListType::RELEASE, WORD_LIST::STAGE_MAKER_NOTHING_OPEN},
                {"ToStockButton", ListType::STOCK, WORD_LIST::STAGE_MAKER_NOTHING_STOCK}};

    /// `search`: what is sought, as a field of the call.
    Routine OpenListPage(ListType type, APIParameters search = {}, bool isReload = false) {
        // The copy keeps list_type out of `search`, so what is remembered below is only what was
        // sought.
        APIParameters fields = search;
        fields["list_type"] = std::to_string(int(type));
        const auto reply = co_await fetch<API_maker_getStageList::result>(fields, isReload);
        // A missing or refused reply leaves before anything is remembered, so reload goes on
        // repeating the type and search it had.
        if (!reply || isRefused(reply->errorCode)) co_return;
        _currentListType = type;
        _search = std::move(search);
        showCount(reply->stageCount, reply->stageLimitCount);
        // SEARCH has no row in TABS and needs no empty text: showList brings back the form when a
        // search finds nothing.
        for (auto& tab : TABS)
            if (tab.type == type) _scrollVeiw->SetEmptyText(tab.whenEmpty);
        co_await showList(listed(reply->stageList, type == ListType::RELEASE || type == ListType::STOCK),
                          type == ListType::SEARCH, isReload);
    }

    virtual void showCount(int /*count*/, int /*limit*/) {}
    // _search is passed by value, so OpenListPage can move its parameter back into the same field.
    Routine reload() override { return OpenListPage(_currentListType, _search, true); }

    // Tab names are compared first. Then itemOf tells whether the button belongs to an entry of
    // the list: without one the press ends there, and with one each button but FavoriteButton
    // opens the detail.
    void UIButtonClicked(UIButton& button) override {
        markTab(button);
        for (auto& tab : TABS)
            if (button.name() == tab.button && tab.type != _currentListType) load(OpenListPage(tab.type));
        const auto entry = itemOf<Entry>(button);
        if (!entry) return;
        // Started with run and not load, so that it neither ends a list that is loading nor is
        // ended by the next one.
        if (button.name() == "FavoriteButton") return (void)run(toggleFavorite(entry->StageInfo));
        const auto stage = std::make_shared<UIPageStageMaker_PlayDialog::Sender>();
        stage->StageId = entry->StageInfo->STAGE_CODE;
        stage->CurrentListType = _currentListType;
        openDetail(stage);
    }

    ListType _currentListType = ListType::NONE;

private:
    Routine toggleFavorite(Ref<API_maker_getStageList::stageInfo> stage) {
        // A flag below 1 counts as not set: 0 asks the server to add the stage, and 1 is written
        // to the entry once that is accepted. After a refusal the entry stays as it was.
        const bool isFavorite = stage->FAVORITE_FLG < 1;
        if (!co_await setFavorite(this, stage->STAGE_CODE, isFavorite)) co_return;
        stage->FAVORITE_FLG = isFavorite;
        _scrollVeiw->Refresh();
    }

    APIParameters _search;
};

/// The others' stages: the newest, recommended ones, those of whom he follows, his favourites, and a search.
class UIPageStageMaker_PlayTop : public UIPageStageMaker_PlayBase {
public:
    static void describe(Describe<UIPageStageMaker_PlayTop> d) {
        using Self = UIPageStageMaker_PlayTop;
        d.base<UIPageStageMaker_ListBase>()
            .field("_textInput", &Self::_textInput)
            .field("_stageIdInput", &Self::_stageIdInput)
            .field("_userIdInput", &Self::_userIdInput);
    }

private:
    // markFirstTab takes the first button below _tabs, so the layout must put the tab of NEW first
    // for mark and list to agree.
    Routine UIInit() override {
        markFirstTab();
        return OpenListPage(ListType::NEW);
    }

    void UIButtonClicked(UIButton& button) override {
        UIPageStageMaker_PlayBase::UIButtonClicked(button);
        if (button.name() == "ToSearchButton") {
            showSearchForm();
            // Nothing is requested yet. The type is set so that each tab, even the one shown
            // before the form, differs from it and loads when pressed.
            _currentListType = ListType::SEARCH;
        }
        if (button.name() == "TextSearchButton") search("free_text", *_textInput);
        if (button.name() == "StageIdSearchButton") search("stage_code", *_stageIdInput);
        if (button.name() == "UserSearchButton") search("user_id", *_userIdInput);
    }

    // An empty input leaves its field out, and the call then carries only list_type. With "123" in
    // the stage's input it carries stage_code "123" as well.
    void search(const char* field, const UIInput& input) {
        APIParameters sought;
        if (!input.value().empty()) sought[field] = input.value();
        load(OpenListPage(ListType::SEARCH, sought));
    }

    Handle<UIInput> _textInput, _stageIdInput, _userIdInput;
};

COMPONENT(UIPageStageMaker_PlayTop)

/// The player's own stages: those that are published, and his stock.
class UIPageStageMaker_MyStageTop : public UIPageStageMaker_PlayBase {
public:
    static void describe(Describe<UIPageStageMaker_MyStageTop> d) {
        d.base<UIPageStageMaker_ListBase>().field("_countLabel", &UIPageStageMaker_MyStageTop::_countLabel);
    }

private:
    Routine UIInit() override {
        markFirstTab();
        return OpenListPage(ListType::RELEASE);
    }

    // With 3 stages of at most 10 the label ends in "3/10". It is set with each accepted reply,
    // reloads included.
    void showCount(int count, int limit) override {
        _countLabel->setText(fmt::format("{}{}/{}", WORD_LIST::STAGE_MAKER_STAGE_COUNT, count, limit));
    }

    Handle<UILabel> _countLabel;
};

COMPONENT(UIPageStageMaker_MyStageTop)
