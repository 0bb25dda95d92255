#include "resources/minis/sprite_anim_avatar_changer.hpp"
#include "core/tq_debug.hpp"
#include "engine/ui/pointer.hpp"
#include "resources/minis/image_changer.hpp"
#include "resources/minis/sprite_figure.hpp"

COMPONENT(SpriteAnimAvatarChanger)

void SpriteAnimAvatarChanger::onUpdate() {
    if (!ssRoot) seq = Step::FindRoot;
    switch (seq) {
    case Step::FindRoot:
        ssRoot = SpriteFigure::Find(*object());
        if (!ssRoot) return;
        ssRoot->setOnEnd([self = Handle(this)] {
            if (self) self->animationChange = true;
            return true;
        });
        TQDebug::Log("ssRootが取得できたので進行します");
        seq = Step::FirstLook;
        break;
    case Step::FirstLook:
        imgChanger = object()->getOrAdd<ImageChanger>();
        changeAvatar();
        break;
    case Step::Changing: break;
    case Step::FirstMotion:
        motNum = {ssRoot->indexOf("idl_axe_m"), ssRoot->indexOf("atk_axe_m"), ssRoot->indexOf("dmg_m")};
        currentMotNum = -1;
        changeMotion();
        seq = Step::Playing;
        break;
    case Step::Playing:
        if (engine::Pointer::of(*this).began()) changeAvatar();
        if (animationChange) changeMotion();
        break;
    }
    FrameNow = ssRoot->currentFrame();
}

void SpriteAnimAvatarChanger::changeAvatar() {
    seq = Step::Changing;
    ssRoot->hide(true);
    TQDebug::Log("CurrentAvatarNum : ", currentAvatarNum);
    imgChanger->ReplaceImage(ssRoot.get(), currentAvatarNum == 1 ? "SampleAvatar/body00102" : "SampleAvatar/body00101",
                             std::vector<std::string>(), [self = Handle(this)](bool isSuccess) {
                                 if (!self || !self->ssRoot) return;
                                 self->seq = Step::FirstMotion;
                                 self->ssRoot->hide(false);
                                 TQDebug::Log(isSuccess ? "Success" : "Fail");
                             });
    currentAvatarNum = 1 - currentAvatarNum;
}

void SpriteAnimAvatarChanger::changeMotion() {
    currentMotNum = (currentMotNum + 1) % motNum.size();
    const int motion = motNum[currentMotNum];
    const int last = motion < 0 ? 0 : ssRoot->motions()[motion].last - ssRoot->motions()[motion].first;
    ssRoot->play(motion, 1, last, 0);
    animationChange = false;
}
