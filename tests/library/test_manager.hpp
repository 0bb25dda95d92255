#pragma once
#include "core/ui/tq_ui_over_frame_manager.hpp"
#include <functional>
#include <map>

/// Templates that a test makes up: how to fill the object of a resource id.
class TestTemplates {
public:
    void add(const std::string& resID, const std::function<void(Object&)>& fill) {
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

/// What a test sees of a content manager.
struct Watched {
    inline static TestTemplates* templates = nullptr;
    inline static std::function<Routine(std::string resID)> load; ///< how long a template takes, and whether it fails
    inline static std::function<void(const std::string& resID)> opened;

    virtual const std::vector<TQUIContentManager::Page>& stack() const = 0;
    virtual const std::vector<TQUIContentManager::Page>& closing() const = 0;
    /// The page on its way, or empty.
    virtual std::string pending() const = 0;
    virtual bool changes() const = 0;

protected:
    ~Watched() = default;
};

/// A content manager that finds its pages in `templates`.
template <class Manager> class Tested : public Manager, public Watched {
public:
    const std::vector<TQUIContentManager::Page>& stack() const override { return this->_stackPageList; }
    const std::vector<TQUIContentManager::Page>& closing() const override { return this->_removePageList; }
    std::string pending() const override {
        return this->_newPageInstanceInfo ? this->_newPageInstanceInfo->RES_ID : "";
    }
    bool changes() const override { return this->isChanging(); }

private:
    void OnPageOpenStart(const std::string& resID, const PageOpening&) override {
        if (opened) opened(resID);
    }
    Task<Handle<Object>> loadTemplate(std::string resID) override {
        if (load) co_await load(resID);
        co_return templates->find(resID);
    }
};
