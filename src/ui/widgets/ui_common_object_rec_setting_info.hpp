#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// Says whether the next battle will be recorded: a line of text, and signs that are lit or dark.
class UICommonObject_RecSettingInfo : public AppCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_RecSettingInfo>);

    /// The microphone and the camera's inset count only with the recording.
    void setRecInfo(bool isEnableRec, bool isEnableMic, bool isEnableWipe);

private:
    Handle<UISprite> _sprIconRec, _sprIconMic, _sprIconWipe;
    Handle<UILabel> _labelRecState;
};
