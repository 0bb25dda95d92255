#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/fit_text.hpp"
#include "ui/ui_animator_page_app_base.hpp"

using BattleLog = MGBattleLogManager::BattleLog;

/// A row of the log: who did what to whom.
class MGObject_UIBattleLogIcon : public Component {
public:
    static void describe(Describe<MGObject_UIBattleLogIcon> d) {
        using Self = MGObject_UIBattleLogIcon;
        d.field("_triggerIcon", &Self::_triggerIcon)
            .field("_triggerframe", &Self::_triggerframe)
            .field("_targetIcon", &Self::_targetIcon)
            .field("_targetframe", &Self::_targetframe)
            .field("_typeIcon", &Self::_typeIcon)
            .field("_arrow", &Self::_arrow)
            .field("_guardianIcon", &Self::_guardianIcon)
            .field("_logtext", &Self::_logtext);
    }

    void SetLogData(const BattleLog& log) {
        _guardianIcon->object()->setActive(log._isGuardian);
        showFace(*_triggerIcon, *_triggerframe, log._triggerFilePath, log._triggerFrameName);
        showFace(*_targetIcon, *_targetframe, log._targetFilePath, log._targetFrameName);
        _arrow->object()->setActive(!log._targetFilePath.empty());
        _typeIcon->object()->setActive(!log._logTypeIcon.empty());
        if (!log._logTypeIcon.empty()) _typeIcon->setSprite(log._logTypeIcon);
        if (log._targetFilePath.empty()) closeUp();
        fitText(*_logtext, log._logText, 19);
    }

private:
    /// Where nobody is hit, the text begins in his place.
    void closeUp() {
        constexpr float face = 96;
        _typeIcon->object()->setPosition(_typeIcon->object()->position() - Vec3{face, 0, 0});
        _logtext->object()->setPosition(_logtext->object()->position() - Vec3{face / 2, 0, 0});
        _logtext->setSize(_logtext->size() + Vec2{face, 0});
    }
    static void showFace(UISprite& icon, UISprite& frame, const std::string& resID, const std::string& frameName) {
        for (UISprite* sprite : {&icon, &frame}) sprite->object()->setActive(!resID.empty());
        if (resID.empty()) return;
        showPreloaded(icon, resID);
        frame.setSprite(frameName);
    }

    Handle<UISprite> _triggerIcon, _triggerframe, _targetIcon, _targetframe, _typeIcon, _arrow, _guardianIcon;
    Handle<UILabel> _logtext;
};

COMPONENT(MGObject_UIBattleLogIcon)

/// What happened in the last turn. The battle goes on behind it, and it follows.
class UIPageMainGame_BattleLog : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMainGame_BattleLog> d) {
        using Self = UIPageMainGame_BattleLog;
        d.field("_grid", &Self::_grid)
            .field("_scrollView", &Self::_scrollView)
            .field("_labelTurn", &Self::_labelTurn)
            .field("_noneText", &Self::_noneText);
    }

protected:
    Routine UIInit() override {
        UIUpdate();
        co_return;
    }

    void UIUpdate() override {
        if (!MGManager::InitEnd()) return;
        auto& log = MGManager::Battle().LogManager;
        auto& entries = log.BattleLogList();
        // By the turn, not by an empty log: that may be cleared and filled again within one frame.
        const bool isNewTurn = std::exchange(_currentTurn, log.LogTurn()) != log.LogTurn();
        if (!isNewTurn && _battleLogList.size() == entries.size()) return;

        if (isNewTurn) {
            _labelTurn->setText(formatText(WORD_LIST::MAIN_GAME_TURN_FORMAT, _currentTurn));
            for (auto& row : std::exchange(_battleLogList, {})) row->object()->destroy();
        }
        const bool begins = _battleLogList.empty();
        while (_battleLogList.size() < entries.size())
            _battleLogList.push_back(CreateLogIcon(entries[_battleLogList.size()]));
        _noneText->setActive(entries.empty());
        _grid->reposition();
        if (begins) _scrollView->resetPosition();
    }

    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "bt_back") Close();
    }

private:
    MGObject_UIBattleLogIcon* CreateLogIcon(const BattleLog& entry) {
        const std::string resID = std::string("RES_ID_MGOBJECT_UIBATTLELOGICON") + (entry._isEnemy ? "_ENEMY" : "");
        const Handle<Object> made = MGManager::TemplateManager().make(resID, *_grid->object());
        auto* row = made->get<MGObject_UIBattleLogIcon>();
        row->SetLogData(entry);
        return row;
    }

    Handle<UIGrid> _grid;
    Handle<UIScrollView> _scrollView;
    Handle<UILabel> _labelTurn;
    Handle<Object> _noneText;
    std::vector<Handle<MGObject_UIBattleLogIcon>> _battleLogList;
    int _currentTurn = 0;
};

COMPONENT(UIPageMainGame_BattleLog)
