#pragma once
#include "pages/tq_ui_page_base.hpp"

/// A part of a page with a life of its own: the page is busy as long as one of its parts is.
class TQUISubPartsBase : public TQUIObjectBase {
public:
    /// Joins a page that it wasn't made by: `AddSubParts` does this for the others.
    void InitSubParts(int groupID, TQUIPageBase& ownerPage);

    Handle<TQUIPageBase> PageRoot() const { return _ownerPage; }
    int GroupID() const { return _groupID; }
    /// What the number means is the part's own matter.
    virtual void setState(int /*state*/) {}

protected:
    void onStart() override;
    void OnDestroySafety() override;

private:
    Handle<TQUIPageBase> _ownerPage;
    int _groupID = 0;
};
