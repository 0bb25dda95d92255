// Nothing uses it yet.
#pragma once
#include "app/app_custom_behaviour.hpp"

/// Signs that show while the screen is recorded, and the microphone with it. At first none does.
class UICommonObject_RecInfo : public AppCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_RecInfo>);

    /// The camera's inset has no sign here.
    void setRecInfo(bool isEnableRec, bool isEnableMic, bool isEnableWipe);

private:
    void onCreate() override { setRecInfo(false, false, false); }

    Handle<Object> _objIconRec, _objIconMic;
};
