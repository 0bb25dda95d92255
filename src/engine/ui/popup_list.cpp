#include "engine/ui/popup_list.hpp"
#include "engine/ui/above_all.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/painter.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/touch_area.hpp"
#include <algorithm>

namespace engine {

constexpr Color ink{0x1c / 255.f, 0x15 / 255.f, 0x33 / 255.f, 1}, gold{0xf2 / 255.f, 0xb5 / 255.f, 0x44 / 255.f, 1};

/// The paper on which the choices stand.
class UIPopupSheet : public UIWidget {
public:
    void draw(Painter& painter) override {
        Rect b = box();
        painter.fill({b.x - 3, b.y - 3, b.width + 6, b.height + 6}, ink), painter.fill(b, gold);
        painter.fill({b.x + 2, b.y + 2, b.width - 4, b.height - 4}, ink);
    }
};

COMPONENT(UIPopupSheet)
COMPONENT(UIPopupList)

constexpr int rowsSeen = 7;
constexpr float rowHeight = 56;
void UIPopupList::describe(Describe<UIPopupList> d) {
    d.field("items", &UIPopupList::_items).field("value", &UIPopupList::_value).field("label", &UIPopupList::_label);
    d.field("changed", &UIPopupList::changed);
}

void UIPopupList::onCreate() {
    object()->getOrAdd<UITouchArea>();
    if (!_label) _label = object()->below<UILabel>();
    show();
}

void UIPopupList::show() {
    if (_label) _label->setText(_value);
}

void UIPopupList::setItems(std::vector<std::string> items) {
    close();
    _items = std::move(items);
}

void UIPopupList::setValue(const std::string& value) {
    if (value == _value) return;
    _value = value;
    show();
    changed.tell(*this);
}

void UIPopupList::onClick() { _list ? close() : open(); }

void UIPopupList::close() {
    if (_list) _list->destroy();
}

void UIPopupList::open() {
    close();
    if (_items.empty() || !_label) return;
    Rect own = get<UITouchArea>()->box();
    float height = rowHeight * std::min(int(_items.size()), rowsSeen);
    const int depth = depthAboveAll(*object());

    _list = object()->create("List");
    _list->add<UIPanel>()->setDepth(depth);
    auto away = _list->create("Away"); // a touch beside it closes it
    away->add<UITouchArea>()->setSize({4000, 4000});
    away->add<UIButton>()->clicked.subscribe(this, [this] { close(); });
    _list->setPosition({own.x + own.width / 2, own.y - height / 2, 0});
    auto sheet = _list->create("Sheet")->add<UIPopupSheet>();
    sheet->setSize({own.width, height});

    auto rows = _list->create("Rows");
    rows->add<UIPanel>()->setDepth(depth + 1);
    rows->get<UIPanel>()->setClip({own.width, height});
    auto view = rows->add<UIScrollView>();
    auto grid = rows->create("Grid")->add<UIGrid>();
    grid->setCell({own.width, rowHeight}), grid->setPerLine(1);
    for (auto& item : _items) {
        auto row = grid->object()->create(item);
        row->add<UITouchArea>()->setSize({own.width, rowHeight});
        auto label = _label->object()->copy(*row)->get<UILabel>();
        label->object()->setPosition({}), label->setText(item), label->setColor({});
        row->add<UIWidget>()->setSize({own.width, rowHeight});
        row->add<UIButton>()->clicked.subscribe(this, [this, item] {
            close();
            setValue(item);
        });
    }
    grid->reposition();
    view->resetPosition();
}

} // namespace engine
