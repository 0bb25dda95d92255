#pragma once
#include "engine/ui/event.hpp"
#include "engine/ui/touchable.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

class UILabel;

/// One of several texts: a touch opens the list, another chooses. Its label shows the choice.
class UIPopupList : public Component, public UITouchable {
public:
    static void describe(Describe<UIPopupList>);

    const std::vector<std::string>& items() const { return _items; }
    void setItems(std::vector<std::string>);

    const std::string& value() const { return _value; }
    /// Tells `changed` when it is another, as the player's choice does.
    void setValue(const std::string&);

    UIEvent<UIPopupList> changed;
    /// The one that is telling now.
    static UIPopupList* current() { return UIEvent<UIPopupList>::teller(); }

    void open();
    void close();

    void onCreate() override;
    void onDisable() override { close(); }
    void onClick() override;

private:
    void show();

    std::vector<std::string> _items;
    std::string _value;
    Handle<UILabel> _label;
    Handle<Object> _list;
};

} // namespace engine
