#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "ui/lists/scroll_item.hpp"
#include "views/units/parsed_data_servant.hpp"

class UICommonObject_CharacterThumbnail;

/// A list's cell that is only a unit's picture, to be tapped. Its items are `ParsedData_ServantUniq`.
class UICommonObject_PlaneThumbnail : public TQCustomBehaviour, public IScrollableCell {
public:
    static constexpr const char* RES_ID = "RES_ID_UICOMMONOBJECT_PLANETHUMBNAIL";
    using Unit = Ref<ParsedData_ServantUniq>;

    static void describe(Describe<UICommonObject_PlaneThumbnail>);

    const Unit& ThumbInfo() const { return _unit; }
    /// None leaves the last picture.
    void ThumbInfo(Unit);
    const Observable<Unit>& OnClickThumbnailObservable() const { return _clicked; }

    void SetValue(const ScrollItem& item) override { ThumbInfo(item.as<ParsedData_ServantUniq>()); }
    ScrollItem GetValue() const override { return _unit; }
    Object* GetTransform() override { return object(); }

protected:
    void onCreate() override;

private:
    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Unit _unit;
    Subject<Unit> _clicked;
};
