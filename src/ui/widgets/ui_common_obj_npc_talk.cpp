#include "ui/widgets/ui_common_obj_npc_talk.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "resources/loading/tq_resource_manager.hpp"

using Talk = UICommonObjNPCTalk;
COMPONENT(UICommonObjNPCTalk)

void Talk::describe(Describe<Talk> d) {
    d.field("autoCloseTime", &Talk::autoCloseTime)
        .field("talkLabel", &Talk::talkLabel)
        .field("talkCharacter", &Talk::talkCharacter);
}

void Talk::onCreate() {
    auto* animator = get<Animator>();
    animator->entered.filter([](const std::string& state) { return state == "Base Layer.NPCTalkWaitAnimation"; })
        .subscribe(this, [this] { engine::after(autoCloseTime).subscribe(this, [this] { closeTalk(); }); });
    animator->left.subscribe(this, [this] { object()->destroy(); });
}

void Talk::closeTalk() { get<Animator>()->trigger("Close"); }

Observable<Handle<Talk>> Talk::CreateObjectAsObservable(Handle<Object> parent, std::string comment,
                                                        std::string spriteResID) {
    return engine::stream([=] { return create(parent, comment, spriteResID); });
}

Task<Handle<Talk>> Talk::create(Handle<Object> parent, std::string comment, std::string spriteResID) {
    const auto bubble = *co_await TQResourceManager::LoadResourceAsObservable<engine::Template>(TEMPLATE_RESID);
    if (!bubble->root().get<Talk>()) throw std::runtime_error("the bubble's template is no bubble");
    const Handle<Talk> talk = bubble->make(*parent)->get<Talk>();
    talk->object()->setActive(false);
    talk->talkLabel->setText(comment);
    TQResourceManager::SetSprite(
        spriteResID, [talk](const std::string&, auto) { talk->object()->setActive(true); }, talk->talkCharacter.get());
    co_return talk;
}
