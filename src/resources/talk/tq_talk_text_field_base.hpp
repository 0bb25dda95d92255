#pragma once
#include "core/widgets.hpp"
#include "resources/talk/tq_talk_system_object_base.hpp"

/// The text box of a talk. It shows who speaks; a subclass brings the text into its label.
class TQTalkTextFieldBase : public TQTalkSystemObjectBase {
public:
    static void describe(Describe<TQTalkTextFieldBase>);

    ReactiveProperty<std::string> TalkCharaName, TalkText;

protected:
    void DelivedSetupOnStart() override;

    Handle<UILabel> _talkCharaNameLabel, _talkTextLabel;
};
