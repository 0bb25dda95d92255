#pragma once
#include "pages/tq_ui_over_frame_manager.hpp"
#include <functional>
#include <map>

/// The templates that a test makes up, by their resource ids.
class TestTemplates {
public:
    /// One object of that name, with these components.
    void add(const std::string& resID, const std::string& components) {
        std::string text = resID;
        for (auto& c : split(components)) text += "\n  + " + c;
        addText(resID, text);
    }
    void addText(const std::string& resID, const std::string& text) {
        _all[resID] = std::make_shared<engine::Template>(text, "test");
    }
    std::shared_ptr<engine::Template> find(const std::string& resID) const {
        auto found = _all.find(resID);
        return found == _all.end() ? nullptr : found->second;
    }

private:
    static std::vector<std::string> split(const std::string& components) {
        std::vector<std::string> all;
        for (std::size_t at = 0; at <= components.size();) {
            auto end = std::min(components.find('+', at), components.size());
            all.push_back(components.substr(at, end - at));
            at = end + 1;
        }
        return all;
    }
    std::map<std::string, std::shared_ptr<engine::Template>> _all;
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
    Task<std::shared_ptr<engine::Template>> loadTemplate(std::string resID) override {
        if (load) co_await load(resID);
        co_return templates->find(resID);
    }
};
