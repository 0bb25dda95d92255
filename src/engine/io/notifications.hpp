#pragma once
#include <map>
#include <memory>
#include <string>

namespace engine {

/// What the device tells the player outside of the application's window.
class Notifications {
public:
    virtual ~Notifications() = default;

    /// Does it take notifications yet?
    virtual bool ready() const = 0;
    /// While it is off, those that fall due are dropped.
    virtual void setEnabled(bool) = 0;
    /// Shows the text at that time (seconds since 1970, UTC), in place of the one that had this label.
    virtual void schedule(const std::string& label, const std::string& text, double time) = 0;
    virtual void cancel(const std::string& label) = 0;

    /// May they be drawn over other applications?
    virtual bool mayOverlay() const = 0;
    /// Asks the player for that, if wished with a word on what it is for.
    virtual void askForOverlay(bool explain) = 0;
    /// Takes the number off the application's icon.
    virtual void clearBadge() = 0;

    /// `Window` calls it each frame, for a system that doesn't watch the time itself.
    virtual void update() {}
};

/// A desktop wakes nobody for a program that has ended: a notification is shown when it falls due while the program
/// runs, in a window or hidden. There is no permission to ask for, and no badge.
class DesktopNotifications : public Notifications {
public:
    struct Waiting {
        std::string text;
        double time = 0;
    };
    /// `sender`: what stands above each text. A desktop cuts that line, so the text isn't put there.
    explicit DesktopNotifications(std::string sender = {}) : _sender(std::move(sender)) {}

    /// By their labels.
    const std::map<std::string, Waiting>& waiting() const { return _waiting; }

    bool ready() const override { return true; }
    void setEnabled(bool on) override { _enabled = on; }
    void schedule(const std::string& label, const std::string& text, double time) override;
    void cancel(const std::string& label) override { _waiting.erase(label); }
    bool mayOverlay() const override { return true; }
    void askForOverlay(bool) override {}
    void clearBadge() override {}
    void update() override;

protected:
    /// Hands it to the desktop's `notify-send`.
    virtual void show(const std::string& text);

private:
    const std::string _sender;
    std::map<std::string, Waiting> _waiting;
    bool _enabled = true;
};

/// The one in use, never none. A phone build sets the device's own.
std::unique_ptr<Notifications>& notifications();

} // namespace engine
