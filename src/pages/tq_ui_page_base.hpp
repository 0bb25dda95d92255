#pragma once
#include "pages/tq_ui_content_base.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

class TQUISubPartsBase;

/// A page: what is shown and pressed on a screen.
class TQUIPageBase : public TQUIContentBase {
public:
    /// Loads what this page shows. It goes with the page.
    TQResourceLoadHelper& Loader() { return _loader; }

    /// Puts a part under `parent`, at `position` or where its template lies. Parts of one group move together.
    TQUISubPartsBase* AddSubParts(const engine::Template& part, Object& parent, Vec3 position, int groupID = 0);
    TQUISubPartsBase* AddSubParts(const engine::Template& part, Object& parent, int groupID = 0);
    /// Lets a part go that is in the list.
    void OnDestroyObject(TQUISubPartsBase& part);

    /// Orders to all parts of a group; -1: of all groups.
    void SubShowRequest(int groupID);
    void SubHideRequest(int groupID);
    void SubResumeRequest(int groupID);
    void SubCloseRequest(int groupID);
    void SubSetState(int groupID, int state);
    bool IsSubPageBusy(int groupID) const;

protected:
    /// A button without a handler of its own was pressed.
    virtual void UIButtonClicked(engine::UIButton& button) = 0;

    void ButtonClickedBase(engine::UIButton& button) override;
    bool CheckBusyState() override;
    void UIInit_LibSealed() override { CreateTouchProtectionPanel(); }
    void onStart() override;

private:
    friend TQUISubPartsBase;
    template <class F> void each(int groupID, F f);
    TQUISubPartsBase* join(Object& made, int groupID);
    TQResourceLoadHelper _loader{this};
    std::vector<Handle<TQUISubPartsBase>> _subPageList;
};
