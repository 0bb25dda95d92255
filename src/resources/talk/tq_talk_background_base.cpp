/*
 * Ends what still shows the former change as soon as another texture is asked for, and puts the
 * displayed one on its widget once that is set.
 */
#include "resources/talk/tq_talk_background_base.hpp"
#include "engine/ui/texture.hpp"

void TQTalkBackgroundBase::describe(Describe<TQTalkBackgroundBase> d) {
    d.field("_backgoundTexture", &TQTalkBackgroundBase::_backgoundTexture)
        .field("_fadeTexture", &TQTalkBackgroundBase::_fadeTexture);
}

void TQTalkBackgroundBase::DelivedSetupOnStart() {
    Texture.subscribe(this, [this] { ReGenerateCompositeDisposable(); });
    DisplayBackgroundTexture.subscribe(this, [this] { _backgoundTexture->setTexture(DisplayBackgroundTexture); });
}
