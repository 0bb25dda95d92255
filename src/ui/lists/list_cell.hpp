#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "ui/lists/scroll_item.hpp"

/// A list's cell that shows an R. Its buttons reach the page like the page's own: `itemOf` tells whose they are.
template <class R> class ListCell : public TQCustomBehaviour, public IScrollableCell {
public:
    /// What it shows now.
    const Ref<R>& Item() const { return _item; }

    void SetValue(const ScrollItem& item) final {
        _item = item.as<R>();
        Show(*_item);
    }
    ScrollItem GetValue() const final { return _item; }
    Object* GetTransform() final { return object(); }

protected:
    /// Writes all of the cell anew: it has shown others before.
    virtual void Show(R& item) = 0;

private:
    Ref<R> _item;
};

/// The item of the cell in which a button lies; none when it lies in no cell of Rs.
template <class R> Ref<R> itemOf(const Component& button) {
    auto cell = button.object()->above<IScrollableCell>();
    return cell ? cell->GetValue().as<R>() : nullptr;
}
