// Nothing uses it yet.
#pragma once
#include "core/widgets.hpp"
#include "ui/talk/ui_object_wait_option_base.hpp"

class UIObject_WaitOption_TipsView;

struct WaitOptionTipsData : WaitOptionData_Base<WaitOptionTipsData, UIObject_WaitOption_TipsView> {
    explicit WaitOptionTipsData(std::vector<std::string> tips) : TipsTextList(std::move(tips)) {}
    const std::vector<std::string> TipsTextList;
};

/// Tips to read while the player waits, in a strip without end.
class UIObject_WaitOption_TipsView : public UIObject_WaitOption_Base<WaitOptionTipsData> {
public:
    static void describe(Describe<UIObject_WaitOption_TipsView>);

    /// Of one tip: it has a `UIObject_WaitOption_TipsCell`. The strip is built when this and the data are there.
    ReactiveProperty<std::shared_ptr<engine::Template>> Template;

private:
    void onStart() override;
    void build(const engine::Template& cell, const WaitOptionTipsData&);

    Handle<UIWrapContent> _rootContent;
    std::vector<Handle<Object>> _cellList;
};

class UIObject_WaitOption_TipsCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_WaitOption_TipsCell>);
    void TipsText(std::string);

private:
    Handle<UILabel> _tipsLabel;
};

/// A tip with a picture, for the wait at the first start.
class UIObject_BootTipsCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_BootTipsCell>);
    void SetData(std::shared_ptr<Texture>, std::string name, std::string detail);

private:
    Handle<UITexture> _mainImage;
    Handle<UILabel> _labelName, _labelDetail;
};
