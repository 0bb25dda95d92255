#include "engine/io/web_view.hpp"
#include "engine/io/browser.hpp"

namespace engine {
namespace {

class InBrowser : public WebView {
    bool embedded() const override { return false; }
    bool load(const std::string& url) override { return openInBrowser(url); }
    void runScript(const std::string&) override {}
    void setMargins(Margins) override {}
    void setVisible(bool) override {}
};

} // namespace

std::unique_ptr<WebView> (*makeWebView)(const std::string&) = [](const std::string&) -> std::unique_ptr<WebView> {
    return std::make_unique<InBrowser>();
};

} // namespace engine
