#pragma once
#include "engine/subject.hpp"
#include <memory>
#include <string>

namespace engine {

/// A web page that the device draws above the application's own picture, until it is destroyed.
class WebView {
public:
    /// Screen pixels left free on each side.
    struct Margins {
        int left = 0, top = 0, right = 0, bottom = 0;
    };
    virtual ~WebView() = default;

    /// False where pages are shown elsewhere: then only `load` does something, and no message comes.
    virtual bool embedded() const = 0;
    /// False when the page can't be shown, as with any other address than http and https.
    virtual bool load(const std::string& url) = 0;
    /// Runs a script in the page that is loaded.
    virtual void runScript(const std::string& script) = 0;
    virtual void setMargins(Margins) = 0;
    /// It begins unseen.
    virtual void setVisible(bool) = 0;

    /// The texts that the page sends to the application, with its script's `tellApplication(text)`.
    Subject<std::string> messages;
};

/// Makes one that tells servers this name. A desktop has no browser engine to embed: its pages open in the browser. A
/// phone build sets the device's own.
extern std::unique_ptr<WebView> (*makeWebView)(const std::string& userAgent);

} // namespace engine
