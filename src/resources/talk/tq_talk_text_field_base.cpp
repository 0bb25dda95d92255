/*
 * Writes the speaker's name into its label at once, while a new text only ends the display of the
 * former one and leaves its own label to a subclass.
 */
#include "resources/talk/tq_talk_text_field_base.hpp"
#include "engine/ui/label.hpp"

void TQTalkTextFieldBase::describe(Describe<TQTalkTextFieldBase> d) {
    d.field("_talkCharaNameLabel", &TQTalkTextFieldBase::_talkCharaNameLabel)
        .field("_talkTextLabel", &TQTalkTextFieldBase::_talkTextLabel);
}

void TQTalkTextFieldBase::DelivedSetupOnStart() {
    TalkCharaName.subscribe(this, [this](const std::string& name) { _talkCharaNameLabel->setText(name); });
    TalkText.subscribe(this, [this] { ReGenerateCompositeDisposable(); });
}
