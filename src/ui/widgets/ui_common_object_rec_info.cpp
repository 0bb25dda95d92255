#include "ui/widgets/ui_common_object_rec_info.hpp"

COMPONENT(UICommonObject_RecInfo)

void UICommonObject_RecInfo::describe(Describe<UICommonObject_RecInfo> d) {
    using T = UICommonObject_RecInfo;
    d.base<AppCustomBehaviour>().field("_objIconRec", &T::_objIconRec).field("_objIconMic", &T::_objIconMic);
}

void UICommonObject_RecInfo::setRecInfo(bool isEnableRec, bool isEnableMic, bool) {
    _objIconRec->setActive(isEnableRec);
    _objIconMic->setActive(isEnableRec && isEnableMic);
}
