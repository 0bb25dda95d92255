/*
 * Fills a strip with one cell for each tip, as soon as both the cell's template and the data are
 * there, and fills two kinds of tip cells. The view has no farewell of its own: when the wait is
 * over, OnClose is called at once.
 */
#include "ui/talk/ui_object_wait_option_tips_view.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "engine/ui/wrap_content.hpp"

COMPONENT(UIObject_WaitOption_TipsView)
COMPONENT(UIObject_WaitOption_TipsCell)
COMPONENT(UIObject_BootTipsCell)

void UIObject_WaitOption_TipsView::describe(Describe<UIObject_WaitOption_TipsView> d) {
    d.field("_rootContent", &UIObject_WaitOption_TipsView::_rootContent);
}

void UIObject_WaitOption_TipsView::onStart() {
    // Either of the two can change later, and each change builds the whole strip anew from the
    // latest pair.
    engine::combineLatest(Template.notNone(), Data.notNone()).subscribe(this, [this](auto& cell, auto& tips) {
        build(*cell, *tips);
    });
    IsMatching.notNone().first().subscribe(this, [this] {
        if (OnClose) OnClose();
    });
}

void UIObject_WaitOption_TipsView::build(const engine::Template& cell, const WaitOptionTipsData& tips) {
    // The list is emptied before the old cells go, so it holds only cells of the new strip.
    for (auto& old : std::exchange(_cellList, {})) old->destroy();
    for (auto& text : tips.TipsTextList) {
        _cellList.push_back(CreateWork(cell, *_rootContent->object()));
        _cellList.back()->get<UIObject_WaitOption_TipsCell>()->TipsText(text);
    }
    // Comes after the loop, so that the strip is laid out once, with all its cells in it.
    _rootContent->reposition();
}

void UIObject_WaitOption_TipsCell::describe(Describe<UIObject_WaitOption_TipsCell> d) {
    d.field("_tipsLabel", &UIObject_WaitOption_TipsCell::_tipsLabel);
}

void UIObject_WaitOption_TipsCell::TipsText(std::string text) { _tipsLabel->setText(std::move(text)); }

void UIObject_BootTipsCell::describe(Describe<UIObject_BootTipsCell> d) {
    d.field("_mainImage", &UIObject_BootTipsCell::_mainImage)
        .field("_labelName", &UIObject_BootTipsCell::_labelName)
        .field("_labelDetail", &UIObject_BootTipsCell::_labelDetail);
}

void UIObject_BootTipsCell::SetData(std::shared_ptr<Texture> picture, std::string name, std::string detail) {
    _mainImage->setTexture(std::move(picture));
    _labelName->setText(std::move(name));
    _labelDetail->setText(std::move(detail));
}
