/*
 * Runs the page where an emblem is composed, previewed and saved. UIInit loads the player's parts
 * and emblem, makes one draft of them and shares it with the parts pane and the layer pane. A
 * change in either pane comes back through the draft's Changed(), which redraws the preview and
 * the names and sets the confirmation anew. save() sends the draft's id to the server and, once it
 * is accepted, puts it in the app's state, with which guardChanges() compares.
 */
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_scroll_page_root.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "views/emblem/editor/ui_object_layer_setting_view.hpp"
#include "views/emblem/editor/ui_object_parts_setting_view.hpp"
#include "views/emblem/ui_object_emblem.hpp"

/// Names the part of each type, in the colour in which it is worn.
class UIObject_EmblemInfoView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_EmblemInfoView> d) {
        d.field("_nameLabels", &UIObject_EmblemInfoView::_nameLabels);
    }

    void Show(const EmblemDraft& draft) {
        static constexpr const char* PART_COLOR_CODE[] = {"88888888", "F9C978FF", "FFFFFFFF", "09A8A7FF", "FF0000FF"};
        for (std::size_t i = 0; i < _nameLabels.size(); ++i) {
            const auto part = draft.LayerOf(EmblemParts::TYPES[i]);
            // A negative type turns into a huge index here, so the one bound check below catches
            // it too. Type 2 gives "[FFFFFFFF]name[-]", type 5 the code at index 0.
            const std::size_t color = part ? part->PartsSelectedColorType : 0;
            _nameLabels[i]->setText(formatText("[{0}]{1}[-]",
                                               PART_COLOR_CODE[color < std::size(PART_COLOR_CODE) ? color : 0],
                                               part ? part->PartsName : "-"));
        }
    }

private:
    std::vector<Handle<UILabel>> _nameLabels; ///< in the order of `EmblemParts::TYPES`
};

COMPONENT(UIObject_EmblemInfoView)

/// Where the player composes his emblem, and has the server keep it.
class UIPageEmblemEditor : public UIPageAppBase {
public:
    static void describe(Describe<UIPageEmblemEditor> d) {
        using T = UIPageEmblemEditor;
        d.field("_emblem", &T::_emblem)
            .field("_infoView", &T::_infoView)
            .field("_partsView", &T::_partsView)
            .field("_layerView", &T::_layerView)
            .field("_panes", &T::_panes)
            .field("_toLayers", &T::_toLayers)
            .field("_toParts", &T::_toParts);
    }

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override {
        const auto owned = co_await loadResult<API_emblem_getEmblem::result>();
        if (owned && owned->partsList.empty()) unusable_answer::tell();
        // A failed load still gives a draft, with no parts and six empty layers, because the panes
        // and guardChanges() use it without a check.
        _draft = std::make_shared<EmblemDraft>(owned ? *owned : API_emblem_getEmblem::result{});
        _draft->Changed().subscribe(this, [this] {
            showDraft();
            guardChanges();
        });
        // The draft's own first update() ran before anyone could subscribe, so the first drawing
        // is asked for here.
        showDraft();
        _layerView->SetUp(_draft);
        co_await _partsView->SetUp(_draft);
    }

    void GNaviSetting() override {
        showBarsBackHome(Bars::LOWER_ONLY);
        guardChanges();
    }

    void UIButtonClicked(UIButton& button) override {
        // While a save is running, a second press must not start another, nor may Back leave the
        // page.
        if (_saving) return;
        if (button.name() == "SwitchButton") switchPane();
        if (button.name() == "DecisionButton") _saving = run(save());
        if (button.name() == "BackButton") TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
        _partsView->Press(button);
    }

private:
    // The values are page indices of _panes, so their order must match the pages.
    enum SHOW_SYPE { PARTS_SETTING_VIEW, LAYER_SETTING_VIEW };

    void showDraft() {
        _emblem->EmblemPartsList = _draft->Preview();
        _infoView->Show(*_draft);
    }

    void guardChanges() {
        auto state = AppGNaviStaticParam::Instance();
        const std::string drawn = _draft->EmblemID();
        std::string stored = state->_emblemID; // it may leave out the empty layers at its end
        // The drawn id has all six layers, so a stored "e201003" is filled up with zeros from 7 to
        // 37 signs before the two are compared. max() keeps a longer id from being cut.
        if (!stored.empty()) stored.resize(std::max(stored.size(), drawn.size()), '0');
        if (drawn == stored)
            state->SetConfirmDlgHide();
        else
            state->SetConfirmDlgShow(WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::EMBLEM_EDITOR_UI_BACK_MSG);
    }

    void switchPane() {
        const bool toLayers = _panes->DisplayPageIndex() == PARTS_SETTING_VIEW;
        _panes->DisplayPageIndex(toLayers ? LAYER_SETTING_VIEW : PARTS_SETTING_VIEW);
        // The button shows where it leads, so the face for the layers is hidden while they are on
        // show.
        _toLayers->setActive(!toLayers);
        _toParts->setActive(toLayers);
    }

    Routine save() {
        if (!_draft->HasOnlyOwnedColors())
            co_return co_await notice(this, WORD_LIST::ERROR_TITLE, WORD_LIST::EMBLEM_EDITOR_UI_COLOR_NOT_OWNED);
        // Kept for the whole routine: _saving holds back the buttons but not the dragging of
        // layers, so the draft may differ once the answer comes, and the state must hold what was
        // sent.
        const std::string id = _draft->EmblemID();
        const auto result = co_await loadResult<API_emblem_setEmblem::result>({{"emblem_data", id}});
        // No answer and an error code end alike: the page stays open and the draft keeps its
        // changes.
        if (!result || result->errorCode) co_return co_await refusalNotice(this);
        AppGNaviStaticParam::Instance()->_emblemID = id;
        co_await notice(this, WORD_LIST::EMBLEM_EDITOR_UI_CONFIRM_TITLE, WORD_LIST::EMBLEM_EDITOR_UI_CONFIRM_MSG);
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    Handle<UIObject_Emblem> _emblem;
    Handle<UIObject_EmblemInfoView> _infoView;
    Handle<UIObject_PartsSettingView> _partsView;
    Handle<UIObject_LayerSettingView> _layerView;
    Handle<UIScrollPageRoot> _panes;
    Handle<Object> _toLayers, _toParts; ///< the two faces of the button that switches

    Ref<EmblemDraft> _draft;
    engine::Running _saving;
};

COMPONENT(UIPageEmblemEditor)
