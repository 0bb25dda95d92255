#include "app/start/application_quit_yes_no_dialog.hpp"
#include "app/built_in.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/world.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>

COMPONENT(ApplicationQuit_YesNoDialog)

void ApplicationQuit_YesNoDialog::describe(Describe<ApplicationQuit_YesNoDialog> d) {
    d.field("_panel", &ApplicationQuit_YesNoDialog::_panel)
        .field("_losesNothing", &ApplicationQuit_YesNoDialog::_losesNothing)
        .field("_losesBattle", &ApplicationQuit_YesNoDialog::_losesBattle)
        .field("_isDefeat", &ApplicationQuit_YesNoDialog::_isDefeat)
        .operation("OnClickYes", &ApplicationQuit_YesNoDialog::OnClickYes)
        .operation("OnClickNo", &ApplicationQuit_YesNoDialog::OnClickNo);
}

Observable<bool> ApplicationQuit_YesNoDialog::OpenDialog() {
    auto game = TQSystemManager::Instance();
    auto look = builtInTemplate("ApplicationQuit/ApplicationQuit_YesNoDialog");
    if (!game || !look) return engine::just(true);

    Object& root = game->object()->world()->root();
    int top = 0;
    for (auto* panel : root.all<engine::UIPanel>()) top = std::max(top, panel->depth());
    const auto* battle = root.belowActive<IQuitLoss>();
    const auto loss = battle ? battle->QuitLoss() : IQuitLoss::LOSS::NONE;
    auto* dialog = look->make(root)->get<ApplicationQuit_YesNoDialog>();
    dialog->_panel->setDepth(top + 1000);
    (loss == IQuitLoss::LOSS::DEFEAT   ? dialog->_isDefeat
     : loss == IQuitLoss::LOSS::BATTLE ? dialog->_losesBattle
                                       : dialog->_losesNothing)
        ->setActive(true);
    return dialog->_onClickSubject.first();
}

void ApplicationQuit_YesNoDialog::onStart() {
    engine::Pointer::of(*this).back.subscribe(this, [this] { OnClickNo(); });
}

void ApplicationQuit_YesNoDialog::answer(bool yes) {
    _onClickSubject.next(yes);
    object()->destroy();
}
