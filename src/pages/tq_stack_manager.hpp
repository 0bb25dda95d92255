#pragma once
#include "core/tq_manager_base.hpp"
#include "pages/tq_stack_helper.hpp"

/// The store for what one screen leaves for the next: `TQStackManager::get<int>("STACK_LAST_SELECT_HERO")`.
class TQStackManager : public TQManagerBase<TQStackManager> {
public:
    template <class T> static void set(T param) { store().set(std::move(param)); }
    template <class T> static void set(const std::string& key, T param) { store().set(key, std::move(param)); }
    template <class T> static Ref<T> get() { return store().get<T>(); }
    template <class T> static Ref<T> get(const std::string& key) { return store().get<T>(key); }

private:
    static TQStackHelper& store() { return Instance()->_helper; }
    TQStackHelper _helper;
};
