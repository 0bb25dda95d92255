#include "pages/tq_ui_sub_parts_base.hpp"
#include "pages/tq_ui_content_manager.hpp"

void TQUISubPartsBase::InitSubParts(int groupID, TQUIPageBase& ownerPage) {
    _groupID = groupID, _ownerPage = &ownerPage, ContentRoot = ownerPage.ContentRoot;
    ownerPage._subPageList.emplace_back(this);
    ownerPage.UpdateBusy();
}

void TQUISubPartsBase::onStart() {
    State().subscribe(this, [this](STATE now) {
        if (now == STATE::DESTROY)
            object()->destroy();
        else if (now == STATE::INIT_END && _ownerPage)
            _ownerPage->UpdatePanelDepth();
        else if (now == STATE::SHOW_TRG_WAIT && _ownerPage)
            _ownerPage->updateButtonDelegate();
    });
    Busy().subscribe(this, [this] {
        if (_ownerPage) _ownerPage->UpdateBusy();
    });
    TQUIObjectBase::onStart();
}

void TQUISubPartsBase::OnDestroySafety() {
    if (_ownerPage) _ownerPage->OnDestroyObject(*this);
}
