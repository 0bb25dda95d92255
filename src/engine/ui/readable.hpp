#pragma once

namespace engine {

/// What comes up and is read as a whole: a page, a dialog. Inherit it beside `Component`.
///
/// People tap twice, and tap on where they tapped before. Who does so since before it came, or since something else lay
/// above it, hasn't read it: none of his clicks counts here until his finger has rested, or gone elsewhere (`Taps`).
class UIReadable {
public:
    /// Seconds. Nobody is quicker to see what has come up.
    static constexpr double seenAfter = 0.3;

    /// Since when he can have meant what he taps here, in unscaled time. 0: it may be tapped through unread.
    virtual double readFrom() const = 0;

protected:
    ~UIReadable() = default;
};

} // namespace engine
