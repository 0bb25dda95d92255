#pragma once
#include "core/records/record.hpp"
#include "resources/loading/resource.hpp"

namespace engine {
class Object;
}

/// An item of a list: a record of whichever class, shared with whoever made the list.
using ScrollItem = Resource;

/// The items that a list shows, as their owner has them: what is changed there is seen here.
class ScrollItems {
public:
    ScrollItems() = default;
    template <class R> ScrollItems(List<R> records) : _items(std::make_shared<Of<R>>(std::move(records))) {}

    int size() const { return _items ? _items->size() : 0; }
    ScrollItem operator[](int i) const { return _items->at(i); }
    void set(int i, const ScrollItem& item) const { _items->set(i, item); }

private:
    struct Any {
        virtual ~Any() = default;
        virtual int size() const = 0;
        virtual ScrollItem at(int) const = 0;
        virtual void set(int, const ScrollItem&) const = 0;
    };
    template <class R> struct Of : Any {
        explicit Of(List<R> records) : records(std::move(records)) {}
        int size() const override { return int(records.size()); }
        ScrollItem at(int i) const override { return records[i]; }
        void set(int i, const ScrollItem& item) const override { records[i] = item.as<R>(); }
        List<R> records;
    };
    std::shared_ptr<Any> _items;
};

/// What stands on every cell of a list. Inherit it beside the component's base.
class IScrollableCell {
public:
    /// Shows an item, all of it anew: the cell has shown others before.
    virtual void SetValue(const ScrollItem&) = 0;
    /// The item that it shows now.
    virtual ScrollItem GetValue() const = 0;
    virtual engine::Object* GetTransform() = 0;

protected:
    ~IScrollableCell() = default;
};
