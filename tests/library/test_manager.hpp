#pragma once
#include "core/ui/tq_ui_over_frame_manager.hpp"
#include <functional>
#include <map>

/// Templates that a test makes up: how to fill the object of a resource id.
class TestTemplates {
public:
    void add(const std::string& resID, std::function<void(Object&)> fill) {
        auto made = std::make_unique<Object>(nullptr);
        made->name = resID;
        fill(*made);
        _all[resID] = std::move(made);
    }
    template <class Page> void add(const std::string& resID) {
        add(resID, [](Object& o) { o.add<Page>(); });
    }
    Handle<Object> find(const std::string& resID) const {
        auto found = _all.find(resID);
        return found == _all.end() ? nullptr : found->second.get();
    }

private:
    std::map<std::string, std::unique_ptr<Object>> _all;
};

/// A content manager that finds its pages in `templates`.
template <class Manager> class Tested : public Manager {
public:
    inline static TestTemplates* templates = nullptr;
    inline static std::function<Routine()> load; ///< how long it takes, and whether it fails

private:
    void OnPageOpenStart(const std::string&, const PageOpening&) override {}
    Task<Handle<Object>> loadTemplate(std::string resID) override {
        if (load) co_await load();
        co_return templates->find(resID);
    }
};
