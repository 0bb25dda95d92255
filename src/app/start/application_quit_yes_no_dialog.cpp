#include "app/start/application_quit_yes_no_dialog.hpp"
#include "app/built_in.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/window/application.hpp"
#include "engine/world.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>

COMPONENT(ApplicationQuit_YesNoDialog)

void ApplicationQuit_YesNoDialog::describe(Describe<ApplicationQuit_YesNoDialog> d) {
    d.field("_panel", &ApplicationQuit_YesNoDialog::_panel)
        .field("_losesNothing", &ApplicationQuit_YesNoDialog::_losesNothing)
        .field("_losesBattle", &ApplicationQuit_YesNoDialog::_losesBattle)
        .field("_isDefeat", &ApplicationQuit_YesNoDialog::_isDefeat)
        .field("_losesStage", &ApplicationQuit_YesNoDialog::_losesStage)
        .operation("OnClickYes", &ApplicationQuit_YesNoDialog::OnClickYes)
        .operation("OnClickNo", &ApplicationQuit_YesNoDialog::OnClickNo);
}

static IQuitLoss::LOSS lossIn(const engine::World& world) {
    const auto* page = world.find<IQuitLoss>();
    return page ? page->QuitLoss() : IQuitLoss::LOSS::NONE;
}

void ApplicationQuit_YesNoDialog::Ask() {
    const auto game = TQSystemManager::Instance();
    if (!game || game->object()->world()->find<ApplicationQuit_YesNoDialog>()) return;
    OpenDialog().subscribe(game.get(), [game](bool isYes) {
        if (isYes) engine::Application::of(*game).quit();
    });
}

bool ApplicationQuit_YesNoDialog::MayClose() {
    constexpr double doubleClick = 1; // whose second half comes before he has read anything
    const auto game = TQSystemManager::Instance();
    if (!game || lossIn(*game->object()->world()) == IQuitLoss::LOSS::NONE) return true;
    if (const auto* question = game->object()->world()->find<ApplicationQuit_YesNoDialog>())
        return game->frames().unscaledTime > question->_since + doubleClick;
    Ask();
    return false;
}

Observable<bool> ApplicationQuit_YesNoDialog::OpenDialog() {
    auto game = TQSystemManager::Instance();
    auto look = builtInTemplate("ApplicationQuit/ApplicationQuit_YesNoDialog");
    if (!game || !look) return engine::just(true);

    Object& root = game->object()->world()->root();
    int top = 0;
    for (auto* panel : root.all<engine::UIPanel>()) top = std::max(top, panel->depth());
    auto* dialog = look->make(root)->get<ApplicationQuit_YesNoDialog>();
    dialog->_panel->setDepth(top + 1000);
    dialog->tell(lossIn(*root.world()));
    return dialog->_onClickSubject.first();
}

void ApplicationQuit_YesNoDialog::onStart() {
    engine::Pointer::of(*this).back.subscribe(this, [this] { OnClickNo(); });
}

/// A battle may begin behind the question.
void ApplicationQuit_YesNoDialog::onUpdate() {
    if (const auto loss = lossIn(*object()->world()); loss != _loss) tell(loss);
}

void ApplicationQuit_YesNoDialog::tell(IQuitLoss::LOSS loss) {
    using enum IQuitLoss::LOSS;
    _loss = loss;
    _since = frames().unscaledTime;
    _losesNothing->setActive(loss == NONE);
    _losesBattle->setActive(loss == BATTLE);
    _isDefeat->setActive(loss == DEFEAT);
    _losesStage->setActive(loss == STAGE);
}

void ApplicationQuit_YesNoDialog::answer(bool yes) {
    _onClickSubject.next(yes);
    object()->destroy();
}
