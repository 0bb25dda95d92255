#pragma once
#include "core/records/record.hpp"
#include "core/tq_custom_behaviour.hpp"
#include <functional>
#include <stdexcept>

/// What keeps a waiting player company, and shows a T for it.
template <class T> class UIObject_WaitOption_Base : public TQCustomBehaviour {
public:
    ReactiveProperty<Ref<const T>> Data;
    /// Set it when the wait is over: the view takes its leave, and then tells `OnClose`.
    ReactiveProperty<bool> IsMatching;
    std::function<void()> OnClose;
};

/// Such a T, which knows its view. It must be shared.
template <class TData, class TView> class WaitOptionData_Base : public std::enable_shared_from_this<TData> {
public:
    /// A view under `owner` that shows it. Throws when the template has none.
    TView* CreateInstance(const engine::Template& copied, Object& owner) const {
        Object* made = TQCustomBehaviour::CreateWork(copied, owner);
        TView* view = made->template get<TView>();
        if (!view) throw std::runtime_error("コンポーネントがありません : " + made->name);
        view->Data = this->shared_from_this();
        return view;
    }
};
